import { type ChildProcess, fork, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { createServer } from 'vite';
import { refusedPort, wantedPort } from './mistake';

// Runs the game for developers. PORT sets the port of the page.
// The page is served from its sources and loads again when they change. When the server's sources change, it starts
// again, with new accounts. When content/ changes, the resource pack is built again, too.

const port = wantedPort();

const tsx = ['--import', 'tsx'];

const buildPack = () => spawnSync(process.execPath, [...tsx, 'tools/pack/build.ts'], { stdio: 'inherit' });

let game: ChildProcess | undefined;
/** The game server's port: at first any free one, then always the same. */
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
    port: port ?? 8080,
    strictPort: port !== undefined,
    proxy: {
      '^/(api|openapi|resource|websocket)\\b': {
        target: `http://localhost:${gamePort}`,
        ws: true,
        // Requests of the page wait until the game server has started again.
        bypass: () => starting.then(() => undefined),
      },
    },
  },
});

/** Waits a moment, as editors save several files at a time, and some files twice. */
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

await page.listen().catch((error) => {
  throw port === undefined ? error : refusedPort(port);
});
console.log(`\nThe game is at ${page.resolvedUrls!.local[0]}`);
