/*
 * Lists packs for money and recharge gifts, shop by shop. `pack` and `step` make the lines from a
 * price or sum and a list of wares, and `shop` numbers them. Two helpers cover repeated patterns:
 * `groups` makes pairs of packs to choose from, and `withPoints` adds event points to finished
 * goods.
 */
import type { Table } from '../data/tables';
import { DISCOUNT, filled, pack, step, type Ware } from './packGoods';
import { daily, type Goods, type Line, once, shop } from './shopGoods';

// Packs and recharge gifts of the events in the windows 232, 234 and 247.

const common: Ware[] = ['gold', 'advancePill', 'starStone'];
const heroes: Ware[] = ['gold', 'highToken', 'starStone', 'bodyTonic'];
const gear: Ware[] = ['gold', 'refiningStone', 'starIron', 'attackGem'];
const stars: Ware[] = ['gold', 'starTicket', 'stardust', 'incense'];
const pets: Ware[] = ['gold', 'skillDew', 'petPill', 'shapePill'];
const arms: Ware[] = ['gold', 'weaponIron', 'weaponFluid', 'weaponHeart'];
const relics: Ware[] = ['gold', 'glazePowder', 'glazeHeart', 'inkOfEyes'];

/** Event points. Players spend them in the exchange event of the same days. */
const points = (count: number): string => `;[ploy_res:17:${count}]`;
/**
 * Works on finished goods, because it needs their `rmb`: 6 adds `;[ploy_res:17:60]` to the reward,
 * and 128 adds 1280 points. Goods without `rmb` still get the entry, with a count of 0.
 */
const withPoints = (goods: Goods[]): Goods[] =>
  goods.map((row) => ({ ...row, reward: row.reward + points((row.rmb ?? 0) * 10) }));

/** Two packs of the same price for each group. The window shows one of them, and the player can switch to the other. */
const groups = (wares: Ware[], other: Ware[]) =>
  [6, 30, 68, 128].flatMap((rmb, k) => [
    pack(rmb, `${rmb}元礼包·甲`, wares, { ...once(2), group: k + 1 }),
    pack(rmb, `${rmb}元礼包·乙`, other, { ...once(2), group: k + 1 }),
  ]);

/**
 * Where one array is read by the index of another, as with days and prices in shop 16 or levels
 * and prices in shop 32, both must stay equally long. `groups` gives eight goods, so 4103 and 4104
 * are the two packs for 30 in group 2. The pack of seven days is numbered under 225, from 22501 to
 * 22508, and only then moved to shop 72, so its goods don't have numbers that begin with 72.
 */
const rows: Goods[] = [
  ...shop(
    16,
    ['一', '二', '三', '四', '五', '六', '七'].map((day, k) =>
      pack([6, 12, 18, 30, 40, 50, 68][k], `逐日礼包·第${day}份`, [common, gear, heroes][k % 3], {
        ...once(1),
        group: 1,
      }),
    ),
  ),
  ...withPoints(
    shop(18, [
      pack(6, '每日小礼', common, { ...daily(2), pic2: DISCOUNT }),
      pack(30, '每日大礼', heroes, { ...daily(1), pic2: DISCOUNT }),
      pack(68, '每日重礼', gear, { ...daily(1), pic2: DISCOUNT }),
      pack(128, '每日厚礼', stars, { ...daily(1), pic2: DISCOUNT }),
    ]),
  ),
  ...shop(
    32,
    [20, 30, 40, 50, 60, 70, 80, 90, 100].map((group, k) =>
      pack([6, 6, 12, 12, 18, 18, 30, 30, 68][k], `${group}级礼包`, [common, gear, heroes][k % 3], {
        ...once(1),
        group,
      }),
    ),
  ),
  ...shop(28, [
    pack(6, '行囊', common, { ...daily(1), intro2: '1' }),
    pack(30, '锦囊', gear, { ...daily(1), intro2: '2' }),
    pack(68, '宝箱', heroes, { ...daily(1), intro2: '2' }),
    pack(128, '珍宝箱', stars, { ...daily(1), intro2: '3' }),
  ]),
  ...shop(40, [
    pack(12, '精选·行囊', pets, { ...once(2), intro2: '1' }),
    pack(50, '精选·锦囊', arms, { ...once(2), intro2: '2' }),
    pack(98, '精选·宝箱', relics, { ...once(1), intro2: '3' }),
    pack(198, '精选·珍宝箱', heroes, { ...once(1), intro2: '3' }),
  ]),
  ...shop(41, groups(common, gear)),
  ...shop(1039, groups(heroes, gear)),
  ...shop(1040, groups(gear, arms)),
  ...shop(1041, groups(stars, heroes)),
  ...shop(1042, groups(relics, pets)),
  ...shop(1043, groups(pets, stars)),
  ...shop(47, [
    pack(6, '粮草小补', common, daily(2)),
    pack(30, '军械补给', gear, once(3)),
    pack(68, '名将补给', heroes, once(2)),
    pack(198, '王师补给', arms, once(1)),
  ]),
  ...shop(
    26,
    [6, 30, 68, 128, 300, 648, 1500].map((sum, k) => step(sum, [common, heroes, gear, stars][k % 4])),
  ),
  ...shop(
    50,
    [30, 100, 300, 600, 1000, 2000].map((sum, k) => step(sum, [relics, pets, arms, heroes][k % 4], 0.4, { group: 1 })),
  ),
  // The first row is the pack itself, the others are the gifts of its days.
  ...shop(225, [
    pack(68, '七日连礼', ['gold']),
    ...(['gold', 'advancePill', 'highToken', 'starStone', 'starIron', 'starTicket', 'anyJade'] as const).map(
      (ware, k): Line => [filled(970, ware), '', { group: k + 1, name: `第${k + 1}天` }],
    ),
  ]).map((row) => ({ ...row, shop_id: 72 })),
];

/**
 * Several files fill this table, and `shop` counts from place 1 by default, so listing a shop in
 * two files would repeat numbers.
 */
export default { table: 'shop_list', part: 2, rows } satisfies Table;
