import { assign } from './assign';
import { Component } from './component';
import { cropViews } from './crop';
import { Image } from './image';
import { holder } from './skin';

/** Least height for a picture. With less room there is none. */
const LEAST_HEIGHT = 90;
/** Height of the haze from which the picture's upper edge emerges. */
const HAZE_HEIGHT = 48;
/** Height at which the picture has its full size. With less room it shrinks. */
const FULL_HEIGHT = 290;
/** Smallest size, in parts of the full one. */
const SMALLEST = 0.36;

/**
 * Distance from the picture to its mirror images, in parts of its width: they overlap, as pictures fade out on all
 * sides.
 */
const NEIGHBOUR_DISTANCE = 0.92;

/**
 * A picture at the foot of what has more room than content: it shrinks with the room. Its mirror images stand to both
 * sides then, so that it reaches from edge to edge.
 */
export class FootPicture extends Component {
  private picture = assign(new Image(), { touchEnabled: false }).pin({ centerX: 0, bottom: 0 });
  private sides = [-1, 1].map(() => assign(new Image(), { touchEnabled: false }).pin({ bottom: 0 }));
  private fade = assign(new Image(), { touchEnabled: false, height: HAZE_HEIGHT, scaleY: -1, y: HAZE_HEIGHT });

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
    this.picture.scale.set(Math.min(1, Math.max(SMALLEST, this.height / FULL_HEIGHT)));
    this.placeSides();
    super.resized();
    this.visible = this.height > LEAST_HEIGHT;
  }

  private placeSides(): void {
    const scale = this.picture.scale.x;
    const width = this.picture.width * scale;
    for (const [k, side] of this.sides.entries()) {
      side.visible = scale < 1;
      side.scale.set(-scale, scale);
      // A mirror image lies to the left of its place.
      side.x = this.width / 2 + width / 2 + (k ? NEIGHBOUR_DISTANCE : -NEIGHBOUR_DISTANCE) * width;
    }
  }
}

export const footPicture = holder<FootPicture, { source?: string; haze?: string }>(FootPicture);
