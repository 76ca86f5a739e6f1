import { UI_ID_RECRUIT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { GUIDED_TO } from '../../mainscene/tutorial/rules';
import { Alert } from '../../widgets/dialogs/Alert';
import { Module } from '../../widgets/Module';
import { RoleData } from '../RoleData';
import { RecruitData } from './RecruitData';
import { RecruitRecruitEvent } from './RecruitEvents';
import { NORMAL, PREMIUM } from './rules';

// Asking for draws, from the window and from the cards of the last ten.

const MAY_DRAW = 1002944 /* 要花费{0}招募… */;
/** The question where high draws are paid in another currency. */
const MAY_PAY_COINS = 1005342 /* 要花费{0}龙纹… */;

const ask = (type: number, ten: boolean): void =>
  MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: type, ten }));

const priceOf = (type: number, ten: boolean) => RecruitData.instance.getPrice(type, ten);

/** What a draw takes is asked first where it is worth something: tokens, and what is free, are for drawing. */
function agree(type: number, ten: boolean): void {
  const paysCoins = Main.is_nak && type === PREMIUM;
  const currency = paysCoins ? '' : getLanguage(type === PREMIUM ? 1004856 /* 元宝 */ : 1003843 /* 友情点 */);
  Alert.instance.show(
    () => getLanguage(paysCoins ? MAY_PAY_COINS : MAY_DRAW, ` ${priceOf(type, ten).count}${currency}`),
    () => ask(type, ten),
  );
}

/** Newcomers look for their gift of ten draws among the high ones, which the window opens with. */
const seeksGift = (type: number): boolean =>
  type === PREMIUM && RoleData.instance.dungeonId <= GUIDED_TO && priceOf(NORMAL, true).tokens >= 10;
function showNormalDraws(): void {
  Module.curIdx = NORMAL;
  RecruitData.instance.showIdxChange++;
  ErrorCode.addLanguage(getLanguage(1013860 /* 元宝不够，招募令… */));
}

/** Asks for a draw. The server refuses those that can't be paid. */
export function drawOne(type: number): void {
  const { tokens, held, count } = priceOf(type, false);
  const isFree = RecruitData.instance.list[type - 1]?.time <= 0;
  if (type !== PREMIUM || isFree || tokens > 0 || held < count) ask(type, false);
  else agree(type, false);
}

export function drawTen(type: number): void {
  const { tokens, held, count } = priceOf(type, true);
  if (tokens >= 10) ask(type, true);
  else if (held >= count) agree(type, true);
  else if (seeksGift(type)) showNormalDraws();
  else ErrorCode.addCode(type !== PREMIUM ? Codes.noFriendPoints : Main.is_nak ? Codes.noDragonCoins : Codes.noGold);
}
