import { slice } from './feature';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';

// Some things change at a fixed time, such as the day and a pedlar's goods. A player may tap just before that, while
// the request arrives just after it. The request doesn't say what the player has seen. So the server remembers which
// turn the client shows, and refuses a request that was made with an earlier one. Otherwise the player could pay for
// what was free a moment ago.

// Saved, as a client that comes back after a restart of the server still shows what it showed before.
const savedTurns = slice('seen', () => new Map<string, number>());

/** Notes which turn of something the client shows from now on, such as a shop's goods. */
export function noteTurn(player: Player, what: string, turn: number): void {
  savedTurns(player).set(what, turn);
}

/** Refuses a request that was made with an earlier turn on the screen. */
export function requireTurn(player: Player, what: string, turn: number): void {
  const known = savedTurns(player).get(what);
  if (known !== undefined && known !== turn) throw new Refusal(Codes.changed);
}

/** The client asks for the time as soon as a day is over, and lets no tap pass before it has the answer. */
export const noteDay = (player: Player): void => noteTurn(player, 'day', player.world.today());
export const requireToday = (player: Player): void => requireTurn(player, 'day', player.world.today());
