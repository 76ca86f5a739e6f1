/*
 * These tests play through boss fights that are lost with one line-up and won with another by a
 * team that has not grown. The server's player is set up directly, the game restarts, and from
 * then on the steps are taps and drags in the client. A lost fight must show the hint, the hint's
 * button must lead to the line-up with its warning, and the warning must vanish once the order or
 * the heroes fit. The stage number going up by one proves the victory.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { addHero, heroes, lineUp } from '../../../server/player/heroes';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { ChooseRoleRender } from '../../widgets/heroes/ChooseRolePanel';
import { RoleData } from '../RoleData';

/**
 * Starts at a stage with a line-up of these kinds, in the order of the places. All are as strong as those of most
 * newcomers there.
 */
async function start(stage: number, level: number, company: number[], waiting: number[] = []) {
  const game = await play();
  Object.assign(game.player, { dungeonId: stage, level });
  // Empties the places first, so that a hero from the beginning who is not in `company` does not
  // stay in the line-up.
  for (const hero of lineUp(game.player)) hero.teamPos = 0;
  // The index gives the place, and 0 leaves it empty: [0, GUARD, 0, LEAD] puts GUARD on place 2
  // and LEAD on place 4.
  for (const [k, heroId] of company.entries()) {
    const known = [...heroes(game.player).values()].find((hero) => hero.heroId === heroId);
    if (known) known.teamPos = k + 1;
    else if (heroId) addHero(game.player, heroId, k + 1);
  }
  for (const heroId of waiting) addHero(game.player, heroId);
  // Runs after all heroes are added, so those who wait get the same level as those who fight.
  for (const hero of heroes(game.player).values()) Object.assign(hero, { level, stages: 1 });
  await game.restart();
  return game;
}

/**
 * Passes time in steps until the result shows, at most 200 times. It does not check the outcome
 * itself: the callers do so by looking for the text about the defeat.
 */
async function lose(game: Game): Promise<string[]> {
  await game.tap('挑战首领');
  for (let k = 0; k < 200 && !game.findAll(WarResult).length; k++) await game.pass(1000);
  return game.texts();
}

/**
 * Expects the line-up window to be open, as it first taps the back button. The callers check the
 * victory.
 */
async function win(game: Game): Promise<void> {
  await game.tap('backBtn');
  await game.tap('挑战首领');
  await leaveFight(game);
}

const [LEAD, GUARD, SMITH, ARCHER, HEALER, SAGE, SCHOLAR] = [1, 1004, 1001, 1026, 1052, 1040, 1025];

/** A tap here closes the message about a change. */
const BESIDE = { x: 320, y: 40 };

// Each move drags from one place to another. At stage 15, places 1 to 4 are taken; moving 1 to 5
// and 2 to 6 leaves only place 3 filled in the front row. At stage 25, places 4 and 5 go to the
// gaps at 1 and 3, which completes the row. For stages 50 and 70, `warning` is part of the clue,
// not of the advice, because one defeat is fewer than `DEFEATS_TO_ANSWER`.
test.each([
  {
    stage: 15,
    level: 15,
    company: [LEAD, SMITH, GUARD, ARCHER],
    lost: '扫街大爷一扫，站前排的全倒！',
    warning: '只留一人',
    moves: [
      ['dragUnit1', 'dragUnit5'],
      ['dragUnit2', 'dragUnit6'],
    ],
  },
  {
    stage: 25,
    level: 30,
    company: [0, GUARD, 0, LEAD, SMITH, ARCHER, HEALER],
    lost: '隔山大叔隔空一拳，站后排的全倒！',
    warning: '前排站满',
    moves: [
      ['dragUnit4', 'dragUnit1'],
      ['dragUnit5', 'dragUnit3'],
    ],
  },
  {
    stage: 50,
    level: 60,
    company: [LEAD, GUARD, SMITH, ARCHER, HEALER, SAGE],
    lost: '竹溪村长眼里只有主公，站在前排就追着砍！',
    warning: '只砍前排的主公',
    moves: [['dragUnit1', 'dragUnit7']],
  },
  {
    stage: 70,
    level: 80,
    company: [LEAD, GUARD, SMITH, ARCHER, HEALER, SAGE],
    lost: '扫山大爷最爱撞人墙，前排站满三个就全倒！',
    warning: '最爱撞一整排人',
    moves: [['dragUnit1', 'dragUnit7']],
  },
])('after the hint "$lost", the player is led to the line-up, and wins in another order', async (riddle) => {
  const { stage, level, company, lost, warning, moves } = riddle;
  const game = await start(stage, level, company);
  expect(await lose(game)).toContain(lost);
  await game.tap('前往');
  await game.pass(1500);
  expect(game.texts().join('')).toContain(warning);
  for (const [from, to] of moves) await game.drag(from, to);
  await game.pass(400);
  expect(game.texts().join('')).not.toContain(warning);
  await win(game);
  expect(RoleData.instance.dungeonId).toBe(stage + 1);
});

test.each([
  {
    stage: 30,
    level: 50,
    company: [GUARD, LEAD, 0, SMITH, ARCHER],
    waiting: [HEALER, SAGE],
    lost: '铁布衫刀枪不入，只有法术伤得了他！',
    warning: '会法术的',
    changes: [1001, ARCHER],
  },
  {
    stage: 35,
    level: 57,
    company: [GUARD, SAGE, 0, SCHOLAR, HEALER, SMITH],
    waiting: [LEAD, ARCHER],
    lost: '黑锅大娘用锅接住了法术，刀枪她可接不住！',
    warning: '最多两名',
    changes: [SAGE, SCHOLAR],
  },
])('after the hint "$lost", the player is led to the line-up, and wins with other heroes', async (riddle) => {
  const { stage, level, company, waiting, lost, warning, changes } = riddle;
  const game = await start(stage, level, company, waiting);
  expect(await lose(game)).toContain(lost);
  await game.tap('前往');
  await game.pass(1500);
  expect(game.texts().join('')).toContain(warning);
  for (const heroId of changes) {
    // Looks the place up by hero, as the buttons are named after places: ARCHER at stage 30 stands
    // on place 5, so `dragUnit5` is tapped.
    const { teamPos } = lineUp(game.player).find((hero) => hero.heroId === heroId)!;
    await game.tap(`dragUnit${teamPos}`);
    await game.pass(800);
    // Heroes who help against the foe come before stronger ones.
    await game.tap(game.findAll(ChooseRoleRender)[0].btn);
    await game.pass(3000);
    await game.tap(BESIDE);
    await game.pass(800);
  }
  expect(game.texts().join('')).not.toContain(warning);
  await win(game);
  expect(RoleData.instance.dungeonId).toBe(stage + 1);
});

test('a foe who carries gold loses it to the winner', async () => {
  const game = await start(55, 200, [LEAD, GUARD, SMITH, ARCHER, HEALER, SAGE]);
  // Read after the set-up and before the fight, so the exact difference of 100 comes from what
  // happens in between.
  const gold = held(game.player, 'gold');
  await game.tap('挑战首领');
  await leaveFight(game);
  expect(held(game.player, 'gold')).toBe(gold + 100);
});
