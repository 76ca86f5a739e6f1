import { dark, GOLD, INK } from '../brush/colour';
import { dot, inside, line, pen, rect, rod, shadow } from '../brush/ink';
import { band, glow, rays } from '../brush/light';
import { gold, orange, red, wood } from '../brush/materials';
import { at, list, over, pair, quiet } from '../brush/place';
import { disc } from '../brush/shape';
import { HALL } from '../heroHall';
import { RED } from '../kit/colours';
import { cloud } from '../land/sky';
import { ground, windowSheet } from '../make';
import { plaque } from '../panels';
import { roundShield, sabre, spear } from '../things/arms';
import { twinkle } from '../things/marks';
import { ridge } from '../vista';

// The armoury, where a piece of equipment stands in front of a bronze gate.

/**
 * Middle and radius of the gate. It stands on the floor, and all of it shows between the row of heroes and their
 * equipment.
 */
const GATE = { x: 320, y: 389, r: 132 };
const FLOOR = 540;
const WALL = '#f2dca6';
const BRONZE = '#c8923c';

const armoury = (): string => {
  const [width, height] = HALL;
  const { x, y, r } = GATE;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${over(
    rect(0, 0, width, height, 0, WALL),
    line(list(9, (k) => `M0 ${22 + k * 68}H${width}`).join(''), dark(WALL, 0.12), 3),
    line(
      list(18, (k) => `M${((k * 5 + (k > 8 ? 4 : 0)) % 9) * 76 + 20} ${22 + (k % 9) * 68}v68`).join(''),
      dark(WALL, 0.12),
      3,
    ),
    dot(x, y, r + 24, BRONZE, { width: 4 }),
    list(20, (k) =>
      dot(x + (r + 12) * Math.sin((k * Math.PI) / 10), y - (r + 12) * Math.cos((k * Math.PI) / 10), 5, GOLD),
    ),
    dot(x, y, r, '#fff', { width: 4 }),
    at(
      x,
      y,
      inside(
        disc(r - 2),
        at(-x, 0, band(-r, 2 * r, '#a8d8dc', '#e8f4d8', '#fff6cc')),
        at(-x, 86, ridge(0, '#d8b070', [220, 190, 60], [420, 200, 66])),
        at(-82, 84, cloud(4, 62, { shade: '#ecd8a8' })),
        at(84, 88, cloud(6, 66, { shade: '#ecd8a8' })),
        rays(0, -10, 220, '#fff8d0', 0.9, 12),
        glow(0, -10, 150, '#fffbe6', 0.95),
        twinkle(-92, -40, 12),
        twinkle(84, -66, 9),
        twinkle(100, 22, 8),
      ),
    ),
    rect(0, FLOOR, width, height - FLOOR, 0, '#c89a5c'),
    line(list(9, (k) => `M${k * 92 - 50} ${FLOOR}L${k * 170 - 360} ${height}`).join(''), dark('#c89a5c', 0.2), 3),
    line(`M0 ${FLOOR}H${width}`, INK, 4),
    quiet('#6a4426', at(x, FLOOR + 8, pair(234, 0, rack))),
  )}</svg>`;
};

/** A rack with weapons. One stands on each side of the light. */
const rack = [
  shadow(66),
  rod('M-52 0V-112M52 0V-112', wood.own, 10),
  at(-30, -92, spear(), 1.5),
  at(0, -84, sabre(gold), 1.25),
  at(31, -92, spear(orange), 1.5),
  rod('M-62 -78H62M-62 -26H62', wood.own, 9),
  at(0, -34, roundShield(red), 0.62),
];

/** The socket of a gem, and the frame of the chosen one. */
const socket = {
  width: 84,
  height: 84,
  body: over(dot(42, 42, 38, BRONZE), dot(42, 42, 30, '#4a2050'), line('M22 30Q30 16 46 15', '#8a5a90', 4)),
};
const chosen = {
  width: 108,
  height: 108,
  body: over(
    glow(54, 54, 54, '#ff7a3c', 0.9),
    dot(54, 54, 42, 'none', { ink: '#ff6a3a', width: 7 }),
    `<circle cx="54" cy="54" r="42" fill="none" ${pen(2.5, '#fff0c0')}/>`,
  ),
};

export default [
  windowSheet('208', {
    /** Plaques for a set of four pieces: complete, and not yet. */
    '208_3': plaque(RED),
    '208_4': plaque('#9a9188'),
    socket,
    chosen,
  }),
  ground('208bg_jpg', armoury(), { size: HALL, groups: ['208'] }),
];
