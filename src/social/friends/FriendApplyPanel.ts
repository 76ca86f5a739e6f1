/*
 * Shows the players who ask for friendship and lets the player answer one or all of them. show()
 * requests the list, and the answer raises `update` in FriendData, which leads to showAll().
 * answer() takes the people off the local list without waiting for the server. If the server
 * refuses, or accepts fewer people than were sent, the command raises `stillAsk` and the panel
 * requests the list anew.
 */
import { tuned } from '../../config/loading/ConfigDefinition';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { UI_ID_FRIEND } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { SingleRoleData } from '../../modes/profiles/SingleRoleData';
import { quietPage } from '../../widgets/QuietPage';
import { FriendData, type FriendVo } from './FriendData';
import { FriendApplyInfoEvent, FriendOperateEvent } from './FriendEvents';
import { emptyPlace, rows, SHEET } from './FriendPanel';
import { FriendApplyRender } from './FriendRender';
import { ACCEPT, REFUSE } from './rules';

const FriendApplyPanelSkin = skin(
  'FriendApplyPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    SHEET,
    label('count', { look: 'noteOnPaper', x: 24, y: 20 }),
    scrollList('bar', 'list', { ...rows, top: 54, bottom: 92, itemRenderer: () => FriendApplyRender }),
    quietPage('quiet', emptyPlace),
    button('refuseAllBtn', { kind: 'second', x: 72, bottom: 16, width: 216, textId: 1003815 /* 全部拒绝 */ }),
    button('acceptAllBtn', { kind: 'claim', x: 328, bottom: 16, width: 216, textId: 1003816 /* 全部同意 */ }),
  ),
);

const NOBODY = 100144 /* 现在没有人申请 */;

/** Players who want to be friends of the player. */
export class FriendApplyPanel extends skinned(UIPanel, FriendApplyPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(FriendData.instance, ['update'], this.showAll);
    // The portraits have arrived. The rows are drawn again with the same people.
    this.watch(SingleRoleData.instance, ['faces'], () => this.list.dataProvider.refresh());
    this.watch(FriendData.instance, ['stillAsk'], this.ask);
    // Reads the list at the time of the tap, as it changes with each answer.
    this.acceptAllBtn.on(TAP, () => this.answer(FriendData.instance.applyList, ACCEPT));
    this.refuseAllBtn.on(TAP, () => this.answer(FriendData.instance.applyList, REFUSE));
    this.list.on(TAP, ({ target }: Touch) => {
      // Outside a row there is no match. Inside one, only its two buttons count.
      const row = closest(target, FriendApplyRender);
      if (row && target === row.acceptBtn) this.answer([row.data], ACCEPT);
      if (row && target === row.refuseBtn) this.answer([row.data], REFUSE);
    });
  }

  override show(): void {
    super.show();
    this.ask();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendApplyInfoEvent());
  }

  private answer(people: FriendVo[], typee: typeof ACCEPT | typeof REFUSE): void {
    // Reached through the buttons for all when the list is empty. The player gets a message, and
    // no event is dispatched.
    if (!people.length) {
      ErrorCode.addCode(NOBODY);
      return;
    }
    // The loop below goes over these ids and not over `people`, which may be `applyList` itself.
    const pidArr = people.map(({ pid }) => pid);
    // Only accepting needs names, for the message about each new friend. They stand in the order
    // of `pidArr`, since the command matches them by position.
    const names = typee === ACCEPT ? people.map(({ nickname }) => nickname) : [];
    const openids = people.map(({ openid }) => openid);
    MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendOperateEvent({ pidArr, typee, names, openids }));
    for (const pid of pidArr) FriendData.instance.delApply(pid);
    // Called directly, because `update` isn't raised here and would otherwise bring the new list
    // to the screen only after the server's reply.
    this.showAll();
  }

  /**
   * Draws the list, the count and the empty page, and lets the red dot follow the local list. When
   * the last of three applicants is answered, the length is 0, so the page appears and the dot
   * goes out at once, before the server has replied.
   */
  private showAll(): void {
    const { applyList } = FriendData.instance;
    this.list.dataProvider.replaceAll([...applyList]);
    this.count.text = getLanguage(1003831 /* 收到的申请 {0… */, applyList.length, tuned(Tuning.mostApplicants));
    this.quiet.show(applyList.length ? undefined : { title: 1003859 /* 现在没有人申请 */, picture: 'noGuests_jpg' });
    const dots = HongDianData.instance;
    if (applyList.length) dots.addHongdian(RedDots.applicants);
    else dots.delHongdian(RedDots.applicants);
  }
}
