import { FillGradient, Graphics, GraphicsContext } from 'pixi.js';
import { clock } from '../../engine/clock';
import { Component, draw } from '../../engine/component';
import { single } from '../../engine/single';
import { part } from '../../engine/skin';

/** Colour of the beams over the dark shade behind popups. On bright ground, they may have another colour. */
const AMBER = 0xffc05a;
const RADIUS = 500;
const BEAMS = 12;
/** Width of a beam, as a fraction of the distance between two beams. */
const FULLNESS = 0.64;
/** Steps in which a beam gets darker towards its sides. */
const SLICES = 24;
/** Milliseconds in which the beams turn by one radian. */
const MS_PER_RADIAN = 14_000;

class Fan {
  readonly context = new GraphicsContext();

  constructor() {
    const light = new FillGradient({
      type: 'radial',
      textureSpace: 'global',
      center: { x: 0, y: 0 },
      outerCenter: { x: 0, y: 0 },
      outerRadius: RADIUS,
      colorStops: [
        { offset: 0, color: '#ffffffa0' },
        { offset: 0.5, color: '#ffffff48' },
        { offset: 1, color: '#ffffff00' },
      ],
    });
    for (let slice = 0; slice < SLICES; slice++) {
      for (let beam = 0; beam < BEAMS; beam++) for (const side of [-1, 1]) this.cut(beam, side, slice);
      this.context.fill({ fill: light, alpha: 1 - slice / SLICES });
    }
  }

  private cut(beam: number, side: number, slice: number): void {
    const corner = (slice: number): number[] => {
      const turn = ((beam + (side * FULLNESS * slice) / SLICES / 2) * 2 * Math.PI) / BEAMS;
      return [RADIUS * Math.sin(turn), -RADIUS * Math.cos(turn)];
    };
    this.context.poly([0, 0, ...corner(slice), ...corner(slice + 1)]);
  }
}

/**
 * Beams of light behind something that the player has won. They are drawn by code, as a picture of this size would be
 * too large a file.
 */
export class Beams extends Component {
  private fan = draw(this, new Graphics(single(Fan).context));

  constructor() {
    super();
    this.touchEnabled = false;
    this.tint = AMBER;
    this.fan.onRender = () => {
      this.fan.rotation = clock.now / MS_PER_RADIAN;
    };
  }

  protected override resized(): void {
    super.resized();
    const half = this.width / 2;
    this.fan.position.set(half);
    this.fan.scale.set(half / RADIUS);
  }
}
export const beams = part<Beams, { tint?: number }>(Beams);
