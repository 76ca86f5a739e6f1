import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { heroes } from './heroes';
import { chipId, HERO } from './item_chip';
import { filled, type Ware } from './packGoods';
import { daily, type Goods, type Line, once, shop, weekly } from './shopGoods';

// Shops that a tier opens for good, and pays with recruitment points; and what staying and recharging brings.

const item = (id: number, count: number): string => `[item:${id}:${count}]`;
const points = (count: number): string => some({ hero_point: count });
const fragments = (hero: number, count: number): string => `[chip:${chipId(HERO, hero)}:${count}]`;
const gradeOf = (hero: number): number => heroes.find(({ id }) => id === hero)!.quality!;

/** The tier itself comes first. */
const tier = (shopId: number, rmb: number, name: string, hero: number, goods: Line[]): Goods[] =>
  shop(shopId, [
    ['', '', { rmb, name, vip_exp: rmb * 10 }],
    [fragments(hero, 10), points(gradeOf(hero) >= 7 ? 400 : 150), weekly(2)],
    ...goods,
  ]);

const wares = (...list: [id: number, count: number, price: number, limit?: Goods][]): Line[] =>
  list.map(([id, count, price, limit = daily(5)]) => [item(id, count), points(price), limit]);

const online = (ware: Ware, hero: number): Line => [`[hero:${hero}:1];${filled(300, 'gold', ware)}`, ''];

const rows: Goods[] = [
  ...tier(1032, 98, '银令特权', 1063, wares([107, 1, 80], [101, 20, 70], [102, 20, 80], [105, 10, 160], [306, 10, 50])),
  ...tier(1033, 198, '金令特权', 1095, wares([107, 2, 150], [804, 2, 60], [701, 1, 80], [1105, 3, 60], [322, 10, 50])),
  ...tier(1034, 328, '玉令特权', 1101, wares([107, 3, 220], [701, 2, 150], [323, 5, 70], [928, 5, 50], [804, 5, 150])),
  ...tier(
    1038,
    648,
    '龙令特权',
    1110,
    wares([107, 5, 350], [701, 5, 360], [323, 15, 200], [928, 20, 200], [1105, 20, 380]),
  ),
  ...shop(1035, [online(107, 1063), online(701, 1070)]),
  ...shop(1036, [[filled(2000, 'gold', 107, 102), '', { ...once(1), condition: 30 }]]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
