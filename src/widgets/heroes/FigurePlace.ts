import type { PointData } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { image } from '../../engine/image';
import { label } from '../../engine/label';
import { bundle, skin, skinned, View } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { setHero } from './heroCells';

/** The figure's feet in the place. */
export const FEET = { x: 88, y: 56 };
/** Usual scale of the figures. They are small enough not to hide the name of the figure behind. */
export const FIGURE_SCALE = 0.88;
/** Size of a place. Touches up to `HEAD_ROOM` pixels above it count, too, as the figure stands out there. */
export const PLACE = { width: 208, height: 118 };
const HEAD_ROOM = 82;

/**
 * The parts of a place: a mat (`bg`), and the name and country of the fighter. The figure lies directly above the mat.
 */
export const figurePlace = bundle(
  image('bg', { source: '204_json.204_18', x: 0, y: 21 }),
  image('plate', { source: 'kit_json.well', x: 4, y: 70, width: 176, height: 32 }),
  image('country', { x: 0, y: 66, width: 40, height: 40 }),
  // Wide enough for the names of awakened heroes, so that all names have the same size.
  label('nameLb', { look: 'value', size: 19, x: 40, y: 75, width: 134, align: 'center', fit: true }),
);

/**
 * A place for a figure, alone or on a `FigureBoard`. Skins of subclasses begin with `figurePlace` and then add their
 * own parts.
 */
export abstract class FigurePlace<U extends UnitVo = UnitVo> extends skinned(
  View,
  skin('FigurePlaceSkin', PLACE, figurePlace),
) {
  protected mat = '204_json.204_18';
  readonly figureScale: number = FIGURE_SCALE;
  /** The fighter in the place. */
  vo?: U;
  pic?: MovieClip;

  constructor() {
    super();
    this.touchChildren = false;
  }

  override containsPoint({ x, y }: PointData): boolean {
    return x >= 0 && x < PLACE.width && y >= -HEAD_ROOM && y < PLACE.height;
  }

  /** Lights the mat up while a dragged figure would come here. */
  set lit(lit: boolean) {
    this.bg.source = lit ? '204_json.204_19' : this.mat;
  }

  /** Shows a fighter. `figure` can be given if there is one already, or else a new one is made. */
  show(unit: U | undefined, figure = this.pic?.res === unit?.pic ? this.pic : undefined): void {
    this.vo = unit;
    this.lit = false;
    this.pic = unit && (figure ?? this.addFigure(unit.pic));
    for (const part of [this.plate, this.country, this.nameLb]) part.visible = !!unit;
    if (!unit) return;
    this.country.source = `ui_json.ui_guo${unit.country}`;
    setHero(this.nameLb, undefined, unit);
  }

  /** Puts the figure on its mat. */
  rest(): void {
    if (!this.pic) return;
    this.addChildAt(this.pic, this.getChildIndex(this.bg) + 1);
    this.pic.position.copyFrom(FEET);
    this.pic.scale.set(this.figureScale);
    this.pic.gotoAndPlay('daiji');
  }

  private addFigure(pic: string): MovieClip {
    const figure = this.addChildAt(new MovieClip(pic), this.getChildIndex(this.bg) + 1);
    figure.position.copyFrom(FEET);
    figure.scale.set(this.figureScale);
    return figure;
  }
}
