import { TitleDefinition } from '../../activity/targets/tables';
import type { MovieClip } from '../../core/anim/MovieClip';
import { UIUtil } from '../../core/util/UIUtil';
import type { Component } from '../../engine/component';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

interface Stand {
  /** Place of the feet. */
  x: number;
  y: number;
  /** The greatest height of the figure. */
  room: number;
  /** The scale where there is room enough. */
  scale?: number;
  /** False: it looks to the left, as foes do. */
  looksRight?: boolean;
  /** Among the parent's children; on top if left out. */
  index?: number;
}

/** Part of its room that a figure takes: weapons and wings may reach above its hat. */
const FIGURE_SHARE = 0.86;

/** Keeps the figure of a hero or a monster in a parent, no higher than there is room for. Nobody takes it away. */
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

/** How large titles are at least; those of large figures grow with them. */
const LEAST_TITLE_SCALE = 0.6;
/** Part of the room that a title leaves for the figure. */
const BELOW_TITLE = 0.88;
/** Distance from the hat up to the title. */
const ABOVE_HAT = 56;

/** Shows a player's figure, and the title above it. */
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
  UIUtil.showMcFlash(parent, (figure && title?.pic) ?? '', {
    name: 'title',
    x: stand.x,
    y: stand.y - Math.min(stand.room, tall + ABOVE_HAT * scale),
    scale,
  });
}
