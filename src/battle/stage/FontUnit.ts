import { BitmapLabel } from '../../engine/bitmapLabel';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { stopTweens, tween } from '../../engine/tween';
import { Hits } from '../records';
import type { HurtVo } from '../WarReportVo';

/** Idle numbers, and how many lie on each fighter. */
class Pool {
  readonly fontList: FontUnit[] = [];
  readonly counts: Record<number, number> = {};
}

const STEP = 15;
const STEPS = 5;
/** Of the field: no digit is lost beyond its edge. */
const WIDTH = 640;
/** From a fighter's feet to the digits. */
const HEIGHT = 132;

/** A number, or a word for it, that rises from whoever is hit. */
export class FontUnit extends Component {
  /** One for the hit, on its way already. */
  static getFont(hit: HurtVo): FontUnit {
    const { fontList, counts } = single(Pool);
    const number = fontList.pop() ?? new FontUnit();
    const count = counts[hit.fid] ?? 0;
    counts[hit.fid] = (count + 1) % STEPS;
    number.show(hit, count * STEP);
    return number;
  }

  private font = this.addChild(new BitmapLabel());
  private font1 = this.addChild(new BitmapLabel());

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.font.font = 'font3_fnt';
    this.font1.letterSpacing = -12;
  }

  private show(hit: HurtVo, higher: number): void {
    const { att, hurt, x, y } = hit;
    this.font.text = att;
    this.font1.font = fontOf(hit);
    this.font1.text = hurt ? (hurt > 0 ? '+' : '-') + Math.abs(hurt) : '';
    // The word stands above the digits, both over the middle of whom they are for.
    this.font.position.set(-this.font.width / 2, hurt ? -44 : 0);
    this.font1.x = -this.font1.width / 2;
    const size = sizeOf(hit);
    this.fly(x, y - HEIGHT - higher, size);
  }

  /** The nearest place at which all of it can be read in that size. */
  private within(x: number, size: number): number {
    const half = Math.min((size * Math.max(this.font.width, this.font1.width)) / 2, WIDTH / 2);
    return Math.min(Math.max(x, half), WIDTH - half);
  }

  private fly(x: number, y: number, size: number): void {
    stopTweens(this);
    Object.assign(this, { x: this.within(x - 60, 2 * size), y: y - 20, scaleX: 2 * size, scaleY: 2 * size, alpha: 1 });
    tween<FontUnit>(this)
      .to({ x: this.within(x, size), y, scaleX: size, scaleY: size }, 90)
      .wait(400)
      .to({ y: y - 80, alpha: 0.2 }, 300)
      .call(() => {
        this.removeFromParent();
        single(Pool).fontList.push(this);
      });
  }
}

/** Only a critical blow is told loudly: many fall at once, and faces have to be seen. */
const sizeOf = ({ type }: HurtVo): number => (type === Hits.critical ? 0.84 : 0.56);

function fontOf({ isEnergy, hurt, restrain, type, font }: HurtVo): string {
  if (isEnergy) return 'font5_fnt';
  if (hurt > 0) return 'font2_fnt';
  if (restrain) return 'font6_fnt';
  if (type === Hits.again) return 'font7_fnt';
  if (type === Hits.drained) return 'font2_fnt';
  if (type === Hits.reflected) return 'font3_fnt';
  return font || 'font3_fnt';
}
