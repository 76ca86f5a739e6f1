import { Fight } from '../../server/battle/fight';
import { monsters } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import { passing } from '../../server/core/feature';
import { seeded } from '../../server/core/seeded';
import type { Walker } from './walker';

const fought = passing(({ seed }: Walker) => ({ times: seed * 100_000 }));

interface Means {
  /** Of the foes' power and health only a share may be there. */
  power?: number;
  health?: number;
  /** The line-up in another order. */
  side?: Side;
}

/** Fights against a group of monsters. */
export function beats(walker: Walker, group: number, { side = walker.side, ...share }: Means = {}): boolean {
  return new Fight(side, monsters(group, share), seeded(fought(walker).times++)).finish();
}

/** Only whoever has most health stands in front: what they try who were swept away in a row. */
export function guarded(side: Side): Side {
  const [guard, ...others] = side.fighters.toSorted((a, b) => b.values.hp - a.values.hp);
  return { ...side, fighters: [guard, ...others].map((fighter, k) => ({ ...fighter, place: k ? k + 3 : 2 })) };
}
