/*
 * Registers the forge with the game: its window, its controller, the note on its button and the
 * request sent at the first look.
 */
import { Functions } from '../../config/functions';
import { UI_ID_LIANLU } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { LianLuController } from './LianLuCommands';
import { LianLuData } from './LianLuData';
import { LianLuDzaoCchEvent1 } from './LianLuEvents';

/**
 * The dynamic import lets the panels load apart from this small entry.
 */
const views = later(() => import('./LianLuModule'));

export const forge = feature({
  windows: { [UI_ID_LIANLU]: { view: () => new views.LianLuModule(), gate: Functions.furnace } },
  controllers: [LianLuController],
  buttons: {
    [Buttons.forge]: {
      way: `1,${UI_ID_LIANLU},0`,
      // One waiting matter of the three is enough for the note.
      note() {
        const forge = LianLuData.instance;
        return forge.setNote() || forge.setNote4() || forge.setNote5();
      },
    },
  },
  firstLook: [
    { gates: [Functions.furnace], ask: () => MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuDzaoCchEvent1()) },
  ],
});
