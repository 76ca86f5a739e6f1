import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_RECRUIT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { iconOf } from '../../widgets/goods/itemCells';
import { tokenIcons } from './looks';
import { RecruitData } from './RecruitData';
import { RecruitRecruitEvent } from './RecruitEvents';
import { PREMIUM } from './rules';

// Asks for draws. The window and the cards of the last ten draws both use this.

const MAY_DRAW = 1002944 /* 要花费{0}招募… */;
/** The text of the question where players pay high draws with another currency. */
const MAY_PAY_COINS = 1005342 /* 要花费{0}龙纹… */;

const ask = (type: number, ten: boolean): void =>
  MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: type, ten }));

/** Makes one draw. The server knows whether it is free, takes a token or has a price, and refuses it if need be. */
export function drawOne(type: number): void {
  const price = () => RecruitData.instance.getPrice(type, false);
  if (Main.is_nak && type === PREMIUM && !price().tokens)
    Alert.instance.show(
      () => getLanguage(MAY_PAY_COINS, price().count),
      () => ask(type, false),
    );
  else ask(type, false);
}

/** What pays for ten draws: tokens if there are enough, or else gold or points. */
export function costOfTen(type: number): { icon: string; held: number; count: number } {
  const { tokens, goods, held, count } = RecruitData.instance.getPrice(type, true);
  return tokens >= 10 ? { icon: tokenIcons[type], held: tokens, count: 10 } : { icon: iconOf(goods), held, count };
}

/** Makes ten draws, after the player has agreed to the price. */
export function drawTen(type: number): void {
  const { tokens, held, count } = RecruitData.instance.getPrice(type, true);
  const paysCoins = Main.is_nak && type === PREMIUM;
  if (tokens < 10 && held < count) {
    ErrorCode.addCode(type !== PREMIUM ? Codes.noFriendPoints : paysCoins ? Codes.noDragonCoins : Codes.noGold);
    return;
  }
  const currency = paysCoins ? '' : getLanguage(type === PREMIUM ? 1004856 /* 元宝 */ : 1003843 /* 友情点 */);
  // The price may change at midnight.
  const price = () => {
    const { token, tokens, count } = RecruitData.instance.getPrice(type, true);
    return tokens >= 10 ? `${ItemDefinition.instance.getVo(token).name} x10` : `${count}${currency}`;
  };
  Alert.instance.show(
    () => getLanguage(paysCoins ? MAY_PAY_COINS : MAY_DRAW, ` ${price()}`),
    () => ask(type, true),
  );
}
