import { dark, INK, light } from '../brush/colour';
import { flat, inked, line, pen, rect } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, over, spots } from '../brush/place';
import { crag } from '../land/stones';
import { ground, windowSheet } from '../make';
import { clearing } from '../places/clearing';
import { bush, flowers, toadstool } from '../plants/herbs';
import { blossom, pine, tree } from '../plants/trees';
import { fox } from '../things/faces';

// Pictures of the adventure: a board whose leaves hide things.

/** A tile of the board with its thick lower edge. The next row covers a part of that edge. */
const tile = (top: string, ...on: string[]) => ({
  width: 120,
  height: 114,
  body: over(
    rect(11, 14, 98, 92, 12, dark(top, 0.45), pen(3.5)),
    rect(13, 12, 94, 82, 11, top),
    line('M22 17H98', light(top, 0.45), 3.5),
    ...on,
    `<rect x="11" y="10" width="98" height="96" rx="12" fill="none" ${pen(3.5, INK)}/>`,
  ),
});
const leaves = (color: string) =>
  spots('26 40, 62 30, 84 52, 40 62, 66 76, 24 82, 86 84', (x: number, y: number) =>
    line(`M${x} ${y}q7 -10 14 0`, light(color, 0.3), 3.5, 'opacity=".8"'),
  );
const [FAR, NEAR, SAND] = ['#3f8a4a', '#9ad45c', '#f0dcae'];

/** Plants on cells that the player hasn't opened. They don't show what lies under them. */
const growing = [
  leaves(FAR),
  at(50, 80, bush('#5aa84a'), 1.15) + at(82, 86, bush('#4f9a52'), 0.72),
  leaves(FAR) + at(74, 78, flowers('#ffe27a'), 0.9),
  at(60, 90, tree('#5fae4a'), 0.62),
  leaves(FAR) + at(44, 84, toadstool('#e0604a', 26)) + at(68, 86, toadstool('#e0604a', 17)),
  at(62, 90, pine('#3f9a6a'), 0.58),
  at(60, 90, blossom('#e88aa8'), 0.6),
];

/** The background of a pet that the player can catch. */
const den = {
  width: 568,
  height: 320,
  body: over(
    '<clipPath id="den"><rect width="568" height="320" rx="14"/></clipPath><g clip-path="url(#den)">',
    rect(0, 0, 568, 320, 0, '#4f9a6a'),
    rays(284, 200, 420, '#a8e0a0', 0.7, 18),
    flat('M0 270Q284 236 568 270V320H0Z', '#8fca5c'),
    glow(284, 280, 180, '#e0ffa0', 0.7, 34),
    '</g>',
  ),
};

export default [
  windowSheet('244', {
    ...Object.fromEntries(growing.map((body, k) => [`far${k}`, tile(k % 2 ? light(FAR, 0.07) : FAR, body)])),
    near: tile(
      NEAR,
      leaves(NEAR),
      '<rect x="19" y="19" width="82" height="68" rx="8" fill="none" stroke="#fffbd0" stroke-width="3" stroke-dasharray="9 7"/>',
    ),
    free: tile(SAND, line('M26 40h22M70 68h24M34 78h12', dark(SAND, 0.16), 3)),
    /** A rock that can't be removed. */
    '244_2': { width: 120, height: 114, body: at(60, 88, crag(38, 62, '#9a98b4')) },
    bag: { width: 62, height: 62, body: at(31, 33, inked(fox()), 0.6) },
    den,
  }),
  ground('244_bg_jpg', clearing),
];
