import { getLanguage } from '../../core/text/LanguageManager';
import { closeHint, cover, popupFrame } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from './Dialog';

const line = { left: 40, right: 40, align: 'center', fit: true } as const;

export const GoldAlertPanelSkin = skin(
  'GoldAlertPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 520, height: 330, title: 'title', close: 'btn3' },
    richLabel('lb0', { look: 'headingOnPaper', y: 78, ...line }),
    label('lb1', { look: 'onPaper', y: 126, ...line }),
    label('lb2', { look: 'noteOnPaper', y: 164, ...line }),
    button('btn2', { x: 65, y: 230, width: 180, kind: 'second' }),
    button('btn1', { x: 275, y: 230, width: 180 }),
    closeHint('lb'),
  ),
);

/** Asks before gold is spent: how much, and on what. */
export class GoldAlertPanel extends skinned(Dialog, GoldAlertPanelSkin) {
  static get instance(): GoldAlertPanel {
    return single(GoldAlertPanel);
  }

  protected override closeParts = ['btn2', 'btn3'];
  protected override texts = { lb: 1000160, title: 1000161, btn1: 1000002, btn2: 1000003 };
  private fun?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn1.on(TAP, () => {
      this.hide();
      this.fun?.();
    });
  }

  override show(gold: number, fun: () => void, note1: string, note2 = ''): void {
    super.show();
    this.fun = fun;
    const amount = { text: String(gold), color: 0xffcc00, strokeColor: 0x643210, stroke: 2 };
    this.lb0.runs = [{ text: `${getLanguage(1002239)} ` }, amount];
    this.lb1.text = note1;
    this.lb2.text = note2;
  }
}
