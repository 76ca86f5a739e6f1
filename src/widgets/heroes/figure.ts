import { TitleDefinition } from '../../activity/targets/tables';
import type { MovieClip } from '../../core/anim/MovieClip';
import { UIUtil } from '../../core/util/UIUtil';
import type { Component } from '../../engine/component';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

interface Stand {
  /** The point where the feet stand. */
  x: number;
  y: number;
  /** The greatest height of the figure. */
  room: number;
  /** The scale, if the figure then fits into `room`. */
  scale?: number;
  /** Whether the figure looks to the right. Foes look to the left. */
  looksRight?: boolean;
  /** The place among the parent's children. By default it is on top. */
  index?: number;
}

/** The share of `room` that a figure fills. Weapons and wings may reach above its head. */
const FIGURE_SHARE = 0.86;

/** Shows the figure of a hero or a monster, small enough for `room`. Another call replaces the figure. */
export function showFigure(
  parent: Component,
  unit: Pick<UnitVo, 'pic' | 'pic_size'> | undefined,
  { room, scale = 1, looksRight = false, ...place }: Stand,
): MovieClip | undefined {
  const figure = UIUtil.showMc(parent, unit?.pic ?? '', { ...place, name: 'figure' });
  if (!figure || !unit) return undefined;
  const size = Math.min(scale, (FIGURE_SHARE * room) / (unit.pic_size || room));
  figure.scale.set(looksRight ? size : -size, size);
  figure.touchEnabled = false;
  return figure;
}

/** The least scale of a title. Titles of large figures are larger. */
const LEAST_TITLE_SCALE = 0.6;
/** The share of `room` that is left for the figure below a title. */
const BELOW_TITLE = 0.88;
/** Pixels from the head to the title. */
const ABOVE_HAT = 56;

/** Shows a player's figure with the title above it. */
export function showPlayer(
  parent: Component,
  { pictureId, titleId }: { pictureId: number; titleId: number },
  stand: Stand,
): void {
  const title = titleId > 0 ? TitleDefinition.instance.find(titleId) : undefined;
  const room = stand.room * (title ? BELOW_TITLE : 1);
  const unit = UnitDefinition.instance.find(pictureId);
  const figure = showFigure(parent, unit, { looksRight: true, ...stand, room });
  const scale = Math.max(LEAST_TITLE_SCALE, (stand.scale ?? 1) / 2);
  const tall = (unit?.pic_size ?? 0) * (figure?.scale.y ?? 0);
  const sign = UIUtil.showMcFlash(parent, (figure && title?.pic) ?? '', {
    name: 'title',
    x: stand.x,
    y: stand.y - Math.min(stand.room, tall + ABOVE_HAT * scale),
    scale,
  });
  // A new figure would cover the title of the last one, if it is the same.
  if (sign) parent.addChild(sign);
}
