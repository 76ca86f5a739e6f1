/*
 * Crosses five kinds of blessings with four grades into 20 rows and as many pictures. Kind and
 * grade, both counted from 1, form the id and the picture's name, so rows and pictures must walk
 * the lists in the same order.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { MiJingEffVo } from '../../src/modes/realm/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';

/** Kinds of blessings: the name, the attribute that it raises, that attribute in words, and the picture. */
const kinds: [name: string, key: string, what: string, icon: string][] = [
  ['锋芒', 'att_percent', '攻击', 'crossed-swords'],
  ['铁骨', 'def_percent', '物防', 'shield-echoes'],
  ['清明', 'm_def_percent', '法防', 'meditation'],
  ['长生', 'hp_percent', '生命', 'heart-plus'],
  ['疾风', 'crt', '暴击率', 'wind-slap'],
];
const grades: [name: string, tint: Tint, percent: number, pro: number][] = [
  ['凡', 'green', 5, 50],
  ['良', 'blue', 10, 30],
  ['珍', 'purple', 18, 15],
  ['绝', 'gold', 30, 5],
];

/**
 * Kind 1 at grade 3 has id 13 and picture zhufu_13; its 18 percent is stored as 1800, in
 * hundredths of a percent. The weights in `pro` add up to 100 within a kind.
 */
const rows: RowOf<typeof MiJingEffVo>[] = kinds.flatMap(([name, key, what], k) =>
  grades.map(([quality_name, , percent, pro], g) => ({
    id: (k + 1) * 10 + g + 1,
    type: k + 1,
    quality: g + 1,
    pro,
    effect: `[${key}:${percent * 100}]`,
    name,
    intro: `秘境中全队${what}提高${percent}%`,
    pic: `zhufu_${k + 1}${g + 1}`,
    quality_name,
  })),
);

const pictures = kinds.flatMap(([, , , icon], k) =>
  grades.map(([, tint], g): [string, [string, Tint]] => [`zhufu_${k + 1}${g + 1}`, [icon, tint]]),
);

export default { table: 'secret_effect', part: 3, rows, pictures: Object.fromEntries(pictures) } satisfies Table;
