import type { VipPowerVo } from '../../config/tables/VipPowerDefinition';
import { UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeHint, cover, popupFrame } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/VipData';
import { VipBuyNumInfoEvent } from '../../shop/VipEvents';
import { costLine, stepper } from '../blocks';
import { Dialog } from './Dialog';

/** Attempts of this kind are sold ten at a time, however many were bought. */
const UNLIMITED = 13;
const MOST = 10;
/** Its offer needs no explanation. */
const UNEXPLAINED = 28;

export const BuyTimesPanelSkin = skin(
  'BuyTimesPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 520, height: 370, title: 'title', close: 'closeBtn' },
    label('note', { look: 'noteOnPaper', y: 66, left: 40, right: 40, align: 'center', fit: true }),
    stepper('stepper', { x: 140, y: 110 }),
    label('countLb0', { look: 'onPaper', x: 60, y: 200, width: 190, align: 'right', fit: true }),
    costLine('countLb1', { x: 256, y: 193 }),
    button('buyBtn', { centerX: 0, y: 270, width: 190 }),
    closeHint('lb2'),
  ),
);

/** Sells more attempts of a kind. Each costs more than the one before. */
export class BuyTimesPanel extends skinned(Dialog, BuyTimesPanelSkin) {
  static get instance(): BuyTimesPanel {
    return single(BuyTimesPanel);
  }

  protected override closeParts = ['closeBtn'];
  protected override texts = { title: 1002016, countLb0: 1002018, buyBtn: 1002227, lb2: 1000160 };
  private vo!: VipPowerVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.stepper.on('change', this.showPrice, this);
    this.buyBtn.on(TAP, this.buy, this);
  }

  override show(vo: VipPowerVo): void {
    const isUnlimited = vo.id === UNLIMITED;
    const max = isUnlimited ? MOST : VipData.instance.getMaxBuyTimes(vo.id);
    if (max <= 0) {
      ErrorCode.addLanguage(getLanguage(1002233));
      return;
    }
    super.show();
    this.vo = vo;
    this.note.visible = vo.id !== UNEXPLAINED;
    this.note.text = isUnlimited ? getLanguage(1002609) : getLanguage(1002017, RoleData.instance.vip, max);
    this.stepper.maximum = max;
    this.stepper.value = 1;
    this.showPrice();
  }

  /** Of all that are wanted, counted on from those already bought today. */
  private get price(): number {
    const { id, price, price_add } = this.vo;
    const times = VipData.instance.timesList[id];
    if (!times) return 0;
    const count = this.stepper.value;
    return count * (price + price_add * times[1]) + (price_add * count * (count - 1)) / 2;
  }

  private showPrice(): void {
    this.countLb1.show(`[gold:-1:${this.price}]`);
  }

  private buy(): void {
    if (RoleData.instance.isGoldEnough(this.price)) {
      MvcEventDispatcher.dispatch(UI_ID_VIP, new VipBuyNumInfoEvent(this.vo.id, this.stepper.value));
    }
    this.hide();
  }
}
