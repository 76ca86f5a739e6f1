/*
 * Draws the trial's arena as a background, plus a small preview scene and a stamp for the sheet of
 * window 252. The arena is layered from the sky down to the spectators, and its stone and fires
 * are placed from one shared foot height.
 */
import { GOLD, INK } from '../brush/colour';
import { oval, rect, solid } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, over, quiet } from '../brush/place';
import { block, slabs } from '../buildings/walls';
import { crowd } from '../fields/hall';
import { stamp } from '../kit/marks';
import { cloudBank, pillar, starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { totem } from '../places/altar';
import { heaven, scene } from '../places/scene';
import { fence } from '../things/yard';

// The ground of the country's trial: a round stone between two fires, at nightfall.

const FOOT = 500;

/**
 * The shadow at FOOT + 16 is painted before the stone at FOOT - 4 and is wider, 200 against 190,
 * so a rim of it shows. The three rows of the crowd go from far to near: y 672, 726 and 794 with
 * sizes 1.5, 2 and 2.6 and darker colours, so each nearer row overlaps the one behind it.
 */
const arena = scene(
  heaven('#1c1850', '#34307c', '#5c4a94', '#a86a94', '#c8807a', '#8a6a94'),
  starlight(71, 120, 360),
  rays(320, 330, 620, '#ffd98a', 0.4, 22),
  glow(320, 330, 280, '#ffd98a', 0.6),
  at(60, 460, pillar(72, 90, 230, '#54508c', '#9a6a94')),
  at(590, 460, pillar(73, 100, 260, '#54508c', '#9a6a94')),
  cloudBank(74, 660, 430, 30, '#b87a8c', '#7a5484'),
  quiet('#4a3a5c', solid('M-20 440H660V1260H-20Z', '#75608e', { on: slabs(320, 440, 900, 330, '#5f4c78') })),
  at(84, FOOT, totem('#f0603a', 'tiger-head'), 0.86),
  at(556, FOOT, totem('#f0603a', 'tiger-head'), 0.86),
  oval(320, FOOT + 16, 200, 40, INK, 'opacity=".3"'),
  at(
    320,
    FOOT - 4,
    block(190, 36, 14, '#5f4c78', '#8f7aaa', oval(0, 0, 160, 28, 'none', `stroke="${GOLD}" stroke-width="4"`)),
  ),
  // Spectators on the near side. Only high screens show them.
  fence(664, 1.1, '#8a6a74'),
  crowd(31, -20, 660, 672, 1.5, ['#6a4a78', '#54508c', '#7a4c64', '#4a6484'], INK, true),
  crowd(37, -30, 670, 726, 2, ['#4f3a60', '#403c70', '#603c50', '#3a5068'], INK, true),
  crowd(41, -40, 680, 794, 2.6, ['#3a2c50', '#302e5c', '#4a2e44', '#2c4058'], INK, true),
);

/**
 * Width first, then height.
 */
const SCENE = [130, 112];
/**
 * The floor strip of the small scene starts at 82 and is 30 high, which ends exactly at this
 * height of 112.
 */
const [width, height] = SCENE;

/**
 * The stamp is drawn around 0, 0 and moved to 66, 38, the middle of its 132 by 76 picture.
 */
export default [
  windowSheet('252', {
    scene: {
      width,
      height,
      body: over(
        rect(0, 0, width, height, 8, '#cdbfe4'),
        rays(width / 2, 66, 130, '#fff3d0', 0.7, 12),
        rect(0, 82, width, 30, 8, '#9a86b8'),
        oval(width / 2, 100, 46, 7, '#6a5884', 'opacity=".5"'),
      ),
    },
    beaten: { width: 132, height: 76, body: at(66, 38, stamp(0, 0, '已击败')) },
  }),
  ground('252_bg_jpg', arena, { groups: ['252'] }),
];
