import { EffectUtil } from '../../core/anim/EffectUtil';
import { filling, stageName, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { group, image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import { tint } from '../../widgets/goods/itemCells';
import type { BaoWuVo } from './tables';

const quiet = { touchEnabled: false };
/** The grade whose hall is shown for an empty slot. */
const EMPTY_HALL = 5;
const RELIC_SCALE = 0.8;
/** The hall is large enough to reach the header, wherever the treasure floats. */
const HALL_SIZE = { width: 717, height: 874 };

const RelicStandSkin = skin(
  'RelicStandSkin',
  { width: 640, touchThrough: true },
  group(
    'hall',
    { left: 0, right: 0, centerY: 0, height: 0 },
    image('bg', { centerX: 0, centerY: 0, ...HALL_SIZE, ...quiet }),
    group('relic', { x: 320, y: 44, ...quiet }),
  ),
  stageName('nameLb', { ground: 'nameGround', top: 2 }),
  well('level', { top: 44, width: 170, height: 34, ...quiet }, label('levelLb', { look: 'value', ...filling(12) })),
);

/** A treasure that floats in the hall of its grade: `relicStand('stand', { top: 0, bottom: 180 })`. */
class RelicStand extends skinned(View, RelicStandSkin) {
  private shown = 0;

  /** `level` is the level as a text, if the treasure has one. Without a treasure, the hall is empty. */
  show(treasure: BaoWuVo | undefined, level = ''): void {
    const { baowuId = 0, name, quality = EMPTY_HALL, pic = '' } = treasure ?? {};
    this.bg.source = `203_bg${quality}_jpg`;
    this.nameGround.visible = !!treasure;
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.levelLb.text = level;
    this.level.visible = !!level;
    UIUtil.showMc(this.relic, pic, { name: 'clip', scale: RELIC_SCALE });
    if (this.shown === baowuId) return;
    this.shown = baowuId;
    stopTweens(this.relic);
    assign(this.relic, { scaleX: 0.6, scaleY: 0.6 });
    tween(this.relic).to({ scaleX: 1, scaleY: 1 }, 300, ease.backOut);
  }

  /** Shows that the treasure has grown. */
  shine(): void {
    const { x, y } = this.relic.toGlobal({ x: 0, y: 0 });
    EffectUtil.showEft('equipup_mc1', x, y);
  }
}
export const relicStand = part(RelicStand);
