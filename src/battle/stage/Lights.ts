import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { MovieClip } from '../../core/anim/MovieClip';
import type { Component } from '../../engine/component';
import { stopTweens, tween } from '../../engine/tween';
import { auraOf } from '../../growth/awakening/rules';
import type { FighterVo } from '../WarReportVo';

/** Milliseconds for which the lights of high ranks shine when a fighter comes. */
const SHINING_TIME = 2200;
/** Milliseconds in which these lights fade after that, so that players see the fight. */
const DIMMING_TIME = 600;
/** Alpha that the aura of awakened heroes keeps. */
const LASTING_ALPHA = 0.35;

/** Lights behind bosses, and behind heroes who have awakened or soared. They cover no face. */
export class Lights {
  private boss?: MovieClip;
  private aura?: FrameMovieClip;
  private soaring?: FrameMovieClip;

  /** `size` is the usual scale of a fighter's figure. */
  constructor(
    private figure: Component,
    private size: number,
  ) {}

  show({ awakenLv = 0, soarLv = 0 }: FighterVo, leads: boolean): void {
    this.clear();
    if (leads) {
      this.boss ??= new MovieClip('bossbg');
      this.figure.addChildAt(this.boss, 0).position.set(0, 6);
      this.boss.gotoAndPlay('daiji');
    }
    const name = auraOf(awakenLv);
    if (name) {
      if (this.aura?.res !== name) {
        this.aura?.destroy();
        this.aura = new FrameMovieClip(name);
      }
      this.shine(this.aura, LASTING_ALPHA);
    }
    if (soarLv > 0) this.shine((this.soaring ??= new FrameMovieClip('wujiangfeisheng')), 0);
  }

  private shine(light: FrameMovieClip, rest: number): void {
    light.scale.set(this.size);
    this.figure.addChildAt(light, 0);
    light.gotoAndPlay(1, -1);
    stopTweens(light);
    light.alpha = 1;
    tween(light).wait(SHINING_TIME).to({ alpha: rest }, DIMMING_TIME);
  }

  clear(): void {
    for (const light of [this.boss, this.aura, this.soaring]) light?.removeFromParent();
  }

  destroy(): void {
    for (const light of [this.boss, this.aura, this.soaring]) light?.destroy();
  }
}
