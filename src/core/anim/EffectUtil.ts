import { assign } from '../../engine/assign';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { FrameMovieClip } from './FrameMovieClip';
import { MovieClip } from './MovieClip';

type PooledClip = MovieClip | FrameMovieClip;

interface EffectLooks {
  /** The stage, above everything, if left out. */
  parent?: Component;
  scaleX?: number;
  scaleY?: number;
}

/** Clips that have played and wait to be shown again. */
class IdleClips {
  readonly list: PooledClip[] = [];
}

/** Shows effects that play once. Their clips are used again. */
export class EffectUtil {
  /** An effect drawn frame by frame. `done` runs when it has played. */
  static showEft(
    name: string,
    x = 0,
    y = 0,
    { done, ...looks }: EffectLooks & { done?: () => void } = {},
  ): FrameMovieClip {
    const clip = place(EffectUtil.getEft(FrameMovieClip, name), x, y, looks);
    clip.useFun(() => {
      done?.();
      // Without a parent, nothing refers to the clip any more.
      if (clip.parent) EffectUtil.recoverRes(clip);
      else clip.destroy();
    });
    clip.gotoAndPlay(1);
    return clip;
  }

  /** An effect that may be of either kind. */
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

  /** An idle clip of the name, or a new one. */
  static getEft<C extends PooledClip>(Class: new (name: string) => C, name: string): C {
    const { list } = single(IdleClips);
    const at = list.findIndex((clip) => clip instanceof Class && clip.res === name);
    return at < 0 ? new Class(name) : (list.splice(at, 1)[0] as C);
  }

  /** Takes a clip off its parent and keeps it for the next use, as good as new. */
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

/** An effect of which only the name is known: on a skeleton, or drawn frame by frame where the pack has none. */
export class MultiMovieClip extends Component {
  private clip: PooledClip;

  constructor(readonly res: string) {
    super();
    this.touchEnabled = false;
    this.clip = this.addChild(EffectUtil.getEft<PooledClip>(MovieClip.judgeRes(res) ? MovieClip : FrameMovieClip, res));
    // A skeleton that lacks what it is asked for next goes on with this.
    this.gotoAndPlay('daiji');
  }

  /**
   * Plays the animation. Where the effect is drawn frame by frame there are none: `progress` is the first frame then.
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
