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

test.each([
  [680, '换上惊雷阵', '启用'],
  [640, '让焰雀打头阵', '顺序'],
])('who has lost at stage %i is led to where it can be mended: %s', async (stage, advice, button) => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stage;
  await game.restart();
  RoleData.instance.enough = 1e8;
  await game.pass(2500);
  await game.tap(advice);
  await game.pass(2500);
  expect(game.texts()).toContain(button);
});
