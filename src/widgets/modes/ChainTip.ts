import { popUp } from '../../core/anim/motion';
import { inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { type Component, SEEING_TIME, TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Runners } from './Runners';

/** Place of the strip. It lies below the fights, on all screens that show it. */
const STRIP = { x: 130, y: 858, width: 380, height: 74 };

const ChainTipSkin = skin(
  'ChainTipSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    lacquer(
      'strip',
      STRIP,
      label('says', { look: 'gain', size: 22, x: 196, y: 24, width: 174, align: 'center', fit: true }),
      button('btn', { kind: 'second', x: 196, y: 6, width: 174, textId: 1007730 /* 停止 */ }),
    ),
  ),
);

/**
 * Tells that fights follow each other, with a button that stops them. The strip lies on the screen of the fights, so
 * windows that open there cover it.
 */
export abstract class ChainTip extends skinned(UIPanel, ChainTipSkin) {
  protected readonly runners = new Runners();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.strip.addChild(this.runners);
    this.runners.position.set(96, 62);
    // The line-up may change between two fights.
    this.watch(RoleData.instance, ['noteChange'], () => this.runners.show());
    this.btn.on(TAP, () => this.desZhd());
  }

  override show(screen: Component): void {
    if (this.parent === screen) return;
    screen.addChild(this);
    super.show();
    // The strip ignores taps for a moment: the player may still mean the part that was there before.
    this.btn.holdTaps(SEEING_TIME);
    popUp(this.strip);
  }

  /** Hides the strip when the next fight begins, or when there is none. */
  desThis(): void {
    this.hide();
  }
  /** Called when the player stops the fights. */
  abstract desZhd(): void;
}
