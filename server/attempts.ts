import { id, list } from './body';
import { type Feature, request, slice } from './feature';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';

/** What a player has used and bought today of one kind of attempt. */
interface Attempts {
  useNum: number;
  vipBuyNum: number;
}

/** By kind: the id of a row of "vip_permission". */
const today = slice(() => new Map<number, Attempts>());

const attemptsOf = (player: Player, type: number): Attempts => today(player).get(type) ?? { useNum: 0, vipBuyNum: 0 };

/** Takes attempts, of which so many a day are free; refuses when too few are left. */
export function useAttempts(player: Player, type: number, free: number, times = 1): Attempts {
  const { useNum, vipBuyNum } = attemptsOf(player, type);
  if (useNum + times > free + vipBuyNum) throw new Refusal(Codes.noAttempts);
  return keep(player, type, { useNum: useNum + times, vipBuyNum });
}

/** Adds bought attempts, of which so many a day are for sale. Whoever sells them takes the price. */
export function addAttempts(player: Player, type: number, forSale: number, times = 1): Attempts {
  const { useNum, vipBuyNum } = attemptsOf(player, type);
  if (vipBuyNum + times > forSale) throw new Refusal(Codes.noAttempts);
  return keep(player, type, { useNum, vipBuyNum: vipBuyNum + times });
}

function keep(player: Player, type: number, attempts: Attempts): Attempts {
  today(player).set(type, attempts);
  return attempts;
}

export const attemptsFeature: Feature = {
  requests: {
    /** WAR_VIPNUM */
    2600: request({ types: list(id) }, (player, { types }) =>
      types.map((type) => ({ type, ...attemptsOf(player, type) })),
    ),
  },
  newDay: (player) => today(player).clear(),
};
