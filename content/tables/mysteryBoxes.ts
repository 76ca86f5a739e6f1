import type { Items } from '../../src/config/items';

/**
 * Goods in the mystery shop's crates and boxes, with another theme each day. The counts are worth a few dozen dragon
 * coins each.
 */
export const themes: { name: string; goods: [item: keyof typeof Items, count: number][] }[] = [
  {
    name: '练兵',
    goods: [
      ['advancePill', 20],
      ['starStone', 15],
      ['trainingPill', 60],
      ['bodyTonic', 60],
      ['highToken', 2],
    ],
  },
  {
    name: '铸甲',
    goods: [
      ['refiningStone', 100],
      ['starIron', 15],
      ['attackGem', 60],
      ['healthGem', 60],
      ['defenceGem', 80],
    ],
  },
  {
    name: '寻珍',
    goods: [
      ['glazePowder', 200],
      ['glazeHeart', 10],
      ['inkOfEyes', 4],
      ['starTicket', 2],
      ['anyJade', 1],
    ],
  },
  {
    name: '访灵',
    goods: [
      ['skillDew', 10],
      ['petPill', 60],
      ['shapePill', 2],
      ['weaponIron', 120],
      ['weaponHeart', 8],
    ],
  },
];

const FIRST = 1_600_000;
export const boxId = (theme: number, size: number): number => FIRST + theme * 10 + size;
