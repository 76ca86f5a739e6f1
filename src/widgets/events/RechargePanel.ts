import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER } from '../../core/ui/style';
import { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { setProps } from '../../engine/skin';
import type { ShopVo } from '../../shop/tables';
import { EventPanel } from './EventPanel';
import { toRecharge } from './PackRow';

/** Base of the panels with gifts for recharging. A button on the banner leads to the payment. */
export abstract class RechargePanel extends EventPanel<ShopVo> {
  protected picture = 'recharge';
  /** The text on that button. */
  protected wayText = 1004845 /* 去充值 */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const pay = setProps(new Button(), { kind: 'second', x: 226, y: HEADER + 128, width: 132, height: 58 });
    pay.text = getLanguage(this.wayText);
    this.addChild(pay).on(TAP, () => {
      toRecharge();
      this.parent?.removeFromParent();
    });
  }
}
