/*
 * Shows the books in the bag as a grid of four columns, with their number against the room there
 * is. The list gets its data afresh from `MainSkillData` whenever `noteChange` moves, so the panel
 * keeps no copy of its own. Tapping a book opens `MainSkillUpPanel` for it.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, grid, PADDING, page, SCREEN, scrollList, share } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { frameOf, iconOf, tint } from '../../widgets/goods/itemCells';
import { quietPage } from '../../widgets/QuietPage';
import { MainSkillData } from './MainSkillData';
import { MainSkillUpPanel } from './MainSkillUpPanel';
import type { ShengShSkillVo } from './tables';

const { width } = share(4);
/**
 * Centred in the cell: the space left beside the 90 wide picture is split evenly. The frame and
 * the icon share this box, so they lie exactly on each other.
 */
const PICTURE = { x: (width - 90) / 2, y: 14, width: 90, height: 90 };

const MainSkillPic1Skin = skin(
  'MainSkillPic1Skin',
  { width, height: 148, touchChildren: false },
  card({}),
  image('bg', PICTURE),
  image('pic', PICTURE),
  label('nameLb', { look: 'noteOnPaper', x: 4, y: 112, width: width - 8, align: 'center', fit: true }),
);
/** A book that no beast reads. */
class MainSkillPic1 extends skinned(ListRenderer<ShengShSkillVo>, MainSkillPic1Skin) {
  protected refresh(): void {
    const { name, quality } = this.data;
    this.bg.source = frameOf(quality);
    this.pic.source = iconOf(this.data);
    this.nameLb.text = name;
    tint(this.nameLb, quality);
  }
}

/**
 * Used for the display only; nothing in this panel stops the player at this number.
 */
const MOST_BOOKS = 200;

const MainSkillBagPanelSkin = skin(
  'MainSkillBagPanelSkin',
  SCREEN,
  page(
    {},
    label('count0', { look: 'noteOnPaper', x: 380, y: 20, width: 110, align: 'right', textId: 1001501 /* 容量： */ }),
    label('room', { look: 'onPaper', x: 494, y: 18, width: 106, fit: true }),
    scrollList('bar', 'list', {
      x: PADDING,
      top: 56,
      bottom: 20,
      width: 616 - 2 * PADDING,
      layout: grid(4),
      itemRenderer: () => MainSkillPic1,
    }),
    quietPage('quiet', { top: 46 }),
  ),
);

/** The tab with all books that no beast reads. */
export class MainSkillBagPanel extends skinned(UIPanel, MainSkillBagPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.display(MainSkillData.instance, ['noteChange'], this.refresh);
    // One listener serves all cells. A tap between them finds no cell, so `book` is undefined and
    // nothing opens.
    this.list.on(TAP, ({ target }: Touch) => {
      const book = closest(target, MainSkillPic1)?.data;
      if (book) MainSkillUpPanel.instance.show(book, 3);
    });
  }

  private refresh(): void {
    // The same array feeds the list, the count and the hint, so the three can't disagree.
    const books = MainSkillData.instance.getBagSkill();
    this.list.dataProvider = books;
    this.room.text = `${books.length}/${MOST_BOOKS}`;
    // An empty bag shows a hint in place of the list; `undefined` takes it away again.
    this.quiet.show(books.length ? undefined : { title: 1009808 /* 一本闲着的兽书也… */ });
  }
}
