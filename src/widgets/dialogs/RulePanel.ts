import { Common } from '../../core/Common';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, closeHint, cover, paper, paperInner, ribbonTitle } from '../../core/ui/style';
import { button, group, richLabel, scroller } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from './Dialog';

/** Title and button take so much of the frame beside the text. */
const AROUND_TEXT = 281;
/** So many parts a rule can have at most. */
const PARTS = 13;

export const RulePanelSkin = skin(
  'RulePanelSkin',
  { width: 640, height: 1136 },
  cover('bg2'),
  group(
    'group',
    { width: 640, centerY: -30 },
    paper(
      'bg',
      { width: 560 },
      ribbonTitle('title', { y: 16, width: 380 }),
      paperInner(
        'bg1',
        { y: 108 },
        scroller(
          'bar',
          { x: 16, y: 16, width: 488, horizontal: false },
          richLabel('txt', { look: 'onPaper', width: 488, lineSpacing: 6 }),
        ),
      ),
      closeButton('btn0', { right: -8, top: -14 }),
    ),
    button('btn', { centerX: 0, width: 150 }),
    closeHint('lb1', { bottom: undefined }),
  ),
);

/** Explains a function of the game. Its frame is as high as the text; what is higher than the screen scrolls. */
export class RulePanel extends skinned(Dialog, RulePanelSkin) {
  static get instance(): RulePanel {
    return single(RulePanel);
  }

  protected override shade = 'bg2';
  protected override closeParts = ['btn', 'btn0'];
  protected override texts = { btn: 1000002, lb1: 1000160 };

  /** The text of an id, whose places are filled with the texts of the next ids; or a text of its own. */
  override show(id: number, parts = 0, title?: string, content?: string): void {
    super.show();
    this.title.text = title || getLanguage(1000165);
    if (content) this.txt.text = content.replaceAll('[br]', '\n');
    else {
      const values = Array.from({ length: PARTS }, (_, k) =>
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
    const { bg, bg1, bar, txt } = this;
    bar.scrollV = 0;
    bar.height = Math.min(txt.textHeight, Common.instance.stageHeight - AROUND_TEXT - 200);
    bg1.height = bar.height + 33;
    bg.height = bg1.height + AROUND_TEXT;
    this.group.height = bg.height + 32;
    this.btn.y = bg.height - 124;
    this.lb1.y = bg.height + 8;
  }
}
