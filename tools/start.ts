import { networkInterfaces } from 'node:os';
import { Chronicle } from '../server/core/chronicle';
import { serve } from '../server/serve';
import { createServer } from '../server/server';
import { whoIsIn } from './alone';
import './build';

// Builds what changed and serves the game. PORT sets the port; without it the next free one from 8080 on is taken.
// `--host` lets other devices in the network play, a phone for instance; with `--testers` they get the tester's console, too,
// and accounts that have come far. The game is kept in the folder saves/, or the one that SAVES names: without it everybody
// begins anew.

const { PORT, SAVES = 'saves' } = process.env;
const [isShared, guestsTest] = ['--host', '--testers'].map((word) => process.argv.includes(word));

let url = '';
const other = await whoIsIn(SAVES, () => url);
if (other !== undefined) {
  console.log(`\nThe game is running already: ${other || 'it starts right now'}`);
  process.exit();
}
const game = createServer({ chronicle: new Chronicle(SAVES, console.error) });

async function open(port: number) {
  try {
    return await serve({ port, isShared, guestsTest, game });
  } catch (error) {
    if (PORT || (error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    return open(port + 1);
  }
}

const host = await open(Number(PORT ?? 8080));
({ url } = host);
console.log(`\nThe game is at ${url}`);
const outside = Object.values(networkInterfaces()).flatMap((all = []) => all.filter((one) => !one.internal));
const phones = outside.filter(({ family }) => family === 'IPv4').map(({ address }) => `http://${address}:${host.port}`);
if (!isShared) console.log('To play on phones in your network, too: npm start -- --host');
else console.log(phones.length ? `On a phone: ${phones.join(' or ')}` : 'This machine is in no network.');

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => {
    game.world.save();
    process.exit();
  });
}
