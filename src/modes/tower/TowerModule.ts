/*
 * Switches between the floors of the tower and the seats of its lords with two buttons, while the
 * usual tab list stays hidden. Every switch goes through `showPanel`, which shows the right
 * button, then dispatches the event that asks for that panel's state.
 */
import { Functions } from '../../config/functions';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { backButton, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { TowerBZHPanel } from './TowerBZHPanel';
import { TowerData } from './TowerData';
import { TowerBaZHEvent, TowerEvent } from './TowerEvents';
import { FOOT_HEIGHT, TowerPanel } from './TowerPanel';

const TowerModuleSkin = skin(
  'TowerModuleSkin',
  SCREEN,
  button('btn', { x: 454, bottom: FOOT_HEIGHT + 14, width: 160, kind: 'second', textId: 1003335 /* 塔主之位 */ }),
  backButton('backBtn', { x: 14, y: 16 }),
);

/** The window of the tower. A button leads from its floors to the seats of its lords. */
export class TowerModule extends skinned(Module, TowerModuleSkin) {
  override title = 'wz_json.36' /* 高塔 */;
  /**
   * The order is fixed: `showPanel` and the way back from a fight for a seat use 0 for the floors
   * and 1 for the seats.
   */
  override PanelList = [new TowerPanel(), new TowerBZHPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This button lies above the header's own button.
    this.addChild(this.backBtn);
    this.tabList.visible = false;
    this.btn.on(TAP, () => mayEnter(Functions.towerSeats) && this.showPanel(1));
    this.backBtn.on(TAP, () => this.showPanel(0));
  }

  /**
   * Any index other than 1 leads to the floors, because `Number(isSeats)` can only be 0 or 1.
   */
  override showPanel(index = Module.curIdx): void {
    const isSeats = index === 1;
    super.showPanel(Number(isSeats));
    this.btn.visible = this.topUi.backBtn.visible = !isSeats;
    // Set on each switch, so a seat function that opens later unlocks the button.
    this.btn.locked = !isOpen(Functions.towerSeats);
    this.backBtn.visible = isSeats;
    if (isSeats) TowerData.instance.towerBol = true;
    MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, isSeats ? new TowerBaZHEvent() : new TowerEvent());
  }
}
