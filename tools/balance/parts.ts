import { readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Values } from '../../src/config/growth';
import type { Member } from './team';
import type { Walker } from './walker';

// Each mode and each way to grow has a file of its own in `modes/` and `growth/`, which is found there. They come in no
// order. What they keep of a player is a `transient((walker: Walker) => …)`, as at the server.
//
//   export default { fun: Functions.garden, tries: Attempts.garden, day: (w, tries) => w.receive(herbsOf(w), tries) } satisfies Mode;

/** A place where goods come from. */
export interface Mode {
  /** The function that opens it. */
  fun?: number;
  /** Row of "vip_permission": how often a day. */
  tries?: number;
  /** Called once a day, with so many tries. */
  day?(walker: Walker, tries: number): void;
  /** Called each time that the player looks in, so many hours after the last. */
  visit?(walker: Walker, hours: number): void;
}

/** What goods become. The sums come from the functions behind the server's hooks. */
export interface Growth {
  fun?: number;
  /** Spends what the bag has. */
  grow?(walker: Walker): void;
  /** What everybody in the line-up gets, before the percents and behind them. */
  shared?(walker: Walker): Values;
  lineUp?(walker: Walker): Values;
  /** What one member gets, before the percents and behind them. */
  hero?(walker: Walker, member: Member): Values;
  /** Levels of the sacred beasts' own skills. */
  skills?(walker: Walker): number[];
  /** How many things there are by now that look or do something of their own. */
  looks?(walker: Walker): number;
  /** Its steps are too small to be felt, and too many to weigh each by itself. */
  isFine?: boolean;
  /** A member of the line-up as if there were no such growth, where it is part of the hero or of what the hero wears. */
  without?(member: Member): Member;
}

async function partsIn<P>(folder: string): Promise<Record<string, P>> {
  const files = readdirSync(`tools/balance/${folder}`).filter((name) => name.endsWith('.ts'));
  const load = async (file: string) => import(pathToFileURL(resolve('tools/balance', folder, file)).href);
  return Object.fromEntries(
    await Promise.all(files.map(async (file) => [file.slice(0, -3), (await load(file)).default])),
  );
}

/** All modes by the names of their files. */
export const modes = await partsIn<Mode>('modes');
export const growth = await partsIn<Growth>('growth');
