/*
 * Runs the chat window, in which one list serves three tabs by changing its cells and its data.
 * Counters of LiaoTianData and FriendData trigger the methods that refill the list, and these
 * check the open tab first, so that data for another tab is ignored. The tab lives in LiaoTianData
 * as `anNiu`, which lets openChat choose it before the window is shown. Conversations with a
 * single player are left to LiaoTianSinglePanel.
 */
import { Functions } from '../../config/functions';
import { mayEnter, tellFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { SceneManager } from '../../core/ui/SceneManager';
import { HEADER, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleHead1 } from '../../widgets/heroes/RoleHead1';
import { tabStrip } from '../../widgets/TabRender';
import { FriendData } from '../friends/FriendData';
import { frame, linesPlace, toNewest, updateLines } from './frame';
import { Entries, LiaoTianData } from './LiaoTianData';
import { liaoTianPanel, STRIP_HEIGHT } from './LiaoTianPanel';
import { askForTalks, LiaoTianSinglePanel } from './LiaoTianSinglePanel';
import { LiaoTianRender, LiaoTianRender1, LiaoTianRender3 } from './rows';
import { PrivateLines } from './rules';

const LiaoTianModuleSkin = skin(
  'LiaoTianModuleSkin',
  SCREEN,
  ...frame(),
  label('title', { look: 'title', x: 86, y: 24, height: 44, verticalAlign: 'middle' }),
  tabStrip('tabList', { x: 236, y: 18, width: 396 }),
  label('hint', { look: 'note', left: 20, right: 20, bottom: 34, align: 'center' }),
  scrollList('bar', 'list', { ...linesPlace, bottom: STRIP_HEIGHT }),
  liaoTianPanel('input', { bottom: 0 }),
  // “请友善交流，别透露个人信息”
  label('note', { look: 'warning', size: 20, left: 20, right: 20, top: HEADER, align: 'center', textId: 1003610 }),
);

/**
 * Positions in `tabs`, so both must keep the same order. The text ids don't ascend, because the
 * system tab comes before the private one.
 */
const [WORLD, SYSTEM, PRIVATE] = [0, 1, 2];
// “世界” “系统” “私聊”
const tabs = [1003605, 1003607, 1003606].map((txt, idx) => ({ idx, txt, fun: Functions.chat }));

/** The chat, with three tabs: the world channel, the system channel, and private conversations. */
export class LiaoTianModule extends skinned(Dialog, LiaoTianModuleSkin) {
  static get instance(): LiaoTianModule {
    return single(LiaoTianModule);
  }

  protected override lift = 120;
  /** Whether the chat has hidden the scene below it. */
  private hidesScene = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const chat = LiaoTianData.instance;
    this.note.visible = globalThis.NAKpf === 'G';
    this.tabList.tabs = tabs;
    this.tabList.on('choose', (tab: number) => this.showTab(tab));
    this.back.on(TAP, () => this.delThis());
    this.list.on(TAP, this.tapped, this);
    // New entries only refresh the list, while showing or hiding the system's entries rebuilds it.
    // Friends are watched because their state may change while the conversations are listed.
    this.watch(chat, ['wordUpdate', 'wordUpdate1', 'xitongUpdate'], this.showNews);
    this.watch(chat, ['xitongUpdate1'], this.showWorld);
    this.watch(chat, ['singleUpdate1'], this.showTalks);
    this.watch(FriendData.instance, ['update'], this.showTalks);
    this.watch(chat, ['delUpdate'], this.delThis);
    this.watch(HongDianData.instance, ['update'], this.showDots);
  }

  /** Opens the chat on the tab `anNiu`. */
  override show(): void {
    super.show();
    const scenes = SceneManager.instance;
    // The flag is set only if a scene was visible, so closing brings back just what the chat has
    // hidden. Showing the chat again while the scene is hidden leaves the flag set.
    if (scenes.sceneVisible) {
      this.hidesScene = true;
      scenes.hideNowScene();
    }
    this.showTab(LiaoTianData.instance.anNiu);
  }

  delThis(): void {
    this.hide();
  }

  protected override closed(): void {
    // From now on a new private message can become the letter again, which needs `bol` to be
    // false.
    LiaoTianData.instance.bol = false;
    LiaoTianSinglePanel.instance.destory();
    if (this.hidesScene) SceneManager.instance.showNowScene();
    this.hidesScene = false;
  }

  private showTab(tab: number): void {
    const chat = LiaoTianData.instance;
    // A number without a tab falls back to the world channel.
    chat.anNiu = tabs[tab] ? tab : WORLD;
    chat.bol = true;
    this.tabList.curIdx = chat.anNiu;
    this.showDots();
    // A conversation belongs to the tab that is being left, so it closes on each change of tab.
    if (chat.singlexxBol) LiaoTianSinglePanel.instance.destory();
    const isWorld = chat.anNiu === WORLD;
    this.title.textId = chat.anNiu === PRIVATE ? 1003620 /* 私聊 */ : 1003600 /* 聊天 */;
    this.hint.visible = !isWorld;
    this.input.visible = isWorld;
    this.bar.pin({ bottom: isWorld ? STRIP_HEIGHT : 76 });
    // Emptied before the cells change, as the new kind of cell can't read the old tab's data:
    // channels hold pairs of kind and content, conversations plain messages.
    this.list.dataProvider = [];
    if (isWorld) {
      this.input.show();
      this.showWorld();
    } else if (chat.anNiu === SYSTEM) {
      this.hint.textId = 1003608 /* 城里发生的大事，… */;
      this.list.itemRenderer = LiaoTianRender3;
      this.showNews();
    } else {
      this.hint.textId = 1003609 /* 点一下在线的好友… */;
      this.list.itemRenderer = LiaoTianRender1;
      this.showTalks();
      // The conversations known so far are shown at once. When a new list arrives, `singleUpdate1`
      // goes up and showTalks runs again.
      askForTalks();
    }
  }

  /** Shows the world channel, with or without the system's entries. */
  private showWorld(): void {
    this.list.itemRenderer = LiaoTianRender;
    this.list.dataProvider = [];
    this.showNews();
  }

  /** Whether the list shows conversations. Its cells can't show the entries of channels. */
  private get showsTalks(): boolean {
    return this.list.itemRenderer === LiaoTianRender1;
  }

  /** Shows new entries of the open channel. */
  private showNews(): void {
    const { anNiu, anyXitongList, anyList, boolAny } = LiaoTianData.instance;
    // Both tests are needed: the tab number changes before the list gets its new cells, so for a
    // moment the two may disagree.
    if (anNiu === PRIVATE || this.showsTalks) return;
    // The system tab shows news and texts. The world tab shows everything, or only the players'
    // messages if `boolAny` is off.
    const shown = anNiu === SYSTEM ? anyXitongList : boolAny ? anyList : LiaoTianData.instance.delanyList();
    updateLines(this.list, shown);
    this.after(100, () => toNewest(this.bar, this.list), 'scroll');
  }

  private showTalks(): void {
    const chat = LiaoTianData.instance;
    if (chat.anNiu !== PRIVATE || !this.showsTalks) return;
    // The copy gives the list a new array even if only the friends have changed and `singleList2`
    // is still the same.
    this.list.dataProvider = [...chat.singleList2];
    this.after(100, () => toNewest(this.bar, this.list), 'scroll');
    // Seeing the list of conversations is enough to count as read for the dot on the tab.
    chat.singleBol = false;
  }

  private showDots(): void {
    this.tabList.cells[PRIVATE].show(LiaoTianData.instance.singleBol);
  }

  private tapped({ target }: Touch): void {
    const chat = LiaoTianData.instance;
    const row = this.list.cellAt(target);
    const isHead = !!closest(target, RoleHead1);
    if (row instanceof LiaoTianRender && isHead) {
      // News and system texts have no sender, so a tap on a portrait leads to a player only for
      // entries of the player kind.
      const [kind, said] = row.data;
      if (kind === Entries.player) tellFeatures('showPlayer', said.sendPid);
    } else if (row instanceof LiaoTianRender1) {
      const { sendPid, nickName, type } = row.data;
      // The portrait comes first and works for friends who are away, too. A tap on the link of a
      // call for help does nothing here, and any other tap opens the conversation if the friend is
      // online.
      if (isHead) tellFeatures('showPlayer', sendPid);
      else if (target === row.speech.friendLable && type === PrivateLines.help) return;
      else if (chat.getFriends(sendPid)) LiaoTianSinglePanel.instance.talk(sendPid, nickName);
      else ErrorCode.addCode(Codes.away);
    }
  }
}

export function openChat(tab = WORLD): void {
  if (!mayEnter(Functions.chat)) return;
  // Must come before show, which reads the tab from there.
  LiaoTianData.instance.anNiu = tab;
  LiaoTianModule.instance.show();
}

/** Opens the private chat with a player. */
export function chatWith(pid: string | number, name: string): void {
  // openChat doesn't tell whether it was refused, so the check is repeated here. Otherwise the
  // conversation would open without the chat.
  if (!mayEnter(Functions.chat)) return;
  openChat(PRIVATE);
  // Comes after openChat, because changing to a tab closes an open conversation.
  LiaoTianSinglePanel.instance.talk(pid, name);
}
