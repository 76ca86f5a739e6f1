import { writeFileSync } from 'node:fs';
import type { Session } from './session';
import { drawSheet } from './sheet';

/** Opens everything that has an id, prints what was wrong, and leaves a sheet of pictures. */
export async function openAll(
  { page, open, ids }: Session,
  sheet: string,
): Promise<{ passed: number; failed: number }> {
  const shots: Parameters<typeof drawSheet>[0] = [];
  for (const id of await ids()) {
    const faults = await open(id);
    for (const fault of faults) console.log(`${id}: ${fault}`);
    shots.push({ name: id, png: await page.screenshot(), faulty: faults.length > 0 });
  }
  writeFileSync(sheet, await drawSheet(shots));
  const failed = shots.filter(({ faulty }) => faulty).length;
  return { passed: shots.length - failed, failed };
}
