/*
 * Builds the rows of the formation table and their pictures from one short list. A formation's
 * position gives its id and its picture name, so the row and the picture entry, made in two
 * separate passes, meet under the same `zhenfa_` number. Inserting a formation in the middle
 * renumbers all that follow, and with them their growth and price.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { TacticalVo } from '../../src/player/lineUp/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import { attributes } from './heroGrowth';

/** Name, the stage that opens the formation, picture and tint, the attribute that it raises, and a description. */
const formations: [name: string, condition: number, icon: string, tint: Tint, key: string, intro: string][] = [
  ['磐石阵', 62, 'stone-stack', 'copper', 'att_res', '肩并着肩，谁也推不动。'],
  ['飞羽阵', 100, 'arrow-cluster', 'green', 'hit', '箭如雨下，雨里有准头。'],
  ['烈火阵', 150, 'flame', 'red', 'att_add', '火借风势，人借火势。'],
  ['流水阵', 210, 'waves', 'blue', 'miss', '你打过来，我绕过去。'],
  ['惊雷阵', 280, 'lightning-storm', 'purple', 'crt', '先闪一下，再响一声。'],
  ['回风阵', 360, 'wind-slap', 'silver', 'ant', '打出去的，都会吹回来。'],
  ['万木阵', 450, 'forest', 'green', 'skill_res', '一棵树挡风，一片林挡军。'],
  ['长夜阵', 560, 'moon', 'purple', 'skill_add', '看不见的队伍最难打。'],
  ['朝阳阵', 700, 'sunrise', 'orange', 'att_add', '背对日出，敌人睁不开眼。'],
  ['天曜阵', 900, 'sun', 'gold', 'att_res', '传说见过此阵的人都投降了。'],
];

const rows: RowOf<typeof TacticalVo>[] = formations.map(([name, condition, , , key, intro], k) => {
  // Later formations have fewer and larger steps.
  const size = k < 5 ? 1 : 3;
  // The first formation gets 2 * 1 = 2, so `att` is 4 and `hp` 40. The fifth gets 6, the sixth
  // jumps to 7 * 3 = 21, and the tenth ends at 33.
  const gain = (k + 2) * size;
  return {
    id: k + 1,
    name,
    intro,
    pic: `zhenfa_${k + 1}`,
    condition,
    consume: some({ formationPage: Math.ceil((k + 1) / 3) * size }),
    effect: attributes({ att: gain * 2, def: gain, m_def: gain, hp: gain * 20 }),
    special_effect: `[${key}:5]`,
  };
});

export default {
  table: 'formation',
  part: 2,
  rows,
  pictures: Object.fromEntries(
    formations.map(([, , icon, tint], k) => [`zhenfa_${k + 1}`, [icon, tint] as [string, Tint]]),
  ),
} satisfies Table;
