import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_RECRUIT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { PREMIUM, RecruitData, tokens } from './RecruitData';
import { RecruitRecruitEvent } from './RecruitEvents';

// How the player asks for draws, from the window and from the cards of the last ten.

const NO_FRIENDS = 100257 /* 友情点不足 */;
const NO_GOLD = 1352;
const NO_COINS = 100170 /* 龙纹币不足 */;
const MAY_DRAW = 1002944 /* 要花费{0}招募… */;
/** The same where high draws are paid in another currency. */
const MAY_PAY_COINS = 1005342 /* 要花费{0}龙纹… */;

const ask = (type: number, ten: boolean): void =>
  MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: type, ten }));

/** One draw. The server knows whether it is free, takes a token, or costs something. */
export function drawOne(type: number): void {
  const price = () => RecruitData.instance.getPrice(type, false);
  if (Main.is_nak && type === PREMIUM && price().tokens === 0) {
    Alert.instance.show(
      () => getLanguage(MAY_PAY_COINS, price().count),
      () => ask(type, false),
    );
  } else ask(type, false);
}

/** Ten draws, after the player has agreed to what they cost. */
export function drawTen(type: number): void {
  const price = () => RecruitData.instance.getPrice(type, true);
  const paysCoins = Main.is_nak && type === PREMIUM;
  if (price().tokens < 10 && price().held < price().count) {
    ErrorCode.addCode(type !== PREMIUM ? NO_FRIENDS : paysCoins ? NO_COINS : NO_GOLD);
    return;
  }
  const currency = paysCoins ? '' : getLanguage(type === PREMIUM ? 1004856 /* 元宝 */ : 1003843 /* 友情点 */);
  const cost = () =>
    price().tokens >= 10 ? `${ItemDefinition.instance.getVo(tokens[type]).name} x10` : `${price().count}${currency}`;
  Alert.instance.show(
    () => getLanguage(paysCoins ? MAY_PAY_COINS : MAY_DRAW, ` ${cost()}`),
    () => ask(type, true),
  );
}
