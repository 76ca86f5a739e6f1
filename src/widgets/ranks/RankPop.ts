import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, rowList, SCREEN } from '../../core/ui/style';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { quietPage } from '../QuietPage';
import { ownRank, type Ranked, RankRow } from './RankRow';

class Row extends RankRow<Ranked> {
  protected ranked = (row: Ranked): Ranked => row;
}

const NOBODY = 1003530 /* 虚位以待 */;

const RankPopSkin = skin(
  'RankPopSkin',
  SCREEN,
  popup(
    'panel',
    { height: 844, title: 'title', size: 'large', close: 'btn' },
    rowList('bar', 'list', { y: 60, height: 656, itemRenderer: () => Row, layout: column({ vgap: 6 }) }),
    quietPage('quiet', { top: 44, bottom: 110, visible: false }),
    ownRank('own', { left: PADDING, right: PADDING, bottom: 20 }),
  ),
);

/**
 * A popup with a ranking: `RankPop.instance.show(title, others, own)`. The window calls it again when the server has
 * answered.
 */
export class RankPop extends skinned(Dialog, RankPopSkin) {
  static get instance(): RankPop {
    return single(RankPop);
  }

  protected override lift = 60;

  override show(title: string, ranked: Ranked[], ownRow: Ranked): void {
    super.show();
    this.title.text = title;
    this.list.dataProvider = ranked;
    this.quiet.show(ranked.length ? undefined : { title: NOBODY });
    this.own.show(ownRow);
  }
}
