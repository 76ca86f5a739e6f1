import { tellFeatures } from '../core/feature';
import { command } from '../core/mvc/command';
import { RmList } from '../core/net/RmList';
import { VipData } from '../shop/VipData';

/** Claims at once what hours of idle fighting would bring. */
const QUICK_CLAIMS = 7;

export const GuaJiRwLqCommand = command(RmList.GUAJI_RWKSLQ, {
  reply(claimed?: { award?: string }) {
    if (!claimed) return;
    if (claimed.award) tellFeatures('showRewards', claimed.award);
    VipData.instance.reqNum([QUICK_CLAIMS]);
  },
});
