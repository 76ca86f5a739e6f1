import { spawnSync } from 'node:child_process';

// Mends what `npm run check` can mend by itself: format, order of imports, and the words beside texts' numbers.

try {
  const { writeCaptions } = await import('./captions');
  await writeCaptions();
} finally {
  // A mistake in a file of content keeps words from being written, and nothing else.
  const { status } = spawnSync('biome check --write --error-on-warnings', { shell: true, stdio: 'inherit' });
  process.exitCode = status ?? 1;
}
