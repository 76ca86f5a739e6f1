/*
 * Registers the weapons with the rest of the game: their window, controllers, button, first
 * request to the server, names in logs and detail popup. Most entries are functions, so instances
 * and tables are looked up when something calls them, not while this module loads.
 */
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { CORE, UI_ID_SHENBING } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { ShenBingCommand, ShenBingController } from './ShenBingCommands';
import { ShenBingData } from './ShenBingData';
import { ShenBingEvent } from './ShenBingEvents';
import { ShenBingXQPanel } from './ShenBingXQPanel';
import { ShenBingDefinition, ShenBingVo } from './tables';

/**
 * The window's code is imported later, so `views.ShenBingModule` may be read only when a window is
 * made, as `view` does.
 */
const views = later(() => import('./ShenBingModule'));

/** Divine weapons. */
export const weapons = feature({
  windows: { [UI_ID_SHENBING]: { view: () => new views.ShenBingModule(), gate: Functions.weapons } },
  controllers: [ShenBingController, controller(CORE, ShenBingCommand)],
  buttons: { [Buttons.weapons]: { way: `1,${UI_ID_SHENBING},0`, note: () => ShenBingData.instance.istrue } },
  firstLook: [{ gates: [Functions.weapons], ask: () => MvcEventDispatcher.dispatch(CORE, new ShenBingEvent()) }],
  logValues: { [LogKinds.weapon]: (value) => ShenBingDefinition.instance.getVo(value).name },
  /** For a seal, shows the weapon that it wakes. */
  showDetail(record) {
    // A weapon's row is used directly, and an item is looked up by its ID. For other records this
    // is false, no popup opens, and the method returns false to tell the caller so.
    const weapon =
      record instanceof ShenBingVo ? record : record instanceof ItemVo && ShenBingData.instance.getItem(record.itemId);
    if (weapon) ShenBingXQPanel.instance.show(weapon);
    return !!weapon;
  },
});
