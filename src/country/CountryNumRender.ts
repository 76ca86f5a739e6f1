/*
 * Draws one selectable duration of a job as a card: the hours from the offer, the extra efficiency
 * that belongs to its position, and a frame that depends on whether the card is chosen.
 */
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { card, cards } from '../core/ui/style';
import { image, label, row } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import type { CountryWorkVo } from './tables';

export const SPANS = { x: 16, y: 414, layout: row({ hgap: 8 }) };

const CountryNumRenderSkin = skin(
  'CountryNumRenderSkin',
  { width: 178, height: 112, touchChildren: false },
  card('ground'),
  image({ source: 'kit_json.hourglass', x: 14, y: 18, width: 40, height: 40 }),
  label('nameLb', { look: 'onPaper', x: 58, y: 24, width: 112, fit: true }),
  label('extra', { look: 'gainOnPaper', size: 20, x: 6, y: 70, width: 166, align: 'center', fit: true }),
);

/** Extra pay of the two shorter jobs, in percent. */
const EXTRA = [10, 5];

/** A choice of how long a job takes. */
export class CountryNumRender extends skinned(
  ListRenderer<{ offer: CountryWorkVo; idx: number; isChosen: boolean }>,
  CountryNumRenderSkin,
) {
  /**
   * The bonus depends on idx, not on the hours: position 0 shows 10, position 1 shows 5, and from
   * position 2 on EXTRA[idx] is undefined, so the line stays empty.
   */
  protected refresh(): void {
    const { offer, idx, isChosen } = this.data;
    this.nameLb.text = getLanguage(1006424 /* {0}小时 */, offer.hours);
    this.extra.text = EXTRA[idx] ? getLanguage(1006472 /* 效率+{0}% */, EXTRA[idx]) : '';
    this.ground.source = isChosen ? cards.chosen : cards.open;
  }
}
