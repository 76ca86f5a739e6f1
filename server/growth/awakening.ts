import { Functions } from '../../src/config/functions';
import { add, atEnd, type Cost, stepsTo, type Values } from '../../src/config/growth';
import { Items, some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { beginsLayer, LEAST_AWAKENED_GRADE, STEPS_OF_LAYER } from '../../src/growth/awakening/rules';
import type { HeroAwakenSoarVo, HeroAwakenVo } from '../../src/growth/awakening/tables';
import { id } from '../core/body';
import { type Feature, request } from '../core/feature';
import { openingStage, requireOpen } from '../core/gates';
import { charge, exchange, held, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { type Hero, heroes, heroOf, heroRowOf, lineUp, removeHero, sendHero } from '../player/heroes';
import { isSpare } from '../player/training';

const awakening = rows<Row<typeof HeroAwakenVo>>('hero_awaken', 'hero_job', 'level');
const soaring = rows<Row<typeof HeroAwakenSoarVo>>('hero_soar', 'quality', 'level');

/** How many jades that fit all heroes replace one of the hero's own, for awakening and for soaring. */
const rates = { awaken: Tuning.awakenJades, soar: Tuning.soarJades };

/** What the next step costs. `jade` is the item number of the hero's own jades, which each new layer costs. */
export function awakeningCost(hero: Pick<Hero, 'heroId' | 'awakenLv' | 'stages'>, jade = heroRowOf(hero).awaken): Cost {
  const next = awakening.find(heroRowOf(hero).hero_job, hero.awakenLv + 1);
  if (!next) return atEnd;
  if (hero.stages < next.evolve) return { refusal: Codes.fewAdvances };
  return beginsLayer(hero)
    ? { price: `[item:${jade}:1]`, times: next.layer_cost }
    : { price: next.level_cost.split(';')[0] };
}

/** What awakening and soaring add to a hero's values. */
export function awakeningGains(hero: Pick<Hero, 'heroId' | 'awakenLv' | 'soarLv'>): Values {
  const { hero_job, quality } = heroRowOf(hero);
  const sums: Values = {};
  for (let level = 1; level <= stepsTo(hero.awakenLv); level++) {
    const { level_effect, layer_effect } = awakening.find(hero_job, level) ?? {};
    add(add(sums, level_effect), layer_effect);
  }
  return hero.soarLv ? add(sums, soaring.find(quality, hero.soarLv)?.effect) : sums;
}

function awakenable(player: Player, heroPid: number): Hero {
  requireOpen(player, Functions.awakening);
  const hero = heroOf(player, heroPid);
  if (heroRowOf(hero).quality < LEAST_AWAKENED_GRADE) throw new Refusal(Codes.malformed);
  return hero;
}

/**
 * The jades that a step costs. The hero's own are taken first. Up to `most` jades that fit all heroes replace the
 * missing ones.
 */
function jadesFor(player: Player, hero: Hero, count: number, use: keyof typeof rates, most: number): string {
  const { awaken, quality } = heroRowOf(hero);
  const jades = Math.min(count, held(player, 'item', awaken));
  const others = (count - jades) * (tuned(rates[use][quality === LEAST_AWAKENED_GRADE ? 0 : 1]) || 1);
  if (others > most) throw new Refusal(Codes.noJades);
  return [jades && `[item:${awaken}:${jades}]`, others && some({ anyJade: others })].filter(Boolean).join(';');
}

function awaken(player: Player, hero: Hero, jades: number): void {
  const cost = awakeningCost(hero);
  if (cost.times && beginsLayer(hero)) pay(player, jadesFor(player, hero, cost.times, 'awaken', jades));
  else charge(player, cost);
  hero.awakenLv++;
}

function soar(player: Player, hero: Hero): void {
  const next = soaring.find(heroRowOf(hero).quality, hero.soarLv + 1);
  if (!next || hero.awakenLv < next.need_awaken) throw new Refusal(Codes.missing);
  // Heroes with the fewest advances are used up first.
  const copies = [...heroes(player).values()]
    .filter((one) => one.heroId === hero.heroId && one !== hero && isSpare(one))
    .sort((a, b) => a.stages - b.stages);
  if (copies.length < next.cost_hero) throw new Refusal(Codes.noCopies);
  pay(player, jadesFor(player, hero, next.cost_hero_awaken, 'soar', held(player, 'item', Items.anyJade)));
  for (const copy of copies.slice(0, next.cost_hero)) removeHero(player, copy);
  hero.soarLv++;
}

/** Campaign stages for each step of awakening of a neighbour's heroes. */
const STAGES_PER_STEP = 70;

export const awakeningFeature = {
  requests: {
    /** Awakens a hero by one step. Up to `num` jades that fit all heroes may be used. */
    WAR_HEROAWAKEN: request({ heroPid: id, num: id }, (player, { heroPid, num }) => {
      const hero = awakenable(player, heroPid);
      awaken(player, hero, num);
      sendHero(player, hero);
    }),
    /** Exchanges a hero's own jades for one that fits all heroes, or for as many as possible. */
    WAR_HEROAWAKENZHUANH: request({ itemId: id, type: id }, (player, { itemId, type }) => {
      requireOpen(player, Functions.soaring);
      if (itemId < Items.firstJade || itemId > Items.lastJade) throw new Refusal(Codes.malformed);
      const rate = tuned(Tuning.jadesForAny) || 5;
      const times = type === 1 ? Math.max(1, Math.floor(held(player, 'item', itemId) / rate)) : 1;
      exchange(player, `[item:${itemId}:${rate}]`, some({ anyJade: 1 }), times);
    }),
    /** Lets a hero soar by one step. */
    WAR_HEROAWAKENDUANW: request({ heroPid: id }, (player, { heroPid }) => {
      const hero = awakenable(player, heroPid);
      soar(player, hero);
      sendHero(player, hero);
    }),
  },
  heroGains: (_, hero) => awakeningGains(hero),
  dress(player) {
    const awakenLv = Math.floor((player.past - openingStage(Functions.awakening)) / STAGES_PER_STEP);
    if (awakenLv <= 0) return;
    const soarLv = Number(player.past > openingStage(Functions.soaring) && awakenLv >= STEPS_OF_LAYER);
    for (const hero of lineUp(player))
      if (heroRowOf(hero).quality >= LEAST_AWAKENED_GRADE) assign(hero, { awakenLv, soarLv });
  },
} satisfies Feature;
