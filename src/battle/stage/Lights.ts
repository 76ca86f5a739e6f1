import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { MovieClip } from '../../core/anim/MovieClip';
import type { Component } from '../../engine/component';
import { auraOf } from '../../growth/awakening/rules';
import type { FighterVo } from '../WarReportVo';

/** Lights behind bosses and awakened heroes, and in front of heroes who have soared. */
export class Lights {
  private boss?: MovieClip;
  private aura?: FrameMovieClip;
  private soaring?: FrameMovieClip;

  /** `size` is the scale of a fighter's figure. */
  constructor(
    private figure: Component,
    private size: number,
  ) {}

  show({ awakenLv = 0, soarLv = 0 }: FighterVo, isBoss: boolean): void {
    this.clear();
    if (isBoss) {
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
      this.shine(this.aura, 0);
    }
    if (soarLv > 0) {
      this.soaring ??= new FrameMovieClip('wujiangfeisheng');
      this.soaring.y = -15;
      this.shine(this.soaring);
    }
  }

  private shine(light: FrameMovieClip, depth = this.figure.children.length): void {
    light.scale.set(this.size);
    this.figure.addChildAt(light, depth);
    light.gotoAndPlay(1, -1);
  }

  clear(): void {
    for (const light of [this.boss, this.aura, this.soaring]) light?.removeFromParent();
  }

  destroy(): void {
    for (const light of [this.boss, this.aura, this.soaring]) light?.destroy();
  }
}
