import { serve } from '../server/serve';

// The game server alone, for `npm run dev`.
await serve({ port: Number(process.env.PORT) });
