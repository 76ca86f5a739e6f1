import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { chipId, HERO } from './item_chip';
import { GOLD_PER_YUAN, POINTS_PER_YUAN } from './packGoods';
import { cheaper, daily, type Goods, type Line, once, shop } from './shopGoods';

// Offers for money, and gifts of activities.

const paid = (rmb: number, name: string, more: Goods = {}): Goods => ({
  rmb,
  name,
  vip_exp: rmb * POINTS_PER_YUAN,
  ...more,
});

/** Recharging. The first time brings twice the gold, the recommended sum four times. */
const RECHARGE = 10;
const RECOMMENDED = 68;
const recharge = [6, 30, 68, 128, 198, 328, 648].map((rmb): Line => {
  const rate = rmb === RECOMMENDED ? 4 : 2;
  return [
    some({ gold: rmb * GOLD_PER_YUAN }),
    '',
    paid(rmb, `${rmb * GOLD_PER_YUAN}元宝`, { intro: String(rmb * GOLD_PER_YUAN), rate, pic: String(rate) }),
  ];
});

/** Gifts for the first seven days. */
const WELCOME = 11;
const welcome: Line[] = [
  [some({ normalToken: 10, firstInvitation: 1, copper: 50000 }), '', { intro: '初来乍到' }],
  [some({ 'hero:1046': 1, trainingPill: 50 }), '', { intro: '英雄来投' }],
  [some({ highToken: 3, refiningStone: 50 }), '', { intro: '广招贤才' }],
  [some({ advancePill: 50, starStone: 20 }), '', { intro: '突破在望' }],
  [some({ highToken: 5, starIron: 10 }), '', { intro: '星铁入炉' }],
  [some({ medicineChest: 2, gold: 500 }), '', { intro: '元宝满箱' }],
  [some({ saintInvitation: 1, highToken: 10 }), '', { intro: '圣者同行' }],
];

/** Packs for gold. Each holds more than the one before, and is a better bargain. */
const TIERS = 12;
const tiers = upTo(5).map(
  (tier): Line => [
    some({ advancePill: tier * 20, starStone: tier * 15, highToken: tier }),
    some({ gold: tier * 480 }),
    { ...daily(1), ...cheaper(65 - tier * 5), vip: tier - 1, name: `特惠礼包·${tier}档` },
  ],
);

/** A card that players pay once and that brings a gift each day. */
const DAILY_CARD = 13;
const DAYS = 7;
const dailyCard: Line[] = [
  ['', '', paid(30, '七日豪礼')],
  ...upTo(DAYS).map((day): Line => [some({ gold: 80 + day * 20, highToken: 1 }), '', { group: day }]),
];

/** Other goods for each of a server's first days. */
const FIRST_WEEK = 14;
const firstWeek = upTo(DAYS).flatMap((group): Line[] => [
  [some({ trainingPill: group * 50 }), some({ copper: group * 30000 }), { ...daily(3), group, intro: '培养丹' }],
  [some({ advancePill: group * 5 }), some({ gold: group * 30 }), { ...daily(3), group, intro: '突破丹' }],
  [some({ starStone: group * 5 }), some({ gold: group * 36 }), { ...daily(3), group, intro: '升星石' }],
]);

const LADDER = 15;
const ladder = [6, 30, 100, 300, 600, 1000, 2000, 5000].map(
  (condition, k): Line => [
    some({ gold: condition * 2, highToken: k + 1, starStone: (k + 1) * 10 }),
    '',
    { condition, intro: `充值${condition}元` },
  ],
);

const POINTS = 17;
const points: Line[] = [
  // Tasks on most evenings of the event's three weeks bring the hero, or those of one week one of the two things below.
  [`[chip:${chipId(HERO, 1101)}:10]`, some({ 'ploy_res:17': 300 }), { ...once(8), name: '八份请来九莲' }],
  [some({ highToken: 10 }), some({ 'ploy_res:17': 800 }), { ...once(), name: '十连招募' }],
  ['[treasure:704:1]', some({ 'ploy_res:17': 800 }), once()],
  [some({ highToken: 1 }), some({ 'ploy_res:17': 100 }), daily(5)],
  [some({ anyJade: 1 }), some({ 'ploy_res:17': 100 }), daily(5)],
  [some({ starStone: 10 }), some({ 'ploy_res:17': 50 }), daily(10)],
  [some({ advancePill: 10 }), some({ 'ploy_res:17': 40 }), daily(10)],
];

/** The card for a month, and the card for ever. */
const CARDS = 19;
const cards: Line[] = [
  [some({ gold: 100, trainingPill: 50 }), '', paid(30, '月卡', { pay_give: 300, condition: 30 })],
  [some({ gold: 150, advancePill: 10 }), '', paid(98, '终身卡', { pay_give: 980 })],
];
const IDLE_CARD = 1050;
const idleCard: Line[] = [[some({ gold: 50, refiningStone: 50 }), '', paid(18, '挂机特权', { condition: 30 })]];

/** The first recharge. It has three tiers, each with gifts on three days. */
const FIRST_RECHARGE = 1051;
export const firstHeroes: [rmb: number, hero: number][] = [
  [6, 1068],
  [68, 1079],
  [198, 1097],
];
const firstRecharge = firstHeroes.flatMap(([rmb, hero], tier) => {
  const look = { pic: `hero${hero}_l`, pic2: String(hero) };
  return [`[hero:${hero}:1]`, some({ highToken: (tier + 1) * 3 }), some({ starStone: (tier + 1) * 30 })].map(
    (gift): Line => [
      `${gift};${some({ copper: (tier + 1) * 100000 })}`,
      '',
      paid(rmb, `首充${rmb}元`, { group: tier + 1, ...look }),
    ],
  );
});

/** Tiers of privileges. The client knows the first tier by its number, as `FIRST_TIER`. */
const PRIVILEGES = 1024;
const FIRST_PRIVILEGE = 87001;
const privileges = ['银令', '金令', '玉令', '龙令', '天令'].map((name, k): Goods => {
  const tier = k + 1;
  const reward = some({ gold: tier * 50, highToken: tier });
  return {
    id: FIRST_PRIVILEGE + k,
    shop_id: PRIVILEGES,
    reward,
    group: tier,
    ...paid([30, 98, 198, 328, 648][k], name),
  };
});
const PRIVILEGE_SHOP = 1025;
const privilegeShop = upTo(5).flatMap((group): Line[] => {
  const common = { group, condition: group * group * 100, name: `${group}级` };
  return [
    [some({ highToken: group }), some({ gold: group * 150 }), { ...common, ...daily(2) }],
    [some({ advancePill: group * 20 }), some({ gold: group * 100 }), { ...common, ...daily(5) }],
    [some({ starStone: group * 20 }), some({ gold: group * 120 }), { ...common, ...daily(5) }],
    [some({ normalToken: group * 10 }), some({ gold: group * 120 }), { ...common, ...daily(3) }],
    [some({ starIron: group * 10 }), some({ gold: group * 120 }), { ...common, ...daily(3) }],
    [some({ starTicket: group * 2 }), some({ gold: group * 150 }), { ...common, ...daily(2) }],
  ];
});

const SCRATCH_CARDS = 1049;
export const scratchCards = shop(
  SCRATCH_CARDS,
  [6, 30, 68].map((rmb): Line => [some({ gold: rmb * GOLD_PER_YUAN }), '', paid(rmb, `${rmb}元刮刮卡`)]),
);

const rows: Goods[] = [
  ...shop(RECHARGE, recharge),
  ...shop(WELCOME, welcome, 0),
  ...shop(TIERS, tiers),
  ...shop(DAILY_CARD, dailyCard, 0),
  ...shop(FIRST_WEEK, firstWeek),
  ...shop(LADDER, ladder),
  ...shop(POINTS, points),
  ...shop(CARDS, cards, 0),
  ...shop(IDLE_CARD, idleCard),
  ...shop(FIRST_RECHARGE, firstRecharge),
  ...privileges,
  ...shop(PRIVILEGE_SHOP, privilegeShop),
  ...scratchCards,
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
