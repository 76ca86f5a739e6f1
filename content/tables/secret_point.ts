import type { RowOf } from '../../src/config/loading/table';
import { POINTS } from '../../src/modes/realm/rules';
import type { MiJingPosVo } from '../../src/modes/realm/tables';
import type { Table } from '../data/tables';
import { dice } from '../figures/paint';
import { stages } from './equipList';
import { upTo } from './heroGrowth';
import { isWhole, neighboursIn, realmMaps } from './realmWays';
import { CITY, EXIT, GENERAL, NOTHING, SHOP } from './secret_type';

/** How many points of each kind a stage has. Shops, the exit and the points of `aside` come on top. */
const counts: [kind: number, count: number][] = [
  [3, 4],
  [4, 4],
  [5, 5],
  [6, 3],
  [7, 8],
  [8, 2],
  [9, 2],
  [10, 6],
  [14, 1],
  [16, 4],
  [NOTHING, 10],
];
/** Opponents who ask for a price. They never stand on the only way to another point. */
const aside = [...Array(5).fill(GENERAL), ...Array(3).fill(CITY)];
/** The shop is one of the first points, up to this number, so that players who lack something soon find it. */
const SHOP_WITHIN = 8;
/** States of a point: something is there, or nothing. */
const [SOMETHING, EMPTY] = [1, 3];

const shuffled = <T>(all: T[], roll: () => number): T[] =>
  all
    .map((one) => ({ one, place: roll() }))
    .sort((a, b) => a.place - b.place)
    .map(({ one }) => one);

/** The kind of each point, by the point's number from 1. */
function kindsOf(stage: number): Map<number, number> {
  const roll = dice(`realm ${stage}`);
  const map = realmMaps[(stage - 1) % realmMaps.length];
  const shop = 2 + Math.floor(roll() * (SHOP_WITHIN - 1));
  const kinds = new Map([
    [1, NOTHING],
    [POINTS, EXIT],
    [shop, SHOP],
  ]);
  const barred = new Set<number>();
  for (const point of shuffled(upTo(POINTS), roll)) {
    if (barred.size === aside.length) break;
    if (kinds.has(point) || !isWhole(map, new Set([...barred, point]))) continue;
    kinds.set(point, aside[barred.size]);
    barred.add(point);
  }
  const others = shuffled(
    counts.flatMap(([kind, count]) => Array<number>(count).fill(kind)),
    roll,
  );
  for (const point of upTo(POINTS)) if (!kinds.has(point)) kinds.set(point, others.pop()!);
  return kinds;
}

function pointsOf(stage: number): RowOf<typeof MiJingPosVo>[] {
  const kinds = kindsOf(stage);
  const map = realmMaps[(stage - 1) % realmMaps.length];
  const idOf = (point: number) => point + POINTS * (stage - 1);
  return upTo(POINTS).map((point) => ({
    id: idOf(point),
    stage,
    point_id: point,
    point_type: kinds.get(point) === NOTHING ? EMPTY : SOMETHING,
    point_coding: kinds.get(point),
    point_coordinate: map.places[point - 1].join(';'),
    point_link: neighboursIn(map, point).map(idOf).join(';'),
  }));
}

export default { table: 'secret_point', part: 3, rows: stages.flatMap(pointsOf) } satisfies Table;
