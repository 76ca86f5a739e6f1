import { Items, some } from '../../src/config/items';
import { SHORT } from '../../src/shop/mystery/rules';
import type { Table } from '../data/tables';
import { heroes } from './heroes';
import { upTo } from './heroGrowth';
import item from './item';
import { boxId, themes } from './mysteryBoxes';
import { cheaper, daily, type Goods, type Line, once, shop } from './shopGoods';
import { treasures } from './treasure';

// The mystery shop takes dragon coins. They come with VIP packs, and a few each day. A coin is worth some eight gold.

const coins = (count: number): string => some({ dragon_coin: count });
const itemOf = (id: number) => item.rows.find((row) => row.id === id)!;

/** The cabinet is always open. Its goods are one group of a shop. */
const CABINET = 24;
const GROUP = 5;
const cabinet: Line[] = [
  [some({ highToken: 10 }), coins(300), daily(5)],
  [some({ anyJade: 3 }), coins(90), daily(2)],
  [some({ 'item:42108': 1 }), coins(880), once(1)],
  [some({ 'item:905': 5 }), coins(90), daily(2)],
  [some({ rareBook: 20 }), coins(160), daily(3)],
  [some({ starTicket: 5 }), coins(60), { ...daily(3), vip: 4 }],
  [some({ advancePill: 100 }), coins(120), daily(5)],
  [some({ starStone: 100 }), coins(140), daily(5)],
  [some({ starIron: 50 }), coins(90), daily(5)],
  [some({ shapePill: 5 }), coins(40), daily(5)],
  [some({ inkOfEyes: 20 }), coins(100), daily(3)],
  [some({ medicineChest: 10 }), coins(200), { ...once(3), vip: 8 }],
];

/** Curiosities, with another theme each day: crates with a lot of something, and boxes with a random content. */
const CURIOSITIES = 27;
const tabs = [
  { tab: 1, tab_name: '兑宝', tab_pic: 'mystery_crates' },
  { tab: 2, tab_name: '奇物', tab_pic: 'mystery_boxes' },
];
const sizes: [name: string, price: number, more: Goods][] = [
  ['小', 60, daily(5)],
  ['大', 270, daily(3)],
  ['巨', 800, { ...daily(1), vip: 3 }],
];
const curiosities = themes.flatMap(({ name, goods }, theme): Line[] => {
  const common = { group: theme + 1, label_id: 2700 + theme };
  const { pic } = itemOf(Items[goods[0][0]]);
  const crates = sizes.map(([size, price, more], k): Line => {
    const inside = goods.slice(0, 3).map(([ware, count]) => [ware, count * [1, 5, 16][k]] as const);
    return [
      some(Object.fromEntries(inside)),
      coins(price),
      {
        ...common,
        ...tabs[0],
        ...more,
        name: `${size}${name}箱`,
        pic,
        // How much cheaper the contents are than in small crates, in percent.
        pic2: ['', '10', '16'][k],
        intro: `箱内装着：[br]${inside.map(([ware, count]) => `${itemOf(Items[ware]).name} x${count}`).join('[br]')}`,
      },
    ];
  });
  const boxes = sizes.map(([size, price, more], k): Line => {
    const inside = goods.map(([ware]) => itemOf(Items[ware]).name).join('、');
    return [
      `[drop:${boxId(theme, k)}:1]`,
      coins(price / 2),
      {
        ...common,
        ...tabs[1],
        ...more,
        name: `${size}${name}匣`,
        pic: itemOf([42001, 42101, 116][k]).pic,
        intro: `打开才知道有什么：[br]${inside}，得其中一种，运气好时多得五倍。`,
      },
    ];
  });
  return [...crates, ...boxes];
});

/** Treasures that the shop sells for a while. Some are there only until Monday. */
const TREASURES = 63;
const sale = treasures
  .filter(({ quality }) => quality! > 5)
  .map(({ id, quality }, k): Line => {
    const price = quality === 6 ? 300 : 900;
    const isShort = k % 4 === 3;
    const offer = k % 4 === 1 ? cheaper(85) : {};
    return [`[treasure:${id}:1]`, coins(price), { ...once(isShort ? 1 : 3), ...offer, sell_type: isShort ? SHORT : 0 }];
  });

/**
 * Heroes that draws for dragon coins can bring. `condition` is the number of draws after which the week's featured hero
 * comes for certain.
 */
const HEROES = 73;
const odds: Record<number, Goods> = {
  5: { weight: 80 },
  6: { weight: 40 },
  7: { weight: 6, condition: 50 },
  8: { weight: 1, condition: 100 },
};
const counts: [grade: number, count: number][] = [
  [8, 4],
  [7, 6],
  [6, 7],
  [5, 4],
];
const draws = counts.flatMap(([grade, count]) => {
  const same = heroes.filter(({ id, quality }) => quality === grade && id! > 1);
  return upTo(count).map((k): Line => [`[hero:${same[same.length - k].id}:1]`, '', odds[grade]]);
});

export default {
  table: 'shop_list',
  part: 2,
  rows: [
    ...shop(CABINET, cabinet).map((row) => ({ ...row, group: GROUP })),
    ...shop(CURIOSITIES, curiosities),
    ...shop(TREASURES, sale),
    ...shop(HEROES, draws),
  ],
} satisfies Table;
