import { readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Values } from '../../src/config/growth';
import type { Member } from './team';
import type { Walker } from './walker';

// Each mode and each way to grow has a file of its own, in `modes/` or `growth/`. All files there are loaded, in no
// special order. They keep their state of a player in a `transient((walker: Walker) => …)`, as features of the server
// do.
//
//   export default { fun: Functions.garden, day: (walker) => walker.receive(herbsOf(walker)) } satisfies Mode;

/** A mode, which brings goods. */
export interface Mode {
  /** The function that opens the mode. */
  fun?: number;
  /** The row of "vip_permission" that says how often a day the player can play it. */
  tries?: number;
  /** Called once a day, with the number of attempts. */
  day?(walker: Walker, tries: number): void;
  /** Called each time that the player looks in, `hours` after the last time. */
  visit?(walker: Walker, hours: number): void;
}

/** A way to grow, which spends goods. Its gains come from the functions that the server's hooks use, too. */
export interface Growth {
  fun?: number;
  /** Spends what the bag has for this growth. */
  grow?(walker: Walker): void;
  /** Values for every hero of the line-up. The hero's own percentages raise those of `shared`, but not of `lineUp`. */
  shared?(walker: Walker): Values;
  lineUp?(walker: Walker): Values;
  /** What one hero gets. Percentages don't raise it. */
  hero?(walker: Walker, member: Member): Values;
  /** Levels of the sacred beasts' own skills. */
  skills?(walker: Walker): number[];
  /** How many things the player has by this growth that look different or do something of their own. */
  looks?(walker: Walker): number;
  /** Whether the steps of this growth are too small to be noticed, and too many to measure each one. */
  isFine?: boolean;
  /** The hero without this growth. For growth that belongs to the hero or to the equipment. */
  without?(member: Member): Member;
}

async function partsIn<P>(folder: string): Promise<Record<string, P>> {
  const files = readdirSync(`tools/balance/${folder}`).filter((name) => name.endsWith('.ts'));
  const load = async (file: string) => import(pathToFileURL(resolve('tools/balance', folder, file)).href);
  return Object.fromEntries(
    await Promise.all(files.map(async (file) => [file.slice(0, -3), (await load(file)).default])),
  );
}

/** All modes, by the names of their files. */
export const modes = await partsIn<Mode>('modes');
export const growth = await partsIn<Growth>('growth');
