/*
 * Shows the four treasures of a hero and lets the chosen one grow, by enhancing in one tab and
 * refining in the other. The abstract panel does all the drawing and asking, and takes what
 * differs from a `Growth` object that each subclass supplies. Data flows one way: `showRole` fills
 * the slots, `showEquip` draws the chosen treasure, `grow` sends a request, and the counter that
 * goes up after the reply leads through `grown` back to `showRole`. The chosen slot is kept in
 * `BaoWuData.anNiu`, which is why both tabs share it.
 */
import type { Attribute } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import type { Cost } from '../../config/growth';
import { UI_ID_BAOWU } from '../../core/constants';
import type { IItemDisplay } from '../../core/hooks';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, HEADER, lacquer, paper, redDot, SCREEN, share, TABS } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { button, group, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { showSources } from '../../widgets/dialogs/GetFromPanel';
import { affords } from '../../widgets/goods/owned';
import { costCell, showCost, valueBox } from '../../widgets/heroes/growth';
import { BaoWuBtnRender } from './BaoWuCells';
import { BaoWuData } from './BaoWuData';
import { BaoWuLvEvent, BaoWuZhuLvEvent } from './BaoWuEvents';
import { relicStand } from './RelicStand';
import { LEVELS_OF_STAGE, SLOTS } from './rules';
import { noTreasure, PAPER_HEIGHT, TreasurePanel } from './TreasurePanel';
import { type BaoWuVo, treasureRules } from './tables';

const LIST_HEIGHT = 158;
const PRICE_Y = 194;

/**
 * The slot buttons are named from 0 and the slots are counted from 1, so `slot0` at x = 8 is slot
 * 1 and `slot3` at x = 458 is slot 4. The group `growing` and the label `maxNote` use the same
 * strip of the paper, and `showEquip` shows one of them at a time.
 */
const BaoWuPanelSkin = skin(
  'BaoWuPanelSkin',
  { ...SCREEN, touchThrough: true },
  relicStand('stand', { top: HEADER + 124, bottom: TABS + PAPER_HEIGHT + LIST_HEIGHT + 8 }),
  lacquer(
    { bottom: TABS + PAPER_HEIGHT + 4, height: LIST_HEIGHT },
    each('slot', 4, (k) => part(BaoWuBtnRender)({ x: 8 + k * 150, y: 5 })),
  ),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    group(
      'content',
      { width: 616, height: PAPER_HEIGHT },
      label('lb1', { look: 'noteOnPaper', left: 16, right: 16, y: 18, align: 'center', textId: 1005142 /* 宝物成… */ }),
      each('add', 4, (k) => valueBox({ ...share(2, k % 2), y: 47 + 46 * (k >> 1), height: 43 })),
      bandTitle('add', { ground: 'addGround', y: 140, width: 584, height: 38 }),
      group(
        'growing',
        { width: 616, height: PAPER_HEIGHT },
        costCell('bg', 'pic', 'count', { x: 16, y: PRICE_Y, countAt: { x: 76, y: 18, width: 150 } }),
        button(
          'refineBtn',
          { x: 246, y: PRICE_Y, width: 170, kind: 'second', textId: 1005106 /* 精炼 */ },
          redDot('refineDot'),
        ),
        button('raiseBtn', { x: 428, y: PRICE_Y, width: 172 }, redDot('raiseDot')),
      ),
      label('maxNote', { look: 'onPaper', left: 16, right: 16, y: PRICE_Y + 20, align: 'center' }),
    ),
    noTreasure('none', {}),
  ),
);

/** One of the two ways in which treasures grow. */
interface Growth {
  /** The level as a text, and the sum of what all levels have added. */
  level(treasure: BaoWuVo): string;
  gains(treasure: BaoWuVo): Attribute[];
  /** The price of the next steps. After the last step there is none. */
  price(treasure: BaoWuVo, steps?: number): Cost;
  /** For each of the two buttons, the number of steps and the text. The first button may be missing. */
  buttons(treasure: BaoWuVo): [steps: number, textId: number][];
  /**
   * Builds the request without sending it. `grow` dispatches it.
   */
  ask(treasure: BaoWuVo, steps: number): MvcEvent;
  /** The counter that goes up when the server has answered. */
  counter: 'lvUpdate' | 'zhuLlvUpdate';
  /** Messages for a treasure at its last level, and for a player who has too little material. */
  done: number;
  short: number;
}

/**
 * Only the first item of a price is shown and checked here. The result is undefined if the price
 * is empty, and `showEquip` takes that as the sign that the last level is reached.
 */
const first = ({ price, times }: Cost): IItemDisplay | undefined => getRewards(price, times)[0];

/** The treasures that a hero wears, and the growth of the chosen one. Both tabs keep the same choice. */
abstract class BaoWuPanel extends skinned(TreasurePanel, BaoWuPanelSkin) {
  /**
   * A subclass sets this as a field, so it has no value yet while the constructor of this class
   * runs. Read it from `childrenCreated` onwards.
   */
  protected abstract growth: Growth;
  /**
   * Kept so that a tap on a slot or an answer from the server can draw the same hero again.
   */
  private wearer?: HeroVo;
  private treasure?: BaoWuVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.maxNote.textId = this.growth.done;
    // Each tab watches only the counter of its own kind of growth, so refining does not make the
    // enhancing tab shine.
    this.watch(BaoWuData.instance, [this.growth.counter], this.grown);
    this.pic.on(TAP, () => this.treasure && showSources(first(this.growth.price(this.treasure))));
    for (const button of [this.refineBtn, this.raiseBtn]) button.on(TAP, () => this.grow(button));
    SLOTS.forEach((slot, k) => {
      this[`slot${k}`].on(TAP, () => {
        BaoWuData.instance.anNiu = slot;
        this.showRole(this.wearer);
      });
    });
  }

  showRole(hero: HeroVo | undefined): void {
    this.wearer = hero;
    const { anNiu } = BaoWuData.instance;
    SLOTS.forEach((slot, k) => {
      const cell = this[`slot${k}`];
      // Without a hero the cells get undefined, and the panel ends up showing the note that there
      // is no treasure.
      cell.data = hero && BaoWuData.instance.getHeroBaowu(hero.id, slot);
      cell.bg0.visible = slot === anNiu;
    });
    // `anNiu` is 1 to 4 and the cells are 0 to 3, hence the minus 1. The cells must be filled
    // before this, as the treasure is taken from the chosen one.
    this.showEquip(this[`slot${anNiu - 1}`].data);
  }

  private showEquip(treasure: BaoWuVo | undefined): void {
    this.treasure = treasure;
    this.stand.show(treasure, treasure && this.growth.level(treasure));
    this.content.visible = !!treasure;
    this.none.visible = !treasure;
    if (!treasure) return;
    const { gains, price, buttons } = this.growth;
    // Called without a number of steps, so refining uses the default of its rule. The ten steps
    // are priced separately for the dot below.
    const cost = first(price(treasure));
    const now = gains(treasure);
    for (let k = 0; k < 4; k++) this[`add${k}`].showAttribute(now[k] ?? []);
    const skill = treasure.getSkill();
    this.addGround.visible = !!skill;
    this.add.text = skill;
    this.growing.visible = !!cost;
    this.maxNote.visible = !cost;
    if (!cost) return;
    showCost(cost, [this.bg, this.pic, this.count], false, this.refineBtn, this.raiseBtn);
    const shown = buttons(treasure);
    this.refineBtn.visible = shown.length > 1;
    [this.raiseBtn, this.refineBtn].forEach((button, k) => {
      // Counts from the end, so `raiseBtn` gets the last entry and `refineBtn` the one before it.
      // For refining these are ten steps and one step. Enhancing has a single entry: `at(-2)`
      // finds nothing and `shown[0]` steps in, which only keeps the hidden `refineBtn` from
      // failing.
      const [steps, textId] = shown.at(-1 - k) ?? shown[0];
      button.textId = textId;
      [this.raiseDot, this.refineDot][k].visible = affords(first(price(treasure, steps)));
    });
  }

  private grow(button: Button): void {
    if (!this.treasure) return;
    const { price, buttons, ask, short } = this.growth;
    const shown = buttons(this.treasure);
    // Has to match the buttons as `showEquip` labels them: `refineBtn` is the first entry,
    // `raiseBtn` the last. Both growths return at least one entry, so `at(-1)` finds something.
    const [steps] = button === this.refineBtn ? shown[0] : shown.at(-1)!;
    if (affords(first(price(this.treasure)))) MvcEventDispatcher.dispatch(UI_ID_BAOWU, ask(this.treasure, steps));
    else ErrorCode.addCode(short);
  }

  /** Called when a treasure has grown. */
  private grown(): void {
    // The reply writes the new level into the treasure object itself, so drawing the same hero
    // again is enough to show it. If the chosen slot is empty, there is nothing to redraw or to
    // light up.
    if (!this.treasure) return;
    this.showRole(this.wearer);
    this.stand.shine();
  }
}

/** The tab where treasures are enhanced. */
export class BaoWuPanel1 extends BaoWuPanel {
  protected growth: Growth = {
    level: (treasure) => treasure.getStage(),
    gains: (treasure) => treasure.getEnhanced(),
    price: ({ enhanceLv, quality }) => treasureRules.enhancing(enhanceLv, quality),
    // The text depends on the level that the step leads to. If that is a multiple of
    // `LEVELS_OF_STAGE`, the step completes a stage and the button says so.
    buttons: ({ enhanceLv }) => [[1, (enhanceLv + 1) % LEVELS_OF_STAGE ? 1005105 /* 强化 */ : 1005125 /* 升阶 */]],
    ask: ({ id: bid }) => new BaoWuLvEvent({ bid }),
    counter: 'lvUpdate',
    done: 1005127 /* 强化已经到顶 */,
    short: 100153 /* 强化材料不足 */,
  };
}

/** The tab where treasures are refined, once or ten times. */
export class BaoWuPanel2 extends BaoWuPanel {
  protected growth: Growth = {
    level: ({ castLv }) => getLanguage(1005131 /* 精炼{0}级 */, castLv),
    gains: (treasure) => treasure.getRefined(),
    price: ({ castLv, quality }, steps) => treasureRules.refining(castLv, quality, steps),
    // One step has to come first and ten last, as the panel assigns its two buttons by position.
    buttons: () => [
      [1, 1005106 /* 精炼 */],
      [10, 1005129 /* 精炼十次 */],
    ],
    ask: ({ id: bid }, num) => new BaoWuZhuLvEvent({ bid, num }),
    counter: 'zhuLlvUpdate',
    done: 1005128 /* 精炼已经到顶 */,
    short: 100154 /* 精炼材料不足 */,
  };
}
