import { expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { GuidePanel2 } from '../../mainscene/tutorial/GuidePanel2';
import { RoleData } from '../../player/RoleData';
import { WarData } from '../WarData';
import { hiddenPart } from './room';
import { WarUnit } from './WarUnit';

/** Others may hide this part of a face or a bar. */
const LITTLE_SHARE = 0.12;

/** The figures whose face or bars are hidden. */
function hidden(game: Game): string[] {
  const standing = game.findAll(WarUnit).map((unit) => ({ x: unit.x, y: unit.y, shape: unit.shape, unit }));
  expect(standing.length).toBeGreaterThan(3);
  return standing.flatMap((one) =>
    one.shape.seen.flatMap((_, k) => (hiddenPart(one, standing, k) > LITTLE_SHARE ? `${one.unit.vo!.pic} ${k}` : [])),
  );
}

test.each([
  ['newcomer', 3, 1136],
  ['day7', 30, 1336],
  ['day30', 300, 1136],
  ['day30', 310, 1336],
  ['veteran', 720, 1136],
  ['veteran', 1100, 1336],
])('no face and no health bar is hidden on the main screen of %s and at stage %i', async (account, stage, height) => {
  const game = await play({ account, height });
  await game.pass(2000);
  expect(hidden(game)).toEqual([]);

  game.player.dungeonId = RoleData.instance.dungeonId = stage;
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(2500);
  while (game.findAll(GuidePanel2).length) await game.tap('content');
  await game.pass(500);
  expect(hidden(game)).toEqual([]);
});
