import { Graphics } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { type Component, draw } from '../../engine/component';
import { image } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned, View } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import type { SkillShow } from '../WarData';

/** Milliseconds for which the title stands still after it has come. */
const TITLE_TIME = 860;
/** Milliseconds in which the hero fades out when the next skill is announced. */
const LEAVING_TIME = 120;
/**
 * Corners of the area in which the hero is visible. It ends at the strip's lower edge, which rises to the right. Above
 * the strip the hero is never cut off.
 */
const STRIP_SHAPE = [-60, -400, 700, -400, 700, 344, -60, 420];

/** Least height of a figure that the strip cuts off. Lower ones stand on its edge. */
const LEAST_CUT_HEIGHT = 100;
const CUT_Y = 40;
const STANDING_Y = -25;
/** Scale of the hero's picture. */
const PICTURE_SCALE = 0.86;
/** Pixels by which the picture is lower, so that the head stays below the plates of both sides. */
const HEAD_SHIFT = 58;
/**
 * Place of the skill's name, beside the hero's face. It slides in over `distance` pixels, and leaves on the same side.
 */
const NAME = { x: 212, y: 190, scale: 1.1, distance: 440 };

const WarSkillPanelSkin = skin(
  'WarSkillPanelSkin',
  { ...SCREEN, touchEnabled: false, touchChildren: false },
  image('pic'),
  image('skill', { y: NAME.y, scaleX: NAME.scale, scaleY: NAME.scale }),
);

/** Announces a great skill: the hero and the skill's name, on a strip that rushes over the field. */
export class WarSkillPanel extends skinned(View, WarSkillPanelSkin) {
  /** Panels on show, and free ones for the next skill. */
  private static get panels(): Panels {
    return single(Panels);
  }
  private backdrop?: MovieClip;
  private strip!: Graphics;

  static setSkill(skill: SkillShow, host: Component): void {
    const { pool, list } = WarSkillPanel.panels;
    for (const older of list) older.makeRoom();
    const panel = pool.pop() ?? new WarSkillPanel();
    list.add(panel);
    host.addChild(panel);
    panel.play(skill);
  }

  static destroy(): void {
    for (const panel of [...WarSkillPanel.panels.list]) panel.end();
  }

  protected override childrenCreated(): void {
    this.pic.mask = this.strip = draw(this, new Graphics().poly(STRIP_SHAPE).fill(0xffffff));
  }

  private play({ camp, txt_pic, rolePic, roleSize = LEAST_CUT_HEIGHT }: SkillShow): void {
    const isOwn = camp === 0;
    const { pic, skill } = this;
    if (txt_pic) skill.source = isOwn ? `${txt_pic}_png` : `${txt_pic}_2_png`;
    if (rolePic) pic.source = `${rolePic}_3_png`;
    pic.y = HEAD_SHIFT + (roleSize < LEAST_CUT_HEIGHT ? STANDING_Y : CUT_Y);
    assign(pic, {
      x: isOwn ? 0 : 640,
      scaleX: isOwn ? PICTURE_SCALE : -PICTURE_SCALE,
      scaleY: PICTURE_SCALE,
      alpha: 0,
    });
    // The enemy's strip is the other way round.
    this.strip.scale.x = isOwn ? 1 : -1;
    this.strip.x = isOwn ? 0 : 640;
    const [near, far] = isOwn ? [NAME.x, NAME.x + NAME.distance] : [0, -NAME.distance];
    assign(skill, { x: far, alpha: 0 });
    this.backdrop = this.addChildAt(new MovieClip(isOwn ? 'jinengbf01' : 'jinengbf02'), 0);
    this.backdrop.position.set(320, 568);
    tween<Component>(pic)
      .to({ alpha: 1 }, 150)
      .wait(180 + TITLE_TIME - 150 + 40)
      .to({ alpha: 0 }, 170);
    tween<Component>(skill)
      .to({ x: near, alpha: 1 }, 180, ease.quadOut)
      .wait(TITLE_TIME)
      .to({ x: far }, 210, ease.quadIn)
      .call(() => this.end());
  }

  /** Fades the hero out, because the next strip doesn't cover all of it. */
  private makeRoom(): void {
    stopTweens(this.pic);
    tween<Component>(this.pic).to({ alpha: 0 }, LEAVING_TIME);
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
