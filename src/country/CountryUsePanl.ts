/*
 * Lets the player choose how many of one item to give to the country, and sends the gift. show()
 * sets the item and the first count, the two step buttons change the count through choose(), and
 * give() turns it into a map from stack id to count. donate() takes that map and decides between a
 * message, a question and sending at once. It is exported, so gifts of several stacks can go the
 * same way.
 */
import { ItemDefinition } from '../config/tables/ItemDefinition';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { filling, minusButton, paperInner, plusButton, SCREEN, well } from '../core/ui/style';
import { TAP } from '../engine/component';
import { button, label } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { BagData } from '../player/bag/BagData';
import { stepWhileHeld } from '../widgets/blocks';
import { Alert } from '../widgets/dialogs/Alert';
import { goodsCell, tint } from '../widgets/goods/itemCells';
import { CountryData, LAST_TRADE_LEVEL, type Trade, tradeOf } from './CountryData';
import { CountryJxRWEvent } from './CountryEvents';

/**
 * The largest count for one gift, however many the player owns.
 */
const MOST_AT_ONCE = 99;

/** Gives goods to a trade. If the trade has reached its last level, the player has to confirm the gift. */
export function donate(trade: Trade, useMap: Record<number, number>): void {
  const event = new CountryJxRWEvent({ useMap, trade });
  // Sends the gift. It runs at once, or after the player agrees in the alert, and the map is the
  // same in both cases.
  const give = () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, event);
  // An empty map means that the player has nothing to give. They get a message and no event is
  // sent.
  if (!Object.keys(useMap).length) ErrorCode.addCode(Codes.short);
  // “这一业已经满级，捐献只增加贡献和…”
  else if (CountryData.instance.level(trade) >= LAST_TRADE_LEVEL) Alert.instance.show(getLanguage(1006478), give);
  else give();
}

const CountryUsePanlSkin = skin(
  'CountryUsePanlSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 400, textId: 1006459 /* 捐献 */, close: 'btn3' },
    goodsCell('cell', { x: 32, y: 54, scaleX: 1.1, scaleY: 1.1 }),
    label('itemName', { look: 'headingOnPaper', x: 148, y: 52, width: 340, fit: true }),
    label('intro', { look: 'noteOnPaper', x: 148, y: 94, width: 340, fit: true }),
    label('owned', { look: 'noteOnPaper', x: 148, y: 126, width: 340, fit: true }),
    paperInner(
      { y: 172, height: 96 },
      minusButton('lessBtn', { x: 22, y: 18, width: 60, height: 60 }),
      well(
        { x: 124, y: 20, width: 240, height: 56 },
        label('numLb', {
          look: 'heading',
          size: 40,
          ...filling(8, 4),
        }),
      ),
      plusButton('moreBtn', { right: 22, y: 18, width: 60, height: 60 }),
    ),
    button('useBtn', { centerX: 0, y: 290, width: 236, height: 76, kind: 'claim', textId: 1006463 /* 使用 */ }),
  ),
);

/** Asks how many of some goods the player gives to the country. It starts with all of them. */
export class CountryUsePanl extends skinned(Dialog, CountryUsePanlSkin) {
  static get instance(): CountryUsePanl {
    return single(CountryUsePanl);
  }

  private item = 0;
  private count = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    stepWhileHeld(this.lessBtn, () => this.step(-1));
    stepWhileHeld(this.moreBtn, () => this.step(1));
    this.useBtn.on(TAP, () => this.give());
  }

  override show(item: number): void {
    super.show();
    // Has to be set before choose(), which looks up the bag by this item.
    this.item = item;
    const row = ItemDefinition.instance.getVo(item);
    this.cell.data = row;
    this.itemName.text = row.name;
    tint(this.itemName, row.quality);
    this.intro.text = row.intro.replaceAll('[br]', '\n');
    this.owned.text = getLanguage(1001509 /* 拥有： */) + BagData.instance.getCount(item);
    // Asks for the maximum and lets choose() cut it down: 150 owned gives 99, and 5 owned gives 5.
    this.choose(MOST_AT_ONCE);
  }

  private choose(count: number): void {
    // The lower limit wins over the others. With none in the bag, the inner minimum is 0 and the
    // count still becomes 1. No stack matches in give() then, so donate() gets an empty map and
    // reports the shortage.
    this.count = Math.max(1, Math.min(count, MOST_AT_ONCE, BagData.instance.getCount(this.item)));
    this.numLb.text = this.count;
  }

  /** Changes the count. Returns false if it is already at its limit. */
  private step(by: number): boolean {
    const before = this.count;
    this.choose(before + by);
    // choose() may have cut the new count back to the old one. At 99, a step of 1 asks for 100,
    // gets 99 and returns false.
    return this.count !== before;
  }

  private give(): void {
    // The event names the stack by its own id and not by the item's. The stack has to hold the
    // whole count, otherwise the map stays empty.
    const stack = BagData.instance.itemList.find(({ itemId, num }) => itemId === this.item && num >= this.count);
    donate(tradeOf(this.item), stack ? { [stack.id]: this.count } : {});
    this.hide();
  }
}
