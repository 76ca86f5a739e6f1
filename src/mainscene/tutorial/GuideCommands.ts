/*
 * Sends a `GuideEvent` to the server as `GUIDE_COMPLETE`, with its id and step.
 */
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { GuideEvent } from './GuideEvents';

export const GuideCommand = command(GuideEvent, RmList.GUIDE_COMPLETE, {
  body: ({ id, step }) => ({ id, step }),
  inTurn: true,
});
