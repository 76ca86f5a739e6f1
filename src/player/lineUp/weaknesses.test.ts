import { expect, test } from 'vitest';
import { daringOf } from '../../../server/mainscene/lostStage';
import { play } from '../../../test/game';
import { SCENE_ID_MAIN } from '../../core/constants';
import { MainScenePanel } from '../../mainscene/MainScenePanel';
import { RoleData } from '../RoleData';

/** Stages whose leaders have another weakness each, who asks for what, and how a player of the second week answers. */
test.each([
  [620, '带三名会法术的', [['dragUnit11', 'dragUnit6']]],
  [630, '前排只留两人', [['dragUnit1', 'dragUnit7']]],
  [700, '主公站后排', [['dragUnit2', 'dragUnit6']]],
  [650, '会法术的最多一名', [['dragUnit4', 'dragUnit8']]],
])(
  'at stage %i the main screen says %s, and foes are weaker once the line-up does it',
  async (stage, advice, moves) => {
    const game = await play({ account: 'day14' });
    game.player.dungeonId = stage;
    await game.restart();
    await game.pass(1500);
    const { gapGroup, gapLb } = game.find(MainScenePanel);
    expect([gapGroup.visible, gapLb.text, daringOf(game.player)]).toEqual([true, advice, 1.25]);
    await game.tap('btn5');
    await game.pass(1500);
    for (const [from, to] of moves) await game.drag(from, to);
    await game.pass(400);
    expect(game.texts()).toContain('对了，这下占上风，再去挑战！');
    expect(daringOf(game.player)).toBe(1);
    await game.open(SCENE_ID_MAIN);
    expect(gapGroup.visible).toBe(false);
  },
);

test('who has lost is led to the formation that helps, and hears no more of it once that is in use', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = 680;
  await game.restart();
  RoleData.instance.enough = 1e8;
  await game.pass(2500);
  await game.tap('换上惊雷阵');
  await game.pass(1500);
  await game.tap('启用');
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  expect(game.texts()).not.toContain('换上惊雷阵');
});

test('who has lost is led to the order of beasts, and hears no more of it once that is right', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = 640;
  await game.restart();
  RoleData.instance.enough = 1e8;
  await game.pass(2500);
  await game.tap('让焰雀打头阵');
  await game.pass(1500);
  await game.tap('顺序');
  for (const place of ['turn2', 'turn0']) await game.tap(place);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  expect(game.texts()).not.toContain('让焰雀打头阵');
});
