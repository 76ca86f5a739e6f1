/*
 * Shows the board of golden eggs, with prices, a running strip of prizes and the latest news.
 * Opening the panel asks for the board, and the answer fills `HuoDongData`, whose counters tell
 * the panel what to redraw. A blow changes that data at once, but the cells keep the old board
 * until the hammer has fallen; then `update` hands them the new one. Free blows, hammers and gold
 * are weighed in one place, `left`, for both the prices and the question before all eggs are
 * smashed.
 */
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Items } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { flySilently } from '../../core/anim/flyRewards';
import { Common } from '../../core/Common';
import { CORE, UI_ID_HUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { amount, clockWell, HEADER, lacquer, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { column, row, tile } from '../../engine/layouts';
import { list } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { LiaoTianData } from '../../social/chat/LiaoTianData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRewardPanel, showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { AwardRender, awardCell, type ItemRecord, iconOf, small, tint } from '../../widgets/goods/itemCells';
import { RecordEvent } from '../../widgets/log/RecordEvents';
import { ActivityData } from '../hub/ActivityData';
import { HuoDong5Event, HuoDong5FiveEvent, HuoDong5OneEvent } from './ChanceEvents';
import { type Egg, HuoDongData, NOT_FREE } from './HuoDongData';
import { ALL_EGGS } from './rules';

const EGG = { width: 104, height: 112 };
/** Kinds of painted eggs. */
const PAINTS = 3;

const games = () => HuoDongData.instance;
const hammer = () => ItemDefinition.instance.getVo(Items.eggHammer);
const hammerIcon = (): string => iconOf(hammer());
const hammers = (): number => BagData.instance.getCount(Items.eggHammer);
const price = (): number => tuned(Tuning.eggWithoutHammer);
/**
 * Either sign is enough: `bool` is set when the board arrives and the last free blow wasn't today,
 * and `freeUpdate` is 0 if the server sent 0. A blow clears both, by `false` and `NOT_FREE`.
 */
const isEggFree = (): boolean => games().bool || games().freeUpdate === 0;
export const isEggDue = (): boolean => isEggFree() || hammers() > 0;

/** A golden egg, whole or with its prize. */
export class EggCell extends skinned(
  ListRenderer<Egg>,
  skin(
    'EggCellSkin',
    { ...EGG, touchChildren: false },
    image('bg', EGG),
    awardCell('cell', { x: 16, y: 14, scaleX: 0.8, scaleY: 0.8 }),
    label('nameLb', { look: 'count', size: 18, x: -6, y: -10, width: 116, align: 'center', fit: true }),
  ),
) {
  /**
   * Also undoes `break`, as it paints the egg whole again before deciding whether egg or prize is
   * visible.
   */
  protected refresh(): void {
    const [, prize] = this.data;
    this.paint('egg');
    this.bg.visible = !prize;
    this.cell.visible = this.nameLb.visible = !!prize;
    if (!prize) return;
    const [item] = getRewards(prize.reward);
    this.cell.data = item;
    this.nameLb.text = item.name;
    tint(this.nameLb, item.quality);
  }
  /**
   * Changes only the picture. The data stays whole until the next `refresh`, which shows the
   * prize.
   */
  break(): void {
    this.paint('broken');
  }
  /** Neighbouring eggs have different paint. */
  private paint(state: string): void {
    // Place 7 gives 7 % 3 = 1, so `egg1` or `broken1`. In rows of five, the egg below differs too,
    // as 5 isn't a multiple of 3.
    this.bg.source = `luck_json.${state}${this.data[0] % PAINTS}`;
  }
}

/** How many lines the news have room for. */
const NEWS_LINES = 6;

class Line extends skinned(
  ListRenderer<string>,
  skin(
    'HuoDong5LableRenderSkin',
    { width: 568, height: 26, touchChildren: false },
    richLabel('txt', { look: 'note', width: 568, fit: true }),
  ),
) {
  protected refresh(): void {
    this.txt.markup = this.data;
  }
}

/**
 * Used by the layout of the strip and by the length of a round in `runPrizes`. If the two
 * differed, the strip would jump after each round.
 */
const PRIZE_GAP = 5;
/** Milliseconds that the strip of prizes takes to move on by one. */
const PRIZE_TIME = 600;

const buttonPlace = { y: 37, width: 220, height: 60 } as const;
const EGGS_TOP = HEADER + 76;
/** Pixels from the top of the eggs to the news. */
const NEWS_BELOW = 512;
/** Pixels from the foot of the eggs up to the top of their nests. */
const NEST_HEIGHT = 24;
/** Pixels from the foot of the eggs up to the heads of the figures behind them. */
const FIGURE_HEIGHT = 220;

/**
 * The figures come before the eggs and the nests after them, so that the eggs stand between the
 * two. The nests take no touches, which would otherwise miss the eggs below. Positions here are
 * for the lowest screen; `spread` adjusts them.
 */
const HuoDong5Skin = skin(
  'HuoDong5Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'eggs_jpg', centerY: 0, touchEnabled: false }),
  image({ source: 'luck_json.title', centerX: 0, y: HEADER - 18, touchEnabled: false }),
  group(
    'board',
    { x: 0, y: EGGS_TOP, width: 640, height: 318 },
    image('painter', { source: 'luck_json.painter', x: -46, touchEnabled: false }),
    image('smith', { source: 'luck_json.smith', x: 436, touchEnabled: false }),
    list('eggs', { itemRenderer: EggCell }),
    image('upperNests', { source: 'luck_json.nests', x: 12, touchEnabled: false }),
    image('lowerNests', { source: 'luck_json.nests', x: 12, touchEnabled: false }),
  ),
  lacquer(
    'counter',
    { x: 20, y: EGGS_TOP + 278, width: 600, height: 138 },
    label({ look: 'note', x: 20, y: 9, width: 350, fit: true, textId: 1004832 /* 每天免费砸一个，… */ }),
    clockWell('time', { ground: 'timeGround', right: 16, y: 3, width: 204 }),
    button('smashBtn', { x: 60, ...buttonPlace, kind: 'main' }),
    button('smashAllBtn', { x: 320, ...buttonPlace, kind: 'second' }),
    amount('price', { ground: 'priceGround', x: 96, y: 99, width: 150, iconName: 'img' }),
    amount('priceOfAll', { ground: 'priceOfAllGround', y: 99, width: 126, iconName: 'img0' }),
    amount('goldOfAll', { ground: 'goldOfAllGround', x: 440, y: 99, width: 126, icon: 'gold_png' }),
  ),
  lacquer(
    'prizes',
    { y: EGGS_TOP + 422, height: 84 },
    scrollList('bar0', 'prizeCells', {
      x: 14,
      y: 7,
      width: 588,
      height: 72,
      itemRenderer: small(AwardRender, 0.74),
      layout: row({ hgap: PRIZE_GAP }),
    }),
  ),
  // The lines are light, so they need a dark ground.
  lacquer(
    'news',
    { top: EGGS_TOP + NEWS_BELOW, bottom: ABOVE_TABS - 8 },
    label({ look: 'note', left: 20, right: 20, y: 7, align: 'center', textId: 1004833 /* 谁砸出珍品，谁的… */ }),
    list('log', { x: 24, y: 33, itemRenderer: Line }),
  ),
);

/** Ten golden eggs. One a day is free, and the others cost a hammer or gold. */
export class HuoDong5 extends skinned(UIPanel, HuoDong5Skin) {
  /** The event with the eggs; 0 if they are always there. */
  private hall = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Must run just once, as it adds to the positions from the skin instead of setting them.
    this.spread();
    this.runPrizes();
    this.prizeCells.on(TAP, showTappedItem);
    this.display(games(), ['zajindan'], this.update);
    this.watch(games(), ['effupdate'], this.showBlows);
    this.watch(games(), ['logUpdate'], this.showLines);
    this.watch(LiaoTianData.instance, ['chuanwenUpdate'], this.showLines);
    this.smashBtn.on(TAP, () => this.smash(games().getZaDanPid()));
    this.smashAllBtn.on(TAP, () => this.smashAll());
    this.eggs.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, EggCell);
      // A tap between the eggs hits the list but no cell.
      if (!cell) return;
      // The board may be ahead of the cell, which stays whole until the hammer has fallen.
      const [place, prize] = games().shopList20[cell.data[0]];
      if (prize) ShowRewardPanel.instance.show(getRewards(prize.reward)[0]);
      else this.smash(place);
    });
  }

  /** Lets the prizes run past for ever. While the first ones leave the strip, they come again behind the last ones. */
  private runPrizes(): void {
    // Three copies keep the strip filled while the first one leaves it.
    const prizes = games().getList();
    const copies = Array(3).fill(prizes).flat();
    this.prizeCells.dataProvider = copies;
    this.bar0.horizontal = false;
    // The length of one copy with its gaps. Ten prizes of 70 pixels make 30 cells: 30 * 70 + 29 *
    // 5 = 2245. The gap after the last cell is missing, so it is added: 2250 / 3 = 750, which is
    // 10 * 75.
    const round = (this.prizeCells.width + PRIZE_GAP) / 3;
    tween(this.bar0)
      .call(() => {
        // Each round has to start from 0 again. The jump can't be seen, as the second copy stands
        // then exactly where the first one was.
        this.bar0.scrollH = 0;
      })
      .to({ scrollH: round }, prizes.length * PRIZE_TIME)
      .forever();
  }

  /** Enlarges the eggs on higher screens, and moves the parts below them down. The lines of the news get the rest. */
  private spread(): void {
    const spare = Common.instance.stageHeight - SCREEN.height;
    // With 75 spare pixels the size is 0.9 + 0.1 = 1, the foot of the upper row is at 137.5, and
    // the lower row stands 166.5 below it.
    const size = 0.9 + spare / 750;
    const [foot, step] = [112 + 0.34 * spare, 141 + 0.34 * spare];
    // Gaps lie inside the scaled list, so distances on the screen are divided by the size first.
    // At size 1 the gap is (590 - 520) / 4 = 17.5, and at each size a row is 590 pixels wide.
    this.eggs.layout = tile({ cnum: 5, hgap: (590 / size - 5 * EGG.width) / 4, vgap: step / size - EGG.height });
    this.eggs.scale.set(size);
    this.eggs.position.set(25, foot - EGG.height * size);
    this.upperNests.y = foot - NEST_HEIGHT;
    this.lowerNests.y = foot - NEST_HEIGHT + step;
    this.painter.y = this.smith.y = foot - FIGURE_HEIGHT - 0.145 * spare;
    // The foot of the lower row moves by 0.34 of the spare height for the upper row and 0.34 for
    // the step between them, so what lies below moves by 0.68.
    const taken = 0.68 * spare;
    this.counter.y += taken;
    this.prizes.y += taken;
    this.news.pin({ top: EGGS_TOP + NEWS_BELOW + taken });
    this.log.layout = column({ vgap: 0.05 * spare });
    this.log.y += 0.06 * spare;
  }

  /**
   * Without an argument, the event from the last time stays. With 0 there is no end, so the clock
   * is hidden and no countdown starts.
   */
  override show(hall = this.hall): void {
    this.hall = hall;
    this.timeGround.visible = hall > 0;
    const { endTime } = ActivityData.instance.actList[hall] ?? {};
    if (hall) countDays(this.time, endTime, { before: 1004851 /* 剩余 */, over: 1004325 /* 已结束 */ });
    // Empties the list in place before the records are asked for, so that lines from the last
    // visit don't stay among the new ones.
    games().lableList.length = 0;
    super.show();
    MvcEventDispatcher.dispatch(CORE, new RecordEvent({ logType: Functions.goldenEggs }));
    MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDong5Event({ hall }));
  }

  private update(): void {
    this.eggs.dataProvider = games().shopList20;
    this.showLines();
    this.showPrices();
  }

  private showLines(): void {
    const news = games().lableList.map(({ id, params }) =>
      games().getTxt(RecordDefinition.instance.getRecordVo(id)!, params),
    );
    // The records come first, in reverse order, and the other lines fill what is left: with 4
    // records, 2 of the others are shown. `map` made a new array, so reversing it leaves
    // `lableList` as it was.
    this.log.dataProvider = [...news.reverse(), ...games().zaLablelist].slice(0, NEWS_LINES);
  }

  /** Number of eggs that are left, and their price. Hammers are used first, and then gold. */
  private get left() {
    // With 7 eggs left, one of them free, and 4 hammers, 6 must be paid: 4 by hammers and 2 by
    // gold. The lower limit of 0 matters when no egg is left but a blow is still free.
    const eggs = games().shopList20.length - games().getNum();
    const paid = Math.max(0, eggs - (isEggFree() ? 1 : 0));
    const tools = Math.min(paid, hammers());
    return { eggs, tools, gold: (paid - tools) * price() };
  }

  private showPrices(): void {
    const { eggs, tools, gold } = this.left;
    const isOver = eggs === 0;
    this.smashBtn.enabled = !isOver;
    this.smashBtn.text = getLanguage(isEggFree() && !isOver ? 1004824 /* 免费砸蛋 */ : 1004825 /* 砸一个 */);
    this.smashAllBtn.text = getLanguage(isOver ? 1004827 /* 换一批蛋 */ : 1004826 /* 全部砸开 */);
    const hasTool = hammers() > 0;
    this.img.source = hasTool ? hammerIcon() : 'gold_png';
    this.price.text = hasTool ? `x${hammers()}` : price();
    this.priceGround.visible = !isOver && !isEggFree();
    // If the hammers aren't enough, gold pays for the rest.
    const isMixed = tools > 0 && gold > 0;
    this.img0.source = tools > 0 ? hammerIcon() : 'gold_png';
    this.priceOfAll.text = tools > 0 ? `x${hammers()}` : gold;
    this.priceOfAllGround.visible = !isOver;
    // Moves left when gold is shown too: 296 + 126 = 422 ends before the gold at 440.
    this.priceOfAllGround.x = isMixed ? 296 : 388;
    this.goldOfAll.text = gold;
    this.goldOfAllGround.visible = isMixed;
  }

  private smash(place: number): void {
    // Taps on eggs come here as well, not only those on the button, so the state of the button is
    // checked for both.
    if (!this.smashBtn.enabled) return;
    const blow = () =>
      MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDong5OneEvent({ hall: this.hall, num: place }));
    if (isEggDue()) blow();
    else if (price() > RoleData.instance.gold) ErrorCode.addCode(Codes.noGold);
    else Alert.instance.showGoldTip(price, blow);
  }

  private smashAll(): void {
    const { eggs, gold } = this.left;
    // With all eggs broken, the same button lays out new ones. That happens in the client alone,
    // without a request, and the new eggs bring no free blow.
    if (eggs === 0) {
      games().getJiCHushuJu();
      assign(games(), { freeUpdate: NOT_FREE, bool: false, isRenewed: true });
      this.update();
      return;
    }
    if (gold > RoleData.instance.gold) {
      ErrorCode.addCode(Codes.noGold);
      return;
    }
    // After midnight there are new eggs, which may have the same price. The question must not be for those.
    const { shopList20 } = games();
    // Reads `left` anew each time it is called, so the text follows changes in hammers and gold. A
    // part that costs nothing is left out.
    const cost = () => {
      const { gold, tools } = this.left;
      // “元宝”
      const parts = [gold > 0 && `${gold}${getLanguage(1004856)}`, tools > 0 && `${hammer().name} x${tools}`];
      return parts.filter(Boolean).join(' ');
    };
    Alert.instance.show(
      () => (games().shopList20 === shopList20 ? getLanguage(1004855 /* 要花费{0}，把… */, ` ${cost()}`) : undefined),
      () => MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDong5FiveEvent({ hall: this.hall })),
    );
  }

  /** Lets a hammer fall on each egg that breaks, and then shows its prize. */
  private showBlows(): void {
    const { zajindanPid } = games();
    const found: ItemRecord[] = [];
    for (const cell of this.eggs.cellsOf(EggCell)) {
      const [place, prize] = cell.data;
      // The cell still holds the old board, so a prize here means that the egg was broken earlier.
      // Of the others, either all are hit or the one at `zajindanPid`.
      if (prize || (zajindanPid !== ALL_EGGS && zajindanPid !== place)) continue;
      found.push(...(getRewards(games().getjinDan(place)?.reward) as ItemRecord[]));
      // Half of the egg's 104 by 112 pixels, so the hammer lands in the middle.
      EffectUtil.showEft('cuizi', cell.x + 52, cell.y + 56, { parent: this.eggs, done: () => this.update() });
      this.after(320, () => cell.break(), cell);
    }
    // The egg breaks at 320 milliseconds and gives way to its prize at 700, when the prizes also
    // fly off. This timer updates the board even if no hammer was shown.
    this.after(700, () => this.update(), 'board');
    if (found.length) this.after(700, () => flySilently(found), 'prizes');
  }
}
