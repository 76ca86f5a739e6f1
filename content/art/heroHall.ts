/*
 * Draws the hall behind a hero as one SVG string. The grade picks a view, which holds the colours
 * of wall and floor, the sky and the land, while the colour of the grade tints the rim of the gate
 * and the mat. The hall is then painted from back to front: wall, gate, land inside the gate,
 * floor and mat. Measures of the gate are shared constants, and the land is drawn around the
 * middle of the gate instead of the corner of the picture.
 */
import { dark, GOLD, INK, light, mix } from './brush/colour';
import { dot, inside, line, oval, pen, rect } from './brush/ink';
import { band, glow, type Stop, WIDTH } from './brush/light';
import { at, type Drawing, list, over } from './brush/place';
import { disc } from './brush/shape';
import { grades } from './kit/cells';
import { cloud } from './land/sky';
import { bamboo } from './plants/bamboo';
import { tree } from './plants/trees';
import { disk, ridge } from './vista';

// The hall that shows a hero. Each grade sees another land and hour of day through the round gate, and the best grades
// see the sun.

export const HALL: [width: number, height: number] = [WIDTH, 780];
/** The middle and radius of the gate, the height at which the floor begins, and the height at which the hero stands. */
const GATE = { x: 320, y: 389, r: 196 };
/**
 * This is 185 below the middle of the gate, the number that the views rely on. The gate reaches
 * down to 585, so the floor covers its lowest 11 units.
 */
const FLOOR = 574;
/**
 * The mat is 32 high on each side of this line, so its upper edge touches the start of the floor
 * at 574.
 */
const MAT = 606;

interface View {
  wall: string;
  floor: string;
  sky: Stop[];
  /** The land seen through the gate. 0, 0 is the middle of the gate, and the floor begins at y 185. */
  land: Drawing;
}

/**
 * No stalk stands between -98 and 104, which leaves the view behind the hero open. The remainder
 * makes neighbours differ: the second value given to bamboo runs 250, 287, 254, 291, 258, 295.
 */
const stalks = (color: string) =>
  [-150, -122, -98, 104, 132, 156].map((x, k) =>
    at(x, 130, bamboo(k + 2, 250 + ((k * 37) % 70), 7, k % 2 ? color : light(color, 0.2), { leaves: 0.8 })),
  );
/**
 * Ridges are measured from the left edge of the hall, but land from the middle of the gate. Moving
 * them by half the width brings x 330 to 10.
 */
const far = (y: number, color: string, ...peaks: number[][]) => at(-320, y, ridge(0, color, ...peaks));

/**
 * Stands in for each grade that has no view of its own.
 */
const grove: View = {
  wall: '#e9d3a6',
  floor: '#c98a4c',
  sky: ['#9fd4e8', '#d8f0ec', '#f4fbe8'],
  land: [far(96, '#8fbcb4', [200, 90], [330, 130], [450, 100]), stalks('#6fa04a')],
};
/**
 * By grade. Drawings in a land are listed from back to front, so a sun placed before the ridge can
 * sink behind it. The stars of grade 5 are scattered by remainders and come out the same each
 * time: x stays within -165 and 164, y within -170 and 19. The five arcs of grade 8 shrink by 10
 * each but are 11 wide, so no gap shows between them.
 */
const views: Record<number, View> = {
  4: {
    wall: '#bcd0dc',
    floor: '#7f8fa0',
    sky: ['#4a8ac0', '#9fd0e4', '#eaf8f4'],
    land: [
      far(92, '#6f9fc0', [170, 150], [330, 210], [480, 140]),
      at(-80, 40, cloud(3, 60)),
      at(110, 96, cloud(5, 70)),
    ],
  },
  5: {
    wall: '#c9b4dc',
    floor: '#7f5aa4',
    sky: ['#1f1a4a', '#4a3a86', '#a06ab0'],
    land: [
      disk(92, -92, 30),
      list(16, (k) =>
        dot(((k * 67) % 330) - 165, ((k * 41) % 190) - 170, 1.5 + (k % 3) * 0.6, '#fff3d0', { width: 0 }),
      ),
      far(96, '#5a4a90', [190, 110], [350, 150], [470, 90]),
      at(-112, 104, tree('#c88ad8'), 1.1),
    ],
  },
  6: {
    wall: '#ecc09c',
    floor: '#b4623c',
    sky: ['#d8583c', '#f49a4c', '#ffe0a0'],
    land: [
      disk(0, 20, 48, '#fff0c0'),
      far(96, '#b8604c', [180, 90], [470, 120]),
      at(-116, 108, tree('#e8703c'), 1.3),
      at(124, 110, tree('#d8502c'), 1.1),
    ],
  },
  7: {
    wall: '#f2e0a8',
    floor: '#b88a3c',
    sky: ['#5fa8c8', '#c8e4d0', '#fff0b0'],
    land: [
      disk(0, -30, 60, '#fff6c8'),
      far(100, '#c8a060', [190, 250, 80], [470, 200, 70]),
      at(-110, 104, cloud(4, 80, { shade: '#e8d0a0' })),
      at(116, 112, cloud(6, 84, { shade: '#e8d0a0' })),
    ],
  },
  8: {
    wall: '#f6d0cc',
    floor: '#c0605c',
    sky: ['#f0a0b8', '#ffd8c8', '#fff6e0'],
    land: [
      ['#f07a7a', '#ffc060', '#fff08a', '#8ad88a', '#7ab8f0'].map((color, k) =>
        line(disc(150 - k * 10, 0, 100), color, 11, 'opacity=".6"'),
      ),
      at(-112, 100, cloud(4, 84, { shade: '#f0c0c8' })),
      at(114, 106, cloud(6, 88, { shade: '#f0c0c8' })),
    ],
  },
};

/** The whole hall for a hero of the grade. */
export function hall(grade: number): string {
  const { wall, floor, sky, land } = views[grade] ?? grove;
  // Only the view has a fallback; the grade itself must have a colour in grades.
  const rim = mix(grades[grade], '#8a4a2c', 0.55);
  const { x, y, r } = GATE;
  const [width, height] = HALL;
  // Each row of bricks gets two joints: row 0 has them at x 20 and, from k = 9, at 324. The last
  // row runs down to 634, and the floor hides the rest. The sky starts at the left edge of the
  // hall, so it is moved back by x inside the gate, and the clip is 2 smaller than the gate to
  // spare its outline. Floor lines fan out from the middle: k = 4 goes from 318 to 320, k = 8 from
  // 686 to 920.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${over(
    rect(0, 0, width, height, 0, wall),
    line(list(9, (k) => `M0 ${22 + k * 68}H${width}`).join(''), dark(wall, 0.12), 3),
    line(
      list(18, (k) => `M${((k * 5 + (k > 8 ? 4 : 0)) % 9) * 76 + 20} ${22 + (k % 9) * 68}v68`).join(''),
      dark(wall, 0.12),
      3,
    ),
    dot(x, y, r + 22, rim, { width: 4 }),
    list(24, (k) =>
      dot(x + (r + 11) * Math.sin((k * Math.PI) / 12), y - (r + 11) * Math.cos((k * Math.PI) / 12), 4, GOLD),
    ),
    dot(x, y, r, '#fff', { width: 4 }),
    at(x, y, inside(disc(r - 2), at(-x, 0, band(-r, 2 * r, ...sky)), land)),
    glow(x, y + 20, 190, '#fff6d0', 0.55),
    rect(0, FLOOR, width, height - FLOOR, 0, floor),
    line(list(9, (k) => `M${k * 92 - 50} ${FLOOR}L${k * 150 - 280} ${height}`).join(''), dark(floor, 0.2), 3),
    line(`M0 ${FLOOR}H${width}`, INK, 4),
    oval(x, MAT + 14, 172, 32, dark(rim, 0.35), pen(4)),
    oval(x, MAT, 172, 32, rim, pen(4)),
    oval(x, MAT, 142, 23, 'none', pen(3, GOLD)),
  )}</svg>`;
}
