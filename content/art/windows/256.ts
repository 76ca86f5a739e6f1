import { dark, light } from '../brush/colour';
import { dot, line, rect, solid } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, list, over, times } from '../brush/place';
import { box } from '../brush/shape';
import { hall, tiled } from '../buildings/halls';
import { cloud, starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { pine } from '../plants/trees';
import { disk, ridge } from '../vista';

// The hill of the challenge at night: steps lead from lantern to lantern up to a hall below the moon.

/**
 * Feet of the lanterns, from the lowest up; the way goes on to the hall, which stands clear of the buttons. The picture
 * begins 100 above the stage.
 */
const stops = [
  [194, 900],
  [333, 765],
  [518, 686],
  [128, 585],
  [327, 433],
  [540, 406],
];

const NEAR = '#2f3068';

const stairs = ([x1, y1]: number[], [x2, y2]: number[]) =>
  list(11, (k) => {
    const share = 1 - k / 11;
    const half = 22 + 8 * share;
    return at(x1 + (x2 - x1) * share, y1 + (y2 - y1) * share, [
      solid(`M${-half} -7H${half}V8H${-half}Z`, '#8a86b8', { ink: '#2a2448', width: 2.4 }),
      line(`M${3 - half} 4H${half - 3}`, dark('#8a86b8', 0.3), 4),
    ]);
  });

const hill = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#1c1a4a', '#2f2f7a', '#4a4a9a', '#2a2a5a'),
  starlight(5, 60, 620),
  disk(420, 250, 48),
  ridge(700, '#3a3a7c', [60, 240], [330, 420], [600, 300]),
  ridge(980, NEAR, [-20, 520, 320], [320, 660, 360], [660, 560, 320]),
  rect(0, 1080, WIDTH, 306, 0, light(NEAR, 0.45)),
  at(548, 402, hall(84, tiled('#2f5f80')), 0.72),
  glow(548, 376, 130, '#ffca7a', 0.4),
  stops.slice(1).map((to, k) => stairs(stops[k], to)),
  [
    [40, 780, 1],
    [604, 900, 1.1],
    [590, 560, 0.8],
    [30, 480, 0.7],
    [70, 1030, 1.2],
    [570, 1110, 1.3],
    [180, 1190, 1.4],
    [470, 1270, 1.5],
    [30, 1300, 1.6],
  ].map(([x, y, size]) => at(x, y, pine('#2f5a5a'), size)),
  [
    [70, 690],
    [590, 800],
    [250, 600],
    [330, 1090],
    [600, 1220],
  ].map(([x, y], k) => at(x, y, cloud(k + 3, 62, { shade: '#5a5aa0' }), 0.8)),
)}</svg>`;

/** A round lantern, as large as a house. */
const lantern = (body: string, heart: string, isLit: boolean) => ({
  width: 172,
  height: 176,
  body: over(
    isLit ? glow(86, 78, 84, '#ffb45a', 0.75) : '',
    at(86, 78, [
      line('M0 -74V-56', '#2a1408', 5),
      solid('M-40 -50H40Q76 -34 76 0T40 50H-40Q-76 34 -76 0T-40 -50Z', body, { shade: 8, width: 3.6 }),
      dot(0, 0, 34, heart, { width: 0 }),
      times(3, (k) => line(`M${-34 + 34 * k} -49Q${-52 + 52 * k} 0 ${-34 + 34 * k} 49`, dark(body, 0.3), 3)),
      solid(box(-32, -58, 64, 13, 4), isLit ? '#f2c14e' : '#8a86a8', { width: 3 }),
      solid(box(-32, 46, 64, 13, 4), isLit ? '#f2c14e' : '#8a86a8', { width: 3 }),
      line('M-8 60V84M0 60V90M8 60V84', isLit ? '#ffb52e' : '#6a668a', 4),
    ]),
  ),
});

export default [
  windowSheet(
    'hill',
    {
      lit: lantern('#e8432c', '#ffcf6a', true),
      next: lantern('#f2a93a', '#fff0a8', true),
      dark: lantern('#5a5a92', '#6f6fa8', false),
    },
    '256',
  ),
  ground('256_bg_jpg', hill, { groups: ['256'] }),
];
