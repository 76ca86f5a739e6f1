import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { UI_ID_JIERIHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, type TimeWords } from '../../core/time/countdown';
import { beams } from '../../core/ui/Beams';
import { clockWell, HEADER, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { milestones } from '../../widgets/events/Milestones';
import { ring } from '../../widgets/events/Ring';
import { ownedOf } from '../../widgets/goods/owned';
import { costLine } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { type WheelKind, wheels } from './JieRiCommands';
import { JieRiDrawEvent } from './JieRiEvents';
import { JieRiHdData } from './JieRiHdData';

/** Words for the time that is left of a festival. */
export const festivalTime: TimeWords = { days: 1007502 /* {0}天{1}小… */, over: 1007515 /* 已结束 */ };

const JieRiHd1Skin = skin(
  'JieRiHd1Skin',
  { ...SCREEN, touchThrough: true },
  image('place', { centerY: 0, touchEnabled: false }),
  milestones('gifts', { x: 12, y: HEADER + 8 }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 14, height: 660 },
    veil('turns', { y: 0, width: 400, centerX: 0 }),
    beams({ x: -170, y: -166, width: 980, height: 980, tint: 0xffe8b0 }),
    ring('ring', { x: 63, y: 92 }),
    button('btn', { x: 230, y: 256, width: 180, height: 76, kind: 'main' }),
    costLine('cost', { x: 244, y: 342, width: 152, look: 'count' }),
    clockWell('time', { centerX: 0, y: 600, width: 224 }),
  ),
);

/** A wheel with eight prizes that players spin for gold, and gifts for a number of spins. */
export class JieRiHd1 extends skinned(UIPanel, JieRiHd1Skin) {
  private hall = 0;

  constructor(private season: string) {
    super();
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.place.source = `${this.season}_jpg`;
    this.ring.feast = this.season;
    this.gifts.timesText = 1007520 /* {0}次 */;
    this.btn.text = getLanguage(1007503 /* 转{0}次 */, 1);
    this.btn.on(TAP, () => this.spin());
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.watch(JieRiHdData.instance, ['spinUpdate'], this.showWon);
    this.watch(RoleData.instance, ['gold'], this.showPrice);
    this.watch(BagData.instance, ['update'], this.showPrice);
  }

  override show(hall = this.hall): void {
    if (hall !== this.hall) this.ring.prizes = ShopDefinition.instance.getShopBuyType(hall);
    this.hall = hall;
    super.show();
  }

  private get kind(): WheelKind {
    return ShopHallDefinition.instance.getVo(this.hall).s_type as WheelKind;
  }
  private get price(): string {
    return tunedText(wheels[this.kind].price);
  }

  private refresh(): void {
    const { useCnt = 0, endTime = 0 } = ActivityData.instance.actList[this.hall] ?? {};
    this.turns.text = getLanguage(1007514 /* 已转 {0} 次 */, useCnt);
    this.gifts.show(this.hall);
    countDays(this.time, endTime, { before: 1007501 /* 剩余 */, ...festivalTime });
    this.showPrice();
  }

  private showPrice(): void {
    if (this.hall) this.cost.show(this.price, true);
  }

  private spin(): void {
    const [cost] = getRewards(this.price);
    if (ownedOf(cost) < cost.num) ErrorCode.addCode(Codes.noDraws);
    else MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiDrawEvent({ kind: this.kind, hall: this.hall }));
  }

  private showWon(): void {
    this.refresh();
    const { rewards } = JieRiHdData.instance;
    if (!rewards.length) return;
    JieRiHdData.instance.rewards = [];
    this.ring.stopAt(rewards);
  }
}
