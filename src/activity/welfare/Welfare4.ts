/*
 * Sends the code that the player has typed as a Welfare4Event. The panel keeps no state and
 * doesn't wait for an answer: Welfare4Command in WelfareCommands gets the reply and shows the
 * gift.
 */
import { UI_ID_WELFARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { footPrint, PADDING, paper, paperInner, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, image, label, textInput } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ABOVE_TABS, BELOW_BANNER, eventHead } from '../../widgets/events/EventPanel';
import { Welfare4Event } from './WelfareEvents';

/**
 * Equal margins on both sides and centred text keep the heading and the note in the middle of the
 * paper.
 */
const line = { left: 40, right: 40, align: 'center' } as const;

const Welfare4Skin = skin(
  'Welfare4Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    image(footPrint),
    paperInner(
      { y: PADDING, height: 300 },
      label({ look: 'headingOnPaper', y: 26, ...line, textId: 1004714 /* 输入礼包码 */ }),
      textInput('txt', { centerX: 0, y: 80, width: 440, height: 64, maxChars: 40, prompt: '' }),
      button('btn', { centerX: 0, y: 164, width: 216, height: 72, kind: 'main', textId: 1004201 /* 领取 */ }),
      label('note', { look: 'noteOnPaper', y: 252, ...line, fit: true, textId: 1004715 /* 每周公告的末尾就… */ }),
    ),
  ),
);

/** Players enter a code from the notice here, and get its gift. */
export class Welfare4 extends skinned(UIPanel, Welfare4Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.banner.source = 'banner_codes_png';
    this.timeGround.visible = false;
    this.btn.on(TAP, () => {
      const code = this.txt.text;
      // An empty field sends nothing. Any other text goes out just as it was typed, spaces
      // included, and stays in the field afterwards.
      if (code) MvcEventDispatcher.dispatch(UI_ID_WELFARE, new Welfare4Event({ code }));
    });
  }
}
