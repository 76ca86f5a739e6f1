import type { Deed } from '../../content/tables/deeds';
import type { Player } from './player';

/** Tells of something that the player has done, so many times or so much: `did(player, 'recruit', 10)`. */
export const did = (player: Player, deed: Deed, amount = 1): void => player.world.notify('did', player, deed, amount);
