/*
 * Draws and animates small looping signs and rewards, the running player, the gate of a won city,
 * a night camp and the life above the home city. A puppet here has parts, animations and drawings
 * that are tied together by part names, so a name has to be the same in all three. Keys of a
 * motion are strings of the form "time values easing", and loops end on the values they began with
 * or hide the jump. Moving parts with many copies come from lists, from which parts, motions and
 * drawings are all derived.
 */
import { CREAM, GOLD, INK } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { hours, lookOf } from '../../art/brush/hours';
import { dot, fill, flat, inked, line, oval, pen, rect, solid } from '../../art/brush/ink';
import { write } from '../../art/brush/lettering';
import { rays, shine } from '../../art/brush/light';
import { at, list, over, sized } from '../../art/brush/place';
import { gate } from '../../art/buildings/gates';
import { tiled } from '../../art/buildings/halls';
import { beams, twinkle } from '../../art/effects/glows';
import { redDot } from '../../art/kit/marks';
import { type PictureName, picture } from '../../art/kit/pictures';
import { peak } from '../../art/land/rocks';
import { puff, starlight } from '../../art/land/sky';
import { pine } from '../../art/plants/trees';
import { campfire } from '../../art/things/village';
import { type FigureEntry, figure } from '../../figures/figure';
import { heroRig } from '../../figures/hero';
import { looks } from '../../figures/looks';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { fight } from './shared';

// Clips of the campaign's maps, of idle time, and of the player's city.

const LOOP = { times: 0 };
const SUN = '#ffd65a';

/**
 * The cast silences the compiler, so `name` has to be a key of `looks`; a misspelt one is not
 * reported here.
 */
const hero = (name: string) => figure(name, looks[name] as FigureEntry);
/** "smallBox": a chest on the map that the player can open. */
const smallBox: Puppet = {
  ...parts(['light'], ['chest', { y: 24 }]),
  animations: {
    daiji: motion(
      { duration: 1800, ...LOOP },
      {
        light: { scale: '0 0.9 0.9, 900 1.1 1.1, 1800 0.9 0.9' },
        chest: {
          turn: '0 0, 1000 0, 1080 -7, 1180 7, 1280 -5, 1380 4, 1480 0, 1800 0',
          scale: '0 1 1, 900 1.05 0.94, 1000 0.98 1.04, 1480 1 1, 1800 1 1',
        },
      },
    ),
  },
  drawings: {
    light: shine(0, 0, 42, SUN, 0.8),
    chest: filters + at(0, -24, [picture('redChest', 0, 0, 58), redDot(26, -22)]),
  },
  pixels: 1.6,
};

/** "GuajiDian": a pin on the player's stage. */
const marker: Puppet = {
  ...parts(['pin', { y: 15 }]),
  animations: {
    daiji: motion(
      { duration: 1100, ...LOOP },
      { pin: { move: '0 0 0 out, 450 0 -7 in, 900 0 0, 1100 0 0', scale: '0 1 1, 900 1.1 0.9 out, 1100 1 1' } },
    ),
  },
  drawings: {
    pin: solid('M0 0Q-13 -15 -12 -24A12 12 0 0 1 12 -24Q13 -15 0 0Z', '#f0402e', {
      shade: 3,
      width: 3,
      on: dot(0, -22, 4.5, CREAM, { width: 0 }),
    }),
  },
  pixels: 2,
};

/** "drawBtn": a reward that the player can take. */
const take: Puppet = {
  ...parts(['light'], ['button']),
  animations: {
    daiji: motion(
      { duration: 1400, ...LOOP },
      {
        light: { scale: '0 0.92 0.85, 700 1.06 1.1, 1400 0.92 0.85' },
        button: { scale: '0 1 1, 200 1.05 1.05, 420 1 1, 1400 1 1' },
      },
    ),
  },
  drawings: {
    light: shine(0, 0, 78, SUN, 0.9, 40),
    button: over(
      rect(-60, -24, 120, 50, 13, '#245c1a', pen(4)),
      rect(-60, -26, 120, 46, 13, GOLD, pen(2.5)),
      rect(-55, -21, 110, 36, 10, '#4a9e2c', pen(2.2)),
      line('M-44 -15H44', '#9ad86a', 4),
      write('领取', 0, -3, 25, { to: 'middle', ink: 5 }),
      redDot(56, -22),
    ),
  },
  pixels: 2,
};

/** An item of the next city's reward, which floats in front of its light. */
const floating = (name: PictureName): Puppet => ({
  ...parts(['light', { y: -2 }], ['thing'], ['gleam', { x: 18, y: -20, alpha: 0 }]),
  animations: {
    daiji: motion(
      { duration: 2000, ...LOOP },
      {
        light: { turn: '0 0 linear, 2000 30' },
        thing: { move: '0 0 0, 1000 0 -7, 2000 0 0', turn: '0 -3, 1000 3, 2000 -3' },
        gleam: { scale: '0 0 0, 1200 0 0, 1450 1 1, 1700 0 0, 2000 0 0' },
      },
      { gleam: { alpha: '0 0 step, 1200 1 step, 1700 0' } },
    ),
  },
  drawings: {
    light: beams(12, 0, 58, SUN, 0.8),
    thing: filters + picture(name, 0, 0, 72),
    gleam: twinkle(0, 0, 18, '#fff6c8'),
  },
  pixels: 1.6,
});

/** The player's figure, which runs across the map of the world. */
const traveller = (): Puppet => {
  // The bones and pictures belong to this one look, while the rig and the movements are shared
  // with other heroes.
  const { rig, skeleton, pictures } = hero('nanzhujue');
  // Takes just these two movements from the rig. The exclamation mark only quiets the compiler and
  // checks nothing at run time.
  const { daiji, paobu } = heroRig.animations!;
  // The scale of 0.46 on the root bone shrinks the whole figure, as the other bones hang from it.
  // `paobu` is copied before LOOP makes it endless, so the shared rig keeps its own setting.
  return {
    rig,
    bones: [{ name: 'root', scaleX: 0.46, scaleY: 0.46 }, ...(skeleton.bones ?? [])],
    animations: { daiji, paobu: { ...paobu, ...LOOP } },
    drawings: pictures,
  };
};

/**
 * Colours of the paper scraps, taken in turn with `k % PAPERS.length`, so the sixth scrap is red
 * again.
 */
const PAPERS = ['#f2545b', '#4ab8ff', '#ffffff', '#ffc23a', '#6ad06a'];
/**
 * Remainders scatter the scraps in the same way each time, without random numbers: k = 1 gives x =
 * -163 and y = -241, k = 5 gives x = -215 and y = -285. Neighbours spin in opposite directions,
 * later ones faster. In `cityTaken` scrap k starts after 40k ms and falls for 2400, so the last, k
 * = 25, is gone at 3400 of 3600 ms. With more than 31 scraps the last ones would run past the end.
 */
const papers = list(26, (k) => ({
  name: `paper${k}`,
  x: -300 + ((k * 137) % 600),
  y: -330 + ((k * 89) % 200),
  turn: (k % 2 ? 1 : -1) * (160 + k * 25),
}));
/** "zhanliChChi": the gate of a city that the player has won. */
const cityTaken = (): Puppet => ({
  ...parts(
    ['rays', { y: -120 }],
    ['gate', { y: 56 }],
    ...papers.map(({ name, x, y }): [string, object] => [name, { x, y, alpha: 0 }]),
  ),
  animations: {
    daiji: motion(
      { duration: 3600, times: 1 },
      {
        rays: { scale: '0 0.2 0.2 out, 500 1 1', turn: '0 0 linear, 3600 30' },
        gate: { scale: '0 0.7 0.2 out, 260 1.03 1.1, 400 1 0.97, 500 1 1' },
        ...Object.fromEntries(
          papers.map(({ name, turn }, k) => [
            name,
            {
              move: `${k * 40} 0 0 linear, ${2400 + k * 40} ${k % 2 ? 30 : -30} 420`,
              turn: `0 0 linear, 3600 ${turn}`,
            },
          ]),
        ),
      },
      Object.fromEntries(
        papers.map(({ name }, k) => [
          name,
          { alpha: `0 0 step, ${k * 40 + 1} 1, ${1900 + k * 40} 1, ${2400 + k * 40} 0` },
        ]),
      ),
    ),
  },
  drawings: {
    rays: rays(0, 0, 420, '#ffe27a', 0.85, 12),
    gate: at(
      0,
      0,
      [
        gate(216, 176, { ...lookOf(hours.morning), ...tiled('#2c8a86') }, { bays: 5 }),
        at(0, -150, [
          rect(-58, -24, 116, 48, 6, '#24508a', pen(4)),
          write('大捷', 0, 0, 34, { to: 'middle', font: 'Ma Shan Zheng' }),
        ]),
      ],
      0.98,
    ),
    ...Object.fromEntries(
      papers.map(({ name }, k) => [name, flat('M-8 -5L6 -8L8 5L-6 8Z', PAPERS[k % PAPERS.length], 2)]),
    ),
  },
  pixels: 1.2,
});

/** "guaji": a camp at night, where heroes stand above the rewards of idle time. The middle of the popup is at 0, 0. */
const camp = (): Puppet => {
  // The size of the scene. The clip path and the sky both use it, so they change together.
  const [wide, high] = [596, 262];
  // Height of the ground within the scene, whose middle is at 0. With the scene placed at -301
  // this is -205 in the popup, close to the chest at -210 and the fire at -214.
  const ground = 96;
  // Cuts the scene to a rounded box, so that hills and trees may reach over its edge. The id has
  // to match the `url(#camp)` below.
  const night = `<clipPath id="camp"><rect x="${-wide / 2}" y="${-high / 2}" width="${wide}" height="${high}" rx="14"/></clipPath>`;
  const tent =
    solid('M-62 0L0 -92L62 0Z', '#e8a04a', { shade: 8, on: fill('M-20 0L0 -58L20 0Z', '#5a2c18') }) +
    line('M0 -92V-104', INK, 4);
  // Later drawings cover earlier ones: sky, stars, moon, hills, ground, trees, tent. The moon is a
  // crescent because a second disc in the colour of the sky covers part of it, so both have to
  // change colour together. The group opened here is closed by the last string.
  const scene = over(
    night,
    `<g clip-path="url(#camp)">`,
    fill(`M${-wide / 2} ${-high / 2}h${wide}v${high}h${-wide}Z`, '#27386e'),
    at(-wide / 2, -high / 2 - 20, starlight(5, 60, 150)),
    dot(150, -78, 26, '#fff3c4', { width: 0 }) + dot(140, -84, 24, '#27386e', { width: 0 }),
    at(0, ground - 60, [
      peak(2, -190, 20, 130, 120, { color: '#4a5a94', haze: '#6a7ab4', ink: '#34437c' }),
      peak(3, 20, 20, 150, 140, { color: '#54659e', haze: '#7484bc', ink: '#34437c' }),
      peak(4, 220, 20, 120, 106, { color: '#4a5a94', haze: '#6a7ab4', ink: '#34437c' }),
    ]),
    oval(0, ground + 40, 420, 80, '#3f6a5a'),
    oval(-20, ground + 46, 300, 60, '#4f7f66'),
    at(-262, ground + 4, pine('#2f5f54'), 0.9) +
      at(262, ground, pine('#2f5f54'), 1.05) +
      at(224, ground - 12, pine('#37695c'), 0.7),
    at(-196, ground - 10, tent, 0.9),
    '</g>',
  );
  // The fire, its glow, the chest and the stars are parts of their own, because they move while
  // the scene stands still. Their places are in the popup's coordinates, so moving the scene means
  // moving them too. The stars flash one after another: the first is brightest at 600 ms, the
  // second at 1300, the third at 2000.
  return {
    ...parts(
      ['scene', { y: -301 }],
      ['warmth', { x: -10, y: -216 }],
      ['chest', { x: -10, y: -210 }],
      ['fire', { x: -64, y: -214 }],
      ...Object.entries(alike('star', 3, (k) => ({ x: [-190, -40, 236][k], y: [-402, -392, -396][k] }))),
    ),
    animations: {
      daiji: motion(
        { duration: 3200, ...LOOP },
        {
          warmth: { scale: '0 1 1, 400 1.08 1.08, 900 0.96 0.96, 1500 1.06 1.06, 2300 0.98 0.98, 3200 1 1' },
          fire: {
            scale:
              '0 1 1, 200 0.94 1.12, 420 1.05 0.94, 700 0.96 1.1, 1000 1 1, 1900 0.95 1.12, 2400 1.04 0.95, 3200 1 1',
          },
          chest: { scale: '0 1 1, 2300 1 1, 2420 1.06 0.92, 2560 0.96 1.06, 2700 1 1, 3200 1 1' },
          ...alike('star', 3, (k) => ({
            scale: `0 0.4 0.4, ${600 + k * 700} 1 1, ${1300 + k * 700} 0.4 0.4, 3200 0.4 0.4`,
          })),
        },
      ),
    },
    drawings: {
      scene,
      warmth: shine(0, 0, 190, '#ff9a3a', 0.55, 42),
      fire: at(0, 0, campfire, 0.9),
      chest: filters + at(0, -34, inked(picture('goldChest', 0, 0, 76))),
      ...alike('star', 3, () => twinkle(0, 0, 13, '#fff6c8')),
    },
    pixels: 1.5,
  };
};

/**
 * Drawn twice by `gull`, first dark and 8 wide, then white and 4.5 wide, which leaves a dark edge
 * of 1.75 on both sides.
 */
const wings = 'M-15 2Q-8 -10 0 0Q8 -10 15 2';
/** A gull. Its outline, grey wing tips and head make sure that it doesn't look like a wave. */
const gull =
  line(wings, '#4a5a6e', 8) +
  dot(0, 1, 4.5, '#ffffff', { ink: '#4a5a6e', width: 2 }) +
  line(wings, '#ffffff', 4.5) +
  line('M-15 2L-11.5 -2M15 2L11.5 -2', '#8494a8', 4.5) +
  line('M0 4V7', '#f0a030', 3);
/**
 * Three puffs above each other, at 0, -11 and -22, which grow from a radius of 6 to 10 towards the
 * top.
 */
const smoke = over(list(3, (k) => dot([0, 5, -4][k], -k * 11, [6, 8, 10][k], '#f4f6fa', { ink: '#b8c4d4', width: 2 })));
/**
 * The length of the loop, on which other numbers rest: six puffs of smoke at 4000 ms apiece fill
 * it, and each gull's `beat` divides it without a remainder, for example 24000 / 600 = 40 wing
 * positions. A new length has to suit both.
 */
const CROSSING_TIME = 24_000;
/**
 * A cloud drifts 620 to the right in one loop, so the first goes from -560 to 60. It fades in over
 * the first 3000 ms and out over the last 3000, which hides the jump back to the start.
 */
const drifters = [
  { name: 'cloud0', y: -250, from: -560, size: 0.5 },
  { name: 'cloud1', y: -190, from: 60, size: 0.34 },
];
/** Each gull flies at another height and beats its wings at another pace. */
const birds = [
  { name: 'gull0', x: -350, y: -286, size: 0.9, beat: 600 },
  { name: 'gull1', x: -268, y: -334, size: 0.6, beat: 480 },
  { name: 'gull2', x: -150, y: -256, size: 0.72, beat: 750 },
  { name: 'gull3', x: -20, y: -318, size: 0.5, beat: 400 },
];
/**
 * The position in this list delays the smoke by 900 ms for each chimney, so that they don't puff
 * together.
 */
const chimneys = [
  { name: 'smoke0', x: -76, y: 170 },
  { name: 'smoke1', x: 300, y: 60 },
  { name: 'smoke2', x: 60, y: -20 },
];
/** "homemc_3": clouds, smoke and gulls over the player's city. */
const life: Puppet = {
  ...parts(
    ...drifters.map(({ name, from, y }): [string, object] => [name, { x: from, y, alpha: 0 }]),
    ...chimneys.map(({ name, x, y }): [string, object] => [name, { x, y, alpha: 0 }]),
    ...birds.map(({ name, x, y }): [string, object] => [name, { x, y }]),
  ),
  animations: {
    daiji: motion(
      { duration: CROSSING_TIME, ...LOOP },
      {
        ...Object.fromEntries(drifters.map(({ name }) => [name, { move: `0 0 0 linear, ${CROSSING_TIME} 620 0` }])),
        ...Object.fromEntries(
          chimneys.map(({ name }, k) => [
            name,
            {
              move: over(
                list(
                  6,
                  (n) => `${n ? ', ' : ''}${n * 4000 + k * 900} 0 0 linear, ${n * 4000 + k * 900 + 3000} 26 -70 step`,
                ),
              ),
              scale: over(
                list(
                  6,
                  (n) => `${n ? ', ' : ''}${n * 4000 + k * 900} 0.4 0.4, ${n * 4000 + k * 900 + 3000} 1.2 1.2 step`,
                ),
              ),
            },
          ]),
        ),
        ...Object.fromEntries(
          birds.map(({ name, beat }, k) => [
            name,
            {
              move: `0 0 0, ${4000 + k * 500} 180 -40, ${9000 + k * 400} 420 10, ${15_000 + k * 300} 640 -30 step, ${15_100 + k * 300} -240 0, ${CROSSING_TIME} 0 0`,
              scale: over(list(CROSSING_TIME / beat, (n) => `${n ? ', ' : ''}${n * beat} 1 ${n % 2 ? 0.55 : 1}`)),
            },
          ]),
        ),
      },
      {
        ...Object.fromEntries(
          drifters.map(({ name }) => [
            name,
            { alpha: `0 0, 3000 0.9, ${CROSSING_TIME - 3000} 0.9, ${CROSSING_TIME} 0` },
          ]),
        ),
        ...Object.fromEntries(
          chimneys.map(({ name }, k) => [
            name,
            {
              alpha: over(
                list(6, (n) => {
                  // The same start as in the chimney's `move` and `scale`, and it must stay so:
                  // the puff jumps back to the chimney and to its small size while it is
                  // invisible. For k = 1 and n = 1 it starts at 4900 ms, is thickest at 5400 and
                  // gone at 7900.
                  const from = n * 4000 + k * 900;
                  // All six puffs share one string of keys, so each but the first begins with a
                  // comma.
                  return `${n ? ', ' : ''}${from} 0, ${from + 500} 0.8, ${from + 3000} 0`;
                }),
              ),
            },
          ]),
        ),
      },
    ),
  },
  drawings: {
    ...Object.fromEntries(drifters.map(({ name, size }) => [name, at(0, 0, puff, size)])),
    ...Object.fromEntries(chimneys.map(({ name }) => [name, smoke])),
    ...Object.fromEntries(birds.map(({ name, size }) => [name, sized(0, 0, gull, size)])),
  },
  pixels: 1.2,
};

/**
 * The keys are the names of the clips, and several differ from the names of the constants behind
 * them. The same `fight` puppet serves under two names.
 */
export default [
  ...clips({}, { smallBox, GuajiDian: marker }, ['2']),
  ...clips(
    {},
    {
      drawBtn: take,
      peiyuan_mc: floating('growPill'),
      tupodan_mc: floating('breakPill'),
      juexing_mc: floating('gift'),
    },
    ['257'],
  ),
  ...clips({}, { qmkkx_a: traveller() }, ['258']),
  ...clips({}, { zhanliChChi: cityTaken(), guaji: camp() }),
  ...clips({}, { homemc_3: life, '240_fighting': fight, countryfight: fight }, ['5']),
];
