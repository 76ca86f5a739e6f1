import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ChainTip } from '../../widgets/modes/ChainTip';

/** Height of the screen's middle, and how far above the lower edge the button begins. */
const [MIDDLE, BUTTON] = [1136, 384];

/** The campaign's fights begin by themselves. */
export class ShijieDTTip extends ChainTip {
  static get instance(): ShijieDTTip {
    return single(ShijieDTTip);
  }

  /** On the button to the next fight, which nobody needs meanwhile: it stands at the lower edge, the strip in the middle. */
  override onResizePanel(): void {
    super.onResizePanel();
    this.strip.y = (this.height + MIDDLE) / 2 - BUTTON;
  }

  desZhd(): void {
    RoleData.instance.autoFight = false;
    this.desThis();
  }
}
