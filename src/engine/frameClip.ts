import { Container, Rectangle, Sprite, Texture } from 'pixi.js';
import type { FrameClipData } from './clipData';
import { SECOND } from './units';

/** Frames cut from a sheet, shared by all clips of the same data. */
const cut = new WeakMap<FrameClipData, Texture[]>();

function framesOf(data: FrameClipData, { source }: Texture): Texture[] {
  let frames = cut.get(data);
  if (!frames || frames[0]?.source !== source) {
    frames = data.frames.map(({ x, y, w, h }) => new Texture({ source, frame: new Rectangle(x, y, w, h) }));
    cut.set(data, frames);
  }
  return frames;
}

/** A picture sequence that plays once and then calls `complete`. For a loop, the caller starts it again. */
export class FrameClip extends Container {
  /** Called after the last frame. */
  complete?: () => void;
  playing = false;
  private frames: Texture[];
  private view = this.addChild(new Sprite());
  private time = 0;

  constructor(
    private data: FrameClipData,
    sheet: Texture,
  ) {
    super();
    this.frames = framesOf(data, sheet);
    this.show(1);
  }

  get frameCount(): number {
    return this.frames.length;
  }

  /** Plays from a frame, counted from 1, or from a label. */
  play(from: number | string = 1): void {
    const frame = typeof from === 'string' ? (this.data.labels?.[from] ?? 1) : Math.max(from, 1);
    this.time = ((frame - 1) * SECOND) / this.data.fps;
    this.playing = this.frameCount > 0;
    this.show(frame);
  }

  stopAt(frame: number): void {
    this.playing = false;
    this.show(frame);
  }

  stop(): void {
    this.playing = false;
  }

  advance(ms: number): void {
    if (!this.playing) return;
    this.time += ms;
    const frame = Math.floor((this.time * this.data.fps) / SECOND) + 1;
    this.playing = frame <= this.frameCount;
    this.show(frame);
    if (!this.playing) this.complete?.();
  }

  private show(frame: number): void {
    const at = Math.min(Math.max(frame, 1), this.frameCount) - 1;
    if (at < 0) return;
    this.view.texture = this.frames[at];
    this.view.position.set(this.data.frames[at].offX, this.data.frames[at].offY);
  }
}
