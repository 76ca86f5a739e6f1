import { prizeOf } from '../activity/standings';
import { MONDAY, weekdayOf } from '../core/days';
import type { Player } from '../core/player';
import type { Zone } from '../core/world';
import { type Neighbour, neighbours } from '../people/neighbours';
import { sendLetter } from '../social/email';

// Rankings of the people of a country. They pay on Mondays.

export interface BoardPlace {
  rank: number;
  pid: number;
  name: string;
  value: number;
}

/** Ranks everybody who has any value, the best first. */
export function rankedBy(
  zone: Zone,
  ofPlayer: (player: Player) => number,
  ofNeighbour: (one: Neighbour) => number,
): BoardPlace[] {
  const all = [
    ...neighbours(zone).map((neighbour) => ({
      pid: neighbour.pid,
      name: neighbour.name,
      value: ofNeighbour(neighbour),
    })),
    ...[...zone.players.values()].map((player) => ({ pid: player.pid, name: player.name, value: ofPlayer(player) })),
  ];
  return all
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value)
    .map((one, k) => ({ rank: k + 1, ...one }));
}

export const isMonday = ({ world }: Zone): boolean => weekdayOf(world.now()) === MONDAY;

/** Sends letters to the players whose places have a prize. */
export function payBoard(zone: Zone, board: number, letter: number, ranking: BoardPlace[]): void {
  for (const { pid, rank } of ranking) {
    const player = zone.world.accounts.get(pid);
    const prize = prizeOf(board, rank);
    if (player && prize) sendLetter(player, letter, prize, rank);
  }
}
