import { shortages } from '../../src/core/text/codes';
import type { Feature, Store } from './feature';
import { sendTotal } from './goods';

/** Plain resources that any feature may pay in. */
const RESOURCES = [
  'gold',
  'copper',
  'hero_exp',
  'hero_soul',
  'iron',
  'arrow',
  'renown',
  'lord_points',
  'gm_exp',
  'hero_point',
  'gongxun',
  'star_point',
  'stardust',
  'achieve',
  'ms_medal',
  'dragon_coin',
  'recharge_amount',
  'friendly',
  'xingbi',
  'devote',
  'hd_xuyuan',
  'hd_paozhang1',
  'hd_paozhang2',
  'hd_paozhang3',
  'hd_shenchong',
  'hd_shenqi',
];

/** A resource that is nothing but a total. */
export function resource(coding: string): Store {
  return {
    shortage: shortages[coding],
    held: (player) => player.resources[coding] ?? 0,
    add(player, _id, count) {
      const total = (player.resources[coding] ?? 0) + count;
      player.resources[coding] = Math.min(total, Number.MAX_SAFE_INTEGER);
      sendTotal(player, { type: coding, number: player.resources[coding] });
    },
  };
}

export const resourcesFeature = {
  /** A client that comes back may have missed changes. */
  entered(player) {
    for (const [type, number] of Object.entries(player.resources)) sendTotal(player, { type, number, show: 1 });
  },
  goods: Object.fromEntries(RESOURCES.map((coding) => [coding, resource(coding)])),
} satisfies Feature;
