import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { filled, pack, step, type Ware } from './packGoods';
import { daily, type Goods, type Line, once, shop } from './shopGoods';

// Gifts for recharging and spending during an event, and packs that players buy and then claim.

const common: Ware[] = ['advancePill', 'starStone', 'bodyTonic'];
const heroes: Ware[] = ['highToken', 'starStone'];
const gear: Ware[] = ['refiningStone', 'starIron', 'attackGem'];
const stars: Ware[] = ['starTicket', 'stardust'];
const pets: Ware[] = ['skillDew', 'petPill', 'shapePill'];
const arms: Ware[] = ['weaponIron', 'weaponFluid', 'weaponHeart'];
const relics: Ware[] = ['glazePowder', 'glazeHeart', 'inkOfEyes'];
const kinds = [heroes, gear, stars, pets, arms, relics];

/** Gifts for sums that a player reaches once. */
const ladder = (sums: number[], share: number): Line[] =>
  sums.map((sum, k) => step(sum, kinds[k % kinds.length], share, { ...once(1), group: 1, name: `充值${sum}元` }));
/** Gifts that a player gets again each time the same sum is recharged. */
const again = (sums: number[], share: number): Line[] =>
  sums.map((sum, k) =>
    step(sum, kinds[(k + 2) % kinds.length], share, { ...once(5), group: 1, name: `每充值${sum}元` }),
  );

/** The share of spent gold that comes back. */
const BACK = 0.15;
const spent = (sums: number[], first: number): Line[] =>
  sums.map((sum, k) => [filled(sum * BACK, ...kinds[(k + first) % kinds.length]), some({ gold: sum }), once(5)]);

/** Value of all gifts of a pack together, as a part of its price. */
const REBATE = 1.4;
/** A pack that brings so many gifts, one a day. */
const rebate =
  (claims: number) =>
  (price: number, name: string, wares: Ware[]): Line => [
    filled((price * REBATE) / claims, ...wares),
    some({ gold: price }),
    { name, weight: claims },
  ];
const [threeDays, sevenDays] = [rebate(3), rebate(7)];

const days = ['一', '二', '三', '四', '五', '六', '七'];
const sizes = [6, 30, 68, 128];

/** Packs with an extra gift. The gift's number is the pack's number and 100 more. */
const pairs: Goods[] = ['青玉', '碧海', '紫霄', '金阙'].flatMap((name, k) => {
  const group = k + 1;
  const id = 100_200 + group;
  const [reward, price, more] = pack(sizes[k], `${name}礼包`, ['gold', ...common], { ...daily(1), group });
  return [
    { id, shop_id: 1052, reward, price, ...more, intro: '买材料，送这些' },
    { id: id + 100, shop_id: 1052, reward: filled(sizes[k] * 30, ...kinds[k]), group, name, buy_number: 1 },
  ];
});

const small = (id: number, name: string, ...wares: Ware[][]): Goods[] =>
  shop(
    id,
    sizes.map((rmb, k) => pack(rmb, `${name}·${'小中大巨'[k]}`, ['gold', ...wares[k % wares.length]], daily(2))),
  );

const rows: Goods[] = [
  ...shop(107, ladder([30, 98, 198, 328, 648], 0.4)),
  ...shop(108, again([30, 98, 198], 0.35)),
  ...shop(1011, again([30, 68, 128, 328], 0.35)),
  ...shop(1012, ladder([6, 30, 98, 198], 0.4)),
  ...shop(1013, ladder([98, 328, 648, 1280, 2000], 0.4)),
  ...shop(114, spent([500, 1000, 2000], 0)),
  ...shop(115, spent([1000, 3000, 6000], 3)),
  ...shop(92, [
    threeDays(300, '小本返利', common),
    threeDays(800, '中本返利', gear),
    threeDays(2000, '大本返利', heroes),
  ]),
  ...shop(93, [
    sevenDays(500, '青囊返利', pets),
    sevenDays(1200, '铁匣返利', arms),
    sevenDays(3000, '宝船返利', stars),
  ]),
  ...shop(94, [
    sevenDays(800, '鸿运小返', relics),
    sevenDays(2000, '鸿运中返', heroes),
    sevenDays(5000, '鸿运大返', arms),
  ]),
  ...shop(
    48,
    days.flatMap((day, k) => [
      pack(6, `第${day}天·小礼`, ['gold', ...common], { ...once(1), group: k + 1 }),
      pack([30, 30, 68, 68, 98, 98, 128][k], `第${day}天·大礼`, ['gold', ...kinds[k % kinds.length]], {
        ...once(1),
        group: k + 1,
      }),
    ]),
  ),
  ...pairs,
  ...small(1053, '日用', common, ['trainingPill', 'normalToken']),
  ...small(1054, '英雄', heroes, ['anyJade']),
  ...small(1055, '装备', gear, ['formationPage', 'starIron']),
  ...small(1056, '灵宠', pets),
  ...small(1057, '奇珍', relics, stars),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
