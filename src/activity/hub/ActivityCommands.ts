import { getRewards } from '../../config/formats/rewards';
import { flyRewards } from '../../core/anim/flyRewards';
import { UI_ID_ACTIVITY } from '../../core/constants';
import { fromFeatures, tellFeatures } from '../../core/feature';
import type { HallDeeds } from '../../core/hooks';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getConfig } from '../../core/startup/config';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { ActivityData } from './ActivityData';
import {
  type ActiveChangeEvent,
  type ActiveChangeEvent2,
  type ActiveChangeEvent3,
  type ActiveDelEvent,
  type ActivityDrawEvent,
  type ActivityDrawEvent2,
  LogUpdateEvent,
  type TimeHdChangeEvent,
} from './ActivityEvents';
import { Huodong2Definition } from './tables';

/** What a feature does for its event. Features name an event by its number or by its kind. */
const deedsOf = (hall: number): HallDeeds =>
  fromFeatures('halls', hall) ?? fromFeatures('kinds', ShopHallDefinition.instance.getVo(hall).s_type) ?? {};

export class ActiveChangeCommand {
  execute({ data }: ActiveChangeEvent): void {
    if (!Array.isArray(data)) return;
    const activities = ActivityData.instance;
    const news = [...data].sort((a, b) => a.shopId - b.shopId);
    if (getConfig('showLog')) console.log('活动:', news);
    RoleData.instance[MarksOfDay.rechargeSteps] = false;
    for (const activity of news) {
      activities.take({ ...activity });
      deedsOf(activity.shopId).told?.(activity.shopId);
    }
    activities.update++;
  }
}

export class ActiveChangeCommand2 {
  execute({ data }: ActiveChangeEvent2): void {
    if (!Array.isArray(data)) return;
    const activities = ActivityData.instance;
    for (const offer of data) activities.takeOffer({ ...offer });
    activities.update++;
  }
}

export class ActiveChangeCommand3 {
  execute({ data }: ActiveChangeEvent3): void {
    ActivityData.instance.allMonery = data.total;
  }
}

export class ActiveDelCommand {
  execute({ data }: ActiveDelEvent): void {
    if (!Array.isArray(data)) return;
    ActivityData.instance.close(data);
  }
}

export class TimeHdChangeCommand {
  execute({ data }: TimeHdChangeEvent): void {
    if (!Array.isArray(data)) return;
    for (const { type, number } of data) assign(RoleData.instance, { [type]: number });
  }
}

/** Marks what the player has claimed, without waiting for the server's next message. */
function claimed(hall: number, goods: number): void {
  const activities = ActivityData.instance;
  activities.draw(hall, goods);
  deedsOf(hall).claimed?.(goods);
  activities.claims++;
}

export const ActivityDrawCommand = command(RmList.ACTIVE_DRAW, {
  body: ({ shopId, goodsId }: ActivityDrawEvent) => ({ shopId, goodsId }),
  reply(_, { shopId, goodsId }) {
    const { milestones, gain } = deedsOf(shopId);
    const rows = milestones ? Huodong2Definition.instance : ShopDefinition.instance;
    const { reward = '' } = rows.getVo(goodsId) ?? {};
    claimed(shopId, goodsId);
    if (!gain) tellFeatures('showRewards', reward);
    if (gain !== 'unsaid') flyRewards(getRewards(reward));
  },
});

export const ActivityDrawCommand2 = command(RmList.ACTIVE_DRAWTWO, {
  body: ({ goodsId }: ActivityDrawEvent2) => ({ goodsId }),
  reply(_, { shopId, goodsId }) {
    claimed(shopId, goodsId);
    tellFeatures('showRewards', ShopDefinition.instance.getVo(goodsId).reward);
  },
});

const LogUpdateCommand = command(RmList.LOG_UPDATE, {
  body: ({ labelId }: LogUpdateEvent) => ({ labelId }),
});

export const ActivityController = controller(UI_ID_ACTIVITY, [LogUpdateEvent, LogUpdateCommand]);
