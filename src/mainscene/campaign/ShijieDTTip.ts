import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ChainTip } from '../../widgets/modes/ChainTip';

/** On higher screens the strip stays in the middle part, which has this height. */
const LEAST_STAGE_HEIGHT = 1136;
/** Left edge and width of the boss's button, and how far its top is above the lower edge of the middle part. */
const BUTTON = { x: 236, width: 168, up: 384 };
/** Place of the button that stops the fights. It lies below the strip, where the foe's face was. */
const STOP = { x: 286, y: 80, width: 112, height: 60 };

/** The strip that covers the boss's button during automatic fights. */
export class ShijieDTTip extends ChainTip {
  static get instance(): ShijieDTTip {
    return single(ShijieDTTip);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    assign(this.btn, STOP);
    this.strip.width = BUTTON.width;
    // The switch below already says that fights go on.
    this.says.visible = false;
    this.runners.x = BUTTON.width / 2;
  }

  /**
   * Covers the button to the next fight, which players don't need during automatic fights. That button stands at the
   * lower edge, but the strip in the middle.
   */
  override onResizePanel(): void {
    super.onResizePanel();
    this.strip.position.set(BUTTON.x, (this.height + LEAST_STAGE_HEIGHT) / 2 - BUTTON.up);
  }

  desZhd(): void {
    RoleData.instance.autoFight = false;
    this.desThis();
  }
}
