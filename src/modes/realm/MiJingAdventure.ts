/*
 * Shows a short story in a small popup with a single button. Callers go through the shared
 * `instance` and hand the text to `show`, so each new story takes the place of the last one.
 */
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

const MiJingTshPanel2Skin = skin(
  'MiJingTshPanel2Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 300, textId: 1007731 /* 奇遇 */ },
    label('storyLb', {
      look: 'onPaper',
      x: 36,
      y: 56,
      width: 448,
      height: 130,
      lineSpacing: 8,
      align: 'center',
      verticalAlign: 'middle',
    }),
    button('btn3', { centerX: 0, bottom: 32, width: 216, textId: 1007729 /* 继续 */ }),
  ),
);

/** Tells the player what has happened on the way. */
export class MiJingTshPanel2 extends skinned(Dialog, MiJingTshPanel2Skin) {
  static get instance(): MiJingTshPanel2 {
    return single(MiJingTshPanel2);
  }

  /**
   * Names the part of the skin that closes the dialog, which is why the button has no handler
   * here.
   */
  protected override closeParts = ['btn3'];

  override show(story: string): void {
    super.show();
    this.storyLb.text = story;
  }
}
