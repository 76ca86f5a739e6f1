import { add, atEnd, type Cost, type Values } from '../../config/growth';
import type { BaoWuLvVo, BaoWuSkillVo, BaoWuVo, BaoWuZhLVo } from './tables';

// What the steps of treasures cost and give. The server applies these rules, and the client tells players the results
// beforehand.

type Skill = Omit<BaoWuSkillVo, 'skillId'>;
interface Rows {
  enhancing(quality: number): Omit<BaoWuLvVo, 'baowuId'> | undefined;
  refining(quality: number): Omit<BaoWuZhLVo, 'baowuId'> | undefined;
  skills(level: number, type: number, quality: number): Skill | undefined;
  lastLevels(): Levels;
}

type Treasure = Pick<BaoWuVo, 'quality' | 'skill_type' | 'effect'>;
interface Levels {
  enhanceLv: number;
  castLv: number;
}

/** Levels of enhancing that make a stage. */
export const LEVELS_OF_STAGE = 10;

export function treasureRulesBy(rows: Rows) {
  const skill = ({ skill_type, quality }: Treasure, { enhanceLv }: Levels): Skill | undefined => {
    const skill = rows.skills(Math.floor(enhanceLv / LEVELS_OF_STAGE) + 1, skill_type, quality);
    return skill && skill.need_level <= enhanceLv ? skill : undefined;
  };
  return {
    skill,
    /**
     * Price of the next step of enhancing. Within a stage it is multiplied by the next level. For the step to a new
     * stage it is multiplied by the number of that stage.
     */
    enhancing(level: number, quality: number): Cost {
      if (level >= rows.lastLevels().enhanceLv) return atEnd;
      const { level_cost, stage_cost } = rows.enhancing(quality) ?? {};
      const next = level + 1;
      return next % LEVELS_OF_STAGE
        ? { price: level_cost, times: next }
        : { price: stage_cost, times: next / LEVELS_OF_STAGE };
    },
    /** Price of the next steps of refining. Each step costs the price times its level. */
    refining(level: number, quality: number, steps = 1): Cost {
      if (level >= rows.lastLevels().castLv) return atEnd;
      return { price: rows.refining(quality)?.cost, times: (steps * (2 * level + steps + 1)) / 2 };
    },
    /** Adds what the treasure gives to its wearer. */
    gains(sums: Values, treasure: Treasure, levels: Levels): Values {
      add(sums, treasure.effect);
      add(sums, rows.enhancing(treasure.quality)?.effect, levels.enhanceLv);
      add(sums, rows.refining(treasure.quality)?.effect, levels.castLv);
      return add(sums, skill(treasure, levels)?.skill);
    },
  };
}

/** A hero's slots for treasures. */
export const SLOTS = [1, 2, 3, 4];
