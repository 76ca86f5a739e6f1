import { EXIT, NOTHING } from '../../../content/tables/secret_type';
import { isBarred, type Journey, linksOf, type Spot, spotAt, spotPrice } from './journey';

/**
 * What it costs to pass a point, in steps. The figure walks far to avoid a fight, and even further to avoid a price.
 */
function effortOf(journey: Journey, spot: Spot): number {
  if (!isBusy(journey, spot) || !isBarred(spot)) return 1;
  return spotPrice(spot) ? 10_000 : 100;
}

/** The easiest way from the player's point to another, both included. */
function wayTo(journey: Journey, end: number): number[] {
  const { point, spots } = journey;
  const efforts = new Map([[point, 0]]);
  const before = new Map<number, number>();
  const open = [point];
  for (const here of open) {
    for (const next of linksOf(here)) {
      const effort = efforts.get(here)! + (next === end ? 1 : effortOf(journey, spots.get(next)!));
      if (effort >= (efforts.get(next) ?? Number.POSITIVE_INFINITY)) continue;
      efforts.set(next, effort);
      before.set(next, here);
      open.push(next);
    }
  }
  const route = [end];
  while (route[0] !== point) route.unshift(before.get(route[0])!);
  return route;
}

/** Whether there is still something to do at a point. */
const isBusy = ({ isOpen }: Journey, { kind }: Spot): boolean => kind !== NOTHING && !(kind === EXIT && isOpen);

/**
 * Walks towards a point, up to the first one that blocks the way. If there is something to do at the end, the figure
 * stops one point before it.
 */
export function walkTo(journey: Journey, end: number) {
  spotAt(journey, end);
  const path = wayTo(journey, end);
  const stop = path.findIndex((id) => isBusy(journey, spotAt(journey, id)) && isBarred(spotAt(journey, id)));
  if (stop > 0) path.length = stop + 1;
  const target = spotAt(journey, path.at(-1)!);
  if (path.length > 1 && isBusy(journey, target)) path.pop();
  journey.point = path.at(-1)!;
  return { tarId: target.id, obstacle: target.kind, eventId: target.foes, path };
}

/** What is at a point, if the player stands there or next to it. */
export function spotInReach(journey: Journey, id: number): Spot | undefined {
  const isNear = id === journey.point || (journey.stage && linksOf(journey.point).includes(id));
  return isNear ? journey.spots.get(id) : undefined;
}
