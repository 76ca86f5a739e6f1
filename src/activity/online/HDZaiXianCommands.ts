/*
 * Talks to the server about rewards for time online. One command fetches the seconds played and
 * the claimed rewards, and the other claims a reward. Both write their results to `HDZaiXianData`,
 * whose counters `update` and `lingQupdate` tell the panel to redraw.
 */
import { fly } from '../../config/showGain';
import { UI_ID_HDZAIXIAN } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { ServerClock } from '../../core/time/ServerClock';
import { listOf } from '../../core/util/listOf';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { HDZaiXianData } from './HDZaiXianData';
import { HDZaiXianEvent, HDZaiXianLingQEvent } from './HDZaiXianEvents';
import { HDZaiXianDefinition } from './tables';

/**
 * One channel wants to hear of new players who soon play for an hour: the age of the role in seconds, and the reward
 * that shows it.
 */
const STAYED = { within: 7200, reward: 4 };

const HDZaiXianCommand = command(HDZaiXianEvent, RmList.WAR_ZAIXIAN, {
  reply(state) {
    if (state) HDZaiXianData.instance.setTime(state.onlineSec, listOf(state.onlineRewarded));
  },
});

/**
 * The number is added to the claimed list before `lingQupdate` goes up, because the cards read
 * that list when they redraw. The age is compared in seconds: a role of 5000 seconds that claims
 * reward 4 is reported on that channel, one of exactly 7200 isn't.
 */
const HDZaiXianLingQCommand = command(HDZaiXianLingQEvent, RmList.WAR_ZAIXIANLINGQU, {
  body: ({ num: id }) => ({ id }),
  reply(_, { num }) {
    const age = ServerClock.instance.mvcTime / SECOND - RoleData.instance.createRoleTime;
    if (Main.VERSION(Main.PF_TOM) && num === STAYED.reward && age < STAYED.within) {
      Main.startFun('getNativeFun', 'customevent_min_60_gift');
    }
    const online = HDZaiXianData.instance;
    online.lingQuList.push(num);
    fly(HDZaiXianDefinition.instance.getVo(num).reward);
    online.lingQupdate++;
  },
  inTurn: true,
  once: true,
});

export const HDZaiXianController = controller(UI_ID_HDZAIXIAN, HDZaiXianCommand, HDZaiXianLingQCommand);
