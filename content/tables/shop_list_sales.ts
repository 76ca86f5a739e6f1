import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { filled, type Ware } from './packGoods';
import { cheaper, daily, type Goods, type Line, once, shop } from './shopGoods';

// What events sell for gold and copper, and what they barter: always for less than its worth.

const gold = (count: number): string => some({ gold: Math.round(count / 10) * 10 });
const item = (id: number, count: number): string => `[item:${id}:${count}]`;

/** The hero who praises an offer. */
const praised = (hero: number): Goods => ({ pic: `hero${hero}_l`, sort: 4 });

/** A pack of goods for a part of what they are worth. */
const sale = (worth: number, share: number, name: string, wares: Ware[], more: Goods = {}): Line => [
  filled(worth, ...wares),
  gold(worth * share),
  { name, ...more },
];

const sizesOf = [300, 800, 2000, 5000];
/** Four sizes of a pack, the larger the cheaper. */
const sizes = (name: string, ...kinds: Ware[][]): Line[] =>
  sizesOf.map((worth, k) =>
    sale(worth, 0.75 - k * 0.05, `${name}·${'小中大巨'[k]}`, kinds[k % kinds.length], once(3 - Math.min(2, k))),
  );

const common: Ware[] = [101, 102, 103];
const heroes: Ware[] = [107, 102];
const gear: Ware[] = [301, 306, 302];
const pets: Ware[] = [1103, 1104, 1105];
const arms: Ware[] = [925, 926, 927];
const stars: Ware[] = [804, 'stardust'];
const relics: Ware[] = [321, 322, 323];
/** For each size, two packs of which a player is offered one. */
const either = [
  [common, gear],
  [gear, pets],
  [heroes, arms],
  [arms, relics],
];

/** Wares, what a portion is worth, and how many a day has. */
const bargains: [ware: Ware, worth: number, most: number][] = [
  [107, 240, 2],
  [701, 240, 2],
  [804, 180, 3],
  [108, 60, 5],
  [101, 100, 10],
  [102, 120, 10],
  [306, 150, 10],
  [302, 100, 10],
  [927, 150, 10],
  [1105, 120, 5],
  [322, 150, 10],
  [323, 200, 5],
];

const days = ['一', '二', '三', '四', '五', '六', '七'];

const rows: Goods[] = [
  // Single goods, of which players can buy as many as they want.
  ...shop(
    29,
    bargains.map(([ware, worth, most]) => [filled(worth, ware), gold(worth), { ...daily(most), ...cheaper(70) }]),
  ),
  // Panels know these four by their numbers.
  ...shop(52, [
    sale(600, 0.6, '点将特卖', [107, 102, 103, 101], { ...daily(1), ...praised(1113) }),
    sale(800, 0.6, '锻造特卖', [306, 301, 302, 322], { ...daily(1), ...praised(1036) }),
    sale(1200, 0.6, '神兵特卖', [927, 926, 925, 1105], { ...daily(1), ...praised(1104) }),
    sale(2000, 0.5, '贵族特卖', [107, 701, 804, 323], { ...daily(1), ...praised(1115), vip: 3 }),
  ]).map((row) => ({ ...row, shop_id: 30 })),
  ...shop(38, [
    sale(500, 0.6, '甲选', [101, 102, 103, 104], { ...once(1), ...praised(1047), group: 1 }),
    sale(1000, 0.6, '乙选', [1103, 1104, 1105, 801], { ...once(1), ...praised(1118), group: 2 }),
    sale(2000, 0.55, '丙选', [321, 322, 323, 311], { ...once(1), ...praised(1045), group: 3 }),
    sale(4000, 0.5, '丁选', [107, 102, 701, 804], { ...once(1), ...praised(1120), group: 4 }),
  ]),
  ...shop(57, [
    sale(300, 0.7, '修炼兑换', common, daily(3)),
    sale(500, 0.7, '锻造兑换', gear, daily(2)),
    sale(480, 0.65, '点将兑换', [107], daily(1)),
  ]),
  ...shop(
    58,
    [10, 20, 30, 40, 50, 60].map((level, k) =>
      sale(300 + 200 * k, 0.5, `${level}级特惠`, k % 2 ? gear : heroes, { ...once(1), group: level }),
    ),
  ),
  ...shop(60, sizes('开服礼包', common, gear, heroes, stars)),
  ...shop(
    59,
    days.flatMap((day, k) => [
      sale(300 + 50 * k, 0.6, `第${day}天·小包`, [common, gear, pets][k % 3], { ...once(1), group: k + 1 }),
      sale(900 + 100 * k, 0.55, `第${day}天·大包`, [heroes, arms, stars][k % 3], { ...once(1), group: k + 1 }),
    ]),
  ),
  ...shop(
    61,
    either.flatMap((kinds, k) =>
      kinds.map((wares, n) =>
        sale(sizesOf[k], 0.75 - k * 0.05, `惊喜礼包·${'小中大巨'[k]}${'甲乙'[n]}`, wares, {
          ...once(3 - Math.min(2, k)),
          group: k + 1,
        }),
      ),
    ),
  ),
  ...shop(62, sizes('精装礼包', stars, relics, pets, heroes)),
  ...shop(110, sizes('玲珑礼包', pets, common, stars, gear)),
  ...shop(111, sizes('锦绣礼包', arms, relics, heroes, heroes)),
  ...shop(64, sizes('补给', gear, common, arms, relics)),
  ...shop(116, [
    // Training leaves more of these over than anybody needs.
    [item(107, 1), `${item(103, 300)};${gold(50)}`, { name: '换点将令', ...daily(1) }],
    [filled(200, 306), `${item(202, 120)};${item(203, 120)}`, { name: '换星纹铁', ...daily(1) }],
    [item(701, 1), `${item(801, 40)};${gold(50)}`, { name: '换通灵石', ...once(5) }],
    [filled(400, 804), `${item(101, 20)};${item(102, 10)}`, { name: '换占星券', ...once(5) }],
  ]),
  ...shop(117, [
    [item(323, 5), `${item(322, 8)};${gold(50)}`, { name: '换点睛墨', ...daily(5) }],
    [item(928, 5), `${item(927, 8)}`, { name: '换器魂', ...daily(5) }],
    [item(1105, 5), `${item(1104, 60)}`, { name: '换化形丹', ...daily(5) }],
  ]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
