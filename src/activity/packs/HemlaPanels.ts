/*
 * Shows two dialogs for money envelopes: a large closed envelope, and a small popup with the sum
 * that was found or paid out. A tap on the envelope dispatches HemlaEvent1 and hides the dialog at
 * once, without waiting for a reply. The popup takes no arguments: show reads the sum and the kind
 * of message from HemlaNews, so these must be set before it runs.
 */
import { UI_ID_HEMLAHB } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cover, popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { HemlaData, HemlaNews, yuan } from './HemlaData';
import { HemlaEvent1 } from './PackEvents';

const line = { left: 30, right: 30, align: 'center', fit: true } as const;
/** Number of the text before the seven wishes, one for each day. */
const WISHES = 1007619 /* 1. 活动期间，… */;

/** The money that was in an envelope, or that was paid out. */
export class HemlaPanel extends skinned(
  Dialog,
  skin(
    'HemlaPanelSkin',
    SCREEN,
    popup(
      'panel',
      { size: 'small', height: 410, textId: 1007611 /* 恭喜发财 */ },
      label('caption', { look: 'onPaper', y: 68, ...line }),
      label('money', { look: 'headingOnPaper', size: 56, y: 118, ...line }),
      label('wish', { look: 'noteOnPaper', y: 204, ...line }),
      button('btn', { centerX: 0, bottom: 34, width: 216, height: 72, kind: 'main', textId: 1001218 /* 确定 */ }),
    ),
  ),
) {
  static get instance(): HemlaPanel {
    return single(HemlaPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 120;

  override show(): void {
    super.show();
    const { money, isPaidOut } = HemlaNews.instance;
    this.caption.text = getLanguage(isPaidOut ? 1007618 /* 已经提现 */ : 1007612 /* 红包里有 */);
    this.money.text = getLanguage(1007613 /* {0}元 */, yuan(money));
    // The text number is WISHES plus day1, so a day1 of 1 gives 1007620. A payout has no wish, and
    // the label is emptied so that the wish of an earlier opening doesn't stay in view.
    this.wish.text = isPaidOut ? '' : getLanguage(WISHES + HemlaData.instance.day1);
  }
}

/**
 * Scales the group and its picture alike, from 136 by 172 to 272 by 344. The group is centred by
 * its own size, so the two must keep the same factor.
 */
const ENVELOPE_SCALE = 2;

/** Today's envelope in the middle of the screen. A tap anywhere opens it. */
export class HemlaPanel4 extends skinned(
  Dialog,
  skin(
    'HemlaPanel3Skin',
    SCREEN,
    cover(),
    group(
      'panel',
      { centerX: 0, centerY: -40, width: 136 * ENVELOPE_SCALE, height: 172 * ENVELOPE_SCALE },
      image({ source: '262_json.closed', width: 136 * ENVELOPE_SCALE, height: 172 * ENVELOPE_SCALE }),
      label({ look: 'heading', y: 250, width: 136 * ENVELOPE_SCALE, align: 'center', textId: 1007609 /* 点我拆开 */ }),
    ),
  ),
) {
  static get instance(): HemlaPanel4 {
    return single(HemlaPanel4);
  }

  protected override lift = 120;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, () => {
      MvcEventDispatcher.dispatch(UI_ID_HEMLAHB, new HemlaEvent1());
      this.hide();
    });
  }
}
