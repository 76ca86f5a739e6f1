/*
 * Draws and animates beasts on four legs. A single rig, with its bones, slots and motions, serves
 * all entries of `kinds`, while `beastPictures` draws the parts for one `BeastLook`. Rig and
 * pictures meet only by name: a slot names its picture, and motions swap `eyes` for `shut`, so a
 * renamed key must change on both sides. The slots also name `shadow`, `slash` and `glow`, which
 * `beastPictures` leaves to its caller.
 */
import type { SkeletonData, SlotData } from '../../src/engine/clipData';
import { blink, creature, eyesShut, fadeAway, HIT, motion } from './motions';
import { at, cel, dark, dot, INK, light, shape, stroke } from './paint';

export interface BeastLook {
  beast: keyof typeof kinds;
  /** Fur or scales, belly and muzzle, horns and claws, mane or wings. */
  main: string;
  second: string;
  trim: string;
  cape: string;
  glow: string;
  /** Looks friendly. */
  tame?: boolean;
}

/**
 * Drawn from first to last: the far legs go behind the trunk, the near legs before it, and all
 * four share one picture. `eyes` hangs on the head's bone and so follows the head. `slash` and
 * `glow` start at alpha 0 and show only in `gongji` and `shifa`, which key them.
 */
const slots: SlotData[] = [
  { name: 'shadow', bone: 'root', picture: 'shadow' },
  { name: 'tail', bone: 'tail', picture: 'tail' },
  { name: 'legBackFar', bone: 'legBackFar', picture: 'leg' },
  { name: 'legFrontFar', bone: 'legFrontFar', picture: 'leg' },
  { name: 'trunk', bone: 'trunk', picture: 'trunk' },
  { name: 'legBack', bone: 'legBack', picture: 'leg' },
  { name: 'legFront', bone: 'legFront', picture: 'leg' },
  { name: 'wings', bone: 'wings', picture: 'wings' },
  { name: 'head', bone: 'head', picture: 'head' },
  { name: 'eyes', bone: 'head', picture: 'eyes' },
  { name: 'slash', bone: 'slash', picture: 'slash', alpha: 0 },
  { name: 'glow', bone: 'glow', picture: 'glow', alpha: 0, blend: 'add' },
];

/** Four legs, seen from the side and looking right. */
export const beastRig: SkeletonData = {
  name: 'beast',
  bones: [
    { name: 'root' },
    { name: 'body', parent: 'root' },
    { name: 'trunk', parent: 'body', y: -66 },
    { name: 'legBack', parent: 'body', x: -44, y: -48 },
    { name: 'legBackFar', parent: 'body', x: -22, y: -52 },
    { name: 'legFront', parent: 'body', x: 30, y: -48 },
    { name: 'legFrontFar', parent: 'body', x: 52, y: -52 },
    { name: 'tail', parent: 'trunk', x: -62, y: -14 },
    { name: 'wings', parent: 'trunk', x: -14, y: -26 },
    { name: 'head', parent: 'trunk', x: 52, y: -32, scaleX: 1.16, scaleY: 1.16 },
    { name: 'slash', parent: 'body', x: 34, y: -62, scaleX: 2, scaleY: 2 },
    { name: 'glow', parent: 'head', x: 58, y: 10 },
  ],
  slots,
  animations: beastMotions(),
};

/**
 * A hoisted function, because `beastRig` above calls it while the module loads. `siwang` reads
 * `slots` during that call, so `slots` must be declared before the rig.
 */
function beastMotions(): SkeletonData['animations'] {
  // Breathing moves `trunk`, not `body`: the legs hang from `body` and so stay on the ground. The
  // head is lowest at 1000, 200 after the trunk.
  const daiji = motion(
    { duration: 1600, times: 0, fadeIn: 120 },
    {
      trunk: { move: '0 0 0, 800 0 3, 1600 0 0', scale: '0 1 1, 800 1.02 0.97, 1600 1 1' },
      head: { move: '0 0 0, 200 0 0, 1000 0 4, 1600 0 0', turn: '0 0, 900 3, 1600 0' },
      tail: { turn: '0 -8, 400 8, 800 -8, 1200 8, 1600 -8' },
      wings: { scale: '0 1 1, 800 0.92 1.06, 1600 1 1' },
    },
    blink(1100),
  );
  // A gallop. At 0 the legs are gathered under the belly, back pair forward and front pair
  // backward; at 210 they stretch apart while the body is 16 up. The far legs run 8 to 14 off the
  // near ones, so the pairs don't move as one.
  const paobu = motion(
    { duration: 420, times: 0, fadeIn: 80 },
    {
      body: { move: '0 0 0, 210 0 -16, 420 0 0', turn: '0 5, 210 -6, 420 5' },
      legBack: { turn: '0 -34, 210 40, 420 -34' },
      legBackFar: { turn: '0 -20, 210 48, 420 -20' },
      legFront: { turn: '0 36, 210 -42, 420 36' },
      legFrontFar: { turn: '0 24, 210 -50, 420 24' },
      head: { turn: '0 -5, 210 6, 420 -5' },
      tail: { turn: '0 16, 210 -12, 420 16' },
      wings: { scale: '0 1 1, 210 0.8 1.2, 420 1 1' },
    },
  );
  // Draws back to -22 by 85, lunges to 52 at `HIT` and returns. Key times must rise along a track,
  // so `HIT` has to stay above 110, the `slash` key before it, and below 290, the `scale` key
  // after it. `step` keeps the slash at alpha 0 until 110, when it jumps to 0.4.
  const gongji = motion(
    { duration: 640, times: 1, next: 'daiji' },
    {
      body: {
        move: `0 0 0 out, 85 -22 0 in, ${HIT} 52 -8 out, 300 50 0, 640 0 0`,
        turn: `0 0 out, 85 -10 in, ${HIT} 8, 320 4, 640 0`,
        scale: `0 1 1, 85 0.9 1.06 in, ${HIT} 1.12 0.92 out, 290 1 1`,
      },
      head: {
        turn: `0 0 out, 85 -22 in, ${HIT} 20 out, 320 12, 640 0`,
        move: `0 0 0, 85 -6 -6 in, ${HIT} 12 4, 320 8 2, 640 0 0`,
      },
      legFront: { turn: `0 0, 85 30 in, ${HIT} -50 out, 320 -20, 640 0` },
      legFrontFar: { turn: `0 0, 85 14 in, ${HIT} -58 out, 320 -24, 640 0` },
      legBack: { turn: `0 0, ${HIT} 30, 320 26, 640 0` },
      legBackFar: { turn: `0 0, ${HIT} 22, 320 18, 640 0` },
      tail: { turn: `0 0, 85 -20, 260 30, 640 0` },
      wings: { scale: `0 1 1, 85 0.8 1.2, ${HIT} 1.2 0.8, 640 1 1` },
      slash: { turn: '0 -70, 105 -70 out, 260 10', scale: '0 0.7 0.7, 105 0.7 0.7, 300 0.9 0.9' },
    },
    { slash: { alpha: `0 0 step, 110 0.4, ${HIT} 1 in, 300 0` } },
  );
  // Rears up by 300, holds while the glow pulses, then drops forward at 780. The glow hangs from
  // the head and is carried along by its shaking; its alpha is 0 by 720, before the front legs
  // land.
  const shifa = motion(
    { duration: 1000, times: 1, next: 'daiji' },
    {
      body: { turn: '0 0, 120 4 out, 300 -16, 640 -14 in, 780 3, 1000 0', scale: '0 1 1, 120 1.05 0.93, 300 1 1' },
      head: { turn: '0 0, 120 14 out, 300 -24, 400 -18, 500 -26, 640 -20 in, 780 12, 1000 0' },
      legFront: { turn: '0 0, 300 -40, 640 -36, 780 0' },
      legFrontFar: { turn: '0 0, 300 -56, 640 -50, 780 0' },
      tail: { turn: '0 0, 300 26, 450 -10, 640 26, 1000 0' },
      wings: { scale: '0 1 1, 300 1.3 1.2, 640 1.25 1.15, 900 1 1' },
      glow: { scale: '0 0.2 0.2 out, 320 2 2, 420 1.6 1.6, 540 2.3 2.3, 700 0.3 0.3' },
    },
    { glow: { alpha: '0 0, 160 0, 320 1, 600 1, 720 0' } },
  );
  // Crouches until 120, leaps 36 high at 320, lands at 500 and squashes at 520. The eyes stay shut
  // from 180 to 600, through the top of the leap and the landing.
  const shengli = motion(
    { duration: 900, times: 0, fadeIn: 100 },
    {
      body: {
        move: '0 0 0, 120 0 0 out, 320 0 -36 in, 500 0 0',
        scale: '0 1 1, 120 1.1 0.86, 300 0.95 1.06, 520 1.1 0.87, 700 1 1',
      },
      head: { turn: '0 0, 320 -14, 520 6, 900 0' },
      tail: { turn: '0 -20, 225 20, 450 -20, 675 20, 900 -20' },
      legFront: { turn: '0 0, 320 -28, 500 0' },
      legFrontFar: { turn: '0 0, 320 -36, 500 0' },
      legBack: { turn: '0 0, 320 26, 500 0' },
      legBackFar: { turn: '0 0, 320 34, 500 0' },
    },
    {
      eyes: {
        picture: [
          [0, 'eyes'],
          [180, 'shut'],
          [600, 'eyes'],
        ],
      },
    },
  );
  const shouji = motion(
    { duration: 380, times: 1, next: 'daiji' },
    {
      body: { move: '0 0 0 out, 70 -20 0, 380 0 0', scale: '0 1 1 out, 60 0.9 1.08, 380 1 1' },
      head: { turn: '0 0 out, 80 -22, 380 0' },
      tail: { turn: '0 0, 90 30, 380 0' },
    },
    {
      eyes: {
        picture: [
          [0, 'shut'],
          [300, 'eyes'],
        ],
      },
    },
  );
  // Loops in a sagging pose that never comes back to zero: the trunk stays 8 to 12 low over
  // standing legs.
  const shoushang = motion(
    { duration: 1200, times: 0, fadeIn: 120 },
    {
      trunk: { move: '0 0 8, 600 0 12, 1200 0 8' },
      head: { turn: '0 16, 600 20, 1200 16', move: '0 2 8, 600 3 13, 1200 2 8' },
      tail: { turn: '0 -30, 600 -34, 1200 -30' },
    },
    eyesShut,
  );
  // With no `next`, the beast doesn't go back to `daiji`. It lies splayed from 380, the body 24
  // low, and fades between 560 and 850, once the fall is over.
  const siwang = motion(
    { duration: 850, times: 1 },
    {
      body: { move: '0 0 0 out, 160 -14 -18 in, 380 -16 24, 850 -16 24', turn: '0 0 out, 160 -14 in, 380 -4, 850 0' },
      head: { turn: '0 0 out, 160 -26 in, 400 34 out, 520 28', move: '0 0 0, 160 0 0, 400 4 22' },
      legBack: { turn: '0 0, 380 60' },
      legBackFar: { turn: '0 0, 380 50' },
      legFront: { turn: '0 0, 380 -60' },
      legFrontFar: { turn: '0 0, 380 -52' },
    },
    fadeAway(slots, '0 1, 560 1, 850 0'),
  );
  return creature({ daiji, gongji, paobu, shengli, shifa, shouji, shoushang, siwang });
}

/**
 * `i * 6` leans the second pointed ear forward: the first has its tip at its own x, -22, the
 * second at 16 + 6 = 22.
 */
const ears = {
  pointed: (c: string) =>
    [-22, 16]
      .map(
        (x, i) =>
          cel(`M${x - 13} -30 L${x + i * 6} -74 L${x + 16} -32z`, c, 5, 5) +
          shape(`M${x - 4} -36 L${x + 1 + i * 6} -60 L${x + 8} -36z`, '#ffc9b0', 2.5),
      )
      .join(''),
  round: (c: string) => [-30, 22].map((x) => dot(x, -36, 15, c, 5) + dot(x, -35, 7, '#ffc9b0', 0)).join(''),
  droop: (c: string) =>
    cel('M-30 -26 Q-62 -30 -60 6 Q-42 6 -28 -10z', c, 5, 5) + cel('M28 -34 Q48 -52 60 -28 Q48 -20 36 -20z', c, 5, 5),
};
const tusk =
  shape('M20 28 Q20 10 30 4 Q34 18 30 30z', '#fff6e0', 4) + shape('M46 24 Q48 8 56 4 Q58 18 54 26z', '#fff6e0', 4);
const fang = shape('M22 30 L26 41 L31 30z', '#fff', 2.5) + shape('M42 28 L47 38 L51 26z', '#fff', 2.5);
const hornsOf = (c: string) =>
  cel('M-24 -34 Q-60 -44 -58 -88 Q-44 -62 -6 -46z', c, 5, 5) + cel('M18 -40 Q54 -50 52 -94 Q74 -56 36 -30z', c, 5, 5);
/**
 * Ink 14 wide under colour 6.5 wide leaves an outline of 3.75 on each side; both copies of the
 * path must stay alike.
 */
const antlers = (c: string) =>
  stroke('M-8 -40 Q-22 -74 -44 -92 M-18 -66 Q-10 -82 -12 -98 M18 -42 Q30 -74 54 -90 M28 -66 Q22 -82 28 -98', INK, 14) +
  stroke('M-8 -40 Q-22 -74 -44 -92 M-18 -66 Q-10 -82 -12 -98 M18 -42 Q30 -74 54 -90 M28 -66 Q22 -82 28 -98', c, 6.5);
const stripes = stroke('M-40 -34 q6 14 2 24 M-16 -40 q6 16 2 28 M10 -40 q5 14 1 24 M-52 -8 q10 4 16 0', INK, 6);
const browStripes = stroke('M2 -44 v12 M-10 -42 l4 11 M14 -42 l-4 11 M-42 -6 l12 3 M-42 8 l12 -1', INK, 5);
const fluff = (c: string) =>
  cel('M-6 8 Q-44 4 -52 -30 Q-62 -58 -38 -68 Q-40 -50 -24 -46 Q0 -40 8 -10z', c, 5, 6) +
  shape('M-38 -68 Q-58 -62 -53 -40 L-44 -44 L-38 -38 L-32 -48 Q-40 -54 -38 -68z', light(c, 0.75), 3);
const whip = (c: string, tip: string) =>
  stroke('M2 0 Q-34 4 -34 -28 Q-34 -50 -18 -52', INK, 17) +
  stroke('M2 0 Q-34 4 -34 -28 Q-34 -50 -18 -52', c, 8) +
  dot(-16, -52, 10, tip, 4);
const spines = (c: string) =>
  [-52, -30, -8, 14]
    .map((x, i) => shape(`M${x - 11} ${-36 - i} L${x - 3} ${-58 - i} L${x + 11} ${-37 - i}z`, c, 4))
    .join('');
const saddle = (c: string, trim: string) =>
  cel('M-30 -42 Q-4 -52 20 -42 L26 4 Q-2 16 -34 4z', c, 4.5, 5) + stroke('M-33 -2 Q-2 10 25 -2', trim, 5);
const wing = (c: string) =>
  cel('M8 10 Q-20 -64 -86 -74 Q-76 -50 -90 -28 Q-70 -32 -64 -8 Q-46 -18 -36 8 Q-16 0 8 16z', c, 5, 8) +
  stroke('M-84 -72 Q-40 -44 2 8 M-80 -68 Q-68 -38 -64 -12', dark(c, 0.4), 4);
/**
 * A star of 13 points: outer corners lie at `r`, inner ones at 0.8 of it, half a step further
 * round. With `r` = 58 the path begins `M58 0 L45 11`.
 */
const mane = (c: string, r = 58) =>
  cel(
    `${Array.from({ length: 13 }, (_, i) => {
      const a = (i / 13) * 2 * Math.PI;
      const b = ((i + 0.5) / 13) * 2 * Math.PI;
      return `${i ? 'L' : 'M'}${Math.round(Math.cos(a) * r)} ${Math.round(Math.sin(a) * r)} L${Math.round(Math.cos(b) * r * 0.8)} ${Math.round(Math.sin(b) * r * 0.8)}`;
    }).join(' ')}z`,
    c,
    5,
    8,
  );
const shell = (c: string, trim: string) =>
  cel('M-68 10 Q-66 -60 0 -64 Q62 -60 66 10 Q0 30 -68 10z', c, 5, 9) +
  stroke('M-34 -48 L-22 -14 L-40 14 M-22 -14 H22 L34 -46 M22 -14 L38 14', dark(c, 0.45), 5) +
  stroke('M-66 10 Q0 29 65 10', trim, 6);

/**
 * `over` is painted onto the trunk's picture, in its coordinates, so it moves with the trunk and
 * lies under the near legs.
 */
interface Kind {
  head: (look: BeastLook) => string;
  tail: (look: BeastLook) => string;
  over?: (look: BeastLook) => string;
  wings?: (look: BeastLook) => string;
}

/**
 * The order within a head matters: mane, horns and ears come first, so that the skull hides their
 * roots, while the tiger's brow stripes go on top of it. `satisfies` keeps the exact keys, from
 * which `BeastLook` takes the type of `beast`.
 */
const kinds = {
  wolf: {
    head: ({ main }) => ears.pointed(main) + skullOf(main),
    tail: ({ main }) => fluff(main),
    over: ({ cape }) => spines(cape),
  },
  fox: {
    head: ({ main }) => ears.pointed(main) + skullOf(main),
    tail: ({ main }) => [-34, 0, 34].map((turn) => at(fluff(main), 0, 0, turn)).join(''),
  },
  tiger: {
    head: ({ main }) => ears.round(main) + skullOf(main) + browStripes,
    tail: ({ main }) => whip(main, INK),
    over: () => stripes,
  },
  lion: {
    // At radius 70 even the mane's inner corners, 56 out, clear the skull, which reaches about 50
    // from the centre.
    head: ({ main, cape }) => mane(cape, 70) + ears.round(main) + skullOf(main),
    tail: ({ main, cape }) => whip(main, cape),
  },
  bear: {
    head: ({ main }) => ears.round(main) + skullOf(main),
    tail: ({ main }) => dot(0, 0, 13, main, 5),
    over: ({ cape, trim }) => saddle(cape, trim),
  },
  boar: {
    head: ({ main, cape }) => at(mane(cape, 52), -10, -2) + ears.droop(main) + skullOf(main),
    tail: ({ main }) => whip(main, main),
    over: ({ cape }) => spines(cape),
  },
  ox: {
    head: ({ main, trim }) => hornsOf(trim) + ears.droop(main) + skullOf(main),
    tail: ({ main, cape }) => whip(main, cape),
    over: ({ cape, trim }) => saddle(cape, trim),
  },
  qilin: {
    head: ({ main, trim, cape }) => at(mane(cape, 54), -8, 0) + antlers(trim) + ears.pointed(main) + skullOf(main),
    tail: ({ cape }) => fluff(cape),
    over: ({ cape, main }) =>
      stroke('M-34 -20 q8 -8 14 0 M-10 -24 q8 -8 14 0 M-24 -4 q8 -8 14 0 M2 -6 q8 -8 14 0', dark(main, 0.4), 4) +
      spines(cape),
  },
  dragon: {
    head: ({ main, trim, cape }) => hornsOf(trim) + at(spines(cape), 2, 4, -14) + skullOf(main),
    tail: ({ main, trim }) =>
      cel('M10 -14 Q-40 -8 -58 -34 Q-70 -56 -58 -82 L-44 -70 Q-44 -44 -24 -32 Q-6 -22 12 10z', main, 5, 6) +
      shape('M-58 -82 L-74 -92 L-52 -104 L-40 -84 L-44 -70z', trim, 4),
    over: ({ cape, second }) => spines(cape) + stroke('M-40 22 Q0 34 44 18', second, 9),
    wings: ({ cape }) => wing(cape),
  },
  turtle: {
    head: ({ main }) => skullOf(main),
    tail: ({ main }) => cel('M8 4 L-26 14 L6 24z', main, 5, 3),
    over: ({ cape, trim }) => at(shell(cape, trim), -4, -8),
  },
} satisfies Record<string, Kind>;

function skullOf(main: string): string {
  return cel('M-44 0 Q-46 -46 0 -48 Q44 -46 48 -4 Q50 42 4 44 Q-42 42 -44 0z', main, 5.5, 8);
}

/**
 * The boar gets a snout with nostrils, and tusks in place of fangs; the bear gets neither. It all
 * sits toward the right of the head, because the beast looks that way.
 */
const muzzle = (beast: BeastLook['beast'], second: string) =>
  cel('M6 18 Q8 2 32 2 Q60 2 60 20 Q58 38 32 38 Q8 38 6 18z', second, 4.5, 4) +
  (beast === 'boar'
    ? dot(48, 14, 11, '#e88a8a', 4) + dot(45, 14, 2.5, INK, 0) + dot(52, 14, 2.5, INK, 0)
    : shape('M38 4 Q48 -2 56 5 Q52 15 46 15 Q40 13 38 4z', INK, 2)) +
  stroke('M46 16 Q44 27 32 26', INK, 4) +
  (beast === 'boar' || beast === 'bear' ? '' : fang) +
  (beast === 'boar' ? tusk : '') +
  (beast === 'ox' ? `<circle cx="46" cy="24" r="9" fill="none" stroke="#ffcf4a" stroke-width="5"/>` : '');

/**
 * The hip is near the origin, around which the bone turns the leg, and the sole at 34 + 14 = 48.
 * Near legs hang at -48 and so stand at 0; far legs hang at -52 and stand 4 higher, which sets
 * them further away.
 */
const leg = (main: string, trim: string) =>
  cel('M-15 -8 Q0 -16 15 -8 L12 34 q10 4 8 14 h-36 Q-18 36 -13 30z', main, 5, 5) +
  stroke('M-2 46 v-7 M8 46 v-7', trim, 4);

/** The pictures of a beast but its lights. */
export function beastPictures(look: BeastLook): Record<string, string> {
  const { beast, main, second, trim } = look;
  // Widened to `Kind`, because the exact type of some entries has no `over` or `wings` to read.
  const kind: Kind = kinds[beast];
  // Slanted brows, part of both `eyes` and `shut`, so a blink doesn't drop them.
  const glare = look.tame ? '' : stroke('M-14 -18 L4 -10 M40 -18 L26 -11', INK, 6.5);
  // The iris sits low in the ink, from -5 to 7 within -12 to 8, which leaves a thick dark rim
  // above it.
  const eye = (x: number) =>
    `<ellipse cx="${x}" cy="-2" rx="8" ry="10" fill="${INK}"/><ellipse cx="${x + 0.5}" cy="1" rx="5.4" ry="6" fill="${look.glow}"/>` +
    dot(x - 2.5, -6, 3, '#fff', 0);
  // The arcs of `shut` are centred at -6 and 30, like the open eyes, so the swap doesn't shift the
  // face.
  return {
    tail: kind.tail(look),
    leg: leg(main, trim),
    trunk:
      cel('M-66 -2 Q-66 -42 -10 -42 Q62 -44 64 -4 Q64 34 4 34 Q-62 34 -66 -2z', main, 5.5, 9) +
      `<path d="M-44 22 Q0 40 46 20 Q30 32 0 32 Q-30 32 -44 22z" fill="${second}"/>` +
      (kind.over?.(look) ?? ''),
    wings: kind.wings?.(look) ?? '',
    head: kind.head(look) + muzzle(beast, second),
    eyes: eye(-6) + eye(30) + glare,
    shut: stroke('M-14 -2 Q-6 6 2 -2 M22 -2 Q30 6 38 -2', INK, 5) + glare,
  };
}
