/*
 * One shared view slides the picture of a skill's name in from the left for camp 0 and otherwise
 * from the right, lets it stand at x 67 and leaves the stage by itself after 850 ms.
 */
import { image } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import type { SkillShow } from '../WarData';

const WarMainSkillNameSkin = skin(
  'WarMainSkillNameSkin',
  { touchEnabled: false, touchChildren: false },
  image({ source: 'fitSkillbg_png' }),
  image('nameLb', { x: 60, y: 9 }),
);

/** The name of what a lord casts; it rushes in from the side of that lord. */
export class WarMainSkillName extends skinned(View, WarMainSkillNameSkin) {
  static get instance(): WarMainSkillName {
    return single(WarMainSkillName);
  }

  show({ hit_eff, camp }: SkillShow): void {
    this.nameLb.source = `${hit_eff}_1_png`;
    // A chain still running from an earlier cast would remove the new name too early.
    stopTweens(this);
    Stage.instance.addChild(this);
    this.position.set(camp === 0 ? -460 : 1100, 310);
    tween<WarMainSkillName>(this)
      .to({ x: 67 }, 350, ease.quadOut)
      .wait(500)
      .call(() => this.removeFromParent());
  }
}
