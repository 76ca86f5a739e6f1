import type { RowOf } from '../../src/config/loading/table';
import type { ShenBingVo } from '../../src/growth/weapons/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import { origins } from './function';
import { gradeTint } from './grades';
import { weapons } from './itemSeries';
import { spread, worth } from './worth';

/** The extra attribute of each weapon. They take turns. */
const gifts = ['att_add', 'crt', 'hit', 'skill_add', 'att_res', 'miss', 'skill_res', 'ant'];
/** Where players find the seals or their fragments, by grade. */
const sources: Record<number, string> = { 4: '远征1-3章', 5: '远征4-7章', 6: '远征8-10章', 7: '远征8-10章' };

/** A seal with the weapon's number calls the weapon. */
const rows: RowOf<typeof ShenBingVo>[] = weapons.map(([name, quality], k) => ({
  id: k + 1,
  name,
  quality,
  activation: `[item:${901 + k}:1]`,
  getintro: sources[quality],
  pic: `shenbing_${k + 1}`,
  effect: spread(1000 * (quality - 3) ** 3),
  special_effect: worth(100 * (quality - 3), gifts[k % gifts.length]),
  getform: origins('117'),
  sort: k + 1,
}));

const pictures = weapons.map(([, quality, icon], k): [string, [string, Tint]] => [
  `shenbing_${k + 1}`,
  [icon, gradeTint[quality]],
]);

export default { table: 'wf_arms', part: 2, rows, pictures: Object.fromEntries(pictures) } satisfies Table;
