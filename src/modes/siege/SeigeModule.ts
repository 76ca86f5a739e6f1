import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { RoleData } from '../../player/RoleData';
import { Module } from '../../widgets/Module';
import { TabRender, TabRender3 } from '../../widgets/TabRender';
import { SeigeArena } from './SeigeArena';
import { SeigeAuthPanel } from './SeigeAuthPanel';
import { SeigeData } from './SeigeData';
import { SeigeManagePanel, SeigeOwnerPanel, SeigeShopPanel } from './SeigeLists';
import { SeigePanel } from './SeigePanel';

/** The window of the siege. An open land covers its tabs. */
export class SeigeModule extends Module {
  override title = 'wz_json.34' /* 攻城 */;
  // “天下” “城主” “我的城” “声望店”
  override dataList = [1002601, 1002602, 1002603, 1002604].map((txt, idx) => ({
    idx,
    txt,
    fun: idx ? Functions.siege : undefined,
  }));
  override PanelList = [new SeigePanel(), new SeigeOwnerPanel(), new SeigeManagePanel(), new SeigeShopPanel()];
  protected override tabRenderer = TabRender3;
  private land = new SeigeArena();

  protected override childrenCreated(): void {
    super.childrenCreated();
    const siege = SeigeData.instance;
    this.watch(siege, ['area'], this.showPanel);
    this.watch(siege, ['update', 'countUpdate'], this.showNotes);
    this.watch(RoleData.instance, ['renown'], this.showNotes);
    // The popup opens as soon as a right begins or ends.
    this.hear(siege, ['authChange'], () => SeigeAuthPanel.instance.show());
  }

  override showPanel(index?: number, at?: number): void {
    const isLand = SeigeData.instance.area > 0;
    // A land has a button of its own, which leads back to the map.
    this.tabList.visible = this.topUi.backBtn.visible = !isLand;
    if (isLand) this.putPanel(this.land);
    else super.showPanel(index, at);
    tellFeatures('guideStep', Guides.siege, isLand ? 2 : 1, 1);
    this.showNotes();
  }

  /** The land is still open when the window comes back, such as after a fight for one of its towns. */
  override hide(): void {
    super.hide();
    this.land.hide();
  }

  private showNotes(): void {
    const { canNote2, canShop } = SeigeData.instance;
    const notes = [canNote2, false, false, canShop];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(notes[k]);
    });
  }
}
