import { entriesOf } from '../../config/formats/entries';
import { aboveLordLevel, atEnd, type Cost, type Grown, nextTraining, trainings } from '../../config/growth';
import { some } from '../../config/items';
import type { AvancedConsumeVo, RefiningMaxVo, RefiningVo, StarConsumeVo, UpVo } from './tables';

// What each step of a hero costs. The server charges these prices, and the client shows them beforehand.

/** The last `heroId` of the player's own figures. They stand in the hero table, but nobody can win one. */
export const LAST_LEAD = 1;
/** The two heroes whom every player has from the first day. */
export const FIRST_COMPANIONS = [1001, 1004];

/** Callings of heroes. */
export const Jobs = { fighter: 1, magician: 2, healer: 3, guard: 4, archer: 5 } as const;

interface Rows {
  levels(level: number, quality: number): UpVo | undefined;
  advances(level: number, quality: number): AvancedConsumeVo | undefined;
  stars(level: number): StarConsumeVo | undefined;
  training(kind: number): RefiningVo | undefined;
  /** How far the values of a hero of this grade can be trained when the player has the level `lord`. */
  limits(quality: number, lord: number): RefiningMaxVo | undefined;
}

type Hero = Required<Grown>;

export const needsAdvance: Cost = { refusal: 100302 /* 需要先突破英雄 */ };

const spent = ['awakenLv', 'soarLv', 'star', 'atkLtCnt', 'hpLtCnt', 'mdefLtCnt', 'defCity'] as const;
/**
 * Whether the hero is untrained and guards no city. Only such a hero can be used up for others. Advances don't count.
 */
export const isUntouched = (hero: Record<(typeof spent)[number] | 'level', number>): boolean =>
  hero.level === 1 && spent.every((count) => !hero[count]);

/** `quality` is the hero's grade, `lord` the player's level. */
export const heroRulesBy = (rows: Rows) => ({
  level({ level, stages }: Hero, quality: number, lord: number): Cost {
    const { exp, evolve_level = 0 } = rows.levels(level, quality) ?? {};
    if (!exp) return atEnd;
    if (stages < evolve_level) return needsAdvance;
    return level >= lord ? aboveLordLevel : { price: some({ hero_exp: 1 }), times: exp };
  },

  /** With `takesHero`, the advance also uses up another hero. */
  advance({ stages }: Hero, quality: number, lord: number): Cost & { takesHero?: boolean } {
    const next = rows.advances(stages + 1, quality);
    if (!next) return atEnd;
    return next.lord_level > lord ? aboveLordLevel : { price: next.consume, takesHero: next.consume_card > 0 };
  },

  /**
   * The stones that are missing for the next star, or with `isOneTry` the stones of one try. One stone is one point.
   */
  star({ star, starExp }: Hero & { starExp: number }, lord: number, isOneTry = false): Cost {
    const next = rows.stars(star + 1);
    if (!next) return atEnd;
    if (next.lord_level > lord) return aboveLordLevel;
    const [[coding, stone, count]] = entriesOf(next.consume);
    const missing = next.blessing - starExp;
    return { price: `[${coding}:${stone}:1]`, times: isOneTry ? Math.min(Number(count), missing) : missing };
  },

  /** How often each of the four values can be trained. */
  trainingLimits(quality: number, lord: number): number[] {
    const row = rows.limits(quality, lord);
    return trainings.map(([, most]) => row?.[most] ?? Number.POSITIVE_INFINITY);
  },

  /** Training of the next value. The four values take turns. */
  training(hero: Hero, quality: number, lord: number): Cost {
    const kind = nextTraining(hero);
    return hero[trainings[kind][0]] < this.trainingLimits(quality, lord)[kind]
      ? { price: rows.training(kind + 1)?.consume }
      : aboveLordLevel;
  },
});
