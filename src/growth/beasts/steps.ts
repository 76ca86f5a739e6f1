import { add, type Values } from '../../config/growth';
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Purse, timesOf } from '../../player/Purse';
import { RoleData } from '../../player/RoleData';
import { gainOfAll } from '../../player/strength';
import { leadTo } from '../../widgets/pointOut';
import { faceOf, gateOf, nameOf } from './beastArt';
import { BEASTS, lastLevels, MainSkillData, PLACES, STEPS } from './MainSkillData';
import { OWN, ShengShDefinition, ShengShLvDefinition, ShengShSkillDefinition, type ShengShSkillVo } from './tables';

const FULL = 10000;

/** What beasts of these levels give, and the books that they wear. */
function gainsOf(levels: readonly number[], books: readonly ShengShSkillVo[]): Values {
  const sums: Values = {};
  for (const level of levels) {
    const { att, hit, crt, fury_base } = ShengShDefinition.instance.find(level) ?? {};
    for (const effect of [att, hit, crt, fury_base]) add(sums, effect);
  }
  for (const { effect } of books) add(sums, effect);
  return sums;
}

/** The level that a beast comes to by what the player has: every fifth waits for its own skill. */
function levelInReach(beast: number): number {
  let { level, sch, skill } = MainSkillData.instance.levelMap[beast]!;
  const own = ShengShSkillDefinition.instance.getVo1(beast, OWN)?.skill_id ?? 0;
  const [last] = lastLevels();
  const purse = new Purse();
  timesOf(() => {
    if (level === skill * STEPS) {
      if (!purse.pay(ShengShLvDefinition.instance.find(own, skill)?.price)) return false;
      skill++;
      return true;
    }
    const { player_level = 0, consume, exp_percent = 0 } = ShengShDefinition.instance.find(level) ?? {};
    if (level >= last || player_level >= RoleData.instance.level || !exp_percent) return false;
    const trainings = Math.ceil((FULL - sch) / exp_percent);
    if (!purse.pay(consume, trainings)) return false;
    [level, sch] = [level + 1, sch + trainings * exp_percent - FULL];
    return true;
  });
  return level;
}

/** What a beast would wear: the best for each place. */
function bestBooks(beast: number, free: readonly ShengShSkillVo[]): ShengShSkillVo[] {
  const state = MainSkillData.instance;
  const { level } = state.levelMap[beast]!;
  return PLACES.flatMap((place) => {
    const fitting = free.filter((book) => book.beast_level <= level && book.getPlace(beast) === place);
    return fitting.reduce((best, book) => (book.isBetter(best) ? book : best), state.getSkill(place, beast)) ?? [];
  });
}

/** Beasts, each as far as its training is paid for, and the books that wait for them. */
export function beastSteps(): GrowthStep[] {
  const state = MainSkillData.instance;
  const open = BEASTS.filter((beast) => state.levelMap[beast] && isOpen(gateOf(beast)));
  const levelsWith = (raised?: number, level?: number) =>
    open.map((beast) => (beast === raised ? level! : state.levelMap[beast]!.level));
  const booksWith = (reader?: number, books: ShengShSkillVo[] = []) =>
    open.flatMap((beast) => (beast === reader ? books : state.getWorn(beast)));
  const free = state.getBagSkill();
  const now = gainsOf(levelsWith(), booksWith());
  const step = (beast: number, tab: number, text: number, then: Values): GrowthStep => ({
    says: getLanguage(text, nameOf(beast)),
    pic: faceOf(beast),
    gain: gainOfAll(now, then),
    way() {
      state.sought = beast;
      leadTo(`1,${UI_ID_MAIN_SKILL},${tab}`, tab ? 'btn0' : 'btn');
    },
  });
  return open.flatMap((beast) => [
    step(beast, 0, 1008700 /* {0}升级 */, gainsOf(levelsWith(beast, levelInReach(beast)), booksWith())),
    step(beast, 1, 1009201 /* {0}读兽书 */, gainsOf(levelsWith(), booksWith(beast, bestBooks(beast, free)))),
  ]);
}
