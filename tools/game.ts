import { serve } from '../server/serve';

// The game server alone, for `npm run dev`. It sends its port when it is ready.
const { port } = await serve({ port: Number(process.env.PORT) });
process.send!(port);
