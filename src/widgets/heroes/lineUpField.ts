import { atTop, HEADER, screenBackdrop } from '../../core/ui/style';
import { group, image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { FEET, FigurePlace, figurePlace, PLACE } from './FigurePlace';

// The ground on which players line up their heroes, and its places.

const FormationFightRenderSkin = skin(
  'FormationFightRenderSkin',
  PLACE,
  figurePlace,
  label('pos', { look: 'note', width: 60, align: 'center', alpha: 0.7 }),
);

/** Places of the number: in the middle of the mat, or behind the hero's name. */
const ON_MAT = { x: FEET.x - 30, y: 41 };
const BEHIND_NAME = { x: 148, y: 75 };
/** Width of the plate for the name and the number. */
const PLATE_WIDTH = 186;

/** A place in front, with its number. */
export class FormationFightRender extends skinned(FigurePlace<HeroVo>, FormationFightRenderSkin) {
  protected override childrenCreated(): void {
    this.plate.width = PLATE_WIDTH;
  }

  set front(place: number) {
    this.pos.text = place;
  }

  override show(...hero: Parameters<FigurePlace<HeroVo>['show']>): void {
    super.show(...hero);
    this.pos.position.copyFrom(this.vo ? BEHIND_NAME : ON_MAT);
  }
}

const FormationSubRenderSkin = skin(
  'FormationSubRenderSkin',
  PLACE,
  figurePlace,
  image('lock', { source: '204_json.locked', x: FEET.x - 20, y: 32, visible: false }),
);

/** A place in reserve. */
export class FormationSubRender extends skinned(FigurePlace<HeroVo>, FormationSubRenderSkin) {
  protected override mat = '204_json.reserve';
}

/** The name of a column, on a flag. */
const lane = <N extends string>(name: N, banner: number, x: number) =>
  bundle(
    image({ source: `204_json.banner${banner}`, x, y: 14 }),
    label(name, { look: 'body', x: x + 8, y: 28, width: 112, align: 'center', fit: true }),
  );

/** The ground behind the places. */
export const lineUpField = bundle(
  screenBackdrop('204bg_jpg'),
  atTop(
    image({ source: '204_json.palisade', y: HEADER - 8 }),
    group('lanes', { y: HEADER - 8 }, lane('lb2', 2, 36), lane('lb1', 1, 248), lane('lb0', 0, 456)),
  ),
);
