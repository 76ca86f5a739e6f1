import type { PointData } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { type Image, image } from '../../engine/image';
import { type Label, label } from '../../engine/label';
import { bundle, View } from '../../engine/skin';
import type { UnitVo } from '../../player/hero/UnitVo';
import { setHero } from './heroCells';

/** Place of a figure's feet. */
export const FEET = { x: 88, y: 56 };
/** Size of the figures: none hides the name of the one behind. */
export const FIGURE_SCALE = 0.88;
/** Size of a place, and how far above it a touch still means it: the figure stands out of it there. */
export const PLACE = { width: 208, height: 118 };
const HEAD_ROOM = 82;

/** The parts of a place: a mat (`bg`) and, for a fighter, name and country. The figure comes right above the mat. */
export const figurePlace = bundle(
  image('bg', { source: '204_json.204_18', x: 0, y: 21 }),
  image('img as plate', { source: 'kit_json.well', x: 4, y: 70, width: 176, height: 32 }),
  image('country', { x: 0, y: 66, width: 40, height: 40 }),
  // Wide enough for the name of an awakened hero, so that all stand there in one size.
  label('nameLb', { look: 'value', size: 19, x: 40, y: 75, width: 134, align: 'center', fit: true }),
);

/**
 * A place where a figure stands, on its own or on a `FigureBoard`. Skins of its subclasses hold `figurePlace`, and after
 * it what else they show.
 */
export abstract class FigurePlace<U extends UnitVo = UnitVo> extends View {
  declare readonly bg: Image;
  declare readonly plate: Image;
  declare readonly country: Image;
  declare readonly nameLb: Label;
  protected mat = '204_json.204_18';
  /** The fighter at the place. */
  vo?: U;
  pic?: MovieClip;

  constructor() {
    super();
    this.touchChildren = false;
  }

  override containsPoint({ x, y }: PointData): boolean {
    return x >= 0 && x < PLACE.width && y >= -HEAD_ROOM && y < PLACE.height;
  }

  /** A figure that is dragged would come here. */
  set lit(lit: boolean) {
    this.bg.source = lit ? '204_json.204_19' : this.mat;
  }

  /** Shows the fighter at the place. A figure that is there already may be given, else the place brings its own. */
  show(unit: U | undefined, figure = this.pic?.res === unit?.pic ? this.pic : undefined): void {
    this.vo = unit;
    this.lit = false;
    this.pic = unit && (figure ?? this.addFigure(unit.pic));
    for (const part of [this.plate, this.country, this.nameLb]) part.visible = !!unit;
    if (!unit) return;
    this.country.source = `ui_json.ui_guo${unit.country}`;
    setHero(this.nameLb, undefined, unit);
  }

  /** The figure is back on its mat. */
  rest(): void {
    if (!this.pic) return;
    this.addChildAt(this.pic, this.getChildIndex(this.bg) + 1);
    this.pic.position.copyFrom(FEET);
    this.pic.scale.set(FIGURE_SCALE);
    this.pic.gotoAndPlay('daiji');
  }

  private addFigure(pic: string): MovieClip {
    const figure = this.addChildAt(new MovieClip(pic), this.getChildIndex(this.bg) + 1);
    figure.position.copyFrom(FEET);
    figure.scale.set(FIGURE_SCALE);
    return figure;
  }
}
