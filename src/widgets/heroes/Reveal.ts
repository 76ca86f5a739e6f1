/*
 * Builds the common skin of the hero celebrations and fills it for one hero. The function `reveal`
 * makes the parts and lets other skins add their own, while the class relies on the names `light`,
 * `place`, `quality`, `country`, `nameLb` and `btn`. `present` can be called again for another
 * hero, and then replaces the figure.
 */
import { MovieClip } from '../../core/anim/MovieClip';
import { beams } from '../../core/ui/Beams';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { inMiddle, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { button, group, image, label } from '../../engine/kit';
import { bundle, type SkinNode, skin, skinned } from '../../engine/skin';
import { ease, tween } from '../../engine/tween';
import type { HeroVo } from '../../player/hero/HeroVo';
import { setHero } from './heroCells';

const FEET = { x: 320, y: 676 };
const HERO_SCALE = 0.72;
const SURE = 1000002 /* 确定 */;

/** The skin of a reveal: a light, a name, the hero in the light, and a button. `more` are further parts. */
export const reveal = <const C extends readonly SkinNode<any>[]>(...more: C) =>
  bundle(
    cover(),
    inMiddle(
      1136,
      beams('light', { x: 320, y: 460, width: 1300, height: 1300 }),
      image({ source: 'kit_json.pedestal', x: 90, y: FEET.y - 54, touchEnabled: false }),
      group('place', { ...SCREEN, touchChildren: false }),
      image('quality', { x: 176, y: 156, width: 48, height: 48 }),
      label('nameLb', { look: 'title', x: 232, y: 156, width: 176, align: 'center', fit: true }),
      image('country', { x: 416, y: 156, width: 48, height: 48 }),
      ...more,
      button('btn', { centerX: 0, y: 956, width: 220, height: 72, textId: SURE }),
    ),
  );

/**
 * Base of the popups that celebrate a hero who has awakened or soared. Subclasses call `this.present(hero)` in `show`.
 */
export abstract class Reveal extends skinned(Dialog, skin('RevealSkin', SCREEN, reveal())) {
  protected override closeParts = ['btn'];
  protected figure?: MovieClip;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Puts the middle of the light, not its corner, at x 320, y 460. A size of 1300 gives a pivot
    // of 650.
    this.light.pivot.set(this.light.width / 2, this.light.height / 2);
  }

  protected present(hero: HeroVo): void {
    const { pic, quality, country } = hero;
    this.quality.source = `ui_q${quality}_png`;
    this.country.source = `ui_json.ui_guo${country}`;
    setHero(this.nameLb, undefined, hero);
    // The popup may be shown again, and without this the old figure would stay in `place` behind
    // the new one.
    this.figure?.destroy();
    this.figure = this.place.addChild(new MovieClip(`${pic}_l`));
    // The figure starts at half its size, 0.36, and grows to 0.72. `backOut` takes it slightly
    // beyond that before it settles.
    assign(this.figure, { ...FEET, scaleX: HERO_SCALE / 2, scaleY: HERO_SCALE / 2 });
    tween<MovieClip>(this.figure).to({ scaleX: HERO_SCALE, scaleY: HERO_SCALE }, 300, ease.backOut);
  }
}
