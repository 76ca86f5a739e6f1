import { CORE, UI_ID_ZHKOUCHZH } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { visit } from '../../widgets/visit';
import { ZhkChzhData } from '../offers/ZhkChzhData';
import { ShopDefinition } from '../tables';
import { Alert1 } from './Alert1';
import { ActivityPayEvent } from './PayEvents';

const MONEY = 0;
const STAR_COINS = 2;
/** The two types of the question: the player has too few star coins, or enough. */
const TOO_FEW_COINS = 1;
const ENOUGH_COINS = 2;

/** Lets the player pay with star coins or with money. If the player has chosen star coins for always, nobody asks. */
export function choosePayment(_shop: number, goods: number): void {
  const { shop_id: shopId, id: goodsId, rmb } = ShopDefinition.instance.getVo(goods);
  const order = (rechargeCoins: number) => () =>
    MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId, goodsId, rechargeCoins }));
  if (RoleData.instance.xingbi < rmb) {
    Alert1.instance.show(TOO_FEW_COINS, () => visit(`1,${UI_ID_ZHKOUCHZH},0`), order(MONEY), rmb);
  } else if (ZhkChzhData.instance.getUseXB1()) order(STAR_COINS)();
  else Alert1.instance.show(ENOUGH_COINS, order(STAR_COINS), order(MONEY), rmb);
}
