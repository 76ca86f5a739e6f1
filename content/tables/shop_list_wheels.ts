import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { filled, type Ware } from './packGoods';
import { daily, type Goods, type Line, once, shop } from './shopGoods';

// Wheels and card games, and shops that take the tokens of events and seasons.

/** The worth of a prize in spins, and its chance in percent. The first prize shines. */
const odds: [times: number, weight: number][] = [
  [20, 1],
  [5, 4],
  [2, 10],
  [1.1, 15],
  [0.7, 20],
  [0.5, 20],
  [0.4, 15],
  [0.3, 15],
];
const mixed: Ware[] = [
  'highToken',
  'anyJade',
  'starTicket',
  'starIron',
  'starStone',
  'glazeHeart',
  'advancePill',
  'refiningStone',
];
const growth: Ware[] = [
  'anyJade',
  'highToken',
  'weaponHeart',
  'shapePill',
  'inkOfEyes',
  'weaponFluid',
  'petPill',
  'weaponIron',
];
/** Wares of which players have too few after a month. */
const scarce: Ware[] = [
  'weaponSoul',
  'highToken',
  'inkOfEyes',
  'bookScrap',
  'starStone',
  'formationPage',
  'starIron',
  'shapePill',
  'advancePill',
  'weaponHeart',
];
const wheel = (price: number, wares: Ware[] = mixed, group?: number): Line[] =>
  odds.map(([times, weight], k) => [
    filled(price * times, wares[k]),
    '',
    { weight, group: group ?? (k === 0 ? 1 : 2), name: '转盘奖励' },
  ]);

/** Prizes of a card game: each can be won once and lies in a row of the pyramid. */
const cards = (worth: number, wares = mixed): Line[] =>
  ([8, 4, 3, 2, 1.6, 1.3, 1, 0.9, 0.8, 0.7] as const).map((times, k) => [
    filled(worth * times, wares[k % wares.length]),
    '',
    {
      weight: 2 + k * 2,
      buy_number: 1,
      group: [1, 2, 2, 3, 3, 3, 4, 4, 4, 4][k],
      name: ['天', '地', '玄', '黄'][[0, 1, 1, 2, 2, 2, 3, 3, 3, 3][k]],
    },
  ]);

/** Goods for an event's tokens. `worth` is the worth of a token in gold. */
const tokens =
  (token: string, worth: number) =>
  (count: number, name: string, wares: Ware[], more: Goods = {}): Line => [
    filled(count * worth, ...wares),
    some({ [token]: count }),
    { name, ...more },
  ];
const beastTokens = tokens('hd_shenchong', 12);
const weaponTokens = tokens('hd_shenqi', 12);
const paper = tokens('hd_gold1', 1);
const lanterns = tokens('lantern', 10);
/** A hero for lanterns. Players need the lanterns of most of a feast's days, so they have to skip the small gifts. */
const guest = (hero: number, price: number): Line => [`[hero:${hero}:1]`, some({ lantern: price }), once()];
/** The hero of each feast. */
const guests: [hall: number, hero: number, price: number][] = [
  [1058, 1097, 150],
  [1059, 1106, 150],
  [1060, 1092, 140],
];
const smallGifts: Line[] = [
  lanterns(14, '小灯礼', ['advancePill', 'starStone'], daily(3)),
  lanterns(24, '点将令', ['highToken'], daily(2)),
  lanterns(30, '锻造灯礼', ['starIron', 'refiningStone'], once(5)),
  lanterns(24, '通灵石', ['anyJade'], once(5)),
  lanterns(70, '满堂灯礼', ['highToken', 'starTicket', 'glazeHeart'], once(1)),
];
/** Heroes whom climbers can win for lucky slips. The slips of most evenings of a turn buy the first of them. */
const climbers: [hero: number, price: number][] = [
  [1096, 600],
  [1108, 1800],
  [1104, 3200],
  [1107, 4500],
];
/** Exchanges for shells, the rarest kind last. */
const shells = (reward: string, name: string, ...counts: number[]): Line => [
  reward,
  counts.flatMap((count, k) => (count ? `[hd_item${k + 1}:-1:${count}]` : [])).join(';'),
  { name, ...daily(3) },
];

const rows: Goods[] = [
  ...shop(81, wheel(100)),
  ...shop(82, wheel(200)),
  ...shop(83, wheel(300, growth)),
  ...shop(112, wheel(500, growth)),
  ...shop(88, wheel(100)),
  ...shop(89, wheel(200)),
  ...shop(90, wheel(300, growth)),
  ...shop(91, wheel(500, growth)),
  ...shop(
    1014,
    wheel(48, ['shapePill', 'highToken', 'petPill', 'skillDew', 'petPill', 'skillDew', 'trainingPill', 'bodyTonic'], 1),
  ),
  ...shop(
    1015,
    wheel(
      48,
      [
        'weaponSoul',
        'highToken',
        'weaponHeart',
        'weaponFluid',
        'weaponFluid',
        'weaponIron',
        'trainingPill',
        'bodyTonic',
      ],
      1,
    ),
  ),
  ...shop(1016, [
    beastTokens(20, '化形丹', ['shapePill'], { ...daily(5), group: 1 }),
    beastTokens(40, '点将令', ['highToken'], { ...once(10), group: 1 }),
    beastTokens(10, '灵宠丹', ['petPill'], { ...daily(10), group: 1 }),
    beastTokens(60, '通灵石', ['anyJade'], { ...once(5), group: 1 }),
    beastTokens(5, '洗练露', ['skillDew'], { group: 1 }),
    beastTokens(100, '灵宠大礼', ['skillDew', 'petPill', 'shapePill'], { ...once(2), group: 1 }),
  ]),
  ...shop(1017, [
    weaponTokens(20, '剑胆', ['weaponHeart'], { ...daily(5), group: 1 }),
    weaponTokens(40, '点将令', ['highToken'], { ...once(10), group: 1 }),
    weaponTokens(10, '淬灵液', ['weaponFluid'], { ...daily(10), group: 1 }),
    weaponTokens(60, '器魂', ['weaponSoul'], { ...once(5), group: 1 }),
    weaponTokens(5, '神兵铁', ['weaponIron'], { group: 1 }),
    weaponTokens(100, '神兵大礼', ['weaponIron', 'weaponFluid', 'weaponHeart'], { ...once(2), group: 1 }),
  ]),
  // Somebody who comes each evening and pays nothing reaches all steps but the last.
  ...shop(
    1018,
    [10, 30, 60, 100, 130, 200].map((condition, k) => [
      filled(
        condition * 12,
        ...(
          [
            ['starStone'],
            ['highToken'],
            ['anyJade'],
            ['highToken'],
            ['highToken', 'anyJade'],
            ['highToken', 'anyJade'],
          ] satisfies Ware[][]
        )[k],
      ),
      '',
      { condition, group: 1, intro: `招募${condition}次` },
    ]),
  ),
  ...shop(36, cards(160)),
  ...shop(37, cards(260)),
  ...shop(120, cards(320, scarce)),
  ...shop(
    121,
    cards(480, [
      'inkOfEyes',
      'weaponSoul',
      'highToken',
      'shapePill',
      'bookScrap',
      'starStone',
      'weaponHeart',
      'formationPage',
      'starIron',
      'advancePill',
    ]),
  ),
  ...shop(54, [
    ...climbers.map(([hero, price]): Line => [`[hero:${hero}:1]`, some({ hd_gold1: price }), once()]),
    paper(240, '点将令', ['highToken'], daily(3)),
    paper(240, '通灵石', ['anyJade'], daily(2)),
    paper(60, '突破丹', ['advancePill'], daily(5)),
    paper(60, '升星石', ['starStone'], daily(5)),
    paper(90, '占星券', ['starTicket'], daily(3)),
    paper(30, '灵宠丹', ['petPill'], daily(5)),
    paper(600, '登高大礼', ['highToken', 'anyJade', 'inkOfEyes'], once(2)),
  ]),
  ...shop(84, [guest(1080, 90), ...smallGifts]),
  // These feasts are also held in a game server's second month.
  ...guests.flatMap(([hall, hero, price]) =>
    shop(hall, [
      guest(hero, price),
      ...smallGifts,
      lanterns(30, '阵图灯礼', ['formationPage', 'starIron'], once(5)),
      lanterns(30, '器魂灯礼', ['weaponSoul', 'weaponHeart'], once(5)),
    ]),
  ),
  ...shop(123, [
    guest(1118, 175),
    lanterns(14, '升星灯礼', ['starStone'], daily(3)),
    lanterns(24, '点将令', ['highToken'], daily(2)),
    lanterns(30, '阵图灯礼', ['formationPage', 'starIron'], once(5)),
    lanterns(30, '器魂灯礼', ['weaponSoul', 'weaponHeart'], once(5)),
    lanterns(90, '满月灯礼', ['highToken', 'inkOfEyes', 'bookScrap'], once(2)),
  ]),
  ...shop(39, [
    // The hero takes the rarest guests of most evenings: `server/activity/goals.test.ts`.
    ['[hero:1099:1]', '[hd_item4:-1:16];[hd_item5:-1:8]', once()],
    shells(some({ advancePill: 3 }), '换突破丹', 6),
    shells(some({ starStone: 4 }), '换升星石', 4, 4),
    shells(some({ highToken: 1 }), '换点将令', 0, 8, 4),
    shells(some({ anyJade: 1 }), '换通灵石', 0, 0, 6, 3),
    shells(some({ highToken: 2, inkOfEyes: 1 }), '换海底宝匣', 0, 0, 0, 5, 2),
  ]),
  // The wheel counts its places backwards from the top.
  ...shop(
    34,
    ([30, 6, 2.5, 1.5, 1.2, 1, 0.8, 0.7, 0.5, 0.4] as const).map((times, k) => [
      filled(
        60 * times,
        (
          [
            'highToken',
            'anyJade',
            'starTicket',
            'starIron',
            'starStone',
            'glazeHeart',
            'advancePill',
            'petPill',
            'weaponFluid',
            'bodyTonic',
          ] satisfies Ware[]
        )[k],
      ),
      '',
      { weight: [1, 4, 8, 10, 12, 13, 13, 13, 13, 13][k], sort: 10 - k },
    ]),
  ),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
