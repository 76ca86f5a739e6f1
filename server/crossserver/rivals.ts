import type { PushEvent } from '../../src/core/mvc/events';
import { wornTitle } from '../activity/targets/titles';
import { isOpen } from '../core/gates';
import type { Player, Push } from '../core/player';
import type { World } from '../core/world';
import { type Neighbour, neighbours, powerOf } from '../people/neighbours';

// People in the contest: players of one game server, and neighbours of all of them who are as strong as they are.

/** How much a lead in power decides: with a tenth more, three of four fights are won. */
const ODDS_EXPONENT = 10.5;
/** The chance to win against another one, by the power of both. */
export const chanceOf = (own: number, other: number): number => 1 / (1 + (other / own) ** ODDS_EXPONENT);

/** Finds a different neighbour for each power, from all game servers. */
export function matched(world: World, powers: number[], without: readonly (Player | undefined)[] = []): Neighbour[] {
  const others = world.zones.filter(({ open }) => open).flatMap(neighbours);
  // Each day, and after a restart, the same people are other objects.
  const left = new Set(others.filter(({ pid }) => !without.some((one) => one?.pid === pid)));
  return powers.map((power) => {
    const distance = (neighbour: Neighbour) => Math.abs(Math.log(neighbour.power / power));
    const nearest = [...left].reduce((best, one) => (distance(one) < distance(best) ? one : best));
    left.delete(nearest);
    return nearest;
  });
}

/**
 * A range of powers, from a little above the strongest player who takes part down to a little below the weakest, so
 * that everybody finds opponents.
 */
export function strengths(
  world: World,
  fun: number,
  count: number,
  [above, below]: readonly [number, number],
): number[] {
  const open = [...world.accounts.values()].filter((account) => isOpen(account, fun));
  // Players who began far on the road, to see the game from there, are no measure where others play.
  const playing = open.filter(({ past }) => !past);
  const powers = (playing.length ? playing : open).map(powerOf);
  const [first, last] = [above * Math.max(1, ...powers), below * Math.max(1, Math.min(...powers, Number.MAX_VALUE))];
  return Array.from({ length: count }, (_, k) => first * (last / first) ** (k / (count - 1)));
}

/** What the contest shows of a player. */
export const cardOf = (player: Player) => ({
  pid: player.pid,
  sid: player.zone.id,
  name: player.name,
  pictureId: player.pictureId,
  titleId: wornTitle(player),
  fighting: powerOf(player),
});

/** The game servers that meet, as the client shows them: all that are open. */
export function regionOf({ zones }: World): { zone: number; zoneRange: string } {
  const open = zones.filter((zone) => zone.open);
  return { zone: 1, zoneRange: `${open[0].id};${open.at(-1)!.id}` };
}

/** Pushes something to all players who are online, on all game servers. */
export function tellAll<E extends PushEvent>(world: World, push: Push<E>, data: E['data']): void {
  for (const player of world.accounts.values()) player.push(push, data);
}
