/*
 * Lets the player gather books in a fixed number of places and break them together. The selection
 * lives in `MainSkillData.breakList`, not in the panel: the picker and the places both change it
 * through `chooseToBreak`, and the panel draws itself again on `lianlupdate`. The button sends the
 * ids to the forge, whose answer arrives through `LianLuData`. Places, preview and button are all
 * derived from that one list.
 */
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, fading, footPrint, PADDING, page, paperInner, SCREEN, share } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { footPicture } from '../../engine/footPicture';
import { button, checkBox, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ManyPicker, manyPicker, TickRow } from '../../widgets/bags/ManyPicker';
import { PICKER_ROW } from '../../widgets/bags/Picker';
import { strip } from '../../widgets/blocks';
import { iconOf, NamedAward, tint } from '../../widgets/goods/itemCells';
import { LianLuData } from '../forge/LianLuData';
import { LianLuEvent } from '../forge/LianLuEvents';
import { getLianLushuju } from '../forge/ReturnsData';
import { bookRow, showBook } from './MainSkillChoosePanel';
import { MainSkillData, MOST_BROKEN } from './MainSkillData';
import type { ShengShSkillVo } from './tables';

const BookTickSkin = skin('BookTickSkin', PICKER_ROW, bookRow, checkBox('box', { x: 476, y: 36 }));

class BookTick extends skinned(TickRow<ShengShSkillVo>, BookTickSkin) {
  /**
   * The base class draws its part of the row first; this adds the details of the book.
   */
  protected override refresh(): void {
    super.refresh();
    showBook(this, this.data);
  }
}

/** Lets the player choose which books to break. */
class MainSkillChoosePanel1 extends skinned(
  ManyPicker<ShengShSkillVo>,
  skin(
    'MainSkillChoosePanel1Skin',
    SCREEN,
    manyPicker(() => BookTick, 1004028 /* 选择要分解的兽书 */, 1004029 /* 选满十二本 */, 1004030 /* 确定 */),
  ),
) {
  static get instance(): MainSkillChoosePanel1 {
    return single(MainSkillChoosePanel1);
  }
  /**
   * As many as there are places in the tab, so a choice from the picker always fits.
   */
  protected limit = MOST_BROKEN;

  /**
   * Filled anew each time it opens, with the books already chosen handed over, so that the player
   * goes on from the present selection.
   */
  override show(): void {
    super.show();
    const beasts = MainSkillData.instance;
    this.fill(beasts.getBagList(), beasts.breakList);
  }

  /**
   * The chosen books replace the whole selection and aren't added to it.
   */
  protected settle(chosen: ShengShSkillVo[]): void {
    MainSkillData.instance.chooseToBreak(chosen);
  }
}

/**
 * A quarter of the page wide, with the height used below for the distance between rows and for
 * where the background picture begins.
 */
const CELL = { width: share(4).width, height: 148 };
const PICTURE = { x: 26, y: 14, width: 82, height: 82 };

const MainSkillPic3Skin = skin(
  'MainSkillPic3Skin',
  { ...CELL, touchChildren: false },
  card({}),
  image('slot', { source: 'kit_json.slot', ...PICTURE }),
  image('pic', PICTURE),
  image('addBtn', { source: 'kit_json.add', x: 45, y: 33, alpha: 0.6 }),
  label('nameLb', { look: 'noteOnPaper', x: 4, y: 112, width: CELL.width - 8, align: 'center', fit: true }),
);
/** A place for a book to break. */
class MainSkillPic3 extends skinned(ListRenderer<ShengShSkillVo | undefined>, MainSkillPic3Skin) {
  protected override isPlace = true;

  /**
   * Must cope with a missing book, as places beyond the end of the selection get `undefined`: they
   * show the plus sign, no name and the tint of grade 0.
   */
  protected refresh(): void {
    const book = this.data;
    this.pic.source = book && iconOf(book);
    this.addBtn.visible = !book;
    this.nameLb.text = book?.name;
    tint(this.nameLb, book?.quality ?? 0);
  }
}

/**
 * Places run in rows of four: number 5 stands in column 1 of row 1, at y = 66 + 164 = 230. The
 * background picture starts at 66 + 3 * 164 = 558, below three such rows.
 */
const MainSkillBreakPanelSkin = skin(
  'MainSkillBreakPanelSkin',
  SCREEN,
  page(
    {},
    footPicture('print', {
      ...footPrint,
      haze: fading.veil,
      width: 592,
      top: 66 + 3 * (CELL.height + 16),
      bottom: 284,
    }),
    label('note', { look: 'onPaper', left: 24, right: 24, y: 22, align: 'center', textId: 1004027 /* 要分解的兽书 */ }),
    each('add', MOST_BROKEN, (k) =>
      part(MainSkillPic3)({ x: share(4, k % 4).x, y: 66 + (k >> 2) * (CELL.height + 16) }),
    ),
    paperInner(
      { bottom: 108, height: 172 },
      label('lb', { look: 'noteOnPaper', x: PADDING, y: 12, width: 200, textId: 1003203 /* 可以得到： */ }),
      label('countLb', { look: 'noteOnPaper', x: 380, y: 12, width: 96, align: 'right', textId: 1004047 /* 圣灵： */ }),
      label('count', { look: 'onPaper', x: 480, y: 10, width: 92, fit: true }),
      strip('bar', 'list', { x: 16, y: 44, width: 552, height: 120, itemRenderer: () => NamedAward }),
    ),
    button('btn', { centerX: 0, bottom: 24, width: 260, height: 68, textId: 1004017 /* 分解 */ }),
  ),
);

/** The tab where unused books are broken into food for beasts. */
export class MainSkillBreakPanel extends skinned(UIPanel, MainSkillBreakPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const beasts = MainSkillData.instance;
    this.watch(beasts, ['lianlupdate'], this.refresh);
    // When the forge reports a change, raising `noteChange` makes panels that follow it, such as
    // the one with all unused books, draw themselves again.
    this.watch(LianLuData.instance, ['fenJieupdate'], () => beasts.noteChange++);
    this.btn.on(TAP, () => {
      // Read at the moment of the tap, so the ids match the selection on show. With nothing
      // selected no event goes out.
      const resolvePids = beasts.breakList.map(({ id }) => id);
      if (resolvePids.length) {
        MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuEvent({ lianlutype: 'b_skill', resolvePids }));
      }
    });
    // Each listener keeps its own `k`, since `let` makes a new one for every round.
    for (let k = 0; k < MOST_BROKEN; k++) {
      this[`add${k}`].on(TAP, () => {
        // An empty place opens the picker, a full one gives its book back. With books A, B and C,
        // a tap on place 1 leaves A and C, and C moves up. `toSpliced` returns a new array, so the
        // present list changes only through `chooseToBreak`.
        if (!this[`add${k}`].data) MainSkillChoosePanel1.instance.show();
        else beasts.chooseToBreak(beasts.breakList.toSpliced(k, 1));
      });
    }
  }

  override show(): void {
    super.show();
    MainSkillData.instance.setBreakStars();
  }

  private refresh(): void {
    const beasts = MainSkillData.instance;
    // Goes through all places, not just the selected books, so that places emptied since the last
    // time are cleared too.
    for (let k = 0; k < MOST_BROKEN; k++) this[`add${k}`].data = beasts.breakList[k];
    // Previews what the selected books would return.
    this.list.dataProvider = getLianLushuju(beasts.getLianList());
    this.count.text = AutoUtil.getNumberStr(RoleData.instance.lord_points);
    this.btn.enabled = beasts.breakList.length > 0;
  }
}
