/*
 * Checks where fighters stand once they have been spread out. The first test measures, for several
 * accounts, stages and screen heights, how much of each face and bar is covered by others. The
 * second holds back the heroes' figures while the game starts, and requires the same places as in
 * an undisturbed start once they arrive.
 */
import { expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { resources } from '../../engine/resources';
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
  // With nobody on the field the list of hidden parts would be empty too, and the test would pass
  // without checking anything.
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
  // The talk has to be tapped away first, because a stage's leader may join only after it, and his
  // arrival must not hide anyone either.
  while (game.findAll(GuidePanel2).length) await game.tap('content');
  await game.pass(500);
  expect(hidden(game)).toEqual([]);
});

test('heroes on the main screen have the same places if their pictures are decoded late', async () => {
  const placesOf = (game: Game) =>
    game.findAll(WarUnit).flatMap(({ vo, x, y }) => (vo!.camp ? [] : `${vo!.fid}: ${x}, ${y}`));
  const usual = placesOf(await play({ account: 'veteran' }));

  const { isLoaded, loadUntilThere } = resources;
  const isFigure = (key: string) => /^hero\d+_tex_json$/.test(key);
  let wake = () => {};
  const awake = new Promise<void>((done) => {
    wake = done;
  });
  const asleep = vi
    .spyOn(resources, 'isLoaded')
    .mockImplementation((key) => !isFigure(key) && isLoaded.call(resources, key));
  const loading = vi.spyOn(resources, 'loadUntilThere').mockImplementation(async (key) => {
    if (isFigure(key)) await awake;
    return loadUntilThere.call(resources, key);
  });
  const game = await play({ account: 'veteran' });
  // Proves that the delay has an effect. If the places were already the usual ones, the last check
  // would mean nothing.
  expect(placesOf(game)).not.toEqual(usual);
  // Comes before `wake`, so that whoever continues after the wait is told truthfully that the
  // figures are loaded.
  asleep.mockRestore();
  wake();
  await game.pass(100);
  loading.mockRestore();
  expect(placesOf(game)).toEqual(usual);
});
