import { MovieClip } from '../../core/anim/MovieClip';
import { Dialog } from '../../core/ui/Dialog';
import { inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';

/** Below the fights of all screens that it comes to. */
const STRIP = { x: 130, y: 858, width: 380, height: 74 };

const ChainTipSkin = skin(
  'ChainTipSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(1136, lacquer('strip', STRIP, button('btn', { kind: 'second', x: 196, y: 6, width: 174, textId: 1007730 }))),
);

/** Fights begin by themselves until the player says stop. All else on the screen can still be tapped. */
export abstract class ChainTip extends skinned(Dialog, ChainTipSkin) {
  override readonly isQuestion = true;
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.strip.addChild(new MovieClip('zdzdou')).position.set(100, 62);
    this.btn.on(TAP, () => this.desZhd());
  }

  protected override dismiss(): void {
    this.desZhd();
  }

  /** The next fight begins, or there is none. */
  desThis(): void {
    this.hide();
  }
  /** The player has had enough. */
  abstract desZhd(): void;
}
