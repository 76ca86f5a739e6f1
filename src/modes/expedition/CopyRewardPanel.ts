/*
 * Shows what each stage of the selected expedition chapter pays. The dialog is a single shared
 * instance, so show fills in the titles and rows anew each time. The chapter comes from
 * ChapterRender.SELECT_IDX, which must be set before the dialog opens. The table supplies the
 * rewards as strings, and each row parses its own.
 */
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, PADDING, rowList, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { ChapterRender } from './ChapterRender';
import { CopyGloryDefinition } from './tables';

/**
 * Used as the skin's size, and the positions of the label and the reward list are chosen to fit in
 * it.
 */
const ROW = { width: 552, height: 102 };

const CopyRewardRenderSkin = skin(
  'CopyRewardRenderSkin',
  ROW,
  card({}),
  label('rankLb', { look: 'onPaper', x: 14, y: 34, width: 86, fit: true }),
  list('list', {
    x: 106,
    y: 10,
    scaleX: 0.9,
    scaleY: 0.9,
    itemRenderer: () => BossRWRender,
    layout: row({ hgap: 8 }),
  }),
);

/** The reward of a stage. */
export class CopyRewardRender extends skinned(ListRenderer<{ idx: number; reward: string }>, CopyRewardRenderSkin) {
  protected refresh(): void {
    // The index counts within the chapter, from 1, so it needs no remainder as stage ids do.
    this.rankLb.text = getLanguage(1001604 /* 第{0}关 */, this.data.idx);
    this.list.dataProvider = getRewards(this.data.reward);
  }
}

const CopyRewardPanelSkin = skin(
  'CopyRewardPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 780, title: 'title', close: 'btn' },
    label('chapterTitle', { look: 'headingOnPaper', y: 46, left: PADDING, right: PADDING, align: 'center' }),
    // “每次远征，走过的每一关都有奖励”
    label('note', { look: 'noteOnPaper', y: 86, left: PADDING, right: PADDING, align: 'center', textId: 1002025 }),
    rowList('bar', 'list', { y: 120, height: 546, itemRenderer: () => CopyRewardRender }),
    button('btn0', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows the rewards of all stages in a chapter. */
export class CopyRewardPanel extends skinned(Dialog, CopyRewardPanelSkin) {
  static get instance(): CopyRewardPanel {
    return single(CopyRewardPanel);
  }

  protected override closeParts = ['btn0'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    // One listener on the outer list covers the reward cells in all the rows.
    this.list.on(TAP, showTappedItem);
  }

  override show(): void {
    super.show();
    const table = CopyGloryDefinition.instance;
    const chapter = ChapterRender.SELECT_IDX;
    this.title.text = getLanguage(1001809 /* 首领奖励 */);
    // A chapter that isn't in the table leaves the title undefined, and its list of rewards is
    // then empty.
    this.chapterTitle.text = table.chapterList.find(({ idx }) => idx === chapter)?.txt;
    // The instance is reused, so without this a chapter would open at the place where the last one
    // was scrolled to.
    this.bar.scrollV = 0;
    this.list.dataProvider = table.getChapterRewards(chapter);
  }
}
