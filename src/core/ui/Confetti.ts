import { Graphics, GraphicsContext } from 'pixi.js';
import { clock } from '../../engine/clock';
import { Component, draw } from '../../engine/component';
import { single } from '../../engine/single';
import { part } from '../../engine/skin';

const COLORS = [0xd8442c, 0xffd24a, 0x58b0f0, 0xfff6dc, 0x7ac850];
const SCRAP_COUNT = 32;
/** Milliseconds in which a piece of paper falls. */
const FALL_TIME = 2600;
/** Milliseconds until the last piece starts to fall. */
const LAST_START = 900;
/**
 * Milliseconds without drawing after which the view counts as hidden. The paper falls again when the view is shown
 * next.
 */
const HIDDEN_AFTER = 1500;
/** Pixels that a piece moves to each side while it falls. */
const SWAY = 26;
/** How often a piece turns over while it falls. */
const TURNS = 5;

/** The shape that all pieces share. */
class Paper {
  readonly context = new GraphicsContext()
    .poly([-10, -4, 2, -10, 10, 4, -2, 10])
    .fill('#fff')
    .stroke({ color: '#2a1408', width: 2 });
}

/** Coloured paper that falls once, each time that the view is shown. */
export class Confetti extends Component {
  private begun = 0;
  /** When the confetti was last drawn. */
  private seen = Number.NEGATIVE_INFINITY;
  private papers = Array.from({ length: SCRAP_COUNT }, (_, k) => {
    const paper = draw(this, new Graphics(single(Paper).context));
    paper.tint = COLORS[k % COLORS.length];
    return paper;
  });

  constructor() {
    super();
    this.touchEnabled = false;
    this.onRender = () => this.fall();
  }

  private fall(): void {
    if (clock.now - this.seen > HIDDEN_AFTER) this.begun = clock.now;
    this.seen = clock.now;
    for (const [k, paper] of this.papers.entries()) {
      // These factors spread the pieces evenly but without a visible pattern.
      const place = (k * 0.7549) % 1;
      const part = (clock.now - this.begun - LAST_START * ((k * 0.5698) % 1)) / FALL_TIME;
      paper.visible = part > 0 && part < 1;
      if (!paper.visible) continue;
      const turn = TURNS * part * Math.PI + k;
      paper.position.set(this.width * place + SWAY * Math.sin(turn / 2), this.height * part ** 1.3);
      paper.scale.set(1, Math.cos(turn));
      paper.rotation = turn / 3;
    }
  }
}
export const confetti = part(Confetti);
