import { writeFileSync } from 'node:fs';
import type { Session } from './session';
import { drawSheet } from './sheet';

/**
 * Opens everything that has an id, with all tabs if `withTabs` is set. Prints the faults, and saves a sheet of
 * pictures.
 */
export async function openAll(
  { page, open, ids, tabs }: Session,
  sheet: string,
  withTabs = false,
): Promise<{ passed: number; failed: number }> {
  const shots: Parameters<typeof drawSheet>[0] = [];
  const left = await ids();
  for (let id = left.shift(); id; id = left.shift()) {
    const isWindow = withTabs && /^\d+$/.test(id);
    const faults = await open(isWindow ? `${id}.0` : id);
    if (isWindow) left.unshift(...(await tabs()));
    for (const fault of faults) console.log(`${id}: ${fault}`);
    shots.push({ name: id, png: await page.screenshot(), faulty: faults.length > 0 });
  }
  writeFileSync(sheet, await drawSheet(shots));
  const failed = shots.filter(({ faulty }) => faulty).length;
  return { passed: shots.length - failed, failed };
}
