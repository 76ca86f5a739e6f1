import { ActivityData } from '../../activity/hub/ActivityData';
import { Attempts, priceOfMore } from '../../config/attempts';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { HOUR_SECONDS, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { STEPS_PER_HOUR } from './rules';

/** The card for idle time, where it is on sale. */
export const cardOnSale = (): ShopVo | undefined =>
  ActivityData.instance.actList[Halls.idleCard] && ShopDefinition.instance.getShopBuyType(Halls.idleCard)[0];
/** 0 while today's reward of the card can be claimed, and another number after that. Undefined without a card. */
export function cardState(): number | undefined {
  const card = cardOnSale();
  return card && ActivityData.instance.actList[Halls.idleCard]?.goodsMap?.[card.id];
}
const withCard = (gain: number): number => (cardState() === undefined ? 0 : tuned(gain));

/** Hours until the chest is full. */
export const getMaxtime = (): number => tuned(Tuning.idleChestFull) + withCard(Tuning.idleCardHours);
export const isFull = (): boolean => RoleData.instance.guajTime >= getMaxtime() * HOUR_SECONDS;

/**
 * How many hours players can claim at once on a day, and how many they have claimed. The second is undefined until the
 * server has answered.
 */
export const getTotal = (): number =>
  VipData.instance.getTimesBuy(Attempts.quickClaims) + withCard(Tuning.idleCardClaims);
export const quickClaimsUsed = (): number | undefined => VipData.instance.timesList[Attempts.quickClaims]?.[0];
/** Price in gold. The first hour of a day is free. */
export function quickPrice(): number {
  const used = quickClaimsUsed() ?? 0;
  return used && priceOfMore(VipPowerDefinition.instance.getVo(Attempts.quickClaims), used);
}

/** Percent by which idle time brings more. */
export const idleBonus = (): number => VipData.instance.getTimesBuy(Attempts.idleGains) + withCard(Tuning.idleCardGain);
/**
 * How many steps an hour counts for, with this bonus. A stage's row has the rewards of one step. What the cards of the
 * month add comes on top.
 */
export const hourRate = (): number => (STEPS_PER_HOUR * (100 + idleBonus())) / 100;

/** Number of steps in the present idle time. */
export const idleSteps = (): number => Math.floor((RoleData.instance.guajTime * STEPS_PER_HOUR) / HOUR_SECONDS);
export const idleTimeText = (): string =>
  // “小时”
  isFull() ? getMaxtime() + getLanguage(1001021) : TimeUtil.format(RoleData.instance.guajTime * SECOND, true);

export const isChestFull = (): boolean => RoleData.instance.guajTime >= 60 * tuned(Tuning.idleChestReady);
