import { Fight } from '../../server/battle/fight';
import { monsters } from '../../server/battle/sides';
import { transient } from '../../server/core/feature';
import { seeded } from '../../server/core/seeded';
import type { Walker } from './walker';

const fought = transient(({ seed }: Walker) => ({ times: seed * 100_000 }));

/** Fights against a group of monsters. `share` makes them stronger or weaker. */
export const beats = (walker: Walker, group: number, share?: Parameters<typeof monsters>[1]): boolean =>
  new Fight(walker.side, monsters(group, share), seeded(fought(walker).times++)).finish();
