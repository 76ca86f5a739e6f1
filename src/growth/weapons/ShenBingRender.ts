/*
 * Draws one cell of a list of weapons: a skin of fixed parts, and a renderer that fills them from
 * the row in `data`. `refresh` sets all that depends on the row and ends with `show` and `show1`,
 * which are public, so the mark and the red dot can also be updated without a full redraw. Both
 * the choice and the red dot come from the shared `ShenBingData`, not from the cell.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { redDot } from '../../core/ui/style';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { frameOf, ownGlow, showGlow } from '../../widgets/goods/itemCells';
import { ShenBingData } from './ShenBingData';
import type { ShenBingVo } from './tables';

const FRAME = { x: 4, y: 4, width: 90, height: 90 };

const ShenBingRenderSkin = skin(
  'ShenBingRenderSkin',
  { width: 98, height: 98 },
  image('frame', FRAME),
  image('picture', FRAME),
  image('starPic', { source: 'kit_json.star', x: 7, y: 7, width: 19, height: 19 }),
  label('star', { look: 'count', size: 18, x: 27, y: 6 }),
  label('count', { look: 'count', size: 18, x: 8, y: 69, width: 82, align: 'center', fit: true }),
  image('refined', { source: '219_json.refined', x: 6, y: 66, width: 28, height: 28 }),
  label('lv', { look: 'count', size: 18, x: 6, y: 69, width: 28, align: 'center', fit: true }),
  label('refinedLb', { look: 'count', color: '#8ee04a', x: 36, y: 66, width: 54, align: 'right', fit: true }),
  redDot('dot', { right: 0, top: 0 }),
  image('chosen', { source: 'kit_json.selected', x: -2, y: -2, visible: false, touchEnabled: false }),
);

/** A weapon of the strip, with its levels. If it isn't awake, the cell tells where to find its seal. */
export class ShenBingRender extends skinned(ListRenderer<ShenBingVo>, ShenBingRenderSkin) {
  constructor() {
    super();
    this.touchChildren = false;
  }

  /**
   * Each part gets a value whether the weapon is awake or not, so nothing of a former weapon stays
   * behind when the cell is given another row.
   */
  protected refresh(): void {
    const { id, quality, pic, activeSet, getintro, enhanceInfo, refiningInfo, starLv } = this.data;
    const isAwake = !!activeSet;
    this.frame.source = frameOf(quality);
    this.picture.source = `${pic}_png`;
    this.picture.alpha = isAwake ? 1 : 0.45;
    this.starPic.visible = this.refined.visible = isAwake;
    this.star.text = isAwake ? starLv : '';
    this.lv.text = isAwake ? refiningInfo : '';
    this.refinedLb.text = isAwake ? `+${enhanceInfo}` : '';
    this.count.text = isAwake ? '' : getintro;
    // The glow is centred at 49, 49, half of the cell's 98 by 98. Spreading `ownGlow` into a new
    // object leaves the shared settings unchanged.
    showGlow(this, { ...ownGlow, x: 49, y: 49 }, quality);
    this.show(id === ShenBingData.instance.shenQiDeId);
    this.show1(this.data);
  }

  /** Marks the weapon that the window shows. */
  show(chosen: boolean): void {
    this.chosen.visible = chosen;
  }
  /** Updates the red dot. */
  show1(weapon: ShenBingVo): void {
    this.dot.visible = ShenBingData.instance.hasNote(weapon);
  }
}
