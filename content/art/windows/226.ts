/*
 * Draws the hall and small signs of the tower window, and exports the tower's own background from
 * a shared module. The hall is layered around x 320, with light behind the columns and the throne
 * on top of the steps. The same throne drawing serves the hall, the empty seat and the faint
 * placeholder, at different scales.
 */
import { dark } from '../brush/colour';
import { inked, line, pen, rect } from '../brush/ink';
import { write } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { at, over, times, turned } from '../brush/place';
import { medal } from '../kit/buttons';
import { ground, windowSheet } from '../make';
import { heaven, scene } from '../places/scene';
import { towerGround } from '../places/tower';
import { throne } from '../things/furniture';
import { smallLantern } from '../things/village';

// The tower at dusk, and the hall in which players win the seats of the tower's lords.

const HALL = '#7a1c24';
/**
 * Height that the throne is placed from. It falls within the top step, which spans y 318 to 334.
 */
const FLOOR = 330;

/**
 * Drawn around x 0 so that the hall can repeat it by offset alone. It starts at -120, above the
 * picture, and has two bands near the top and one near the foot.
 */
const column = over(
  rect(-22, -120, 44, 460, 0, '#b8322a', pen(4)),
  line('M-10 -120V340', '#e06a4c', 6),
  line('M12 -120V340', dark('#b8322a', 0.4), 6),
  [20, 34, 314].map((y) => rect(-26, y, 52, 8, 2, '#f0b04a', pen(2.5))),
);

/**
 * Each step is 24 wider and starts 12 further left than the one above, so all stay centred on 320:
 * 206 + 228 / 2 and 170 + 300 / 2 both give it. They are 16 high but only 14 apart, so no gap
 * opens between them.
 */
const hall = scene(
  heaven('#3a0d1c', HALL, HALL, '#5a1420', '#3a0d1c'),
  rays(320, 210, 620, '#ffb06a', 0.5, 18),
  glow(320, 220, 260, '#ffcf7a', 0.75),
  over([-270, -156, 156, 270].map((x) => at(320 + x, 0, column))),
  over([-216, 216].map((x) => at(320 + x, 176, smallLantern(), 1.5) + glow(320 + x, 176, 50, '#ffb04a', 0.5))),
  times(4, (k) => rect(206 - k * 12, 318 + k * 14, 228 + k * 24, 16, 3, k % 2 ? '#d9923c' : '#f3c064', pen(3))),
  at(320, FLOOR - 106, throne, 2.1),
);

/** A word on a wooden board. */
const board = (word: string, width: number, height: number, color: string, size: number, turn = 0) => ({
  width,
  height,
  body: at(
    width / 2,
    height / 2,
    turned(
      turn,
      rect(4 - width / 2, 5 - height / 2, width - 8, height - 10, 7, color, pen(3)),
      write(word, 0, -1, size, { to: 'middle', ink: size / 6 }),
    ),
  ),
});

/**
 * The light is an ellipse that nearly fills its frame: 120 ± 118 across and 70 ± 68 down.
 */
export default [
  windowSheet('226', {
    /** An empty seat. */
    '226_6': {
      width: 88,
      height: 88,
      body: over(rect(2, 2, 84, 84, 10, '#d9e8c4', pen(3)), at(44, 45, inked(throne), 0.74)),
    },
    cleared: board('已通关', 116, 54, '#2f8a2c', 24, -6),
    winnable: board('可胜', 64, 36, '#3f9a34', 19),
    /** The light behind the next opponent. */
    light: { width: 240, height: 140, body: glow(120, 70, 118, '#ffe27a', 1, 68) },
    log: { width: 60, height: 60, body: medal(60, 'scroll-unfurled', 'second') },
    /** Stands in the name's place while a seat is free. */
    seat: { width: 72, height: 72, body: `<g opacity=".3">${at(36, 37, throne, 0.72)}</g>` },
  }),
  ground('226bg_jpg', towerGround, { groups: ['226'] }),
  ground('226bg1_jpg', hall),
];
