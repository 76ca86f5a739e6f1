/*
 * Draws two cards of equal size that differ in their hue, their light in the sky and their clouds.
 * One shared function lays the backdrop, the card's own drawings, a dim strip and the golden frame
 * over each other in that order.
 */
import { clouds } from '../banners/air';
import { hues } from '../banners/hues';
import { laughingSun } from '../banners/propsTrade';
import { hours } from '../brush/hours';
import { pen, rect } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, over, sized } from '../brush/place';
import { starlight } from '../land/sky';
import { pictures } from '../make';
import { moon } from '../things/lights';

// Cards of the welfare window: a moon for the card that lasts a month, a sun for the one that lasts for ever.

const SIZE = { width: 584, height: 256 };
/**
 * The name becomes the id of the clip path, so a new card needs a name of its own. The frame
 * follows the clipped group because the clip has the same edge and would cut away the outer half
 * of the stroke.
 */
const card = (name: string, [deep, own, shine]: readonly string[], ...body: string[]) => ({
  ...SIZE,
  body: over(
    `<clipPath id="${name}"><rect x="3" y="3" width="578" height="250" rx="16"/></clipPath><g clip-path="url(#${name})">`,
    rect(0, 0, 584, 256, 0, deep),
    glow(100, 120, 330, own, 0.95),
    rays(100, 120, 420, shine, 0.3, 18),
    ...body,
    rect(204, 82, 366, 86, 14, '#1c0f28', 'opacity=".3"'),
    '</g>',
    rect(3, 3, 578, 250, 16, 'none', pen(4, '#f2c14e')),
  ),
});

/**
 * The clouds stand at 262 and 268, below the card's height of 256, so the clip hides their lower
 * parts.
 */
export default [
  pictures('monthCards_json', '234', {
    '233_3bg5_png': card(
      'night',
      hues.night,
      starlight(7, 40, 250),
      sized(104, 122, moon, 1.9, -8),
      at(70, 262, clouds(hours.night, 3, 90), 0.8),
    ),
    '233_3bg6_png': card(
      'day',
      hues.amber,
      at(104, 126, laughingSun(52)),
      at(80, 268, clouds(hours.morning, 4, 90), 0.8),
    ),
  }),
];
