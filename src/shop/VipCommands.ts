import { UI_ID_VIP } from '../core/constants';
import { controller } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { ErrorCode } from '../core/text/ErrorCode';
import { VipData } from './VipData';
import { VipBuyNumInfoEvent } from './VipEvents';

export class VipBuyNumInfoCommand {
  execute({ id: type, num }: VipBuyNumInfoEvent): void {
    SocketService.instance.send(RmList.WAR_VIPBUYNUM, { type, num }, (ok, data) => {
      if (!ok || !data) return;
      ErrorCode.addCode(100155);
      VipData.instance.timesList[type] = [data.useNum, data.vipBuyNum];
      VipData.instance.update++;
    });
  }
}

export const VipController = controller(UI_ID_VIP, [VipBuyNumInfoEvent, VipBuyNumInfoCommand]);
