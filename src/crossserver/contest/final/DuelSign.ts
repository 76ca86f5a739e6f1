import { UIUtil } from '../../../core/util/UIUtil';
import { assign } from '../../../engine/assign';
import { Button, type ButtonProps } from '../../../engine/button';
import { part } from '../../../engine/skin';

/** What players can do with a fight of the final: bet on it, watch it, or see it again. */
export type Offer = 'bet' | 'fight' | 'view';
const clips: Record<Offer, { res: string; scale: number }> = {
  bet: { res: 'cross_mc0', scale: 1 },
  fight: { res: 'gongjitexiao', scale: 0.7 },
  view: { res: '', scale: 1 },
};
const SIGN_SIZE = 44;

/** The sign of a duel, where the ways of two players meet. */
export class DuelSign extends Button {
  /** The fight, as "pid-pid-round". */
  key = '';

  constructor() {
    super();
    this.kind = 'plain';
    assign(this, { width: SIGN_SIZE, height: SIGN_SIZE });
  }

  show(key: string | undefined, offer: Offer | undefined): void {
    this.visible = !!key && !!offer;
    if (!key || !offer) return;
    this.key = key;
    const { res, scale } = clips[offer];
    this.up = offer === 'view' ? '240_json.view' : undefined;
    UIUtil.showMc(this, res, { name: 'sign', x: SIGN_SIZE / 2, y: SIGN_SIZE / 2, scale });
  }
}
export const duelSign = part<DuelSign, ButtonProps>(DuelSign);
