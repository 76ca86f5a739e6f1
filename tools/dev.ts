import { type ChildProcess, spawn, spawnSync } from 'node:child_process';
import { createServer } from 'vite';

// For work on the game: the page comes from its sources and loads again when they change. The game server starts again,
// with new accounts, when its own sources change, and the resource pack is built again when content/ does.

const port = Number(process.env.PORT ?? 8080);
const gamePort = port + 1;
const tsx = ['--import', 'tsx'];

const buildPack = () => spawnSync(process.execPath, [...tsx, 'tools/pack/build.ts'], { stdio: 'inherit' });

let game: ChildProcess | undefined;
function startGame(): void {
  game?.kill();
  const env = { ...process.env, PORT: String(gamePort) };
  game = spawn(process.execPath, [...tsx, 'tools/game.ts'], { stdio: 'inherit', env });
}
process.on('exit', () => game?.kill());
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit());

buildPack();
startGame();
const gameServer = { target: `http://localhost:${gamePort}`, ws: true };
const page = await createServer({ server: { port, proxy: { '^/(api|openapi|resource|websocket)\\b': gameServer } } });

/** Editors write several files at a time, and some files twice. */
let waiting: NodeJS.Timeout | undefined;
page.watcher.on('all', (_event, path) => {
  const [folder] = path.slice(page.config.root.length + 1).split(/[\\/]/);
  if (folder !== 'server' && folder !== 'content') return;
  clearTimeout(waiting);
  waiting = setTimeout(() => {
    buildPack();
    startGame();
    page.ws.send({ type: 'full-reload' });
  }, 200);
});

await page.listen();
page.printUrls();
