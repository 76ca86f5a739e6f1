import { Common } from '../../core/Common';
import { assign } from '../../engine/assign';
import { BitmapLabel } from '../../engine/bitmapLabel';
import { Component } from '../../engine/component';
import { single } from '../../engine/single';
import { stopTweens, tween } from '../../engine/tween';
import { Hits } from '../records';
import type { HurtVo } from '../WarReportVo';

/** Numbers that can be used again, and how many lie on each fighter. */
class Pool {
  readonly fontList: FontUnit[] = [];
  readonly counts: Record<number, number> = {};
}

/** Pixels by which each number on a fighter is lower than the last one, and after how many it begins anew. */
const STEP = 15;
const STEPS = 5;

/** A number, or a word for it, that rises from a fighter who is hit. */
export class FontUnit extends Component {
  /** The number for a hit. Its animation has already begun. */
  static getFont(hit: HurtVo): FontUnit {
    const { fontList, counts } = single(Pool);
    const number = fontList.pop() ?? new FontUnit();
    const count = counts[hit.fid] ?? 0;
    counts[hit.fid] = (count + 1) % STEPS;
    number.show(hit, STEP * count);
    return number;
  }

  private font = this.addChild(new BitmapLabel());
  private hurtFont = this.addChild(new BitmapLabel());

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.font.font = 'font3_fnt';
    this.hurtFont.letterSpacing = -4;
    this.hurtFont.y = 4;
  }

  private show(hit: HurtVo, lower: number): void {
    const { att, hurt, x, y } = hit;
    const { font, hurtFont } = this;
    font.text = att;
    font.x = hurt ? 0 : 48;
    hurtFont.font = fontOf(hit);
    hurtFont.text = hurt ? (hurt > 0 ? '+' : '-') + Math.abs(hurt) : '';
    hurtFont.x = att ? font.width : 25;
    // Longer numbers begin further left, so that they stay over the fighter.
    const aside = hurt && 72 - 14 * String(hurt).length;
    this.fly(this.inSight(x - 84 + aside), y - 80 + lower);
  }

  /** The place nearest to `x` where the number doesn't run off the screen. */
  private inSight(x: number, scale = 1): number {
    const { left, right } = this.getLocalBounds();
    return Math.max(-left * scale, Math.min(x, Common.instance.stageWidth - right * scale));
  }

  private fly(x: number, y: number): void {
    stopTweens(this);
    assign(this, { x: this.inSight(x - 60, 2), y: y - 20, scaleX: 2, scaleY: 2, alpha: 1 });
    tween<FontUnit>(this)
      .to({ x, y, scaleX: 1, scaleY: 1 }, 90)
      .wait(400)
      .to({ y: y - 80, alpha: 0.2 }, 300)
      .call(() => {
        this.removeFromParent();
        single(Pool).fontList.push(this);
      });
  }
}

function fontOf({ isEnergy, hurt, restrain, type, camp }: HurtVo): string {
  if (isEnergy) return 'font5_fnt';
  if (hurt > 0) return 'font2_fnt';
  if (restrain) return 'font6_fnt';
  if (type === Hits.again) return 'font7_fnt';
  if (type === Hits.drained) return 'font2_fnt';
  if (type === Hits.reflected) return 'font3_fnt';
  return camp === 1 ? 'font1_fnt' : 'font3_fnt';
}
