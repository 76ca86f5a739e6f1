import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { HOUR } from '../../engine/units';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { pay } from '../../widgets/events/SaleRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { affords, shortageOf } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { JieRiRBHdData } from './JieRiRBHdData';
import { JieRiRBHdEvent, JieRiRBHdGmEvent, JieRiRBHdRwEvent } from './JieRiRBHdEvents';

function buy(pack: ShopVo): void {
  const price = priceOf(pack);
  if (timeLeft(JieRiRBHdData.instance.endTime) <= 0) ErrorCode.addCode(Codes.buyingOver);
  else if (price && !affords(price)) ErrorCode.addCode(shortageOf(price));
  else pay(price, () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdGmEvent({ num: pack.id })));
}

class RebateRow extends ClaimRow<ShopVo> {
  protected claimOf(pack: ShopVo): Claim {
    const { id, name, reward, weight } = pack;
    const { rewardList, rewardlqs, rewardwclqs, endTime } = JieRiRBHdData.instance;
    const claims = Math.min(rewardList[id] ?? 0, weight);
    const usual = { text: name, rewards: reward, limit: `${getLanguage(1006342 /* 已领取： */)}${claims}/${weight}` };
    if (claims >= weight) return { ...usual, state: 'claimed' };
    if (!rewardlqs.includes(id)) {
      const left = timeLeft(endTime);
      // The event itself goes on for players who have bought a pack.
      if (left <= 0) return { ...usual, state: 'closed', buttonPlace: ErrorCode.getCode(Codes.buyingOver) };
      const text = `${name} ${getLanguage(1006341 /* {0}小时内可购… */, Math.ceil(left / HOUR))}`;
      return { ...usual, text, state: 'open', price: priceOf(pack), press: () => buy(pack) };
    }
    if (rewardwclqs.includes(id)) return { ...usual, state: 'closed', buttonPlace: 1006344 /* 已领取 */ };
    const press = () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdRwEvent({ pack }));
    return { ...usual, state: 'due', press };
  }
}

/** Packs that players can buy in the first days of the event. Each one gives the same gift every day. */
export class JieRiRBHd5 extends EventPanel<ShopVo> {
  protected picture = 'rebate';
  protected row = RebateRow;
  // The packs of another event may still be known until the answer comes.
  protected rows = () =>
    JieRiRBHdData.instance.hall === this.hall ? ShopDefinition.instance.getShopBuyType(this.hall) : [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiRBHdData.instance, ['taskUpdate'], this.update);
  }

  override show(hall?: number): void {
    super.show(hall);
    MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdEvent({ id: this.hall }));
  }
}
