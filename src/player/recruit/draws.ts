import { entriesOf } from '../../config/formats/entries';
import { Shops } from '../../config/shops';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_RECRUIT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { GUIDED_TO } from '../../mainscene/tutorial/rules';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { iconOf } from '../../widgets/goods/itemCells';
import { Module } from '../../widgets/Module';
import { RoleData } from '../RoleData';
import { tokenIcons } from './looks';
import { RecruitData } from './RecruitData';
import { RecruitRecruitEvent } from './RecruitEvents';
import { NORMAL, PREMIUM } from './rules';

// Asks for draws. The window and the cards of the last ten draws both use this.

const MAY_DRAW = 1002944 /* 要花费{0}招募… */;
/** The text of the question where players pay high draws with another currency. */
const MAY_PAY_COINS = 1005342 /* 要花费{0}龙纹… */;

const ask = (type: number, ten: boolean): void =>
  MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: type, ten }));

const priceOf = (type: number, ten: boolean) => RecruitData.instance.getPrice(type, ten);

/** Asks the player before gold or points are spent. Tokens and free draws need no question. */
function agree(type: number, ten: boolean): void {
  const paysCoins = Main.is_nak && type === PREMIUM;
  const currency = paysCoins ? '' : getLanguage(type === PREMIUM ? 1004856 /* 元宝 */ : 1003843 /* 友情点 */);
  const price = () => getLanguage(paysCoins ? MAY_PAY_COINS : MAY_DRAW, ` ${priceOf(type, ten).count}${currency}`);
  Alert.instance.show(
    () => [price(), ...(ten ? tokenNotes(type) : [])].join('\n'),
    () => ask(type, ten),
  );
}

/**
 * With fewer than ten tokens, tells that they aren't used for ten draws. If the player has enough points, it also tells
 * that the shop sells the missing ones.
 */
function tokenNotes(type: number): string[] {
  const { token, tokens } = priceOf(type, true);
  if (!tokens) return [];
  const kept = getLanguage(1018530 /* {0}只有{1}… */, ItemDefinition.instance.getVo(token).name, tokens);
  const points = pointsFor(token, 10 - tokens);
  const isEnough = points <= RoleData.instance.hero_point;
  return isEnough ? [kept, getLanguage(1018531 /* 积分商店也卖：差… */, 10 - tokens, points)] : [kept];
}

/** The points that `count` of an item cost in the shop of recruitment. Infinite if the shop doesn't sell so many. */
function pointsFor(item: number, count: number): number {
  for (const { id, reward, price, buy_type, buy_number } of ShopDefinition.instance.getShopBuyType(Shops.recruits)) {
    const [[coding, thing, each]] = entriesOf(reward);
    const times = Math.ceil(count / Number(each));
    const isLeft = times <= buy_number - ShopData.instance.getBuyLimit(Shops.recruits, buy_type, id);
    if (coding === 'item' && Number(thing) === item && isLeft) return times * Number(entriesOf(price)[0][2]);
  }
  return Number.POSITIVE_INFINITY;
}

/**
 * Whether a newcomer looks for the gift of ten normal draws in the wrong tab, as the window opens with the high draws.
 */
const seeksGift = (type: number): boolean =>
  type === PREMIUM && RoleData.instance.dungeonId <= GUIDED_TO && priceOf(NORMAL, true).tokens >= 10;
function showNormalDraws(): void {
  Module.curIdx = NORMAL;
  RecruitData.instance.showIdxChange++;
  ErrorCode.addLanguage(getLanguage(1013860 /* 元宝不够，招募令… */));
}

/** Makes a draw, after a question if it costs gold. If the player can't pay, the server says so. */
export function drawOne(type: number): void {
  const { tokens, held, count } = priceOf(type, false);
  const isFree = RecruitData.instance.list[type - 1]?.time <= 0;
  if (type !== PREMIUM || isFree || tokens > 0 || held < count) ask(type, false);
  else agree(type, false);
}

/** What pays for ten draws: tokens if there are enough, or else gold or points. */
export function costOfTen(type: number): { icon: string; held: number; count: number } {
  const { tokens, goods, held, count } = priceOf(type, true);
  return tokens >= 10 ? { icon: tokenIcons[type], held: tokens, count: 10 } : { icon: iconOf(goods), held, count };
}

export function drawTen(type: number): void {
  const { tokens, held, count } = priceOf(type, true);
  if (tokens >= 10) ask(type, true);
  else if (held >= count) agree(type, true);
  else if (seeksGift(type)) showNormalDraws();
  else ErrorCode.addCode(type !== PREMIUM ? Codes.noFriendPoints : Main.is_nak ? Codes.noDragonCoins : Codes.noGold);
}
