/*
 * Checks the tables of several modes against each other: foes that exist, rising power, whole
 * chapters and links between points. `setRealTables` has to run first, as the tests read rows
 * through the definitions' instances. Only the first test also goes through the raw tables.
 */
import { beforeAll, expect, test } from 'vitest';
import { MonsterGroupDefinition } from '../../src/battle/tables';
import { BossData } from '../../src/modes/bosses/BossData';
import { GgzjBattleDefinition } from '../../src/modes/gauntlet/tables';
import { MiJingPosDefinition } from '../../src/modes/realm/tables';
import { TowerDefinition } from '../../src/modes/tower/tables';
import { UnitDefinition } from '../../src/player/hero/tables';
import { setRealTables } from '../../test/tables';
import { readTables } from '../data/tables';

beforeAll(setRealTables);

const groupOf = (id: number | string) => MonsterGroupDefinition.instance.getVo(id);
const BOSS = 3;

test('every foe that a mode names exists', async () => {
  const tables = await readTables();
  // Rows without a `monster_group` give undefined here, and the filter below skips them.
  const named = tables.flatMap(({ table, rows }) => rows.map((row) => [table, row.monster_group] as const));
  // The negated comparison also catches a power of NaN, which `<= 0` would let pass.
  const missing = named.filter(([, group]) => group && !(groupOf(group).getZdl() > 0));
  expect(missing).toEqual([]);
});

test('floors of the tower and fights of the gauntlet have a boss, and grow harder', () => {
  for (const fights of [TowerDefinition.instance.rows, GgzjBattleDefinition.instance.rows]) {
    const groups = fights.map(({ monster_group }) => groupOf(monster_group));
    const bosses = groups.map(({ group_config }) =>
      UnitDefinition.instance.getMonster(BossData.instance.getBossID1(group_config)),
    );
    expect(bosses.filter(({ monster_job }) => !(monster_job >= BOSS))).toEqual([]);
    const powers = groups.map((group) => group.getZdl());
    // Sorting a copy keeps the table's order for the comparison. Equal neighbours pass, a drop in
    // power doesn't.
    expect(powers).toEqual([...powers].sort((a, b) => a - b));
  }
});

test('the gauntlet has chapters of thirty fights in equal stages', () => {
  const gauntlet = GgzjBattleDefinition.instance;
  // This one length is the measure for the stages of all twelve chapters.
  const size = gauntlet.getType1(1, 1).length;
  for (let chapter = 1; chapter <= 12; chapter++) {
    const fights = gauntlet.getType(chapter);
    // Ids run on across chapters, so chapter 2 must hold 31 to 60 in order.
    expect(fights.map(({ id }) => id)).toEqual(fights.map((_, k) => (chapter - 1) * 30 + k + 1));
    expect(fights.map(({ stage }) => stage)).toEqual(fights.map((_, k) => Math.floor(k / size) + 1));
    expect(fights).toHaveLength(30);
  }
});

test('in the secret realm every point can be reached, and every way can be walked back', () => {
  const points = MiJingPosDefinition.instance;
  const linksOf = (id: number) => points.getVo(id).point_link.split(';').map(Number);
  // Points form blocks of sixty, which start at 1, 61, 121 and so on.
  for (let first = 1; first <= points.rows.length; first += 60) {
    const reached = new Set([first]);
    // A Set's loop also visits members added while it runs, so this follows links until no new
    // point turns up.
    for (const id of reached) for (const next of linksOf(id)) reached.add(next);
    // Exactly 60, so a link into another block fails as well as an unreachable point.
    expect(reached.size).toBe(60);
    expect([...reached].every((id) => linksOf(id).every((next) => linksOf(next).includes(id)))).toBe(true);
    expect(points.getVo(first + 59).type_id).toBe(13);
  }
});
