import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import type { Component } from '../../engine/component';
import type { FighterVo } from '../WarReportVo';
import { floorOf } from './grid';
import { makeRoom } from './room';
import { WarUnit } from './WarUnit';

// How large the fighters of a fight are, and where they stand: near the places that the server names, but so that
// nobody hides another's face or bars. `field` holds all who stand there.

/** If no side has more fighters than this, as in the first fights, all are drawn larger. */
const FEW_FIGHTERS = 3;
/** Scale of fighters if no side has more than `FEW_FIGHTERS`. */
const CLOSE_SIZE = 1.16;
/** Number of fighters of a whole side. */
const FULL_SIDE = 6;
/** Scale of fighters in a whole side, which leaves space between the rows. */
const FULL_SIDE_SIZE = 0.9;
/** Smaller sides are drawn larger by this for each additional pixel of a higher screen. */
const SIZE_PER_PIXEL = 0.0006;

/** Scale of the fighters who begin a fight together. */
export function sizeOf(fighters: FighterVo[]): number {
  const most = Math.max(...[0, 1].map((camp) => fighters.filter((fighter) => fighter.camp === camp).length));
  if (most >= FULL_SIDE) return FULL_SIDE_SIZE;
  return (most <= FEW_FIGHTERS ? CLOSE_SIZE : 1) * (1 + SIZE_PER_PIXEL * Common.instance.panelNum);
}

/** Finds places near the intended ones. */
export function findRoom<Goal extends { unit: WarUnit; x: number; y: number }>(goals: Goal[], field: Component) {
  if (!goals.length) return [];
  const shaped = goals.map((goal) => ({ ...goal, shape: goal.unit.shape }));
  const others = field.children.flatMap((unit) =>
    unit instanceof WarUnit && unit.vo!.curHp > 0 && !goals.some((goal) => goal.unit === unit)
      ? [{ x: unit.x, y: unit.y, shape: unit.shape }]
      : [],
  );
  makeRoom(shaped, others, ({ unit }) => floorOf(unit.vo!.camp));
  return shaped;
}

export function spread(units: WarUnit[], field: Component): void {
  const goals = units.map((unit) => ({ unit, x: unit.x, y: unit.y }));
  for (const { unit, x, y } of findRoom(goals, field)) unit.standAt(x, y);
}

/** Places fighters as soon as the figures of all of them can be measured. The foes' leader keeps his place. */
export async function spreadWhenThere(units: WarUnit[], field: Component): Promise<void> {
  const fighters = units.map(({ vo }) => vo!);
  const late = units.filter(({ mc }) => !mc!.isBuilt);
  if (late.length) await Promise.all(late.map(({ modeString }) => MovieClip.expect(modeString)));
  spread(
    units.filter((unit, k) => unit.vo === fighters[k] && unit.vo.curHp > 0 && !unit.leads),
    field,
  );
}
