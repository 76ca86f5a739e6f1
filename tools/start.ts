import { Chronicle } from '../server/core/chronicle';
import { serve } from '../server/serve';
import { createServer } from '../server/server';
import { whoIsIn } from './alone';
import './build';

// Builds what changed and serves the game. PORT sets the port; without it the next free one from 8080 on is taken.
// HOST=0.0.0.0 lets other devices in the network play, a phone for instance. The game is kept in the folder saves/, or the
// one that SAVES names: without it everybody begins anew.

const { PORT, HOST, SAVES = 'saves' } = process.env;

let url = '';
const other = await whoIsIn(SAVES, () => url);
if (other !== undefined) {
  console.log(`\nThe game is running already: ${other || 'it starts right now'}`);
  process.exit();
}
const game = createServer({ chronicle: new Chronicle(SAVES, console.error) });

async function open(port: number) {
  try {
    return await serve({ port, address: HOST, game });
  } catch (error) {
    if (PORT || (error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    return open(port + 1);
  }
}

({ url } = await open(Number(PORT ?? 8080)));
console.log(`\nThe game is at ${url}`);

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => {
    game.world.save();
    process.exit();
  });
}
