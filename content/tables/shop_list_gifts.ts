/*
 * Lists the goods of pack and gift shops, from gear sets sold for money to rewards for levels and
 * time online. The helpers and lists above `rows` make lines of reward, price and extra columns,
 * and `shop` numbers them by shop and place. Many series rotate through the ware lists with an
 * index modulo 4. Inserting a line shifts the numbers of those after it, so additions belong at
 * the end of a shop.
 */
import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { equipId } from './equipList';
import { chipId, HERO } from './item_chip';
import { filled, pack, step, type Ware } from './packGoods';
import { cheaper, daily, type Goods, type Line, once, shop } from './shopGoods';

// Packs and gifts in the windows of packs. Some panels know their goods by the numbers here.

const common: Ware[] = ['gold', 'advancePill', 'starStone'];
const heroes: Ware[] = ['gold', 'highToken', 'starStone'];
/**
 * Has no gold, unlike `common` and `heroes`; `minutes` has to allow for that.
 */
const gear: Ware[] = ['refiningStone', 'starIron', 'attackGem'];
const stars: Ware[] = ['stardust', 'starTicket', 'incense'];
const arms: Ware[] = ['weaponHeart', 'weaponFluid', 'weaponIron'];

/** Four pieces of a red set, and items to refine them. */
const RED = 6;
const redSet = (stage: number, rmb: number, name: string, more: Goods): Line => {
  // Keeps only the extra columns of the pack; its reward and price give way to those below. `more`
  // comes after `once()`, so it can replace the limit.
  const [, , its] = pack(rmb, name, gear, { ...once(), ...more });
  const pieces = [1, 2, 3, 4].map((slot) => `[equip:${equipId(RED, stage, 1, slot)}:1]`);
  // The stones grow with the price: 68 gives 340 and 98 gives 490.
  return [`${pieces.join(';')};${some({ refiningStone: rmb * 5 })}`, '', its];
};
/**
 * The number of the second red set: shop 22 starts at place 0, so the sets are 2200 and 2201. The
 * first set has this number as its condition, so both must change together.
 */
const SECOND = 2201;
/**
 * Replaces the number 102301 that `shop` gives to the pack of shop 1023, while `shop_id` stays. A
 * second line in that shop would get the same number.
 */
const GIFT_PACK = 86001;

/** The divine weapon whose seal lies in these packs. */
const SEAL = 913;
const withSeal = (rmb: number, name: string, seals: number, limit: number): Line => {
  const [reward, price, more] = pack(rmb, name, arms, once(limit));
  // The seals go in front of what the pack holds, and its price and extra columns stay as they
  // are.
  return [`[item:${SEAL}:${seals}];${reward}`, price, more];
};

/** Gifts for each fifth level. Each is worth more than the one before. */
const levels = Array.from({ length: 20 }, (_, k): Line => {
  // Runs from 10 to 105. For k = 4 the level is 30, the worth is 260, and the wares start again
  // with `common`.
  const condition = 10 + k * 5;
  const wares = [common, heroes, gear, stars][k % 4];
  return [filled(100 + k * 40, ...wares), '', { condition, intro: `主公达到${condition}级` }];
});

/**
 * Cuts off the first ware of each list and puts gold there, so each gift has gold just once:
 * `gear` becomes gold, starIron and attackGem. From 60 minutes on the text counts hours, so 300
 * shows as 5, and longer times should be whole hours.
 */
const minutes = [5, 15, 30, 60, 120, 180, 300, 480].map(
  (condition, k): Line => [
    filled(60 + k * 50, 'gold', ...[common, heroes, gear, stars][k % 4].slice(1)),
    '',
    { condition, intro: `在线满${condition < 60 ? `${condition}分钟` : `${condition / 60}小时`}，这份送你` },
  ],
);

/** The hero whose fragments lie in the gifts of a week. */
const STAR = 1120;
const heroDays = Array.from({ length: 7 }, (_, k): Line => {
  // Six days bring 10 fragments each and the last brings 20, so 80 in all, while the worth of the
  // rest grows from 300 to 660.
  const reward = `[chip:${chipId(HERO, STAR)}:${k === 6 ? 20 : 10}];${filled(300 + k * 60, 'gold', 'highToken', 'starStone')}`;
  // Only the first day has the columns of a pack for 30, a limit and a picture. The other days are
  // bare rewards.
  return k ? [reward, ''] : [reward, '', { ...pack(30, '凤绮', common)[2], ...once(), pic: `hero${STAR}_l` }];
});
/**
 * Names and wares pair up by index, so both lists need the same length.
 */
const deals = ['小小元宝', '招募好运', '突破在望', '精炼一笔', '星光一把', '神兵有灵', '满载而归'].map((name, k) =>
  pack(1, name, [common, heroes, common, gear, stars, arms, heroes][k], once()),
);

const rows: Goods[] = [
  ...shop(22, [redSet(5, 98, '极品红装', { condition: SECOND }), redSet(7, 198, '绝世红装', {})], 0),
  ...shop(1023, [redSet(4, 68, '神装礼包', {})]).map((row) => ({ ...row, id: GIFT_PACK })),
  ...shop(96, [
    pack(6, '晨光小礼', common, daily(1)),
    pack(18, '晨光中礼', heroes, daily(1)),
    pack(30, '晨光大礼', gear, once(2)),
  ]),
  ...shop(97, [
    pack(6, '午后茶点', common, daily(1)),
    pack(30, '午后小憩', stars, once(2)),
    pack(68, '午后盛宴', heroes, once(2)),
  ]),
  ...shop(98, [withSeal(30, '铸戟礼', 1, 1), withSeal(68, '淬火礼', 1, 2), withSeal(198, '焚天礼', 2, 1)]),
  ...shop(99, [
    [some({ highToken: 1, advancePill: 5 }), some({ gold: 180 }), { ...daily(2), name: '招贤小聚' }],
    [some({ starStone: 20, advancePill: 20 }), some({ gold: 300 }), { ...daily(1), name: '突破之资' }],
    [some({ anyJade: 1, trainingPill: 50 }), some({ normalToken: 20 }), { ...once(2), name: '旧令换新' }],
  ]),
  ...shop(100, [
    [some({ starIron: 10, refiningStone: 50 }), some({ gold: 150 }), { ...daily(2), name: '精炼之资' }],
    [some({ starTicket: 3, stardust: 300 }), some({ gold: 280 }), { ...daily(1), name: '观星之资' }],
    [some({ inkOfEyes: 2, glazeHeart: 3 }), some({ copper: 200000 }), { ...once(2), name: '琉璃小匣' }],
  ]),
  ...shop(101, [
    [some({ [`item:${SEAL + 1}`]: 1, weaponHeart: 5 }), some({ gold: 1280 }), { ...once(), name: '沧海珠印' }],
    [some({ weaponSoul: 10, weaponFluid: 50 }), some({ gold: 380 }), { ...once(3), name: '器魂一匣' }],
    [some({ weaponIron: 300 }), some({ iron: 5000 }), { ...daily(1), name: '玄铁换神兵铁' }],
  ]),
  ...shop(
    1019,
    [6, 30, 68, 128, 328, 648, 1280].map((sum, k) => {
      const [reward, price, more] = step(sum, [common, heroes, gear, stars][k % 4]);
      // Stands after `more` so that this name wins over one from `step`.
      return [reward, price, { ...more, name: `累计充值${sum}元` }];
    }),
  ),
  ...shop(1020, levels),
  ...shop(
    1021,
    [6, 30, 68, 128, 198, 328, 648, 1000, 2000].map((sum, k) => step(sum, [heroes, arms, gear, stars][k % 4], 0.3)),
  ),
  ...shop(1022, [
    [some({ highToken: 5 }), some({ gold: 1200 }), { ...daily(3), ...cheaper(80) }],
    [some({ advancePill: 50 }), some({ gold: 500 }), { ...daily(3), ...cheaper(70) }],
    [some({ starStone: 50 }), some({ gold: 600 }), { ...daily(3), ...cheaper(70) }],
    [some({ starIron: 20 }), some({ gold: 300 }), { ...daily(3), ...cheaper(80) }],
    [some({ starTicket: 5 }), some({ gold: 450 }), { ...daily(2), ...cheaper(80) }],
    [some({ anyJade: 2 }), some({ gold: 480 }), { ...once(5), ...cheaper(60), vip: 3 }],
  ]),
  ...shop(1026, minutes),
  ...shop(1027, [
    pack(68, '无限特购', heroes, { ...once(), group: 1 }),
    [filled(2000, 'gold', 'anyJade', 'highToken'), '', { group: 2, intro: '购买之后，再送一份' }],
  ]),
  ...shop(1030, heroDays),
  ...shop(1031, [...deals, pack(30, '七日好物', heroes, once())]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
