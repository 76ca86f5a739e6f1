import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { filled, type Ware } from './packGoods';
import { cheaper, daily, type Goods, type Line, once, shop } from './shopGoods';

// Event packs for gold and copper, and exchanges. All are cheaper than their worth.

const gold = (count: number): string => some({ gold: Math.round(count / 10) * 10 });

/** Shows a hero beside the offer. `PickedSale.ts` has the other ways to show one. */
const praised = (hero: number): Goods => ({ pic: `hero${hero}_l`, sort: 4 });

/** A pack for a share of its worth. */
const sale = (worth: number, share: number, name: string, wares: Ware[], more: Goods = {}): Line => [
  filled(worth, ...wares),
  gold(worth * share),
  { name, ...more },
];

const sizesOf = [300, 800, 2000, 5000];
/** A pack in four sizes. Larger ones are a better bargain: `pic2` is the discount in percent, and `intro2` the grade. */
const sizes = (name: string, ...kinds: Ware[][]): Line[] =>
  sizesOf.map((worth, k) =>
    sale(worth, 0.75 - k * 0.05, `${name}·${'小中大巨'[k]}`, kinds[k % kinds.length], {
      ...once(3 - Math.min(2, k)),
      pic2: String(25 + 5 * k),
      intro2: '1223'[k],
    }),
  );

const common: Ware[] = ['advancePill', 'starStone', 'bodyTonic'];
const heroes: Ware[] = ['highToken', 'starStone'];
const gear: Ware[] = ['refiningStone', 'starIron', 'attackGem'];
const pets: Ware[] = ['skillDew', 'petPill', 'shapePill'];
const arms: Ware[] = ['weaponIron', 'weaponFluid', 'weaponHeart'];
const stars: Ware[] = ['starTicket', 'stardust'];
const relics: Ware[] = ['glazePowder', 'glazeHeart', 'inkOfEyes'];
/** Two kinds of wares for each size. A player sees one of the two packs. */
const either = [
  [common, gear],
  [gear, pets],
  [heroes, arms],
  [arms, relics],
];

/** A ware, the worth of a portion, the most portions a day, and a sign on the card. */
const bargains: [ware: Ware, worth: number, most: number, sign?: string][] = [
  ['highToken', 240, 2],
  ['anyJade', 240, 2, 'xiyou'],
  ['starTicket', 180, 3],
  ['eggHammer', 60, 5],
  ['advancePill', 100, 10],
  ['starStone', 120, 10],
  ['starIron', 150, 10],
  ['attackGem', 100, 10],
  ['weaponHeart', 150, 10],
  ['shapePill', 120, 5],
  ['glazeHeart', 150, 10],
  ['inkOfEyes', 200, 5],
];

const days = ['一', '二', '三', '四', '五', '六', '七'];

const rows: Goods[] = [
  // Single goods, of which players can buy as many as they want.
  ...shop(
    29,
    bargains.map(([ware, worth, most, pic = '']) => [
      filled(worth, ware),
      gold(worth),
      { ...daily(most), ...cheaper(70), pic },
    ]),
  ),
  // Panels know these four packs by their numbers.
  ...shop(52, [
    sale(600, 0.6, '点将特卖', ['highToken', 'starStone', 'bodyTonic', 'advancePill'], {
      ...daily(1),
      ...praised(1113),
    }),
    sale(800, 0.6, '锻造特卖', ['starIron', 'refiningStone', 'attackGem', 'glazeHeart'], {
      ...daily(1),
      pic: 'datie',
      sort: 2,
    }),
    sale(1200, 0.6, '神兵特卖', ['weaponHeart', 'weaponFluid', 'weaponIron', 'shapePill'], {
      ...daily(1),
      ...praised(1104),
      sort: 1,
    }),
    sale(2000, 0.5, '贵族特卖', ['highToken', 'anyJade', 'starTicket', 'inkOfEyes'], {
      ...daily(1),
      sort: 3,
      vip: 3,
    }),
  ]).map((row) => ({ ...row, shop_id: 30 })),
  ...shop(38, [
    sale(500, 0.6, '甲选', ['advancePill', 'starStone', 'bodyTonic', 'trainingPill'], {
      ...once(1),
      ...praised(1047),
      group: 1,
    }),
    sale(1000, 0.6, '乙选', ['skillDew', 'petPill', 'shapePill', 'incense'], {
      ...once(1),
      ...praised(1118),
      group: 2,
    }),
    sale(2000, 0.55, '丙选', ['glazePowder', 'glazeHeart', 'inkOfEyes', 'formationPage'], {
      ...once(1),
      ...praised(1045),
      group: 3,
    }),
    sale(4000, 0.5, '丁选', ['highToken', 'starStone', 'anyJade', 'starTicket'], {
      ...once(1),
      ...praised(1120),
      group: 4,
    }),
  ]),
  ...shop(57, [
    sale(300, 0.7, '修炼兑换', common, daily(3)),
    sale(500, 0.7, '锻造兑换', gear, daily(2)),
    sale(480, 0.65, '点将兑换', ['highToken'], daily(1)),
  ]),
  ...shop(
    58,
    [10, 20, 30, 40, 50, 60].map((level, k) =>
      sale(300 + 200 * k, 0.5, `${level}级特惠`, k % 2 ? gear : heroes, { ...once(1), group: level }),
    ),
  ),
  // The largest pack also has a hero.
  ...shop(60, sizes('开服礼包', common, gear, heroes, stars)).map((row, k) => ({
    ...row,
    reward: k === 3 ? `[hero:1036:1];${row.reward}` : row.reward,
  })),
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
    // Players have more of these items than they need for training.
    [some({ highToken: 1 }), `${some({ bodyTonic: 300 })};${gold(50)}`, { name: '换点将令', ...daily(1) }],
    [filled(200, 'starIron'), some({ redHerb: 120, purpleHerb: 120 }), { name: '换星纹铁', ...daily(1) }],
    [some({ anyJade: 1 }), `${some({ incense: 40 })};${gold(50)}`, { name: '换通灵石', ...once(5) }],
    [filled(400, 'starTicket'), some({ advancePill: 20, starStone: 10 }), { name: '换占星券', ...once(5) }],
  ]),
  ...shop(117, [
    [some({ inkOfEyes: 5 }), `${some({ glazeHeart: 8 })};${gold(50)}`, { name: '换点睛墨', ...daily(5) }],
    [some({ weaponSoul: 5 }), some({ weaponHeart: 8 }), { name: '换器魂', ...daily(5) }],
    [some({ shapePill: 5 }), some({ petPill: 60 }), { name: '换化形丹', ...daily(5) }],
  ]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
