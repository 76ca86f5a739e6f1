/*
 * Carries the server's messages about activities into ActivityData and RoleData, and sends the
 * player's claims. A pushed list is stored entry by entry, and then the update counter goes up
 * once. A claim's reply first marks the goods through claimed and then presents the reward.
 * Features join in through the hooks that deedsOf finds: told after an activity is stored, claimed
 * after goods are marked.
 */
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
import { Huodong2Definition } from '../chance/tables';
import { ActivityData } from './ActivityData';
import {
  ActiveChangeEvent,
  ActiveChangeEvent2,
  ActiveChangeEvent3,
  ActiveDelEvent,
  ActivityDrawEvent,
  ActivityDrawEvent2,
  LogUpdateEvent,
  TimeHdChangeEvent,
} from './ActivityEvents';

/** What a feature does for its event. Features name an event by its number or by its kind. */
const deedsOf = (hall: number): HallDeeds =>
  fromFeatures('halls', hall) ?? fromFeatures('kinds', ShopHallDefinition.instance.getVo(hall).s_type) ?? {};

export const ActiveChangeCommand = command(ActiveChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  const activities = ActivityData.instance;
  // Sorts a copy, so the message's own array keeps its order. Features are told in ascending order
  // of shopId.
  const news = [...data].sort((a, b) => a.shopId - b.shopId);
  if (getConfig('showLog')) console.log('活动:', news);
  RoleData.instance[MarksOfDay.rechargeSteps] = false;
  for (const activity of news) {
    // Stored before told runs, so that a hook already finds the new state. The copy is shallow:
    // maps such as goodsMap are still those of the message.
    activities.setActivity({ ...activity });
    deedsOf(activity.shopId).told?.(activity.shopId);
  }
  activities.update++;
});

export const ActiveChangeCommand2 = command(ActiveChangeEvent2, ({ data }) => {
  if (!Array.isArray(data)) return;
  const activities = ActivityData.instance;
  for (const offer of data) activities.setOffer({ ...offer });
  activities.update++;
});

export const ActiveChangeCommand3 = command(ActiveChangeEvent3, ({ data }) => {
  ActivityData.instance.allMonery = data.total;
});

export const ActiveDelCommand = command(ActiveDelEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  // The list counts as complete, since close replaces delArr with it. A shop that was closed
  // before and isn't in the list no longer counts as closed.
  ActivityData.instance.close(data);
});

export const TimeHdChangeCommand = command(TimeHdChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  // The type is used as the name of a RoleData field, and the number replaces its value: 30 leaves
  // 30, whatever was there before.
  for (const { type, number } of data) assign(RoleData.instance, { [type]: number });
});

/** Marks what the player has claimed, without waiting for the server's next message. */
function claimed(hall: number, goods: number): void {
  const activities = ActivityData.instance;
  // The data changes first, then the feature's hook runs, and the counter goes up last, so whoever
  // reacts to claims finds both done.
  activities.draw(hall, goods);
  deedsOf(hall).claimed?.(goods);
  activities.claims++;
}

export const ActivityDrawCommand = command(ActivityDrawEvent, RmList.ACTIVE_DRAW, {
  body: ({ shopId, goodsId }) => ({ shopId, goodsId }),
  reply(_, { shopId, goodsId }) {
    // Without a gain, the reward is both shown and flown. With 'shown' or 'flies' only that one
    // happens, and another non-empty value leaves out both.
    const { milestones, gain } = deedsOf(shopId);
    // Goods of events with milestones are numbered in a table of their own, so the goodsId must be
    // looked up there.
    const rows = milestones ? Huodong2Definition.instance : ShopDefinition.instance;
    const { reward = '' } = rows.getVo(goodsId) ?? {};
    claimed(shopId, goodsId);
    if (!gain || gain === 'shown') tellFeatures('showRewards', reward);
    if (!gain || gain === 'flies') flyRewards(getRewards(reward));
  },
});

export const ActivityDrawCommand2 = command(ActivityDrawEvent2, RmList.ACTIVE_DRAWTWO, {
  // Only goodsId is sent; shopId travels in the event because the reply needs it to mark the right
  // offer.
  body: ({ goodsId }) => ({ goodsId }),
  reply(_, { shopId, goodsId }) {
    const { reward } = ShopDefinition.instance.getVo(goodsId);
    claimed(shopId, goodsId);
    tellFeatures('showRewards', reward);
    flyRewards(getRewards(reward));
  },
});

const LogUpdateCommand = command(LogUpdateEvent, RmList.LOG_UPDATE, {
  body: ({ labelId }) => ({ labelId }),
});

export const ActivityController = controller(UI_ID_ACTIVITY, LogUpdateCommand);
