import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Wars } from '../../config/wars';
import { CORE, UI_ID_MAOXIAN, UI_ID_YEWAI } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { timeLeft } from '../../core/time/countdown';
import { TimerUtil } from '../../core/time/TimerUtil';
import { UIManager } from '../../core/ui/UIManager';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { MaoXianChangeCommand, MaoXianController } from './MaoXianCommands';
import { MaoXianData } from './MaoXianData';
import { MaoXianEvent } from './MaoXianEvents';

const views = later(() => import('./MaoXianPanel'));

/** Index of the tab in the wilds' window. */
const TAB = 2;
/** Number of the battlefield in the wood. */
const WOOD = 4;

const state = () => MaoXianData.instance;
const ask = (): void => MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianEvent({ opens: false }));

/** Counts another point of energy as soon as it is due. Players who have seen the board get the server's number. */
function second(): void {
  if (timeLeft(state().nextAt) > 0) return;
  TimerUtil.delFun(second);
  if (!state().nextAt || !isOpen(Functions.adventure)) return;
  if (UIManager.instance.windowOf(UI_ID_YEWAI)) ask();
  else state().regain();
}

/** The adventure, which is a tab in the wilds' window. */
export const adventure = feature({
  controllers: [MaoXianController, controller(CORE, MaoXianChangeCommand)],
  tabs: { [`${UI_ID_YEWAI}.${TAB}`]: { panel: () => new views.MaoXianPanel() } },
  firstLook: [{ gates: [Functions.adventure], ask }],
  mainBuilt() {
    BindUtil.bindSetter(() => TimerUtil.addFun(second), state(), 'numchangeupdate');
  },
  resources: {
    energy({ number }) {
      const { tilinum } = state();
      state().setEnergy(number);
      // The board itself shows what the player gains.
      return UIManager.instance.hasModule(UI_ID_YEWAI) ? undefined : tilinum;
    },
  },
  attempts: {
    [Attempts.energy]: {
      gate: Functions.adventure,
      told: () => state().update++,
      bought(count) {
        state().setEnergy(state().tilinum + VipPowerDefinition.instance.getPortion(Attempts.energy) * count);
      },
    },
    [Attempts.energyGifts]: { gate: Functions.friends, told: () => state().liwupdate++ },
  },
  wars: {
    [Wars.adventure]: {
      begin: () => ({ request: RmList.WAR_MAOXIANGEZI, body: { gridId: WarData.instance.warMode } }),
      map: WOOD,
      wayBack: [UI_ID_YEWAI, TAB],
    },
  },
});
