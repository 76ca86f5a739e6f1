import { TargetData } from '../../activity/targets/TargetData';
import { UI_ID_COUNTRYALL, UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { GuaJiXQController, TargetBattleDrawCommand } from './GuaJiXQCommands';
import { GuaJiXQEvent, TargetBattleDrawEvent } from './GuaJiXQEvents';
import { GuajiXQPanel } from './GuajiXQPanel';
import { ShijieDTPanel1 } from './ShijieDTPanel1';
import { ShijieDTTip } from './ShijieDTTip';

const views = later(() => import('./views'));

/** The campaign through the cities: its maps, its chests, and its news. */
export const campaign = feature({
  windows: {
    [UI_ID_GUAJIXIANGQ]: { view: () => new views.GuaJiXQModule() },
    [UI_ID_COUNTRYALL]: { view: () => new views.ShijieDTModule() },
  },
  core: [[TargetBattleDrawEvent, TargetBattleDrawCommand]],
  controllers: () => [GuaJiXQController.instance],
  firstLook: [{ ask: () => MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQEvent()) }],
  smallMap: () => new GuajiXQPanel(),
  showNewCity() {
    ShijieDTPanel1.instance.show();
    return TargetData.instance.areaChange;
  },
  showAutoFight(screen) {
    if (screen) ShijieDTTip.instance.show(screen);
    else ShijieDTTip.instance.desThis();
  },
});
