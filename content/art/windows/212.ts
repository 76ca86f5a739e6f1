/*
 * Draws two round seals for a sheet and one wide scene that stands alone. A seal takes its mark as
 * markup drawn around the origin and moves it to the middle of the disc at 21, 21, so any mark
 * centred on 0, 0 will fit.
 */
import { person } from '../banners/cast';
import { hills } from '../banners/outdoors';
import { hours } from '../brush/hours';
import { dot, inked, line } from '../brush/ink';
import { sign } from '../brush/lettering';
import { at, over } from '../brush/place';
import { single, windowSheet } from '../make';
import { tree } from '../plants/trees';
import { letter } from '../things/papers';

// Pictures of the mail: a running courier, and seals on letters.

const seal = (color: string, mark: string) => ({
  width: 42,
  height: 42,
  body: over(dot(21, 21, 18, color, { width: 3 }), dot(21, 21, 14, 'none', { width: 0 }), at(21, 21, mark)),
});

/**
 * The whole scene is shifted up by 40, so its coordinates aren't those of the picture: trees
 * placed at 240 stand at 200 of 220, and the courier at 250 stands at 210.
 */
export default [
  windowSheet('212', {
    '212_1': seal('#d8402c', sign('新', 22, '#fff2c8')),
    '212_2': seal('#b09a78', line('M-8 0L-2 7L9 -6', '#fff8e4', 4)),
  }),
  single(
    '212_bg_jpg',
    {
      width: 640,
      height: 220,
      body: at(
        0,
        -40,
        over(
          hills(hours.morning),
          at(64, 240, tree('#7ab84e'), 2),
          at(590, 240, tree('#7ab84e'), 1.8),
          at(190, 120, inked(letter), 0.44, -14),
          at(246, 160, inked(letter), 0.34, 12),
          at(140, 170, inked(letter), 0.3, 24),
          person('hero1030', 350, 250, 0.62, { pose: 'run', glad: true }),
        ),
      ),
    },
    ['212'],
  ),
];
