import { CYCLE, SETS } from '../../src/activity/welfare/rules';
import type { EveryDayVo } from '../../src/activity/welfare/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Each fifth day brings something to look forward to; the others go round. */
const small: ((day: number) => string)[] = [
  (day) => `[copper:-1:${20000 + day * 1000}]`,
  (day) => `[item:104:${10 + day}]`,
  (day) => `[item:301:${10 + day}]`,
  (day) => `[item:101:${2 + Math.floor(day / 5)}]`,
  (day) => `[item:108:${1 + Math.floor(day / 10)}]`,
];
const large = ['[item:107:1]', '[gold:-1:100]', '[item:107:2]', '[gold:-1:200]', '[item:701:3]', '[item:107:5]'];

/** What players are short of from the second month on. */
const laterSmall: typeof small = [
  (day) => `[item:311:${8 + Math.floor(day / 2)}]`,
  (day) => `[item:102:${4 + Math.floor(day / 5)}]`,
  (day) => `[item:323:${1 + Math.floor(day / 10)}]`,
  (day) => `[item:101:${6 + Math.floor(day / 3)}]`,
  (day) => `[item:928:${2 + Math.floor(day / 10)}]`,
];
const laterLarge = ['[item:107:3]', '[gold:-1:200]', '[item:107:4]', '[gold:-1:400]', '[item:701:6]', '[item:107:10]'];

const rows = upTo(SETS).flatMap((type) => {
  const [others, fifths] = type === 1 ? [small, large] : [laterSmall, laterLarge];
  return upTo(CYCLE).map(
    (day): RowOf<typeof EveryDayVo> => ({
      id: type * CYCLE + day,
      type,
      // The VIP level at which the gift is doubled.
      vip: day % 5 === 2 ? Math.ceil(day / 5) : 0,
      reward: day % 5 ? others[(day + type) % others.length](day) : fifths[day / 5 - 1],
    }),
  );
});

export default { table: 'hd_everyday_signin', part: 4, rows } satisfies Table;
