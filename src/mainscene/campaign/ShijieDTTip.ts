import { endAutoFights } from '../../battle/autoFights';
import { single } from '../../engine/single';
import { ChainTip } from '../../widgets/modes/ChainTip';

/** Height of the screen's middle; where the button begins, and how far above the lower edge. */
const MIDDLE = 1136;
const BUTTON = { x: 236, up: 384 };

/** The campaign's fights begin by themselves. */
export class ShijieDTTip extends ChainTip {
  static get instance(): ShijieDTTip {
    return single(ShijieDTTip);
  }

  /**
   * The strip hides the button to the next fight, which isn't needed meanwhile: the button stands at the lower edge,
   * the strip in the middle.
   */
  override onResizePanel(): void {
    super.onResizePanel();
    this.strip.position.set(BUTTON.x, (this.height + MIDDLE) / 2 - BUTTON.up);
  }

  desZhd(): void {
    endAutoFights();
    this.desThis();
  }
}
