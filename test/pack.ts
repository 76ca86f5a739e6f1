import { spawnSync } from 'node:child_process';
import { existsSync, statSync, utimesSync } from 'node:fs';
import { filesBelow } from '../tools/pack/inputs';
import { MEMORY } from '../tools/pack/plan';

/** Updates the resource pack if anything has changed, as tests read texts, tables and pictures from it. */
export default function bringPack(): void {
  const built = existsSync(MEMORY) ? statSync(MEMORY).mtimeMs : 0;
  if (!['content', 'src'].flatMap(filesBelow).some((file) => statSync(file).mtimeMs > built)) return;
  const { status } = spawnSync(process.execPath, ['--import', 'tsx', 'tools/pack/build.ts'], { stdio: 'inherit' });
  if (status === 0) return;
  // The builder has printed the reason. As the pack looks old now, the next run builds it again.
  if (existsSync(MEMORY)) utimesSync(MEMORY, 0, 0);
  process.exit(1);
}
