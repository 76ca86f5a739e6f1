import { serve } from '../server/serve';

// The game server alone, for `npm run dev`: it tells its port when it listens.
const { port } = await serve({ port: Number(process.env.PORT) });
process.send!(port);
