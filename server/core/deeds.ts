import type { Deed } from '../../content/tables/deeds';
import type { Player } from './player';

/** Tells of a deed of the player's, with how often or how much it was: `did(player, 'recruit', 10)`. */
export const did = (player: Player, deed: Deed, amount = 1): void => player.world.notify('did', player, deed, amount);
