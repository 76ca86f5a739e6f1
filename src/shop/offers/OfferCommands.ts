/*
 * Ties two events to server requests and stores what the replies bring. Views don't get the
 * replies themselves: they watch counters of the data singletons, which go up with each reply.
 */
import { UI_ID_FIRST_RECHARGE, UI_ID_GUAGUALE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { FristRechargeData } from './FristRechargeData';
import { GuaGualeData } from './GuaGualeData';
import { FristRechargeDrawEvent, GuagualeLogEvent } from './OfferEvents';

const FristRechargeDrawCommand = command(FristRechargeDrawEvent, RmList.FRISTRECHARGE_DRAW, {
  body: ({ ids }) => ({ ids }),
  reply({ award }) {
    tellFeatures('showRewards', award);
    FristRechargeData.instance.drawChange++;
  },
});

export const FristRechargeController = controller(UI_ID_FIRST_RECHARGE, FristRechargeDrawCommand);

const GuagualeLogCommand = command(GuagualeLogEvent, RmList.BT_GUAGUALELOG, {
  body: ({ logType = GuaGualeData.funId }) => ({ logType }),
  reply(logs) {
    const scratchCards = GuaGualeData.instance;
    // The reply is copied before it is reversed, so [a, b, c] is stored as [c, b, a] and stays
    // intact itself. An empty reply keeps the former list.
    if (logs?.length) scratchCards.logs = [...logs].reverse();
    scratchCards.logUpdate++;
  },
});
export const GuaGualeController = controller(UI_ID_GUAGUALE, GuagualeLogCommand);
