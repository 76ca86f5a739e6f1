import { endAutoFights } from '../../battle/autoFights';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { ChainTip } from '../../widgets/modes/ChainTip';

/** On higher stages the strip keeps to the middle part, which is as high as that. */
const LEAST_STAGE_HEIGHT = 1136;
/** Where the button begins, how wide it is, and how far it stands above the lower edge of that part. */
const BUTTON = { x: 236, width: 168, up: 384 };
/** Of the button that ends the fights, on the strip: below it, behind the stage's name, where the foe's face has been. */
const STOP = { x: 286, y: 80, width: 112, height: 60 };

/** The campaign's fights begin by themselves. */
export class ShijieDTTip extends ChainTip {
  static get instance(): ShijieDTTip {
    return single(ShijieDTTip);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    assign(this.btn, STOP);
    this.strip.width = BUTTON.width;
    // The switch below says what they run for.
    this.says.visible = false;
    this.runners.x = BUTTON.width / 2;
  }

  /**
   * The strip hides the button to the next fight, which isn't needed meanwhile: the button stands at the lower edge,
   * the strip in the middle.
   */
  override onResizePanel(): void {
    super.onResizePanel();
    this.strip.position.set(BUTTON.x, (this.height + LEAST_STAGE_HEIGHT) / 2 - BUTTON.up);
  }

  desZhd(): void {
    endAutoFights();
    this.desThis();
  }
}
