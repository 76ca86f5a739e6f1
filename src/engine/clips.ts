import { Container, Sprite, Texture } from 'pixi.js';
import type { SkeletonData } from './clipData';
import { missing } from './report';
import { type Animation, alphaAt, PLACE_LENGTH, pictureAt, Skeleton } from './skeleton';

type Pictures = Record<string, Texture>;
/** The display library's flags of an object that is visible together with all its parents. */
const SHOWN_FLAGS = 0b111;
interface Clip extends Container {
  advance(ms: number, seen: boolean): void;
}

/** Parses each skeleton once, builds armatures from it and advances every running clip. */
export class ClipFactory {
  private parsed = new Map<string, { skeleton: Skeleton; pictures: Pictures }>();
  private rigs = new Map<string, Skeleton>();
  private running = new Set<Clip>();

  /** `rigData` returns the data of a rig by its resource key. */
  constructor(private rigData: (key: string) => SkeletonData | undefined) {}

  has(name: string): boolean {
    return this.parsed.has(name);
  }

  parse(name: string, data: SkeletonData, pictures: Pictures): void {
    this.parsed.set(name, { skeleton: new Skeleton(data, data.rig ? this.rig(data.rig) : undefined), pictures });
  }

  build(name: string): Armature | undefined {
    const parsed = this.parsed.get(name);
    return parsed && new Armature(parsed.skeleton, parsed.pictures);
  }

  /** Forgets a skeleton and frees its pictures. */
  remove(name: string): void {
    for (const picture of Object.values(this.parsed.get(name)?.pictures ?? {})) picture.destroy();
    this.parsed.delete(name);
  }

  /** Advances the clip in every frame until `end` is called, even while it isn't on the stage. */
  start(clip: Clip): void {
    this.running.add(clip);
  }

  end(clip: Clip): void {
    this.running.delete(clip);
  }

  advance(ms: number): void {
    for (const clip of this.running)
      clip.advance(ms, clip.parentRenderGroup !== null && clip.globalDisplayStatus === SHOWN_FLAGS);
  }

  private rig(key: string): Skeleton | undefined {
    let rig = this.rigs.get(key);
    const data = rig ? undefined : this.rigData(key);
    if (data) this.rigs.set(key, (rig = new Skeleton(data)));
    if (!rig) missing('no rig', key);
    return rig;
  }
}

/** A picture that the armature places. */
class Part extends Sprite {
  /** Each picture of a sheet has its own anchor. */
  show(picture: Texture): void {
    if (picture === this.texture) return;
    this.texture = picture;
    if (picture.defaultAnchor) this.anchor.copyFrom(picture.defaultAnchor);
  }

  /** A transparent part isn't drawn. The graphics card would need two more steps for each glow that nobody sees. */
  fade(alpha: number): void {
    this.alpha = alpha;
    this.renderable = alpha > 0;
  }

  put(places: Float32Array, at: number): void {
    this.localTransform.set(places[at], places[at + 1], places[at + 2], places[at + 3], places[at + 4], places[at + 5]);
    this._onUpdate();
  }

  override updateLocalTransform(): void {}
}

/** A figure that moves by its skeleton. */
export class Armature extends Container {
  timeScale = 1;
  /** Called at the end of each loop, the last one included. */
  loopEnd?: () => void;
  /** Name of the animation shown last. */
  animation = '';
  playing = false;
  private current?: Animation;
  private time = 0;
  private timesLeft = 0;
  private pose: Float32Array;
  /** The pose from which the present animation fades in, and the milliseconds that the fade still takes. */
  private fadePose?: Float32Array;
  private fadeLeft = 0;
  private late = false;
  private places: Float32Array;
  private parts: Part[];
  private instead: Record<string, string> = {};

  constructor(
    private skeleton: Skeleton,
    private pictures: Pictures,
  ) {
    super();
    this.pose = skeleton.restPose.slice();
    this.places = new Float32Array(skeleton.bones.length * PLACE_LENGTH);
    this.parts = skeleton.slots.map(({ picture, alpha = 1, blend = 'normal' }) => {
      const part = new Part(this.picture(picture));
      part.fade(alpha);
      if (blend !== 'normal') part.blendMode = blend;
      return this.addChild(part);
    });
    this.place();
  }

  has(animation: string): boolean {
    return this.skeleton.has(animation);
  }

  /**
   * Plays an animation from a progress between 0 and 1. With `times` 0 it plays for ever, with -1 as often as its data
   * say.
   */
  play(animation: string, progress = 0, times = -1): void {
    const found = this.choose(animation);
    if (!found) return;
    if (found.fadeIn && this.current) {
      this.fadePose ??= new Float32Array(this.pose.length);
      this.fadePose.set(this.pose);
      this.fadeLeft = found.fadeIn;
    } else this.fadeLeft = 0;
    this.current = found;
    this.time = found.duration * progress;
    this.timesLeft = (times < 0 ? found.times : times) || Number.POSITIVE_INFINITY;
    this.playing = true;
    this.show();
  }

  /** Shows an animation frozen at a progress between 0 and 1. */
  stopAt(animation: string, progress: number): void {
    const found = this.choose(animation);
    if (!found) return;
    this.current = found;
    this.time = found.duration * progress;
    this.fadeLeft = 0;
    this.playing = false;
    this.show();
  }

  stop(): void {
    this.playing = false;
  }

  /** Advances the animation. A figure that nobody sees changes its pose only when it is seen again. */
  advance(ms: number, seen = true): void {
    if (seen && this.late) this.show();
    if (!this.playing) return;
    const { duration, next } = this.current!;
    this.time += ms * this.timeScale;
    this.fadeLeft -= ms;
    const loops = Math.floor(this.time / duration);
    if (this.timesLeft > loops) {
      this.timesLeft -= loops;
      this.time %= duration;
    } else {
      this.time = duration;
      this.playing = false;
    }
    if (seen) this.show();
    else this.late = true;
    const over = !this.playing;
    if (over && next) this.play(next);
    if (over || loops > 0) this.loopEnd?.();
  }

  private choose(animation: string): Animation | undefined {
    const found = this.skeleton.animation(animation);
    if (!found) return undefined;
    this.animation = animation;
    if (found !== this.current) {
      // The previous animation may have changed the slots' pictures and made them transparent.
      this.skeleton.slots.forEach(({ picture, alpha = 1 }, i) => {
        this.parts[i].show(this.picture(picture));
        this.parts[i].fade(alpha);
      });
    }
    return found;
  }

  /** Replaces pictures that the animations name by others, if the sheet has the new ones. */
  replace(instead: Record<string, string>): void {
    this.instead = instead;
    this.skeleton.slots.forEach(({ picture }, i) => {
      this.parts[i].show(this.picture(picture));
    });
    this.show();
  }

  private picture(name: string | null | undefined): Texture {
    return (name && (this.pictures[this.instead[name]] ?? this.pictures[name])) || Texture.EMPTY;
  }

  private show(): void {
    const { current, time, pose, fadePose, fadeLeft, parts } = this;
    if (!current) return;
    this.late = false;
    this.skeleton.pose(current, time, pose);
    if (fadeLeft > 0) {
      const rest = fadeLeft / current.fadeIn;
      for (let i = 0; i < pose.length; i++) pose[i] += (fadePose![i] - pose[i]) * rest;
    }
    this.place();
    for (const track of current.alphas) parts[track.at].fade(alphaAt(track, time));
    for (const track of current.pictures) parts[track.at].show(this.picture(pictureAt(track, time)));
  }

  /** Lays each part where its bone is, seen from the clip's origin. */
  private place(): void {
    const { pose, places, parts, skeleton } = this;
    skeleton.place(pose, places);
    for (let i = 0; i < parts.length; i++) parts[i].put(places, skeleton.slotBones[i] * PLACE_LENGTH);
  }
}
