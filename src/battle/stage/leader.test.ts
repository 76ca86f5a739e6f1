/*
 * Follows the foes' leader from his late entrance to his fall, in a real stage with a talk before
 * the fight. The second test repeats only the fall, with long frames. Both use `fell`, which deals
 * a deadly blow directly and doesn't wait for a battle record.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { GuidePanel2 } from '../../mainscene/tutorial/GuidePanel2';
import { RoleData } from '../../player/RoleData';
import { Hits } from '../records';
import { WarData } from '../WarData';
import { HurtVo } from '../WarReportVo';
import { hiddenPart } from './room';
import { WarUnit } from './WarUnit';

/** A stage at which a leader and four others fight, after a talk. */
const STAGE = 720;

test('the leader of the foes comes last, is hidden by nobody, and takes longer to fall', async () => {
  const game = await play({ account: 'veteran' });
  game.player.dungeonId = RoleData.instance.dungeonId = STAGE;
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  const standing = () => game.findAll(WarUnit).filter(({ vo }) => vo?.camp === 1);
  await game.pass(2500);
  // Checks two things at once: exactly four foes stand during the talk, and none of them leads.
  expect(standing().map(({ leads }) => leads)).toEqual(Array(4).fill(false));
  while (game.findAll(GuidePanel2).length) await game.tap('content');
  // The dive takes 330 ms, so it is over by now and the pivot is back at 0.
  await game.pass(500);
  const foes = standing();
  const leader = foes.find(({ leads }) => leads)!;
  expect(leader.vo!.fid).toBe(WarData.instance.bossVo!.fid);
  expect(leader.pivot.y).toBe(0);
  const places = foes.map(({ x, y, shape }) => ({ x, y, shape }));
  expect(hiddenPart(places[foes.indexOf(leader)], places)).toBe(0);

  fell(leader);
  // The whole fall takes 480 + 900 = 1380 ms. He must still be there after 1200 and gone after
  // 1600.
  await game.pass(1200);
  expect(leader.parent).not.toBeNull();
  await game.pass(400);
  expect(leader.parent).toBeNull();
});

test('a leader disappears after his fall, even on a phone that draws three pictures a second', async () => {
  const game = await play({ account: 'veteran' });
  const leader = game.findAll(WarUnit).find(({ vo }) => vo?.camp === 1)!;
  // Set by hand, so that an ordinary foe of the main screen falls the way a leader does.
  leader.leads = true;
  fell(leader);
  // Twelve frames of 330 ms make 3960 ms, far more than the fall needs, but each frame skips over
  // whole steps of it.
  for (let k = 0; k < 12; k++) await game.device.frame(330);
  expect(leader.parent).toBeNull();
});

function fell(unit: WarUnit): void {
  const { fid, curHp } = unit.vo!;
  // The blow takes exactly the health that is left, so `curHp` ends at 0.
  const last = { fid, releaseFid: 1, hurt: -curHp, curHp: 0, type: Hits.plain };
  unit.changeHp(new HurtVo(last as never), 1e6);
}
