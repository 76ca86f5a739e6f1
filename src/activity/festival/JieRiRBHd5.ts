import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, timeLeft } from '../../core/time/countdown';
import { HEADER } from '../../core/ui/style';
import { Label } from '../../engine/label';
import { setProps } from '../../engine/skin';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { type Captions, EventPanel } from '../../widgets/events/EventPanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { affords, shortageOf } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { JieRiRBHdData } from './JieRiRBHdData';
import { JieRiRBHdEvent, JieRiRBHdGmEvent, JieRiRBHdRwEvent } from './JieRiRBHdEvents';

function buy(pack: ShopVo): void {
  const price = priceOf(pack);
  if (timeLeft(JieRiRBHdData.instance.endTime) <= 0) ErrorCode.addCode(Codes.buyingOver);
  else if (price && !affords(price)) ErrorCode.addCode(shortageOf(price));
  else MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdGmEvent({ num: pack.id }));
}

class JieRiRBHdRender extends ClaimRow<ShopVo> {
  protected claimOf(pack: ShopVo): Claim {
    const { id, name, reward, weight } = pack;
    const { rewardList, rewardlqs, rewardwclqs } = JieRiRBHdData.instance;
    const claims = Math.min(rewardList[id] ?? 0, weight);
    const usual = { text: name, rewards: reward, limit: `${getLanguage(1006342 /* 已领取： */)}${claims}/${weight}` };
    const taken = { ...usual, state: 'claimed', buttonPlace: 1006344 /* 已领取 */ } as const;
    if (claims >= weight) return taken;
    if (!rewardlqs.includes(id)) return { ...usual, state: 'open', price: priceOf(pack), press: () => buy(pack) };
    if (rewardwclqs.includes(id)) return taken;
    if (!ActivityData.instance.getLastTime(pack.shop_id)) return { ...taken, buttonPlace: 1007515 /* 已结束 */ };
    const press = () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdRwEvent({ pack }));
    return { ...usual, state: 'due', buttonPlace: 1006343 /* 领取 */, press };
  }
}

/** Packs that players can buy in the first days of the event. Each one gives the same gift every day. */
export class JieRiRBHd5 extends EventPanel<ShopVo> {
  protected picture = 'rebate';
  protected row = JieRiRBHdRender;
  protected override captions: Captions = [1006340 /* 剩余 */];
  protected override timeWords = { days: 1006345 /* {0}天{1}小… */, over: 1007515 /* 已结束 */ };
  /** How long the packs are still sold. The event itself goes on for players who have bought one. */
  private sale = setProps(new Label(), { look: 'gain', size: 20, x: 228, y: HEADER + 145, width: 110, fit: true });
  // The packs of another event may still be known until the answer comes.
  protected rows = () =>
    JieRiRBHdData.instance.hall === this.hall ? ShopDefinition.instance.getShopBuyType(this.hall) : [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(this.sale);
    this.watch(JieRiRBHdData.instance, ['taskUpdate'], this.update);
  }

  protected override update(): void {
    super.update();
    const { hall, endTime } = JieRiRBHdData.instance;
    this.sale.visible = hall === this.hall;
    countDays(this.sale, endTime, { before: 1006341 /* 购买 */, ...this.timeWords });
  }

  override show(hall?: number): void {
    super.show(hall);
    MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdEvent({ id: this.hall }));
  }
}
