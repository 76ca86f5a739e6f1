import { networkInterfaces } from 'node:os';
import { parseArgs } from 'node:util';
import { SaveFile } from '../server/core/saveFile';
import { type Host, serve } from '../server/serve';
import { createServer } from '../server/server';
import { take } from './lock.mjs';
import { refusedPort, wantedPort } from './mistake';

// Builds what has changed, and serves the game. PORT sets the port. Without it, the game takes the next free one from
// 8080 on.
// `--host` lets other devices in the network play, such as phones. With `--testers` they also get the tester's console
// and the testers' accounts.
// The game is saved in the folder saves/, or in the one that SAVES names.

const { SAVES = 'saves' } = process.env;
const PORT = wantedPort();
const { host: isShared = false, testers: guestsTest = false } = parseArgs({
  options: { host: { type: 'boolean' }, testers: { type: 'boolean' } },
}).values;

await import('./build');

let host: Host | undefined;
// A folder that can't have this file can't hold saved games either, and saving will say so.
const { holder } = await take(`${SAVES}/running`, () => host?.url ?? '').catch(() => ({ holder: undefined }));
if (holder !== undefined) {
  console.log(`\nThe game is running already: ${holder || 'it starts right now'}`);
  if (isShared) console.log('To open it to phones, stop it first, and start it with --host again.');
  process.exit();
}
const saveFile = new SaveFile(SAVES, console.error, () => {
  console.error(`Another server has begun in ${SAVES}: this one ends.`);
  process.exit(1);
});
const game = createServer({ saveFile });
// Everything that was due while the server was down happens before the first player comes.
game.world.tick();

async function open(port: number): Promise<Host> {
  try {
    return await serve({ port, isShared, guestsTest, game });
  } catch (error) {
    if (!['EADDRINUSE', 'EACCES'].includes((error as NodeJS.ErrnoException).code!)) throw error;
    if (PORT === undefined) return open(port + 1);
    throw refusedPort(port);
  }
}

host = await open(PORT ?? 8080);
const { url, port } = host;
console.log(`\nThe game is at ${url}`);
const outside = Object.values(networkInterfaces()).flatMap((all = []) => all.filter((one) => !one.internal));
const phones = outside.filter(({ family }) => family === 'IPv4').map(({ address }) => `http://${address}:${port}`);
if (!isShared) console.log('To play on phones in your network, too: npm start -- --host');
else console.log(phones.length ? `On a phone: ${phones.join(' or ')}` : 'This machine is in no network.');

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) {
  process.on(signal, () => {
    game.world.save();
    process.exit();
  });
}
