import type { Armature } from '../../engine/clips';
import { clock } from '../../engine/clock';
import { Picture } from '../../engine/picture';
import { missing } from '../../engine/report';
import { resources } from '../../engine/resources';
import { Clip, McFactory } from './Clip';

/**
 * Milliseconds after `useFun` in which the end of an animation isn't reported. Such an end belongs to the animation
 * before.
 */
const IGNORED_TIME = 100;

/** Faces of enemies. They look grim, and don't blink. */
const SCOWL = { calm: 'grim', blink: 'grim' };

/** Keys of the resources that a clip needs. */
export const filesOf = (name: string): string[] => [`${name}_ske_json`, `${name}_tex_json`];

/** A figure or effect on a skeleton. By default it plays its idle animation, "daiji". */
export class MovieClip extends Clip<Armature> {
  /** Whether the pack has a skeleton of this name. */
  static judgeRes(name: string): boolean {
    return filesOf(name).every((key) => resources.knows(key));
  }
  /** Loads a clip that will be needed soon, as soon as nobody waits for other files. */
  static loadLater(name: string): void {
    void resources.load(filesOf(name), 'soon');
  }

  /** Whether the clip's files are loaded, or the pack lacks them. Its pictures may still sleep. */
  static isThere(name: string): boolean {
    return !MovieClip.judgeRes(name) || resources.hasCome(filesOf(name));
  }
  /** Loads a clip that will be shown soon. Settles when its files are loaded. */
  static async expect(name: string): Promise<void> {
    if (MovieClip.judgeRes(name)) await resources.load(filesOf(name));
  }

  private done?: (clip: this) => void;
  private hearsFrom = 0;
  private smoothed = false;
  private ownPace = 1;
  private scowls = false;

  constructor(res: string, done?: (clip: MovieClip) => void) {
    super(res);
    if (MovieClip.judgeRes(res)) void this.load(filesOf(res), () => this.build(done));
    else if (res) missing('没有骨骼资源!!', res);
  }

  /**
   * Plays an animation from a progress between 0 and 1. With `times` 0 it plays for ever, with -1 as often as its data
   * say.
   */
  gotoAndPlay(animation: string, progress = 0, times = -1): void {
    this.act((armature) => armature.play(animation, progress, times));
  }

  /** Stops in the idle pose. */
  stop(progress = 1): void {
    this.act((armature) => armature.stopAt(idleOf(armature), progress));
  }

  /** How fast the clip plays. 1 is the usual pace. */
  get pace(): number {
    return this.ownPace;
  }
  set pace(pace: number) {
    this.ownPace = pace;
    if (this.view) this.view.timeScale = pace;
  }

  /** Keeps thin lines complete in a figure that is shown at less than half its size. */
  smooth(): void {
    this.smoothed = true;
    if (this.view) Picture.smooth(this.view);
  }

  /** Gives a person the face of an enemy, or their own face again. */
  scowl(scowls: boolean): void {
    if (scowls === this.scowls) return;
    this.scowls = scowls;
    this.view?.replace(scowls ? SCOWL : {});
  }

  /** Shrinks the figure if its idle pose is higher than `height`. */
  limit(height: number): void {
    this.act((armature) => {
      const top = -armature.getLocalBounds().y;
      if (top > height) armature.scale.set(height / top);
    });
  }

  /** Sets a function that is called once, when the present loop ends. The clip has stopped by then. */
  useFun(done?: (clip: this) => void): void {
    this.done = done;
    this.hearsFrom = clock.now + IGNORED_TIME;
  }

  private build(done?: (clip: MovieClip) => void): Armature | undefined {
    const { res } = this;
    const factory = McFactory.instance;
    const [skeleton, pictures] = filesOf(res).map((key) => resources.get(key));
    if (!factory.has(res)) factory.parse(res, skeleton, pictures);
    const armature = factory.build(res);
    if (!armature) return undefined;
    armature.loopEnd = () => this.complete();
    armature.timeScale = this.pace;
    armature.play(idleOf(armature));
    if (this.scowls) armature.replace(SCOWL);
    if (this.smoothed) Picture.smooth(armature);
    if (this.done || done) this.useFun(this.done ?? done);
    return armature;
  }

  private complete(): void {
    const done = this.done;
    if (!done || clock.now < this.hearsFrom) return;
    this.done = undefined;
    this.stop();
    done(this);
  }
}

const idleOf = (armature: Armature): string => (armature.has('daiji') ? 'daiji' : 'daiji0');
