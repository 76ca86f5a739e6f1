import { Wars } from '../../config/wars';
import { CORE, UI_ID_MONIZHD } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { MoniZhdChangeCommand, MoniZhdController } from './MoniZhdController';
import { MoniZhdData } from './MoniZhdData';
import { MoniZhdTip1 } from './MoniZhdTip1';

const views = later(() => import('./MoniZhdModule'));

/** Lets testers set up two sides and see who wins, and why. */
export const simulator = feature({
  windows: { [UI_ID_MONIZHD]: { view: () => new views.MoniZhdModule() } },
  controllers: [MoniZhdController, controller(CORE, MoniZhdChangeCommand)],
  wars: {
    [Wars.simulator]: {
      begin: () => {
        const { atkInfo: atkFighter, defInfo: defFighter } = MoniZhdData.instance;
        return { request: RmList.WAR_MONIZHD, body: { atkFighter, defFighter } };
      },
      showEnd: () => MoniZhdTip1.instance.update(),
      wayBack: [UI_ID_MONIZHD, 0],
    },
  },
});
