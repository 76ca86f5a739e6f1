import type { MainSkillVo } from '../../config/tables/lordSkills';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** How far one of the four sacred beasts has come. */
export interface ShengshouVo {
  level: number;
  /** Towards the next level, in hundredths of a percent. */
  sch: number;
  /** Level of the skill that the beast was born with. */
  skill: number;
}

/** The lord's skills and sacred beasts. */
export class MainSkillData extends Data.with({ noteChange: 0 }) {
  static get instance(): MainSkillData {
    return single(MainSkillData);
  }

  /** The rows of their table, which adds them when it is read. */
  readonly allSkills: MainSkillVo[] = [];
  /** By beast, from 1. */
  readonly levelMap: Record<number, ShengshouVo | undefined> = {};
}
