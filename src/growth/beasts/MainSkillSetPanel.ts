/*
 * Shows six places for books around the chosen beast and lets the player fill or clear them. The
 * chosen beast and its books are held in MainSkillData; when that reports a change, the panel
 * hands each cell the book of its place, and the cell draws itself from it. A tap on a filled
 * place opens the details of the book, and a tap on an empty one opens the list to choose from.
 * The two wide buttons only dispatch an event, so the places change once MainSkillData reports the
 * result.
 */
import { getOneAttributes } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { signButton } from '../../core/ui/SignButton';
import { paper, redDot, SCREEN, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { beastName } from './beastArt';
import { MainSkillChoosePanel } from './MainSkillChoosePanel';
import { MainSkillData } from './MainSkillData';
import { ShengShSkillEvent } from './MainSkillEvents';
import { HUNT, toHunt } from './MainSkillPanel';
import { MainSkillUpPanel } from './MainSkillUpPanel';
import { PLACES } from './rules';
import type { ShengShSkillVo } from './tables';

const quiet = { touchEnabled: false };
/**
 * The middle of this square, at x 19 + 41 = 60 and y 41 in the cell, is also where the ring and
 * the flash are put. Moving or resizing the slot means adjusting both of them.
 */
const SLOT = { x: 19, y: 0, width: 82, height: 82 };
/** Top of a book's name, if its gain stands below it, and top of the text in an empty place. */
const NAME_TOP = { above: 85, alone: 97 };

const MainSkillPicSkin = skin(
  'MainSkillPicSkin',
  { width: 120, height: 134, touchChildren: false },
  image('bg', { source: '228_json.228_4', ...SLOT }),
  image('pic', { x: SLOT.x + 9, y: 9, width: 64, height: 64 }),
  image('addBtn', { source: 'kit_json.add', x: 38, y: 19 }),
  well({ x: 0, y: 84, width: 120, height: 50 }),
  label('nameLb', { look: 'count', size: 20, x: 6, width: 108, align: 'center', fit: true }),
  label('value', { look: 'gain', size: 18, x: 0, y: 107, width: 120, align: 'center', fit: true }),
  redDot('note', { x: 84, right: undefined, top: -4, ...quiet }),
);

/** Rings around books, by grade from 3. */
const rings = ['lanquan', 'ziquan', 'chengquan', 'hongquan'];
/** The name of the first place. Those of the next three places follow, and all beasts share these four. */
const FIRST_COMMON = 1004052 /* 攻击 */;
/**
 * The name of the fifth place of the first beast. The name of its sixth place follows, and then two names for each other
 * beast.
 */
const FIRST_OWN = 1004056 /* 技能加成 */;

/** A place for a book beside its beast. */
export class MainSkillPic extends skinned(ListRenderer<ShengShSkillVo | undefined>, MainSkillPicSkin) {
  protected override isPlace = true;
  place = 0;

  protected refresh(): void {
    const book = this.data;
    // An empty place has no book that could tell the beast, so the beast comes from the shared
    // state.
    const { beast } = MainSkillData.instance;
    this.pic.source = book && iconOf(book);
    this.addBtn.visible = !book;
    // Places 1 to 4 share their names among beasts, while 5 and 6 have a pair for each beast.
    // Place 6 of beast 2 gives 1004056 + 2 + 1 = 1004059, and place 3 of any beast gives 1004054.
    const placeName = getLanguage(
      this.place > 4 ? FIRST_OWN + 2 * (beast - 1) + this.place - 5 : FIRST_COMMON + this.place - 1,
    );
    this.nameLb.text = book?.name ?? placeName;
    tint(this.nameLb, book?.quality ?? 0);
    this.nameLb.y = book ? NAME_TOP.above : NAME_TOP.alone;
    const [key, value] = getOneAttributes(book?.effect);
    // The value is only read if there is a key, so an empty place or a book without an effect
    // shows no gain.
    this.value.text = key && `${placeName} ${AttributeDefinition.instance.getValue1(key, value!)}`;
    // Grade 5 gives index 2, 'chengquan'. Grades above 6 share the last ring, and a grade below 3
    // gives a negative index and so no ring.
    const ring = book && rings[Math.min(book.quality, 6) - 3];
    UIUtil.showMcFlash(this, ring ?? '', { name: 'ring', x: SLOT.x + 41, y: 41, index: 1 });
    this.note.visible = MainSkillData.instance.getCanSkill(beast, this.place);
  }
}

const PAPER_HEIGHT = 152;
/** Places around the beast, from the upper left over the bottom to the upper right. */
const spots = [
  [51, 410],
  [66, 550],
  [186, 650],
  [331, 650],
  [456, 550],
  [466, 410],
];

/**
 * The parts are named skill0 to skill5, but their places count from 1, so code that starts from a
 * place has to subtract 1. `spots` needs one entry for each of the six.
 */
const MainSkillSetPanelSkin = skin(
  'MainSkillSetPanelSkin',
  { ...SCREEN, touchThrough: true },
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 0, height: 1136 },
    each('skill', 6, (k) =>
      part<MainSkillPic, { place: number }>(MainSkillPic)({ x: spots[k][0], y: spots[k][1], place: k + 1 }),
    ),
  ),
  signButton('link', { ...HUNT, y: HUNT.y + 14 }),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    label('title', { look: 'onPaper', x: 18, y: 16, width: 290, fit: true }),
    // “每处一本，全队都受益”
    label('lb6', { look: 'noteOnPaper', x: 320, y: 19, width: 278, align: 'right', fit: true, textId: 1004019 }),
    button('takeOffBtn', { x: 18, y: 66, width: 240, kind: 'second', textId: 1004025 /* 一键卸下 */ }),
    button('wearBtn', { x: 318, y: 66, width: 280, textId: 1004026 /* 一键佩戴 */ }),
  ),
);

/** The tab with the books that the chosen beast reads. */
export class MainSkillSetPanel extends skinned(UIPanel, MainSkillSetPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(MainSkillData.instance, ['shsupdate', 'noteChange'], this.refresh);
    // Kept apart from the redraw, because the flash uses up a list of places and must not run on
    // every change of the books.
    this.watch(MainSkillData.instance, ['peidupdate'], this.flash);
    this.link.on(TAP, toHunt);
    this.takeOffBtn.on(TAP, () => this.wearAll(false));
    this.wearBtn.on(TAP, () => this.wearAll(true));
    for (const place of PLACES) {
      const cell = this[`skill${place - 1}`];
      // The cell's book is read at the time of the tap, so one listener serves the cell however
      // often its book changes.
      cell.on(TAP, () => {
        // Kind 2 tells the popup that the book is being read, which makes it offer to take the
        // book off or replace it.
        if (cell.data) MainSkillUpPanel.instance.show(cell.data, 2);
        else MainSkillChoosePanel.instance.show(place);
      });
    }
  }

  private refresh(): void {
    const beasts = MainSkillData.instance;
    const { beast } = beasts;
    this.title.text = getLanguage(1004024 /* {0}在读的兽书 */, beastName(beast));
    // Empty places are set too. Otherwise a cell would go on showing the book of the beast that
    // was chosen before.
    for (const place of PLACES) this[`skill${place - 1}`].data = beasts.getSkill(place, beast);
  }

  private flash(): void {
    // `splice(0)` empties the shared array in place while handing over its entries, so each newly
    // filled place flashes once and a later event doesn't repeat it.
    for (const place of MainSkillData.instance.location.splice(0)) {
      // The effect isn't given the cell, only a point, so the middle of the slot is converted from
      // the cell's coordinates to global ones.
      const { x, y } = this[`skill${place - 1}`].toGlobal({ x: SLOT.x + 41, y: 41 });
      EffectUtil.showEft('equip_mc_ll', x, y);
    }
  }

  /**
   * Serves both buttons: `bol` is true to wear books and false to take them off, and `pos` carries
   * the number of the chosen beast, not a place.
   */
  private wearAll(bol: boolean): void {
    const { beast: pos } = MainSkillData.instance;
    MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShSkillEvent({ bol, pos }));
  }
}
