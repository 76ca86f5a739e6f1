/*
 * Connects the messages about recharge events and wishes with the data objects that the views
 * watch. Progress from pushes and queries goes through setRecharges, a claim is booked on the
 * client, and an answered wish raises timeHd7update. Rewards are handed on through the showRewards
 * hook.
 */
import { Halls } from '../../config/halls';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import type { EventClass } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { RBchongzhData } from './RBchongzhData';
import {
  BtChangeEvent,
  BtChangeEvent1,
  BtChangeEvent2,
  BtDrawEvent,
  RBchongzh1Event,
  TimeHd7Event,
} from './TimedEvents';
import { TimeHdData } from './TimeHdData';

const taking = (Event: EventClass<BtChangeEvent>, hall: number) =>
  command(Event, ({ data }) => {
    // Counts win over lists. If slaward is undefined, gawards takes its place, and setRecharges
    // turns a list such as [3, 4] into one claim for each of steps 3 and 4.
    const { gawards, oawards, slaward = gawards, olaward = oawards } = data;
    RBchongzhData.instance.setRecharges(hall, slaward, olaward, data);
  });
export const BtChangeCommand = taking(BtChangeEvent, Halls.rechargeOfDay);
export const BtChangeCommand1 = taking(BtChangeEvent1, Halls.rechargeOfDays);
export const BtChangeCommand2 = taking(BtChangeEvent2, Halls.fullSteps);

/**
 * BtDrawCommand also uses these keys, to decide whether a claim names its step as id or as
 * shopListId.
 */
const queries = {
  [Halls.onceForSteps]: RmList.WAR_RBCHONGZHONECHAX,
  [Halls.eachForSteps]: RmList.WAR_RBCHONGZHTWOCHAX,
};
export const RBchongzh1Command = command(RBchongzh1Event, ({ hall }) => queries[hall as keyof typeof queries], {
  reply(data: { ids?: number[]; draw?: Record<number, number>; award?: Record<number, number> }, { hall }) {
    RBchongzhData.instance.setRecharges(hall, data.draw, data.award ?? data.ids);
  },
});

const claims: Record<number, (typeof RmList)[keyof typeof RmList]> = {
  [Halls.rechargeOfDay]: RmList.WAR_BTRWLINGQ,
  [Halls.rechargeOfDays]: RmList.WAR_BTRWLINGQANY,
  [Halls.fullSteps]: RmList.WAR_BTRWLINGQONE,
  [Halls.onceForSteps]: RmList.WAR_RBCHONGZHONEREWARD,
  [Halls.eachForSteps]: RmList.WAR_RBCHONGZHTWOREWARD,
};
export const BtDrawCommand = command(BtDrawEvent, ({ step }) => claims[step.shop_id], {
  body: ({ step: { shop_id, id } }) => (shop_id in queries ? { id } : { shopListId: id }),
  reply(_, { step }) {
    // The reply's own content is not read, so the claim is booked here: a step with 2 open and 0
    // taken goes to 1 and 1.
    RBchongzhData.instance.claimed(step);
    tellFeatures('showRewards', step.reward);
  },
});

export const TimeHd7Command = command(TimeHd7Event, RmList.WAR_XUYUANSHUXY, {
  body: ({ num }) => ({ num }),
  reply(rewards) {
    if (rewards) tellFeatures('showRewards', rewards);
    TimeHdData.instance.timeHd7update++;
  },
  // A refusal must raise the counter too, because TimeHd7 stays locked until it changes.
  refused: () => void TimeHdData.instance.timeHd7update++,
});
