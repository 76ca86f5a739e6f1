/** What the mystery shop's crates and boxes hold, a theme a day: items, and how many are worth a few dozen dragon coins. */
export const themes: { name: string; goods: [item: number, count: number][] }[] = [
  {
    name: '练兵',
    goods: [
      [101, 20],
      [102, 15],
      [104, 60],
      [103, 60],
      [107, 2],
    ],
  },
  {
    name: '铸甲',
    goods: [
      [301, 100],
      [306, 15],
      [302, 60],
      [305, 60],
      [303, 80],
    ],
  },
  {
    name: '寻珍',
    goods: [
      [321, 200],
      [322, 10],
      [323, 4],
      [804, 2],
      [701, 1],
    ],
  },
  {
    name: '访灵',
    goods: [
      [1103, 10],
      [1104, 60],
      [1105, 2],
      [925, 120],
      [927, 8],
    ],
  },
];

const FIRST = 1_600_000;
export const boxId = (theme: number, size: number): number => FIRST + theme * 10 + size;
