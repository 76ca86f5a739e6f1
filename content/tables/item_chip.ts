import type { RowOf } from '../../src/config/loading/table';
import type { DebrisVo } from '../../src/config/tables/DebrisDefinition';
import type { Table } from '../data/tables';
import { allEquip } from './equipList';
import items from './item';
import { weapons } from './itemSeries';

type Chip = RowOf<typeof DebrisVo>;

/** What fragments can be combined into. The bag shows the first three kinds; the others have bags of their own. */
export const HERO = 1;
const EQUIP = 2;
const ITEM = 3;
export const TREASURE = 4;
export const PET = 5;
const WEAPON = 6;

/** A fragment's number has its kind and the number of the whole thing: 260321 makes the equipment 60321. */
export const chipId = (kind: number, id: number): number => kind * 100000 + id;

export function chipOf(
  kind: number,
  coding: string,
  whole: { id?: number; name?: string; pic?: string; quality?: number; guide?: string },
  requirement: number,
): Chip {
  const { id, name, pic, quality, guide } = whole;
  return {
    id: chipId(kind, id!),
    name: `${name}碎片`,
    intro: `集齐${requirement}片，可合成${name}。`,
    pic,
    guide,
    quality,
    type: kind,
    requirement,
    reward: `[${coding}:${id}:1]`,
  };
}

/** Items that the game gives only in fragments, as they are rare. */
const rare: [id: number, requirement: number][] = [
  [107, 10],
  [306, 10],
  [323, 20],
  [342, 20],
  [701, 20],
  [804, 10],
  [928, 20],
  [1105, 20],
  [12002, 10],
];
const itemOf = (id: number) => items.rows.find((item) => item.id === id)!;

const rows: Chip[] = [
  ...allEquip()
    .filter(({ quality }) => quality! > 5)
    .map((equip) => chipOf(EQUIP, 'equip', equip, equip.quality === 7 ? 50 : 30)),
  ...rare.map(([id, requirement]) => chipOf(ITEM, 'item', itemOf(id), requirement)),
  ...weapons.map((_, k) => chipOf(WEAPON, 'item', itemOf(901 + k), 20)),
];

export default { table: 'item_chip', part: 2, rows } satisfies Table;
