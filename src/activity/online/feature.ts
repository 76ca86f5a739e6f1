/*
 * Registers the window, controller and icon for the rewards for time online. The server is asked
 * for the time when the main screen appears quietly, on a new day and after a lost connection, but
 * only while the targets are open.
 */
import { Functions } from '../../config/functions';
import { UI_ID_HDZAIXIAN, UI_ID_TARGET } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { signOf } from '../../core/ui/places';
import { HDZaiXianController } from './HDZaiXianCommands';
import { HDZaiXianData } from './HDZaiXianData';
import { HDZaiXianEvent } from './HDZaiXianEvents';

const views = later(() => import('./HDZaiXianModule'));

const ask = (): void => {
  if (isOpen(Functions.targets)) MvcEventDispatcher.dispatch(UI_ID_HDZAIXIAN, new HDZaiXianEvent());
};

/** Rewards for time spent in the game. */
export const online = feature({
  windows: { [UI_ID_HDZAIXIAN]: { view: () => new views.HDZaiXianModule() } },
  controllers: [HDZaiXianController],
  topIcons: {
    '2.3': {
      gate: Functions.targets,
      // `setNote` does more than answer: it also arranges the next check for when another reward
      // falls due.
      sign: () => signOf(true, HDZaiXianData.instance.setNote()),
      way: `1,${UI_ID_TARGET},1`,
    },
  },
  mainShown: (isQuiet) => isQuiet && ask(),
  newDay: ask,
  // The time without a connection doesn't count.
  linkRestored: ask,
});
