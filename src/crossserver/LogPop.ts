import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { heading, PADDING, paperInner, SCREEN } from '../core/ui/style';
import { TAP } from '../engine/component';
import { button, richLabel, scroller } from '../engine/kit';
import { skin, skinned } from '../engine/skin';

/** Pixels: the space around the lines, and the least and the most height of the paper. */
const AROUND = 144;
const LEAST_HEIGHT = 220;
const MOST_HEIGHT = 760;
const BUTTON_HEIGHT = 64;

const LogPopSkin = skin(
  'LogPopSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, textId: 1007418 /* 战报 */, close: 'btn0' },
    heading({ y: 46, width: 360, textId: 1007419 /* 近期战况 */ }),
    paperInner(
      'paper',
      { top: 88, bottom: 24 },
      scroller(
        'bar',
        { left: PADDING, right: PADDING, top: PADDING, bottom: PADDING, horizontal: false },
        richLabel('txt', { look: 'noteOnPaper', width: 616 - 4 * PADDING, lineSpacing: 12 }),
      ),
    ),
    button('btn1', { bottom: 24, centerX: 0, width: 220, height: BUTTON_HEIGHT, textId: 1007420 /* 知道了 */ }),
  ),
);

/** Base of popups with a feature's own log. `tell` takes the lines as markup, the newest first. */
export abstract class LogPop extends skinned(Dialog, LogPopSkin) {
  /** Whether a button below the lines closes the popup, too. */
  protected hasButton = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn1.visible = this.hasButton;
    this.btn1.on(TAP, () => this.hide());
  }

  protected tell(lines: readonly string[]): void {
    const room = this.hasButton ? BUTTON_HEIGHT + 12 : 0;
    this.paper.pin({ bottom: 24 + room });
    this.txt.markup = lines.join('\n');
    this.panel.height = Math.min(Math.max(this.txt.textHeight + AROUND, LEAST_HEIGHT) + room, MOST_HEIGHT);
    this.bar.scrollV = 0;
  }
}
