/*
 * Draws the beach background and the sheet with the wheel, its pointer and two chests. The beach
 * is stacked from sky to sand, with waves that each fill everything below them. The wheel is built
 * by rotation: one field and one buoy part are computed pointing straight up, then turned into
 * place by their index.
 */
import { INK, light } from '../brush/colour';
import { dot, fill, line, oval, pen, solid } from '../brush/ink';
import { band, HEIGHT, WIDTH } from '../brush/light';
import { gold, red, violet } from '../brush/materials';
import { at, list, over, turned } from '../brush/place';
import { r1 } from '../brush/shape';
import { ground, windowSheet } from '../make';
import { tuft } from '../plants/grass';
import { palm } from '../plants/trees';
import { clam, coral, seashell, starfish } from '../things/shore';
import { chest } from '../things/vessels';

// Pictures of the summer event: a beach with five lanes on which guests run, and a wheel.

const finds = [seashell(), starfish(), coral(), clam()];

/**
 * The picture begins 100 above the stage. `SHORE` is where the water ends; `ways` are the heights of the guests' lanes.
 */
const SHORE = 300;
/**
 * Gives 376, 506, 636, 766 and 896. The first lies 20 below the last wave edge at SHORE + 56, so
 * the lanes stay on the sand.
 */
const ways = list(5, (k) => 376 + k * 130);

/**
 * An open path of eight bumps, each 81 wide, from x -4 to 644. The parity of k decides whether the
 * first bump goes up or down, so edges with different parity do not run parallel. A control point
 * 12 away bends the curve by 6.
 */
const edge = (y: number, k: number, high = 12): string =>
  `M-4 ${y}${list(8, (i) => `q40 ${(i + k) % 2 ? high : -high} 81 0`).join('')}`;
/**
 * Fills from the wavy edge down to the bottom of the picture. Calls must therefore go from top to
 * bottom: white at 282 followed by water at 294 leaves a foam line about 12 high.
 */
const foam = (y: number, k: number, color: string) => fill(`${edge(y, k)}V${HEIGHT}H-4Z`, color);

/** Footprints along a lane. */
const prints = (y: number, k: number) =>
  list(9, (i) => oval(20 + i * 76 + k * 23, y + (i % 2 ? 7 : -5), 9, 4, '#d9b272', 'opacity=".7"'));
/**
 * The foot of the pole is at 0, 0. The canopy is drawn after the pole and covers its top.
 */
const sunshade = over(
  line('M0 0L8 -96', '#8a5a34', 8),
  solid('M-62 -74Q-40 -128 12 -126Q62 -118 74 -64Q40 -78 8 -70Q-28 -84 -62 -74Z', red.own, {
    shade: 6,
    width: 4,
    on: fill('M12 -126Q-14 -110 -26 -78Q-8 -78 8 -70Q20 -100 12 -126Z', '#fff3d5'),
  }),
);
/**
 * The flagpole stands at x 15, the middle of the right tower between 8 and 22.
 */
const castle = over(
  solid('M-34 0V-30H-20V-48H-8V-30H8V-56H22V-30H34V0Z', '#e8c07a', { shade: 5, width: 3.6 }),
  line('M15 -56V-76', '#8a5a34', 4),
  fill('M15 -76L34 -69L15 -62Z', red.own),
);

/**
 * The ripples are scattered by remainders, so they look irregular yet come out the same on every
 * run: k = 7 gives x 79 and y 215. Their y stays between 196 and 275, above the first foam.
 * Mapping the lanes over prints passes the lane's index as k, which shifts each lane's footprints
 * by another 23. Six spots share four finds, so the last two repeat the first two.
 */
const beach = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, 180, '#8fdcf6', '#d8f6fa'),
  band(180, SHORE - 150, '#2f9fd0', '#54c4e0', '#7fdce6'),
  list(16, (k) => line(`M${(k * 97) % 600} ${196 + ((k * 37) % 80)}q16 -9 32 0`, '#ffffff', 4, 'opacity=".6"')),
  foam(SHORE - 18, 0, '#ffffff'),
  foam(SHORE - 6, 1, '#a8e4e4'),
  foam(SHORE + 8, 0, '#ffffff'),
  foam(SHORE + 18, 0, '#e0bd7c'),
  foam(SHORE + 56, 1, '#f3d79a'),
  band(SHORE + 380, HEIGHT - SHORE - 380, ['#f3d79a', 0, 0], ['#eec683', 0.5], '#e6b874'),
  ways.map(prints),
  at(30, 470, palm(0, 0, 0.9, true)),
  at(612, 380, palm(0, 0, 0.8, false)),
  at(566, 640, sunshade, 0.9),
  at(70, 770, castle, 1),
  at(612, 905, sunshade, 0.8),
  [
    [250, 424],
    [480, 556],
    [150, 690],
    [398, 820],
    [250, 944],
    [520, 950],
  ].map(([x, y], k) => at(x, y, finds[k % finds.length], 0.3)),
  list(9, (k) => at(k * 80, 1110 + (k % 2) * 22, tuft('#8fae54'), 1.6)),
)}</svg>`;

/** A wheel with ten fields inside a lifebuoy. The client puts the prizes on it. */
const RADIUS = 222;
/**
 * Outer radius of the ring; the red parts fill the space between RADIUS and this.
 */
const BUOY = 254;
/**
 * A sector of 36 degrees, 18 to either side of straight up, with corners about 68.6 across and
 * 211.1 up. Ten of them close the circle, and the even number lets the two colours alternate
 * without a clash where the last meets the first.
 */
const field = (k: number) => {
  const a = Math.PI / 10;
  const [w, h] = [r1(RADIUS * Math.sin(a)), r1(RADIUS * Math.cos(a))];
  const color = k % 2 ? '#fff3d5' : '#8fdce8';
  return turned(k * 36, solid(`M0 0L${-w} ${-h}A${RADIUS} ${RADIUS} 0 0 1 ${w} ${-h}Z`, color, { width: 2.6 }));
};
/** A red part of the buoy, with a rope at each end. */
const piece = (k: number) => {
  // The same half angle as a field, so red part k lies over the angle of field 2k, and turning by
  // 72 leaves white gaps of equal size.
  const [sin, cos] = [Math.sin(Math.PI / 10), Math.cos(Math.PI / 10)];
  // A point on one side of the part at radius r; side is -1 for left and 1 for right. Inside this
  // function the name hides the wave function above.
  const edge = (r: number, side: number) => `${r1(side * r * sin)} ${r1(-r * cos)}`;
  // The inner arc runs back from right to left, so its sweep flag is 0 where the outer arc has 1.
  const d = `M${edge(RADIUS, -1)}L${edge(BUOY, -1)}A${BUOY} ${BUOY} 0 0 1 ${edge(BUOY, 1)}L${edge(RADIUS, 1)}A${RADIUS} ${RADIUS} 0 0 0 ${edge(RADIUS, -1)}Z`;
  const rope = `M${edge(RADIUS, -1)}L${edge(BUOY, -1)}M${edge(BUOY, 1)}L${edge(RADIUS, 1)}`;
  // The wide dark stroke below the narrower one leaves a border of 2.5 along the rope.
  return turned(k * 72, over(fill(d, red.own), line(rope, INK, 11), line(rope, '#ffd98a', 6)));
};
/**
 * The fields come last and cover the inner disc except for its rim, which is 3 wider than they
 * are.
 */
const wheel = at(260, 260, [
  dot(0, 5, BUOY, '#c8b69a', { width: 4 }),
  dot(0, 0, BUOY, '#fffaf0', { width: 4 }),
  list(5, piece),
  `<circle r="${BUOY - 7}" fill="none" stroke="#ffffff" stroke-width="4" opacity=".55"/>`,
  `<circle r="${BUOY}" fill="none" ${pen(4)}/>`,
  dot(0, 0, RADIUS + 3, '#ffffff', { width: 4 }),
  list(10, field),
]);

/**
 * The hub's centre is at 60, 130, below the picture's own middle at 60, 95, and the tip reaches up
 * to y 6.
 */
const pointer = at(60, 130, [
  solid('M-20 0L0 -124L20 0Z', red.own, { shade: 5, width: 3.6 }),
  solid('M36 0A36 36 0 1 1 -36 0A36 36 0 1 1 36 0Z', gold.own, { shade: 5, width: 3.6 }),
  dot(0, 0, 20, light(red.own, 0.2), { width: 3 }),
]);

export default [
  windowSheet(
    'beach',
    {
      chest: { width: 90, height: 90, body: at(45, 48, chest()) },
      great: { width: 90, height: 90, body: at(45, 48, chest(violet)) },
      wheel: { width: 520, height: 520, body: wheel },
      pointer: { width: 120, height: 190, body: pointer },
    },
    '255',
  ),
  ground('255_bg_jpg', beach, { groups: ['255'] }),
];
