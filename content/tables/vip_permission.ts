import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { VIP_LEVELS } from './vip';

type Power = {
  id: number;
  /** The privilege in words. {0} stands for the number that the player's level gives. */
  name: string;
  base_num?: number;
  price?: number;
  price_add?: number;
  base_reward?: string;
  client_show?: number;
  type?: number;
  [column: `vip_${number}_num` | `tq_${number}`]: number;
};

/** The free attempts of a day, the price of the first extra one, and how much more each next one costs. */
const sold = (base_num: number, price: number, price_add: number) => ({ base_num, price, price_add });
const free = (base_num: number) => sold(base_num, 0, 0);

/** A number that grows by 1 every so many levels: `more(3, 2)` is 3 at level 0 and 4 at level 2. */
const more =
  (first: number, levels: number) =>
  (level: number): number =>
    first + Math.floor(level / levels);
const none = () => 0;

/** Privileges that the list of a level's privileges shows, and privileges that it leaves out. */
const COUNTED = { client_show: 1, type: 1 };
const UNTOLD = { client_show: 2, type: 1 };

/** The paid tiers from the second on. Each tier adds `extra` to the privilege. */
const TIERS = [2, 3, 4, 5, 6];
const perTier = (extra: number): Partial<Power> => Object.fromEntries(TIERS.map((tier) => [`tq_${tier}`, extra]));

type Line = [id: number, name: string, base: Partial<Power>, at: (level: number) => number, rest?: Partial<Power>];

const lines: Line[] = [
  ...[1, 2, 3, 4].map((id): Line => [id, '每日副本可购买{0}次', sold(1, 100, 100), more(1, 3)]),
  [6, '世界首领可购买{0}次', sold(3, 50, 50), more(1, 2)],
  [7, '快速挂机每日多{0}次', sold(0, 20, 20), more(1, 2), perTier(1)],
  [8, '护送商船可多购买{0}次', sold(3, 50, 50), more(1, 3), perTier(1)],
  [9, '药园采收可购买{0}次', sold(30, 5, 1), more(5, 1)],
  [10, '竞技挑战可多购买{0}次', sold(10, 20, 10), more(5, 1), perTier(2)],
  [11, '天梯挑战可购买{0}次', sold(5, 30, 15), more(2, 1)],
  [12, '野外采矿可多购买{0}次', sold(3, 50, 50), more(1, 3), perTier(1)],
  // 99 means no limit.
  [13, '攻城可购买{0}次', sold(5, 20, 10), () => 99, UNTOLD],
  [15, '行商每日免费多刷新{0}次', free(0), more(3, 2), perTier(1)],
  [16, '挂机收益提高{0}%', free(0), (level) => level * 2, perTier(5)],
  [17, '过关斩将可购买{0}次', sold(2, 50, 50), more(1, 3)],
  [18, '跨服比武可购买{0}次', sold(10, 20, 10), more(2, 1)],
  [19, '神秘商店免费刷新', free(3), none],
  [20, '探险体力可购买{0}次', { ...sold(0, 50, 50), base_reward: some({ energy: 20 }) }, more(1, 2)],
  [21, '赠送探险体力', free(10), none],
  [22, '国家工分可购买{0}次', { ...sold(0, 50, 50), base_reward: some({ work: 20 }) }, more(1, 2)],
  [23, '国家试炼可购买{0}次', sold(5, 30, 20), more(1, 2)],
  [24, '南海捕获可购买{0}次', sold(3, 50, 50), more(2, 2), UNTOLD],
  [25, '山林狩猎可购买{0}次', sold(5, 30, 20), more(2, 2)],
  [26, '荣耀远征可购买{0}次', sold(2, 50, 50), more(1, 3)],
  [27, '层层登高可购买{0}次', sold(5, 30, 20), more(2, 2), UNTOLD],
  [28, '命途掷骰可购买{0}次', sold(10, 20, 10), more(5, 1)],
  // The list leaves this privilege out, as every player can skip fights from the tenth stage on.
  [30, '可以跳过战斗', free(0), (level) => (level < 3 ? 0 : 1), UNTOLD],
];

export const powers: Power[] = lines.map(([id, name, base, at, rest]) => ({
  id,
  name,
  ...base,
  ...COUNTED,
  ...rest,
  ...Object.fromEntries(VIP_LEVELS.map((level) => [`vip_${level}_num`, at(level)])),
}));

export default { table: 'vip_permission', part: 2, rows: powers } satisfies Table;
