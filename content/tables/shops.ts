/*
 * Builds the `shop_list` rows of the permanent shops. Each shop starts as a list of lines, with a
 * reward, a price and often a third element for limits, groups and marks. Some lists are written
 * out, others are spun out over equipment stages, merchant sizes or heroes, and at the end `shop`
 * turns each list into rows under a number from `Shops`. Everything runs once while the module
 * loads, so a helper or constant must stand above the first list that calls it.
 */
import { some } from '../../src/config/items';
import { Shops } from '../../src/config/shops';
import type { Table } from '../data/tables';
import { stages } from './equipList';
import { heroes } from './heroes';
import { upTo } from './heroGrowth';
import { chipId, HERO } from './item_chip';
import { cheaper, daily, type Goods, type Line, once, shop, weekly } from './shopGoods';

// Shops that are always open. Each has its own currency.

const gold = (count: number): string => some({ gold: count });
/**
 * For goods that are known by number, where `some` takes names. `item(302, 10)` gives
 * `[item:302:10]`.
 */
const item = (id: number, count: number): string => `[item:${id}:${count}]`;
const fragments = (hero: number, count: number): string => `[chip:${chipId(HERO, hero)}:${count}]`;
/**
 * Throws while the module loads if `heroes` lacks the number. The grade then picks the price and
 * the mark in `forSouls`, so a changed grade also changes what a fragment costs.
 */
const gradeOf = (hero: number): number => heroes.find(({ id }) => id === hero)!.quality!;

/**
 * No line here names a group. `rows` gives them group 1, while the equipment that follows them in
 * the same shop brings groups from 2 upwards. Ten `highToken` cost exactly ten times the price of
 * one, so change both prices together.
 */
const general: Line[] = [
  [some({ highToken: 1 }), gold(280), { ...cheaper(85), ...daily(5) }],
  [some({ highToken: 10 }), gold(2800), { ...cheaper(85), ...daily(2), vip: 3 }],
  [some({ normalToken: 10 }), gold(150), daily(5)],
  [some({ liqueur: 10 }), gold(80), daily(10)],
  [some({ trainingPill: 50 }), gold(50), daily(20)],
  [some({ bodyTonic: 20 }), gold(60), daily(10)],
  [some({ refiningStone: 50 }), gold(60), daily(10)],
  [some({ attackGem: 20 }), gold(40), daily(5)],
  [some({ defenceGem: 20 }), gold(40), daily(5)],
  [some({ magicGem: 20 }), gold(40), daily(5)],
  [some({ healthGem: 20 }), gold(40), daily(5)],
  [some({ starIron: 5 }), gold(75), daily(5)],
  [some({ formationPage: 10 }), gold(60), daily(5)],
  [some({ bait: 5 }), gold(40), daily(10)],
  [some({ skillLock: 1 }), gold(30), daily(10)],
  [some({ medicineChest: 1 }), gold(180), { ...cheaper(80), ...daily(1) }],
  [some({ nameCard: 1 }), gold(200)],
];
const copper = (count: number): string => some({ copper: count });
/** Factor for the amounts that players need at a stage of equipment. */
const plenty = (stage: number): number => stage ** 1.5;
/**
 * Bargains and equipment for each stage. The server shows the group of the stage that the player has reached. Amounts
 * grow with the cost of steps, so that a day's gold and copper always buy some steps: ten pills for a hundred gold
 * would be nothing when an advance takes two hundred.
 */
const equipment = stages.flatMap((stage): Line[] => [
  // New players can't train heroes yet, so they get pills for advances.
  [
    stage === 1 ? some({ advancePill: 5 }) : some({ trainingPill: 10 * stage }),
    gold(10 * stage),
    { ...cheaper(50), ...daily(1), group: stage + 1, pic: 'tuijian' },
  ],
  ...[101, 102].flatMap((growing): Line[] => {
    // `plenty` rarely gives whole numbers, so amounts are rounded. Copper is rounded before the
    // factor 1000, which keeps its prices in full thousands. Stage 2 has a factor of about 2.83:
    // 28 items for 150 gold or for 141,000 copper. The gold price grows more slowly than the
    // amount: stage 1 gives 10 items for 100 gold, stage 4 gives 80 for 250. Both lines share the
    // reward, but each carries its own daily limit.
    const reward = item(growing, Math.round(10 * plenty(stage)));
    return [
      [reward, gold(50 + 50 * stage), { ...cheaper(50), ...daily(2), group: stage + 1 }],
      [reward, copper(1000 * Math.round(50 * plenty(stage))), { ...daily(2), group: stage + 1 }],
    ];
  }),
  [item(42000 + stage, 1), gold(30 + stage * 20), { ...daily(5), group: stage + 1 }],
  [item(42100 + stage, 1), gold(200 + stage * 150), { ...daily(1), group: stage + 1, vip: 1 }],
]);

/**
 * Goods of the travelling merchant, who shows twelve of them at a time. Expensive ones are rarer. Players who have come
 * far see larger amounts.
 */
const sacks = [1, 6, 15];
/**
 * The whole assortment is repeated for each entry of `sacks`, as groups 1 to 3. A line added below
 * therefore adds three rows.
 */
const pedlar = sacks.flatMap((much, k): Line[] => {
  // Count and price grow by the same factor, so an item costs the same copper in every group: 20
  // of item 104 for 20,000 in group 1, and 300 for 300,000 in group 3.
  const forCopper = (id: number, count: number, price: number, weight: number): Line => [
    item(id, count * much),
    copper(price * much),
    { weight, group: k + 1 },
  ];
  // Unlike `forCopper`, this takes count and price as they are. A caller that wants larger
  // portions must scale them itself.
  const forGold = (id: number, count: number, price: number, weight: number, percent: number): Line => [
    item(id, count),
    gold(price),
    { weight, group: k + 1, ...cheaper(percent) },
  ];
  // An item may occur several times, in two sizes or for both currencies, so its number doesn't
  // identify a line. Of the gold offers only 101 and 102 grow with the group: 20 items for 200
  // gold, 120 for 400, then 300 for 600. The others stay the same in all three groups.
  return [
    forCopper(104, 20, 20000, 100),
    forCopper(104, 50, 50000, 60),
    forCopper(103, 10, 30000, 80),
    forCopper(301, 20, 24000, 100),
    forCopper(301, 50, 60000, 60),
    forCopper(101, 5, 50000, 60),
    forCopper(102, 5, 60000, 60),
    forCopper(302, 5, 20000, 60),
    forCopper(303, 5, 20000, 60),
    forCopper(304, 5, 20000, 60),
    forCopper(305, 5, 20000, 60),
    forCopper(105, 1, 30000, 60),
    forCopper(106, 3, 40000, 50),
    forCopper(111, 2, 20000, 60),
    forCopper(311, 3, 40000, 40),
    forCopper(306, 1, 50000, 30),
    forCopper(341, 5, 50000, 30),
    forGold(101, 20 * much, 200 * (k + 1), 30, 70),
    forGold(102, 20 * much, 240 * (k + 1), 30, 70),
    forGold(105, 10, 150, 30, 60),
    forGold(306, 10, 150, 20, 70),
    forGold(107, 1, 280, 15, 70),
    forGold(115, 2, 160, 20, 50),
    forGold(701, 1, 300, 5, 80),
  ];
});

/** Fragments of heroes, priced by grade. */
const marks: Record<number, string> = { 6: 'tuijian', 7: 'xiyou' };
/**
 * Price of a single fragment by grade. Lines sell five, so they cost 100, 300 or 1000 souls. A
 * hero of another grade needs an entry here first, or the price becomes NaN.
 */
const soulsFor: Record<number, number> = { 5: 20, 6: 60, 7: 200 };
/**
 * `more` is spread last, so a caller can replace the mark that comes from the grade. Grade 5 has
 * no mark, which leaves `pic` undefined.
 */
const forSouls = (hero: number, more: Goods): Line => [
  fragments(hero, 5),
  some({ hero_soul: soulsFor[gradeOf(hero)] * 5 }),
  { pic: marks[gradeOf(hero)], ...more },
];
/**
 * Hero 1070 is here twice on purpose: as a normal line with `daily(4)`, and as the offer with
 * `once(10)`, which is 50 fragments in all. `sort` tells the two apart.
 */
const souls = [
  ...[1052, 1046, 1039, 1063, 1054, 1072, 1068, 1070, 1076, 1095, 1101, 1103].map((hero) =>
    forSouls(hero, { ...daily(4), sort: 1 }),
  ),
  // The first great hero costs half as much, so that players get somebody for their souls in the first week. The shop
  // shows this offer before all others.
  forSouls(1070, { ...cheaper(50), ...once(10), sort: 2 }),
];

/** Equipment. A player sees the chests of the stage that he or she has reached in the secret realm. */
const iron: Line[] = [
  [some({ starIron: 1 }), some({ iron: 100 }), daily(20)],
  [some({ refiningStone: 20 }), some({ iron: 100 }), daily(20)],
  ...stages.flatMap((stage): Line[] => [
    [item(42000 + stage, 1), some({ iron: stage * stage * 100 }), { ...daily(5), group: stage }],
    [item(42100 + stage, 1), some({ iron: stage * stage * 500 }), { ...daily(2), group: stage }],
  ]),
];

/**
 * These lines have no third element, so this list sets neither a limit nor a group. The price in
 * arrows is all that holds purchases back.
 */
const harbour: Line[] = [
  [some({ trainingPill: 20 }), some({ arrow: 100 })],
  [some({ refiningStone: 20 }), some({ arrow: 120 })],
  [some({ blackCarp: 5 }), some({ arrow: 150 })],
  [some({ redCarp: 5 }), some({ arrow: 400 })],
  [some({ advancePill: 5 }), some({ arrow: 250 })],
  [some({ starStone: 5 }), some({ arrow: 300 })],
  [some({ normalToken: 2 }), some({ arrow: 200 })],
  [some({ starIron: 2 }), some({ arrow: 300 })],
  [some({ highToken: 1 }), some({ arrow: 2500 })],
];

/**
 * Here every line has a daily limit. A fragment of hero 1105 costs 900 renown, three times as much
 * as one of hero 1075, and its line also sets `vip`.
 */
const siege: Line[] = [
  [some({ starIron: 5 }), some({ renown: 500 }), daily(10)],
  [some({ rareBook: 1 }), some({ renown: 1000 }), daily(5)],
  [some({ attackGem: 20 }), some({ renown: 400 }), daily(5)],
  [some({ healthGem: 20 }), some({ renown: 400 }), daily(5)],
  [some({ highToken: 1 }), some({ renown: 2500 }), { ...cheaper(80), ...daily(2) }],
  [some({ anyJade: 1 }), some({ renown: 3000 }), daily(1)],
  [fragments(1075, 10), some({ renown: 3000 }), daily(1)],
  [fragments(1105, 10), some({ renown: 9000 }), { ...daily(1), vip: 4 }],
];

/**
 * The large portion of stardust saves a tenth: 900 points, where ten small ones cost 1000. The
 * position `g` of a price picks the hundred of the star's number: 300 points buy stars 500 + k,
 * 1500 buy 600 + k, and 6000 buy 700 + k.
 */
const stars: Line[] = [
  [some({ starTicket: 1 }), some({ star_point: 100 })],
  [some({ stardust: 50 }), some({ star_point: 100 })],
  [some({ stardust: 500 }), some({ star_point: 900 })],
  ...[300, 1500, 6000].flatMap((price, g) =>
    upTo(4).map((k): Line => [`[star:${(g + 5) * 100 + k}:1]`, some({ star_point: price })]),
  ),
];

/**
 * Heroes are sold whole here, not as fragments; their keys need quotes because of the colon. The
 * tiers in `shop_list_tiers.ts` take the same points and sell `highToken` and `anyJade` for 80 or
 * less. A price below that here would take away the tiers' advantage.
 */
const recruits: Line[] = [
  [some({ 'hero:1067': 1 }), some({ hero_point: 600 }), weekly(1)],
  [some({ 'hero:1072': 1 }), some({ hero_point: 600 }), weekly(1)],
  [some({ 'hero:1079': 1 }), some({ hero_point: 600 }), weekly(1)],
  [some({ 'hero:1092': 1 }), some({ hero_point: 600 }), weekly(1)],
  [some({ 'hero:1098': 1 }), some({ hero_point: 2000 }), weekly(1)],
  [some({ 'hero:1102': 1 }), some({ hero_point: 2000 }), weekly(1)],
  [some({ 'hero:1106': 1 }), some({ hero_point: 2000 }), weekly(1)],
  [some({ 'hero:1110': 1 }), some({ hero_point: 2500 }), { ...weekly(1), vip: 5 }],
  [some({ highToken: 1 }), some({ hero_point: 100 }), weekly(10)],
  [some({ anyJade: 1 }), some({ hero_point: 100 }), weekly(10)],
  [some({ liqueur: 10 }), some({ hero_point: 30 }), weekly(20)],
  [some({ normalToken: 5 }), some({ hero_point: 80 }), weekly(20)],
];

/**
 * The furnace turns items into others, by group: 1 draws, 2 jades, 3 gems, 4 materials, 5 seals. It never shows the
 * goods 900 and 901.
 */
const gems = [302, 303, 304, 305];
/**
 * The four gems form a ring, closed by the modulo: ten of 302 cost twelve of 303, and ten of 305
 * cost twelve of 302. Each exchange loses some, so nobody gains by going round. A hero without
 * `awaken` adds no line, so changes to `heroes` lengthen or shorten this list and move the lines
 * after group 2's.
 */
const furnace: Line[] = [
  [some({ highToken: 1 }), some({ normalToken: 20 }), { ...daily(10), group: 1 }],
  [some({ normalToken: 1 }), some({ liqueur: 3 }), { ...daily(20), group: 1 }],
  [some({ tokenSack: 1 }), some({ highToken: 1 }), { ...daily(10), group: 1 }],
  ...heroes.flatMap(({ awaken }): Line[] => (awaken ? [[item(awaken, 1), some({ anyJade: 1 }), { group: 2 }]] : [])),
  ...gems.map((gem, k): Line => [item(gem, 10), item(gems[(k + 1) % gems.length], 12), { group: 3 }]),
  [some({ starIron: 1 }), some({ refiningStone: 20 }), { ...daily(20), group: 4 }],
  [some({ advancePill: 1 }), some({ trainingPill: 12 }), { ...daily(50), group: 4 }],
  [some({ starStone: 1 }), some({ advancePill: 2 }), { ...daily(50), group: 4 }],
  ...upTo(6).map((k): Line => [item(906 + k, 1), item(900 + k, 3), { ...daily(5), group: 5 }]),
];

/**
 * The fragments are limited by `once`, not by day: 16 purchases of five make 80 fragments for 4800
 * medals.
 */
const contest: Line[] = [
  [some({ inkOfEyes: 1 }), some({ ms_medal: 50 }), daily(10)],
  [some({ glazePowder: 50 }), some({ ms_medal: 50 }), daily(10)],
  [some({ glazeHeart: 1 }), some({ ms_medal: 30 }), daily(10)],
  [some({ shapePill: 1 }), some({ ms_medal: 60 }), daily(5)],
  [some({ rareBook: 1 }), some({ ms_medal: 40 }), daily(5)],
  [fragments(1104, 5), some({ ms_medal: 300 }), once(16)],
];

/** The country's shop. Higher levels of the country open more groups. */
const country: Line[] = [
  [some({ trainingPill: 50 }), some({ devote: 100 }), { ...daily(10), group: 1 }],
  [some({ refiningStone: 50 }), some({ devote: 120 }), { ...daily(10), group: 1 }],
  [some({ advancePill: 10 }), some({ devote: 200 }), { ...daily(5), group: 1 }],
  [some({ starStone: 10 }), some({ devote: 240 }), { ...daily(5), group: 2 }],
  [some({ starIron: 5 }), some({ devote: 200 }), { ...daily(5), group: 2 }],
  [some({ formationPage: 10 }), some({ devote: 200 }), { ...daily(5), group: 3 }],
  [some({ normalToken: 5 }), some({ devote: 200 }), { ...daily(5), group: 3 }],
  [some({ highToken: 1 }), some({ devote: 600 }), { ...daily(2), group: 4 }],
  [some({ anyJade: 1 }), some({ devote: 400 }), { ...daily(2), group: 3 }],
  [fragments(1107, 5), some({ devote: 2000 }), { ...daily(1), group: 6 }],
];

/** The shop in the secret realm. */
const realm: Line[] = [
  [some({ torch: 1 }), gold(5), daily(10)],
  [some({ rope: 1 }), gold(5), daily(10)],
  [some({ challenge: 1 }), gold(10), daily(10)],
  [some({ poisonPearl: 1 }), gold(10), daily(10)],
  [some({ mirror: 1 }), gold(20), daily(10)],
  [some({ rations: 1 }), gold(20), daily(5)],
  [some({ salve: 1 }), gold(50), daily(2)],
];

/**
 * In the general shop `group: 1` must stand before `...row`, so that a row's own group wins. The
 * other way round, the equipment of all stages would fall into group 1. That shop uses stage + 1
 * because 1 is taken, while the iron shop uses the stage itself. Only the furnace passes a third
 * argument to `shop`, the one that `shop_list_treasures.ts` fills with `FIRST_PLACE`.
 */
const rows: Goods[] = [
  ...shop(Shops.general, [...general, ...equipment]).map((row) => ({ group: 1, ...row })),
  ...shop(Shops.pedlar, pedlar),
  ...shop(Shops.souls, souls),
  ...shop(Shops.iron, iron),
  ...shop(Shops.harbour, harbour),
  ...shop(Shops.siege, siege),
  ...shop(Shops.lifeStars, stars),
  ...shop(Shops.recruits, recruits),
  ...shop(Shops.furnace, furnace, 2),
  ...shop(Shops.contest, contest),
  ...shop(Shops.country, country),
  ...shop(Shops.realm, realm),
];

/**
 * `satisfies` checks the object against `Table` but keeps its own, narrower type for importers.
 */
export default { table: 'shop_list', part: 2, rows } satisfies Table;
