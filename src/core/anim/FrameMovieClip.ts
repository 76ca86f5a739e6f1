import { FrameClip } from '../../engine/frameClip';
import { missing } from '../../engine/report';
import { resources } from '../../engine/resources';
import { Clip } from './Clip';

/** An effect that is drawn frame by frame. By default it plays once and stays on its last frame. */
export class FrameMovieClip extends Clip<FrameClip> {
  private timesLeft = 1;
  private done?: (clip: this) => void;

  constructor(res: string, done?: (clip: FrameMovieClip) => void) {
    super(res);
    this.done = done;
    this.gotoAndPlay(1);
    const files = [`${res}_json`, `${res}_png`];
    if (files.every((key) => resources.knows(key))) void this.load(files, () => this.build(files));
    else if (res) missing('没有flash资源!!', res);
  }

  /**
   * Plays from a frame, counted from 1, or from a label. With `times` -1 it plays for ever. The first round may begin
   * in the middle, all others are complete.
   */
  gotoAndPlay(from: number | string, times = 1): void {
    this.timesLeft = times < 0 ? Number.POSITIVE_INFINITY : times;
    this.act((mc) => mc.play(from));
  }

  stop(): void {
    this.act((mc) => mc.stop());
  }

  /** Sets the function that is called when all rounds are over. */
  useFun(done?: (clip: this) => void): void {
    this.done = done;
  }

  private build([data, picture]: string[]): FrameClip {
    const mc = new FrameClip(resources.get(data), resources.get(picture));
    mc.complete = () => {
      this.timesLeft--;
      if (this.timesLeft > 0) mc.play();
      else this.done?.(this);
    };
    return mc;
  }
}
