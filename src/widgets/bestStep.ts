import { askFeatures, features } from '../core/feature';
import type { GrowthButton, GrowthStep } from '../core/hooks';
import { Data } from '../core/mvc/data';
import { getLanguage } from '../core/text/LanguageManager';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** Least gain of a step worth advising, in parts of the line-up's power. */
const LEAST_SHARE = 0.0005;
/** Least gain that players feel, in parts of the line-up's power. Only such steps get a red dot. */
const FELT_SHARE = 0.003;

/** How many times the gain of a new hero another step must bring to be advised first. */
const HERO_ADVANTAGE = 2;

/** Tells what the player can do, for one kind of step. */
export type Adviser = () => readonly GrowthStep[];
export const advisers = (): Adviser[] =>
  // Before the server has told of any hero there is nobody to advise.
  RoleData.instance.onRearHeroList.length ? features().flatMap(({ steps }) => steps ?? []) : [];

/** The step that adds most power. If none adds enough, one that brings goods for other steps. */
export function bestOf(steps: GrowthStep[]): GrowthStep | undefined {
  const least = Math.max(1, RoleData.instance.power * LEAST_SHARE);
  const byGain = steps.toSorted((a, b) => (b.gain ?? 0) - (a.gain ?? 0));
  const felt = byGain.filter(({ gain = 0, isMeans }) => gain >= least && !isMeans);
  const hero = felt.find(({ addsHero, gain }) => addsHero && gain! * HERO_ADVANTAGE >= felt[0].gain!);
  return felt.find(({ isFirst }) => isFirst) ?? hero ?? felt[0] ?? byGain.find(({ isMeans }) => isMeans);
}

/** Other uses of the same goods are offered, too, unless the best one brings more than this many times their gain. */
const MOST_TIMES = 3;
const MOST_WAYS = 4;

/** Ways for the same goods, the best first; none where there is nothing to decide. */
export function waysOf({ spends, gain: best = 0 }: GrowthStep, steps: readonly GrowthStep[]): GrowthStep[] {
  const rivals = steps.filter((step) => spends && step.spends === spends && (step.gain ?? 0) * MOST_TIMES >= best);
  return rivals.length > 1 ? rivals.sort((a, b) => b.gain! - a.gain!).slice(0, MOST_WAYS) : [];
}

/**
 * What the main screen advises. Nearly always something can be raised a little: of all ways to grow, only the one that
 * helps most has a red dot, and only where it is felt. A player who has been there and left it alone isn't called again.
 */
export class Advice extends Data.with({ update: 0 }) {
  static get instance(): Advice {
    return single(Advice);
  }
  step?: GrowthStep;
  /** After how many evenings the next boss falls who is too strong now: 0 for tonight. */
  evenings?: number;
  private left?: string;

  tell(step: GrowthStep | undefined, evenings?: number): void {
    this.step = step;
    this.evenings = evenings;
    this.update++;
  }
  calls(at: GrowthButton): boolean {
    const { says, gain = 0, at: place } = this.step ?? {};
    return place === at && says !== this.left && gain >= RoleData.instance.power * FELT_SHARE;
  }
  /** Notes that the player has gone to a button: it doesn't call again for the same advice. */
  follow(at: GrowthButton): void {
    if (this.calls(at)) this.left = this.step!.says;
    this.update++;
  }
  newDay(): void {
    this.left = undefined;
    this.update++;
  }
}

/** A step is a way past a foe if it closes a third of the gap, or makes the team stronger by a twentieth. */
export const closes = ({ gain = 0 }: GrowthStep, missing: number): boolean =>
  gain >= Math.min(missing / 3, RoleData.instance.power / 20);

/** The best of all that the player can do and pay now; `missing` is the power that the team lacks. */
export const bestStep = (missing = 0): GrowthStep | undefined =>
  bestOf(advisers().flatMap((steps) => steps().filter((step) => step.isMeans || closes(step, missing))));

/**
 * What helps most after a defeat: growth that is enough, or else what the player has overlooked, or another fight that can be
 * won and pays.
 */
export function helpFor(missing: number): GrowthStep | undefined {
  const best = bestStep(missing);
  return ((best?.gain ?? 0) < missing && (askFeatures('overlooked') ?? askFeatures('tries'))) || best;
}

/** The line that tells how much power a step brings. */
export const useOf = ({ gain, use = 1008708 /* 战力+{0} */, effect }: GrowthStep): string =>
  effect ?? (gain === undefined ? getLanguage(1008711 /* 有了材料好变强 */) : getLanguage(use, Math.floor(gain)));
