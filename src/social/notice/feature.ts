/*
 * Stores the notice from each change event in the shared GongGaoData, which also tells the button
 * whether to show itself and its mark. If the notice is new and its function is open, it waits its
 * turn among the pop-ups.
 */
import { Functions } from '../../config/functions';
import { CORE, UI_ID_GONGGAO } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { ServerClock } from '../../core/time/ServerClock';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { Buttons } from '../../core/ui/places';
import { assign } from '../../engine/assign';
import { GongGaoController } from './GongGaoCommands';
import { GongGaoData } from './GongGaoData';
import { GongGaoChangeEvent } from './GongGaoEvents';
import { GongGaoPanel } from './GongGaoPanel';

/** Shows the notice with its reward. */
function showNotice(): void {
  // Only the button and the pop-up pass through here and reset rewardbol; the action by id opens
  // the panel and leaves the flag as it is.
  GongGaoData.instance.rewardbol = false;
  GongGaoPanel.instance.show();
}

const GongGaoChangeCommand = command(GongGaoChangeEvent, ({ data }) => {
  console.log('公告', data);
  const { rewardedId, ...notice } = data;
  const notices = GongGaoData.instance;
  assign(notices, { rewardedId, myVo: notice });
  // isNew is read before setTime below hands over the current time, so keep this order.
  if (isOpen(Functions.notice) && notices.isNew) PopUpManager.instance.showInTurn(showNotice);
  notices.setTime(ServerClock.instance.mvcTime);
});

/** The notice of the operators. Players can also open it before the login. */
export const notice = feature({
  actions: { [UI_ID_GONGGAO]: () => GongGaoPanel.instance.show() },
  controllers: [GongGaoController, controller(CORE, GongGaoChangeCommand)],
  buttons: {
    [Buttons.notice]: {
      way: showNotice,
      note: () => GongGaoData.instance.isNew,
      isShown: () => GongGaoData.instance.bol,
    },
  },
  clockSet: (now) => GongGaoData.instance.setTime(now),
});
