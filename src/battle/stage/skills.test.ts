import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { WarType } from '../../config/wars';
import { MultiMovieClip } from '../../core/anim/EffectUtil';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { Hits } from '../records';
import { SkillDefinition } from '../tables';
import { WarData } from '../WarData';
import { HurtVo, SkillReleaseVo } from '../WarReportVo';
import { ARRIVAL_TIME } from './flights';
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
  expect(names.length).toBeGreaterThan(40);
  expect(names.filter((name) => !MovieClip.judgeRes(name))).toEqual([]);
});

test('the effect of a great skill starts at the caster, and reaches each target when the blow lands', async () => {
  const game = await play({ account: 'veteran' });
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(2500);
  const units = game.findAll(WarUnit).filter(({ vo }) => vo);
  const caster = units.find(({ vo }) => vo!.camp === 0)!;
  const targets = units.filter(({ vo }) => vo!.camp === 1).slice(0, 2);
  const skill = SkillDefinition.instance.rows.find(({ type, move }) => type === 2 && move === 'flies')!;
  const hits = targets.map(
    ({ vo }) =>
      new HurtVo({ fid: vo!.fid, releaseFid: caster.vo!.fid, hurt: -1, curHp: vo!.curHp, type: Hits.plain } as never),
  );
  const release = Object.assign(new SkillReleaseVo(1000), {
    fid: caster.vo!.fid,
    skillId: skill.id,
    skillResults: hits,
  });
  WarData.instance.pause = true;
  await game.pass(1000);
  new SkillPlay(game.findAll(WarUnitLayer)[0]).playSkill(release);

  /** Pixels between the places and the effects that fly there, at most. */
  const farFrom = (places: WarUnit[]) => {
    const sent = game.findAll(MultiMovieClip).filter((clip) => clip.res === skill.buff_pic);
    expect(sent).toHaveLength(targets.length);
    return Math.max(...sent.map(({ x }, k) => Math.abs(x - places[k].x)));
  };
  await game.pass(630 - ARRIVAL_TIME + 60);
  expect(farFrom(targets.map(() => caster))).toBeLessThan(5);
  await game.pass(ARRIVAL_TIME - 15);
  expect(farFrom(targets)).toBeLessThan(40);
});
