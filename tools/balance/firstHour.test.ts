import { expect, test } from 'vitest';
import { WIN_STEPS } from '../../content/tables/campaign';
import { Fight } from '../../server/battle/fight';
import { monsters, scaled } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import { seeded } from '../../server/core/seeded';
import { rows } from '../../server/core/tables';
import type { TaskVo } from '../../src/activity/targets/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import type { SingleBossVo } from '../../src/modes/bosses/tables';
import { some } from '../../test/goods';
import { beats } from './fight';
import { Walker } from './walker';
import { free } from './walks';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');
const singleBosses = rows<RowOf<typeof SingleBossVo>>('boss_single');
/** The stage before which players meet the first boss. */
const FIRST_BOSS_AT = 21;
const road = rows<RowOf<typeof TaskVo>>('guide_task').all.filter(({ target }) => target === 25);

/** Idle rewards are paid every five minutes. These are the payments of a minute and of an hour. */
const MINUTE_STEPS = 1 / 5;
const HOUR_STEPS = 12;
/** The stage that opens quick idle rewards: an hour of them at once. */
const QUICK_AT = 7;
/** The present that every player gets at the start. */
const KNAPSACK = some({ knapsack: 1 });
/** The hero from the first free draw, or one who is as good. */
const GUEST = '[hero:1020:1]';
/** How much stronger new players are, at least, if they have used everything that they were given so far. */
const GIFTED = 1.2;
/**
 * Plays for an hour, one stage a minute. The player claims all tasks on the way and uses everything. Calls `meet`
 * before each stage. The heroes in `company` are there from the start.
 */
function firstHour(meet: (walker: Walker, stage: RowOf<typeof BattleVo>) => void, company?: string): void {
  const walker = new Walker(free);
  walker.receive(KNAPSACK);
  walker.receive(company);
  for (let minute = 1; minute <= 60; minute++) {
    const stage = stages.find(walker.stage)!;
    const { id, offline_reward, gk_reward, city_reward } = stage;
    walker.receive(offline_reward, MINUTE_STEPS + (id === QUICK_AT ? HOUR_STEPS : 0));
    walker.prepare();
    meet(walker, stage);
    walker.receive(offline_reward, WIN_STEPS);
    for (const reward of [gk_reward, city_reward]) walker.receive(reward);
    for (const { value, reward } of road) if (value === id) walker.receive(reward);
    walker.stage++;
  }
}

test('no stage of the first hour is too strong for a new player', () => {
  const doors: string[] = [];
  firstHour((walker, { id, monster_id, player_level }) => {
    if (walker.level < player_level!) doors.push(`stage ${id} asks for level ${player_level}`);
    else if (!beats(walker, monster_id!)) doors.push(`stage ${id} is too strong`);
  }, GUEST);
  expect(doors).toEqual([]);
});

/** The share of forty fights that the team wins. */
function luckOf(team: Side, group: number): number {
  const fights = Array.from({ length: 40 }, (_, seed) => new Fight(team, monsters(group), seeded(seed)));
  return fights.filter((fight) => fight.finish()).length / fights.length;
}

test('stages 20 and 40 beat a team that has not grown for ten stages, and fall to one that has', () => {
  const sides: Side[] = [];
  const wins: Record<number, number[]> = {};
  firstHour(({ side }, { id, monster_id }) => {
    sides[id!] = side;
    const teams = [scaled(side, GIFTED), sides[id! - 10]];
    if ([20, 40].includes(id!)) wins[id!] = teams.map((team) => luckOf(team, monster_id!));
  }, GUEST);
  for (const [grown, idle] of Object.values(wins)) {
    expect(grown).toBeGreaterThan(0.85);
    expect(idle).toBeLessThan(0.15);
  }
});

test('the first boss holds out for about ten seconds, and falls', () => {
  const fights: Fight[] = [];
  firstHour(({ side }, { id }) => {
    if (id !== FIRST_BOSS_AT) return;
    for (let seed = 0; seed < 20; seed++) {
      const fight = new Fight(scaled(side, GIFTED), monsters(singleBosses.find(1)!.monster_group!), seeded(seed));
      fight.finish();
      fights.push(fight);
    }
  }, GUEST);
  expect(fights.filter(({ won }) => won)).toHaveLength(20);
  expect(Math.min(...fights.map(({ ms }) => ms))).toBeGreaterThan(9000);
});
