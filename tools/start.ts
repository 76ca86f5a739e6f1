import { serve } from '../server/serve';
import './build';

// Builds what changed and serves the game. PORT sets the port; without it the next free one from 8080 on is taken.

const { PORT } = process.env;

async function open(port: number) {
  try {
    return await serve({ port });
  } catch (error) {
    if (PORT || (error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    return open(port + 1);
  }
}

const { url } = await open(Number(PORT ?? 8080));
console.log(`\nThe game is at ${url}`);
