import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { Data } from '../../core/mvc/data';
import { event } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { single } from '../../engine/single';
import type { ShopVo } from '../../shop/tables';

// Packs that are bought once, and then give the same every day: how the last asked event stands, and its requests.

/** `taskUpdate` goes up whenever something of it has changed. */
export class JieRiRBHdData extends Data.with({ taskUpdate: 0 }) {
  static get instance(): JieRiRBHdData {
    return single(JieRiRBHdData);
  }

  /** By pack, how often it was claimed: those that were bought are there. */
  rewardList: Record<number, number> = {};
  /** Claimed today. */
  rewardwclqs: number[] = [];
  /** Until when packs can be bought. */
  endTime = 0;

  /** Each pack gives its gift again. */
  newDay(): void {
    this.rewardwclqs = [];
    this.taskUpdate++;
  }
}

const changed = (): void => {
  JieRiRBHdData.instance.taskUpdate++;
  HongDianData.instance.update++;
};

/** Asks how an event stands. */
export class JieRiRBHdEvent extends event<{ id: number }>('JieRiRBHdEvent') {}
export const JieRiRBHdCommand = command(RmList.WAR_RBFANLICHAX, {
  body: ({ id }: JieRiRBHdEvent) => ({ id }),
  reply(state) {
    if (!state) return;
    const { rewardlqs1 = [], rewardwclqs1 = [], rewardList1 = {}, endTime = 0 } = state;
    Object.assign(JieRiRBHdData.instance, {
      rewardList: Object.fromEntries(rewardlqs1.map((id) => [id, rewardList1[id] ?? 0])),
      rewardwclqs: [...rewardwclqs1],
      endTime,
    });
    changed();
  },
});

/** Buys a pack. */
export class JieRiRBHdGmEvent extends event<{ num: number }>('JieRiRBHdGmEvent') {}
export const JieRiRBHdGmCommand = command(RmList.WAR_RBFANLIGOUM, {
  body: ({ num }: JieRiRBHdGmEvent) => ({ goodsId: num }),
  reply(_, { num }) {
    JieRiRBHdData.instance.rewardList[num] ??= 0;
    changed();
  },
});

/** Claims the day's gift. */
export class JieRiRBHdRwEvent extends event<{ pack: ShopVo }>('JieRiRBHdRwEvent') {}
export const JieRiRBHdRwCommand = command(RmList.WAR_RBREWARDLQ, {
  body: ({ pack }: JieRiRBHdRwEvent) => ({ goodsId: pack.id }),
  reply(_, { pack: { id, reward } }) {
    const { rewardList, rewardwclqs } = JieRiRBHdData.instance;
    rewardList[id] = (rewardList[id] ?? 0) + 1;
    rewardwclqs.push(id);
    tellFeatures('showRewards', reward);
    changed();
  },
});
