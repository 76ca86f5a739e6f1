import { getLanguage } from '../../core/text/LanguageManager';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { stepper } from '../blocks';
import { costLine } from '../goods/price';
import { DailySale } from './BuyTimesPanel';

const line = { left: 40, right: 40, align: 'center', fit: true } as const;

const MaoXianBuyPanelSkin = skin(
  'MaoXianBuyPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 430, title: 'title', close: 'closeBtn', hint: 'lb2' },
    label('leftToday', { look: 'noteOnPaper', y: 58, ...line }),
    label('amountLb', { look: 'gainOnPaper', y: 98, ...line }),
    stepper('stepper', { x: 140, y: 134 }),
    // “总价”
    label('countLb0', { look: 'onPaper', x: 60, y: 222, width: 190, align: 'right', fit: true, textId: 1005603 }),
    costLine('countLb1', { x: 256, y: 215 }),
    label('mayExceed', { look: 'noteOnPaper', y: 270, ...line, textId: 1005614 /* 体力可以超过上限 */ }),
    button('buyBtn', { x: 160, bottom: 34, width: 200, height: 72, textId: 1005615 /* 补充 */ }),
  ),
);

/** Sells something in portions, such as energy. It shows how much the chosen number of portions gives. */
export class MaoXianBuyPanel extends skinned(DailySale, MaoXianBuyPanelSkin) {
  static get instance(): MaoXianBuyPanel {
    return single(MaoXianBuyPanel);
  }

  protected override lift = 60;
  protected override readonly waitsForGold = true;
  private amountId = 0;

  /**
   * Takes the ids of the title and of the text with the amount. `hasNote` shows the note that the player may have more
   * than the usual maximum.
   */
  override show(attempts: number, titleId: number, amountId: number, hasNote = true): void {
    const most = VipData.instance.getMaxBuyTimes(attempts);
    this.amountId = amountId;
    if (!this.offer(VipPowerDefinition.instance.getVo(attempts), most)) return;
    this.title.text = getLanguage(titleId);
    this.leftToday.text = getLanguage(1005612 /* 贵族{0}今日还… */, RoleData.instance.vip, most);
    this.mayExceed.visible = hasNote;
  }

  protected override showPrice(): void {
    super.showPrice();
    const amount = VipPowerDefinition.instance.getPortion(this.attempts.id) * this.stepper.value;
    this.amountLb.text = getLanguage(this.amountId, amount);
  }
}
