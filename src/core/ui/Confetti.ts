import { Graphics, GraphicsContext } from 'pixi.js';
import { clock } from '../../engine/clock';
import { Component, draw } from '../../engine/component';
import { single } from '../../engine/single';
import { part } from '../../engine/skin';

const COLORS = [0xd8442c, 0xffd24a, 0x58b0f0, 0xfff6dc, 0x7ac850];
const SCRAP_COUNT = 32;
/** Milliseconds that a paper takes to fall. */
const FALL_TIME = 2600;
/** Milliseconds until the last paper sets out. */
const LAST_START = 900;
/** Milliseconds without being drawn after which a view counts as hidden, and its papers fall anew. */
const HIDDEN_AFTER = 1500;
/** How far a paper sways to each side, in pixels. */
const SWAY = 26;
/** How often a paper turns over on its way. */
const TURNS = 5;

/** The shape of each paper. */
class Paper {
  readonly context = new GraphicsContext()
    .poly([-10, -4, 2, -10, 10, 4, -2, 10])
    .fill('#fff')
    .stroke({ color: '#2a1408', width: 2 });
}

/** A handful of coloured paper that falls once, whenever the view is shown anew. */
class Confetti extends Component {
  private begun = 0;
  /** The last time that it was drawn. */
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
      // These steps spread them evenly, and yet without a pattern.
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
