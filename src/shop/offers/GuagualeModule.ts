/*
 * Draws the window of the scratch cards, with a scrolling list of other players' prizes under
 * them. A tap on a card stores its goods in `pending` and dispatches a payment; nothing is
 * revealed yet. When shop or activity data change, `refresh` looks for the `rate` of the event
 * and, if a payment is pending, shows the multiplied reward and clears `pending`. It also hands
 * the rows of the table to the cards again. The list takes a separate path: an event asks for the
 * log, the reply lands in `GuaGualeData`, and its `logUpdate` leads to `showLogs`.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { getRewards } from '../../config/formats/rewards';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { CORE, UI_ID_GUAGUALE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import {
  BOTTOM_BAR,
  helpButton,
  lacquer,
  MARGIN,
  PADDING,
  paper,
  paperInner,
  SCREEN,
  scrollList,
} from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { Module } from '../../widgets/Module';
import { ActivityPayEvent } from '../recharge/PayEvents';
import { ShopData } from '../ShopData';
import { GuagualeDefinition, type GuagualeVo, ShopDefinition } from '../tables';
import { GuaGualeData, type guagualeLogVo } from './GuaGualeData';
import { GuagualeLogEvent } from './OfferEvents';

/**
 * The record whose text is the template of a log line, with places for the name and the amount.
 */
const WIN_LINE = 650;

/** A line about another player's prize. */
class GuagualeLogRender extends skinned(
  ListRenderer<guagualeLogVo>,
  skin(
    'GuagualeLogRenderSkin',
    { width: 584, height: 36, touchEnabled: false, touchChildren: false },
    richLabel('txt', { look: 'noteOnPaper', x: 8, y: 6, width: 568, fit: true }),
  ),
) {
  protected refresh(): void {
    const [name, reward] = this.data.params.split('#');
    // If there is no first reward, the inner default keeps the destructuring from throwing, and
    // the line shows 0.
    const [{ num = 0 } = {}] = getRewards(reward ?? '');
    const { txt = '' } = RecordDefinition.instance.getRecordVo(WIN_LINE) ?? {};
    // The expression has no capturing group, so `split` drops the placeholders themselves: "{0}
    // won {1} gold" gives "", " won " and " gold". The pieces are used by position, so the name
    // goes to whichever placeholder comes first in the text.
    const [before, between, after] = txt.split(/\{[01]\}/);
    this.txt.runs = [
      { text: before },
      { text: name, color: '#1f5a94' },
      { text: between },
      { text: String(num), color: '#7a3ab0' },
      { text: after },
    ];
  }
}

/** A card. A tap anywhere on the card buys it, as long as the player has bought none. */
class GuagualeBagRender extends skinned(
  ListRenderer<GuagualeVo>,
  skin(
    'GuagualeBagRenderSkin',
    { width: 184, height: 320, touchChildren: false },
    image('bg'),
    label('lblTips', { look: 'count', y: 210, width: 184, align: 'center', fit: true }),
    button('btnBag', { x: 16, y: 242, width: 152, height: 60, kind: 'pay' }, label('lblPrice', { visible: false })),
    group(
      'imgDiscount',
      { x: 104, y: -2 },
      image({ source: 'kit_json.flag', width: 76, height: 32 }),
      label('worth', { look: 'count', x: 10, y: 2, width: 60, align: 'center', fit: true }),
    ),
    paperInner('cover', { x: 18, y: 82, width: 148, height: 116 }),
    image('imgYGM', { source: 'kit_json.claimed', x: 44, y: 112 }),
    image('imgYSQ', { source: 'kit_json.soldOut', x: 44, y: 111 }),
  ),
) {
  protected refresh(): void {
    const { id, shop_list_id } = this.data;
    const buyBol = GuaGualeData.instance.hasTaken(this.data);
    // `isOver` is about all the cards and `buyBol` about this one. Together they give three looks:
    // for sale, bought, and no longer for sale because another card was bought.
    const isOver = GuaGualeData.instance.getBagBuyBol();
    const goods = ShopDefinition.instance.getVo(shop_list_id);
    // Ids count from 1 and the pictures from 0, so card 1 uses `card0`.
    this.bg.source = `274_json.card${id - 1}`;
    this.imgDiscount.visible = this.btnBag.enabled = !isOver;
    this.worth.text = getRewards(goods.reward)[0]?.num;
    this.lblTips.text = getLanguage(1008302 /* 至少{0}倍 */, GuagualeDefinition.instance.betMin);
    this.lblTips.setLooks(
      isOver ? { color: '#3c3c3c', strokeColor: '#b0b0b0' } : { color: '#ffffff', strokeColor: '#481d00' },
    );
    this.cover.visible = isOver;
    // Once a card is bought, exactly one of these two marks shows on each card. Before that, both
    // are hidden.
    this.imgYGM.visible = isOver && buyBol;
    this.imgYSQ.visible = isOver && !buyBol;
    this.btnBag.text = UIUtil.getTxtCost(goods.rmb);
  }
}

/**
 * As a tuple of literals, this lets the compiler resolve `viewBag${k}` to the names of the three
 * parts in the skin.
 */
const CARDS = [0, 1, 2] as const;
const card = part(GuagualeBagRender);
/**
 * The board ends at 296 + 440 = 736, so this leaves 16 between it and the log.
 */
const LOG_TOP = 752;

/**
 * The cards are 184 wide and stand 200 apart, at 16, 216 and 416, which leaves 16 between
 * neighbours. `childrenCreated`, `refresh` and `CARDS` rely on the names `viewBag0` to `viewBag2`.
 */
const GuagualeModuleSkin = skin(
  'GuagualeModuleSkin',
  SCREEN,
  image('banner', { source: 'banner_scratch_png', y: 44, width: 640, height: 300, touchEnabled: false }),
  lacquer(
    'board',
    { y: 296, height: 440 },
    image({ source: '274_json.rays', width: 616, height: 440, touchEnabled: false }),
    label('lblTips', { look: 'heading', size: 24, x: 60, y: 18, width: 496, align: 'center', fit: true }),
    card('viewBag0', { x: 16, y: 58 }),
    card('viewBag1', { x: 216, y: 58 }),
    card('viewBag2', { x: 416, y: 58 }),
    label('rules', { look: 'note', x: 0, y: 396, width: 616, align: 'center' }),
    helpButton('ruleBtn', { right: 10, y: 2 }),
  ),
  paper(
    { top: LOG_TOP, bottom: BOTTOM_BAR + MARGIN },
    label('luckTitle', { look: 'headingOnPaper', y: 18, width: 616, align: 'center' }),
    scrollList('bar', 'list', {
      x: PADDING,
      width: 584,
      top: 56,
      bottom: PADDING,
      itemRenderer: GuagualeLogRender,
      layout: column({ vgap: 5 }),
    }),
  ),
);

/** Three cards, of which the player can buy one. Below are the prizes of other players. */
export class GuagualeModule extends skinned(Module, GuagualeModuleSkin) {
  override title = 'act_7';
  /** The goods of the card that the player is paying, or 0. */
  private pending = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = false;
    this.lblTips.text = getLanguage(1008301 /* 最高{0}倍，刮… */, GuagualeDefinition.instance.betMax);
    this.rules.text = getLanguage(1008303 /* 三张选一张，只此… */);
    this.luckTitle.text = getLanguage(1008305 /* 大家的手气 */);
    // News of a purchase may come through either source, in any order. `refresh` can run on both,
    // because it shows the reward only once.
    this.display(ShopData.instance, ['changeUpdate', 'update'], this.refresh);
    this.display(ActivityData.instance, ['update'], this.refresh);
    this.display(GuaGualeData.instance, ['logUpdate'], this.showLogs);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1008310 /* {0} {1} … */, 10));
    // The row is read at the time of the tap, because `refresh` assigns it and may run after this
    // wiring.
    for (const k of CARDS) this[`viewBag${k}`].on(TAP, () => this.buy(this[`viewBag${k}`].data));
  }

  override create(): void {
    super.create();
    this.askLog();
  }

  private showLogs(): void {
    this.list.dataProvider = GuaGualeData.instance.logs;
  }
  private askLog(): void {
    MvcEventDispatcher.dispatch(UI_ID_GUAGUALE, new GuagualeLogEvent({}));
  }

  private refresh(): void {
    const { rate } = GuaGualeData.instance.getActivityVo() ?? {};
    // Both parts are needed. Updates also come for other reasons, and without `pending` each of
    // them would show the reward again. While there is no `rate`, `pending` is kept for a later
    // update.
    if (this.pending && rate) {
      this.askLog();
      // The player may have bought another card on another device.
      const taken = GuagualeDefinition.instance.getList().find((card) => GuaGualeData.instance.hasTaken(card));
      // The card marked as bought wins over the tapped one. The tapped goods serve only while no
      // card is marked yet.
      const goods = ShopDefinition.instance.getVo(taken?.shop_list_id ?? this.pending);
      ShowRwPanel.instance.showXb(goods.reward, rate);
      this.pending = 0;
    }
    for (const [k, data] of GuagualeDefinition.instance.getList().entries()) {
      const view = this[`viewBag${k as 0 | 1 | 2}`];
      // Rows beyond the third have no view and are skipped.
      if (view) view.data = data;
    }
  }

  private buy({ shop_list_id }: GuagualeVo): void {
    if (GuaGualeData.instance.getBagBuyBol()) return;
    // This is set before the dispatch, so that an update arriving during it already finds the
    // goods. Tapping another card before anything is bought replaces the value.
    this.pending = shop_list_id;
    MvcEventDispatcher.dispatch(
      CORE,
      new ActivityPayEvent({ shopId: GuaGualeData.shopId, goodsId: shop_list_id, rechargeCoins: 0 }),
    );
  }
}
