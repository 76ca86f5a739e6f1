/*
 * Builds the window from three pages in the order of its tabs, and puts red dots on two of those
 * tabs. The dots follow `update` of HongDianData, but the one for gifts is worked out from
 * FriendData, so a change of the gifts shows here only once HongDianData reports an update.
 */
import { Functions } from '../../config/functions';
import { RedDots } from '../../config/redDots';
import { HongDianData } from '../../core/redDots/HongDianData';
import { downTo, HEADER, SCREEN, vista } from '../../core/ui/style';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { TabRender, TabRender2 } from '../../widgets/TabRender';
import { FriendAddPanel } from './FriendAddPanel';
import { FriendApplyPanel } from './FriendApplyPanel';
import { FriendData } from './FriendData';
import { FriendPanel, SHEET } from './FriendPanel';

const FriendModuleSkin = skin(
  'FriendModuleSkin',
  SCREEN,
  vista(downTo(SHEET.top, HEADER - 14), image({ source: '224_bg_jpg', width: 640, height: 220 })),
);

/** The window of friends: the player's friends, suggestions, and players who have asked. */
export class FriendModule extends skinned(Module, FriendModuleSkin) {
  override title = 'wz_json.27' /* 好友 */;
  /**
   * The order matters: it matches `PanelList` below, and showDots picks the tabs by their place. A
   * new tab has to go into both lists.
   */
  override dataList = [1003806 /* 好友 */, 1003807 /* 添加 */, 1003808 /* 申请 */].map((txt, idx) => ({
    idx,
    txt,
    fun: Functions.friends,
  }));
  override PanelList = [new FriendPanel(), new FriendAddPanel(), new FriendApplyPanel()];
  protected override tabRenderer = TabRender2;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(HongDianData.instance, ['update'], this.showDots);
  }

  override showPanel(index?: number): void {
    super.showPanel(index, 2);
  }

  private showDots(): void {
    // The middle tab, for suggestions, has no dot and is skipped.
    const [friends, , applicants] = this.tabList.cellsOf(TabRender);
    // Goes out when the day's limit is reached, even if gifts still wait.
    friends?.show(FriendData.instance.getLingq2());
    applicants?.show(HongDianData.instance.getState(RedDots.applicants));
  }
}
