import { Graphics, GraphicsContext } from 'pixi.js';
import { Component, draw } from '../../engine/component';
import { single } from '../../engine/single';
import { part } from '../../engine/skin';

const COLOR = 0xffbe55;
const COUNT = 12;
/** Of its share a beam fills so much. */
const FULLNESS = 0.6;
/** From the middle of a beam to its side, and from its source to its end, light grows weaker in as many steps. */
const [SLICES, RINGS] = [4, 22];
/** Where a beam is brightest. */
const DENSITY = 0.55;

/** Beams of radius 1. Those parts of all beams that are equally bright are one shape. */
class Fan {
  readonly context = new GraphicsContext();

  constructor() {
    for (let ring = 0; ring < RINGS; ring++) {
      for (let slice = 0; slice < SLICES; slice++) {
        for (let beam = 0; beam < COUNT; beam++) for (const side of [-1, 1]) this.cut(beam, side, slice, ring);
        const alpha = DENSITY * (1 - ring / RINGS) * (1 - slice / SLICES);
        this.context.fill({ color: COLOR, alpha });
      }
    }
  }

  private cut(beam: number, side: number, slice: number, ring: number): void {
    const corner = (slice: number, ring: number): number[] => {
      const turn = ((beam + (side * FULLNESS * slice) / SLICES / 2) * 2 * Math.PI) / COUNT;
      return [(Math.sin(turn) * ring) / RINGS, (-Math.cos(turn) * ring) / RINGS];
    };
    const [from, to] = [slice, slice + 1];
    this.context.poly([
      ...corner(from, ring),
      ...corner(from, ring + 1),
      ...corner(to, ring + 1),
      ...(ring ? corner(to, ring) : []),
    ]);
  }
}

/** Light that fans out behind a gain, as large as the screen: a picture of that size would weigh too much, or show its steps. */
export class Beams extends Component {
  private fan = draw(this, new Graphics(single(Fan).context));

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override resized(): void {
    super.resized();
    const radius = this.width / 2;
    this.fan.position.set(radius);
    this.fan.scale.set(radius);
  }
}
export const beams = part(Beams);
