/*
 * Shows the profile window: a header with the player's facts and buttons, and below it one sheet
 * for the chosen tab. `showProfile` stores the player and tab in `SingleRoleData`, and `show` then
 * opens the window and requests the profile a little later. When the reply raises `update`,
 * `refresh` redraws everything from the stored profile. Later changes of names, portraits or
 * friends redraw only the parts that depend on them. The sheets read the same shared data, so
 * nothing is passed to them.
 */
import { TuJianRoleInfoEvent } from '../../activity/handbook/TuJianEvents';
import { OfficeDefinition } from '../../activity/targets/tables';
import { Functions } from '../../config/functions';
import { UI_ID_FRIEND, UI_ID_SINGLEROLE, UI_ID_TUJIAN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, powerWell, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image, label, progressBar } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { LordDefinition } from '../../player/tables';
import { LiaoTianData } from '../../social/chat/LiaoTianData';
import { FriendData } from '../../social/friends/FriendData';
import { FriendApplyEvent, FriendEvent } from '../../social/friends/FriendEvents';
import { roleHead } from '../../widgets/heroes/RoleHead1';
import { tabStrip } from '../../widgets/TabRender';
import { vipBadge } from '../../widgets/vipBadge';
import { ArenaStepDefinition } from '../arena/tables';
import { SingleRolePanel, SingleShBPanel, SingleShenChPanel, SingleZhFPanel } from './collectionSheets';
import { SingleBaoWuPanel, SingleHeroPanel, SingleMingXPanel } from './heroSheets';
import { SingleJueSePanel } from './SingleJueSePanel';
import { SingleNamePanel } from './SingleNamePanel';
import { SingleRoleData } from './SingleRoleData';
import { SingleRoleEvent } from './SingleRoleEvents';
import type { Sheet } from './sheet';

/** Name and content of each tab. */
const sheets: Record<number, [txt: number, Panel: new () => Sheet]> = {
  1: [1003901 /* 英雄 */, SingleHeroPanel],
  2: [1003902 /* 神兵 */, SingleShBPanel],
  3: [1003903 /* 圣兽 */, SingleRolePanel],
  4: [1003904 /* 阵法 */, SingleZhFPanel],
  5: [1003905 /* 命星 */, SingleMingXPanel],
  7: [1003948 /* 灵宠 */, SingleShenChPanel],
  8: [1003906 /* 宝物 */, SingleBaoWuPanel],
};

/**
 * Look shared by the small facts in the header. Each of them adds its own place and width.
 */
const fact = { look: 'note', fit: true } as const;

const SingleRoleModuleSkin = skin(
  'SingleRoleModuleSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 990, textId: 1003900 /* 主公信息 */, close: 'closeBtn' },
    image({ source: '227_json.head', x: 8, y: 8, width: 600, height: 208, touchEnabled: false }),
    group(
      'head',
      { width: 616, height: 216 },
      roleHead('pic', { x: 22, y: 54, scaleX: 1.34, scaleY: 1.34 }),
      label('nameLb', { look: 'heading', x: 172, y: 48, width: 164, fit: true }),
      image('vip', { x: 342, y: 50, width: 60, height: 34, touchEnabled: false }),
      powerWell('zdl', { x: 170, y: 88, width: 190, height: 38 }),
      label('office', { ...fact, x: 172, y: 133, width: 140 }),
      label('tower', { ...fact, x: 316, y: 133, width: 130 }),
      label('step', { ...fact, x: 172, y: 158, width: 140 }),
      label('ladder', { ...fact, x: 316, y: 158, width: 130 }),
      label('id', { ...fact, x: 450, y: 158, width: 150, align: 'right' }),
      progressBar('hp', { x: 170, y: 186, width: 430, height: 24, fill: 'green' }),
      button('friendBtn', { kind: 'claim', x: 456, y: 64, width: 142, textId: 1003955 /* 加好友 */ }),
      button('faceBtn', { kind: 'second', x: 410, y: 64, width: 92, textId: 1003936 /* 换像 */ }),
      button('renameBtn', { kind: 'second', x: 508, y: 64, width: 92, textId: 1003942 /* 改名 */ }),
      button('outBtn', { kind: 'main', x: 456, y: 8, width: 142, height: 52 }),
    ),
    tabStrip('tabList', { x: PADDING, y: 224, width: 584 }),
    group('sheet', { width: 616, height: 990 }),
  ),
);

/**
 * A player's profile, with the heroes and everything else that the player has. It shows the player `pid` of
 * `SingleRoleData`.
 */
export class SingleRoleModule extends skinned(Dialog, SingleRoleModuleSkin) {
  static get instance(): SingleRoleModule {
    return single(SingleRoleModule);
  }

  protected override lift = 60;
  /**
   * Sheets by tab number. Each is built when its tab is first shown and then reused for other
   * profiles, so a sheet's `update` has to renew everything that depends on the profile.
   */
  private made: Record<number, Sheet | undefined> = {};

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Whole-number keys of an object come in rising order and as text, so the tabs run 1 to 5,
    // then 7 and 8, and each key is turned back into a number.
    this.tabList.tabs = Object.entries(sheets).map(([tab, [txt]]) => ({ idx: Number(tab), txt }));
    this.tabList.on('choose', (tab: number) => {
      // Stored first, because `showSheet` reads the tab from here.
      SingleRoleData.instance.anNiu = tab;
      this.showSheet();
    });
    // A new profile needs a full redraw. The three watches below cover data that can change while
    // the same profile stays open, and they leave the sheet alone.
    this.display(SingleRoleData.instance, ['update'], this.refresh);
    this.watch(RoleData.instance, ['nickName', 'pictureId'], this.showWho);
    this.watch(SingleRoleData.instance, ['faces'], this.showWho);
    this.watch(FriendData.instance, ['update'], this.showButtons);
    this.faceBtn.on(TAP, () => {
      // Gives the picker a callback that closes this profile. It is set before the picker is
      // shown.
      SingleJueSePanel.instance.left = () => this.delThis();
      SingleJueSePanel.instance.show();
    });
    this.renameBtn.on(TAP, () => SingleNamePanel.instance.show(RoleData.instance.nickName));
    this.friendBtn.on(TAP, () => this.befriend());
    // `showButtons` uses the same `is_nak` test for the button's text, so label and action have to
    // change together.
    this.outBtn.on(TAP, () => Main.startFun(Main.is_nak ? 'bindgame' : 'toLogOut'));
  }

  /**
   * Needs `pid` to be set beforehand, as `showProfile` does. The delayed call reads `pid` when it
   * runs, not when it is planned, so it asks for the player chosen last.
   */
  override show(): void {
    const players = SingleRoleData.instance;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TUJIAN, new TuJianRoleInfoEvent());
    this.after(30, () => {
      MvcEventDispatcher.dispatch(UI_ID_SINGLEROLE, new SingleRoleEvent({ num: Number(players.pid) }));
    });
    // Asks for friends only while the list is empty, so a player without friends asks again at
    // each opening. When `FriendData` reports a change, `showButtons` runs again.
    if (isOpen(Functions.friends) && !FriendData.instance.list.length) {
      this.after(200, () => MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendEvent()));
    }
  }

  /** Closes the profile, so that a window can open. */
  delThis(): void {
    this.hide();
  }

  /** Whether the profile on show is the player's own. While another one is on its way, the last one stays. */
  private get isOwn(): boolean {
    // `Number` on both sides lets an id sent as text match one kept as a number. Without a profile
    // the left side is NaN, which equals nothing, so the result is false.
    return Number(SingleRoleData.instance.fristVo?.pid) === Number(RoleData.instance.pid);
  }

  private refresh(): void {
    const { fristVo: profile, anNiu } = SingleRoleData.instance;
    // Also runs before the first profile has arrived. Then the header is hidden and the sheet is
    // emptied, and nothing below the early return is touched.
    this.head.visible = profile !== undefined;
    this.tabList.curIdx = anNiu;
    this.showSheet();
    if (!profile) return;
    const { fighting, vipLv, officialid, gradingid, towerLevel, ladderRanking, pid } = profile;
    this.zdl.text = powerText(fighting);
    this.vip.visible = vipLv > 0 && !Main.is_nak;
    this.vip.source = vipBadge(vipLv);
    // An office that is not in the table leaves just the caption.
    this.office.text = getLanguage(1003912 /* 官职 */) + (OfficeDefinition.instance.find(officialid)?.name ?? '');
    this.step.text = getLanguage(1003915 /* 天梯 */) + ArenaStepDefinition.instance.getVo(gradingid)?.name;
    // “高塔” “未登塔”
    this.tower.text = getLanguage(1003916) + (towerLevel > 0 ? towerLevel : getLanguage(1003918));
    // A rank of 0 counts as not ranked and gets the other text.
    this.ladder.text = ladderRanking
      ? getLanguage(1003917 /* 竞技 第{0}名 */, ladderRanking)
      : `${getLanguage(1002300 /* 竞技场 */)}:${getLanguage(1003919 /* 未上榜 */)}`;
    this.id.text = getLanguage(1003946 /* 编号 */) + pid;
    this.showWho();
    this.showButtons();
  }

  /** Players can change their own name and portrait while their profile is open. */
  private showWho(): void {
    // The own name and portrait come from `RoleData`, which is updated as soon as a change is
    // confirmed. The profile still holds the values it arrived with.
    const { fristVo: profile } = SingleRoleData.instance;
    if (!profile) return;
    const role = RoleData.instance;
    const { isOwn } = this;
    this.nameLb.text = isOwn ? role.nickName : profile.name;
    // Another player's portrait is not part of the profile. `getsingle` gives 0 until the separate
    // reply arrives, and then `faces` rises and this method runs again.
    this.pic.sex = isOwn ? role.pictureId : SingleRoleData.instance.getsingle(profile.pid).pictureId;
    this.pic.lv = profile.level;
    this.hp.visible = this.faceBtn.visible = this.renameBtn.visible = isOwn;
    if (!isOwn) return;
    // A level without a row in the table gives 0 as the experience needed. With 50 of 200 points
    // the bar reads `EXP:50/200`.
    const next = LordDefinition.instance.find(profile.level)?.exp ?? 0;
    assign(this.hp, { value: role.exp, maximum: next, text: `EXP:${role.exp}/${next}` });
  }

  private showButtons(): void {
    const { fristVo: profile } = SingleRoleData.instance;
    const { isOwn } = this;
    // Lifts the lock that `befriend` puts on the button, so a new profile or a change in the
    // friend data makes it usable again.
    this.friendBtn.enabled = true;
    // Offered for a loaded profile of somebody else, if friends are open as a feature and
    // `getFriends1` finds nothing for that player.
    this.friendBtn.visible =
      !!profile && isOpen(Functions.friends) && !isOwn && !LiaoTianData.instance.getFriends1(profile.pid);
    const isH5 = Boolean(globalThis.isH5);
    // Appears only on the player's own profile: with `is_ELO` in every case, and with `is_nak`
    // only outside H5 while the account is not bound.
    this.outBtn.visible = isOwn && (Main.is_ELO || (Main.is_nak && !isH5 && !RoleData.instance.bind));
    this.outBtn.text = isH5 ? 'Thoát' : getLanguage(Main.is_nak ? 1003961 /* 绑定账号 */ : 1003960 /* 退出登录 */);
  }

  /**
   * Disables the button before sending, so a second tap can't repeat the request. The button stays
   * disabled until `showButtons` runs next.
   */
  private befriend(): void {
    const profile = SingleRoleData.instance.fristVo;
    if (!profile || this.isOwn) return;
    this.friendBtn.enabled = false;
    const { pid, openid } = profile;
    MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendApplyEvent({ pidArr: [Number(pid)], openPidArr: [openid] }));
  }

  private showSheet(): void {
    const { anNiu, fristVo } = SingleRoleData.instance;
    // All sheets share this one container, so the old sheet is taken out first. Without a profile
    // the container stays empty.
    this.sheet.removeChildren();
    if (!fristVo) return;
    // A tab number without an entry, such as 6, falls back to the sheet of tab 1. The sheet is
    // still kept under the number asked for.
    const [, Panel] = sheets[anNiu] ?? sheets[1];
    const sheet = (this.made[anNiu] ??= new Panel());
    this.sheet.addChild(sheet);
    sheet.update();
  }
}

/** Shows a player's profile on its first tab. */
export function showProfile(pid: number | string): void {
  // Both values are set before the window opens, because `show` relies on `pid` and the redraw
  // relies on `anNiu`.
  assign(SingleRoleData.instance, { anNiu: 1, pid });
  SingleRoleModule.instance.show();
}
