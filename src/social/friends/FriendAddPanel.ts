/*
 * Lists players who could become friends, either suggested by the server or found by name, and
 * sends them requests. Both kinds of answers come back through FriendData, whose `update` makes
 * the panel read `applyList` again. A single request starts from the button in a row, a joint one
 * from the button below the list. `addPid` is a signal from the command that one player has passed
 * the channel's check, and the matching row is then marked.
 */
import { UI_ID_FRIEND } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label, textInput } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { SingleRoleData } from '../../modes/profiles/SingleRoleData';
import { FriendData, type FriendVo } from './FriendData';
import { FriendApplyEvent, FriendFindEvent, FriendIntroEvent } from './FriendEvents';
import { rows, SHEET } from './FriendPanel';
import { FriendAddRender } from './FriendRender';

const FriendAddPanelSkin = skin(
  'FriendAddPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    SHEET,
    textInput('nameLb', { x: 20, y: 18, width: 420, height: 60, textId: 1003829 /* 输入主公的名字 */ }),
    button('findBtn', { kind: 'second', x: 452, y: 16, width: 144, textId: 1003827 /* 搜索 */ }),
    label('title', { look: 'noteOnPaper', x: 24, y: 90, textId: 1003826 /* 可能聊得来的人 */ }),
    scrollList('bar', 'list', { ...rows, top: 122, bottom: 92, itemRenderer: () => FriendAddRender }),
    button('changeBtn', { kind: 'second', x: 72, bottom: 16, width: 216, textId: 1003811 /* 换一批 */ }),
    button('allBtn', { kind: 'claim', x: 328, bottom: 16, width: 216, textId: 1003812 /* 全部添加 */ }),
  ),
);

const ask = (event: FriendIntroEvent): void => MvcEventDispatcher.dispatch(UI_ID_FRIEND, event);
/**
 * Both arrays keep the order of `people`, since the command pairs a pid with its openid by
 * position.
 */
const applyTo = (people: FriendVo[]): void =>
  ask(new FriendApplyEvent({ pidArr: people.map(({ pid }) => pid), openPidArr: people.map(({ openid }) => openid) }));

/** Players whom the player could ask to be friends. A field searches for them by name. */
export class FriendAddPanel extends skinned(UIPanel, FriendAddPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const friends = FriendData.instance;
    this.watch(friends, ['update'], () => this.list.dataProvider.replaceAll([...friends.applyList]));
    this.watch(friends, ['addPid'], this.markAsked);
    // Portraits come later than the list, so only the rows that already exist are drawn again.
    this.watch(SingleRoleData.instance, ['faces'], () => {
      for (const row of this.list.cellsOf(FriendAddRender)) row.showWho();
    });
    this.nameLb.on(TAP, () => {
      this.nameLb.text = '';
    });
    this.findBtn.on(TAP, () => {
      // A name made only of blanks becomes empty and sends no request.
      const roleName = this.nameLb.text.trim();
      if (roleName) ask(new FriendFindEvent({ roleName }));
    });
    this.changeBtn.on(TAP, () => ask(new FriendIntroEvent()));
    this.allBtn.on(TAP, () => {
      // Goes through the cells and not through `applyList`, because only a cell knows whether its
      // button is still enabled. Without such a row, nothing is sent.
      const free = this.list.cellsOf(FriendAddRender).filter(({ btn }) => btn.enabled);
      if (free.length) applyTo(free.map(({ data }) => data));
    });
    this.list.on(TAP, ({ target }: Touch) => {
      const row = closest(target, FriendAddRender);
      // One listener serves all rows, and only a tap on the button itself counts.
      if (row && target === row.btn) applyTo([row.data]);
    });
  }

  override show(): void {
    super.show();
    this.nameLb.text = '';
    ask(new FriendIntroEvent());
  }

  private markAsked(): void {
    const friends = FriendData.instance;
    if (!friends.addPid) return;
    for (const row of this.list.cellsOf(FriendAddRender)) if (row.data.pid === friends.addPid) row.markAsked();
    // Back to 0, which stands for no player, so that the same pid can be signalled again later: 7,
    // 0, 7 are three changes. If the reset calls this method once more, the check at the top ends
    // it.
    friends.addPid = 0;
  }
}
