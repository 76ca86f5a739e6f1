import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, rowList, SCREEN } from '../../core/ui/style';
import { label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { quietPage } from '../QuietPage';
import { ownRank, type Ranked, RankRow, TEXT } from './RankRow';

class Row extends RankRow<Ranked> {
  protected ranked = (row: Ranked): Ranked => row;
}

const NOBODY = 1003530 /* 虚位以待 */;

/** Ids of texts above a ranking: what counts, and the heads of its columns. */
interface RankWords {
  note: number;
  place: number;
  name?: number;
  value?: number;
  /** Says that the player has no place. There is a usual text. */
  nobody?: number;
}
/** Top of the rows, and of the picture when there are none, without and with these texts. */
const ROWS_TOP = [60, 110];
const QUIET_TOP = [44, 102];

const RankPopSkin = skin(
  'RankPopSkin',
  SCREEN,
  popup(
    'panel',
    { height: 844, title: 'title', size: 'large', close: 'btn' },
    label('lb', { look: 'noteOnPaper', left: 24, right: 24, y: 50, align: 'center', fit: true }),
    label('lb0', { look: 'onPaper', x: 28, y: 78, width: 120, fit: true }),
    label('lb2', { look: 'onPaper', x: PADDING + TEXT[0], y: 78, width: 300, fit: true }),
    label('lb1', { look: 'onPaper', right: 32, y: 78, width: 160, align: 'right', fit: true }),
    rowList('bar', 'list', { top: ROWS_TOP[0], bottom: 128, itemRenderer: () => Row, layout: column({ vgap: 6 }) }),
    quietPage('quiet', { top: QUIET_TOP[0], bottom: 110, visible: false }),
    ownRank('own', { left: PADDING, right: PADDING, bottom: 20 }),
    label('noRank', { look: 'headingOnPaper', left: 24, right: 24, bottom: 46, align: 'center' }),
  ),
);

/**
 * A popup with a ranking: `RankPop.instance.show(title, others, own)`. The window calls it again when the server has
 * answered. Without an own row, it only says that the player has no place.
 */
export class RankPop extends skinned(Dialog, RankPopSkin) {
  static get instance(): RankPop {
    return single(RankPop);
  }

  protected override lift = 60;

  override show(title: string, ranked: Ranked[], ownRow?: Ranked, words?: RankWords): void {
    super.show();
    this.title.text = title;
    this.lb.text = words && getLanguage(words.note);
    this.lb0.text = words && getLanguage(words.place);
    this.lb1.text = words?.value && getLanguage(words.value);
    this.lb2.text = words?.name && getLanguage(words.name);
    this.bar.pin({ top: ROWS_TOP[Number(!!words)] });
    this.quiet.pin({ top: QUIET_TOP[Number(!!words)] });
    this.list.dataProvider = ranked;
    this.quiet.show(ranked.length ? undefined : { title: NOBODY });
    this.own.visible = !!ownRow;
    this.noRank.text = ownRow ? '' : getLanguage(words?.nobody ?? 1003525 /* 未上榜 */);
    if (ownRow) this.own.show(ownRow);
  }
}
