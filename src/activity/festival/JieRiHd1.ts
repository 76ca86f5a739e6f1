import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { UI_ID_JIERIHD } from '../../core/constants';
import type { RewardNews } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { beams } from '../../core/ui/Beams';
import { clockWell, HEADER, redDot, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { deedOf } from '../../widgets/events/EventPanel';
import { milestones } from '../../widgets/events/Milestones';
import { ring } from '../../widgets/events/Ring';
import { ownedOf } from '../../widgets/goods/owned';
import { costLine } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { type WheelKind, wheels } from './JieRiCommands';
import { JieRiDrawEvent } from './JieRiEvents';
import { JieRiHdData } from './JieRiHdData';

/** Top of the button in the middle of the wheel, above its price. */
const ABOVE_PRICE = 256;
/** Top of that button if it has no price. */
const WITHOUT_PRICE = 276;

const JieRiHd1Skin = skin(
  'JieRiHd1Skin',
  { ...SCREEN, touchThrough: true },
  image('place', { centerY: 0, touchEnabled: false }),
  milestones('gifts', { x: 12, y: HEADER + 8 }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 14, height: 660 },
    veil('lb0 as turns', { y: 0, width: 540, centerX: 0 }),
    beams({ x: -170, y: -166, width: 980, height: 980, tint: 0xffe8b0 }),
    ring('ring', { x: 63, y: 92 }),
    button('btn', { x: 230, y: ABOVE_PRICE, width: 180, height: 76, kind: 'main' }, redDot()),
    costLine('cost', { x: 254, y: 342, look: 'count' }),
    clockWell('time', { centerX: 0, y: 600, width: 170 }),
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
    this.btn.on(TAP, () => this.spin());
    this.ring.on('still', () => this.showPrice());
    this.ring.more = () => this.again();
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
    this.turns.text = `${deedOf(this.hall)}${getLanguage(1007514 /* 已转 {0} 次 */, useCnt)}`;
    this.gifts.show(this.hall);
    countDays(this.time, endTime);
    this.showPrice();
  }

  /** Whether the first spin of the day is left, which is free. */
  private get isFree(): boolean {
    return (ActivityData.instance.actList[this.hall]?.cnt ?? 0) > 0;
  }

  private showPrice(): void {
    const { isFree } = this;
    const { isRunning } = this.ring;
    const costs = !!this.hall && !isFree && !isRunning;
    this.note.visible = isFree && !isRunning;
    this.btn.y = costs ? ABOVE_PRICE : WITHOUT_PRICE;
    const spin = isFree ? getLanguage(1009306 /* 免费转1次 */) : getLanguage(1007503 /* 转{0}次 */, 1);
    this.btn.text = isRunning ? getLanguage(1013100 /* 马上停 */) : spin;
    this.cost.show(costs ? this.price : '', true);
    this.btn.refuses = costs && !this.cost.isEnough;
  }

  /** The button for another spin, if the player can pay for it. */
  private again(): RewardNews['more'] {
    const [cost] = getRewards(this.price);
    if (!this.isFree && ownedOf(cost) < cost.num) return undefined;
    const paid = getLanguage(1013101 /* {0}{1}再转 */, cost.num, cost.name);
    return { deed: this.isFree ? getLanguage(1009306 /* 免费转1次 */) : paid, press: () => this.spin() };
  }

  private spin(): void {
    if (this.ring.hurry()) return;
    const [cost] = getRewards(this.price);
    if (!this.isFree && ownedOf(cost) < cost.num) ErrorCode.addCode(Codes.noDraws);
    else MvcEventDispatcher.dispatch(UI_ID_JIERIHD, new JieRiDrawEvent({ kind: this.kind, hall: this.hall }));
  }

  private showWon(): void {
    this.refresh();
    const { rewards } = JieRiHdData.instance;
    if (!rewards.length) return;
    JieRiHdData.instance.rewards = [];
    this.ring.stopAt(rewards);
    this.showPrice();
  }
}
