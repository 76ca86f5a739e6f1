import type { Deed as Counted } from '../../content/tables/deeds';
import type { Player } from './player';

/** What players do, as tasks and events count it; beyond the tasks' own kinds, what only events ask for. */
export type Deed = Counted | 'pay' | 'online';

/** Tells of something that the player has done, so many times or so much: `did(player, 'recruit', 10)`. */
export const did = (player: Player, deed: Deed, amount = 1): void => player.world.notify('did', player, deed, amount);
