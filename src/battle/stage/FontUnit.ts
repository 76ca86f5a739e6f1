import type { PointData } from 'pixi.js';
import { assign } from '../../engine/assign';
import { BitmapLabel } from '../../engine/bitmapLabel';
import { type Box, shared } from '../../engine/box';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { stopTweens, tween } from '../../engine/tween';
import { Hits } from '../records';
import type { HurtVo } from '../WarReportVo';

/** Numbers that can be used again, and those that players are reading. */
class Pool {
  readonly fontList: FontUnit[] = [];
  readonly shown = new Set<FontUnit>();
}

/** Width of the field in pixels. No digit may lie outside. */
const FIELD_WIDTH = 640;
/**
 * Pixels at the field's edge that stay without digits, as the edge is out of sight while the last blow is shown larger.
 */
const FIELD_MARGIN = 22;
/** Scale at which a number appears. */
const FIRST_SCALE = 2;
/** Scale at which healing appears, to look calmer. */
const FIRST_SCALE_OF_HEALING = 1;
/** Most width of digits in pixels, so that even millions stay above their fighter. */
const MOST_WIDTH = 150;
/** Most width of digits if several fighters are hit at once. */
const MOST_WIDTH_AMONG = 108;
/** How much wider digits may be while they appear. */
const FIRST_WIDTH_FACTOR = 1.25;
/** Milliseconds for which critical blows can be read. */
const CRITICAL_TIME = 420;
/** Milliseconds for which other numbers can be read. */
const USUAL_TIME = 300;
/** Milliseconds that numbers take to fade. */
const FADING_TIME = 220;
/** Height of the bars above a fighter, which the digits leave free. */
const BARS_HEIGHT = 16;
/**
 * Places that a number tries, in pixels beside and above the usual one over its fighter. Places further away cost more.
 */
const ASIDE = [0, -12, 12, -24, 24, -36, 36];
const ABOVE_PLACE = [0, -8, -16, 8, 16, 24, 32, 40, 48, 56, 64, 72, 80, 88, 96];
const COST_OF_DISTANCE = 0.12;
/** Pixels on both sides of the digits, so that two neighbours don't look like one number. */
const SIDE_ROOM = 9;
/** Cost of each square pixel of a face or a bar that the number hides. */
const COST_OF_FACE = 1;
/** Cost of each square pixel of another number that this one hides. */
const COST_OF_NUMBER = 3;
/** Scale of the word above the digits, and how far it stands above them. */
const WORD = { scale: 0.8, y: -35 };

/** A number, or a word for it, that rises from a fighter who is hit. */
export class FontUnit extends Component {
  /** The number for a hit. Its animation has already begun. */
  static getFont(hit: HurtVo): FontUnit {
    const number = single(Pool).fontList.pop() ?? new FontUnit();
    number.show(hit);
    return number;
  }

  private font = this.addChild(new BitmapLabel());
  private hurtFont = this.addChild(new BitmapLabel());
  /** The area that the number covers while players read it. */
  private area: Box = [0, 0, 0, 0];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.font.font = 'font3_fnt';
    this.hurtFont.letterSpacing = -12;
  }

  private show(hit: HurtVo): void {
    const { att, hurt, type } = hit;
    const { font, hurtFont } = this;
    font.text = att;
    hurtFont.font = fontOf(hit);
    hurtFont.text = hurt ? (hurt > 0 ? '+' : '-') + Math.abs(hurt) : '';
    // The word stands above the digits, both over the fighter's middle.
    font.scale.set(hurt ? WORD.scale : 1);
    font.position.set((-font.width * font.scaleX) / 2, hurt ? WORD.y : 0);
    hurtFont.x = -hurtFont.width / 2;
    const widest = hit.company > 1 ? MOST_WIDTH_AMONG : MOST_WIDTH;
    const size = Math.min(sizeOf(hit), widest / hurtFont.width);
    const swollen = Math.min(
      size * (hurt > 0 ? FIRST_SCALE_OF_HEALING : FIRST_SCALE),
      (FIRST_WIDTH_FACTOR * widest) / this.broad,
    );
    const { x, y } = this.settle(hit, size);
    this.fly(x, y, size, swollen, type === Hits.critical ? CRITICAL_TIME : USUAL_TIME);
  }

  /** Width of the word or of the digits at full size, whichever are broader. */
  private get broad(): number {
    return Math.max(this.font.width * this.font.scaleX, this.hurtFont.width);
  }

  /** Takes the place above the fighter, or one near it where the number hides less. */
  private settle({ x, y, tall, seen }: HurtVo, size: number): PointData {
    const { font, hurtFont } = this;
    const above = size * Math.max(0, -font.y);
    const below = size * (hurtFont.text ? hurtFont : font).height;
    const width = size * this.broad + 2 * SIDE_ROOM;
    const numbers = [...single(Pool).shown].map((other) => other.area);
    let best = { x, y, cost: Infinity };
    for (const up of ABOVE_PLACE) {
      for (const aside of ASIDE) {
        const [toX, toY] = [this.within(x + aside, size), y - tall - BARS_HEIGHT - below - up];
        const place: Box = [toX - width / 2, toY - above, toX + width / 2, toY + below];
        let cost = COST_OF_DISTANCE * (aside ** 2 + up ** 2);
        for (const other of seen) cost += COST_OF_FACE * shared(place, other);
        for (const number of numbers) cost += COST_OF_NUMBER * shared(place, number);
        if (cost >= best.cost) continue;
        best = { x: toX, y: toY, cost };
        this.area = place;
      }
    }
    single(Pool).shown.add(this);
    return best;
  }

  /** The nearest place at which the whole number is visible at this size. */
  private within(x: number, size: number): number {
    const half = Math.min(FIELD_MARGIN + (size * this.broad) / 2, FIELD_WIDTH / 2);
    return Math.min(Math.max(x, half), FIELD_WIDTH - half);
  }

  private fly(x: number, y: number, size: number, first: number, ms: number): void {
    stopTweens(this);
    assign(this, { x: this.within(x - 60, first), y: y - 20, scaleX: first, scaleY: first, alpha: 1 });
    tween<FontUnit>(this)
      .to({ x, y, scaleX: size, scaleY: size }, 90)
      .wait(ms)
      .call(() => single(Pool).shown.delete(this))
      .to({ y: y - 80, alpha: 0.2 }, FADING_TIME)
      .call(() => {
        this.removeFromParent();
        single(Pool).fontList.push(this);
      });
  }
}

/** Size of digits for the smallest hits. */
const SCRATCH_SIZE = 0.56;
/** Size of digits for a hit that takes half of the full health or more. */
const GREAT_HIT_SIZE = 0.76;
/** How much larger the digits of critical blows are. */
const CRITICAL_FACTOR = 1.25;
const sizeOf = ({ type, share }: HurtVo): number =>
  (SCRATCH_SIZE + (GREAT_HIT_SIZE - SCRATCH_SIZE) * Math.min(1, 2 * share)) *
  (type === Hits.critical ? CRITICAL_FACTOR : 1);

function fontOf({ isEnergy, hurt, restrain, type, font }: HurtVo): string {
  if (isEnergy) return 'font5_fnt';
  if (hurt > 0) return 'font2_fnt';
  if (restrain) return 'font6_fnt';
  if (type === Hits.again) return 'font7_fnt';
  if (type === Hits.drained) return 'font2_fnt';
  if (type === Hits.reflected) return 'font3_fnt';
  return font || 'font3_fnt';
}
