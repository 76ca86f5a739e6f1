import { Common } from '../../core/Common';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, paperInner, SCREEN } from '../../core/ui/style';
import { button, richLabel, scroller } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

/** Height of the frame without the text. */
const AROUND_TEXT = 176;
/** Pixels above and below the frame, together. */
const AROUND_HEIGHT = 240;
const MOST_PARTS = 13;
const TEXT_WIDTH = 584 - 4 * PADDING;

const RulePanelSkin = skin(
  'RulePanelSkin',
  SCREEN,
  popup(
    'bg',
    { height: AROUND_TEXT, title: 'title', close: 'btn0', hint: 'lb1', shade: 'bg2' },
    paperInner(
      'bg1',
      { top: 48, bottom: 112 },
      scroller(
        'bar',
        // A full stop at the end of a line may stand out to the right.
        { left: PADDING, right: 0, top: PADDING, bottom: PADDING, horizontal: false },
        richLabel('txt', { look: 'onPaper', width: TEXT_WIDTH, lineSpacing: 8 }),
      ),
    ),
    button('btn', { centerX: 0, bottom: 32, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Explains a function of the game. The frame is as high as the text, which scrolls if it is higher than the screen. */
export class RulePanel extends skinned(Dialog, RulePanelSkin) {
  static get instance(): RulePanel {
    return single(RulePanel);
  }

  protected override shade = 'bg2';
  protected override closeParts = ['btn'];

  /** Shows the text `id`. The texts that follow it by number fill its places. `content` replaces all that. */
  override show(id: number, parts = 0, title?: string, content?: string): void {
    super.show();
    this.title.text = title || getLanguage(1000165 /* 规则说明 */);
    if (content) this.txt.text = content.replaceAll('[br]', '\n');
    else {
      const values = Array.from({ length: MOST_PARTS }, (_, k) =>
        k < parts ? `<font color="#008228" >${getLanguage(id + k + 1)}</font>` : '',
      );
      this.txt.markup = getLanguage(id, ...values);
    }
    this.fit();
  }

  override onResizePanel(): void {
    super.onResizePanel();
    if (this.hasParts) this.fit();
  }

  private fit(): void {
    const room = Common.instance.stageHeight - AROUND_HEIGHT;
    this.bar.scrollV = 0;
    this.bg.height = Math.min(this.txt.textHeight + AROUND_TEXT + 2 * PADDING, room);
  }
}
