import { slice } from './feature';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';

// No request tells what the player has seen, and some things turn by themselves: the day with all that it offers,
// guests, a pedlar's goods. A player who taps just before that, and is heard just behind it, pays for nothing that was
// free or cheaper a moment ago, but is told to look again.

// A client that comes back after a restart of the server still shows what it showed before: so this is saved.
const seen = slice('seen', () => new Map<string, number>());

/** Notes which turn of something the client shows from now on, as of a shop's goods. */
export function tellTurn(player: Player, what: string, turn: number): void {
  seen(player).set(what, turn);
}

/** Refuses a request that was made with an earlier turn on the screen. */
export function requireTurn(player: Player, what: string, turn: number): void {
  const known = seen(player).get(what);
  if (known !== undefined && known !== turn) throw new Refusal(Codes.changed);
}

/** The client asks for the time as soon as a day is over, and lets no tap pass before it has the answer. */
export const tellDay = (player: Player): void => tellTurn(player, 'day', player.world.today());
export const requireToday = (player: Player): void => requireTurn(player, 'day', player.world.today());
