/*
 * Checks how rows of the game's tables become heroes, monsters, limits, rewards and skills, with
 * small tables made up for each case. Most tests first fill the tables with `setTables` and only
 * then ask a definition for its `instance`. That order matters, since definitions such as
 * `UnitDefinition` read rows in their constructors. Rows are often missing or out of order on
 * purpose, so that fallbacks and sorting show in the results.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { Reaches } from '../../battle/rules';
import { SkillVo } from '../../battle/SkillVo';
import { MonsterGroupDefinition } from '../../battle/tables';
import { forgetSingles } from '../../engine/single';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { TacticalDefinition } from '../lineUp/tables';
import { RecruitDefinition } from '../recruit/tables';
import { newHero } from './HeroVo';
import { RefiningMaxDefinition, SoulDefinition, TalentDefinition, UnitDefinition, UpDefinition } from './tables';

// Definitions keep lists built from their rows, so one left over from an earlier test would answer
// with that test's rows.
beforeEach(forgetSingles);

test('a new hero has the values of its row, and those of a beginner where the row has none', () => {
  setTables({
    hero_list: [
      { id: 3, name: 'c', quality: 4, recruit_gold: 1 },
      { id: 1, name: 'a', quality: 4, def: 20, hit: 300, fury_base: 50, coefficient: 15000, recruit_gold: 1 },
      { id: 2, name: 'b', quality: 5, recruit_gold: 1, recruit_vip: 1 },
    ],
  });
  const units = UnitDefinition.instance;
  expect(newHero(1)).toMatchObject(
    { type: 1, level: 1, def: 20, mdef: 0, hitRate: 300, fury: 50, fury_base: 50, coefficient: 1.5 }, //
  );
  // Without a row 9 there is still a usable beginner, but it has no name.
  expect(newHero(9)).toMatchObject({ level: 1, stages: 0, def: 0, hp: 0 });
  expect(newHero(9).name).toBeUndefined();
  // The higher grade comes first, then the lower `heroId`: hero 2 has grade 5, while 1 and 3 tie
  // at 4. The rows stand as 3, 1, 2, so table order can't pass by chance.
  expect(units.recruitHeros0.map(({ heroId }) => heroId)).toEqual([2, 1, 3]);
  expect(units.recruitHeros1).toHaveLength(0);
  expect(units.recruitHeros2).toHaveLength(1);
});

test('a monster has the values of its model and its own row, and a group has the power of its monsters', () => {
  setTables({
    monster_model: [{ id: 7, pic: 'wolf', monster_job: 3 }],
    monster_list: [
      { id: 101, model_id: 7, level: 5, fighting: 100 },
      { id: 102, model_id: 8, fighting: 200 },
    ],
    monster_group: [{ id: 1, group_config: '[1,101];[2,102];[5,999]' }, { id: 2 }],
  });
  const units = UnitDefinition.instance;
  // `getMonster` takes the row's own `id` out as `heroId`; otherwise 101 would overwrite the
  // model's 7.
  expect(units.getMonster(101)).toMatchObject({ heroId: 101, id: 7, pic: 'wolf', monster_job: 3, level: 5, type: 0 });
  // Model 8 has no row, yet the monster's own fields must come through.
  expect(units.getMonster(102)).toMatchObject({ heroId: 102, fighting: 200 });
  expect(units.getMonsterModelByPic('wolf')!.id).toBe(7);
  // Monster 999 has no row and adds nothing, so group 1 has 100 + 200. Group 2 has no members, and
  // group 3 no row.
  expect([1, 2, 3].map((id) => MonsterGroupDefinition.instance.getVo(id).getZdl())).toEqual([300, 0, 0]);
});

test('the next soul and the next talent are found up to the last level that can have one', () => {
  setTables({
    hero_soul: [5, 25, 26].map((star_lv) => ({ star_lv, quality: 5 })),
    hero_talent: [3, 35].map((stage_level) => ({ stage_level, hero_job: 2, quality: 5 })),
  });
  const souls = [0, 4, 5, 25].map((star) => SoulDefinition.instance.getNextVo(star, 5)?.star_lv);
  // The search starts one above the given star, so 5 leads to 25. From 25 it would start at 26,
  // past the last level, and the row there stays unfound.
  expect(souls).toEqual([5, 5, 25, undefined]);
  const talents = [0, 3, 35].map((stage) => TalentDefinition.instance.getNextVo(stage, 2, 5)?.stage_level);
  expect(talents).toEqual([3, 35, undefined]);
});

test.each([
  [0, undefined, undefined],
  [39, 1, 40],
  [40, 2, 70],
  [80, 3, -1],
])('at level %i the limits of training are those of row %s, until level %s', (level, id, next) => {
  // The rows must rise by `lord_level`, because `getVo` takes the following row as the end of a
  // band. Level 39 is still in band 1, and 40 already in band 2.
  setTables({ hero_exe_max: [1, 40, 70].map((lord_level, k) => ({ id: k + 1, quality: 5, lord_level })) });
  const band = RefiningMaxDefinition.instance.getVo(5, level);
  expect(band?.id).toEqual(id);
  expect(band?.maxNextLevel).toEqual(next);
});

test('only heroes of the tavern need intimacy, and a grade without levels ends at level 200', () => {
  setTables({
    hero_recruit: [
      { type: 2, quality: 5, intimacy: 80 },
      { type: 1, quality: 5, intimacy: 9 },
    ],
    hero_level_exp: [1, 2, 3].map((level) => ({ level, quality: 5 })),
  });
  expect(RecruitDefinition.instance.getVo(5).totalIntimacy).toBe(80);
  // Grade 4 has no rows and falls back to 200. For grade 5 the last row read wins, so levels must
  // stand in rising order.
  expect([4, 5].map((quality) => UpDefinition.instance.getMaxLv(quality))).toEqual([200, 3]);
});

test('the power of a formation grows with its level', () => {
  setTables({
    fighting: [
      { effect: 'att', fighting: 2 },
      { effect: 'crt', fighting: 0.25 },
    ],
    formation: [{ id: 1, effect: '[att:100]', special_effect: '[crt:1]' }],
  });
  const formation = TacticalDefinition.instance.getVo(1);
  // At level 3 the power is 100 × 2 × 3 = 600.
  expect([0, 3].map((level) => Object.assign(formation, { level }).getZdl())).toEqual([0, 600]);
});

// An unclaimed reward of an earlier stage comes first, and the next one may lie beyond the
// player's stage.
test.each([
  [15, 10, 20],
  [15, 0, 10],
  [15, 15, 20],
  [35, 30, undefined],
])('at stage %i, after the city reward of stage %i, the next one is that of stage %s', (dungeonId, claimed, next) => {
  setTables({ wf_battle: [10, 20, 21, 30].map((id) => ({ id, city_reward: id === 21 ? '' : '[gold:-1:1]' })) });
  expect(BattleDefinition.instance.getCityRewardVo(dungeonId, claimed)?.id).toBe(next);
  expect([30, 31].map((id) => BattleDefinition.instance.getVo(id)?.id)).toEqual([30, undefined]);
});

// The first entry decides: the last two cases hold the same entries in opposite order.
test.each([
  ['', true, false],
  ['106', true, true],
  ['106;206', true, true],
  ['206;106', false, false],
])('a skill with the range %j aims at foes: %s, at all of them: %s', (act_range, toEnemy, isAll) => {
  const skill = Object.assign(new SkillVo(), { act_range });
  expect(skill.isToEnergy()).toEqual(toEnemy);
  expect(skill.isActType(Reaches.allFoes)).toEqual(isAll);
});
