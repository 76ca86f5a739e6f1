import { Functions } from '../../config/functions';
import { aboveLordLevel, add, type Cost, type Values } from '../../config/growth';
import type { ShengShLvSkillVo, ShengShVo } from './tables';

// What the steps of beasts cost and give. The server applies these rules, and the client tells players the results
// beforehand.

/** After this many levels, a beast can't train until its own skill has risen. */
export const LEVELS_PER_SKILL = 5;
/** Progress that makes a level, in hundredths of a percent. */
export const FULL_LEVEL = 10_000;

type Level = Pick<ShengShVo, 'player_level' | 'consume' | 'exp_percent' | 'att' | 'hit' | 'crt' | 'fury_base'>;
interface Rows {
  levels(level: number): Level | undefined;
  skills(skill: number, level: number): Pick<ShengShLvSkillVo, 'price'> | undefined;
  lastLevel(): number;
}

interface Beast {
  level: number;
  /** Level of the beast's own skill. */
  skill: number;
}

/** Whether the beast's own skill has to rise before the beast can train. */
export const waits = ({ level, skill }: Beast): boolean => level === skill * LEVELS_PER_SKILL;

export const beastRulesBy = (rows: Rows) => ({
  /** `lord` is the player's level. `gain` is the progress that one training brings. */
  training(beast: Beast, lord: number): Cost & { gain?: number } {
    const row = rows.levels(beast.level);
    if (!row || waits(beast) || beast.level >= rows.lastLevel()) return {};
    return row.player_level < lord ? { price: row.consume, gain: row.exp_percent } : aboveLordLevel;
  },
  learning: (ownSkill: number, beast: Beast): Cost =>
    waits(beast) ? { price: rows.skills(ownSkill, beast.skill)?.price } : {},

  /** What beasts with these levels give, together with the books that they read. */
  gains(levels: readonly number[], books: readonly { effect: string }[]): Values {
    const sums: Values = {};
    for (const level of levels) {
      const { att, hit, crt, fury_base } = rows.levels(level) ?? {};
      for (const effect of [att, hit, crt, fury_base]) add(sums, effect);
    }
    for (const { effect } of books) add(sums, effect);
    return sums;
  },
});

/** Places for a beast's books. */
export const PLACES = [1, 2, 3, 4, 5, 6];

/** Skills of beasts: their own, and those in books. */
export const [OWN, BOOK] = [1, 2];
export const BEASTS = [1, 2, 3, 4];
/** The function that opens a beast. */
export const beastGate = (beast: number): number => Functions.firstBeast + beast - 1;
/** Type of the bag for books. */
export const BOOK_BAG = 8;
