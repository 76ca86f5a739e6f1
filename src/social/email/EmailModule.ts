/*
 * Shows the letters in a list, with one button to delete the read ones and one to claim all goods.
 * Opening the window draws what EmailData already holds and then asks the server for the current
 * letters. The buttons only dispatch events; the commands change EmailData and raise `update`,
 * which draws the list again.
 */
import { UI_ID_EMAIL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { downTo, HEADER, heading, paper, rowList, SCREEN, vista } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { quietPage } from '../../widgets/QuietPage';
import { EmailData, forgetGoods } from './EmailData';
import { EmailDelInfoEvent, EmailInfoEvent, EmailReadInfoEvent } from './EmailEvents';
import { EmailRender } from './EmailRender';
import { READ, UNREAD } from './rules';

/** Top of the letters below the picture of the courier. */
const BELOW_COURIER = 258;

const EmailModuleSkin = skin(
  'EmailModuleSkin',
  SCREEN,
  vista(downTo(BELOW_COURIER, HEADER - 14), image({ source: '212_bg_jpg', width: 640, height: 220 })),
  paper(
    { top: BELOW_COURIER, bottom: 100 },
    heading({ y: 14, width: 360, textId: 1006000 /* 系统邮件 */ }),
    rowList('bar', 'list', { top: 54, bottom: 48, itemRenderer: () => EmailRender }),
    quietPage('empty', { bottom: 40, visible: false }),
    // “最多保留100封，已读的先清理”
    label('footnote', { look: 'noteOnPaper', left: 0, right: 0, bottom: 16, align: 'center', textId: 1006007 }),
  ),
  button('delBtn', { kind: 'second', x: 72, bottom: 18, width: 232, textId: 1006003 /* 删除已读 */ }),
  button('allBtn', { kind: 'claim', x: 336, bottom: 18, width: 232, textId: 1006004 /* 一键领取 */ }),
);

/**
 * Picks from all letters in EmailData, not just from the rows on the screen.
 */
const idsOf = (fits: (letter: EmailData['list'][number]) => boolean): number[] =>
  EmailData.instance.list.filter(fits).map(({ id }) => id);

/** The player's letters. */
export class EmailModule extends skinned(Module, EmailModuleSkin) {
  override title = 'wz_json.26' /* 邮件 */;
  protected override hasFullHeader = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `update` rises after an answer from the server, so from here on an empty list really means
    // that there are no letters.
    this.watch(EmailData.instance, ['update'], () => this.showLetters(true));
    this.delBtn.on(TAP, () => {
      const emailIdList = idsOf(({ state }) => state === READ);
      // The marks of deleted letters would otherwise stay in the device's storage.
      emailIdList.forEach(forgetGoods);
      MvcEventDispatcher.dispatch(UI_ID_EMAIL, new EmailDelInfoEvent({ emailIdList }));
    });
    this.allBtn.on(TAP, () => {
      // Unread letters without goods are left out. They are read one by one, with the button in
      // their row.
      const emailIdList = idsOf(({ state, attach }) => state === UNREAD && !!attach);
      MvcEventDispatcher.dispatch(UI_ID_EMAIL, new EmailReadInfoEvent({ emailIdList }));
    });
  }

  override create(): void {
    super.create();
    this.showLetters();
    MvcEventDispatcher.dispatch(UI_ID_EMAIL, new EmailInfoEvent());
  }

  /** Shows the letters. If there are none, the page only says so after the server has answered. */
  private showLetters(isKnown = false): void {
    const { list } = EmailData.instance;
    // Hands over a new array, because EmailData.sort() reorders its own one in place.
    this.list.dataProvider.replaceAll([...list]);
    this.empty.show(list.length || !isKnown ? undefined : { title: 1006006 /* 没有邮件 */ });
  }
}
