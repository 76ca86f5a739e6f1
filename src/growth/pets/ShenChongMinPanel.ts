/*
 * Opens a dialog that compares a group's present level of inspiration with the next one. The
 * caller passes the level, show looks up that row and the one after it, and fill writes their
 * gains into two blocks of four lines. A block without a row is hidden, and the hint tells either
 * what the next level needs or that the last one is reached.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { filling, heading, paperInner, SCREEN } from '../../core/ui/style';
import { button, group, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { ShenChongGuWuDefinition } from './tables';

/**
 * Shared by both blocks, so that the lines of the present and the next level stand at equal
 * heights.
 */
const BLOCK_PLACE = { y: 92, width: 264, height: 214 };
const lines = { look: 'onPaper', x: 8, width: 248, align: 'center', fit: true } as const;

const ShenChongMinPanelSkin = skin(
  'ShenChongMinPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 430, textId: 1005727 /* 同伴鼓舞 */, close: 'cancelBtn' },
    label('hint', { look: 'noteOnPaper', y: 52, left: 24, right: 24, align: 'center', fit: true }),
    paperInner(
      'none',
      { x: 20, y: 134, width: 264, height: 164 },
      label('notLb', { look: 'noteOnPaper', ...filling(20), fit: false, textId: 1009805 /* 同组灵宠全部到齐… */ }),
    ),
    group(
      'present',
      BLOCK_PLACE,
      heading('presentTitle', { x: 0, y: 0, width: 264 }),
      paperInner({ x: 0, y: 42, width: 264, height: 164 }),
      each('now', 4, (k) => label({ ...lines, y: 54 + 36 * k })),
    ),
    group(
      'coming',
      { ...BLOCK_PLACE, x: 300 },
      heading('comingTitle', { x: 0, y: 0, width: 264 }),
      paperInner({ x: 0, y: 42, width: 264, height: 164 }),
      each('next', 4, (k) => label({ ...lines, look: 'gainOnPaper', y: 54 + 36 * k })),
    ),
    button('sureBtn', { centerX: 0, bottom: 28, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows the level of inspiration of a group, and what the next level needs. */
export class ShenChongMinPanel extends skinned(Dialog, ShenChongMinPanelSkin) {
  /**
   * Hands out one shared dialog, so show has to set every part that depends on the level.
   */
  static get instance(): ShenChongMinPanel {
    return single(ShenChongMinPanel);
  }

  protected override closeParts = ['sureBtn'];
  protected override lift = 60;

  /**
   * Takes the level itself, not a row. If the table has no row for it, as with a group that isn't
   * inspired yet, the note takes the place of the left block.
   */
  override show(step: number): void {
    super.show();
    const table = ShenChongGuWuDefinition.instance;
    const [now, next] = [table.find(step), table.find(step + 1)];
    // Either the flag in the row or the lack of a following row ends the series. The second test
    // also makes sure that next exists where the hint reads its level.
    const isLast = now?.max_level === 1 || !next;
    this.none.visible = !now;
    this.present.visible = !!now;
    this.coming.visible = !isLast;
    // Two blocks cover 20 to 564, whose middle is 292. A single block of 264 has the same middle
    // at x 160.
    this.present.x = isLast ? 160 : 20;
    this.presentTitle.text = getLanguage(1005721 /* 当前{0}级 */, step);
    this.comingTitle.text = getLanguage(1005722 /* 下一级 */, step + 1);
    this.hint.text = isLast ? getLanguage(1005724 /* 鼓舞已达… */) : getLanguage(1005723 /* 全组灵宠… */, next.level);
    fill([this.now0, this.now1, this.now2, this.now3], now?.inspire);
    fill([this.next0, this.next1, this.next2, this.next3], next?.inspire);
  }
}

/**
 * Goes through the labels rather than the gains, so lines without a gain are cleared and gains
 * beyond the fourth aren't shown. Values are hundredths of a percent: 250 reads as +2.5%.
 */
function fill(labels: Label[], inspire: string | undefined): void {
  const gains = getAttributesArray(inspire);
  for (const [k, line] of labels.entries()) {
    const [key, value] = gains[k] ?? ['', 0];
    line.text = key && `${AttributeDefinition.instance.getName(key)}+${value / 100}%`;
  }
}
