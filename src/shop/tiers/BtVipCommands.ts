/*
 * Sends the claim for a privilege tier's rewards and, on the reply, shows the award and notes the
 * claim in the local activity record, from which `BtVipData` works out the state of the rewards.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { UI_ID_BTVIPLIBAO } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { BtVipData } from './BtVipData';
import { BtVipRwEvent } from './BtVipEvents';

const BtVipRwCommand = command(BtVipRwEvent, RmList.BT_VIPLIBAOLINGQ, {
  body: ({ goodsId }) => ({ shopListId: goodsId }),
  reply(answer, { goodsId }) {
    if (answer?.award) tellFeatures('showRewards', answer.award);
    const record = (ActivityData.instance.actList[Halls.privileges] ??= { shopId: Halls.privileges });
    // One reply marks both the immediate and the daily reward, so `getRewardState` no longer finds
    // either waiting. The sets keep an id from being listed twice.
    record.dayAwards = [...new Set([...(record.dayAwards ?? []), goodsId])];
    record.gameconfigAwards = [...new Set([...(record.gameconfigAwards ?? []), goodsId])];
    // Raised last, so that whoever reacts to it reads the finished record.
    BtVipData.instance.update++;
  },
});

export const BtVipController = controller(UI_ID_BTVIPLIBAO, BtVipRwCommand);
