import { WarType } from '../../config/wars';
import { CutScene } from '../../core/anim/CutScene';
import { EffectUtil, MultiMovieClip } from '../../core/anim/EffectUtil';
import { MovieClip } from '../../core/anim/MovieClip';
import { MathUtil } from '../../core/util/MathUtil';
import { Component } from '../../engine/component';
import { tween } from '../../engine/tween';
import { Hits } from '../records';
import { WarData } from '../WarData';
import type { HurtVo } from '../WarReportVo';
import { FontUnit } from './FontUnit';

/**
 * Effects of beasts that fill the whole field. They are drawn around the middles below, and mirrored for the other
 * side.
 */
const beasts = ['zsk_gongji', 'zsk_jiqiao', 'zsk_fangyu', 'zsk_shengcun'];
const SIDE_MIDDLES = { 1: 402, [-1]: 238 };
const FIELD_MIDDLE = 668;
/** Milliseconds from a hit until its number, if a fighter or a beast strikes. */
const STRIKE_DELAY = 150;
const BEAST_DELAY = 1200;
/** Milliseconds that an effect flies to its target. */
const FLIGHT_TIME = 280;

interface Way {
  /** -1 mirrors the effect. */
  direction?: 1 | -1;
  /** Where the effect flies. 0: it stays. */
  tox?: number;
  toy?: number;
}

/** Lights above the fighters, and numbers above those. */
export class WarEffectLayer extends Component {
  /** Traces that great blows leave on the ground, below all fighters. */
  readonly ground = new Component();
  private lights = this.addChild(new Component());
  private numbers = this.addChild(new Component());
  /** Clips of the beasts, by name. */
  private mainSkills = new Map<string, MovieClip>();
  private scene = new CutScene();

  constructor() {
    super();
    this.ground.touchEnabled = this.ground.touchChildren = false;
    this.touchEnabled = this.touchChildren = false;
  }

  /** Shows the light of a hit, and its number when the light strikes. */
  warHurt(hit: HurtVo): void {
    const { hit_eff, x, y, type, camp, isMainSkill } = hit;
    // A blow comes from the other side.
    if (hit_eff) this.playEffect(hit_eff, x, y, { direction: camp === 0 ? -1 : 1 });
    const tell = () => {
      if (type === Hits.shielded) this.playEffect('wudidun_sc', x, y);
      if (WarData.instance.warType !== WarType.TYPE0) this.numbers.addChild(FontUnit.getFont(hit));
    };
    this.scene.play([[isMainSkill ? BEAST_DELAY : STRIKE_DELAY, tell]]);
  }

  skillChange(): void {
    const { pic, x, y, tox, toy, camp } = WarData.instance.skillVo!;
    if (pic) this.playEffect(pic, x, y, { direction: camp === 0 ? 1 : -1, tox, toy });
  }

  eftChange(): void {
    const { pic, x, y, camp } = WarData.instance.eftVo!;
    this.playEffect(pic, x, y, { direction: camp === 0 ? 1 : -1 });
  }

  playEffect(res: string, x: number, y: number, { direction = 1, tox = 0, toy = 0 }: Way = {}): void {
    if (beasts.includes(res)) {
      this.playBeast(res, direction);
      return;
    }
    const clip = EffectUtil.showEftMulti(res, x, y, { parent: this.lights, scaleX: direction, animation: 'gongji' });
    const left = `${res}_di`;
    if (MovieClip.judgeRes(left)) EffectUtil.showEftMulti(left, x, y, { parent: this.ground, scaleX: direction });
    if (!tox || !toy) return;
    clip.angle = direction > 0 ? MathUtil.getAngle(x, y, tox, toy) : MathUtil.getAngle(tox, toy, x, y);
    tween<MultiMovieClip>(clip).to({ x: tox, y: toy }, FLIGHT_TIME);
  }

  private playBeast(res: string, direction: 1 | -1): void {
    let clip = this.mainSkills.get(res);
    if (!clip) this.mainSkills.set(res, (clip = new MovieClip(res)));
    clip.scale.set(direction, 1);
    this.lights.addChild(clip).position.set(SIDE_MIDDLES[direction], FIELD_MIDDLE);
    clip.gotoAndPlay('gongji', 0, 1);
    clip.useFun((played) => played.removeFromParent());
  }

  /** Clears the layer for a new fight. Numbers return to their pool by themselves. */
  reset(): void {
    this.scene.cancel();
    for (const clip of this.mainSkills.values()) clip.destroy();
    this.mainSkills.clear();
    this.numbers.removeChildren();
    for (const child of [this.lights, this.ground].flatMap((layer) => layer.removeChildren()))
      if (child instanceof MultiMovieClip) child.destroy();
  }
}
