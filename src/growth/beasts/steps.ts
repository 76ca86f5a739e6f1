import type { Values } from '../../config/growth';
import { isRaisedTogether } from '../../config/together';
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { helpOnRoad } from '../../player/hero/helpOnRoad';
import { raise } from '../../player/hero/raise';
import { Purse } from '../../player/Purse';
import { RoleData } from '../../player/RoleData';
import { gainOfAll } from '../../player/strength';
import { leadTo } from '../../widgets/leadTo';
import { beastName, beastUse, faceOf } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { BEAST_GRADE, BEASTS, beastGate, callings, FULL_LEVEL, OWN, PLACES, waits } from './rules';
import { beastRules, ShengShSkillDefinition, type ShengShSkillVo } from './tables';

/**
 * The level that a beast can reach if it gets all the food. After every fifth level its own skill has to rise, which
 * costs food, too.
 */
export function beastLevelInReach(beast: number): number {
  const then = { ...MainSkillData.instance.levelMap[beast]! };
  const ownSkill = ShengShSkillDefinition.instance.getVo1(beast, OWN)?.skill_id ?? 0;
  const purse = new Purse();
  const learn = () => {
    if (!purse.take(beastRules.learning(ownSkill, then))) return false;
    then.skill++;
    return true;
  };
  const rise = () => {
    const { price, gain = 0 } = beastRules.training(then, RoleData.instance.level);
    const trainings = Math.ceil((FULL_LEVEL - then.sch) / gain);
    if (!purse.pay(price, trainings)) return false;
    then.sch += trainings * gain - FULL_LEVEL;
    then.level++;
    return true;
  };
  while (waits(then) ? learn() : rise());
  return then.level;
}

/** The best book for each place of a beast, out of the free books and its own. */
function bestBooks(beast: number, free: readonly ShengShSkillVo[]): ShengShSkillVo[] {
  const beasts = MainSkillData.instance;
  const { level } = beasts.levelMap[beast]!;
  return PLACES.flatMap((place) => {
    const fitting = free.filter((book) => book.beast_level <= level && book.getPlace(beast) === place);
    return fitting.reduce((best, book) => (book.isBetter(best) ? book : best), beasts.getSkill(place, beast)) ?? [];
  });
}

/** The open beasts, and their levels. `levelsWith` can raise one of them. */
const openBeasts = (): number[] =>
  BEASTS.filter((beast) => MainSkillData.instance.levelMap[beast] && isOpen(beastGate(beast)));
const levelsWith = (raised?: number, level?: number): number[] =>
  openBeasts().map((beast) => (beast === raised ? level! : MainSkillData.instance.levelMap[beast]!.level));

/** Power that the line-up gains when a beast reaches that level. */
export const gainBy = (beast: number, level: number): number =>
  gainOfAll(beastRules.gains(levelsWith(), []), beastRules.gains(levelsWith(beast, level), []));

/** Advises steps for beasts: train as far as the player can pay, and read better books. */
export function beastSteps(): GrowthStep[] {
  const state = MainSkillData.instance;
  const open = openBeasts();
  const booksWith = (reader?: number, books: ShengShSkillVo[] = []) =>
    open.flatMap((beast) => (beast === reader ? books : state.getWorn(beast)));
  const free = state.getBagSkill();
  const now = beastRules.gains(levelsWith(), booksWith());
  const step = (beast: number, tab: number, text: number, then: Values): GrowthStep => ({
    says: getLanguage(text, beastName(beast)),
    pic: faceOf(beast),
    at: Buttons.beasts,
    gain: gainOfAll(now, then),
    way() {
      state.sought = beast;
      leadTo(`1,${UI_ID_MAIN_SKILL},${tab}`, tab ? 'btn0' : 'btn');
    },
  });
  return open.flatMap((beast) => [
    {
      ...step(
        beast,
        0,
        1017035 /* 圣兽{0}升级 */,
        beastRules.gains(levelsWith(beast, beastLevelInReach(beast)), booksWith()),
      ),
      quality: BEAST_GRADE,
      // A tap on this advice takes the step at once.
      ...(isRaisedTogether() && { way: () => raise({ beast, isAlone: true }) }),
      asks: 1013621 /* 圣灵喂给谁？ */,
      card() {
        const { mark, effect } = helpOnRoad(callings[beast], gainBy(beast, beastLevelInReach(beast)));
        return { use: beastUse(beast), mark, effect };
      },
    },
    step(beast, 1, 1009201 /* {0}读兽书 */, beastRules.gains(levelsWith(), booksWith(beast, bestBooks(beast, free)))),
  ]);
}
