/*
 * Draws one tab in the expedition's row of chapters. Which tab is lit depends on a static number
 * that all tabs share, so whoever changes it must refresh the list afterwards.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { filling } from '../../core/ui/style';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { CopyData } from './CopyData';

export const CHAPTER = { width: 112, height: 56, gap: 4 };

const ChapterRenderSkin = skin(
  'ChapterRenderSkin',
  { width: CHAPTER.width, height: CHAPTER.height, touchChildren: false },
  image('btn', { width: CHAPTER.width, height: CHAPTER.height }),
  label('txt', { ...filling(6, 4) }),
);

export class ChapterRender extends skinned(ListRenderer<{ idx: number; txt: string }>, ChapterRenderSkin) {
  /** Number of the chapter that the panel shows. */
  static SELECT_IDX = 1;

  protected refresh(): void {
    const { idx, txt } = this.data;
    const isShown = idx === ChapterRender.SELECT_IDX;
    this.btn.source = isShown ? 'kit_json.tabOn' : 'kit_json.tab';
    this.txt.text = txt;
    this.txt.look = isShown ? 'onPaper' : 'body';
    // Chapters that the player has not reached yet are faded. With `chapter` at 3, this starts at
    // tab 4.
    this.alpha = idx > CopyData.instance.chapter ? 0.6 : 1;
  }
}
