import { type Deed, deeds } from '../../../content/tables/deeds';
import type { TargetTaskChangeEvent } from '../../../src/activity/targets/TargetEvents';
import type { TaskVo } from '../../../src/activity/targets/tables';
import { Conditions } from '../../../src/config/conditions';
import { midnight, weekOf } from '../../core/days';
import { slice } from '../../core/feature';
import type { Player, Push } from '../../core/player';
import type { Row } from '../../core/tables';
import { heroes, lineUpPower } from '../../player/heroes';

// Counts what players have done today, this week and ever, and which tasks they have claimed for it. Everything counts
// from the start, also before a task asks for it.

export type Task = Row<typeof TaskVo>;
export type Span = 'day' | 'week' | 'ever';

/** Push: the progress of tasks has changed. */
export const TASKS: Push<TargetTaskChangeEvent> = 6010;

interface Tally {
  since: number;
  done: { [deed in Deed]?: number };
  /** Ids of tasks. */
  claimed: Set<number>;
}
const begun = (since = 0, done: Tally['done'] = {}): Tally => ({ since, done, claimed: new Set() });

const names = Object.fromEntries(Object.entries(deeds).map(([name, number]) => [number, name as Deed]));
export const deedOf = ({ target }: Task): Deed => names[target];

/** What an account that starts far into the game has done before its first login. */
function lived({ past, age }: Player): Tally['done'] {
  if (!past) return {};
  const done = Object.fromEntries(Object.values(names).map((name) => [name, past]));
  return { ...done, login: age > 1 ? age - 1 : Math.floor(past / 10) };
}

const savedTallies = slice(
  'tally',
  (player: Player): Record<Span, Tally> => ({
    day: begun(),
    week: begun(),
    ever: begun(0, lived(player)),
  }),
);

/** When each span has begun. */
const begins: Record<Span, (now: number) => number> = { day: midnight, week: weekOf, ever: () => 0 };

/**
 * Tallies of spans that have ended and weren't paid yet. The next tally begins with the first deed after midnight.
 * Other players can cause that deed while this player is away.
 */
const savedPast = slice('tally.ended', (): { [span in Span]?: Tally } => ({}));

/** What a player has done in a span. The day's tally starts again at midnight, the week's on Monday. */
export function tally(player: Player, span: Span): Tally {
  const all = savedTallies(player);
  const since = begins[span](player.world.now());
  if (all[span].since !== since) {
    if (all[span].since) savedPast(player)[span] ??= all[span];
    all[span] = begun(since);
  }
  return all[span];
}

/** The tally of the last day or week in which the player took part. It can be taken only once, to be paid. */
export function takeEnded(player: Player, span: Span): Tally | undefined {
  tally(player, span);
  const all = savedPast(player);
  const last = all[span];
  delete all[span];
  return last;
}

export function addToTally(player: Player, deed: Deed, amount: number): void {
  for (const span of ['day', 'week', 'ever'] as const) {
    const { done } = tally(player, span);
    done[deed] = (done[deed] ?? 0) + amount;
  }
}

/** Deeds whose progress is what the player has reached, instead of how often it was done. */
const reached: { [deed in Deed]?: (player: Player) => number } = {
  stage: ({ dungeonId }) => dungeonId - 1,
  lordLevel: ({ level }) => level,
  heroes: (player) => heroes(player).size,
  power: lineUpPower,
  towerFloor: (player) => player.world.reached.get(Conditions.towerFloor)?.(player) ?? 0,
};

/** How often a player has done something, or how far they have come in it. */
export const countOf = (player: Player, deed: Deed, span: Span): number =>
  reached[deed]?.(player) ?? tally(player, span).done[deed] ?? 0;

/** The progress of a task, up to its goal. */
export const progressOf = (player: Player, task: Task, span: Span): number =>
  Math.min(countOf(player, deedOf(task), span), task.value);
