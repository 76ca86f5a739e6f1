import { Functions } from '../../src/config/functions';
import { MANY, nextTraining, trainings } from '../../src/config/growth';
import { heroRulesBy, isUntouched } from '../../src/player/hero/rules';
import type { AvancedConsumeVo, RefiningMaxVo, RefiningVo, StarConsumeVo, UpVo } from '../../src/player/hero/tables';
import { id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { type Hero, heroes, heroOf, heroRecord, heroRowOf, removeHero } from './heroes';

// Levels, advances, training and stars. Each request checks what the hero needs, takes the price of the step, and
// answers the hero's new record.

const bands = rows<Row<typeof RefiningMaxVo>>('hero_exe_max');
export const heroRules = heroRulesBy({
  levels: rows<Row<typeof UpVo>>('hero_level_exp', 'level', 'quality').find,
  advances: rows<Row<typeof AvancedConsumeVo>>('hero_evolve_consume', 'level', 'quality').find,
  stars: rows<Row<typeof StarConsumeVo>>('hero_star_consume', 'level').find,
  training: rows<Row<typeof RefiningVo>>('hero_exe_formula').find,
  limits: (quality, lord) => bands.all.findLast((row) => row.quality === quality && row.lord_level <= lord),
});

/** Takes up to `times` steps and stops at the first that is refused. Throws that refusal only if no step was taken. */
export function repeat(times: number, step: () => void): void {
  step();
  try {
    for (let k = 1; k < times; k++) step();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
  }
}
const timesOf = (type: number): number => (type === 1 ? MANY : 1);

export const gradeOf = (hero: Hero): number => heroRowOf(hero).quality;

function learn(player: Player, hero: Hero): void {
  charge(player, heroRules.level(hero, gradeOf(hero), player.level));
  hero.level++;
  countDeed(player, 'levelHero');
}

/** Whether a hero may be used up for others. The player's own figure never may. */
export const isSpare = (hero: Hero): boolean => hero.heroId > 1 && hero.teamPos === 0 && isUntouched(hero);

function advance(player: Player, hero: Hero, consumeId: number): void {
  const cost = heroRules.advance(hero, gradeOf(hero), player.level);
  const card = cost.takesHero ? spareFor(player, hero, consumeId) : undefined;
  charge(player, cost);
  if (card) removeHero(player, card);
  hero.stages++;
}

function spareFor(player: Player, hero: Hero, consumeId: number): Hero {
  const card = heroes(player).get(consumeId);
  const { eat_quality = '' } = heroRowOf(hero);
  const isFit = card && card !== hero && isSpare(card) && eat_quality.includes(String(gradeOf(card)));
  if (!isFit) throw new Refusal(Codes.noCard);
  return card;
}

/** Trains the next of the four values, which take turns. */
function train(player: Player, hero: Hero): void {
  charge(player, heroRules.training(hero, gradeOf(hero), player.level));
  hero[trainings[nextTraining(hero)][0]]++;
}

/** Makes one try for the next star. Returns whether the hero has got it. */
function strive(player: Player, hero: Hero): boolean {
  const missing = heroRules.star(hero, player.level);
  const oneTry = heroRules.star(hero, player.level, true);
  charge(player, oneTry);
  hero.starExp += oneTry.times!;
  if (oneTry.times! < missing.times!) return false;
  hero.star++;
  hero.starExp = 0;
  return true;
}

/** The hero's new record. The power of the line-up has changed, too. */
function grown(player: Player, hero: Hero) {
  countDeed(player, 'power', 0);
  return heroRecord(player, hero);
}

export const trainingFeature = {
  requests: {
    /** One level, or up to ten. */
    ROLE_UP: request({ id, type: id }, (player, { id, type }) => {
      requireOpen(player, Functions.heroes);
      const hero = heroOf(player, id);
      repeat(timesOf(type), () => learn(player, hero));
      return grown(player, hero);
    }),
    ROLE_ADVANCED: request({ id, consumeId: id }, (player, { id, consumeId }) => {
      requireOpen(player, Functions.breakthrough);
      const hero = heroOf(player, id);
      advance(player, hero, consumeId);
      return grown(player, hero);
    }),
    /** Trains the next value, or up to ten values in turn. */
    ROLE_REFINING: request({ id, type: id }, (player, { id, type }) => {
      requireOpen(player, Functions.training);
      const hero = heroOf(player, id);
      repeat(timesOf(type), () => train(player, hero));
      return grown(player, hero);
    }),
    /** One try for the next star. */
    ROLE_STAR: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.heroStars);
      const hero = heroOf(player, id);
      return strive(player, hero) ? { heroInfo: grown(player, hero) } : { starExp: hero.starExp };
    }),
  },
} satisfies Feature;
