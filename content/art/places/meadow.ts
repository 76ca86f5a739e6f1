/*
 * Composes a bright landscape from back to front: sky, sun, clouds, distant hills, three bands of
 * grass that get darker as they come nearer, and then a cheering figure with petals drifting over
 * everything. Trees stand between the first and second bands of grass, so the order of the
 * arguments is also the order of depth.
 */
import { person } from '../banners/cast';
import { cel, oval } from '../brush/ink';
import { band, glow, HEIGHT } from '../brush/light';
import { red } from '../brush/materials';
import { at, spots } from '../brush/place';
import { petal, strewn } from '../land/air';
import { land } from '../land/ground';
import { cloud } from '../land/sky';
import { flowering } from '../plants/grass';
import { blossom } from '../plants/trees';
import { disk, ridge } from '../vista';
import { scene } from './scene';

/**
 * Moves the sky's end, the hills, the grass and the flowers together. Trees, clouds, glow, shadow
 * and figure have fixed numbers and must be moved by hand.
 */
const HORIZON = 600;

/** The meadow of the wishing tree, whose foot is at 320, 770. */
export const wishingMeadow = scene(
  band(-100, HORIZON + 120, '#7fc4ea', '#bfe6f4', '#fff0e2'),
  disk(110, 150, 44, '#fffbe8'),
  at(70, 270, cloud(3, 70)),
  at(590, 330, cloud(5, 80)),
  at(250, 230, cloud(7, 46)),
  ridge(HORIZON, '#9ccbd0', [70, 150], [330, 190], [570, 160]),
  land([HORIZON - 14, HORIZON + 8, HORIZON - 10, HORIZON + 4], HEIGHT, '#b4dc78'),
  spots('36 618 1.1, 606 616 1.2, 128 612 .8, 520 610 .8', (x, y, size) => at(x, y, blossom(), size)),
  land([HORIZON + 82, HORIZON + 60, HORIZON + 74, HORIZON + 56], HEIGHT, '#9fd05f'),
  land([HORIZON + 262, HORIZON + 280, HORIZON + 258, HORIZON + 276], HEIGHT, '#86bf4e'),
  flowering(44, '#86bf4e', HORIZON + 84, 520),
  glow(320, 450, 330, '#fff3f0', 0.8, 260),
  oval(320, 772, 150, 20, '#5f9a38', 'opacity=".5"'),
  person('hero1080', 196, 746, 0.52, {
    pose: { arms: [24, 126], nod: -6 },
    glad: true,
    look: { mouth: 'grin', main: '#e0608a', hat: 'blossom' },
    right: [cel('M-7 -44H7L10 14L0 6L-10 14Z', red, 3, 3), -8, 1.2],
  }),
  strewn(6, 40, () => petal(), { from: 120, to: 1000, size: [0.7, 1.3] }),
);
