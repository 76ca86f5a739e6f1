import { MovieClip } from '../../core/anim/MovieClip';
import { Dialog } from '../../core/ui/Dialog';
import { inMiddle, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';

export const ChainTipSkin = skin(
  'ChainTipSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(1136, button('btn', { kind: 'second', centerX: 0, y: 446, width: 192, textId: 1007730 })),
);

/** Fights begin by themselves until the player says stop. All else on the screen can still be tapped. */
export abstract class ChainTip extends skinned(Dialog, ChainTipSkin) {
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.grpMid.addChild(new MovieClip('zdzdou')).position.set(320, 432);
    this.btn.on(TAP, () => this.desZhd());
  }

  /** The next fight begins, or there is none. */
  desThis(): void {
    this.hide();
  }
  /** The player has had enough. */
  abstract desZhd(): void;
}
