/*
 * Runs the real game to check the skill table against its pictures and the moment at which a hit
 * changes health. The first test gathers effect names from the skill rows and looks each one up.
 * The second opens a war, pauses it, and hands releases made by hand to a `SkillPlay`, then
 * compares the target's `curHp` as game time passes.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { MultiMovieClip } from '../../core/anim/EffectUtil';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { Hits } from '../records';
import { FAR, NEAR } from '../rules';
import { BLOW } from '../SkillVo';
import { SkillDefinition } from '../tables';
import { WarData } from '../WarData';
import { SkillReleaseVo } from '../WarReportVo';
import { SkillPlay } from './SkillPlay';
import { WarUnit } from './WarUnit';
import { WarUnitLayer } from './WarUnitLayer';

test('every effect that a skill names exists', async () => {
  await play();
  const shown = SkillDefinition.instance.rows.flatMap(({ pic, buff_pic, start_eff, hit_eff }) => [
    pic,
    buff_pic,
    start_eff,
    hit_eff,
  ]);
  const names = [...new Set(shown)].filter(Boolean);
  // Guards the next check, which would also pass on an empty list of names.
  expect(names.length).toBeGreaterThan(40);
  expect(names.filter((name) => !MovieClip.judgeRes(name))).toEqual([]);
});

test('a blow at close range lands at once, and one from afar when its arrow has arrived', async () => {
  const game = await play({ account: 'veteran' });
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(2000);
  // A hit from the running war would change `curHp` too and upset the exact counts below.
  WarData.instance.pause = true;
  await game.pass(1000);
  const units = game.findAll(WarUnit).filter(({ vo }) => vo);
  const caster = units.find(({ vo }) => vo!.camp === 0)!;
  const target = units.find(({ vo }) => vo!.camp === 1)!;
  const { vo } = target;
  // A blow with a `pic` serves for `FAR`, one without for `NEAR`.
  const skillFor = (act_range: number) =>
    SkillDefinition.instance.rows.find(({ type, pic }) => type === BLOW && Boolean(pic) === (act_range === FAR))!.id;
  const ownRelease = { fid: caster.vo!.fid, camp: 0, time: 0 } as const;
  const strike = (act_range: number) => {
    caster.vo!.act_range = act_range;
    // `curHp` is the health left after the hit, read anew at each strike, so the second strike
    // leads to `whole - 2`.
    const hit = { fid: vo!.fid, releaseFid: caster.vo!.fid, hurt: -1, curHp: vo!.curHp - 1, type: Hits.plain };
    const release = new SkillReleaseVo(1000, false, {
      ...ownRelease,
      skillId: skillFor(act_range),
      skillResults: [hit],
    });
    new SkillPlay(game.findAll(WarUnitLayer)[0]).playSkill(release);
  };
  const whole = vo!.curHp;
  strike(NEAR);
  expect(vo!.curHp).toBe(whole - 1);
  strike(FAR);
  const [arrow] = game.findAll(MultiMovieClip).filter(({ res }) => res.startsWith('fei_'));
  await game.pass(300);
  expect(vo!.curHp).toBe(whole - 1);
  // Being at the target isn't enough: after 300 ms the arrow is there, but the hit counts only
  // within the next 40 ms.
  expect([arrow.x, arrow.y]).toEqual([target.x, target.y]);
  await game.pass(40);
  expect(vo!.curHp).toBe(whole - 2);
});
