import type { PushEvent } from '../../src/core/mvc/events';
import { wornTitle } from '../activity/targets/titles';
import { isOpen } from '../core/gates';
import type { Player, Push } from '../core/player';
import type { World } from '../core/world';
import { type Neighbour, neighbours, powerOf } from '../people/neighbours';

// Opponents for the contest: other players, and neighbours who are as strong as players.

/** How much power decides. With a tenth more power, somebody wins three of four fights. */
const ODDS_EXPONENT = 10.5;
/** The chance to win, by the power of both sides. */
export const chanceOf = (own: number, other: number): number => 1 / (1 + (other / own) ** ODDS_EXPONENT);

/** Finds a neighbour for each of these powers, on all game servers. No neighbour comes twice. */
export function matched(world: World, powers: number[], without: readonly (Player | undefined)[] = []): Neighbour[] {
  const others = world.zones.filter(({ open }) => open).flatMap(neighbours);
  // Compares pids, as neighbours are new objects each day and after a restart.
  const left = new Set(others.filter(({ pid }) => !without.some((one) => one?.pid === pid)));
  return powers.map((power) => {
    const distance = (neighbour: Neighbour) => Math.abs(Math.log(neighbour.power / power));
    const nearest = [...left].reduce((best, one) => (distance(one) < distance(best) ? one : best));
    left.delete(nearest);
    return nearest;
  });
}

/**
 * Powers for `count` opponents. They go from a little above the strongest player to a little below the weakest, so that
 * everybody finds opponents.
 */
export function strengths(
  world: World,
  fun: number,
  count: number,
  [above, below]: readonly [number, number],
): number[] {
  const open = [...world.accounts.values()].filter((account) => isOpen(account, fun));
  // Accounts that start far into the game only count if nobody else plays.
  const playing = open.filter(({ past }) => !past);
  const powers = (playing.length ? playing : open).map(powerOf);
  const [first, last] = [above * Math.max(1, ...powers), below * Math.max(1, Math.min(...powers, Number.MAX_VALUE))];
  return Array.from({ length: count }, (_, k) => first * (last / first) ** (k / (count - 1)));
}

/** What the contest shows of a person. */
export const cardOf = (player: Player) => ({
  pid: player.pid,
  sid: player.zone.id,
  name: player.name,
  pictureId: player.pictureId,
  titleId: wornTitle(player),
  fighting: powerOf(player),
});

/** All open game servers, as the client shows those that take part. */
export function regionOf({ zones }: World): { zone: number; zoneRange: string } {
  const open = zones.filter((zone) => zone.open);
  return { zone: 1, zoneRange: `${open[0].id};${open.at(-1)!.id}` };
}

/** Sends a push to all players who are online, on all game servers. */
export function sendToAll<E extends PushEvent>(world: World, push: Push<E>, data: E['data']): void {
  for (const player of world.accounts.values()) player.push(push, data);
}
