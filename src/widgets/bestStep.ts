import { features } from '../core/feature';
import type { GrowthStep } from '../core/hooks';
import { getLanguage } from '../core/text/LanguageManager';
import { AutoUtil } from '../core/util/AutoUtil';
import { RoleData } from '../player/RoleData';

/** Share of the whole power: what adds less is no help. */
const LEAST = 0.0005;

/** Each tells what the player can do of one kind. */
export const advisers = (): (() => readonly GrowthStep[])[] =>
  // Before the server has told of anybody there is nobody to advise.
  RoleData.instance.onRearHeroList.length ? features().flatMap(({ steps }) => steps ?? []) : [];

/** What makes the line-up strongest of them. Where nothing of it is felt, that which brings the means. */
export function bestOf(steps: GrowthStep[]): GrowthStep | undefined {
  const least = Math.max(1, RoleData.instance.power * LEAST);
  const felt = steps.filter(({ gain = 0 }) => gain >= least).sort((a, b) => b.gain! - a.gain!);
  return felt.find(({ isFirst }) => isFirst) ?? felt[0] ?? steps.find(({ gain }) => gain === undefined);
}

/** Of all that the player can do and pay now. */
export const bestStep = (): GrowthStep | undefined => bestOf(advisers().flatMap((steps) => steps()));

/** What it says of its use. */
export const useOf = ({ gain, use = 1008708 /* 战力+{0} */ }: GrowthStep): string =>
  gain === undefined
    ? getLanguage(1008711 /* 有了材料好变强 */)
    : getLanguage(use, AutoUtil.getNumberStr(Math.floor(gain), true));
