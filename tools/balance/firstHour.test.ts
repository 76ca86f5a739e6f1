import { expect, test } from 'vitest';
import { Fight } from '../../server/battle/fight';
import { monsters, scaled } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import { seeded } from '../../server/core/seeded';
import { rows } from '../../server/core/tables';
import type { TaskVo } from '../../src/activity/targets/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import { beats, guarded } from './fight';
import { Walker } from './walker';
import { free } from './walks';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');
const road = rows<RowOf<typeof TaskVo>>('guide_task').all.filter(({ target }) => target === 25);

/** Times in steps of five minutes, as idle time counts them. */
const [MINUTE, WIN, QUICK] = [0.2, 3, 12];
/** The knapsack that every player gets, and the stage behind which an hour of idle time can be had at once. */
const [KNAPSACK, QUICK_AT] = ['[item:117:1]', 7];
/** Whom the first free draw brings, or somebody as good. */
const GUEST = '[hero:1020:1]';
/** Where a line-up is swept away that stands in a row, and how much stronger it wins all the same. */
const [SWEPT, GROWN] = [15, 1.35];

/**
 * Wins a stage a minute, claims the tasks of the road and puts everything to use, for an hour: tells what each stage met. The
 * company is there from the start.
 */
function firstHour(meet: (walker: Walker, stage: RowOf<typeof BattleVo>) => void, company?: string): void {
  const walker = new Walker(free);
  walker.receive(KNAPSACK);
  walker.receive(company);
  for (let minute = 1; minute <= 60; minute++) {
    const stage = stages.find(walker.stage)!;
    const { id, offline_reward, gk_reward, city_reward } = stage;
    walker.receive(offline_reward, MINUTE + (id === QUICK_AT ? QUICK : 0));
    walker.prepare();
    meet(walker, stage);
    walker.receive(offline_reward, WIN);
    for (const reward of [gk_reward, city_reward]) walker.receive(reward);
    for (const { value, reward } of road) if (value === id) walker.receive(reward);
    walker.stage++;
  }
}

test('a player who plays on finds no closed door for an hour', () => {
  const doors: string[] = [];
  firstHour((walker, { id, monster_id, player_level }) => {
    if (walker.level < player_level!) doors.push(`stage ${id} asks for level ${player_level}`);
    else if (id === SWEPT ? !beats(walker, monster_id!, { side: guarded(walker.side) }) : !beats(walker, monster_id!))
      doors.push(`stage ${id} is too strong`);
  }, GUEST);
  expect(doors).toEqual([]);
});

/** The share of forty fights that the team wins. */
function luckOf(team: Side, group: number): number {
  const fights = Array.from({ length: 40 }, (_, seed) => new Fight(team, monsters(group), seeded(seed)));
  return fights.filter((fight) => fight.finish()).length / fights.length;
}

test('three fights of the first town are lost without growth since ten stages, and won with it', () => {
  const sides: Side[] = [];
  const wins: Record<number, number[]> = {};
  firstHour(({ side }, { id, monster_id }) => {
    sides[id!] = side;
    if ([20, 30, 40].includes(id!)) wins[id!] = [side, sides[id! - 10]].map((team) => luckOf(team, monster_id!));
  });
  for (const [grown, idle] of Object.values(wins)) {
    expect(grown).toBeGreaterThan(0.85);
    expect(idle).toBeLessThan(0.15);
  }
});

test('who sweeps away a row is beaten by the same heroes in another order, or when they have grown', () => {
  firstHour(({ side }, { id, monster_id }) => {
    if (id !== SWEPT) return;
    expect(luckOf(side, monster_id!)).toBeLessThan(0.15);
    expect(luckOf(guarded(side), monster_id!)).toBeGreaterThan(0.85);
    expect(luckOf(scaled(side, GROWN), monster_id!)).toBeGreaterThan(0.85);
  }, GUEST);
});
