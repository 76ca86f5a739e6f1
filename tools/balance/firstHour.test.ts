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
import { weaknessOf } from '../../src/player/lineUp/rules';
import { some } from '../../test/goods';
import { BLADES, beats, CASTERS, forward, guarded, replaced } from './fight';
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
/** The share of the usual power that players have who haven't grown for some stages. */
const UNGROWN = 0.8;
interface Riddle {
  /** Two line-ups with the same heroes: one that loses, and one that wins. */
  lost: (side: Side) => Side;
  won: (side: Side) => Side;
  /** How much stronger the losing line-up has to become to win all the same. */
  grown: number;
}
/** Stages that need another line-up. */
const riddles: Record<number, Riddle> = {
  15: { lost: (side) => side, won: guarded, grown: 1.5 },
  25: { lost: guarded, won: forward, grown: 1.6 },
  30: { lost: (side) => replaced(side, BLADES), won: (side) => replaced(side, CASTERS), grown: 2.4 },
  35: { lost: (side) => replaced(side, CASTERS), won: (side) => replaced(side, BLADES), grown: 2.4 },
};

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

test('apart from foes that need another line-up, no stage of the first hour is too strong for a new player', () => {
  const doors: string[] = [];
  firstHour((walker, { id, monster_id, player_level }) => {
    if (walker.level < player_level!) doors.push(`stage ${id} asks for level ${player_level}`);
    else if (!(id! in riddles) && !beats(walker, monster_id!)) doors.push(`stage ${id} is too strong`);
  }, GUEST);
  expect(doors).toEqual([]);
});

/** The share of forty fights that the team wins. `size` makes the foes stronger. */
function luckOf(team: Side, group: number, size = 1): number {
  const fights = Array.from({ length: 40 }, (_, seed) => new Fight(team, monsters(group, { size }), seeded(seed)));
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

test('stages 15, 25, 30 and 35 beat the usual line-up, and fall to a weaker one that suits them', () => {
  const seen: Record<number, boolean[]> = {};
  firstHour(({ side }, { id, monster_id, weakness }) => {
    const riddle = riddles[id!];
    if (!riddle) return;
    const { lost, won, grown } = riddle;
    const [, , daring] = weaknessOf(weakness!)!;
    const luck = (power: number) => luckOf(scaled(lost(side), power), monster_id!, daring);
    seen[id!] = [luck(1) < 0.25, luckOf(scaled(won(side), UNGROWN), monster_id!) > 0.8, luck(grown) > 0.8];
  }, GUEST);
  const all = [true, true, true];
  expect(seen).toEqual({ 15: all, 25: all, 30: all, 35: all });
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
