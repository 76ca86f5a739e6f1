import { TAP_FIRST, type Touch } from '../../engine/component';
import { spring, unroll } from '../anim/motion';
import { Common } from '../Common';
import { UIUtil } from '../util/UIUtil';
import { WayOut } from './popup';
import { UIComponent } from './UIComponent';

/** Label of parts that close their popup when the player taps them. */
const CLOSES = 'hideUiPop';

/**
 * A popup on the popup layer. It grows in and fades out. It closes by a tap on `btnClose`, on its shade (`bg1`,
 * `imgBg`) or on any part with the label "hideUiPop". Subclasses fill it in `init`, which gets the arguments of `show`.
 */
export abstract class UIPop extends UIComponent {
  /** Whether taps close the popup. */
  tapEventListener = true;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.partNamed('grpMid')?.pin({ centerY: 0 });
    for (const part of [this.partNamed('imgBg'), this.partNamed('bg1')]) if (part) part.label = CLOSES;
    this.on(TAP_FIRST, this.closeByTap, this);
  }

  override show(...args: any[]): void {
    super.show(...args);
    UIUtil.popPanel(this);
    spring(this);
    unroll(this);
    this.init(...args);
  }

  /** Called when the popup begins to grow. */
  protected init(..._args: any[]): void {}

  /** Lets the popup fade out. It takes no touches meanwhile, and then leaves the stage. */
  override hide(): void {
    this.rest();
    UIUtil.endPop(this);
    const isFading = this.eventMode === 'none';
    if (this.parent && !isFading) UIUtil.hidePanel(this);
  }

  private closeByTap(tap: Touch): void {
    const { target } = tap;
    const isOut = target instanceof WayOut || target === this.partNamed('btnClose') || target?.label === CLOSES;
    if (!this.tapEventListener || !isOut) return;
    tap.stopPropagation();
    this.hide();
  }
}

/** Closes all popups of this kind on a layer. Returns whether there were any. */
export function hidePopPanel(layer = Common.instance.popLayer): boolean {
  const popups = layer.children.filter((popup) => popup instanceof UIPop);
  for (const popup of popups) popup.hide();
  return popups.length > 0;
}
