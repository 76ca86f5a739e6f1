import { MovieClip } from '../../core/anim/MovieClip';
import { helpButton, paperInner } from '../../core/ui/style';
import { image, label } from '../../engine/kit';
import { bundle, skin, skinned, View } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { setHero } from '../../widgets/heroes/heroCells';
import { Kinds, type Side } from './MoniZhdData';

/** Where the figure's feet are, and the card around it. */
export const FEET = { x: 88, y: 56 };
export const CARD = { x: 16, y: -52, width: 144, height: 140 };
/** Scale of a figure that fits onto the card. */
const FIGURE_SCALE = 0.5;

const place = bundle(
  paperInner({ ...CARD, touchEnabled: false }),
  image('free', { source: 'kit_json.add', x: 70, y: 0, alpha: 0.6, touchEnabled: false }),
  image('img', { source: 'kit_json.well', x: 20, y: 58, width: 136, height: 28, touchEnabled: false }),
  label('nameLb', {
    look: 'count',
    size: 18,
    x: 28,
    y: 60,
    width: 120,
    align: 'center',
    fit: true,
    touchEnabled: false,
  }),
  image('country', { x: 18, y: -16, width: 32, height: 32, touchEnabled: false }),
  label('pos', { look: 'onPaper', size: 20, x: 24, y: -48, touchEnabled: false }),
  helpButton('btn', { x: 122, y: -50, width: 36, height: 36 }),
);

/** A place of a side: the fighter, and a button that asks for the fighter's values. */
export abstract class FighterPlace extends skinned(View, skin('FighterPlaceSkin', {}, place)) {
  abstract readonly side: Side;
  vo?: UnitVo;
  idx = 0;
  /** Kind of the side's fighters. An empty side counts as one of heroes. */
  type1 = Kinds.heroes;
  pic?: MovieClip;

  override containsPoint({ x, y }: { x: number; y: number }): boolean {
    return x >= CARD.x && y >= CARD.y && x < CARD.x + CARD.width && y < CARD.y + CARD.height;
  }

  fill(kind: number, idx: number, vo: UnitVo | undefined): void {
    this.vo = vo;
    this.idx = idx;
    this.type1 = Math.max(Kinds.heroes, kind);
    this.pos.text = idx;
    this.free.visible = !vo;
    for (const part of [this.btn, this.nameLb, this.img, this.country]) part.visible = !!vo;
    if (this.pic?.res !== vo?.pic) {
      this.pic?.destroy();
      this.pic = vo && new MovieClip(vo.pic);
    }
    if (!vo || !this.pic) return;
    this.country.source = `ui_json.ui_guo${vo.country}`;
    setHero(this.nameLb, undefined, vo);
    this.addChildAt(this.pic, 1);
    this.pic.position.copyFrom(FEET);
    this.pic.scale.set(this.side === 0 ? FIGURE_SCALE : -FIGURE_SCALE, FIGURE_SCALE);
    this.pic.gotoAndPlay('daiji');
  }
}

const MoniZhdSetRenderSkin = skin('MoniZhdSetRenderSkin', {}, place);
/** A place of the player's side. */
export class MoniZhdSetRender extends skinned(FighterPlace, MoniZhdSetRenderSkin) {
  readonly side = 0;
}

const MoniZhdSetRender1Skin = skin('MoniZhdSetRender1Skin', {}, place);
/** A place of the other side, whose figures look to the left. */
export class MoniZhdSetRender1 extends skinned(FighterPlace, MoniZhdSetRender1Skin) {
  readonly side = 1;
}
