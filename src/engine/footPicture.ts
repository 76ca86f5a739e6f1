import { assign } from './assign';
import { Component } from './component';
import { cropViews } from './crop';
import { Image } from './image';
import { holder } from './skin';

/** With less height than this, the picture is hidden. */
const LEAST_HEIGHT = 90;
/** Height of the haze from which the picture's upper edge emerges. */
const HAZE_HEIGHT = 48;
/** Height at which the picture has its full size. With less height it shrinks. */
const FULL_HEIGHT = 290;
/** Smallest scale of the picture. */
const SMALLEST = 0.36;

/**
 * Distance from the picture to its mirror images, as a fraction of its width. They overlap, as pictures fade out on all
 * sides.
 */
const NEIGHBOUR_DISTANCE = 0.92;

/**
 * A picture at the foot of a view whose content leaves room. The picture shrinks with the room. A shrunk picture has a
 * mirror image on each side, so that the three reach from edge to edge.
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
  /** Key of the haze over the picture's upper edge. It is drawn upside down. */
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
      // A mirrored picture extends to the left of its x.
      side.x = this.width / 2 + width / 2 + (k ? NEIGHBOUR_DISTANCE : -NEIGHBOUR_DISTANCE) * width;
    }
  }
}

export const footPicture = holder<FootPicture, { source?: string; haze?: string }>(FootPicture);
