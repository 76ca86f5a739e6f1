import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { type Gift, helpOnRoad } from '../../player/hero/helpOnRoad';
import { raise } from '../../player/hero/raise';
import { faceOf, gateOf, nameOf } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { BEASTS, callings, SACRED } from './rules';
import { gainBy, levelInReach } from './steps';

/** What the skill of each is good for. */
const FIRST_USE = 1011658 /* 敌人打不准 */;

/** The beasts that could rise a level by what the player has: it is enough for one of them. */
export function beastsToFeed(): { beast: number; from: number; to: number }[] {
  const { levelMap } = MainSkillData.instance;
  return BEASTS.filter((beast) => levelMap[beast] && isOpen(gateOf(beast))).flatMap((beast) => {
    const [from, to] = [levelMap[beast]!.level, levelInReach(beast)];
    return to > from ? { beast, from, to } : [];
  });
}

/** One of each calling, the one that is behind: who does the same for the team takes turns. */
export const beastChoices = (): Gift[] => {
  const able = beastsToFeed();
  const isBehind = ({ beast, from }: (typeof able)[number]) =>
    able
      .filter((other) => callings[other.beast] === callings[beast])
      .every((other) => from < other.from || (from === other.from && beast <= other.beast));
  return able.filter(isBehind).map(({ beast, from, to }) => {
    const gain = gainBy(beast, to);
    return {
      name: nameOf(beast),
      pic: faceOf(beast),
      quality: SACRED,
      step: getLanguage(1013620 /* {0}级 → {… */, from, to),
      use: getLanguage(FIRST_USE + beast - 1),
      ...helpOnRoad(callings[beast], gain),
      gain,
      choose: () => raise({ beast }),
    };
  });
};
