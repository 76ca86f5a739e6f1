import { CYCLE, SETS } from '../../src/activity/welfare/rules';
import type { EveryDayVo } from '../../src/activity/welfare/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/** Gifts of normal days, which take turns. Each fifth day has a larger one. */
const small: ((day: number) => string)[] = [
  (day) => some({ copper: 20000 + day * 1000 }),
  (day) => some({ trainingPill: 10 + day }),
  (day) => some({ refiningStone: 10 + day }),
  (day) => some({ advancePill: 2 + Math.floor(day / 5) }),
  (day) => some({ eggHammer: 1 + Math.floor(day / 10) }),
];
const large = [
  some({ highToken: 1 }),
  some({ gold: 100 }),
  some({ highToken: 2 }),
  some({ gold: 200 }),
  some({ anyJade: 3 }),
  some({ highToken: 5 }),
];

/** Gifts from the second month on, of which players have too few by then. */
const laterSmall: typeof small = [
  (day) => some({ formationPage: 8 + Math.floor(day / 2) }),
  (day) => some({ starStone: 4 + Math.floor(day / 5) }),
  (day) => some({ inkOfEyes: 1 + Math.floor(day / 10) }),
  (day) => some({ advancePill: 6 + Math.floor(day / 3) }),
  (day) => some({ weaponSoul: 2 + Math.floor(day / 10) }),
];
const laterLarge = [
  some({ highToken: 3 }),
  some({ gold: 200 }),
  some({ highToken: 4 }),
  some({ gold: 400 }),
  some({ anyJade: 6 }),
  some({ highToken: 10 }),
];

const rows = upTo(SETS).flatMap((type) => {
  const [others, fifths] = type === 1 ? [small, large] : [laterSmall, laterLarge];
  return upTo(CYCLE).map(
    (day): RowOf<typeof EveryDayVo> => ({
      id: type * CYCLE + day,
      type,
      // The VIP level from which the gift is doubled.
      vip: day % 5 === 2 ? Math.ceil(day / 5) : 0,
      reward: day % 5 ? others[(day + type) % others.length](day) : fifths[day / 5 - 1],
    }),
  );
});

export default { table: 'hd_everyday_signin', part: 4, rows } satisfies Table;
