/*
 * Shows the prizes of a card game as a pyramid and takes the payment for the next card. `show`
 * stores the hall, from which `kind` and `price` are derived, and asks the server for the state.
 * The answer goes into `GoodLuckData`, and `update` redraws the panel from there. `pay` changes
 * nothing itself: once the server's answer has set `drawNum`, `update` opens `GoodLuckPanel`,
 * where the card is turned.
 */
import { getRewards } from '../../config/formats/rewards';
import { HallKinds } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_GOODLUCK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { clockWell, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { bundle, setProps, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, ShopHallDefinition, type ShopVo } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { CARD, GoodLuckPanel, prizeOf } from './GoodLuckCards';
import { GoodLuckData } from './GoodLuckData';
import { GoodLuckChaXEvent, GoodLuckEvent } from './GoodLuckEvents';

const NOTHING_LEFT = 100204 /* 奖品已经抽完 */;
/** Prices of the first draw, the second one and so on, by the kind of event. */
const prices: Record<number, number> = {
  [HallKinds.cards]: Tuning.luckCards,
  [HallKinds.moreCards]: Tuning.twinLuckCards,
};

/** A prize of the pyramid, and how often it was won. */
class Prize extends skinned(
  ListRenderer<{ goods: ShopVo; kind: number }>,
  skin(
    'PrizeSkin',
    { ...CARD, touchChildren: false },
    image('face', { ...CARD }),
    rewardCell('cell', { x: 22, y: 22 }),
    label('taken', { look: 'count', x: 8, y: 116, width: 118, align: 'center', fit: true }),
    image('wonOut', { source: 'kit_json.hook', x: 40, y: 50, width: 54, height: 54 }),
  ),
) {
  /** 1 is the highest of four ranks. */
  rank = 1;

  protected refresh(): void {
    const { goods, kind } = this.data;
    const luck = GoodLuckData.instance;
    // Goods with a `buy_number` of 2 that were won once keep the face of their rank and show 1/2
    // in white. Won twice, they get the hook, the other face and 2/2 in red.
    const isLeft = luck.isLeft(kind, goods);
    this.face.source = isLeft ? `cards_json.open${this.rank}` : 'cards_json.gone';
    this.cell.data = prizeOf(goods, isLeft);
    this.wonOut.visible = !isLeft;
    this.taken.color = isLeft ? '#ffffff' : '#ff0000';
    this.taken.text = goods.buy_number > 1 ? `${luck.getNum(kind, goods)}/${goods.buy_number}` : '';
    // Must come after the text is set. Without a count below it, the cell moves down 9 pixels to
    // 31, the same height as on the cards that are turned.
    this.cell.y = this.taken.text ? 22 : 31;
  }
}

/** A row of the pyramid, with the word for its rank. */
const tier = <T extends string, L extends string>(title: T, name: L, rank: number, gap: number) => {
  // Rows are 190 apart, so rank 1 starts at 0 and rank 4 at 570. With cards 152 high, the last row
  // ends at 722, inside the group's height of 760.
  const y = 190 * (rank - 1);
  return bundle(
    image({ source: 'cards_json.streamer', x: 4, y: y + 34, width: 40, height: 86, touchEnabled: false }),
    label(title, { look: 'heading', size: 30, x: 4, y: y + 50, width: 40, align: 'center' }),
    list(name, {
      centerX: 0,
      y,
      // The data of a prize holds no rank, so each renderer gets it when it's created. `refresh`
      // needs it to pick the face.
      itemRenderer: () => setProps(new Prize(), { rank }),
      layout: row({ hgap: gap }),
    }),
  );
};

/**
 * The moon is centred on the single row at the top: its y is (152 - 360) / 2 = -104, so it reaches
 * 104 pixels beyond the cards above and below.
 */
const MOON_SIZE = 360;

const GoodLuckPanel1Skin = skin(
  'GoodLuckPanel1Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'activityBg1_jpg', centerY: 0, touchEnabled: false }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: -64, height: 760 },
    image({
      source: 'cards_json.moon',
      centerX: 0,
      y: (CARD.height - MOON_SIZE) / 2,
      width: MOON_SIZE,
      height: MOON_SIZE,
      touchEnabled: false,
    }),
    tier('tit1', 'greatest', 1, 6),
    tier('tit2', 'great', 2, 56),
    tier('tit3', 'good', 3, 6),
    tier('tit4', 'usual', 4, 6),
    clockWell('time', { x: 50, y: 24, width: 194 }),
    button('ruleBtn', { x: 84, y: 76, width: 112, height: 56, kind: 'second', textId: 1007206 /* 规则 */ }),
    button('btn', { x: 416, y: 18, width: 204, height: 72, kind: 'main' }),
    costLine('cost', { x: 458, y: 98, look: 'count' }),
  ),
);

/** Ten prizes in four ranks. A paid card brings one of them. */
export class GoodLuckPanel1 extends skinned(UIPanel, GoodLuckPanel1Skin) {
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => this.pay());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1006904 /* 1. 每轮活动的… */));
    this.on(TAP, ({ target }: Touch) => {
      // One listener serves all prizes. A tap on a button or on the background has no `Prize`
      // around it and is ignored here.
      const prize = closest(target, Prize)?.data;
      if (prize) ShowRewardPanel.instance.show(getRewards(prize.goods.reward)[0]);
    });
    this.display(GoodLuckData.instance, ['update'], this.update);
    this.display(RoleData.instance, ['gold'], this.update);
  }

  /**
   * Without an argument, the panel keeps the hall it had before. The hall is stored first, because
   * `kind`, and with it the request below, is read from it.
   */
  override show(hall = this.hall): void {
    this.hall = hall;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_GOODLUCK, new GoodLuckChaXEvent({ kind: this.kind }));
  }

  private get kind(): number {
    return ShopHallDefinition.instance.getVo(this.hall).s_type;
  }
  /** The price of the next draw. */
  private get price(): string {
    // The prices are one text, separated by semicolons, and the number of turned cards is the
    // index. With three prices, the first three draws cost entries 0, 1 and 2, and every later
    // draw costs entry 2 again. While the state is unknown, the first price counts.
    const all = tunedText(prices[this.kind]).split(';');
    return all[Math.min(GoodLuckData.instance.of(this.kind)?.rewardNum ?? 0, all.length - 1)];
  }

  private update(): void {
    // The hall is 0 until the first `show`, and `kind` can't be looked up without one.
    if (!this.hall) return;
    const { kind, hall } = this;
    const game = GoodLuckData.instance.of(kind);
    const rows = [this.greatest, this.great, this.good, this.usual];
    // In this loop `tier` is one of the four lists, not the function above. Index 0 is rank 1, so
    // the order of `rows` must follow the ranks.
    for (const [k, tier] of rows.entries()) {
      const goods = ShopDefinition.instance.getShopBuyType1(hall, k + 1);
      tier.dataProvider = goods.map((one) => ({ goods: one, kind }));
      // The word beside a row is the name of its first goods. A rank without goods leaves the row
      // and the word empty.
      this[`tit${(k + 1) as 1 | 2 | 3 | 4}`].text = goods[0]?.name;
    }
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime, { before: 1004808 /* 剩余 */ });
    // Also true while the server hasn't answered. The button then offers a free draw and no price
    // is shown, but `pay` goes by the price list, so its first entry has to be 0 for the two to
    // agree.
    const isFirst = !game?.rewardNum;
    this.btn.text = getLanguage(isFirst ? 1006902 /* 免费抽一次 */ : 1006901 /* 再抽一次 */);
    this.cost.show(isFirst ? '' : this.price);
    // Opens the cards right after the payment, and also when the player comes back with a card not
    // yet turned. `update` runs again while the popup is open, for instance when the gold changes.
    // Without the check for `parent`, that would deal the cards anew in the middle of a turn.
    if (game?.drawNum && !GoodLuckPanel.instance.parent) GoodLuckPanel.instance.show(kind, hall);
  }

  private pay(): void {
    const { kind, hall } = this;
    const game = GoodLuckData.instance.of(kind);
    // Until the state is known, the player may already have a paid card, so a tap does nothing.
    if (!game) return;
    // The order of the checks below matters. A paid card comes first, so that nobody pays twice
    // before turning it. Whether prizes are left is checked before the gold, so a player short of
    // gold isn't told to get more for an empty game.
    const cost = getRewards(this.price)[0].num;
    // The player has paid for a card and left before turning it.
    if (game.drawNum) GoodLuckPanel.instance.show(kind, hall);
    else if (!GoodLuckData.instance.getBol(kind, hall)) ErrorCode.addCode(NOTHING_LEFT);
    else if (RoleData.instance.gold < cost) ErrorCode.addCode(Codes.noGold);
    else {
      const draw = () => MvcEventDispatcher.dispatch(UI_ID_GOODLUCK, new GoodLuckEvent({ kind }));
      // A draw that costs gold goes through the dialog, which gets `draw` as its callback. A price
      // of 0 needs no question, and the request goes out at once.
      if (cost) Alert.instance.showGoldTip(() => cost, draw, 1006929 /* 花费{0}元宝，… */);
      else draw();
    }
  }
}
