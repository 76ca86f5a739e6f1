import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import type { Component } from '../../engine/component';
import { image } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import type { SkillShow } from '../WarData';

/** Milliseconds for which the title stands still after it has come. */
const TITLE_TIME = 860;
/** Where the title begins, stands and ends, for the player's side and for the other one. */
const ways = {
  own: [
    { x: -250, y: 306 },
    { x: 0, y: 233 },
    { x: 250, y: 163 },
  ],
  other: [
    { x: 493, y: 306 },
    { x: 243, y: 233 },
    { x: -7, y: 163 },
  ],
};

const WarSkillPanelSkin = skin(
  'WarSkillPanelSkin',
  { ...SCREEN, touchEnabled: false, touchChildren: false },
  image('pic', { y: 40 }),
  image('skill'),
);

/** Announces a great skill: the hero and the skill's name, on a strip that rushes over the field. */
export class WarSkillPanel extends skinned(View, WarSkillPanelSkin) {
  /** Panels on show, and free ones for the next skill. */
  private static get panels(): Panels {
    return single(Panels);
  }
  private backdrop?: MovieClip;

  static setSkill(skill: SkillShow): void {
    const { pool, list } = WarSkillPanel.panels;
    const panel = pool.pop() ?? new WarSkillPanel();
    list.add(panel);
    // The idle fight goes on below windows and popups.
    const stage = Stage.instance;
    stage.addChildAt(panel, stage.getChildIndex(Common.instance.uiLayer));
    panel.play(skill);
  }

  static destroy(): void {
    for (const panel of [...WarSkillPanel.panels.list]) panel.end();
  }

  private play({ camp, txt_pic, rolePic }: SkillShow): void {
    const isOwn = camp === 0;
    const { pic, skill } = this;
    const [from, near, far] = ways[isOwn ? 'own' : 'other'];
    if (txt_pic) skill.source = isOwn ? `${txt_pic}_png` : `${txt_pic}_2_png`;
    if (rolePic) pic.source = `${rolePic}_3_png`;
    assign(pic, { x: isOwn ? 0 : 640, scaleX: isOwn ? 1 : -1, alpha: 0 });
    assign(skill, { ...from, alpha: 0 });
    this.backdrop = this.addChildAt(new MovieClip(isOwn ? 'jinengbf01' : 'jinengbf02'), 0);
    this.backdrop.position.set(320, 568);
    tween<Component>(pic)
      .to({ alpha: 1 }, 150)
      .wait(180 + TITLE_TIME - 150 + 40)
      .to({ alpha: 0 }, 170);
    tween<Component>(skill)
      .to({ ...near, alpha: 1 }, 180, ease.quadOut)
      .wait(TITLE_TIME)
      .to(far, 210, ease.quadIn)
      .call(() => this.end());
  }

  private end(): void {
    stopTweens(this.pic);
    stopTweens(this.skill);
    this.backdrop?.destroy();
    this.removeFromParent();
    const { pool, list } = WarSkillPanel.panels;
    if (list.delete(this)) pool.push(this);
  }
}

class Panels {
  readonly pool: WarSkillPanel[] = [];
  readonly list = new Set<WarSkillPanel>();
}
