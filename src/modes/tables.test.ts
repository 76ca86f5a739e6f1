/*
 * Checks how the definitions of several modes turn config rows into ordered lists and lookups. A
 * test puts small tables in place with `setTables` and then reads them through a definition's
 * `instance`. Many rows are out of order or repeat a key, so sorting and the choice between
 * duplicates show in the result.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../test/tables';
import { logValue } from '../config/formats/logValues';
import { setFeatures } from '../core/feature';
import { forgetSingles } from '../engine/single';
import { BoatDefinition } from './boats/tables';
import { BossData } from './bosses/BossData';
import { bosses } from './bosses/feature';
import { CopyDefinition, CopyGloryDefinition } from './expedition/tables';
import { HdYaoyAddDefinition } from './garden/tables';
import { GgzjBattleDefinition } from './gauntlet/tables';
import { MiJingDefinition } from './realm/tables';
import { TowerLordDefinition } from './tower/tables';
import { YewaiDefinition, YewaiShLDefinition } from './wilds/tables';

// Definitions are singles and can hold lists derived from their rows. Without this, a test could
// still see the rows of the one before.
beforeEach(forgetSingles);

test('bosses and their rewards are listed in the order of their rows', () => {
  setTables({ boss_single: [{ id: 5, time: 2 }, { id: 1 }], boss_reward: [{ id: 9 }, { id: 3 }] });
  const { bossList0, bossList3 } = BossData.instance;
  expect([bossList0, bossList3].map((list) => list.map(({ id }) => id))).toEqual([
    [5, 1],
    [9, 3],
  ]);
  expect(bossList0[0]).toMatchObject({ time: 2, num: undefined, bosstype: 0 });
});

// The entry that starts with 5 is the boss, so `[5,301]` gives 301. A group without such an entry
// gives 0.
test.each([
  ['[1,300];[5,301];[7,302]', 301],
  ['[1,300];[7,302]', 0],
  ['', 0],
  [undefined, 0],
])('the boss of the group %j is %d', (group, boss) => {
  expect(BossData.instance.getBossID1(group)).toBe(boss);
});

test('a line of a log names a boss in the open', () => {
  setFeatures([bosses]);
  setTables({
    boss_people: [{ id: 2, monster_group: 7 }],
    monster_group: [{ id: 7, group_config: '[1,70];[5,71]' }],
    monster_list: [70, 71].map((id) => ({ id, model_id: id })),
    monster_model: [{ id: 71, name: '笋霸' }],
  });
  // Boss 2 has group 7, whose entry for 5 is monster 71, and model 71 has the name. Model 70 has
  // no row, so picking the wrong monster would fail here.
  expect(logValue('13', '2')).toBe('笋霸');
});

test('dungeons go on by stage, and expeditions by chapter', () => {
  setTables({
    stage_daily: [
      { id: 1, type: 1, stage: 1 },
      { id: 2, type: 2, stage: 2 },
      { id: 3, type: 1, stage: 2 },
    ],
    stage_expedition: [
      { id: 15, stage: 2, stage_name: 'b', reward: 'z' },
      { id: 1, stage: 1, stage_name: 'a', open_level: 9 },
      { id: 11, stage: 2, stage_name: 'b', reward: 'x', open_level: 30 },
      { id: 12, stage: 2, stage_name: 'b', reward: 'y' },
    ],
  });
  // Row 2 has stage 2 as well, but it is of type 2, so row 3 follows stage 1. Nothing follows the
  // last stage of a type.
  expect([1, 2].map((stage) => CopyDefinition.instance.getNextVo(1, stage)?.id)).toEqual([3, undefined]);
  const expedition = CopyGloryDefinition.instance;
  expect(expedition.chapterList).toEqual([
    { idx: 2, txt: 'b' },
    { idx: 1, txt: 'a' },
  ]);
  expect(expedition.getChapterRewards(2)).toEqual(['x', 'y', 'z'].map((reward, k) => ({ idx: k + 1, reward })));
  // Chapter 2 gets its limit from row 11, the only one of its rows with an `open_level`. Chapter 3
  // has no rows, which gives 0.
  expect([1, 2, 3].map((chapter) => expedition.getLimit(chapter))).toEqual([9, 30, 0]);
});

test('the gauntlet lists fights by chapter and stage', () => {
  setTables({
    ggzj_battle: [1, 1, 2, 1].map((stage, k) => ({ id: 20 + k, chapter: k ? 3 : 2, stage })),
  });
  const gauntlet = GgzjBattleDefinition.instance;
  // Rows 21 and 23 are both stage 1 of chapter 3. With `true`, a stage keeps only its first row,
  // so 23 drops out.
  const lists = [gauntlet.getType(3), gauntlet.getType(3, true), gauntlet.getType1(3, 1), gauntlet.getType2()];
  expect(lists.map((list) => list.map(({ id }) => id))).toEqual([
    [21, 22, 23],
    [21, 22],
    [21, 23],
    [20, 21, 22, 23],
  ]);
});

test('if there are several rows for a stage of the realm, the first is listed and the last one counts', () => {
  setTables({
    secret_main: [
      { id: 9, stage: 2 },
      { id: 5, stage: 2 },
      { id: 6, stage: 1 },
    ],
  });
  const realm = MiJingDefinition.instance;
  // First and last go by id, not by place in the table: row 9 stands before row 5, yet 5 is listed
  // and 9 counts.
  expect(realm.getListVo().map(({ id }) => id)).toEqual([6, 5]);
  expect(realm.getVo1(2).id).toBe(9);
  // A stage without a row still gives an object, so reading `id` doesn't throw.
  expect(realm.getVo1(3).id).toBeUndefined();
});

test('seats of the tower are listed from the highest one, and are free at first', () => {
  setTables({ stage_tower_lord: [5, 15, 10].map((need_level) => ({ need_level })) });
  const seats = TowerLordDefinition.instance.getList();
  expect(seats.map(({ need_level, occupyLevel }) => [need_level, occupyLevel])).toEqual([
    [15, 0],
    [10, 0],
    [5, 0],
  ]);
});

test('a level of boats or mines needs what its first kind needs', () => {
  setTables({
    wf_caochuan: [
      { id: 6, level_escort: 2, level_lord: '50;1' },
      { id: 5, level_escort: 2, level_lord: '40;1' },
    ],
    wf_yewai: [{ id: 5, level_mine: 2, level_lord: '30' }],
  });
  // The lowest id decides, so row 5 wins over row 6 although it comes second.
  const needs = [BoatDefinition.instance, YewaiDefinition.instance].map((table) =>
    [2, 3].map((level) => table.getShopBuyType(level)),
  );
  expect(needs).toEqual([
    ['40;1', undefined],
    ['30', undefined],
  ]);
  expect(BoatDefinition.instance.getVo(6).type).toBe(6);
});

test('the gifts of the garden’s feast are listed by level, and beasts by their hunting ground', () => {
  setTables({
    hd_play_food: [
      { id: 1, level: 3 },
      { id: 2, level: 3 },
      { id: 3, level: 1 },
    ],
    wf_shoulie: [2, 1, 2].map((map_id, k) => ({ id: 9 - k, map_id })),
  });
  // Of the two rows for level 3, the one with the higher id is listed.
  expect(HdYaoyAddDefinition.instance.getList().map(({ id }) => id)).toEqual([3, 2]);
  const beasts = YewaiShLDefinition.instance;
  expect([beasts.getType(2), beasts.getType(3), beasts.getType2()].map((list) => list.map(({ id }) => id))).toEqual([
    [7, 9],
    [],
    [7, 8, 9],
  ]);
});
