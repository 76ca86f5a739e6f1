import { UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQDrawEvent } from './GuaJiXQEvents';

/** Claims all chests that are due, also those of other cities. */
export function openChests(): void {
  for (const { id } of GuaJiXQData.instance.due) {
    MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQDrawEvent({ id }));
  }
}
