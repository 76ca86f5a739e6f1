import { spawnSync } from 'node:child_process';
import { writeCaptions } from './captions';

// Mends what `npm run check` can mend by itself: format, order of imports, and the words beside texts' numbers.

await writeCaptions();
const { status } = spawnSync('biome check --write --error-on-warnings', { shell: true, stdio: 'inherit' });
process.exitCode = status ?? 1;
