import { Fight } from '../../server/battle/fight';
import { monsters } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import type { Fighter } from '../../server/battle/unit';
import { transient } from '../../server/core/feature';
import { seeded } from '../../server/core/seeded';
import { rows } from '../../server/core/tables';
import { MAGIC } from '../../src/battle/rules';
import type { RowOf } from '../../src/config/loading/table';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { LAST_FRONT, LAST_IN_ROW, type Weakness } from '../../src/player/lineUp/rules';
import type { Walker } from './walker';

const fought = transient(({ seed }: Walker) => ({ times: seed * 100_000 }));

interface Means {
  /** Factors for the foes: of their power, of their health, and of both. */
  power?: number;
  health?: number;
  size?: number;
  /** The line-up, if it isn't the usual one. */
  side?: Side;
}

/** Fights against a group of monsters. */
export function beats(walker: Walker, group: number, { side = walker.side, ...share }: Means = {}): boolean {
  return new Fight(side, monsters(group, share), seeded(fought(walker).times++)).finish();
}

const heroRowOf = rows<RowOf<typeof UnitVo>>('hero_list').find;
const placed = (fighters: Fighter[], places: number[]): Fighter[] =>
  fighters.map((fighter, k) => ({ ...fighter, place: places[k] ?? fighter.place }));

/** Puts only the hero with most health in front. Players try this after all their heroes in front have fallen. */
export function guarded(side: Side): Side {
  const order = side.fighters.toSorted((a, b) => b.values.hp - a.values.hp);
  return { ...side, fighters: placed(order, [2, 4, 5, 6, 7]) };
}

/** Fills the front with those who strike hardest. Players try this after their back row was struck. */
export function forward(side: Side): Side {
  const order = side.fighters.toSorted((a, b) => b.values.att - a.values.att);
  return { ...side, fighters: placed(order, [2, 1, 3, 5, 6, 4]) };
}

/** Exchanges heroes for others with the same growth, so that all cast spells or none does. */
export function replaced(side: Side, bodies: readonly number[]): Side {
  const isAlike = (a: number, b: number) => heroRowOf(a)!.act_type === heroRowOf(b)!.act_type;
  const others = [...bodies];
  const fighters = side.fighters.map((fighter) =>
    isAlike(fighter.heroId, bodies[0]) || !others.length ? fighter : { ...fighter, heroId: others.shift()! },
  );
  return { ...side, fighters };
}
export const [CASTERS, BLADES] = [
  [1003, 1010, 1006],
  [1009, 1002, 1007],
];

/** Leaves a free place in the front. */
const gapped = (side: Side): Side => ({
  ...side,
  fighters: side.fighters.map((fighter) =>
    fighter.place === LAST_IN_ROW ? { ...fighter, place: LAST_FRONT } : fighter,
  ),
});

/** Puts the caster with most health in front, in the place of the hero there with least health. */
function spelledInFront(side: Side): Side {
  const byHealth = side.fighters.toSorted((a, b) => b.values.hp - a.values.hp);
  const caster = byHealth.find(({ heroId, place }) => heroRowOf(heroId)!.act_type === MAGIC && place <= LAST_FRONT);
  const frail = byHealth.findLast(({ place }) => place <= LAST_IN_ROW);
  if (!caster || !frail || caster.place <= LAST_IN_ROW) return side;
  const places = new Map([
    [caster.place, frail.place],
    [frail.place, caster.place],
  ]);
  return { ...side, fighters: side.fighters.map((one) => ({ ...one, place: places.get(one.place) ?? one.place })) };
}

const changes: Partial<Record<Weakness, (side: Side) => Side>> = {
  thin: gapped,
  near: spelledInFront,
  spells: (side) => replaced(side, CASTERS),
  arms: (side) => replaced(side, BLADES),
};
/** The line-up, changed so that it uses a weakness of the foes. Most changes cost the line-up no strength. */
export const answering = (side: Side, kind: Weakness): Side => changes[kind]?.(side) ?? side;

/** All line-ups that players try at the riddles of the first city. */
export const answers = (side: Side): Side[] => [
  guarded(side),
  forward(side),
  replaced(side, CASTERS),
  replaced(side, BLADES),
];
