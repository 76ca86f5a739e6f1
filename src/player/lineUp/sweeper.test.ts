/*
 * One story from defeat to victory at a single stage: two heroes are dragged out of the front row,
 * and the same fight is then won at the same level. It looks both at the texts of the client and
 * at the places that the server keeps.
 */
import { expect, test } from 'vitest';
import { addHero, heroes, lineUp } from '../../../server/player/heroes';
import { leaveFight } from '../../../test/fights';
import { play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { RoleData } from '../RoleData';

/** Where somebody sweeps away whoever stands in a row, an archer, and how far newcomers have grown by then. */
const [SWEPT, ARCHER, LEVEL] = [15, 1026, 11];

test('who was swept away in a row is told so, led to the line-up, and wins with one in front', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: SWEPT, level: LEVEL });
  addHero(game.player, ARCHER, 4);
  for (const hero of heroes(game.player).values()) Object.assign(hero, { level: LEVEL, stages: 1 });
  await game.restart();
  await game.tap('挑战首领');
  for (let k = 0; k < 200 && !game.findAll(WarResult).length; k++) await game.pass(1000);
  expect(game.texts()).toContain('扫街大爷一扫，站前排的全倒！');
  await game.tap('前往');
  await game.pass(1500);
  expect(game.texts().join('')).toContain('只留一人');
  // Taken before the drags. The later check reads `teamPos` from these same objects, so it passes
  // only if the drags have reached the server's player.
  const [first, second] = lineUp(game.player);
  await game.drag('dragUnit1', 'dragUnit5');
  await game.drag('dragUnit2', 'dragUnit6');
  await game.pass(400);
  expect([first.teamPos, second.teamPos]).toEqual([5, 6]);
  expect(game.texts().join('')).not.toContain('只留一人');
  await game.tap('backBtn');
  await game.tap('挑战首领');
  await leaveFight(game);
  expect(RoleData.instance.dungeonId).toBe(SWEPT + 1);
});
