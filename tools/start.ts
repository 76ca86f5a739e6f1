import { serve } from '../server/serve';
import './build';

// Builds what changed and serves the game. PORT sets the port; without it the next free one from 8080 on is taken.
// HOST=0.0.0.0 lets other devices in the network play, a phone for instance.

const { PORT, HOST } = process.env;

async function open(port: number) {
  try {
    return await serve({ port, address: HOST });
  } catch (error) {
    if (PORT || (error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    return open(port + 1);
  }
}

const { url } = await open(Number(PORT ?? 8080));
console.log(`\nThe game is at ${url}`);
