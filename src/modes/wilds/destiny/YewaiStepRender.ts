import { getRewards } from '../../../config/formats/rewards';
import { AutoUtil } from '../../../core/util/AutoUtil';
import { UIUtil } from '../../../core/util/UIUtil';
import { group, image, label } from '../../../engine/kit';
import { part, skin, skinned, View } from '../../../engine/skin';
import { LifeStarVo } from '../../../growth/lifeStars/tables';
import { UnitDefinition } from '../../../player/hero/tables';
import { type ItemRecord, iconOf } from '../../../widgets/goods/itemCells';
import { showFigure } from '../../../widgets/heroes/figure';
import { YewaiDestinyDefinition, YewaiDestinyVo } from '../tables';
import { Cells } from './rules';

const LAST_CELL = 100;
const STONE_PICTURES = 3;
/** Middle of the stone's upper face. */
const MIDDLE = { x: 84, y: 96 };

const YewaiStepRenderSkin = skin(
  'YewaiStepRenderSkin',
  { width: 168, height: 140, touchEnabled: false, touchChildren: false },
  image('trail', { source: '217_json.trail', y: -8, width: 174, height: 100 }),
  image('bg', { x: 0, y: 58, width: 168, height: 80 }),
  group('stand', { width: 168, height: 140 }),
  image('pic', { x: 52, y: 34, width: 64, height: 64 }),
  label('count', { look: 'count', size: 20, x: 34, y: 96, width: 100, align: 'center', fit: true }),
);

/** A cell of the destiny board: a stone with what is on it. */
export class YewaiStepRender extends skinned(View, YewaiStepRenderSkin) {
  /** Shows a cell. After the last one, the first ones follow. On the player's own cell, only the stone is visible. */
  setData(cell: number, isTaken: boolean): void {
    const row = isTaken ? new YewaiDestinyVo() : YewaiDestinyDefinition.instance.getVo(((cell - 1) % LAST_CELL) + 1);
    // The stones lie alternately in two columns.
    const isRight = cell % 2 === 0;
    this.trail.scaleX = isRight ? -1 : 1;
    this.trail.x = MIDDLE.x;
    this.bg.source = `217_json.stone${cell % STONE_PICTURES}`;
    const [item] = row.type === Cells.item ? (getRewards(row.item) as ItemRecord[]) : [];
    const star = item instanceof LifeStarVo ? `${item.pic}_1` : '';
    UIUtil.showMcFlash(this.stand, star, { x: MIDDLE.x, y: 66, scale: 0.7, name: 'star' });
    this.pic.source = item && !star ? iconOf(item) : undefined;
    this.count.text = item ? `x${AutoUtil.getNumberStr(item.num)}` : '';
    // Guards, merchants and the keepers of boxes.
    const keeper = row.type > Cells.item ? UnitDefinition.instance.getMonsterModel(Number(row.pic)) : undefined;
    showFigure(this.stand, keeper, { ...MIDDLE, room: 130, scale: 0.8 });
  }
}
export const step = part(YewaiStepRender);
