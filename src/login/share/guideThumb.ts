import { MovieClip } from '../../core/anim/MovieClip';
import { Main } from '../../core/startup/Main';
import { TAP } from '../../engine/component';
import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { setProps } from '../../engine/skin';
import { Stage } from '../../engine/stage';

/** A hand that points at the channel's own menu, by what the player does there. */
const clips = { share: 'fengxiangxiaoren', follow: 'guanzhuxiaoren' };

/** Shows where the channel's menu is. A tap removes the hand. */
class GuideThumb extends Image {
  private clip?: MovieClip;

  constructor() {
    super();
    this.source = 'ui_json.uibg1';
    this.pin({ percentWidth: 100, percentHeight: 100 });
    this.on(TAP, () => this.removeFromParent());
  }

  show(kind: keyof typeof clips): void {
    this.clip?.destroy();
    const x = Main.VERSION(Main.PF_OKA3) ? 450 : 490;
    this.clip = setProps(new MovieClip(clips[kind]), { x, y: 80 });
    this.addChild(this.clip);
    Stage.instance.addChild(this);
    this.y = globalThis.isOrnPfWidth ? -100 : 0;
  }
}

export const showGuideThumb = (kind: keyof typeof clips): void => single(GuideThumb).show(kind);
