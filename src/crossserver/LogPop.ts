import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { PADDING, paperInner, SCREEN } from '../core/ui/style';
import { richLabel, scroller } from '../engine/kit';
import { skin, skinned } from '../engine/skin';

/** Pixels: the space around the lines, and the least and the most height of the paper. */
const AROUND = 112;
const LEAST_HEIGHT = 220;
const MOST_HEIGHT = 760;

const LogPopSkin = skin(
  'LogPopSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, textId: 1007418 /* 战报 */, close: 'btn0' },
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

/** Base of popups with a feature's own log. `tell` takes the lines as markup, the newest first. */
export abstract class LogPop extends skinned(Dialog, LogPopSkin) {
  protected tell(lines: readonly string[]): void {
    this.txt.markup = lines.join('\n');
    this.panel.height = Math.min(Math.max(this.txt.textHeight + AROUND, LEAST_HEIGHT), MOST_HEIGHT);
    this.bar.scrollV = 0;
  }
}
