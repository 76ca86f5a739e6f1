import type { RowOf } from '../../src/config/loading/table';
import type { MiJingPosVo } from '../../src/config/tables/secretRealm';
import type { Table } from '../data/tables';
import { dice } from '../figures/paint';
import { stages } from './equipList';
import { upTo } from './heroGrowth';
import { EXIT, NOTHING } from './secret_type';

const POINTS = 60;
const COLUMNS = 8;
/** How many points of each kind a stage has, besides the first, which is the way in, and the last, the way on. */
const counts: [kind: number, count: number][] = [
  [1, 5],
  [2, 3],
  [3, 4],
  [4, 4],
  [5, 5],
  [6, 3],
  [7, 8],
  [8, 2],
  [9, 2],
  [10, 6],
  [11, 1],
  [14, 1],
  [16, 4],
  [NOTHING, 10],
];
/** Of a point: something is there, or nothing to see. */
const [SOMETHING, EMPTY] = [1, 3];

/** Points lie in rows that run to and fro; the way follows them, and now and then cuts across. */
const columnOf = (point: number): number => {
  const place = (point - 1) % COLUMNS;
  return rowOf(point) % 2 ? COLUMNS - 1 - place : place;
};
const rowOf = (point: number): number => Math.floor((point - 1) / COLUMNS);
const above = (point: number): number => 2 * COLUMNS * (rowOf(point) + 1) - point + 1;

function pointsOf(stage: number): RowOf<typeof MiJingPosVo>[] {
  const roll = dice(`realm ${stage}`);
  const shuffled = counts
    .flatMap(([kind, count]) => Array<number>(count).fill(kind))
    .map((kind) => ({ kind, place: roll() }))
    .sort((a, b) => a.place - b.place)
    .map(({ kind }) => kind);
  const kinds = [NOTHING, ...shuffled, EXIT];
  const ways = upTo(POINTS - 1).map((point) => [point, point + 1]);
  for (const point of upTo(POINTS))
    if (above(point) <= POINTS && above(point) > point + 1 && roll() < 0.4) ways.push([point, above(point)]);
  const idOf = (point: number) => point + POINTS * (stage - 1);
  return upTo(POINTS).map((point) => {
    const x = 150 + columnOf(point) * 240 + Math.round(roll() * 50 - 25);
    const y = 1850 - rowOf(point) * 220 + Math.round(roll() * 50 - 25);
    const links = ways.filter((way) => way.includes(point)).map(([a, b]) => idOf(a === point ? b : a));
    return {
      id: idOf(point),
      stage,
      point_id: point,
      point_type: kinds[point - 1] === NOTHING ? EMPTY : SOMETHING,
      point_coding: kinds[point - 1],
      point_coordinate: `${x};${y}`,
      point_link: links.join(';'),
    };
  });
}

export default { table: 'secret_point', part: 3, rows: stages.flatMap(pointsOf) } satisfies Table;
