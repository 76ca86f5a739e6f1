/*
 * Makes four backgrounds of 596 by 356, three with a chest and a gift and one with light alone.
 * They share `scene`, which paints from back to front: colour, glow, rays, hills, sparks and then
 * the given bodies. Light and chest both take their place from `MIDDLE`, right of the centre, so
 * moving that point moves them together.
 */
import { type Hue, hues } from '../banners/hues';
import { fill, rect } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { blue, green, red } from '../brush/materials';
import { at, over, sized } from '../brush/place';
import { spark, strewn } from '../land/air';
import { windowSheet } from '../make';
import { gift, openChest } from '../things/vessels';

// Backgrounds of packs on sale for some days: a chest, or light behind a divine weapon.

const MIDDLE = { x: 456, y: 176 };
/**
 * The first string opens a group and the last one closes it, so bodies must stay between them to
 * be clipped by the round corners. The name becomes the id of the clip path and has to differ
 * between the pictures, in case several of them end up in one SVG.
 */
const scene = (name: string, [deep, own, shine]: Hue, ...body: string[]) => ({
  width: 596,
  height: 356,
  body: over(
    `<clipPath id="${name}"><rect width="596" height="356" rx="14"/></clipPath><g clip-path="url(#${name})">`,
    rect(0, 0, 596, 356, 0, deep),
    glow(MIDDLE.x, MIDDLE.y, 420, own, 0.95),
    rays(MIDDLE.x, MIDDLE.y, 540, shine, 0.5, 20),
    fill('M0 356V292L70 236L132 290L214 218L300 300L392 250L470 304L548 246L596 286V356Z', deep, 0.85),
    strewn(9, 16, spark, { x0: 300, x1: 590, to: 300, size: [0.6, 1.4] }),
    ...body,
    '</g>',
  ),
});
/**
 * The colour types are read from `openChest` and `gift`, so a change to their parameters shows up
 * here when types are checked. The gift is drawn second and lies in front of the chest, at 338,
 * 292.
 */
const chest = (color: Parameters<typeof openChest>[0], wrap: Parameters<typeof gift>[0]) =>
  sized(MIDDLE.x, MIDDLE.y + 30, openChest(color), 2.6) + at(MIDDLE.x - 118, MIDDLE.y + 116, gift(wrap), 0.9, -8);

export default [
  windowSheet('264', {
    bg1: scene('morning', hues.coral, chest(red, blue)),
    bg2: scene('noon', hues.sea, chest(blue, red)),
    bg3: scene('evening', hues.violet, chest(green, red)),
    weapon: scene('weapon', hues.clay),
  }),
];
