/*
 * Sends the ids of the gifts to claim and, once the reply is in, shows the award and raises
 * `drawChange`, which makes the popup redraw.
 */
import { UI_ID_FIRST_RECHARGE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, event } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { FristRechargeData } from './FristRechargeData';

/** Claims gifts of the first recharge. */
export class FristRechargeDrawEvent extends event<{ ids: number[] }>('war.FristRechargeDrawEvent') {}

export const FristRechargeDrawCommand = command(RmList.FRISTRECHARGE_DRAW, {
  body: ({ ids }: FristRechargeDrawEvent) => ({ ids }),
  reply({ award }) {
    tellFeatures('showRewards', award);
    FristRechargeData.instance.drawChange++;
  },
});

/**
 * Events reach the command only if dispatched under this id, as the popup's `claim` does.
 */
export const FristRechargeController = controller(UI_ID_FIRST_RECHARGE, [
  FristRechargeDrawEvent,
  FristRechargeDrawCommand,
]);
