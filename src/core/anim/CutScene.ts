import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { type Chain, tween } from '../../engine/tween';
import { MovieClip } from './MovieClip';

/** Milliseconds between two checks of a condition in `when`. */
const CHECK_INTERVAL = 50;

/** A function, and how many milliseconds after the start it runs. */
type Step = readonly [at: number, run: () => void];

interface EffectPlace {
  x?: number;
  y?: number;
  scale?: number;
  animation?: string;
  /** Index among the parent's children. Without it, the effect lies on top. */
  index?: number;
}

/**
 * A scene that plays by itself, such as the entrance of a hero. It is a list of steps, with the tweens and clips that
 * they start through the scene. `cancel` ends all of them at once and leaves everything where it is.
 *
 *     this.scene.play([
 *       [0, () => this.scene.effect(this.grpMid, 'kaimen01', { x: 320, y: 570 })],
 *       [500, () => this.scene.tween(this.imgBg).to({ scaleX: 1, scaleY: 1 }, 300)],
 *     ]);
 */
export class CutScene {
  private timers: number[] = [];
  private chains: Chain<any>[] = [];
  private clips = new Set<Component>();

  /** Starts a list of steps. Steps of earlier calls go on. */
  play(steps: readonly Step[]): void {
    for (const [at, run] of steps) this.timers.push(clock.after(at, run));
  }

  /** Calls `run` as soon as `isSo` returns true, or after `patience` milliseconds. */
  when(isSo: () => boolean, run: () => void, patience = Number.POSITIVE_INFINITY): void {
    const end = clock.now + patience;
    const check = () => {
      if (isSo() || clock.now >= end) run();
      else this.play([[CHECK_INTERVAL, check]]);
    };
    check();
  }

  /** Starts a tween that ends with the scene. */
  tween<T extends object>(target: T): Chain<T> {
    const chain = tween(target);
    this.chains.push(chain);
    return chain;
  }

  /** Shows a skeletal clip until it has played once. */
  effect(parent: Component, res: string, { x = 0, y = 0, scale = 1, animation, index }: EffectPlace = {}): void {
    const clip = this.show(parent, new MovieClip(res), index);
    clip.position.set(x, y);
    clip.scale.set(scale);
    this.end(clip, animation);
  }

  /** Plays a clip of the scene once more, and then removes it. */
  end(clip: MovieClip, animation = 'daiji'): void {
    clip.gotoAndPlay(animation, 0, 1);
    clip.useFun(() => {
      this.clips.delete(clip);
      clip.destroy();
    });
  }

  /** Shows a part that disappears with the scene. */
  show<C extends Component>(parent: Component, thing: C, index = parent.children.length): C {
    this.clips.add(thing);
    return parent.addChildAt(thing, index);
  }

  cancel(): void {
    for (const timer of this.timers.splice(0)) clock.cancel(timer);
    for (const chain of this.chains.splice(0)) chain.stop();
    this.endClips();
  }

  /** Removes all clips of the scene. Steps that haven't run yet still run. */
  endClips(): void {
    for (const clip of this.clips) clip.destroy();
    this.clips.clear();
  }
}
