/*
 * Sends the id and step of a guide event to the server as GUIDE_COMPLETE.
 */
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import type { GuideEvent } from './GuideEvents';

export class GuideCommand {
  execute({ id, step }: GuideEvent): void {
    SocketService.instance.send(RmList.GUIDE_COMPLETE, { id, step });
  }
}
