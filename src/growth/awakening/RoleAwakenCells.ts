import { ListRenderer } from '../../core/ui/ListRenderer';
import { UIUtil } from '../../core/util/UIUtil';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { RolePic } from '../../widgets/heroes/heroCells';
import { RoleAwakenData } from './RoleAwakenData';
import { STEPS_OF_LAYER } from './rules';
import { HeroAwakenDefinition } from './tables';

/** A hero of the strip. The red dot shows that the hero can awaken or soar. */
export class RoleAwakenPic extends RolePic {
  protected override hasNote(): boolean {
    return this.data.getAwaken() || this.data.getSoar();
  }
  protected override isChosen(): boolean {
    return this.data.id === RoleData.instance.selectPid;
  }
}

const LIGHT_MIDDLE = 48;

const RoleAwakenPic1Skin = skin(
  'RoleAwakenPic1Skin',
  { width: 96, height: 96, touchChildren: false },
  image('select', { source: 'kit_json.rays', x: -22, y: -22, width: 140, height: 140, visible: false }),
  image('pic', { x: 8, y: 8, width: 80, height: 80 }),
);

/** A layer on the ring around the hero. It is lit if the hero has reached it. */
export class RoleAwakenPic1 extends skinned(ListRenderer<[layer: number, hero: HeroVo]>, RoleAwakenPic1Skin) {
  protected refresh(): void {
    const [layer, { awakenLv, job }] = this.data;
    const isLit = Math.floor(awakenLv / STEPS_OF_LAYER) >= layer;
    const { pic } = HeroAwakenDefinition.instance.getVo(job, STEPS_OF_LAYER * layer);
    this.pic.source = pic && `${pic}${isLit ? '' : '_1'}_png`;
    UIUtil.showMcFlash(this, isLit ? 'jxtx' : '', { name: 'light', x: LIGHT_MIDDLE, y: LIGHT_MIDDLE, index: 0 });
    this.select.visible = layer === RoleAwakenData.instance.skillId;
  }
}
