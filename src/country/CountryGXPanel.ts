/*
 * Lets players give goods to three trades and claim chests that open as the trades advance.
 * Opening the panel sends a request, and the changes that `CountryData` then announces redraw the
 * rows, the chests and the shared bar. A bag change redraws the rows, whose counts and buttons
 * depend on it. Taps are caught on the two lists and traced to a cell with `closest`: goods open a
 * popup of their own, a row's button gives everything, and a chest is claimed or previewed. A
 * claim redraws nothing by itself; that waits for the next announcement.
 */
import { TaskBoxDefinition } from '../activity/targets/tables';
import { Chests } from '../config/chests';
import { getRewards } from '../config/formats/rewards';
import { ItemDefinition } from '../config/tables/ItemDefinition';
import { EffectUtil } from '../core/anim/EffectUtil';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { card, HEADER, lacquer, paper, prints, redDot, rowList, SCREEN, TABS } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { AutoUtil } from '../core/util/AutoUtil';
import { UIUtil } from '../core/util/UIUtil';
import { assign } from '../engine/assign';
import { closest, TAP, type Touch } from '../engine/component';
import { area, button, image, label, list, progressBar, row } from '../engine/kit';
import { each, skin, skinned } from '../engine/skin';
import { BagData } from '../player/bag/BagData';
import { ShowRwPanel } from '../widgets/dialogs/ShowRwPanel';
import { awardCell, rewardCell } from '../widgets/goods/itemCells';
import { CountryData, goalOf, goodsOfTrade, LAST_TRADE_LEVEL, TRADES, type Trade } from './CountryData';
import { CountryJxEvent, CountryLingQEvent } from './CountryEvents';
import { CountryUsePanl, donate } from './CountryUsePanl';

/**
 * Shared by the chests and the touch areas below them. Area `k` starts at 76 + 104 * k, so the
 * second one starts at 180, and both rows stay aligned when this changes.
 */
const CELL_WIDTH = 104;
const CHEST_LEVELS = [1, 2, 3, 4, 5];

const CHEST_SCALE = 0.84;
const CountryGXRender2Skin = skin(
  'CountryGXRender2Skin',
  { width: CELL_WIDTH, height: 124, touchChildren: false },
  awardCell('cell', { x: 14, y: 4, scaleX: CHEST_SCALE, scaleY: CHEST_SCALE }),
  image('linq', { source: 'kit_json.hook', x: 25, y: 16, width: 54, height: 54 }),
  label('amount', { look: 'count', y: 102, width: CELL_WIDTH, align: 'center', fit: true }),
);

/** The chest for a level that all trades have to reach. */
export class CountryGXRender2 extends skinned(ListRenderer<number>, CountryGXRender2Skin) {
  protected refresh(): void {
    const country = CountryData.instance;
    const { reward, value } = TaskBoxDefinition.instance.getVo(this.data, Chests.trades);
    const isClaimed = country.getJuanXReward(this.data);
    // The cell has room for one reward, so it takes the first. `preview` passes on the whole
    // reward.
    [this.cell.data] = getRewards(reward);
    this.cell.alpha = isClaimed ? 0.55 : 1;
    this.linq.visible = isClaimed;
    this.amount.text = value;
    const light = country.isChestDue(this.data) ? 'lqtx' : '';
    UIUtil.showMcFlash(this, light, { name: 'due', x: 52, y: 42, scale: CHEST_SCALE });
  }
}

const CELL_SCALE = 0.82;
const CountryGXRender1Skin = skin(
  'CountryGXRender1Skin',
  { width: 94, height: 104, touchChildren: false },
  rewardCell('cell', { x: 10, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
  label('nameLb', { look: 'noteOnPaper', y: 75, width: 94, align: 'center', fit: true }),
);

/** Goods that a trade takes, and how many the player has. */
export class CountryGXRender1 extends skinned(ListRenderer<number>, CountryGXRender1Skin) {
  protected refresh(): void {
    const item = Object.assign(ItemDefinition.instance.getVo(this.data), { num: BagData.instance.getCount(this.data) });
    this.cell.data = item;
    // A count of 0 fades the cell, so goods that the player lacks stay listed but look
    // unavailable.
    this.cell.alpha = item.num ? 1 : 0.5;
    this.nameLb.text = item.name;
  }
}

const ROW = { width: 584, height: 160 };
/** How each trade looks: its colour, and the goods that stand for it. */
const looks = { 1: ['green', 1202], 2: ['blue', 1206], 3: ['gold', 1210] } as const;

const CountryGXRenderSkin = skin(
  'CountryGXRenderSkin',
  ROW,
  card({}),
  image('pic', { x: 12, y: 3, width: 44, height: 44, touchEnabled: false }),
  label('title', { look: 'onPaper', x: 62, y: 12, width: 130, fit: true }),
  progressBar('hp', { x: 196, y: 11, width: 214, height: 30 }),
  list('list', { x: 12, y: 48, itemRenderer: () => CountryGXRender1, layout: row({ hgap: 4 }) }),
  button('btn', { x: 420, y: 60, width: 150, kind: 'claim', textId: 1006440 /* 全部捐献 */ }, redDot()),
);

/** A trade: how far it has come, and what the player could give. */
export class CountryGXRender extends skinned(ListRenderer<Trade>, CountryGXRenderSkin) {
  protected refresh(): void {
    const country = CountryData.instance;
    const level = country.level(this.data);
    const { exp, base } = country.getWorkJyan(this.data);
    const [fill, item] = looks[this.data];
    this.pic.source = `${ItemDefinition.instance.getVo(item).pic}_png`;
    // The titles are texts with consecutive ids after this one, so trade 2 reads 1006457. Their
    // order has to follow the trade numbers.
    this.title.text = getLanguage(1006455 /* 国家等级… */ + this.data);
    this.hp.fill = fill;
    // Past the last level there is no goal to reach, so the bar is drawn full as 1 of 1 and
    // `goalOf` is not asked for a further level.
    if (level >= LAST_TRADE_LEVEL) assign(this.hp, { maximum: 1, value: 1, text: 'Max' });
    else {
      const goal = goalOf(base + 1);
      assign(this.hp, { maximum: goal, value: exp, text: `${exp}/${goal}` });
    }
    const goods = goodsOfTrade(this.data);
    this.list.dataProvider = goods;
    // One kind of goods in the bag is enough. The red dot and the button follow the same test, so
    // the dot does not point to a button that refuses.
    const hasGoods = goods.some((one) => BagData.instance.getCount(one) > 0);
    this.note.visible = hasGoods;
    this.btn.refuses = !hasGoods;
  }

  /** Plays a light on the bar when players have given goods. */
  flash(): void {
    // The light is centred on the bar: 196 + 214 / 2 = 303 across, and 11 + 15 = 26 down, half of
    // the bar's height of 30.
    const { x, y, width } = this.hp;
    EffectUtil.showEft('jindutiao', x + width / 2, y + 15, { parent: this, scaleX: 1.1, scaleY: 1.5 });
  }
}

const CountryGXPanelSkin = skin(
  'CountryGXPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 8, height: 286 },
    image({ source: 'devote_png', x: 18, y: 10, width: 40, height: 40, touchEnabled: false }),
    label('devotion', { look: 'body', x: 64, y: 18, width: 150, fit: true }),
    image({ source: 'honour_png', x: 236, y: 10, width: 40, height: 40, touchEnabled: false }),
    label('honour', { look: 'body', x: 282, y: 18, width: 160, fit: true }),
    label('lb5', {
      look: 'heading',
      size: 20,
      y: 60,
      left: 20,
      right: 20,
      align: 'center',
      fit: true,
      textId: 1006451 /* 三业各升一级，人… */,
    }),
    list('boxes', { x: 76, y: 92, itemRenderer: () => CountryGXRender2, layout: row({ hgap: 0 }) }),
    progressBar('rate', { x: 24, y: 172, width: 526, height: 26 }),
    // The numbers below the chests show what is in them, also after a claim.
    each('btnBox', CHEST_LEVELS.length, (k) => area({ x: 76 + CELL_WIDTH * k, y: 188, width: CELL_WIDTH, height: 32 })),
    label('lb', { look: 'note', x: 20, y: 221, width: 576, align: 'center', fit: true, textId: 1006483 /* 五级封… */ }),
    label('progress', { look: 'body', y: 249, left: 20, right: 20, align: 'center', fit: true }),
  ),
  paper(
    { top: HEADER + 302, bottom: TABS },
    rowList('bar', 'list', { foot: prints.camp, top: 16, bottom: 16, itemRenderer: () => CountryGXRender }),
  ),
);

/**
 * Shows what a chest holds and sends nothing, so it can be used for a chest in any state.
 */
function preview(level: number): void {
  const { reward } = TaskBoxDefinition.instance.getVo(level, Chests.trades);
  ShowRwPanel.instance.show(reward, { title: getLanguage(1006466 /* 奖励预览 */), isPreview: true });
}

/** The trades to which players give goods, and the chests that these open for everybody. */
export class CountryGXPanel extends skinned(UIPanel, CountryGXPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const country = CountryData.instance;
    this.watch(country, ['jxianUpdate'], this.refresh);
    this.watch(country, ['ziyunUpdate'], this.given);
    this.watch(country, ['devote', 'totalHonour'], this.showOwn);
    this.watch(BagData.instance, ['update'], () => this.list.dataProvider.refresh());
    this.boxes.on(TAP, ({ target }: Touch) => {
      const chest = closest(target, CountryGXRender2);
      if (chest) this.open(chest.data);
    });
    this.list.on(TAP, ({ target }: Touch) => {
      const trade = closest(target, CountryGXRender);
      if (!trade) return;
      // Goods lie inside a row, so both lookups succeed for them, and they are tested before the
      // button. A tap elsewhere in the row does nothing.
      const goods = closest(target, CountryGXRender1);
      if (goods) CountryUsePanl.instance.show(goods.data);
      else if (target === trade.btn) donate(trade.data, country.getAllItem(trade.data));
    });
    // `each` names the areas `btnBox0` to `btnBox4`. The cast to 0 only satisfies the type of the
    // key; at run time `k` keeps its value, so `btnBox2` previews level 3.
    for (const [k, level] of CHEST_LEVELS.entries()) this[`btnBox${k as 0}`].on(TAP, () => preview(level));
    // The data may have arrived before the panel was built, and then no announcement is due that
    // would draw it.
    if (country.isKnown) this.refresh();
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryJxEvent());
  }

  private refresh(): void {
    const country = CountryData.instance;
    this.list.dataProvider = [...TRADES];
    this.boxes.dataProvider = CHEST_LEVELS;
    this.showOwn();
    // Each trade fills a third of the way to the next level.
    const done = TRADES.map((trade) => country.getWorkJyan(trade));
    // Read from the first trade alone, so this relies on `getWorkJyan` giving the same `base` for
    // each trade.
    const [{ base }] = done;
    const goal = base < LAST_TRADE_LEVEL ? goalOf(base + 1) : 1;
    // Each share is capped at 1, so a trade that is ahead cannot make up for the others. With a
    // goal of 100 and `exp` of 150, 50 and 0, the shares add up to 1.5 and the part is 0.5, which
    // draws a `base` of 2 as 2.5. At the last level the part is 0.
    const part = base < LAST_TRADE_LEVEL ? done.reduce((sum, { exp }) => sum + Math.min(1, exp / goal), 0) / 3 : 0;
    assign(this.rate, { maximum: LAST_TRADE_LEVEL, value: base + part });
    const sum = done.reduce((total, { exp }) => total + exp, 0);
    this.progress.text = getLanguage(1006452 /* 三业共 {0} */, sum);
  }

  private showOwn(): void {
    const { devote, totalHonour } = CountryData.instance;
    this.devotion.text = `${getLanguage(1006412 /* 贡献 */)}：${AutoUtil.getNumberStr(devote)}`;
    this.honour.text = `${getLanguage(1006411 /* 荣誉 */)}：${AutoUtil.getNumberStr(totalHonour)}`;
  }

  private given(): void {
    this.refresh();
    const { jxianBol } = CountryData.instance;
    // `jxianBol` is the number of a trade, counted from 1, and 0 plays no light. Trade 2 flashes
    // the cell at index 1. The refresh comes first, so the light falls on rows that already have
    // the new values.
    if (jxianBol) this.list.cellsOf(CountryGXRender)[jxianBol - 1]?.flash();
  }

  private open(level: number): void {
    const country = CountryData.instance;
    if (country.getJuanXReward(level)) return;
    if (country.isChestDue(level)) {
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryLingQEvent({ num: level }));
    } else preview(level);
  }
}
