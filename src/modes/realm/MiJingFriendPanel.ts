/*
 * Lists the player's friends so that one or all of them can be asked to help against the boss.
 * Opening the panel sends a request, and the rows are filled when friendUpdate changes in
 * MiJingData. A row reads from friendList1 whether its friend has been asked. The buttons in the
 * rows have no handlers of their own: the panel catches taps on the list and works out the row.
 */
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { Button } from '../../engine/button';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import type { FriendVo } from '../../social/friends/FriendData';
import { PERSON, person, presenceOf, showPerson } from '../../social/friends/person';
import { quietPage } from '../../widgets/QuietPage';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { ask } from './MiJingCommands';
import { MiJingData } from './MiJingData';
import { MiJingFriendEvent, MiJingFriendEvent2 } from './MiJingEvents';

const MiJingFriendRenderSkin = skin(
  'MiJingFriendRenderSkin',
  PERSON,
  person(),
  label('state', { look: 'noteOnPaper', x: 114, y: 69, width: 182, fit: true }),
  button('askBtn', { kind: 'claim', x: 424, y: 20, width: 144 }),
);

/** A friend who could help. */
class MiJingFriendRender extends skinned(ListRenderer<FriendVo>, MiJingFriendRenderSkin) {
  protected refresh(): void {
    const { pid, isOnline } = this.data;
    showPerson(this, this.data);
    this.state.text = presenceOf(this.data);
    this.state.color = isOnline ? '#28721a' : '#643200';
    // friendList1 holds the pids of friends already asked. Disabling the button keeps the player
    // from asking the same friend twice.
    const isAsked = MiJingData.instance.friendList1.includes(pid);
    this.askBtn.enabled = !isAsked;
    this.askBtn.textId = isAsked ? 1007718 /* 已求援 */ : 1007717 /* 求援 */;
  }
}

const MiJingFriendPanelSkin = skin(
  'MiJingFriendPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 760, textId: 1007720 /* 好友助战 */ },
    label('note', { look: 'noteOnPaper', x: 24, y: 50, width: 568, align: 'center' }),
    scrollList('bar', 'list', {
      x: PADDING,
      top: 112,
      width: PERSON.width,
      bottom: 120,
      itemRenderer: () => MiJingFriendRender,
      layout: column({ vgap: 4 }),
    }),
    quietPage('quiet', { x: 62, y: 112, scaleX: 0.8, scaleY: 0.8, visible: false }),
    button('askAllBtn', { centerX: 0, bottom: 28, width: 256, textId: 1007719 /* 一键求援 */ }),
  ),
);

/** Asks friends for help against the boss. */
export class MiJingFriendPanel extends skinned(Dialog, MiJingFriendPanelSkin) {
  static get instance(): MiJingFriendPanel {
    return single(MiJingFriendPanel);
  }

  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.note.text = getLanguage(1007728 /* 在线的好友收到求… */);
    this.watch(MiJingData.instance, ['friendUpdate'], this.fill);
    // Faces can change after the rows are filled, so the rows are drawn again without replacing
    // the list.
    this.watch(SingleRoleData.instance, ['faces'], () => this.list.dataProvider.refresh());
    this.askAllBtn.on(TAP, () => {
      const free = MiJingData.instance.getFrienfIds();
      if (free.length) ask(new MiJingFriendEvent2({ num: free }));
    });
    this.list.on(TAP, ({ target }: Touch) => {
      // A tap counts only if it hits a button inside a row. Taps elsewhere on the row leave friend
      // falsy and end here.
      const friend = closest(target, Button) && closest(target, MiJingFriendRender)?.data;
      if (!friend) return;
      // A single friend goes out as a list of one, since the event takes an array of pids. If
      // getFriends finds nothing for the pid, the player sees the away message and no request is
      // sent.
      if (MiJingData.instance.getFriends(friend.pid)) ask(new MiJingFriendEvent2({ num: [friend.pid] }));
      else ErrorCode.addCode(Codes.away);
    });
  }

  override show(): void {
    super.show();
    // Called without a page, as fill does when there are friends, so the notice about having none
    // does not stand there while the answer is awaited.
    this.quiet.show();
    ask(new MiJingFriendEvent());
  }

  private fill(): void {
    const { friendList } = MiJingData.instance;
    this.list.dataProvider = friendList;
    this.quiet.show(friendList.length ? undefined : { title: 1003857 /* 还没有好友 */ });
  }
}
