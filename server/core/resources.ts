import type { Feature, Store } from './feature';
import { tellTotal } from './goods';

/** Plain resources that any feature may pay in, with what a player is told who is short of one. */
const RESOURCES: Record<string, number | undefined> = {
  gold: 1352,
  copper: 100124,
  hero_exp: 100304,
  hero_soul: 100121,
  iron: 100122,
  arrow: 100165,
  renown: 100168,
  lord_points: undefined,
  gm_exp: undefined,
  hero_point: 100166,
  gongxun: undefined,
  star_point: 100167,
  stardust: undefined,
  achieve: undefined,
  ms_medal: 100169,
  dragon_coin: 100170,
  recharge_amount: undefined,
  friendly: 100257,
  xingbi: undefined,
  devote: 100194,
  hd_xuyuan: undefined,
  hd_paozhang1: undefined,
  hd_paozhang2: undefined,
  hd_paozhang3: undefined,
  hd_shenchong: 100267,
  hd_shenqi: 100267,
};

/** A resource that is nothing but a total. */
export function resource(coding: string, shortage?: number): Store {
  return {
    shortage,
    held: (player) => player.resources[coding] ?? 0,
    add(player, _id, count) {
      const total = (player.resources[coding] ?? 0) + count;
      player.resources[coding] = Math.min(total, Number.MAX_SAFE_INTEGER);
      tellTotal(player, { type: coding, number: player.resources[coding] });
    },
  };
}

export const resourcesFeature = {
  /** A client that comes back may have missed changes. */
  entered(player) {
    for (const [type, number] of Object.entries(player.resources)) tellTotal(player, { type, number, show: 1 });
  },
  goods: Object.fromEntries(
    Object.entries(RESOURCES).map(([coding, shortage]) => [coding, resource(coding, shortage)]),
  ),
} satisfies Feature;
