/*
 * Draws one row of the damage statistics: a fighter's picture, a bar and the damage as a number.
 * The skin fixes what all rows share, and `refresh` sets the rest from the row's data. Both sides
 * use the same skin, since `looks` moves the picture and the numbers to opposite edges.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { paperInner } from '../../core/ui/style';
import { group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { frameOf } from '../../widgets/goods/itemCells';
import type { HurtTotal } from '../WarData';

const BAR_WIDTH = 146;
/** Looks of the player's side, and of the other side. */
const looks = [
  { bar: '102_json.102_6', number: 0x005f68, left: 0, right: 96, align: 'left' },
  { bar: '102_json.102_5', number: 0x600000, left: 154, right: 0, align: 'right' },
] as const;

const face = { x: 8, y: 12, width: 74, height: 74 };

const WarResultRenderSkin = skin(
  'WarResultRenderSkin',
  { width: 292, height: 98, touchEnabled: false, touchChildren: false },
  paperInner({ x: 0, width: 292, height: 98 }),
  group(
    'content',
    { x: 24 },
    group('leftGrooup', {}, image('quality', face), image('pic', face)),
    group(
      'rightGrooup',
      {},
      image({ source: 'kit_json.track', x: -4, y: 22, width: BAR_WIDTH + 8, height: 22 }),
      image('bar', { y: 26, height: 14 }),
      label('hurt', { look: 'onPaper', y: 50, width: BAR_WIDTH, fit: true }),
    ),
  ),
);

/** A fighter's damage, compared with `most`, the highest one. Rows of the other side are mirrored. */
export class WarResultRender extends skinned(ListRenderer<HurtTotal & { most: number }>, WarResultRenderSkin) {
  protected refresh(): void {
    const { camp, pic, quality, hurt, most } = this.data;
    const look = looks[camp === 0 ? 0 : 1];
    this.leftGrooup.x = look.left;
    this.rightGrooup.x = look.right;
    this.quality.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    this.hurt.text = hurt;
    this.hurt.color = look.number;
    this.hurt.align = look.align;
    this.bar.source = look.bar;
    // The largest damage fills the whole width: 250 of 1000 gives 146 * 250 / 1000 = 36.5. If
    // nobody did damage, `most` is 0, and the check avoids dividing by it.
    this.bar.width = most ? Math.min(BAR_WIDTH, (BAR_WIDTH * hurt) / most) : 0;
    // The other side's bar ends at the right edge, so it needs the width set just before.
    this.bar.x = camp === 0 ? 0 : BAR_WIDTH - this.bar.width;
  }
}
