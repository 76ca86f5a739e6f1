/*
 * Offers one function for claiming each kind of gift, and lists of what can be claimed right now.
 * Each entry of a list pairs a key with a function that dispatches the claim, so building a list
 * sends nothing. The events go to the commands in WelfareCommands, whose replies mark the gifts as
 * claimed in WelfareData or ActivityData. A list is therefore a snapshot and has to be built again
 * after a claim.
 */
import { UI_ID_WELFARE } from '../../core/constants';
import type { Claims, Gained } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { GoodsMarks, markOf } from '../hub/ActivityData';
import type { LevelRewardVo } from './tables';
import { WelfareData } from './WelfareData';
import {
  ActivityReward1Event,
  LevelRewardLQEvent,
  QianDaoLQEvent,
  QianDaoRWLQEvent,
  WelfareBtRwEvent,
} from './WelfareEvents';

// How each gift is claimed, and which gifts can be claimed for free.

const state = () => WelfareData.instance;

/**
 * `num` is the id of the gift's row, with which QianDaoLQCommand looks up the reward. It isn't the
 * day's number, which `dayOf` works out from that id.
 */
export const sign = (num: number, gained?: Gained) =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new QianDaoLQEvent({ num, gained }));
export const openChest = (num: number, gained?: Gained) =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new QianDaoRWLQEvent({ num, gained }));
/** Today's gift and the chests. Missed days aren't here, because they cost gold. */
export function freeSigns(): Claims {
  const today = state().hasSigned || !state().hasCalendar ? undefined : state().giftIn(0);
  const chests = state().chests.filter((chest) => state().isChestDue(chest));
  // Days and chests come from two tables, so their ids may be equal. The prefix keeps the keys
  // apart: day 3 has the key 3, and chest 3 has `chest3`.
  return [
    ...(today ? [today] : []).map(({ id }): Claims[number] => [id, (gained) => sign(id, gained)]),
    ...chests.map(({ id }): Claims[number] => [`chest${id}`, (gained) => openChest(id, gained)]),
  ];
}

export const claimWelcome = (num: number, gained?: Gained) =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new ActivityReward1Event({ num, gained }));
export const freeWelcome = (): Claims => state().welcomeDue.map(({ id }) => [id, (gained) => claimWelcome(id, gained)]);

export const claimGift = (num: number, gained?: Gained) =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new LevelRewardLQEvent({ num, gained }));
/**
 * Reaching the level exactly is enough: a gift for level 20 is due at level 20.
 */
const isGiftDue = ({ id, level }: LevelRewardVo): boolean =>
  RoleData.instance.level >= level && !state().lingQuList.includes(id);

/**
 * `levels` puts claimed gifts last and sorts the others by id, so these come with rising ids.
 */
export const freeLevelGifts = (): Claims =>
  state()
    .levels.filter(isGiftDue)
    .map(({ id }) => [id, (gained) => claimGift(id, gained)]);

/**
 * The two ids must not be swapped: `shop_id` finds the hall's record in ActivityData, and `id` is
 * the one sent to the server and marked as claimed.
 */
export const claimTier = ({ shop_id, id }: ShopVo, gained?: Gained) =>
  MvcEventDispatcher.dispatch(UI_ID_WELFARE, new WelfareBtRwEvent({ num: shop_id, num1: id, gained }));

export const freeTiers = (hall: number): Claims =>
  ShopDefinition.instance
    .getShopBuyType(hall)
    .filter((goods) => markOf(goods) === GoodsMarks.due)
    .map((goods) => [goods.id, (gained) => claimTier(goods, gained)]);
export const isTierDue = (hall: number): boolean => freeTiers(hall).length > 0;
