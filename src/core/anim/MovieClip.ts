import type { Armature } from '../../engine/clips';
import { clock } from '../../engine/clock';
import { Picture } from '../../engine/picture';
import { missing } from '../../engine/report';
import { resources } from '../../engine/resources';
import { Clip, McFactory } from './Clip';

/** Milliseconds after `useFun` in which an end isn't reported, as it belongs to what played before. */
const IGNORED_TIME = 100;

/** What foes look like when nothing happens; they don't blink either. */
const SCOWL = { calm: 'grim', blink: 'grim' };

/** Keys of what a clip is made of. */
export const filesOf = (name: string): string[] => [`${name}_ske_json`, `${name}_tex_json`];

/** A figure or effect on a skeleton. Unless told otherwise it plays its idle animation, "daiji". */
export class MovieClip extends Clip<Armature> {
  /** Whether the pack has a skeleton of the name. */
  static judgeRes(name: string): boolean {
    return filesOf(name).every((key) => resources.knows(key));
  }
  /** Fetches a clip that will be needed soon, when all is quiet. */
  static loadLater(name: string): void {
    for (const key of filesOf(name)) void resources.loadLater(key);
  }

  /** Whether its files have come, or never will. Pictures that sleep wake up as soon as they are shown. */
  static isThere(name: string): boolean {
    return !MovieClip.judgeRes(name) || filesOf(name).every((key) => resources.get(key) !== undefined);
  }
  /** Prepares a clip that will be shown soon. Settles when it is there. */
  static async expect(name: string): Promise<void> {
    if (MovieClip.judgeRes(name)) await Promise.all(filesOf(name).map((key) => resources.loadUntilThere(key)));
  }

  private done?: (clip: this) => void;
  private hearsFrom = 0;
  private smoothed = false;
  private scowls = false;

  constructor(res: string, done?: (clip: MovieClip) => void) {
    super(res);
    if (MovieClip.judgeRes(res)) void this.load(filesOf(res), () => this.build(done));
    else if (res) missing('没有骨骼资源!!', res);
  }

  /** Plays from a progress between 0 and 1; times 0 is for ever, -1 as often as the data say. */
  gotoAndPlay(animation: string, progress = 0, times = -1): void {
    this.act((armature) => armature.play(animation, progress, times));
  }

  /** Rests in its idle pose. */
  stop(progress = 1): void {
    this.act((armature) => armature.stopAt(idleOf(armature), progress));
  }

  /** Stops the clip for a while in the middle of what it does, or slows it down. */
  hold(ms: number, pace = 0): void {
    const { view } = this;
    if (!view) return;
    view.timeScale = pace;
    clock.after(ms, () => {
      view.timeScale = 1;
    });
  }

  /** Keeps the lines of a figure whole that is shown at less than half of its size. */
  smooth(): void {
    this.smoothed = true;
    if (this.view) Picture.smooth(this.view);
  }

  /** Gives a person the face of a foe, or takes it back. */
  scowl(scowls: boolean): void {
    if (scowls === this.scowls) return;
    this.scowls = scowls;
    this.view?.replace(scowls ? SCOWL : {});
  }

  /** How much of the floor a figure needs. */
  get footing(): number {
    return this.view?.footing ?? 0;
  }

  /** Gives points all over the figure as it stands there, and whether each is of its face. */
  trace(point: (x: number, y: number, isFace: boolean) => void): void {
    const { view, scaleX, scaleY } = this;
    view?.trace(idleOf(view), (x, y, isFace) => point(x * scaleX, y * scaleY, isFace));
  }

  /** Shrinks the figure if it stands higher than that in its idle pose. */
  limit(height: number): void {
    this.act((armature) => {
      const top = -armature.getLocalBounds().y;
      if (top > height) armature.scale.set(height / top);
    });
  }

  /** Called once, at the end of the loop that plays then; the clip rests before that. */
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
