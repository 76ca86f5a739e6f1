import { Attempts } from '../../config/attempts';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_SUMMERHDONG } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { SECOND } from '../../engine/units';
import { VipData } from '../../shop/vip/VipData';
import { NEW_BEACH, NEXT_IN_LANE } from './rules';
import { type Guest, SummerHdData } from './SummerHdData';
import { SummerHdEvent, SummerHdRewardEvent, SummerHdRWEvent } from './SummerHdEvents';
import { SummerHdDefinition } from './tables';

const SummerHdCommand = command(SummerHdEvent, RmList.WAR_SUMMERCHAK, {
  inTurn: true,
  body: ({ num, loc }) => ({ Type: num, lo: loc }),
  reply({ sysTime = 0, numTime, query }, { num }) {
    const beach = SummerHdData.instance;
    if (num !== NEXT_IN_LANE) beach.list = [];
    beach.nextTry = sysTime + (numTime || SECOND * tuned(Tuning.summerRest));
    const guests = listOf(query).map(
      (one): Guest =>
        Object.assign(SummerHdDefinition.instance.getVo(one.groupID), one, { endTime: one.endTime - sysTime }),
    );
    beach.setGuests(guests.filter(({ endTime, location }) => endTime > 0 && location > 0));
    if (num === NEW_BEACH) beach.cDupdate++;
    VipData.instance.reqNum([Attempts.summer]);
  },
});

const SummerHdRWCommand = command(SummerHdRWEvent, RmList.WAR_SUMMERCHOUJ, {
  reply(goods) {
    SummerHdData.instance.shopId = Number(goods);
    SummerHdData.instance.lingQupdate++;
  },
});

const SummerHdRewardCommand = command(SummerHdRewardEvent, RmList.WAR_SUMMERCREWARD, {
  body: ({ chest }) => ({ id: chest.location }),
  reply(rewards, { chest }) {
    if (!rewards) return;
    tellFeatures('showRewards', rewards);
    SummerHdData.instance.leave(chest);
  },
});

export const SummerHdController = controller(
  UI_ID_SUMMERHDONG,
  SummerHdCommand,
  SummerHdRWCommand,
  SummerHdRewardCommand,
);
