import { tuned } from '../../../config/loading/ConfigDefinition';
import { Tuning } from '../../../config/tuning';
import { getLanguage } from '../../../core/text/LanguageManager';
import { well } from '../../../core/ui/style';
import { UIUtil } from '../../../core/util/UIUtil';
import { group, image, label } from '../../../engine/kit';
import { part, skin, skinned, View } from '../../../engine/skin';
import { UnitDefinition } from '../../../player/hero/tables';
import { showFigure } from '../../../widgets/heroes/figure';
import type { YewaiShLVo } from '../tables';
import { YewaiData } from '../YewaiData';

const KING = 3;
/** Pictures that mark rare beasts and kings. */
export const signs: Record<number, string> = { 2: 'xiyou', [KING]: 'wangshou' };
/** Most height of common beasts, rare ones and kings. */
const MOST_HEIGHTS = [110, 130, 180];
/** Scales for the beasts, so that two of a kind don't look the same. */
const SIZES = [1, 1.08, 1, 0.92, 1.06];
const FEET = { x: 100, y: 136 };
/** Place of the mark of a rare beast or king. It is beside the name, so that it never covers the beast's head. */
const SIGN = { x: 10, y: 162 };

const YewaiShLRenderSkin = skin(
  'YewaiShLRenderSkin',
  { width: 200, height: 216 },
  image('rays', { source: 'kit_json.rays', x: -40, y: -60, width: 280, height: 280, touchEnabled: false }),
  group('stand', { width: 200, height: 140, touchEnabled: false, touchChildren: false }),
  well(
    { x: 22, y: 146, width: 156, height: 32, touchEnabled: false },
    label('nameLb', { look: 'count', size: 20, left: 8, right: 8, top: 2, align: 'center', fit: true }),
  ),
  label('chanceLb', {
    look: 'count',
    size: 20,
    x: 10,
    y: 180,
    width: 180,
    align: 'center',
    fit: true,
    touchEnabled: false,
  }),
);

/** A beast in its place, with the chance to catch it. */
export class YewaiShLRender extends skinned(View, YewaiShLRenderSkin) {
  /** The beast that shows here. */
  beast?: YewaiShLVo;

  /** Shows a beast. `place` decides its scale and its direction. */
  show(beast: YewaiShLVo | undefined, place: number): void {
    this.beast = beast;
    this.visible = !!beast;
    if (!beast) return;
    const { beast_name, beast_type, pic, probability } = beast;
    const isKing = beast_type === KING;
    this.nameLb.text = beast_name;
    const chance = probability / 100 + YewaiData.instance.baitNum * tuned(Tuning.huntBait);
    this.chanceLb.text = getLanguage(1002843 /* 捕获率{0}% */, Math.min(100, chance));
    const model = UnitDefinition.instance.getMonsterModel(Number(pic));
    this.rays.visible = isKing;
    showFigure(this.stand, model, {
      ...FEET,
      room: MOST_HEIGHTS[beast_type - 1] * SIZES[place % SIZES.length],
      looksRight: place % 2 === 0,
    });
    UIUtil.showMc(this, signs[beast_type] ?? '', { ...SIGN, name: 'sign' });
  }
}
export const beastSpot = part(YewaiShLRender);
