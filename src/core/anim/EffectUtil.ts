import { assign } from '../../engine/assign';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { FrameMovieClip } from './FrameMovieClip';
import { MovieClip } from './MovieClip';

type PooledClip = MovieClip | FrameMovieClip;

interface EffectLooks {
  /** The part that shows the effect. By default, this is the stage, above everything else. */
  parent?: Component;
  scaleX?: number;
  scaleY?: number;
}

/** Clips that have played and can be used again. */
class IdleClips {
  readonly list: PooledClip[] = [];
}

/** Shows effects that play once. Their clips are kept and used again. */
export class EffectUtil {
  /** Shows an effect that is drawn frame by frame. `done` runs after its last frame. */
  static showEft(
    name: string,
    x = 0,
    y = 0,
    { done, ...looks }: EffectLooks & { done?: () => void } = {},
  ): FrameMovieClip {
    const clip = place(EffectUtil.getEft(FrameMovieClip, name), x, y, looks);
    clip.useFun(() => {
      done?.();
      // The clip may have been removed while it played. It isn't kept then.
      if (clip.parent) EffectUtil.recoverRes(clip);
      else clip.destroy();
    });
    clip.gotoAndPlay(1);
    return clip;
  }

  /** Shows an effect on a skeleton, or one that is drawn frame by frame. */
  static showEftMulti(
    name: string,
    x = 0,
    y = 0,
    { animation = 'daiji', ...looks }: EffectLooks & { animation?: string } = {},
  ): MultiMovieClip {
    const clip = place(new MultiMovieClip(name), x, y, looks);
    clip.useFun(() => clip.destroy());
    clip.gotoAndPlay(animation, 0, 1);
    return clip;
  }

  /** Returns an unused clip of this name, or a new one. */
  static getEft<C extends PooledClip>(Class: new (name: string) => C, name: string): C {
    const { list } = single(IdleClips);
    const at = list.findIndex((clip) => clip instanceof Class && clip.res === name);
    return at < 0 ? new Class(name) : (list.splice(at, 1)[0] as C);
  }

  /** Removes a clip from its parent, resets it and keeps it for the next use. */
  static recoverRes(clip: PooledClip): void {
    const { list } = single(IdleClips);
    if (clip.destroyed || list.includes(clip)) return;
    clip.removeFromParent();
    clip.useFun(undefined);
    clip.stop();
    assign<Component, Component>(clip, { alpha: 1, angle: 0, label: '', visible: true });
    clip.scale.set(1);
    list.push(clip);
  }
}

/** An effect by its name. It is a skeletal clip if the pack has one, or else drawn frame by frame. */
export class MultiMovieClip extends Component {
  private clip: PooledClip;

  constructor(readonly res: string) {
    super();
    this.touchEnabled = false;
    this.clip = this.addChild(EffectUtil.getEft<PooledClip>(MovieClip.judgeRes(res) ? MovieClip : FrameMovieClip, res));
    // If the skeleton lacks the animation that is asked for next, the idle animation goes on.
    this.gotoAndPlay('daiji');
  }

  /**
   * Plays an animation of a skeletal clip. An effect that is drawn frame by frame has no animations. For such an
   * effect, `progress` is the first frame.
   */
  gotoAndPlay(animation: string, progress = 0, times = -1): void {
    if (this.clip instanceof MovieClip) this.clip.gotoAndPlay(animation, progress, times);
    else this.clip.gotoAndPlay(progress, times);
  }

  useFun(done: () => void): void {
    this.clip.useFun(done);
  }

  override destroy(): void {
    if (this.destroyed) return;
    EffectUtil.recoverRes(this.clip);
    super.destroy({ children: true });
  }
}

function place<C extends Component>(clip: C, x: number, y: number, looks: EffectLooks): C {
  const { parent = Stage.instance, scaleX = 1, scaleY = 1 } = looks;
  clip.position.set(x, y);
  clip.scale.set(scaleX, scaleY);
  return parent.addChild(clip);
}
