import { spawnSync } from 'node:child_process';
import { createServer } from 'vite';
import type { Host } from '../server/serve';

// For work on the game: the page comes from its sources and loads again when they change. The game server starts again,
// with new accounts, when its own sources change, and the resource pack is built again when content/ does.

const port = Number(process.env.PORT ?? 8080);
const gamePort = port + 1;
const gameServer = { target: `http://localhost:${gamePort}`, ws: true };

const buildPack = () => spawnSync('tsx tools/pack/build.ts', { shell: true, stdio: 'inherit' });
buildPack();
const page = await createServer({ server: { port, proxy: { '^/(api|openapi|resource|websocket)\\b': gameServer } } });
let game: Host | undefined;

async function startGame(): Promise<void> {
  const { serve } = await page.ssrLoadModule('/server/serve.ts');
  await game?.close();
  game = await serve({ port: gamePort });
}

/** Editors write several files at a time, and some files twice. */
let waiting: NodeJS.Timeout | undefined;
page.watcher.on('all', (_event, path) => {
  const [folder] = path.slice(page.config.root.length + 1).split(/[\\/]/);
  if (folder !== 'server' && folder !== 'content') return;
  clearTimeout(waiting);
  waiting = setTimeout(async () => {
    buildPack();
    await startGame().catch(console.error);
    page.ws.send({ type: 'full-reload' });
  }, 200);
});

await startGame();
await page.listen();
page.printUrls();
