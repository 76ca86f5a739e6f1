import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import type { GuideEvent } from './GuideEvents';

export const GuideCommand = command(RmList.GUIDE_COMPLETE, {
  body: ({ id, step }: GuideEvent) => ({ id, step }),
  inTurn: true,
});
