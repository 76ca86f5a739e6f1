import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { PADDING, paperInner, SCREEN } from '../core/ui/style';
import { richLabel, scroller } from '../engine/kit';
import { skin, skinned } from '../engine/skin';

const NOTHING = 1007412 /* 暂无 */;
/** Heights of the paper: around its lines, with few of them, and with many. */
const AROUND = 112;
const LEAST_HEIGHT = 220;
const MOST_HEIGHT = 760;

const LogPopSkin = skin(
  'LogPopSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, title: 'title', close: 'btn0' },
    paperInner(
      { top: 56, bottom: 24 },
      scroller(
        'bar',
        { left: PADDING, right: PADDING, top: PADDING, bottom: PADDING, horizontal: false },
        richLabel('txt', { look: 'noteOnPaper', width: 616 - 4 * PADDING, lineSpacing: 12 }),
      ),
    ),
  ),
);

/** Base of logs that a feature keeps by itself: it gives them a title, and their lines as markup, the newest first. */
export abstract class LogPop extends skinned(Dialog, LogPopSkin) {
  protected tell(title: number, lines: readonly string[]): void {
    this.title.text = getLanguage(title);
    this.txt.align = lines.length ? 'left' : 'center';
    this.txt.markup = lines.join('\n') || getLanguage(NOTHING);
    this.panel.height = Math.min(Math.max(this.txt.textHeight + AROUND, LEAST_HEIGHT), MOST_HEIGHT);
    // What says that there is nothing stands in the middle.
    this.txt.y = lines.length ? 0 : (this.bar.height - this.txt.textHeight) / 2;
    this.bar.scrollV = 0;
  }
}
