import { cracks, goldenEgg } from '../banners/propsLuck';
import { wishTree } from '../banners/propsTrade';
import { fill } from '../brush/ink';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { at, over } from '../brush/place';
import { starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { hungLantern } from '../things/yard';
import { disk, ridge } from '../vista';

// An evening of celebration: a full moon over the pagodas, and lanterns as far as one sees.

const evening = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#2a1a5a', '#4a2a7a', '#5a2f7a', '#3a1f5a'),
  starlight(12, 46, 520),
  disk(520, 250, 46),
  glow(320, 620, 420, '#ffb86a', 0.25),
  ridge(640, '#4a3a8a', [90, 200], [320, 120], [590, 230]),
  fill('M0 640Q160 616 320 634T640 630V1336H0Z', '#3a2058'),
  [60, 580, 200, 440].map((x, k) => at(x, k < 2 ? 190 : 150, hungLantern(), k < 2 ? 0.9 : 0.6)),
)}</svg>`;

const egg = (crack = '') => ({ width: 104, height: 112, body: at(52, 60, goldenEgg(crack), 0.72) });

export default [
  windowSheet('luck', {
    egg: egg(),
    broken: egg(cracks),
    rays: { width: 560, height: 420, body: rays(280, 210, 300, '#ffca7a', 0.35, 18) },
    tree: { width: 560, height: 520, body: at(280, 500, wishTree(), 2.5) },
  }),
  ground('activityBg1_jpg', evening),
];
