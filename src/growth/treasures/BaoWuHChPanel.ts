/*
 * Shows the fragments of one grade, previews the treasure that the chosen ones make, and asks the
 * bag to combine them. The choice is kept in `BaoWuData` as a grade (`anNiu1`) and a place counted
 * from 1 (`anNiu2`); taps change these two and call `showRole`, which draws everything again from
 * them. Combining goes out as a bag event, and the panel hears of the result through the `update`
 * counter of `BagUseData`.
 */
import { getRewards } from '../../config/formats/rewards';
import type { DebrisVo } from '../../config/tables/DebrisDefinition';
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { bandTitle, GAP, HEADER, lacquer, MARGIN, paper, redDot, SCREEN, share, TABS } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, list, richLabel, row } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { BagData, BagUseData } from '../../player/bag/BagData';
import { BagUseInfoEvent } from '../../player/bag/BagEvents';
import { frameOf, iconOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { valueBox } from '../../widgets/heroes/growth';
import { tabStrip } from '../../widgets/TabRender';
import { BaoWuData } from './BaoWuData';
import { relicStand } from './RelicStand';
import { PAPER_HEIGHT, TreasurePanel } from './TreasurePanel';
import { BaoWuDefinition, BaoWuVo, lastLevels } from './tables';

const FRAME = { x: 17, y: 8, width: 90, height: 90 };
const quiet = { touchEnabled: false };
/** Height of the board of fragments. */
const CHIPS_HEIGHT = 172;
/** Height of the line about a treasure's skill. */
const SKILL_HEIGHT = 46;

const BaoWuPic1Skin = skin(
  'BaoWuPic1Skin',
  { width: 124, height: 156, touchChildren: false },
  image('frame', FRAME),
  image('pic', FRAME),
  label('nameLb', { look: 'count', size: 18, x: 2, y: 102, width: 120, align: 'center', fit: true }),
  richLabel('piecesLb', { look: 'value', size: 18, x: 2, y: 126, width: 120, align: 'center', fit: true }),
  image('chosen', { source: 'kit_json.selected', x: 11, y: 2, width: 102, height: 102, ...quiet }),
  redDot('note', { right: 8, top: 0 }),
);

/** Fragments of a treasure: how many the player has, and how many it takes. */
export class BaoWuPic1 extends skinned(ListRenderer<DebrisVo>, BaoWuPic1Skin) {
  protected refresh(): void {
    const chip = this.data;
    const { itemId, name, quality, requirement } = chip;
    const held = BagData.instance.getDebrisCount(itemId);
    this.frame.source = frameOf(quality);
    this.pic.source = iconOf(chip);
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.piecesLb.runs = AutoUtil.getCountStr(held, requirement, false, '#ff5a4a');
    // Exactly enough is enough: with a requirement of 30, the dot appears at 30 fragments.
    this.note.visible = held >= requirement;
    // Compares objects, not ids, so the mark depends on `getChips` handing out the same fragment
    // objects each time.
    this.chosen.visible = chip === chosen();
    showGlow(this, { ...ownGlow, x: 62, y: 53 }, quality);
  }
}

/** The fragments that the player has chosen. */
const chosen = (): DebrisVo | undefined => {
  // Gives undefined if the grade has no fragment at that place: place 5 in a grade of four reads
  // index 4, past the end. Callers have to allow for that.
  const { anNiu1, anNiu2 } = BaoWuData.instance;
  return BaoWuData.instance.getDebries(anNiu2, anNiu1);
};

/**
 * The four value boxes stand in two columns and two rows: `k % 2` is the column and `k >> 1` the
 * row, so box 3 is on the right at y = 47 + 46 = 93. They are named `attLb0` to `attLb3`; plain
 * `attLb` is the skill's text.
 */
const BaoWuHChPanelSkin = skin(
  'BaoWuHChPanelSkin',
  { ...SCREEN, touchThrough: true },
  relicStand('stand', { top: HEADER + 88 + CHIPS_HEIGHT, bottom: TABS + PAPER_HEIGHT }),
  tabStrip('qualities', { x: MARGIN, y: HEADER + 8, width: 616 }),
  lacquer(
    { top: HEADER + 88, height: CHIPS_HEIGHT },
    list('pieces', { centerX: 0, y: 10, layout: row({ hgap: 3 * GAP }), itemRenderer: () => BaoWuPic1 }),
  ),
  paper(
    'sheet',
    { bottom: TABS, height: PAPER_HEIGHT },
    label('lb', { look: 'noteOnPaper', left: 16, right: 16, y: 18, align: 'center', textId: 1005126 /* 强化与精… */ }),
    each('attLb', 4, (k) => valueBox({ ...share(2, k % 2), y: 47 + 46 * (k >> 1), height: 43 })),
    bandTitle('attLb', { ground: 'attGround', y: 140, width: 584, height: 38 }),
    button('btn', { centerX: 0, bottom: 14, width: 240, textId: 1005107 /* 合成 */ }, redDot('note')),
  ),
);

/**
 * The grade that the first colour name belongs to. Grade 5 reads `names[2]`, the third name in the
 * text.
 */
const FIRST_GRADE = 3;
const TOO_FEW_FRAGMENTS = 100152 /* 碎片还不够，再攒… */;

/** The tab where fragments become treasures. It shows the treasure that they will make. */
export class BaoWuHChPanel extends skinned(TreasurePanel, BaoWuHChPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const names = getLanguage(1005103 /* 绿;蓝;紫;红;… */).split(';');
    this.qualities.tabs = BaoWuDefinition.instance
      .getList1()
      .map((idx) => ({ idx, txt: getLanguage(1005102 /* {0}色 */, names[idx - FIRST_GRADE]) }));
    this.qualities.on('choose', (quality: number) => {
      BaoWuData.instance.anNiu1 = quality;
      // The new grade may have fewer treasures than the last one.
      if (!chosen()) BaoWuData.instance.anNiu2 = 1;
      this.showRole();
    });
    // The listener sits on the whole list, so the touched part is traced up to its cell, and a tap
    // between cells does nothing. The place is the cell's index plus 1, which requires the cells
    // to be in the order of the fragments.
    this.pieces.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, BaoWuPic1);
      if (!cell) return;
      BaoWuData.instance.anNiu2 = this.pieces.cells.indexOf(cell) + 1;
      this.showRole();
    });
    this.btn.on(TAP, this.combine, this);
    this.watch(BagUseData.instance, ['update'], this.combined);
  }

  /**
   * Takes no hero, as fragments belong to the player. The grade tabs, the list and the dots are
   * updated first, so they are right even if the method then stops because the fragment's reward
   * is not a treasure.
   */
  showRole(): void {
    const { anNiu1 } = BaoWuData.instance;
    this.qualities.curIdx = anNiu1;
    this.pieces.dataProvider = BaoWuData.instance.getChips(anNiu1);
    this.noteChange();
    const chip = chosen();
    const [treasure] = getRewards(chip?.reward);
    if (!(treasure instanceof BaoWuVo)) return;
    this.stand.show(treasure);
    // `best` is the same object as `treasure`, now with the last levels written into it. The boxes
    // and the skill therefore show what the treasure can grow to, not what it has when it is new.
    const best = Object.assign(treasure, lastLevels());
    const gains = best.getAttributes().filter(([, value]) => value > 0);
    // Boxes without a gain get an empty pair, which replaces what the previous treasure showed
    // there. A fifth gain would not be shown.
    for (let k = 0; k < 4; k++) this[`attLb${k}`].showAttribute(gains[k] ?? []);
    const skill = best.getSkill();
    this.attGround.visible = !!skill;
    this.attLb.text = skill;
    // If the treasure has no skill, the paper is lower and shows more of the hall.
    this.sheet.height = skill ? PAPER_HEIGHT : PAPER_HEIGHT - SKILL_HEIGHT;
    // The stand ends where the paper begins, so it has to follow the paper's height: without a
    // skill both edges are 46 lower.
    this.stand.pin({ bottom: TABS + this.sheet.height });
  }

  /**
   * Also called by `BaoWuModule` when treasures change, so it touches only dots and leaves the
   * choice and the preview alone.
   */
  override noteChange(): void {
    for (const tab of this.qualities.cells) tab.show(BaoWuData.instance.setNote5(tab.data.idx));
    const chip = chosen();
    this.note.visible = !!chip && chip.requirement <= BagData.instance.getDebrisCount(chip.itemId);
  }

  private combine(): void {
    const chip = chosen();
    // The entry in the bag is needed here, not just the count: the request names it by its own
    // `id`, while `heChenId` takes the `itemId`. No entry at all is handled like too few
    // fragments.
    const held = chip && BagData.instance.getdebris1(chip.itemId);
    if (!held || held.requirement > held.num) {
      ErrorCode.addCode(TOO_FEW_FRAGMENTS);
      return;
    }
    BagUseData.instance.heChenId = held.itemId;
    MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseInfoEvent({ pid: held.id, num: 1, bagType: held.bagType }));
  }

  /** Called when something from the bag was used. It may have been the fragments of this tab. */
  private combined(): void {
    this.showRole();
    // Spent fragments can change the dots on the window's tabs. `BaoWuModule` watches this counter
    // and works them out again.
    BaoWuData.instance.update++;
  }
}
