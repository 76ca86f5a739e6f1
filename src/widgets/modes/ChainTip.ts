import { MovieClip } from '../../core/anim/MovieClip';
import { Dialog } from '../../core/ui/Dialog';
import { inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';

/** Place of the strip. The heroes run on it at (320, 432), above its button. */
const STRIP = { x: 200, y: 350, width: 240, height: 156 };

const ChainTipSkin = skin(
  'ChainTipSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(
    1136,
    lacquer('strip', STRIP, button('btn', { kind: 'second', x: 33, y: 88, width: 174, textId: 1007730 /* 停止 */ })),
  ),
);

/** Tells that fights follow each other, with a button that stops them. All else on the screen can still be tapped. */
export abstract class ChainTip extends skinned(Dialog, ChainTipSkin) {
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.strip.addChild(new MovieClip('zdzdou')).position.set(120, 82);
    this.btn.on(TAP, () => this.desZhd());
  }

  /** Hides the strip when the next fight begins, or when there is none. */
  desThis(): void {
    this.hide();
  }
  /** Called when the player stops the fights. */
  abstract desZhd(): void;
}
