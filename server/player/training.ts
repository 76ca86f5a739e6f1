import { Functions } from '../../src/config/functions';
import { nextTraining, trainings } from '../../src/config/growth';
import type { AvancedConsumeVo, RefiningMaxVo, RefiningVo, StarConsumeVo, UpVo } from '../../src/player/hero/tables';
import { id } from '../core/body';
import { did } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { requireOpen } from '../core/gates';
import { held, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { type Hero, heroes, heroOf, recordOf, removeHero, rowOf } from './heroes';

// Levels, advances, training and stars: each checks what the hero needs, takes what the step costs, and answers with the
// hero as it is then.

const levels = rows<Row<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<Row<typeof AvancedConsumeVo>>('hero_evolve_consume', 'level', 'quality');
const training = rows<Row<typeof RefiningVo>>('hero_exe_formula');
const bands = rows<Row<typeof RefiningMaxVo>>('hero_exe_max');
const stars = rows<Row<typeof StarConsumeVo>>('hero_star_consume', 'level');

const MANY = 10;

const Refusals = {
  noCard: 1357,
  noItems: 1358,
  /** The hero can't be ahead of the player. */
  lordLevel: 100301,
  needsAdvance: 100302,
  atEnd: 100303,
} as const;

/** Takes up to so many steps, as long as they can be taken. Only the first one has to. */
export function repeat(times: number, step: () => void): void {
  step();
  try {
    for (let k = 1; k < times; k++) step();
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
  }
}
const timesOf = (type: number): number => (type === 1 ? MANY : 1);

/** The next level waits for an advance. */
const waits = (hero: Hero): boolean => hero.stages < (levels.find(hero.level, rowOf(hero).quality)?.evolve_level ?? 0);

function learn(player: Player, hero: Hero): void {
  const { exp } = levels.find(hero.level, rowOf(hero).quality) ?? {};
  if (!exp) throw new Refusal(Refusals.atEnd);
  if (waits(hero)) throw new Refusal(Refusals.needsAdvance);
  if (hero.level >= player.level) throw new Refusal(Refusals.lordLevel);
  pay(player, `[hero_exp:-1:${exp}]`);
  hero.level++;
  did(player, 'levelHero');
}

/** A level, or the advance that it waits for, if that takes no other hero. */
export function goOn(player: Player, hero: Hero): void {
  if (waits(hero)) advance(player, hero, 0);
  else learn(player, hero);
}

/** Whether a hero may be spent on others: nothing was spent on it, and it isn't the player's own figure. */
export const isSpare = (hero: Hero): boolean =>
  hero.heroId > 1 &&
  hero.teamPos === 0 &&
  hero.level === 1 &&
  [hero.awakenLv, hero.soarLv, hero.star, hero.atkLtCnt, hero.mdefLtCnt, hero.hpLtCnt, hero.defCity].every((n) => !n);

export function advance(player: Player, hero: Hero, consumeId: number): void {
  const { quality, eat_quality = '' } = rowOf(hero);
  const next = advances.find(hero.stages + 1, quality);
  if (!next) throw new Refusal(Refusals.atEnd);
  if (next.lord_level > player.level) throw new Refusal(Refusals.lordLevel);
  const card = next.consume_card > 0 ? heroes(player).get(consumeId) : undefined;
  if (next.consume_card > 0) {
    const isFit = card && card !== hero && isSpare(card) && eat_quality.includes(String(rowOf(card).quality));
    if (!isFit) throw new Refusal(Refusals.noCard);
  }
  pay(player, next.consume);
  if (card) removeHero(player, card);
  hero.stages++;
}

/** The four values are trained in turn. */
export function train(player: Player, hero: Hero): void {
  const kind = nextTraining(hero);
  const { quality } = rowOf(hero);
  const band = bands.all.findLast((row) => row.quality === quality && row.lord_level <= player.level);
  const [count, most] = trainings[kind];
  if (band && hero[count] >= band[most]!) throw new Refusal(Refusals.lordLevel);
  pay(player, training.find(kind + 1)!.consume);
  hero[count]++;
}

/** Every stone is a point. The last try takes no more than are missing. Tells whether there is a new star. */
function strive(player: Player, hero: Hero): boolean {
  const next = stars.find(hero.star + 1);
  if (!next) throw new Refusal(Refusals.atEnd);
  if (next.lord_level > player.level) throw new Refusal(Refusals.lordLevel);
  const [price] = readGoods(next.consume);
  const count = Math.min(price.count, next.blessing - hero.starExp);
  if (held(player, price.coding, price.id) < count) throw new Refusal(Refusals.noItems);
  pay(player, writeGoods([{ ...price, count }]));
  hero.starExp += count;
  if (hero.starExp < next.blessing) return false;
  hero.star++;
  hero.starExp = 0;
  return true;
}

/** The whole way to the next star: nothing for less. */
export function riseStar(player: Player, hero: Hero): void {
  const next = stars.find(hero.star + 1);
  const [stone] = readGoods(next?.consume ?? '');
  if (next && held(player, stone.coding, stone.id) < next.blessing - hero.starExp) throw new Refusal(Refusals.noItems);
  while (!strive(player, hero));
}

/** The hero as it is now, with whom the line-up is worth more. */
function grown(player: Player, hero: Hero) {
  did(player, 'power', 0);
  return recordOf(player, hero);
}

export const trainingFeature = {
  requests: {
    /** One level, or up to ten */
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
    /** The next value, or up to ten in turn */
    ROLE_REFINING: request({ id, type: id }, (player, { id, type }) => {
      requireOpen(player, Functions.training);
      const hero = heroOf(player, id);
      repeat(timesOf(type), () => train(player, hero));
      return grown(player, hero);
    }),
    /** One try for the next star */
    ROLE_STAR: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.heroStars);
      const hero = heroOf(player, id);
      return strive(player, hero) ? { heroInfo: grown(player, hero) } : { starExp: hero.starExp };
    }),
  },
} satisfies Feature;
