/*
 * Builds a clip for each entry of the star table and names it after the entry with `_1` added.
 * Light and picture grow together, as both follow `swell(t)`.
 */
import { shine } from '../art/brush/light';
import { motes } from '../art/effects/glows';
import { swell } from '../art/effects/time';
import { drawItem } from '../art/itemPictures';
import type { PictureOf } from '../art/pictures';
import lifeStars from '../tables/wf_star';
import { frames, type Sequence } from './sequences';

/**
 * Moves the picture back by half its size to centre it: size 76 gives -38 and a scale of 0.84.
 */
const pictured = (name: string, of: PictureOf, size: number): string =>
  `<g transform="translate(${-size / 2} ${-size / 2}) scale(${size / 90})">${drawItem(name, of)}</g>`;

/** Life stars in cells, each with a light that grows and shrinks. */
export const starEffects: Record<string, Sequence> = Object.fromEntries(
  Object.entries<PictureOf>(lifeStars.pictures).map(([name, of]) => [
    `${name}_1`,
    frames(
      14,
      10,
      (t) =>
        shine(0, 0, 44, '#fff0b0', 0.35 + 0.4 * swell(t)) +
        pictured(name, of, 76 + 5 * swell(t)) +
        motes(name, 4, t, { color: '#ffffff', width: 66, height: 60, size: 2.6, y: 30 }),
      { pixels: 1 },
    ),
  ]),
);
