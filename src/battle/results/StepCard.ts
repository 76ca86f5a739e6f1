import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import type { Way } from '../../core/ui/places';
import { paperInner } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { useOf } from '../../widgets/bestStep';
import { frameOf } from '../../widgets/goods/itemCells';

const picture = { x: 14, y: 9, width: 66, height: 66, touchEnabled: false };
const line = { x: 96, width: 296, fit: true, touchEnabled: false };

const StepCardSkin = skin(
  'StepCardSkin',
  { width: 584, height: 84, touchThrough: true },
  paperInner({ x: 0, width: 584, height: 84 }),
  image('frame', picture),
  image('pic', picture),
  label('says', { look: 'onPaper', size: 26, y: 9, ...line }),
  label('gain', { look: 'gainOnPaper', size: 24, y: 43, ...line }),
  button('goBtn', { kind: 'claim', x: 408, y: 10, width: 164 }),
);

/** The one step that helps most now, with a way to it. */
class StepCard extends skinned(View, StepCardSkin) {
  goes?: (way: Way) => void;
  private way: Way = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.goBtn.on(TAP, () => this.goes?.(this.way));
  }

  /** `missing` is the power that the player's team lacked. */
  show(step: GrowthStep | undefined, missing = 0): void {
    this.visible = !!step;
    if (!step) return;
    const { says, pic, quality, way, gain = 0, use, effect, does = 1000167 /* 前往 */ } = step;
    this.way = way;
    this.frame.source = quality ? frameOf(quality) : undefined;
    this.pic.source = pic;
    this.says.text = says;
    this.goBtn.text = getLanguage(does);
    // Only a step that shows nothing but its gain can also say that the gain is enough.
    const closes = missing > 0 && gain >= missing && !use && !effect;
    this.gain.text = closes ? getLanguage(1012453 /* {0}，这就够了 */, useOf(step)) : useOf(step);
  }
}
export const stepCard = part(StepCard);
