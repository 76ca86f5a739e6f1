/*
 * Crosses five grades with eight kinds to give forty life stars, and adds one fragment of type 0
 * that has no effect. Rows and pictures build the same key from a kind's place and the quality, so
 * the two must change together.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { LifeStarVo } from '../../src/growth/lifeStars/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import { gradeTint } from './grades';
import { worth } from './worth';

/** Kinds of life stars, of which a hero wears six: the attribute, the name, the picture and a description. */
const kinds: [key: string, name: string, icon: string, intro: string][] = [
  ['att', '燃星', 'star-prominences', '离太阳最近的一颗，性子最急。'],
  ['hp', '生星', 'flower-star', '落在哪里，哪里就发芽。'],
  ['def', '磐星', 'beveled-star', '流星雨里，只有它一动不动。'],
  ['m_def', '静星', 'polar-star', '盯着它看，心里就安静了。'],
  ['crt', '烈星', 'barbed-star', '十年亮一次，一次亮十年。'],
  ['ant', '定星', 'star-satellites', '船夫靠它认路，从没认错过。'],
  ['hit', '准星', 'seven-pointed-star', '许愿的人都说，就数它最灵。'],
  ['miss', '影星', 'falling-star', '有人看见过它，在它离开以后。'],
];

const grades: [quality: number, name: string][] = [
  [3, '微明'],
  [4, '清辉'],
  [5, '流光'],
  [6, '赤曜'],
  [7, '天命'],
];

/**
 * A kind's place sets its id, type and picture, so reordering the kinds would renumber the stars.
 * The first kind at quality 5 gets id 501 and a power of 50 * 3 = 150, which is [att:75]; the last
 * four kinds get a tenth of that power.
 */
const rows: RowOf<typeof LifeStarVo>[] = [
  ...grades.flatMap(([quality, grade]) =>
    kinds.map(([key, name, , intro], k) => ({
      id: quality * 100 + k + 1,
      name: grade + name,
      intro,
      pic: `mingxing_${k + 1}_${quality}`,
      quality,
      type: k + 1,
      effect: worth((key in { att: 1, hp: 1, def: 1, m_def: 1 } ? 50 : 5) * (quality - 2), key),
    })),
  ),
  { id: 1, name: '陨星残片', intro: '已经不会发光，只能磨成星尘。', pic: 'mingxing_0', quality: 3, type: 0 },
];

const pictures = grades.flatMap(([quality]) =>
  kinds.map(([, , icon], k): [string, [string, Tint]] => [`mingxing_${k + 1}_${quality}`, [icon, gradeTint[quality]]]),
);

export default {
  table: 'wf_star',
  part: 2,
  rows,
  pictures: { ...Object.fromEntries(pictures), mingxing_0: ['comet-spark', 'silver'] },
} satisfies Table;
