/*
 * Draws one cell of the list of hunting grounds. The ground's map_id leads to its gate, the gate
 * decides between the locked and the open look, and YewaiData.anNiu marks the selected ground.
 * Nothing is kept between calls, so each refresh() sets all four parts again.
 */
import { FunDefinition } from '../../../config/tables/FunDefinition';
import { isOpen } from '../../../core/feature';
import { getLanguage } from '../../../core/text/LanguageManager';
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { image, label } from '../../../engine/kit';
import { skin, skinned } from '../../../engine/skin';
import type { YewaiShLVo } from '../tables';
import { YewaiData } from '../YewaiData';
import { GROUND } from './rules';

const YewaiShLPicSkin = skin(
  'YewaiShLPicSkin',
  { width: 98, height: 98, touchChildren: false },
  image('pic', { x: 3, y: 0, width: 92, height: 72 }),
  image('lock', { source: 'kit_json.lock', x: 34, y: 18, width: 30, height: 36 }),
  label('lv', { look: 'count', size: 18, x: 0, y: 74, width: 98, align: 'center', fit: true }),
  image('select', { source: 'kit_json.selected', x: -2, y: -4, width: 102, height: 80 }),
);

/** A hunting ground in the list. */
export class YewaiShLPic extends skinned(ListRenderer<YewaiShLVo>, YewaiShLPicSkin) {
  protected refresh(): void {
    const { map_id, name } = this.data;
    const gate = GROUND + map_id;
    const isLocked = !isOpen(gate);
    // The second piece of the condition, cut at "_", is the number to show: "1_30" gives "30".
    // Without a condition or a second piece, need is empty and a locked ground shows its name.
    const [, need = ''] = FunDefinition.instance.getVo(gate).condition?.split('_') ?? [];
    this.pic.source = `217_json.${isLocked ? 'off' : 'hunt'}${map_id}`;
    this.lock.visible = isLocked;
    this.lv.text = isLocked && need ? getLanguage(1002846 /* {0}关 */, Number(need)) : name;
    this.select.visible = map_id === YewaiData.instance.anNiu;
  }
}
