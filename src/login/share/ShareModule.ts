/*
 * Builds the window with its four tabs and keeps it in step with `ShareData`. `Module.curIdx`
 * holds the chosen tab; a tap changes it, and `refresh` then redraws the tab buttons and shows the
 * panel. Opening the window draws what is already known and asks the server for news, whose reply
 * raises `update` and leads to the same `refresh`.
 */
import { UI_ID_SHARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { BOTTOM_BAR, SCREEN, screenBackdrop } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { stepStrip } from '../../widgets/heroes/heroStrip';
import { Module } from '../../widgets/Module';
import { PictureTab, pictureTabs, TAB_STEP } from '../../widgets/PictureTab';
import { FucusPanel } from './FucusPanel';
import { MicroPanel } from './MicroPanel';
import { RealNamePanel } from './RealNamePanel';
import { ShareData } from './ShareData';
import { ShareEvent } from './ShareEvents';
import { SharePanel } from './SharePanel';

/** A tab of the window: 0 sharing, 1 following, 2 the small client, 3 the real name. */
export class ShareBtnRender extends PictureTab {
  /**
   * `data` is the tab's fixed number, not its place in the strip. Tab 2 takes the picture
   * `242_btn3`, caption 1005403 and the mark of `canNote3`.
   */
  refresh(): void {
    const tab: number = this.data;
    const sharing = ShareData.instance;
    this.pic.source = `242_btn${tab + 1}`;
    // “订阅” “分享…”
    this.nameLb.text = tab === 1 && Main.VERSION(Main.PF_ZEB) ? getLanguage(1011862) : getLanguage(1005401 + tab);
    this.choose(tab === Module.curIdx);
    this.pic1.visible = [sharing.canNote1, sharing.canNote2, sharing.canNote3, sharing.canNote4][tab];
  }
}

const ShareModuleSkin = skin(
  'ShareModuleSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('242bg_jpg'),
  pictureTabs(() => ShareBtnRender, 72),
);

/** Rewards for what the player does for the game on the channel. */
export class ShareModule extends skinned(Module, ShareModuleSkin) {
  /**
   * The order must follow the tab numbers, because `ShareBtnRender` and `Module.curIdx` use the
   * same ones.
   */
  override PanelList = [new SharePanel(), new FucusPanel(), new MicroPanel(), new RealNamePanel()];
  override title = 'act_7';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = false;
    this.topUi.title.x = 26;
    this.topUi.backBtn.pin({ left: 14, bottom: BOTTOM_BAR + 40 });
    const { is_share, is_focus, has_micro_client, is_realverify } = Main.gameSettingData;
    const offered = [is_share === 1, is_focus !== 0, has_micro_client !== 0, is_realverify !== 0];
    // Keeps the numbers of the offered tabs: with sharing and the small client on offer, the list
    // holds 0 and 2. A hidden tab thus doesn't shift the numbers of those after it.
    this.btnList.dataProvider = offered.flatMap((isOffered, tab) => (isOffered ? [tab] : []));
    this.group.visible = offered.includes(true);
    // The arrows are needed just when the buttons are wider than the visible strip. The width is
    // read after the list has got its data.
    this.leftBtn.visible = this.rightBtn.visible = this.btnList.width > this.bar.width;
    this.btnList.on(TAP, ({ target }: Touch) => {
      // The tap may land on a picture or label inside a button, so the button is searched upwards
      // from there. A tap beside the buttons finds none and changes nothing.
      const tab = closest(target, ShareBtnRender);
      if (!tab) return;
      // Set before `refresh`, since the buttons compare their number with it to show which one is
      // chosen.
      Module.curIdx = tab.data;
      this.refresh();
    });
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, 1, TAB_STEP));
    this.rightBtn.on(TAP, () => stepStrip(this.bar, 1, 1, TAB_STEP));
    this.on(TAP, showTappedItem);
    this.hear(ShareData.instance, ['update'], () => this.refresh());
  }

  override create(): void {
    super.create();
    this.refresh();
    // Sent after the first drawing, so the window doesn't stand empty until the reply arrives.
    MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareEvent());
  }

  override showPanel(index?: number): void {
    super.showPanel(index, 2);
  }

  /**
   * Showing the panel again is also what brings new data to the tabs that read `ShareData` in
   * their `show`.
   */
  private refresh(): void {
    for (const tab of this.btnList.cellsOf(ShareBtnRender)) tab.refresh();
    this.showPanel();
  }
}
