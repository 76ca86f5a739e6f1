/*
 * Holds the river and its shop in one window and switches between them with two buttons. It drives
 * the river's clock once a second, opens `BoatDrawPanel` when `rewardVo` reports a boat at home,
 * and tells the server when the player leaves.
 */
import { Guides } from '../../config/guides';
import { RedDots } from '../../config/redDots';
import { UI_ID_BOAT } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SocketService } from '../../core/net/SocketService';
import { HongDianData } from '../../core/redDots/HongDianData';
import { backButton, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { Module } from '../../widgets/Module';
import { TabRender2 } from '../../widgets/TabRender';
import { BoatData } from './BoatData';
import { BoatDrawPanel } from './BoatDrawPanel';
import { BoatExitEvent } from './BoatEvents';
import { BoatPanel } from './BoatPanel';
import { BoatShopPanel } from './BoatShopPanel';

/**
 * Positions in `PanelList`; both must change together.
 */
const [RIVER, SHOP] = [0, 1];

const BoatModuleSkin = skin(
  'BoatModuleSkin',
  SCREEN,
  button('shopBtn', { x: 186, bottom: 138, width: 148, kind: 'second', textId: 1002201 /* 航运商店 */ }),
  backButton('riverBtn', { x: 14, y: 16 }),
);

/** The window of the river, with a shop for the goods that boats earn. */
export class BoatModule extends skinned(Module, BoatModuleSkin) {
  override title = 'wz_json.35' /* 航运 */;
  /**
   * Has to stand before `PanelList`, since class fields are set in the order in which they are
   * written.
   */
  private readonly river = new BoatPanel();
  override PanelList = [this.river, new BoatShopPanel()];
  protected override tabRenderer = TabRender2;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This button lies above the header's own button.
    this.addChild(this.riverBtn);
    this.shopBtn.on(TAP, () => this.showPanel(SHOP));
    this.riverBtn.on(TAP, () => this.showPanel(RIVER));
    this.hear(BoatData.instance, ['rewardVo'], (boat) => {
      // While the request to unload is under way, the server may report the same boat as home
      // again. Without this check the popup would come back for goods already claimed.
      const isUnloaded = SocketService.instance.isAsking(RmList.BOAT_DRAW, {});
      if (boat && !isUnloaded) BoatDrawPanel.instance.show(boat);
    });
  }

  override create(): void {
    super.create();
    HongDianData.instance.delHongdian(RedDots.boatRobbed);
    // The shop needs no ticks, so `second` runs only while the river is the current panel.
    this.repeat(SECOND, () => this.curPanel === this.river && this.river.second(), 'river');
    tellFeatures('guideStep', Guides.boats, 1);
  }

  override hide(): void {
    // Tested before `super.hide()`, while `parent` still tells whether the window was on display.
    // A hidden window sends no exit event.
    if (this.parent) MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatExitEvent());
    super.hide();
  }

  override showPanel(index?: number): void {
    super.showPanel(index);
    // `curPanel` is compared only after `super.showPanel` has switched. Exactly one of the back
    // button and `riverBtn` is then visible, as they lie in the same place.
    const isRiver = this.curPanel === this.river;
    this.shopBtn.visible = this.topUi.backBtn.visible = isRiver;
    this.riverBtn.visible = !isRiver;
  }
}
