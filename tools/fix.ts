import { spawnSync } from 'node:child_process';

// Corrects what `npm run check` can correct by itself: format, order of imports, and the words beside the numbers of
// texts.

try {
  const { writeCaptions } = await import('./captions');
  await writeCaptions();
} finally {
  // Runs even if a mistake in content/ has kept the words from being written.
  const { status } = spawnSync('biome check --write --error-on-warnings', { shell: true, stdio: 'inherit' });
  process.exitCode = status ?? 1;
}
