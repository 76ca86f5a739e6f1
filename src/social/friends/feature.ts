/*
 * Registers the window of friends, its controller, its button and its red dots with the game. The
 * state of the gifts is requested at the first look and again when the dot for gifts is triggered,
 * because the button's dot is worked out from FriendData.
 */
import { Functions } from '../../config/functions';
import { RedDots } from '../../config/redDots';
import { UI_ID_FRIEND } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Buttons } from '../../core/ui/places';
import { FriendController } from './FriendCommands';
import { FriendData } from './FriendData';
import { FriendChaXEvent } from './FriendEvents';

/**
 * The dynamic import keeps the window's code from loading until it is needed.
 */
const views = later(() => import('./FriendModule'));

const askForGifts = (): void => MvcEventDispatcher.dispatch(UI_ID_FRIEND, new FriendChaXEvent());

/** Friends and their gifts. */
export const friends = feature({
  windows: { [UI_ID_FRIEND]: { view: () => new views.FriendModule(), gate: Functions.friends } },
  controllers: [FriendController],
  buttons: {
    [Buttons.friends]: {
      way: `1,${UI_ID_FRIEND},0`,
      // Either reason is enough; applicants count only while the function is open.
      note: () =>
        FriendData.instance.getLingq2() ||
        (isOpen(Functions.friends) && HongDianData.instance.getState(RedDots.applicants)),
    },
  },
  firstLook: [{ gates: [Functions.friends], ask: askForGifts }],
  redDots: { [RedDots.friendGifts]: () => isOpen(Functions.friends) && askForGifts() },
});
