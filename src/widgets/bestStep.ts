import { askFeatures, features } from '../core/feature';
import type { GrowthButton, GrowthStep } from '../core/hooks';
import { Data } from '../core/mvc/data';
import { getLanguage } from '../core/text/LanguageManager';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** The game advises a step if it brings at least this share of the line-up's power. */
const LEAST_SHARE = 0.0005;
/** A step has a red dot if it brings at least this share of the line-up's power. */
const FELT_SHARE = 0.003;

/** A step that adds a new hero is advised first, unless another step brings more than this many times its gain. */
const HERO_ADVANTAGE = 2;

/** Returns the steps of one kind that the player could take. */
export type Adviser = () => readonly GrowthStep[];
export const advisers = (): Adviser[] =>
  // Without heroes there is nothing to advise: the server hasn't sent them yet.
  RoleData.instance.onRearHeroList.length ? features().flatMap(({ steps }) => steps ?? []) : [];

/** The step that adds most power. If no step adds enough, one that brings materials for other steps. */
export function bestOf(steps: GrowthStep[]): GrowthStep | undefined {
  const least = Math.max(1, RoleData.instance.power * LEAST_SHARE);
  const byGain = steps.toSorted((a, b) => (b.gain ?? 0) - (a.gain ?? 0));
  const felt = byGain.filter(({ gain = 0, isMeans }) => gain >= least && !isMeans);
  const hero = felt.find(({ addsHero, gain }) => addsHero && gain! * HERO_ADVANTAGE >= felt[0].gain!);
  return felt.find(({ isFirst }) => isFirst) ?? hero ?? felt[0] ?? byGain.find(({ isMeans }) => isMeans);
}

/** Other uses of the same materials are offered, unless the best one brings more than this many times their gain. */
const MOST_TIMES = 3;
const MOST_WAYS = 4;

/** All good uses of the same materials, the best first. Empty if there is only one. */
export function waysOf({ asks, gain: best = 0 }: GrowthStep, steps: readonly GrowthStep[]): GrowthStep[] {
  const rivals = steps.filter((step) => asks && step.asks === asks && (step.gain ?? 0) * MOST_TIMES >= best);
  return rivals.length > 1 ? rivals.sort((a, b) => b.gain! - a.gain!).slice(0, MOST_WAYS) : [];
}

/**
 * The step that the main screen advises. Nearly always something can grow a little, so only the button of the best step
 * has a red dot, and only if players will notice the gain. Once the player has followed it, the same step has no red
 * dot any more.
 */
export class Advice extends Data.with({ update: 0 }) {
  static get instance(): Advice {
    return single(Advice);
  }
  step?: GrowthStep;
  /**
   * The number of evenings until the player can beat the next boss. 0 means tonight. Undefined if the boss isn't too
   * strong.
   */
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
  /** Notes that the player has tapped a button. The same advice then has no red dot any more. */
  follow(at: GrowthButton): void {
    if (this.calls(at)) this.left = this.step!.says;
    this.update++;
  }
  newDay(): void {
    this.left = undefined;
    this.update++;
  }
}

/** Whether a step helps against a foe: it closes a third of the gap, or makes the team stronger by a twentieth. */
export const closes = ({ gain = 0 }: GrowthStep, missing: number): boolean =>
  gain >= Math.min(missing / 3, RoleData.instance.power / 20);

/** The best step that the player can take now. `missing` is the power that the team lacks for the next victory. */
export const bestStep = (missing = 0): GrowthStep | undefined =>
  bestOf(advisers().flatMap((steps) => steps().filter((step) => step.isMeans || closes(step, missing))));

/**
 * The best advice after a defeat. If no growth closes the gap, it may be something that the player has overlooked, or
 * another fight that can be won and pays.
 */
export function helpFor(missing: number): GrowthStep | undefined {
  const best = bestStep(missing);
  return ((best?.gain ?? 0) < missing && (askFeatures('overlooked') ?? askFeatures('tries'))) || best;
}

/** The text about the gain of a step. */
export const useOf = ({ gain, use = 1008708 /* 战力+{0} */, effect }: GrowthStep): string =>
  effect ?? (gain === undefined ? getLanguage(1008711 /* 有了材料好变强 */) : getLanguage(use, Math.floor(gain)));
