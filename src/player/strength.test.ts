/*
 * Compares the values that the client holds for heroes with a sum worked out here directly from
 * the tables. The server player gets every hero with random levels and pieces, the server tells
 * the client, and `promised` adds up base values, growth, equipment and formations from the same
 * hero as the client knows it. Percentages are applied last, to the finished sums. A separate test
 * feeds huge levels to the growth rules with empty tables, to show that their loops end.
 */
import { expect, test } from 'vitest';
import { seeded } from '../../server/core/seeded';
import { addHero, heroes, heroRowOf, lineUp, tellHero, tellLineUp } from '../../server/player/heroes';
import { addPiece } from '../../server/player/pieces';
import { play } from '../../test/game';
import { type Attribute, addAtt, getAttributesArray } from '../config/formats/attributes';
import { grow, MAIN, valueNames } from '../config/growth';
import { powerOf } from '../config/tables/AttributeDefinition';
import { awakeningRulesBy } from '../growth/awakening/rules';
import { EquipData } from './equip/EquipData';
import { resonanceOf } from './equip/EquipGrowth';
import { EquipDefinition, EquipResonateDefinition, EquipSuitDefinition } from './equip/tables';
import { type HeroVo, newHero } from './hero/HeroVo';
import {
  AvancedDefinition,
  RefiningDefinition,
  SoulDefinition,
  StarDefinition,
  TalentDefinition,
  UnitDefinition,
  UpDefinition,
  UpEffectDefinition,
} from './hero/tables';
import { FormationData } from './lineUp/FormationData';
import { RoleData } from './RoleData';

/**
 * Main values stand in a hero row under the attribute key itself, the others under the longer name
 * from `valueNames`.
 */
const isMain = (key: string): boolean => (MAIN as readonly string[]).includes(key);
const times = (effect: string | undefined, count: number): Attribute[] =>
  getAttributesArray(effect).map(([key, value]) => [key, value * count]);

/**
 * The sum of all gains that the windows promise for a hero. Each line of the code stands for a text in one of these
 * windows.
 */
function promised(hero: HeroVo): Record<string, number> {
  // These levels come from the client's hero, so a level that was lost on the way from the server
  // also shows up as a difference.
  const { heroId, level, stages, star, quality, job, levelup_id, coefficient, teamPos } = hero;
  // Base values are read from a new hero with the same id, because the given hero already holds
  // the grown values that are being checked.
  const row = newHero(heroId);
  const gains = Object.entries(valueNames).map(
    ([key, name]): Attribute => [key, isMain(key) ? row[key as 'att'] : row[name]],
  );
  // Levels, advances, training, stars
  for (const [key, gain] of getAttributesArray(UpEffectDefinition.instance.find(levelup_id)?.effect)) {
    // The gain of one level is rounded down before it is multiplied. With a gain of 7, a
    // coefficient of 1.5 and level 3, this is 10 * 2 = 20, not 21. Level 1 adds nothing.
    gains.push([key, Math.floor(gain * coefficient) * (level - 1)]);
  }
  // Unlike the gains above, these rows include the one for level 1, so a hero at level 3 gets
  // three of them.
  for (let learnt = 1; learnt <= level; learnt++) {
    gains.push(...getAttributesArray(UpDefinition.instance.find(learnt, quality)?.effect));
  }
  gains.push(...times(AvancedDefinition.instance.find(levelup_id)?.effect, stages));
  // The order of the counts matters, as the position plus one is the id of the training row:
  // `atkLtCnt` uses row 1 and `hpLtCnt` row 4.
  [hero.atkLtCnt, hero.defLtCnt, hero.mdefLtCnt, hero.hpLtCnt].forEach((count, k) => {
    gains.push(...times(RefiningDefinition.instance.find(k + 1)?.effect, count));
  });
  // The product may be a fraction, such as 3 * 1.5 = 4.5 times the effect. It is not rounded here,
  // only in the final sum.
  gains.push(...times(StarDefinition.instance.find(quality)?.effect, star * coefficient));
  // Talents and star souls, as the popup about a hero lists them
  const [talents, souls] = [TalentDefinition.instance, SoulDefinition.instance];
  // Each talent's own level is passed back to find the following one. The walk ends when no talent
  // is left or the next one needs more stages than the hero has.
  for (let next = talents.getNextVo(0, job, quality); next && next.stage_level <= stages; ) {
    gains.push(...getAttributesArray(next.effect));
    next = talents.getNextVo(next.stage_level, job, quality);
  }
  for (let next = souls.getNextVo(0, quality); next && next.star_lv <= star; ) {
    gains.push(...getAttributesArray(next.effect));
    next = souls.getNextVo(next.star_lv, quality);
  }
  // Worn pieces, their sets and resonance
  const worn = [1, 2, 3, 4].map((slot) => EquipData.instance.getHeroEquip(hero.id, slot));
  for (const piece of worn) {
    if (!piece) continue;
    // Each value of each piece is rounded on its own: two pieces with 10.6 give 20, not 21.
    gains.push(...piece.getAttributes().map(([key, value]): Attribute => [key, Math.floor(value)]));
    // The second, third and fourth piece of a set each add a line. They are counted once, at the last piece.
    const count = EquipData.instance.getSuitCount(piece);
    if (worn.findLast((other) => other?.suit_id === piece.suit_id) !== piece) continue;
    // With three pieces of a set, the rows for 2 and 3 both count. A single piece adds nothing.
    for (let pieces = 2; pieces <= count; pieces++) {
      gains.push(...getAttributesArray(EquipSuitDefinition.instance.find(piece.suit_id, pieces)?.effect));
    }
  }
  // The tier multiplies the whole effect, so tier 0 adds only zeros.
  for (const tab of [0, 1, 2]) {
    gains.push(...times(EquipResonateDefinition.instance.find(tab + 1)?.effect, resonanceOf(worn, tab).tier));
  }
  // Formations, for heroes of the line-up
  const { list0, curId } = FormationData.instance;
  // A hero without a place in the line-up gets nothing from formations. The chosen formation gives
  // its special effect on top of the normal one.
  for (const formation of teamPos ? list0 : []) {
    gains.push(...times(formation.effect, formation.level));
    if (formation.id === curId) gains.push(...times(formation.special_effect, formation.level));
  }
  const sums = Object.fromEntries(gains.reduce<Attribute[]>((list, gain) => addAtt(list, gain), []));
  // Percentages count in ten-thousandths and the result is rounded down once: 1001 with a
  // percentage of 2500 becomes 1251.25, so 1251.
  const raised = (key: string) => Math.floor((sums[key] ?? 0) * (1 + (sums[`${key}_percent`] ?? 0) / 10000));
  return Object.fromEntries(Object.keys(valueNames).map((key) => [key, raised(key)]));
}

test('every hero has the values that the windows promise for all growth together', async () => {
  const game = await play({ account: 'veteran' });
  const { player } = game;
  // Other gains have windows and tests of their own.
  const features = player.world.features.map((feature) => ({
    ...feature,
    lineUpGains: undefined,
    heroGains: undefined,
  }));
  Object.assign(player.world, { features });
  // Has to come after the features are replaced, so that the line-up is told without their gains.
  tellLineUp(player);
  // A fixed seed makes the same heroes in each run, so a failure can be repeated.
  const random = seeded(9);
  const upTo = (most: number) => Math.floor(random() * (most + 1));
  const pieces = EquipDefinition.instance.getEquipList();
  const everybody = UnitDefinition.instance.getHeroList().map(({ heroId }) => addHero(player, heroId));
  for (const hero of everybody) {
    Object.assign(hero, { level: 1 + upTo(199), stages: upTo(30), star: upTo(25) });
    Object.assign(hero, { atkLtCnt: upTo(90), defLtCnt: upTo(90), mdefLtCnt: upTo(90), hpLtCnt: upTo(90) });
    // All pieces of a hero share one stage and one quality, which lets sets and resonance come
    // about.
    const [stage, quality] = [6 + upTo(4), 3 + upTo(4)];
    // Some heroes go without the first type, so both three and four worn pieces occur.
    for (const type of [1, 2, 3, 4].slice(upTo(1))) {
      const fitting = pieces.filter(
        (piece) => piece.type === type && piece.stage === stage && piece.quality === quality,
      );
      // Prefers the piece whose mold suits the hero and otherwise takes the first that fits. If
      // none fits, taking `itemId` throws and the test fails.
      const { itemId } = fitting.find(({ mold }) => mold === heroRowOf(hero).e_mold) ?? fitting[0];
      const growth = { enhanceLv: 10 + upTo(30), refiningLv: upTo(10), startLv: upTo(2), jewels: '0;12;11;25;30' };
      Object.assign(addPiece(player, itemId), { belongPid: hero.id, ...growth });
    }
    tellHero(player, hero);
  }
  player.world.sendTold();
  await game.pass(200);
  const all = RoleData.instance.heroList;
  expect(all.length).toEqual(heroes(player).size);
  // A filled line-up makes sure that the formation gains are part of the comparison.
  expect(lineUp(player)).toHaveLength(10);
  for (const hero of all) {
    const values = promised(hero);
    const held = Object.fromEntries(Object.entries(valueNames).map(([key, name]) => [key, hero[name]]));
    expect(held, hero.name).toEqual(values);
    expect(hero.fighting).toBe(Math.floor(powerOf(Object.entries(values))));
  }
});

test('a level that is higher than any in the tables does not start an endless loop', () => {
  let asked = 0;
  const find = () => {
    // A synchronous endless loop would also keep the test's timeout from firing, so the lookup
    // itself throws. All tables share this one counter.
    if (++asked > 10_000) throw new Error('it goes on forever');
    return undefined;
  };
  const rows = { find };
  const tables = {
    levels: rows,
    advances: rows,
    learning: rows,
    stars: rows,
    training: rows,
    souls: rows,
    talents: rows,
  };
  const kind = { quality: 6, job: 1, levelup_id: 1, coefficient: 1 };
  // At 1e300, adding 1 no longer changes a number, so a loop that only counts up to the level
  // could not end. Missing rows must also leave the sums without any keys.
  expect(grow({}, tables, kind, { level: 1e300, stages: 1e300, star: 1e300 })).toEqual({});
  const awakening = awakeningRulesBy({ steps: find, soaring: find });
  expect(awakening.gains({ awakenLv: 1e300, soarLv: 0 }, 1, 6)).toEqual({});
});
