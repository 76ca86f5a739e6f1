import type { Deed } from '../content/tables/deeds';
import { RECRUITS_A_DAY } from '../server/activity/wheels';
import { countDeed } from '../server/core/deeds';
import { grantQuietly } from '../server/core/goods';
import type { Player } from '../server/core/player';

const usualDeeds: Partial<Record<Deed, number>> = {
  login: 1,
  quickIdle: 1,
  recruit: RECRUITS_A_DAY,
  arena: 5,
  boss: 2,
  tower: 3,
  dungeon: 4,
  boat: 2,
  garden: 5,
  luck: 1,
};
/** Points of activity for ten of the day's tasks. */
const ACTIVITY = 100;

/** A player does what a usual evening consists of, without spending any gold. */
export function doUsualDeeds(player: Player): void {
  for (const [deed, amount] of Object.entries(usualDeeds)) countDeed(player, deed as Deed, amount);
  grantQuietly(player, `[active:-1:${ACTIVITY}]`);
}
