import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { raise } from '../../player/hero/raise';
import { sparedBy } from '../../player/hero/spared';
import type { Choice } from '../../widgets/dialogs/ChoicePanel';
import { faceOf, gateOf, nameOf } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { BEASTS, callings, SACRED } from './rules';
import { gainBy, levelInReach } from './steps';

/** What the skill of each is good for. */
const FIRST_USE = 1011658 /* 敌人打不准 */;

/** The beasts that could rise a level by what the player has: it is enough for one of them. */
export function beastChoices(): Choice[] {
  const { levelMap } = MainSkillData.instance;
  const able = BEASTS.filter((beast) => levelMap[beast] && isOpen(gateOf(beast))).flatMap((beast) => {
    const [from, to] = [levelMap[beast]!.level, levelInReach(beast)];
    return to > from ? { beast, from, to, gain: gainBy(beast, to) } : [];
  });
  return able.map(({ beast, from, to, gain }) => ({
    name: nameOf(beast),
    pic: faceOf(beast),
    quality: SACRED,
    step: getLanguage(1013620 /* {0}级 → {… */, from, to),
    use: getLanguage(FIRST_USE + beast - 1),
    mark: sparedBy(callings[beast]),
    gain,
    choose: () => raise({ beast }),
  }));
}
