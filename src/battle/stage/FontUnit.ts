import { Rectangle } from 'pixi.js';
import { assign } from '../../engine/assign';
import { BitmapLabel } from '../../engine/bitmapLabel';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { ease, stopTweens, tween } from '../../engine/tween';
import { Hits } from '../records';
import type { HurtVo } from '../WarReportVo';

/** Numbers that are free, and those that are being read. */
class Pool {
  readonly fontList: FontUnit[] = [];
  readonly shown = new Set<FontUnit>();
}

/** Width of the field: no digit is lost beyond its edge. */
const WIDTH = 640;
/** The last blow is seen from nearer: what lies at the edge then is lost. */
const MARGIN = 22;
/**
 * Scale at which a number comes in. When a whole team is healed its numbers begin small, or they would hide each other.
 */
const [SWOLLEN, CALM] = [2, 1];
/** Greatest width of digits that are being read: millions leave the fighters beside in sight. */
const WIDEST = 165;
/** How long critical blows can be read, and others. */
const [READ, GLIMPSED] = [520, 360];
/** How quickly a number makes room for the next one, and what lies between them then. */
const [RISE, GAP] = [80, 2];
/** What the digits leave free above a fighter: the bars. */
const BARS = 20;

/** A number, or a word for it, that rises from a fighter who is hit. */
export class FontUnit extends Component {
  /** A label for the hit, which is already on its way. */
  static getFont(hit: HurtVo): FontUnit {
    const number = single(Pool).fontList.pop() ?? new FontUnit();
    number.show(hit);
    return number;
  }

  private font = this.addChild(new BitmapLabel());
  private font1 = this.addChild(new BitmapLabel());
  /** What the digits cover while they are being read, their size then, and how far later ones have raised them. */
  private area = new Rectangle();
  private size = 1;
  private risen = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.font.font = 'font3_fnt';
    this.font1.letterSpacing = -12;
  }

  private show(hit: HurtVo): void {
    const { att, hurt, x, tall } = hit;
    this.font.text = att;
    this.font1.font = fontOf(hit);
    this.font1.text = hurt ? (hurt > 0 ? '+' : '-') + Math.abs(hurt) : '';
    // The word stands above the digits, both over the fighter's middle.
    this.font.position.set(-this.font.width / 2, hurt ? -44 : 0);
    this.font1.x = -this.font1.width / 2;
    const size = Math.min(sizeOf(hit), WIDEST / this.font1.width);
    const y = hit.y - tall - BARS - size * (hurt ? this.font1 : this.font).height;
    this.cover(x, y, size);
    this.fly(x, y, size, hurt > 0 ? CALM : SWOLLEN, hit.type === Hits.critical ? READ : GLIMPSED);
  }

  /** Takes a place in that size, from which others that are still being read go up. */
  private cover(x: number, y: number, size: number): void {
    const { font, font1, area } = this;
    const width = size * Math.max(font.width, font1.width);
    const above = font.text ? -font.y : 0;
    const height = size * (above + (font1.text ? font1 : font).height);
    assign(area, { x: this.within(x, size) - width / 2, y: y - size * above, width, height });
    this.size = size;
    this.raiseOthers();
    single(Pool).shown.add(this);
  }

  private raiseOthers(): void {
    for (const other of single(Pool).shown) {
      if (other === this || !other.area.intersects(this.area)) continue;
      const up = other.area.bottom - this.area.top + GAP;
      other.risen += up;
      other.area.y -= up;
      tween(other.pivot).to({ y: other.risen / other.size }, RISE, ease.quadOut);
      other.raiseOthers();
    }
  }

  /** The nearest place at which all of it can be read in that size. */
  private within(x: number, size: number): number {
    const half = Math.min(MARGIN + (size * Math.max(this.font.width, this.font1.width)) / 2, WIDTH / 2);
    return Math.min(Math.max(x, half), WIDTH - half);
  }

  private fly(x: number, y: number, size: number, swelling: number, ms: number): void {
    for (const part of [this, this.pivot]) stopTweens(part);
    this.risen = this.pivot.y = 0;
    const first = size * swelling;
    assign(this, { x: this.within(x - 60, first), y: y - 20, scaleX: first, scaleY: first, alpha: 1 });
    tween<FontUnit>(this)
      .to({ x: this.within(x, size), y, scaleX: size, scaleY: size }, 90)
      .wait(ms)
      .call(() => single(Pool).shown.delete(this))
      .to({ y: y - 80, alpha: 0.2 }, 300)
      .call(() => {
        this.removeFromParent();
        single(Pool).fontList.push(this);
      });
  }
}

/** Sizes of digits for a scratch, and for a hit that takes half of a life. Critical blows are larger still. */
const [LEAST, MOST, CRITICAL] = [0.56, 0.76, 1.25];
const sizeOf = ({ type, share }: HurtVo): number =>
  (LEAST + (MOST - LEAST) * Math.min(1, 2 * share)) * (type === Hits.critical ? CRITICAL : 1);

function fontOf({ isEnergy, hurt, restrain, type, font }: HurtVo): string {
  if (isEnergy) return 'font5_fnt';
  if (hurt > 0) return 'font2_fnt';
  if (restrain) return 'font6_fnt';
  if (type === Hits.again) return 'font7_fnt';
  if (type === Hits.drained) return 'font2_fnt';
  if (type === Hits.reflected) return 'font3_fnt';
  return font || 'font3_fnt';
}
