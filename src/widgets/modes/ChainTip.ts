import { popUp } from '../../core/anim/motion';
import { inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { type Component, SIGHT, TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Runners } from './Runners';

/** The strip's place lies below the fights of all screens that show it. */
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

/** Fights begin by themselves until the player says stop. It lies on their own screen: whatever opens there covers it. */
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
    // The strip takes no taps for a moment: a finger on its way is meant for what stood there.
    this.btn.holdTaps(SIGHT);
    popUp(this.strip);
  }

  /** The next fight begins, or there is none. */
  desThis(): void {
    this.hide();
  }
  /** The player has had enough. */
  abstract desZhd(): void;
}
