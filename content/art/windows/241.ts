/*
 * Draws the mystery shop's tabs, banner and carpet, and the curtained stage behind them. Icons,
 * hues and the banner's words come from the shared events, so a change there shows here too. Where
 * a tab needs another icon, it passes a copy of the event with only the icon replaced, and the
 * shared event stays as it is.
 */
import { banner, events, medal } from '../banners/banner';
import type { GameEvent } from '../banners/hues';
import { line, oval, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { at, mirrored, over } from '../brush/place';
import { starlight } from '../land/sky';
import { ground, pictures, under } from '../make';
import { general } from '../things/faces';
import { mirror } from '../things/rarities';
import { title } from '../titles';

// Pictures of the mystery shop: a pedlar's goods by lantern light, and treasures and heroes on a stage.

const { mystery, summon, exchange, dailyPacks } = events;

const tab = (event: GameEvent) => ({ width: 72, height: 72, body: at(36, 36, medal(event), 0.8) });

/**
 * One side only, hanging to the left of an axis at x = 0. The stage mirrors it and puts the axis
 * at 320, so the outer edge falls at -10, out of sight, and the upper inner corner at 124.
 */
const curtain = over(
  solid(`M-330 60H-196Q-236 360 -262 700T-250 ${HEIGHT}H-330Z`, '#8f2c4a', { shade: 10, width: 4 }),
  line('M-304 60Q-300 600 -300 1336M-270 60Q-282 500 -282 1336M-236 60Q-256 400 -268 800', '#5a1830', 5),
);
/**
 * The curtains come last, so that they cover the ends of the rays.
 */
const stage = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#1c1c4a', '#4a2f8a', '#7a4ab0', '#3a1f5a'),
  starlight(9, 50, 700),
  rays(320, 430, 760, '#cbb6ff', 0.28, 18),
  glow(320, 430, 330, '#d8c0ff', 0.5),
  at(320, 0, mirrored(curtain)),
)}</svg>`;

/**
 * The dark oval lies 6 lower than the red one and shows below it as the carpet's thickness.
 */
const carpet = over(
  oval(136, 42, 132, 32, '#4a1420'),
  oval(136, 36, 132, 32, '#c8442c', 'stroke="#2a1408" stroke-width="4"'),
  oval(136, 36, 112, 25, 'none', 'stroke="#f2c14e" stroke-width="3"'),
);

/**
 * The banner's words are added after its drawing and so lie on top. They start 4 to the right of
 * the event's own x, or at 34 if it has none.
 */
export default [
  pictures('mystery_json', '241', {
    ...under('241_json', {
      '241_11': title('神秘商店'),
      '241_a6': tab(mystery),
      '241_a9': tab({ ...mystery, icon: () => mirror() }),
      '241_a10': tab({ ...summon, icon: () => general }),
      carpet: { width: 272, height: 78, body: carpet },
      banner: {
        width: WIDTH,
        height: 300,
        body: banner(mystery, true) + write(mystery.says, (mystery.x ?? 30) + 4, 174, 23),
      },
    }),
    mystery_crates_png: tab(exchange),
    mystery_boxes_png: tab(dailyPacks),
  }),
  ground('241_bg_jpg', stage, { groups: ['241'] }),
];
