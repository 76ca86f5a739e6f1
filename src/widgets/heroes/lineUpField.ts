import { Common } from '../../core/Common';
import { getLanguage } from '../../core/text/LanguageManager';
import { atTop, HEADER, redDot, screenBackdrop } from '../../core/ui/style';
import type { Component } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { tag } from '../goods/Tag';
import { FEET, FigurePlace, figurePlace, PLACE } from './FigurePlace';

// The ground on which players line up their heroes, and its places.

/**
 * The red dot for a place that a stronger hero could take. It stands beside the figure, as the name fills the plate.
 */
const joinNote = redDot('note', { right: 44, top: 22 });

/** The mark of heroes who cast spells. It shows if spells decide the next fight. */
const spellMark = tag('spells', { x: 4, y: -62, width: 52, height: 26, visible: false });

const FormationFightRenderSkin = skin(
  'FormationFightRenderSkin',
  PLACE,
  figurePlace,
  label('pos', { look: 'note', size: 24, x: FEET.x - 30, y: 38, width: 60, align: 'center', alpha: 0.7 }),
  joinNote,
  spellMark,
);

/** A place in front, with its number on the mat. */
export class FormationFightRender extends skinned(FigurePlace<HeroVo>, FormationFightRenderSkin) {
  front = 0;
  /** Marks a free place that no new hero can take, because no more may fight for now. Heroes can still move there. */
  set spare(isSpare: boolean) {
    this.bg.alpha = isSpare ? 0.45 : 1;
    this.pos.text = isSpare ? getLanguage(1010901 /* 换位 */) : this.front;
  }

  override show(...hero: Parameters<FigurePlace<HeroVo>['show']>): void {
    super.show(...hero);
    this.pos.visible = !this.vo;
  }
}

const FormationSubRenderSkin = skin(
  'FormationSubRenderSkin',
  PLACE,
  figurePlace,
  image('lock', { source: '204_json.locked', x: FEET.x - 20, y: 32, visible: false }),
  joinNote,
  spellMark,
);

/** A place in reserve. */
export class FormationSubRender extends skinned(FigurePlace<HeroVo>, FormationSubRenderSkin) {
  protected override mat = '204_json.reserve';
}

/** Top left corners of the places: the first column has three, the second four, then comes the reserve. */
export const frontAt = (k: number) => (k < 3 ? { x: 432, y: 320 + k * 200 } : { x: 224, y: 270 + (k - 3) * 200 });
export const reserveAt = (k: number) => ({ x: 12, y: 270 + k * 200 });
/** The name of a column, on a flag. */
const lane = <N extends string>(name: N, banner: number, x: number) =>
  bundle(
    image({ source: `204_json.banner${banner}`, x, y: 14 }),
    label(name, { look: 'body', x: x + 8, y: 28, width: 112, align: 'center', fit: true }),
  );

/** Spreads the rows over the whole floor of high screens. */
export function spreadRows(places: Component): void {
  const { stageHeight, minHeight } = Common.instance;
  const more = 1 + (0.8 * (stageHeight - minHeight)) / minHeight;
  for (const place of places.children) place.y = FIELD_MIDDLE + (place.y - FIELD_MIDDLE) * more;
}
const FIELD_MIDDLE = 570;

/** The ground behind the places. */
export const lineUpField = bundle(
  screenBackdrop('204bg_jpg'),
  atTop(
    image({ source: '204_json.palisade', y: HEADER - 8 }),
    group('lanes', { y: HEADER - 8 }, lane('lb2', 2, 36), lane('lb1', 1, 248), lane('lb0', 0, 456)),
  ),
);
