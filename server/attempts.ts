import { count, id, list } from './body';
import { type Feature, request, slice } from './feature';
import { pay } from './goods';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

/** What a kind of attempt allows a day: so many for nothing, and by VIP level so many for gold, each dearer. */
interface Permission {
  id: number;
  base_num?: number;
  price?: number;
  price_add?: number;
  [atVipLevel: `vip_${number}_num`]: number;
}

interface Attempts {
  useNum: number;
  vipBuyNum: number;
}

const permissions = rows<Permission>('vip_permission');

/** Used and bought since midnight, by the id of their permission. */
const today = slice(() => new Map<number, Attempts>());

const attempts = (player: Player, type: number): Attempts => today(player).get(type) ?? { useNum: 0, vipBuyNum: 0 };

export function attemptsLeft(player: Player, type: number): number {
  const { useNum, vipBuyNum } = attempts(player, type);
  return (permissions.find(type)?.base_num ?? 0) + vipBuyNum - useNum;
}

/** Takes attempts of today's, or refuses when too few are left. */
export function useAttempts(player: Player, type: number, times = 1): void {
  if (attemptsLeft(player, type) < times) throw new Refusal(Codes.noAttempts);
  const { useNum, vipBuyNum } = attempts(player, type);
  today(player).set(type, { useNum: useNum + times, vipBuyNum });
}

/** Sells attempts for gold, as far as the VIP level allows. */
function buyAttempts(player: Player, type: number, times: number): Attempts {
  const permission = permissions.find(type);
  const { price = 0, price_add = 0 } = permission ?? {};
  const forSale = permission?.[`vip_${player.vip}_num`] ?? 0;
  const { useNum, vipBuyNum } = attempts(player, type);
  if (!price || vipBuyNum + times > forSale) throw new Refusal(Codes.noAttempts);
  const cost = times * price + price_add * (times * vipBuyNum + (times * (times - 1)) / 2);
  pay(player, `[gold:-1:${cost}]`);
  const bought = { useNum, vipBuyNum: vipBuyNum + times };
  today(player).set(type, bought);
  return bought;
}

export const attemptsFeature: Feature = {
  goods: {
    /** More attempts today, by the id of their permission. */
    permission: {
      exists: (type) => permissions.find(type) !== undefined,
      held: attemptsLeft,
      add(player, type, count) {
        const { useNum, vipBuyNum } = attempts(player, type);
        today(player).set(type, { useNum: useNum - count, vipBuyNum });
      },
    },
  },
  requests: {
    /** WAR_VIPNUM */
    2600: request({ types: list(id) }, (player, { types }) =>
      types.map((type) => ({ type, ...attempts(player, type) })),
    ),
    /** WAR_VIPBUYNUM */
    2601: request({ type: id, num: count }, (player, { type, num }) => buyAttempts(player, type, num)),
  },
  newDay: (player) => today(player).clear(),
};
