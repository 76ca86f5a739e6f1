/*
 * Shows the player's friends with the totals of gifts, and turns taps into events for the friend
 * and adventure controllers. Opening the page asks for the friends and for the state of the gifts.
 * The answers reach the page through the data singletons it watches, which makes it redraw the
 * rows, the totals or both. Row buttons share one handler on the list, while the menu acts on
 * `chosen`, which is set when the menu opens.
 */
import { Functions } from '../../config/functions';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_FRIEND, UI_ID_MAOXIAN, UI_ID_YAOYUAN } from '../../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { PADDING, paper, redDot, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { MaoXianData } from '../../modes/adventure/MaoXianData';
import { MaoXianLingQEvent, MaoXianSongLEvent } from '../../modes/adventure/MaoXianEvents';
import { YaoyuanData } from '../../modes/garden/YaoyuanData';
import { SingleRoleData } from '../../modes/profiles/SingleRoleData';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { quietPage } from '../../widgets/QuietPage';
import { visit } from '../../widgets/visit';
import { chatWith } from '../chat/LiaoTianModule';
import { FriendData, type FriendVo, giftsADay } from './FriendData';
import {
  FriendChaXEvent,
  FriendDelEvent,
  FriendEvent,
  FriendLingQEvent,
  FriendLingQEvent1,
  FriendSongLEvent,
  FriendSongLEvent1,
} from './FriendEvents';
import { FriendRender } from './FriendRender';

/** The paper. It begins below the picture of the window. */
export const SHEET = { top: 252, bottom: TABS };
/** Place of the page that is shown for an empty list. */
export const emptyPlace = { top: 46, bottom: 84, visible: false };
export const rows = { x: PADDING, width: 584, layout: column({ vgap: 6 }) } as const;

const MENU = { width: 200, height: 226 };
/**
 * Button `k` starts at 16 + 66 * k, which leaves a gap of 6 between buttons. The third one starts
 * at 148 and ends at 208, inside the menu's height of 226, so a fourth button would need a higher
 * menu. The type parameter keeps the literal name, so that the skin can offer the button as a
 * typed field.
 */
const menuButton = <N extends string>(name: N, k: number, textId: number) =>
  button(name, { kind: 'second', x: 16, y: 16 + 66 * k, width: 168, height: 60, textId });

const FriendPanelSkin = skin(
  'FriendPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    SHEET,
    richLabel('friendly', { look: 'noteOnPaper', x: 24, y: 20, width: 200 }),
    label('gifts', { look: 'noteOnPaper', x: 232, y: 20, width: 180 }),
    label('friends', { look: 'noteOnPaper', x: 440, y: 20, width: 156, align: 'right' }),
    scrollList('bar', 'list', { ...rows, top: 54, bottom: 92, itemRenderer: () => FriendRender }),
    quietPage('quiet', emptyPlace),
    button('sendAllBtn', { kind: 'second', x: 72, bottom: 16, width: 216, textId: 1003841 /* 一键赠送 */ }),
    button(
      'takeAllBtn',
      { kind: 'claim', x: 328, bottom: 16, width: 216, textId: 1003839 /* 一键收取 */ },
      redDot('takeDot'),
    ),
  ),
  paper(
    'menu',
    { ...MENU, x: 0, visible: false },
    menuButton('look', 0, 1003817 /* 查看资料 */),
    menuButton('garden', 1, 1003818 /* 拜访药园 */),
    menuButton('remove', 2, 1003819 /* 删除好友 */),
  ),
);

const ask = (event: FriendEvent): void => MvcEventDispatcher.dispatch(UI_ID_FRIEND, event);

/** The player's friends, and the gifts between them. */
export class FriendPanel extends skinned(UIPanel, FriendPanelSkin) {
  /** The friend whose menu is open. */
  private chosen?: FriendVo;
  /** Whether the server has sent the friends. */
  private isKnown = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Any change of `update` counts as the server's answer. Only from then on can an empty list be
    // shown as having no friends.
    this.watch(FriendData.instance, ['update'], () => {
      this.isKnown = true;
      this.showFriends();
    });
    this.display(MaoXianData.instance, ['liwupdate'], this.showFriends);
    // Here the friends themselves stay the same, so the rows are only drawn again. The totals must
    // follow too, since energy from the adventure counts in getLingq and getZengs.
    this.watch(MaoXianData.instance, ['songliwupdate'], () => {
      this.list.dataProvider.refresh();
      this.showTotals();
    });
    this.watch(RoleData.instance, ['friendly'], this.showTotals);
    this.watch(SingleRoleData.instance, ['faces'], () => this.list.dataProvider.refresh());
    this.sendAllBtn.on(TAP, () => ask(new FriendSongLEvent1()));
    this.takeAllBtn.on(TAP, () => {
      // Checks only that something waits. The daily limit is applied in showTotals, which disables
      // the button through getLingq2.
      if (FriendData.instance.getLingq1()) ask(new FriendLingQEvent1());
    });
    this.list.on(TAP, this.tapped, this);
    // A tap anywhere closes the menu, except on the button that opens it. Without this exception
    // the menu would be closed again by the same tap that `tapped` has just used to open it. Taps
    // on the menu's own buttons close it as well, but `chosen` stays set, so their handlers still
    // know the friend.
    this.on(TAP, ({ target }: Touch) => {
      if (closest(target, FriendRender)?.moreBtn !== target) this.menu.visible = false;
    });
    this.look.on(TAP, () => this.chosen && tellFeatures('showPlayer', this.chosen.pid));
    this.garden.on(TAP, () => {
      if (!mayEnter(Functions.garden)) return;
      // The garden's data must name the owner before the visit opens the window.
      YaoyuanData.instance.pid = this.chosen!.pid;
      visit(`1,${UI_ID_YAOYUAN}`);
    });
    this.remove.on(TAP, () => {
      // The id is taken at the tap and not at the confirmation, so the dialog deletes the friend
      // it asked about even if `chosen` has changed by then.
      const pidArr = [this.chosen!.pid];
      Alert.instance.show(getLanguage(1003820 /* 删除后需要重新申… */), () => ask(new FriendDelEvent({ pidArr })));
    });
  }

  override show(): void {
    this.menu.visible = false;
    this.garden.visible = globalThis.NAKpf !== 'M';
    this.garden.locked = !isOpen(Functions.garden);
    super.show();
    // Forgets the earlier answer before asking again, so a redraw for another reason can't show
    // the empty page too soon.
    this.isKnown = false;
    ask(new FriendEvent());
    ask(new FriendChaXEvent());
  }

  private showFriends(): void {
    const { list } = FriendData.instance;
    // Hands over a copy, so that the list on screen and FriendData don't share one array.
    this.list.dataProvider.replaceAll([...list]);
    const isAlone = this.isKnown && !list.length;
    this.quiet.show(isAlone ? { title: 1003857 /* 还没有好友 */ } : undefined);
    this.showTotals();
  }

  private showTotals(): void {
    const friends = FriendData.instance;
    const most = tunedText(Tuning.mostFriends);
    const points = AutoUtil.getNumberStr(RoleData.instance.friendly);
    this.friendly.runs = [{ text: `${getLanguage(1003843 /* 友情点 */)}：`, color: '#a8690a' }, { text: points }];
    // A friend counts once, however much was received from them: with gifts from friends 7 and 8
    // and energy from 8 and 9, this shows 3.
    this.gifts.text = `${getLanguage(1003842 /* 今日收礼 */)} ${friends.getLingq()}/${giftsADay()}`;
    this.friends.text = `${getLanguage(1003805 /* 好友 */)} ${friends.list.length}/${most}`;
    // Stays enabled while at least one friend lacks a gift, or lacks energy and can get it.
    this.sendAllBtn.enabled = friends.getZengs();
    this.takeAllBtn.enabled = this.takeDot.visible = friends.getLingq2();
  }

  private tapped({ target }: Touch): void {
    // The row is looked up from the touched part. A tap outside the rows finds none and does
    // nothing here.
    const row = closest(target, FriendRender);
    if (!row) return;
    const { pid, nickname } = row.data;
    if (target === row.moreBtn) this.openMenu(row);
    else if (target === row.talkBtn) {
      chatWith(pid, nickname);
    } else if (target === row.gift || target === row.energy) this.exchange(row, target === row.gift);
  }

  private exchange(row: FriendRender, isGift: boolean): void {
    if (FriendData.instance.getLingq() >= giftsADay()) {
      ErrorCode.addCode(Codes.enoughGifts);
      return;
    }
    const { pid: arr } = row.data;
    // Anything but 'take' is treated as sending. 'done' needs no case of its own, because the row
    // disables the button in that state.
    const takes = (isGift ? row.giftState : row.energyState) === 'take';
    if (isGift) ask(takes ? new FriendLingQEvent({ arr }) : new FriendSongLEvent({ arr }));
    else {
      // The adventure's events carry a list of ids under `arr`, where the friend events above
      // carry a single number, and they go to another controller.
      const event = takes ? new MaoXianLingQEvent({ arr: [arr] }) : new MaoXianSongLEvent({ arr: [arr] });
      MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, event);
    }
  }

  /** Opens or closes the menu of a friend. The menu stands beside its button, and above the tabs. */
  private openMenu(row: FriendRender): void {
    // This is a plain toggle: with the menu open, the button of a second friend closes it, and the
    // next tap opens it there.
    this.menu.visible = !this.menu.visible;
    this.chosen = row.data;
    // The button sits inside a scrolled list, so its place has to be converted from global
    // coordinates to those of the page.
    const { x, y } = this.toLocal(row.moreBtn.getGlobalPosition());
    // The menu starts 36 below the button's top, but is moved up near the end of the page so that
    // its lower edge never goes below the tabs. With the button at x = 530 it reaches from 370 to
    // 570.
    this.menu.position.set(x - 160, Math.min(y + 36, this.height - TABS - MENU.height));
  }
}
