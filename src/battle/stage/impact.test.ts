/*
 * Gives hits directly to a fighter built for the test and watches his figure, which is thrown and
 * lit up for a moment. The three parts share that one fighter, so each must end with the figure at
 * rest before the next begins.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { Hits } from '../records';
import { WarData } from '../WarData';
import { HurtVo } from '../WarReportVo';
import { WarUnit } from './WarUnit';

test('a blow throws its victim back for a moment, and does not affect the next fighter with that figure', async () => {
  const game = await play({ account: 'veteran' });
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(300);
  const unit = new WarUnit();
  // Borrows a real foe's data for a valid figure, but under a number of its own, with 100 health.
  const vo = { ...game.findAll(WarUnit).find(({ vo }) => vo?.camp === 1)!.vo!, fid: 999, curHp: 100, maxHp: 100 };
  unit.setData(vo as never);
  const figure = unit.children.find((child) => child instanceof MovieClip)!;
  // The sign of the shift tells the direction without fixing the distance, and the filter count
  // shows whether the figure is lit.
  const state = () => [Math.sign(Math.round(figure.x)), figure.filters?.length ?? 0];
  const hit = (more: object) =>
    new HurtVo({ fid: 999, releaseFid: 1, hurt: -10, curHp: 90, type: Hits.plain, ...more } as never);

  unit.takeHit(Object.assign(hit({}), { hit_eff: 'shouji' }));
  // At 50 ms the light, which lasts 55, is still on, and the throw, which takes 70 out and 230
  // back, is under way.
  await game.pass(50);
  // The other side looks to the left, and flies to the right.
  expect(state()).toEqual([1, 1]);
  await game.pass(500);
  expect(state()).toEqual([0, 0]);

  // Poison hurts without a blow.
  unit.takeHit(hit({ type: Hits.poisoned }));
  await game.pass(50);
  expect(state()).toEqual([0, 0]);

  unit.takeHit(Object.assign(hit({}), { hit_eff: 'shouji' }));
  await game.pass(50);
  // New data arrives in the middle of the throw. No time passes before the check, so `setData`
  // itself must settle the figure.
  unit.setData({ ...vo } as never);
  expect(state()).toEqual([0, 0]);
});
