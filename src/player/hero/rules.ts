import { entriesOf } from '../../config/formats/entries';
import { atEnd, type Cost, type Grown, lordLevel, nextTraining, trainings } from '../../config/growth';
import type { AvancedConsumeVo, RefiningMaxVo, RefiningVo, StarConsumeVo, UpVo } from './tables';

// What the steps of heroes take: the server charges by it, and the client foretells it.

/** The last of the figures that players themselves can be: they lie among the heroes, and nobody else is given one. */
export const LAST_LEAD = 1;

/** Callings of heroes. */
export const Jobs = { fighter: 1, magician: 2, healer: 3, guard: 4, archer: 5 } as const;
/** What somebody of that job does in a fight: heal, guard, or else strike. */
export const callingOf = (job: number): number =>
  [Jobs.healer, Jobs.guard].some((one) => one === job) ? job : Jobs.fighter;

/** Stands for the favourite of a player who keeps the stones for stars. */
export const NOBODY = Number.MAX_SAFE_INTEGER;

interface Rows {
  levels(level: number, quality: number): UpVo | undefined;
  advances(level: number, quality: number): AvancedConsumeVo | undefined;
  stars(level: number): StarConsumeVo | undefined;
  training(kind: number): RefiningVo | undefined;
  /** How far training goes for a grade at that level of the player. */
  limits(quality: number, lord: number): RefiningMaxVo | undefined;
}

type Hero = Required<Grown>;

export const needsAdvance: Cost = { refusal: 100302 /* 需要先突破英雄 */ };

const spent = ['awakenLv', 'soarLv', 'star', 'atkLtCnt', 'hpLtCnt', 'mdefLtCnt', 'defCity'] as const;
/** Whether nothing was spent on the hero, who may then be spent on others. */
export const isUntouched = (hero: Record<(typeof spent)[number] | 'level', number>): boolean =>
  hero.level === 1 && spent.every((count) => !hero[count]);

/** `quality` is the hero's grade, and `lord` the player's level. */
export const heroRulesBy = (rows: Rows) => ({
  level({ level, stages }: Hero, quality: number, lord: number): Cost {
    const { exp, evolve_level = 0 } = rows.levels(level, quality) ?? {};
    if (!exp) return atEnd;
    if (stages < evolve_level) return needsAdvance;
    return level >= lord ? lordLevel : { price: '[hero_exp:-1:1]', times: exp };
  },

  /** Besides, some advances take a spare hero. */
  advance({ stages }: Hero, quality: number, lord: number): Cost & { takesHero?: boolean } {
    const next = rows.advances(stages + 1, quality);
    if (!next) return atEnd;
    return next.lord_level > lord ? lordLevel : { price: next.consume, takesHero: next.consume_card > 0 };
  },

  /**
   * The stones that are missing for a star, or with `isOneTry` those of one try. Each stone is a point, and some may be
   * there already.
   */
  star({ star, starExp }: Hero & { starExp: number }, lord: number, isOneTry = false): Cost {
    const next = rows.stars(star + 1);
    if (!next) return atEnd;
    if (next.lord_level > lord) return lordLevel;
    const [[coding, stone, count]] = entriesOf(next.consume);
    const missing = next.blessing - starExp;
    return { price: `[${coding}:${stone}:1]`, times: isOneTry ? Math.min(Number(count), missing) : missing };
  },

  /** How far each value can be trained, in their order. */
  trainingLimits(quality: number, lord: number): number[] {
    const row = rows.limits(quality, lord);
    return trainings.map(([, most]) => row?.[most] ?? Number.POSITIVE_INFINITY);
  },

  /** The next of the four values, in turn. */
  training(hero: Hero, quality: number, lord: number): Cost {
    const kind = nextTraining(hero);
    return hero[trainings[kind][0]] < this.trainingLimits(quality, lord)[kind]
      ? { price: rows.training(kind + 1)?.consume }
      : lordLevel;
  },
});
