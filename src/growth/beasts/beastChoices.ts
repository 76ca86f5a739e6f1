import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { type Gift, helpOnRoad } from '../../player/hero/helpOnRoad';
import { raise } from '../../player/hero/raise';
import { beastName, beastUse, faceOf } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { BEAST_GRADE, BEASTS, beastGate, callings } from './rules';
import { beastLevelInReach, gainBy } from './steps';

/** The beasts that could rise, each with the level that it would reach if it got all the food. */
export function beastsToFeed(): { beast: number; from: number; to: number }[] {
  const { levelMap } = MainSkillData.instance;
  return BEASTS.filter((beast) => levelMap[beast] && isOpen(beastGate(beast))).flatMap((beast) => {
    const [from, to] = [levelMap[beast]!.level, beastLevelInReach(beast)];
    return to > from ? { beast, from, to } : [];
  });
}

/**
 * Offers one beast of each calling, the one with the lower level. So beasts that help the team in the same way take
 * turns.
 */
export const beastChoices = (): Gift[] => {
  const able = beastsToFeed();
  const isBehind = ({ beast, from }: (typeof able)[number]) =>
    able
      .filter((other) => callings[other.beast] === callings[beast])
      .every((other) => from < other.from || (from === other.from && beast <= other.beast));
  return able.filter(isBehind).map(({ beast, from, to }) => {
    const gain = gainBy(beast, to);
    return {
      name: beastName(beast),
      pic: faceOf(beast),
      quality: BEAST_GRADE,
      step: getLanguage(1013620 /* {0}级 → {… */, from, to),
      use: beastUse(beast),
      ...helpOnRoad(callings[beast], gain),
      gain,
      choose: () => raise({ beast }),
    };
  });
};
