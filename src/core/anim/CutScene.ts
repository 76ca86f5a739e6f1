import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { type Chain, tween } from '../../engine/tween';
import { MovieClip } from './MovieClip';

/** Milliseconds between two checks whether what a scene waits for has come. */
const CHECK_INTERVAL = 50;

/** What happens, and how many milliseconds after the start. */
type Step = readonly [at: number, run: () => void];

interface EffectPlace {
  x?: number;
  y?: number;
  scale?: number;
  animation?: string;
  /** Among the parent's children; on top if left out. */
  index?: number;
}

/**
 * A scene that plays by itself, such as the entrance of a hero: a list of steps, and whatever they set in motion through
 * the scene. One `cancel` ends all of it where it is; what the player sees then is up to the caller.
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

  /** Steps that are added while others wait run beside them. */
  play(steps: readonly Step[]): void {
    for (const [at, run] of steps) this.timers.push(clock.after(at, run));
  }

  /** Runs once `isSo` answers true: at once if it does already, and after `patience` milliseconds in any case. */
  when(isSo: () => boolean, run: () => void, patience = Number.POSITIVE_INFINITY): void {
    const end = clock.now + patience;
    const check = () => {
      if (isSo() || clock.now >= end) run();
      else this.play([[CHECK_INTERVAL, check]]);
    };
    check();
  }

  /** Moves something. */
  tween<T extends object>(target: T): Chain<T> {
    const chain = tween(target);
    this.chains.push(chain);
    return chain;
  }

  /** Shows a clip on a skeleton until it has played once. */
  effect(parent: Component, res: string, { x = 0, y = 0, scale = 1, animation, index }: EffectPlace = {}): void {
    const clip = this.show(parent, new MovieClip(res), index);
    clip.position.set(x, y);
    clip.scale.set(scale);
    this.end(clip, animation);
  }

  /** A clip of the scene plays once more, and goes. */
  end(clip: MovieClip, animation = 'daiji'): void {
    clip.gotoAndPlay(animation, 0, 1);
    clip.useFun(() => {
      this.clips.delete(clip);
      clip.destroy();
    });
  }

  /** Shows something that belongs to the scene and goes with it. */
  show<C extends Component>(parent: Component, thing: C, index = parent.children.length): C {
    this.clips.add(thing);
    return parent.addChildAt(thing, index);
  }

  cancel(): void {
    for (const timer of this.timers.splice(0)) clock.cancel(timer);
    for (const chain of this.chains.splice(0)) chain.stop();
    this.endClips();
  }

  /** Takes the scene's clips away. Steps that are still to come run all the same. */
  endClips(): void {
    for (const clip of this.clips) clip.destroy();
    this.clips.clear();
  }
}
