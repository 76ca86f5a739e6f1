import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { RBchongzhData, STEPS } from './RBchongzhData';
import type { BtChangeEvent, BtDrawEvent, RBchongzh1Event, TimeHd7Event } from './TimedEvents';
import { TimeHdData } from './TimeHdData';

/** The hub's events: what was recharged today, on all days, and for each full step. */
export const DAILY = 1012;
export const ALL_DAYS = 1013;
export const FULL_STEPS = 1011;
/** Those of the timed window: steps that are reached once, and others for each full step. */
export const DOUBLE = 108;

const taking = (hall: number) =>
  class {
    execute({ data }: BtChangeEvent): void {
      const { gawards, oawards, slaward = gawards, olaward = oawards } = data;
      RBchongzhData.instance.take(hall, slaward, olaward, data);
      HongDianData.instance.update++;
    }
  };
export const BtChangeCommand = taking(DAILY);
export const BtChangeCommand1 = taking(ALL_DAYS);
export const BtChangeCommand2 = taking(FULL_STEPS);

const queries = { [STEPS]: RmList.WAR_RBCHONGZHONECHAX, [DOUBLE]: RmList.WAR_RBCHONGZHTWOCHAX };
export const RBchongzh1Command = command(({ hall }: RBchongzh1Event) => queries[hall as keyof typeof queries], {
  reply(data: { ids?: number[]; draw?: Record<number, number>; award?: Record<number, number> }, { hall }) {
    RBchongzhData.instance.take(hall, data.draw, data.award ?? data.ids);
    HongDianData.instance.update++;
  },
});

const claims: Record<number, (typeof RmList)[keyof typeof RmList]> = {
  [DAILY]: RmList.WAR_BTRWLINGQ,
  [ALL_DAYS]: RmList.WAR_BTRWLINGQANY,
  [FULL_STEPS]: RmList.WAR_BTRWLINGQONE,
  [STEPS]: RmList.WAR_RBCHONGZHONEREWARD,
  [DOUBLE]: RmList.WAR_RBCHONGZHTWOREWARD,
};
export const BtDrawCommand = command(({ step }: BtDrawEvent) => claims[step.shop_id], {
  body: ({ step: { shop_id, id } }) => (shop_id in queries ? { id } : { shopListId: id }),
  reply(_, { step }) {
    RBchongzhData.instance.claimed(step);
    tellFeatures('showRewards', step.reward);
    HongDianData.instance.update++;
  },
});

export const TimeHd7Command = command(RmList.WAR_XUYUANSHUXY, {
  body: ({ num }: TimeHd7Event) => ({ num }),
  reply(rewards) {
    if (rewards) tellFeatures('showRewards', rewards);
    HongDianData.instance.update++;
    TimeHdData.instance.timeHd7update++;
  },
  refused: () => void TimeHdData.instance.timeHd7update++,
});
