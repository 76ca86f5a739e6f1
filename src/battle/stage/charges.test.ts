/*
 * Plays a real stage and sends one hero through each entry of `charges`, comparing his drawn state
 * at the target and after the return with his state at rest. A second test requires each move in
 * `ownBlows` to be a known name.
 */
import { expect, it, test } from 'vitest';
import { ownBlows } from '../../../content/tables/ownBlows';
import { play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { RoleData } from '../../player/RoleData';
import { WarData } from '../WarData';
import { charges } from './charges';
import { flights } from './flights';
import { WarUnit } from './WarUnit';

/** A stage at which the foes' leader talks first, and nobody strikes meanwhile. */
const STAGE_WITH_TALK = 720;

test('a charging hero is at the target when the blow lands, and back home soon after', async () => {
  const game = await play({ account: 'veteran' });
  game.player.dungeonId = RoleData.instance.dungeonId = STAGE_WITH_TALK;
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(2500);
  const unit = game.findAll(WarUnit).find(({ vo }) => vo?.camp === 0)!;
  const figure = unit.children.find((child) => child instanceof MovieClip)!;
  // A negative pivot draws the hero further right and lower, so a lunge of 200, 60 ends at -200,
  // -60 while his own x and y stay put.
  const state = () => [unit.pivot.x, unit.pivot.y, unit.alpha, figure.scaleX].map((n) => Math.round(n * 100) / 100);
  const home = state();
  for (const [name, charge] of Object.entries(charges)) {
    unit.attack.lunge(200, 60, charge);
    // For `blink` this is 270 ms, 40 after the arrival at 230. The opacity must be back at 1 by
    // then, although he is invisible on the way.
    await game.pass(charge.there + 40);
    expect(state().slice(0, 3), name).toEqual([-200, -60, 1]);
    await game.pass(charge.stays + charge.back + 40);
    expect(state(), name).toEqual(home);
  }
});

it('every move of a great hero is defined', () => {
  const known = new Set([...Object.keys(charges), ...Object.keys(flights), 'flies', 'falls', 'rises']);
  for (const [hero, move] of ownBlows) expect(known, String(hero)).toContain(move);
});
