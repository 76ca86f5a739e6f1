/*
 * Shows the damage of both sides in two columns that scroll together. `show` gives every row the
 * same maximum, so bars can be compared across the columns as well as within one. The view doesn't
 * hide itself on a tap of its button: it calls `closes`, which its owner has to set.
 */
import { cover } from '../../core/ui/popup';
import { paper, ribbonTitle } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, label, list, scroller } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { part, skin, skinned, View } from '../../engine/skin';
import type { HurtTotal } from '../WarData';
import { WarResultRender } from './WarResultRender';

const WarStatisticsSkin = skin(
  'WarStatisticsSkin',
  { left: 0, right: 0, top: 0, bottom: 0 },
  cover('shade'),
  paper(
    { width: 624, height: 800, centerY: -40 },
    ribbonTitle('titleLb', { textId: 1006531 /* 伤害 */ }),
    label('lb0', { look: 'gainOnPaper', x: 24, y: 50, width: 280, align: 'center', textId: 1001601 /* 我方 */ }),
    label('lb1', { look: 'warningOnPaper', x: 320, y: 50, width: 280, align: 'center', textId: 1001602 /* 敌方 */ }),
    scroller(
      'rowsBar',
      { x: 16, y: 86, width: 592, height: 700, horizontal: false },
      group(
        'rows',
        {},
        list('ownRows', { itemRenderer: () => WarResultRender, layout: column({ vgap: 2 }) }),
        list('foeRows', { x: 300, itemRenderer: () => WarResultRender, layout: column({ vgap: 2 }) }),
      ),
    ),
  ),
  button('closeBtn', { centerX: 0, centerY: 414, width: 166, height: 72, textId: 1000002 /* 确定 */ }),
);

/** The damage of each fighter, measured against the largest. */
class WarStatistics extends skinned(View, WarStatisticsSkin) {
  /** Called when the player closes the statistics. */
  closes?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeBtn.on(TAP, () => this.closes?.());
  }

  show(fighters: HurtTotal[]): void {
    // The 0 covers an empty list, for which `Math.max` would otherwise return -Infinity.
    const most = Math.max(0, ...fighters.map(({ hurt }) => hurt));
    // Each row is a copy, so `most` isn't written into the caller's fighters.
    const rows = fighters.map((fighter) => ({ ...fighter, most }));
    this.ownRows.dataProvider = rows.filter(({ camp }) => camp === 0);
    this.foeRows.dataProvider = rows.filter(({ camp }) => camp !== 0);
    // The view can be shown again, and would otherwise keep the place to which the player had
    // scrolled before.
    this.rowsBar.scrollV = 0;
    this.visible = true;
  }
}
export const warStatistics = part(WarStatistics);
