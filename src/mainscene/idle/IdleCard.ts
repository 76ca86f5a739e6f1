/*
 * Draws the strip below the idle window's buttons that offers the card: what it brings, its
 * rewards, and a button for buying it or for taking the reward. The window calls `show` with each
 * refresh and then reads `visible` to choose its own height. The strip keeps no state of its own
 * but looks up the card and its state each time. A tap sends an event that names the hall and the
 * card.
 */
import { ActivityDrawEvent } from '../../activity/hub/ActivityEvents';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { lacquer } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label, list, richLabel, row } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { ActivityPayEvent } from '../../shop/recharge/PayEvents';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { type ItemRecord, rewardCell } from '../../widgets/goods/itemCells';
import { moneyText } from '../../widgets/goods/price';
import { cardOnSale, cardState } from './idleRates';

const GuaJiRwRenderSkin = skin(
  'GuaJiRwRenderSkin',
  { width: 90, height: 90 },
  rewardCell('cell', { touchEnabled: false }),
  image('veil', { source: 'kit_json.shade', width: 90, height: 90, alpha: 0.6, touchEnabled: false }),
  image('taken', { source: 'kit_json.checkOn', centerX: 0, centerY: 0, touchEnabled: false }),
);

/** A reward that the card brings each day. It has a tick once the player has taken it. */
class GuaJiRwRender extends skinned(ListRenderer<ItemRecord>, GuaJiRwRenderSkin) {
  protected refresh(): void {
    this.cell.data = this.data;
    // No card (undefined) and a reward that still waits (0) both leave the tick off. A state of 1
    // turns it on.
    this.veil.visible = this.taken.visible = !!cardState();
  }
}

const gains = { look: 'body', size: 20, x: 122, width: 270, fit: true } as const;

const IdleCardSkin = skin(
  'IdleCardSkin',
  { width: 588, height: 186, touchThrough: true },
  lacquer({ x: 0, width: 588, height: 186 }),
  image('pic', { source: '2_json.wait', x: 22, y: 20, width: 80, height: 80 }),
  label('cardName', { look: 'heading', size: 20, x: 8, y: 104, width: 108, align: 'center', fit: true }),
  richLabel('moreIdle', { ...gains, y: 18 }),
  richLabel('moreQuick', { ...gains, y: 48 }),
  richLabel('moreHours', { ...gains, y: 78 }),
  list('list', {
    x: 122,
    y: 114,
    scaleX: 0.66,
    scaleY: 0.66,
    // The list's scale shrinks these cells from 90 pixels to about 59.
    itemRenderer: () => GuaJiRwRender,
    layout: row({ hgap: 3 }),
  }),
  button('buyBtn', { kind: 'pay', x: 416, y: 44, width: 150 }),
  button('claimBtn', { kind: 'claim', x: 416, y: 44, width: 150 }),
  image('xb', { source: 'xingbi_png', x: 446, y: 116, width: 36, height: 36, touchEnabled: false }),
  label('xbLb', { look: 'heading', x: 486, y: 118, width: 80 }),
  label('priceLb', { look: 'heading', size: 30, x: 416, y: 116, width: 150, align: 'center' }),
);

/** The card for idle time, which brings more rewards, if it is on sale. */
class IdleCard extends skinned(View, IdleCardSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.cardName.text = getLanguage(1001031 /* 挂机特权 */);
    this.buyBtn.text = getLanguage(1001024 /* 购买 */);
    this.list.on(TAP, showTappedItem);
    this.buyBtn.on(TAP, () => this.order(ActivityPayEvent));
    this.claimBtn.on(TAP, () => this.order(ActivityDrawEvent));
  }

  show(): void {
    const card = cardOnSale();
    this.visible = !!card;
    // Without a card on sale the other parts aren't updated and keep their old contents, hidden
    // with the strip.
    if (!card) return;
    // Three cases follow from the state. Undefined shows the button for buying, 0 shows an enabled
    // button for claiming, and other values leave that button visible but disabled, with the text
    // for a reward already taken.
    const state = cardState();
    const isHeld = state !== undefined;
    this.buyBtn.visible = !isHeld;
    this.claimBtn.visible = isHeld;
    this.claimBtn.enabled = state === 0;
    this.claimBtn.text = getLanguage(state === 0 ? 1001026 /* 领取 */ : 1001025 /* 已领取 */);
    const more = (text: string, gain: string) => `${text} <font color="#00ff42">+${gain}</font>`;
    // Uses the label of the idle time without a time in it, and trims the space that remains after
    // the word.
    this.moreIdle.markup = more(
      `${getLanguage(1001023 /* 挂机 {0} */, '').trim()}：`,
      `${tuned(Tuning.idleCardGain)}%`,
    );
    this.moreQuick.markup = more(getLanguage(1001032 /* 快速挂机 */), String(tuned(Tuning.idleCardClaims)));
    // “挂机时长” “小时”
    this.moreHours.markup = more(getLanguage(1001033), tuned(Tuning.idleCardHours) + getLanguage(1001021));
    // The records carry no mark for a taken reward, because each cell looks up the card's state
    // itself.
    this.list.dataProvider = getRewards(card.reward);
    this.showPrice(card.rmb);
  }

  private showPrice(rmb: number): void {
    // With another currency the coin and a converted amount replace the price in money: 6 at a
    // rate of 10 becomes 60. The money label lies at the same place, so it is emptied to keep the
    // two from overlapping.
    this.xb.visible = this.xbLb.visible = Main.isOtherCurrency;
    this.xbLb.text = rmb * Main.rmbRate;
    this.priceLb.text = Main.isOtherCurrency ? '' : moneyText(rmb);
  }

  /**
   * Both events take the same arguments, so the buttons differ only in the class they pass. The
   * card is looked up again at the tap, because the sale can end after the strip was drawn; then
   * nothing is sent.
   */
  private order(Order: typeof ActivityPayEvent | typeof ActivityDrawEvent): void {
    const card = cardOnSale();
    if (card) MvcEventDispatcher.dispatch(CORE, new Order({ shopId: Halls.idleCard, goodsId: card.id }));
  }
}
/**
 * Turns the class into a part that another skin can place by name, as the idle window does with
 * `card`.
 */
export const idleCard = part(IdleCard);
