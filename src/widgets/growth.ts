import type { IItemDisplay } from '../config/formats/display';
import { EffectUtil } from '../core/anim/EffectUtil';
import { AutoUtil } from '../core/util/AutoUtil';
import type { Image } from '../engine/image';
import { image, label, richLabel } from '../engine/kit';
import { Label } from '../engine/label';
import type { RichLabel } from '../engine/richLabel';
import { bundle, type PartProps, type View } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { frameOf, iconOf } from './itemCells';
import { ownedOf } from './owned';

// Panels that raise something: what it is now, what the next step makes of it, and what that costs.

/** Distance from a caption to its value's right edge. */
const VALUE_END = 146;

/** A value as it is now: `valueNow('atk', 'atk0', { x: 32, y: 60 })` gives the caption `atk` and the number `atk0`. */
export const valueNow = <C extends string, V extends string>(
  caption: C,
  value: V,
  { x, y, width = 92 }: { x: number; y: number; width?: number },
) =>
  bundle(
    label(caption, { look: 'noteOnPaper', size: 22, x, y }),
    label(value, { look: 'onPaper', x: x + VALUE_END - width, y, width, align: 'right', fit: true }),
  );

/** What the next step makes of it, with an arrow that leads there. It has the place of its value. */
export const valueNext = <V extends string>(value: V, { x, y }: { x: number; y: number }) =>
  bundle(
    arrow({ x: x + VALUE_END + 6, y: y + 5 }),
    label(value, { look: 'gainOnPaper', x: x + VALUE_END + 32, y, width: 96, fit: true }),
  );

/** The level, stage or star that the values above belong to, in the middle of the panel. */
export const stepNow = <V extends string>(value: V, y: number) =>
  label(value, { look: 'headingOnPaper', size: 24, x: 216, y, width: 84, align: 'right', fit: true });
export const stepNext = <V extends string>(value: V, y: number) =>
  bundle(
    arrow({ x: 310, y: y + 6 }),
    label(value, { look: 'headingOnPaper', size: 24, color: '#2f7d1d', x: 340, y, width: 84, fit: true }),
  );

/** From a value to what comes next. */
export const arrow = ({ x, y }: { x: number; y: number }) =>
  image({ source: 'kit_json.raise', x: x + 20, y, width: 18, height: 20, angle: 90, touchEnabled: false });

/** By label: its x beside the next value, and where it stands when nothing comes after it. */
export type Places = Record<string, readonly [beside: number, alone: number]>;

/** At the last step the present values move to the middle. */
export function placeValues(view: View, places: Places, isLast: boolean): void {
  for (const [name, [beside, alone]] of Object.entries(places)) {
    const value = view.partNamed(name);
    if (!(value instanceof Label)) continue;
    value.x = isLast ? alone : beside;
    value.align = isLast ? 'center' : 'right';
  }
}

/** From the cell's corner. */
type CountPlace = { x: number; y: number; width?: number; align?: 'left' | 'center' };

/** What a step takes: frame, picture and how much of it there is, all three named. */
export const costCell = <B extends string, P extends string, C extends string>(
  frame: B,
  picture: P,
  count: C,
  { x = 0, y = 0, countAt = { x: 80, y: 38 } }: PartProps & { countAt?: CountPlace },
) =>
  bundle(
    image(frame, { x, y, width: 72, height: 72 }),
    image(picture, { x, y, width: 72, height: 72 }),
    richLabel(count, {
      look: 'onPaper',
      width: 130,
      fit: true,
      touchEnabled: false,
      ...countAt,
      x: x + countAt.x,
      y: y + countAt.y,
    }),
  );

/** Fills such a cell, and tells whether the player has enough. */
export function showCost(
  item: IItemDisplay,
  [frame, picture, count]: readonly [Image, Image, RichLabel],
  short = false,
): boolean {
  const held = ownedOf(item);
  frame.source = frameOf(item.quality);
  picture.source = iconOf(item);
  count.runs = AutoUtil.getCountStr(held, item.num, short);
  return held >= item.num;
}

/** Lights up over the hero whose training was just accepted: once for each, in the panel that shows the hero next. */
export function celebrateGrowth(): void {
  const role = RoleData.instance;
  if (!role.isUp) return;
  role.isUp = false;
  EffectUtil.showEft('hero_level_up_mc', 320, role.effPosy, { scaleX: 1.8, scaleY: 1.8 });
}
