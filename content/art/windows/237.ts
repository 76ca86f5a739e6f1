/*
 * Draws one stage in three hues. Each hue gives a deep, a main and a bright tone for the backdrop,
 * the light and the rays, and the platform reuses them. The platform's side is a band 24 high that
 * is painted before the oval top.
 */
import { type Hue, hues } from '../banners/hues';
import { fill, line, oval, rect } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { over } from '../brush/place';
import { spark, strewn } from '../land/air';
import { windowSheet } from '../make';

// The stage on which the player stands, with places for four pieces of equipment.

const stage = (name: string, [deep, own, shine]: Hue) => ({
  width: 596,
  height: 444,
  body: over(
    `<clipPath id="${name}"><rect width="596" height="444" rx="14"/></clipPath><g clip-path="url(#${name})">`,
    rect(0, 0, 596, 444, 0, deep),
    glow(298, 190, 430, own, 0.95),
    rays(298, 190, 560, shine, 0.5, 24),
    strewn(21, 22, spark, { x0: 30, x1: 570, to: 340, size: [0.5, 1.3] }),
    fill('M78 362A220 46 0 0 0 518 362V386A220 46 0 0 1 78 386Z', deep),
    oval(298, 362, 220, 46, own),
    oval(298, 358, 176, 34, shine, 'opacity=".45"'),
    line('M78 362A220 46 0 0 0 518 362', '#f2c14e', 5),
    '</g>',
  ),
});

/**
 * The first argument is the id of the clip path and must differ for each stage.
 */
export default [
  windowSheet('237', {
    bg1: stage('red', hues.vermilion),
    bg2: stage('violet', hues.violet),
    bg3: stage('sea', hues.sea),
  }),
];
