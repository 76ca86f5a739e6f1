import { assign } from './assign';
import { Component } from './component';
import { cropViews } from './crop';
import { Image } from './image';
import { holder } from './skin';

/** What is lower than this stays empty. */
const LEAST = 90;
/** How far the picture takes to come out of its ground. */
const HAZE = 48;
/** Room in which the picture is seen whole. With less it is smaller, down to a part of its size. */
const [WHOLE, SMALLEST] = [290, 0.36];

/** How far its neighbours stand from it, as a part of its width: pictures fade out on all sides. */
const STEP = 0.92;

/**
 * A picture at the foot of what has more room than content: it shrinks with the room. Its mirror images stand to both
 * sides then, so that it reaches from edge to edge.
 */
export class FootPicture extends Component {
  private picture = assign(new Image(), { touchEnabled: false }).pin({ centerX: 0, bottom: 0 });
  private sides = [-1, 1].map(() => assign(new Image(), { touchEnabled: false }).pin({ bottom: 0 }));
  private fade = assign(new Image(), { touchEnabled: false, height: HAZE, scaleY: -1, y: HAZE });

  constructor() {
    super();
    this.touchEnabled = false;
    const [begin, end] = cropViews(this);
    this.picture.on('came', this.placeSides, this);
    for (const child of [begin, ...this.sides, this.picture, this.fade.pin({ left: 0, right: 0 }), end])
      this.addChild(child);
  }

  get source(): string | undefined {
    return this.picture.source;
  }
  set source(source: string | undefined) {
    for (const image of [this.picture, ...this.sides]) image.source = source;
  }
  /** Key of what lies over its upper edge, upside down. */
  set haze(source: string | undefined) {
    this.fade.source = source;
  }

  protected override resized(): void {
    this.picture.scale.set(Math.min(1, Math.max(SMALLEST, this.height / WHOLE)));
    this.placeSides();
    super.resized();
    this.visible = this.height > LEAST;
  }

  private placeSides(): void {
    const scale = this.picture.scale.x;
    const width = this.picture.width * scale;
    for (const [k, side] of this.sides.entries()) {
      side.visible = scale < 1;
      side.scale.set(-scale, scale);
      // A mirror image lies to the left of its place.
      side.x = this.width / 2 + width / 2 + (k ? STEP : -STEP) * width;
    }
  }
}

export const footPicture = holder<FootPicture, { source?: string; haze?: string }>(FootPicture);
