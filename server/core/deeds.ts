import type { Deed } from '../../content/tables/deeds';
import type { Player } from './player';

/** Tells all features what a player has done, and how often or how much: `countDeed(player, 'recruit', 10)`. */
export const countDeed = (player: Player, deed: Deed, amount = 1): void =>
  player.world.notify('countDeed', player, deed, amount);
