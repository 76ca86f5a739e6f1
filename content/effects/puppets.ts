/*
 * Builds the interface's clips from pictures that hang on bones, with timed tracks that move them.
 * Figures come in two forms: `busy` keeps a hero's rig and one motion, so that the limbs move,
 * while `zjm` flattens each guest into one posed picture and only stretches and tilts it. Doors,
 * twigs and words are drawn here and get their tracks from `motion`, which takes those of bones
 * first and those of slots second. The whole record is built while the module loads, so the
 * constants it reads must stand above it.
 */
import type { AnimationData } from '../../src/engine/clipData';
import { dark, light } from '../art/brush/colour';
import { dot, line, pen, rect } from '../art/brush/ink';
import { shine } from '../art/brush/light';
import { gold } from '../art/brush/materials';
import { at, over } from '../art/brush/place';
import { twinkle } from '../art/effects/glows';
import { chair, hours, nameplate, table } from '../art/feast';
import { lion } from '../art/things/faces';
import { COURIER } from '../figures/courier';
import { type Figure, type FigureEntry, figure } from '../figures/figure';
import { heroRig } from '../figures/hero';
import { looks } from '../figures/looks';
import { motion } from '../figures/motions';
import { cel, shape, stroke } from '../figures/paint';
import { posed } from '../figures/posed';
import { type Puppet, parts, title } from './puppet';

/**
 * Shared by the light behind the start words, the light between the doors and the arrow of
 * `pointing`.
 */
const GOLD = '#ffc23a';
/** Pixels for each unit of the stage. */
const FINE = 1.5;
/**
 * Files an animation under `daiji`, the name that `make.ts` also gives to frame clips by default.
 */
const daiji = (animation: NonNullable<Puppet['animations']>[string]) => ({ daiji: animation });

/**
 * The cast hides a missing entry from the type checker, so `name` must be a key of `looks`.
 */
const hero = (name: string): Figure => figure(name, looks[name] as FigureEntry);

/** Parts that a figure shows only at times: moods, and the lights of blows. */
const passing = ['calm', 'blink', 'rage', 'joy', 'pain', 'sleep', 'slash', 'glow'];

/** A figure that repeats one motion while players wait. The file has only the moods that this motion shows. */
export const busy = (name: string, doing: string, scale: number, mood?: string): Puppet => {
  // `skeleton` gives the bones, and `pictures` gives the drawings by the name of their part.
  const { rig, skeleton, pictures } = hero(name);
  // `doing` must be a motion of `heroRig`. The `!` only quiets the type checker and checks nothing
  // at run time.
  const played = heroRig.animations![doing];
  // A given mood replaces all slot tracks of the motion, not just the face, so tracks for other
  // slots go too. The single key at 0 holds the mood for the whole clip.
  const slots: AnimationData['slots'] = mood ? { face: { picture: [[0, mood]] } } : played.slots;
  // Collects the faces that the motion shows over time. A motion without a face track counts as
  // calm.
  const moods = slots?.face?.picture?.map(([, mood]) => mood) ?? ['calm'];
  // Parts outside `passing` stay, and so do the moods found above. With 'joy' the clip keeps the
  // body and the joyful face, and drops `calm`, `blink`, `slash` and the others.
  const shown = Object.entries(pictures).filter(([part]) => moods.includes(part) || !passing.includes(part));
  // The new root bone comes first and carries the size of the whole figure. Pixels shrink with it:
  // at scale 0.5 the pictures are cut at 0.75, which keeps the detail on the stage equal for small
  // and large figures. `times: 0` repeats without end, whatever the motion itself says.
  return {
    rig,
    bones: [{ name: 'root', scaleX: scale, scaleY: scale }, ...(skeleton.bones ?? [])],
    animations: daiji({ ...played, slots, times: 0 }),
    drawings: Object.fromEntries(shown),
    pixels: FINE * scale,
  };
};

/** The finger's tip is at 0, 0. */
export const hand =
  cel(
    'M-6 0 Q-14 2 -14 14 L-12 52 L-26 42 Q-38 38 -36 52 L-14 88 Q-8 98 6 98 L32 96 Q44 92 44 78 L42 46 Q40 36 30 38 Q26 32 18 34 Q12 28 6 32 L6 12 Q4 0 -6 0z',
    '#ffe0c2',
    5,
    6,
  ) +
  stroke('M8 36 V54 M20 38 V54 M32 42 V56', '#a8643a', 4) +
  shape('M-12 96 L38 94 L40 116 L-8 118z', '#c23a2a', 5) +
  stroke('M-8 110 L38 107', '#f2c14e', 5);

/** The guests of the feast, from the back row to the front: name, place, size. */
const COMPANY: [name: string, x: number, y: number, scale: number][] = [
  ['hero1114', -246, 160, 0.72],
  ['hero1117', -126, 152, 0.68],
  ['hero1120', 0, 146, 0.72],
  ['hero1115', 126, 154, 0.68],
  ['hero1113', 246, 162, 0.72],
  ['hero1007', -186, 232, 0.74],
  ['hero1080', -84, 232, 0.74],
  ['hero1051', 84, 236, 0.7],
  ['hero1061', 186, 234, 0.72],
];

/** Guests who keep their eyes open while the others laugh. */
const AWAKE = ['hero1114', 'hero1115', 'hero1080', 'hero1061'];

/** Petals in the wind on the first screen: where each begins, its size, and when it starts. */
const PETALS: [x: number, y: number, scale: number, start: number][] = [
  [290, -330, 1, 0],
  [120, -420, 0.7, 700],
  [330, -120, 1.2, 1500],
  [20, -260, 0.8, 2300],
  [260, -450, 1, 3000],
  [340, 60, 1.3, 3600],
  [150, -160, 0.9, 4100],
];

/** The colour of the great door. */
const DOOR = '#a83022';
/**
 * The left leaf, from -336 to 0, with its free edge at 0. The bone `right` mirrors the same
 * picture, so the two meet in the middle without a gap, and a change here shows on both. Planks
 * are 84 wide with the studs at their centres, such as -294 between -336 and -252. The light lines
 * lie 6 beside the dark ones and make the joints look cut in.
 */
const leaf = over(
  rect(-336, -690, 336, 1380, 0, DOOR, pen(10)),
  line('M-252 -690V690M-168 -690V690M-84 -690V690', dark(DOOR, 0.3), 6),
  line('M-246 -690V690M-162 -690V690M-78 -690V690', light(DOOR, 0.16), 4),
  [-520, -300, 260, 480].map((y) => [
    rect(-336, y, 336, 62, 0, '#d9a03c', pen(6)),
    line(`M-336 ${y + 12}H0`, '#ffe08a', 5),
    [-294, -210, -126, -42].map((x) => dot(x, y + 33, 15, '#f6cf62', { width: 5 })),
  ]),
  line('M-6 -690V690', '#f2c14e', 10),
  dot(-96, 0, 70, '#d9a03c', { width: 7 }),
  at(-96, -6, lion(gold, gold), 1.2),
  dot(-96, 62, 34, 'none', { width: 20 }),
  dot(-96, 62, 34, 'none', { width: 10, ink: '#ffe08a' }),
);

/** Clips of the start, of dialogs, and of the tutorial. */
export const interfacePuppets: Record<string, Puppet> = {
  zhuanqiu: busy(COURIER, 'paobu', 0.56, 'joy'),
  loadMc: busy('nanzhujue', 'paobu', 0.5),
  congliang: busy('nvzhujue', 'paobu', 0.6),
  fengxiangxiaoren: pointing('nvzhujue'),
  guanzhuxiaoren: pointing('nanzhujue'),
  zjm: {
    ...parts(
      ...COMPANY.map(([name, x, y, scale]): [string, object] => [name, { x, y, scale }]),
      ['table', { y: 200 }],
      ['light', { y: 290 }],
      ['chair', { y: 246, scale: 0.86 }],
      ['name', { y: -386 }],
      ['gleam', { x: -180, y: -420, alpha: 0, add: true }],
      ...PETALS.map(([x, y, scale], i): [string, object] => [`petal${i}`, { x, y, scale, alpha: 0 }]),
    ),
    animations: daiji(
      motion(
        { duration: 7200, times: 0 },
        {
          light: { scale: '0 1 1, 1800 1.14 1.14, 3600 1 1, 5400 1.14 1.14, 7200 1 1' },
          ...Object.fromEntries(
            COMPANY.map(([name], i) => {
              // Gives each guest another moment for the deepest breath, so the company doesn't
              // move as one. Guest 4 gets 900 + 1640 % 1500 = 1040. The remainder keeps the peak
              // below 2400, and so before the next key of `breath` at 2700: keys must stay in
              // order of time.
              const peak = 900 + ((i * 410) % 1500);
              // One breath of 3600 that starts and ends at 1 1. The guest gets wider and lower at
              // the peak, then slightly narrower and taller before coming back.
              const breath = (from: number) =>
                `${from} 1 1, ${from + peak} 1.014 0.98, ${from + 2700} 0.995 1.008, ${from + 3600} 1 1`;
              // Neighbours in the list lean to opposite sides, by less than a degree.
              const sway = i % 2 ? 0.8 : -0.8;
              // Two breaths and two leans fill the 7200 of the loop. The first breath ends at 3600
              // with the same values that the second begins with, and the last key equals the
              // first, so neither seam shows.
              return [
                name,
                {
                  scale: `${breath(0)}, ${breath(3600)}`,
                  turn: `0 0, ${peak} ${sway}, 3600 0, ${3600 + peak} ${sway}, 7200 0`,
                },
              ];
            }),
          ),
          name: { scale: '0 1 1, 1800 1.025 1.025, 3600 1 1, 5400 1.025 1.025, 7200 1 1' },
          gleam: {
            move: '0 0 0 linear, 900 360 30',
            scale: '0 0.4 0.4, 450 1.2 1.2, 900 0.3 0.3',
            turn: '0 0 linear, 900 120',
          },
          ...Object.fromEntries(
            PETALS.map(([, , , start], i) => [
              `petal${i}`,
              {
                move: `${start} 0 0, ${start + 1500} -150 ${110 + i * 6}, ${start + 3000} -230 ${300 + i * 9}`,
                turn: `${start} 0 linear, ${start + 3000} ${i % 2 ? 420 : -380}`,
              },
            ]),
          ),
        },
        {
          gleam: { alpha: '0 0, 450 1, 900 0' },
          ...Object.fromEntries(
            PETALS.map(([, , , start], i) => [
              `petal${i}`,
              { alpha: `${start} 0, ${start + 500} 1, ${start + 2400} 1, ${start + 3000} 0` },
            ]),
          ),
        },
      ),
    ),
    drawings: {
      ...Object.fromEntries(
        COMPANY.map(([name]) => [
          name,
          posed(hero(name), 'daiji', 0, { face: AWAKE.includes(name) ? 'calm' : 'joy', without: ['shadow'] }).svg,
        ]),
      ),
      table: table(hours.day.cloth),
      light: shine(0, 0, 150, '#fff0a0', 0.8),
      chair,
      name: { ...nameplate('url(#gilt)'), anchor: { x: 0.5, y: 0.5 } },
      gleam: twinkle(0, 0, 60, '#fff0b0'),
      ...Object.fromEntries(
        PETALS.map((_, i) => [
          `petal${i}`,
          '<path d="M0 12Q-11 2 -5 -11L0 -7 5 -11Q11 2 0 12Z" fill="#ffc4cf" stroke="#d9708a" stroke-width="1.5"/>',
        ]),
      ),
    },
    // This clip loads before all others, so it has few pixels.
    pixels: 0.72,
  },
  dianjikaishi: {
    // They lie below the chair in the middle of the picture.
    ...parts(['light', { y: 34 }], ['words', { y: 34 }]),
    animations: daiji(
      motion(
        { duration: 1600, times: 0 },
        { words: { scale: '0 1 1, 800 1.07 1.07, 1600 1 1' }, light: { scale: '0 1 1, 800 1.2 1.1, 1600 1 1' } },
        { light: { alpha: '0 0.5, 800 1, 1600 0.5' } },
      ),
    ),
    drawings: { light: shine(0, 0, 210, GOLD, 0.9, 44), words: title('点击开始', 62) },
    pixels: 1.5,
  },
  // A door of two leaves, which covers the whole stage.
  kaimen01: {
    bones: [{ name: 'light' }, { name: 'left' }, { name: 'right', scaleX: -1 }],
    slots: [
      { name: 'light', bone: 'light', picture: 'light', alpha: 0 },
      ...['left', 'right'].map((name) => ({ name, bone: name, picture: 'leaf' })),
    ],
    animations: Object.fromEntries(
      ['daiji1', 'daiji'].map((name) => [
        name,
        motion(
          { duration: 1100, times: 1 },
          {
            left: { move: '0 0 0, 120 -5 0, 200 0 0, 300 -4 0 in, 860 -360 0' },
            right: { move: '0 0 0, 120 5 0, 200 0 0, 300 4 0 in, 860 360 0' },
            light: { scale: '0 0.1 1, 300 0.2 1, 860 4 1.2' },
          },
          { light: { alpha: '0 0, 300 1, 700 1, 1100 0' } },
        ),
      ]),
    ),
    drawings: {
      light: shine(0, 0, 150, GOLD, 1, 620),
      leaf,
    },
    pixels: 1,
  },
  shuye1: {
    ...parts(['far', { turn: 14 }], ['near']),
    animations: daiji(
      motion(
        { duration: 3200, times: 0 },
        { far: { turn: '0 0, 1500 5, 3200 0' }, near: { turn: '0 0, 1700 -6, 3200 0' } },
      ),
    ),
    drawings: { far: twig('#4f8a35'), near: twig('#6aa83f') },
    pixels: 1.2,
  },
};

/** The player's figure, which jumps beside an arrow to the menu in the corner. */
function pointing(name: string): Puppet {
  // No mood is passed, so the motion's own faces stay. This runs while the record above is being
  // built, which works because `pointing` is a hoisted function and `busy` is already set; as a
  // const it would throw.
  const waving = busy(name, 'shengli', 0.6);
  // The fields after the spread replace those of the figure, so bones and drawings are copied in
  // again before the arrow is added. Its bone hangs on the scaled root: at 0.6 its place of 120,
  // -250 comes to 72, -150 on the stage.
  return {
    ...waving,
    bones: [...waving.bones!, { name: 'arrow', parent: 'root', x: 120, y: -250, angle: 38 }],
    slots: [{ name: 'arrow', bone: 'arrow', picture: 'arrow' }],
    drawings: {
      ...waving.drawings,
      arrow: cel('M0 -54 L38 -8 L16 -8 Q18 44 -34 70 Q-8 34 -14 -8 L-38 -8z', GOLD, 6, 7),
    },
  };
}

/**
 * Also called during the building of the record, so it has to remain a function declaration.
 */
function twig(color: string): string {
  // Nine leaves from the thick end of the twig to its tip.
  const leaves = Array.from({ length: 9 }, (_, i) => {
    // Follows the bend of the stem: leaf 0 sits at 6, 0, leaf 4 at -90, 56 and leaf 8 at -186, 88,
    // close to the stem's end at -200, 86. If the stem's path changes, these numbers have to
    // follow.
    const [x, y] = [6 - i * 24, i * 17 - i * i * 0.75];
    // A leaf is drawn with its base at 0, 0, so it turns around the point where it joins the stem.
    // Even and odd leaves take different angles.
    return `<g transform="translate(${x} ${y}) rotate(${i % 2 ? 160 : 100})">${cel('M0 0 Q-14 -18 0 -50 Q14 -18 0 0z', color, 3.5, 4)}</g>`;
  });
  // The stem comes first, so that the leaves cover it.
  return stroke('M20 -6 Q-90 62 -200 86', '#5a3a20', 8) + leaves.join('');
}
