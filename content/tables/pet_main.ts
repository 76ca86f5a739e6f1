import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ShenChongVo } from '../../src/growth/pets/tables';
import type { Table } from '../data/tables';
import { origins } from './function';
import { chipId, PET } from './item_chip';

/** Places and their pets, from common to rare ones. The pets' figures are pet1, pet2 and so on. */
const groups: [name: string, quality: number, pets: [name: string, intro: string][]][] = [
  [
    '山野',
    3,
    [
      ['哼哼', '跑起来刹不住，靠撞树停下。'],
      ['团雪', '冬天睡觉，夏天也睡觉。'],
      ['小斑', '自以为是大老虎，其实怕打雷。'],
      ['顶山', '梦想是把一座山顶到隔壁去。'],
    ],
  ],
  [
    '溪涧',
    3,
    [
      ['咕嘟', '喝多少水，就长多大。'],
      ['慢慢', '答应陪你散步，明天就到。'],
      ['衔星', '把水里的星星当成鱼，叼了一夜。'],
      ['小蛟', '再长三百年，就能跳瀑布了。'],
    ],
  ],
  [
    '林间',
    3,
    [
      ['伞伞', '下雨时大家都想跟它做朋友。'],
      ['尾尾', '有三条尾巴，常常被自己绊倒。'],
      ['青牙', '吃素的狼，牙是啃竹子啃绿的。'],
      ['百啼', '会学一百种叫声，最爱学你说话。'],
    ],
  ],
  [
    '火山',
    4,
    [
      ['一点火', '帮你点灯，也顺便点了桌子。'],
      ['滚滚', '从山顶滚下来，又自己走回去。'],
      ['焰鬃', '每天早上要花一个时辰理头发。'],
      ['丹雏', '蛋是在岩浆里煮熟之前孵出来的。'],
    ],
  ],
  [
    '月下',
    4,
    [
      ['晚风', '夜里替你关窗的，就是它。'],
      ['倒挂', '觉得全世界都站反了。'],
      ['望月', '不嚎叫，只对着月亮小声说话。'],
      ['照夜', '它走过的地方，天会晚一点黑。'],
    ],
  ],
];

/** The chance to catch a pet in percent, and the gold that doubles the chance, by grade. */
const catches: Record<number, [pro: number, gold: number]> = {
  3: [60, 20],
  4: [45, 40],
  5: [30, 80],
  6: [18, 150],
  7: [10, 300],
};

/** A pet that escapes leaves some of its fragments. */
export const pets: (RowOf<typeof ShenChongVo> & { id: number; quality: number })[] = groups.flatMap(
  ([group_name, lowest, members], g) =>
    members.map(([name, intro], k) => {
      const id = g * 4 + k + 1;
      const quality = lowest + k;
      const [pro, gold] = catches[quality];
      return {
        id,
        name,
        intro,
        quality,
        group: g + 1,
        group_name,
        pro,
        skill_num: Math.min(quality - 1, 5),
        succinct: quality < 6 ? some({ skillDew: 1 }) : some({ skillDew: 2 }),
        cost: some({ gold }),
        pic: `pet${id}`,
        guide: origins('87'),
        win_reward: `[pet:${id}:1]`,
        lose_reward: `[chip:${chipId(PET, id)}:${quality}]`,
      };
    }),
);

export default { table: 'pet_main', part: 2, rows: pets } satisfies Table;
