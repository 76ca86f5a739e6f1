import { type ChildProcess, fork, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { parseArgs } from 'node:util';
import { createServer } from 'vite';
import { wantedPort } from './port';

// Runs the game for developers: the page comes from its sources and loads again when they change. The game server
// starts again, with new accounts, when its own sources change, and the resource pack is built again when content/
// does. PORT sets the page's port.

parseArgs({ options: {} });
const port = wantedPort() ?? 8080;

const tsx = ['--import', 'tsx'];

const buildPack = () => spawnSync(process.execPath, [...tsx, 'tools/pack/build.ts'], { stdio: 'inherit' });

let game: ChildProcess | undefined;
/** The game server's port: any free one at first, and then always the same. */
let gamePort = 0;
async function startGame(): Promise<void> {
  game?.kill();
  game = fork('tools/game.ts', { execArgv: tsx, env: { ...process.env, PORT: String(gamePort) } });
  [gamePort] = await once(game, 'message');
}
process.on('exit', () => game?.kill());
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit());

buildPack();
let starting = startGame();
await starting;
const page = await createServer({
  server: {
    port,
    proxy: {
      '^/(api|openapi|resource|websocket)\\b': {
        target: `http://localhost:${gamePort}`,
        ws: true,
        // What the page asks for while the game server starts again waits for it.
        bypass: () => starting.then(() => undefined),
      },
    },
  },
});

/** Editors write several files at a time, and some files twice. */
let waiting: NodeJS.Timeout | undefined;
page.watcher.on('all', (_event, path) => {
  const [folder] = path.slice(page.config.root.length + 1).split(/[\\/]/);
  if (folder !== 'server' && folder !== 'content') return;
  clearTimeout(waiting);
  waiting = setTimeout(async () => {
    buildPack();
    console.log('The game server starts again.');
    starting = startGame();
    await starting;
    page.ws.send({ type: 'full-reload' });
  }, 200);
});

await page.listen();
console.log(`\nThe game is at ${page.resolvedUrls!.local[0]}`);
