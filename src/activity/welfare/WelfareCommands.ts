/*
 * Connects the events of this feature with the server: each command sends its request, and its
 * reply changes WelfareData or ActivityData. The replies to questions replace what is stored,
 * while those to claims add the claimed id from the event and show the reward. Lists are often
 * changed in place, which the panels don't notice, so a counter goes up after the change and makes
 * them redraw. Only the gift for a code leaves no state behind.
 */
import { RedDots } from '../../config/redDots';
import { fly } from '../../config/showGain';
import { UI_ID_WELFARE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Main } from '../../core/startup/Main';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { ShopDefinition } from '../../shop/tables';
import { ActivityData, GoodsMarks } from '../hub/ActivityData';
import { EveryDayDefinition, EveryDayRewardDefinition, LevelRewardDefinition } from './tables';
import { WelfareData } from './WelfareData';
import {
  Activity1Event,
  ActivityReward1Event,
  LevelRewardEvent,
  LevelRewardLQEvent,
  QianDaoEvent,
  QianDaoLQEvent,
  QianDaoRWLQEvent,
  Welfare2Event,
  Welfare2RewardEvent,
  Welfare4Event,
  WelfareBtRwEvent,
} from './WelfareEvents';

const state = () => WelfareData.instance;
const show = (rewards: string): void => tellFeatures('showRewards', rewards);

const LevelRewardCommand = command(LevelRewardEvent, RmList.WAR_WELFARELEVEL, {
  reply({ lv, lvRewarded }: { lv: number; lvRewarded?: number[] }) {
    // `lvRewarded` may be left out of the reply, but `lingQuList` has to be a list, because it is
    // searched and pushed to later.
    assign(state(), { lv, lingQuList: listOf(lvRewarded) });
    state().lingQupdate++;
  },
});
const LevelRewardLQCommand = command(LevelRewardLQEvent, RmList.WAR_WELFARELEVELCHAXUN, {
  body: ({ num }) => ({ id: num }),
  // The reply itself isn't read. The id comes from the event that made the claim.
  reply(_, { num }) {
    state().lingQuList.push(num);
    fly(LevelRewardDefinition.instance.getVo(num).reward);
    state().lingQupdate++;
  },
  inTurn: true,
  once: true,
});

/**
 * The server may leave out both lists, whereas `setCalendar` needs all four fields, so the reply
 * fills them in.
 */
type Calendar = Pick<WelfareData, 'signDay' | 'signType'> & Partial<Pick<WelfareData, 'signSet' | 'signReward'>>;
const QianDaoCommand = command(QianDaoEvent, RmList.WAR_SIGNREWARDCHAXUN, {
  reply({ signSet, signReward, ...calendar }: Calendar) {
    state().setCalendar({ ...calendar, signSet: listOf(signSet), signReward: listOf(signReward) });
    // From here on the stored calendar decides through `isSignDue` whether the tab has a note. A
    // dot left lit would keep the note on after everything was claimed.
    HongDianData.instance.delHongdian(RedDots.signIn);
    state().qianDaoupdate++;
  },
});
const QianDaoLQCommand = command(QianDaoLQEvent, RmList.WAR_SIGNREWARDDAY, {
  body: ({ num }) => ({ signDay: num }),
  reply(_, { num }) {
    // Chests count the entries of `signSet`, so this push can make one due: a chest for day 7
    // opens with the seventh entry. An id pushed twice would count as two days.
    state().signSet.push(num);
    fly(EveryDayDefinition.instance.getVo(num).reward);
    state().qianDaoupdate++;
  },
});
const QianDaoRWLQCommand = command(QianDaoRWLQEvent, RmList.WAR_SIGNREWARD, {
  body: ({ num }) => ({ signRewardId: num }),
  reply(_, { num }) {
    state().signReward.push(num);
    fly(EveryDayRewardDefinition.instance.getVo(num).reward);
    state().qianDaoupdate++;
  },
  inTurn: true,
  once: true,
});

interface FirstDays {
  signDays: number;
  signGiftUpdateTime: number;
  signGiftReward?: number[];
}
const Activity1Command = command(Activity1Event, RmList.WAR_DEMGLULIBAO, {
  reply({ signDays, signGiftUpdateTime, signGiftReward }: FirstDays) {
    // `isWelcomeDue` reads `signDays` from ActivityData, so it must be set before the counter goes
    // up.
    ActivityData.instance.signDays = signDays;
    assign(state(), { signGiftUpdateTime, signGiftReward: listOf(signGiftReward) });
    state().active1Update++;
  },
});
/** Gifts that show one channel that a player has come back, and their days. */
const DAYS_TOLD: Record<number, number> = { 1101: 2, 1106: 7 };
const ActivityReward1Command = command(ActivityReward1Event, RmList.WAR_DEMGLULIBAOLQ, {
  body: ({ num }) => ({ id: num }),
  reply(_, { num }) {
    // Gift 1106 gives 7 and sends `customevent_d7retention`. Other gifts give undefined and send
    // nothing.
    const day = DAYS_TOLD[num];
    if (day && Main.VERSION(Main.PF_TOM)) Main.sendToApp(`customevent_d${day}retention`);
    state().signGiftReward.push(num);
    fly(ShopDefinition.instance.getVo(num).reward);
    state().active1Update++;
  },
  inTurn: true,
  once: true,
});

/**
 * Both records have an offer's id as their key. A cost is written in the same format as a reward,
 * and `getGold` takes the number of its first entry.
 */
interface Missed {
  canBackReward?: Record<number, string>;
  resBackCost?: Record<number, string>;
  /** Rewards that were taken already. */
  resBackReward?: number[];
  resBackUpdateTime: number;
}
const Welfare2Command = command(Welfare2Event, RmList.WAR_ZIYUANZHAOHUI, {
  reply({ canBackReward = {}, resBackCost = {}, resBackReward, resBackUpdateTime }: Missed) {
    const taken = listOf(resBackReward);
    // Object.entries gives the keys as strings. Without Number, `includes` would find none of them
    // among the taken ids.
    const all = Object.entries(canBackReward).map(([id, reward]): [number, string] => [Number(id), reward]);
    const open = all.filter(([id]) => !taken.includes(id));
    // `resBackCost` keeps the prices of taken offers too. They don't count in the total, which
    // adds up only the offers in `canBackReward`.
    assign(state(), { canBackReward: open, resBackCost, resBackUpdateTime });
    state().ziyuanUpdate++;
  },
});
/** Half of each of a reward's goods, rounded up. */
const halfOf = (reward: string): string =>
  reward.replace(/\d+(?=\])/g, (count) => String(Math.ceil(Number(count) / 2)));
const Welfare2RewardCommand = command(Welfare2RewardEvent, RmList.WAR_ZIYUANZHAOHUIREWARD, {
  body: ({ code, code1 }) => ({ id: code, type: code1 }),
  reply(taken, { code, code1 }) {
    // The rewards must be picked before the taken offers leave `canBackReward` below, or there
    // would be nothing left to show. A `code` of 0 picks all of them.
    const chosen = state().canBackReward.filter(([id]) => !code || id === code);
    // For a free claim, a count of 5 becomes 3 and a count of 1 stays 1. Only digits right before
    // a closing bracket change, so the other numbers of a reward are kept.
    fly(chosen.map(([, reward]) => (code1 ? reward : halfOf(reward))).join(';'));
    // What goes is decided by the ids in the reply, not by the offer that was asked for.
    state().canBackReward = state().canBackReward.filter(([id]) => !taken.includes(id));
    state().ziyuanUpdate++;
  },
});

const Welfare4Command = command(Welfare4Event, RmList.EXCHALLEGE_TAKE, {
  body: ({ code }) => ({ code }),
  reply: show,
});

const WelfareBtRwCommand = command(WelfareBtRwEvent, RmList.WAR_BTKAIFURWLINGQONE, {
  body: ({ num1 }) => ({ id: num1 }),
  reply(_, { num, num1 }) {
    // `num` is the hall and `num1` the goods. A hall without a record gets one here, so that the
    // claim has a place to be stored.
    const record = (ActivityData.instance.actList[num] ??= { shopId: num });
    record.goodsMap = { ...record.goodsMap, [num1]: GoodsMarks.claimed };
    ActivityData.instance.claims++;
    show(ShopDefinition.instance.getVo(num1).reward);
  },
  inTurn: true,
  once: true,
});

/**
 * A new command must be listed here as well, under the id with which the panels and claims.ts
 * dispatch their events.
 */
export const WelfareController = controller(
  UI_ID_WELFARE,
  LevelRewardCommand,
  LevelRewardLQCommand,
  QianDaoCommand,
  QianDaoLQCommand,
  QianDaoRWLQCommand,
  Activity1Command,
  ActivityReward1Command,
  Welfare2Command,
  Welfare2RewardCommand,
  Welfare4Command,
  WelfareBtRwCommand,
);
