/*
 * Builds the clips of blows and skills from one table, `kinds`, whose entries hold colours,
 * pictures and timed pieces. `plain`, `great`, `sent` and `gathering` each turn an entry into a
 * puppet: they join the entry's pictures or pieces with shared light and flying bits, and hand
 * them to `event` with a length and a set of named pictures. `made` and `greatBlow` name the
 * results, and the default export groups them. Many times are counted from LANDS, so that light,
 * hoop, bits and the kind's own pieces keep their distance from the blow when it is moved.
 */
import { at, list } from '../../art/brush/place';
import { type Look, looks } from '../../art/effects/looks';
import {
  arrow,
  beam,
  bit,
  boulder,
  cracks,
  crescent,
  crystal,
  flare,
  halo,
  hoop,
  lightning,
  orb,
  pit,
  puff,
  scorch,
  streak,
  tongue,
  wave,
  whirl,
} from '../../art/effects/matter';
import type { Family } from '../../tables/skillWords';
import { burst, close, come, drift, event, flash, gather, grow, type Piece, stick, stroke, widen } from '../event';
import { clips } from '../make';
import type { Puppet } from '../puppet';

// Clips of attacks and great skills, by what strikes. A fighter's feet are at 0, 0. Blows come from the left, and the
// stage mirrors them for the other side. Each kind has four clips: light that gathers in the attacker's hand, a thing
// that flies to the target, a common blow, and a great one.

/** Milliseconds from the clip's beginning until the blow lands. */
const LANDS = 150;
/**
 * Negative y points up from the feet, so this is 50 above the ground. `sent` puts the whole flying
 * thing at this height.
 */
const CHEST_Y = -50;

/**
 * Helpers such as `burst` give several pieces at once, so an item may itself be an array. Nesting
 * stops at one level, which is also as deep as the `flat()` in `sent` reaches.
 */
type Pieces = (Piece | Piece[])[];
/**
 * Pieces name their picture by a key, and `common` supplies the keys: flare, halo, hoop, bit and
 * whatever `more` adds. A piece in `plain`, `great` or `leaves` has to use one of these.
 * `sent.picture` is different: it holds the drawing itself, not a key.
 */
interface Kind {
  look: Look;
  /** A small picture. Many copies gather in the attacker's hand, and fly off where the blow strikes. */
  bit: string;
  /** How the copies of `bit` fly off. */
  flies?: { fall?: number; spin?: number; along?: boolean; from?: number; to?: number };
  /** More pictures for `plain` and `great`. */
  more?: Record<string, string>;
  /**
   * Kinds without it, such as zhiliao and dun, get just the hoop, the flare and the flying bits
   * that the function `plain` adds.
   */
  plain?: Pieces;
  great: Pieces;
  /** A mark of the great blow on the ground, below all figures. */
  leaves?: Piece;
  /** The skill helps its target instead of hurting it. */
  isGentle?: boolean;
  /** The thing that flies to the target. Without it, a ball of light flies. */
  sent?: { picture: string; turn?: number; spin?: number };
}

const { steel, gold, fire, ice, thunder, wind, stone, poison, dark, sun, life, bloom, rage, paper, soot, dust } = looks;
/** Colours of water, darker than those of ice. */
const sea: Look = { ink: '#123a7a', deep: '#1f7fd8', body: '#5ac4f4', light: '#f0fdff' };

/** Draws something on both sides of the target, so that players still see the target. */
const around = (
  lasts: number,
  picture: (k: number) => string,
  ...places: [x: number, size: number, wait: number, turn?: number][]
) => places.map(([x, size, wait, turn = 0], k) => grow(picture(k), LANDS + wait, lasts, { x, size, turn }));

/**
 * The Record type makes the compiler ask for an entry for each Family. The table is built while
 * the module loads, and it calls `rolling`, `strikes`, `turning`, `swallow` and `opening` from
 * further down. That works because they are function declarations, which are hoisted; as `const`
 * arrows they would throw here.
 */
const kinds: Record<Family, Kind> = {
  zhan: {
    look: steel,
    bit: bit('dart', gold),
    flies: { along: true },
    more: { cut: crescent(steel), line: streak(steel, 190, 15) },
    plain: [stroke('cut', LANDS - 30, 250, { y: CHEST_Y, turn: 30, size: 0.8 })],
    great: [
      stroke('cut', LANDS - 40, 330, { y: -58, turn: 34, size: 1.35 }),
      stroke('cut', LANDS + 60, 330, { y: -46, turn: -34, size: -1.35 }),
      stroke('line', LANDS + 170, 330, { y: CHEST_Y, turn: -5, size: 1.4 }),
    ],
    sent: { picture: at(0, 0, crescent(steel), 0.7), turn: 90 },
  },
  jian: {
    look: paper,
    bit: bit('feather', paper, 1),
    flies: { spin: 300, fall: 40 },
    more: { arrow: arrow(paper) },
    plain: [stick('arrow', [-60, 0], [LANDS - 30, LANDS], 320, { x: -14, y: CHEST_Y, size: 0.8 })],
    great: list(6, (k) =>
      stick('arrow', [-190, -330], [LANDS - 110 + 42 * k, LANDS + 42 * k], 460, {
        x: [-8, -52, 26, -30, 48, 4][k],
        y: [-64, -22, -30, -52, -8, -18][k],
        turn: 60,
        size: 1.1,
      }),
    ),
    sent: { picture: arrow(paper) },
  },
  zhua: {
    look: rage,
    bit: bit('drop', rage, 0.9),
    flies: { fall: 60, spin: 200 },
    more: { gash: crescent(rage, 30) },
    plain: list(3, (k) =>
      stroke('gash', LANDS - 40 + 30 * k, 260, { x: 20 * k - 20, y: -58 + 12 * k, turn: 62, size: 0.7 }),
    ),
    great: [1, -1].flatMap((side, hand) =>
      list(3, (k) =>
        stroke('gash', LANDS - 40 + 130 * hand + 26 * k, 330, {
          x: side * (26 * k - 26),
          y: -66 + 16 * k,
          turn: side * 60,
          size: side * 1.15,
        }),
      ),
    ),
    sent: { picture: at(0, 0, crescent(rage, 30), 0.7), turn: 90 },
  },
  huo: {
    look: fire,
    bit: bit('flame', fire, 0.9),
    flies: { fall: -30, spin: 120 },
    more: { tongue: tongue(fire), lick: tongue(fire, -22), scorch: scorch(fire), smoke: puff(soot) },
    plain: [grow('tongue', LANDS, 340, { x: -24, size: 0.62 }), grow('lick', LANDS + 50, 340, { x: 26, size: 0.72 })],
    leaves: flash('scorch', LANDS, 850, { size: 1.4 }),
    great: [
      drift('smoke', 3, LANDS + 200, 620, { y: -90, width: 90, tall: 70, size: 0.9 }),
      around(460, (k) => (k % 2 ? 'lick' : 'tongue'), [-46, 1.05, 20], [48, 1.2, 60], [-78, 0.74, 90], [80, 0.8, 120]),
      drift('bit', 6, LANDS + 160, 640, { y: -30, width: 130, tall: 120 }),
    ],
  },
  bing: {
    look: ice,
    bit: bit('crystal', ice, 0.9),
    flies: { fall: 90, spin: 300 },
    more: { crystal: crystal(ice) },
    plain: [
      grow('crystal', LANDS, 330, { x: -28, turn: -16, size: 0.55 }),
      grow('crystal', LANDS + 40, 330, { x: 28, turn: 14, size: 0.65 }),
    ],
    great: [
      around(480, () => 'crystal', [-34, 0.95, 30, -10], [36, 1.1, 90, 11], [-62, 0.66, 0, -24], [66, 0.74, 120, 25]),
      burst('bit', 9, LANDS + 430, 420, {
        y: -46,
        reach: 96,
        from: 180,
        to: 360,
        fall: 110,
        spin: 300,
        seed: 'shatter',
      }),
    ],
  },
  shui: {
    look: sea,
    bit: bit('drop', sea, 0.9),
    flies: { fall: 130, from: 190, to: 350 },
    more: { wave: wave(sea) },
    plain: [widen('halo', LANDS + 60, 320, { size: 0.8 })],
    great: [
      rolling('wave', { y: 6, size: 1.2 }),
      widen('halo', LANDS + 110, 420, { size: 1.2 }),
      burst('bit', 9, LANDS + 120, 560, { x: 30, y: -60, reach: 120, from: 200, to: 350, fall: 150, seed: 'spray' }),
    ],
  },
  lei: {
    look: thunder,
    bit: bit('dart', gold),
    flies: { along: true },
    more: { bolt: lightning(thunder, 'first'), fork: lightning(thunder, 'second') },
    plain: [strikes('bolt', LANDS - 10, 110, { y: -12, size: 0.62 })],
    great: [
      strikes('bolt', LANDS - 20, 170, { y: -4 }),
      strikes('fork', LANDS + 110, 130, { x: 26, y: 2, size: -0.9 }),
      strikes('bolt', LANDS + 220, 120, { x: -30, size: 0.8 }),
      flash('flare', LANDS + 100, 130, { x: 26, y: -10, size: 0.9 }),
      flash('flare', LANDS + 210, 120, { x: -30, y: -10, size: 0.7 }),
    ],
  },
  feng: {
    look: wind,
    bit: bit('leaf', life, 0.9),
    flies: { spin: 500, fall: -30 },
    more: { whirl: whirl(wind), cut: crescent(wind, 34) },
    plain: [stroke('cut', LANDS - 30, 260, { y: CHEST_Y, turn: -18, size: 0.85 })],
    great: [
      list(5, (k) => turning('whirl', LANDS - 60 + 24 * k, 560, { y: -4 - 26 * k, size: 0.66 + 0.17 * k }, k)),
      burst('bit', 8, LANDS + 60, 640, { y: -70, reach: 130, flat: 0.6, fall: -40, spin: 600, seed: 'leaves' }),
    ],
    sent: { picture: at(0, 0, crescent(wind, 34), 0.7), turn: 90 },
  },
  yun: {
    look: stone,
    bit: bit('rock', stone),
    flies: { fall: 100, spin: 240, from: 195, to: 345 },
    more: { boulder: boulder(stone), cracks: cracks(stone), dust: puff(dust) },
    plain: [
      widen('dust', LANDS, 420, { x: -34, y: -8, size: 0.8 }),
      widen('dust', LANDS + 20, 440, { x: 36, y: -6, size: 0.9 }),
    ],
    leaves: flash('cracks', LANDS, 900, { size: 1.2, flat: 0.8 }),
    great: [
      list(6, (k) => {
        // Clouds of dust go left and right by turns, each further out, smaller and 12 ms later
        // than the one before: k = 0 gives x = -44 at size 1.3, k = 1 gives x = 58 at 1.2, and k =
        // 5 gives x = 114 at 0.8.
        const side = k % 2 ? 1 : -1;
        return widen('dust', LANDS + 12 * k, 560, { x: side * (44 + 14 * k), y: -6, size: 1.3 - 0.1 * k });
      }),
      come('boulder', [-70, -380], [0, LANDS], { y: -48, size: 1.3 }),
    ],
    sent: { picture: bit('rock', stone, 2), spin: 400 },
  },
  du: {
    look: poison,
    bit: bit('bubble', poison),
    flies: { fall: -20 },
    more: { puff: puff(poison), drop: bit('drop', poison, 0.9) },
    plain: [
      widen('puff', LANDS, 420, { x: -26, y: -28, size: 0.9 }),
      widen('puff', LANDS + 40, 420, { x: 24, y: -44, size: 1 }),
    ],
    great: [
      burst('drop', 8, LANDS, 520, { y: -40, reach: 110, from: 190, to: 350, fall: 130, seed: 'splash' }),
      list(6, (k) =>
        widen('puff', LANDS + 30 * k, 520, {
          x: [-50, 52, -22, 26, -70, 70][k],
          y: [-14, -16, -4, -4, -34, -38][k],
          size: 1 - 0.05 * k,
        }),
      ),
      drift('bit', 6, LANDS + 180, 640, { y: -20, width: 120, tall: 120 }),
    ],
  },
  an: {
    look: dark,
    bit: bit('feather', dark),
    flies: { spin: 240, fall: 30 },
    more: { pit: pit(dark), thorn: streak(dark, 110, 18) },
    plain: [flash('pit', LANDS - 30, 230, { y: CHEST_Y, size: 0.8 })],
    great: [
      gather('bit', 6, 0, 240, { y: CHEST_Y, reach: 120 }),
      swallow('pit', LANDS, { y: CHEST_Y, size: 1.5 }),
      burst('thorn', 9, LANDS + 110, 420, { y: CHEST_Y, reach: 118, along: true, seed: 'thorns' }),
      drift('bit', 5, LANDS + 240, 640, { y: -30, width: 130, tall: 90, spin: 300 }),
    ],
  },
  guang: {
    look: sun,
    bit: bit('gleam', sun),
    flies: { spin: 120, fall: -20 },
    more: { beam: beam(sun) },
    plain: [widen('halo', LANDS, 300, { size: 0.8 })],
    great: [
      opening('beam', LANDS - 60, 440, { y: 4 }),
      drift('bit', 8, LANDS + 60, 760, { width: 140, tall: 160 }),
      widen('halo', LANDS + 140, 460, { size: 1.5 }),
    ],
  },
  zhiliao: {
    look: life,
    bit: bit('petal', bloom),
    flies: { spin: 260, fall: -20 },
    more: { rise: streak(life, 130, 13), plus: bit('plus', life, 2) },
    isGentle: true,
    great: [
      list(4, (k) =>
        stroke('rise', LANDS + 50 * k, 460, { x: [-46, 44, -22, 24][k], y: -56, turn: -90, size: 0.9 - 0.08 * k }),
      ),
      drift('bit', 8, LANDS, 800, { width: 130, tall: 140, spin: 400 }),
      drift('plus', 3, LANDS + 60, 760, { y: -20, width: 110, tall: 110, size: 0.7 }),
    ],
    sent: { picture: bit('petal', bloom, 1.8), spin: 500 },
  },
  dun: {
    look: ice,
    bit: bit('plate', ice, 1),
    flies: { spin: 200, fall: 40 },
    more: { plate: bit('plate', ice, 1.5), shine: bit('plate', gold, 1.5) },
    isGentle: true,
    great: [
      list(9, (k) => {
        // Nine plates stand 40 degrees apart. Subtracting half of pi puts the first at the top,
        // because y grows downwards.
        const angle = ((k / 9) * 2 - 0.5) * Math.PI;
        // The plates form an oval around the point 0, -56, which is 64 wide and 72 high from its
        // middle. For k = 0 this gives x = 0 and y = -128.
        const [x, y] = [64 * Math.cos(angle), -56 + 72 * Math.sin(angle)];
        // The offset is 90% of the way from the oval's middle to the plate, so adding 56 takes the
        // middle's height out again. The golden shine starts at 340 ms for the first plate and
        // follows the circle in steps of 32 ms. Each step gives a pair, hence the `flat()` behind
        // the list.
        return [
          stick('plate', [0.9 * x, 0.9 * (y + 56)], [18 * k, LANDS + 18 * k], 620, { x, y, size: 1.1 }),
          flash('shine', LANDS + 190 + 32 * k, 170, { x, y, size: 1.25 }),
        ];
      }).flat(),
    ],
    sent: { picture: bit('plate', ice, 1.8), spin: 300 },
  },
};

/** A wave that rolls through the target and breaks behind it. */
function rolling(picture: string, { y = 0, size = 1 }): Piece {
  // Keys are a time, one or two values and an easing towards the next key; "step" holds the value
  // until then. The wave stays hidden for 20 ms, comes from 170 to the left and reaches the target
  // at 190 ms. It is at full size shortly before that, then spreads and sinks to a tenth of the
  // height while it fades, until 490 ms.
  return {
    picture,
    y,
    alpha: [
      [0, 0, 'step'],
      [20, 1, 'step'],
      [LANDS + 260, 1],
      [LANDS + 340, 0],
    ],
    move: [
      [20, -170, 0, 'in'],
      [LANDS + 40, 0, 0, 'out'],
      [LANDS + 340, 74, 0],
    ],
    scale: [
      [20, 0.5 * size, 0.2 * size, 'out'],
      [LANDS + 30, size, 1.08 * size, 'inOut'],
      [LANDS + 170, 1.16 * size, 0.86 * size, 'in'],
      [LANDS + 340, 1.5 * size, 0.1],
    ],
  };
}

/** A bolt that appears at once, flickers and disappears. */
function strikes(picture: string, at: number, lasts: number, { x = 0, y = 0, size = 1 }): Piece {
  // With `at` = 130 and `lasts` = 170 the bolt shows at 130 ms, drops to 0.35 at 198, is bright
  // again at about 224 and fades out by 300. A negative size mirrors the bolt from left to right;
  // `Math.abs` keeps its height positive, so that it isn't turned upside down as well.
  return {
    picture,
    x,
    y,
    alpha: [
      [0, 0, 'step'],
      [at, 1, 'step'],
      [at + 0.4 * lasts, 0.35, 'step'],
      [at + 0.55 * lasts, 1, 'out'],
      [at + lasts, 0],
    ],
    scale: [
      [at, 1.25 * size, Math.abs(size)],
      [at + lasts, 0.5 * size, Math.abs(size)],
    ],
  };
}

/** One turn of a whirl. It shows its front and its back by turns, while the whole whirl moves on. */
function turning(picture: string, at: number, lasts: number, { y = 0, size = 1 }, k: number): Piece {
  // The number of half turns, each from one side to the other. With `lasts` = 560 each takes 112
  // ms.
  const TURNS = 5;
  // One key more than there are turns, because the first key is the starting position.
  const swings = list(TURNS + 1, (n): [number, number, number, 'inOut'] => {
    // The ring starts at half size and is full from the third key on: 0.5, 0.75, 1, 1 and so on,
    // times `size`.
    const grown = size * Math.min(1, 0.5 + 0.25 * n);
    // The width changes its sign from key to key and passes through zero between them, which looks
    // like a flat picture turning round. Adding k makes neighbouring rings start on opposite
    // sides, so they don't swing in step.
    return [at + (n / TURNS) * lasts, (n + k) % 2 ? grown : -grown, grown, 'inOut'];
  });
  // Rings with a larger k, which the caller places higher, drift further to the right: the first
  // ends at x = 34, the fifth at x = 54. This bends the whirl as it moves.
  return {
    picture,
    y,
    alpha: [
      [0, 0, 'step'],
      [at, 1, 'step'],
      [at + 0.7 * lasts, 1],
      [at + lasts, 0],
    ],
    move: [
      [at, -36, 0],
      [at + lasts, 34 + 5 * k, -8],
    ],
    scale: swings,
  };
}

/** Something that grows and then collapses. */
function swallow(picture: string, lands: number, { y = 0, size = 1 }): Piece {
  // It reaches `size` at the moment of the blow, swells to 1.15 of it within 60 ms and shrinks to
  // almost nothing in the next 60. The picture stays fully visible until that end, so the collapse
  // is seen and not a fade.
  return {
    picture,
    y,
    alpha: [
      [0, 0, 'step'],
      [20, 1, 'step'],
      [lands + 120, 0],
    ],
    scale: [
      [20, 0.1, 0.1, 'out'],
      [lands, size, size, 'in'],
      [lands + 60, 1.15 * size, 1.15 * size, 'in'],
      [lands + 120, 0.1, 0.1],
    ],
  };
}

/** Light from a gap that opens and closes. */
function opening(picture: string, at: number, lasts: number, { y = 0, size = 1 }): Piece {
  // Only the width changes, so the light opens like a door at full height. Two keys have fixed
  // delays of 70 and 150 ms and the next comes at 0.6 of `lasts`; `lasts` must therefore be above
  // 250 to keep the keys in order. The present call uses 440, which puts that key at 264.
  return {
    picture,
    y,
    alpha: [
      [0, 0, 'step'],
      [at, 1, 'step'],
      [at + lasts, 0],
    ],
    scale: [
      [at, 0.08 * size, size, 'in'],
      [at + 70, 0.2 * size, size, 'out'],
      [at + 150, 1.35 * size, size, 'inOut'],
      [at + 0.6 * lasts, 1.1 * size, size, 'in'],
      [at + lasts, 0.02, size],
    ],
  };
}

/**
 * The names that pieces may use as their `picture`. `more` comes last, so an entry there called
 * "flare" or "bit" would replace the shared one. Inside this function `bit` is the kind's picture
 * and hides the imported function.
 */
const common = ({ look, bit, more }: Kind) => ({
  flare: flare(look),
  halo: halo(look),
  hoop: hoop(look),
  bit,
  ...more,
});

/**
 * The kind's `flies` is spread last and so replaces the defaults of the burst. For yun the angles
 * -80 to 70 become 195 to 345 and the fall of 40 becomes 100, while reach and size stay, as
 * `flies` has no such fields.
 */
const plain = (kind: Kind): Puppet =>
  event(
    620,
    common(kind),
    ...(kind.plain ?? []),
    widen('hoop', LANDS, 280, { x: 4, y: CHEST_Y, size: 0.9 }),
    flash('flare', LANDS, 130, { x: 4, y: CHEST_Y, size: 0.66 }),
    burst('bit', 6, LANDS + 10, 430, {
      x: 8,
      y: CHEST_Y,
      reach: 88,
      from: -80,
      to: 70,
      fall: 40,
      size: 0.8,
      ...kind.flies,
    }),
  );

const great = (kind: Kind): Puppet => {
  // What a hit shows at the target's chest. It is kept apart from the other pieces because gentle
  // skills leave it out. Here too `flies` wins over the default fall of 60.
  const impact = [
    widen('hoop', LANDS, 320, { y: CHEST_Y, size: 1.5 }),
    flash('flare', LANDS, 200, { y: CHEST_Y, size: 1.25 }),
    ...burst('bit', 9, LANDS + 20, 620, { y: CHEST_Y, reach: 134, fall: 60, ...kind.flies }),
  ];
  // The halo closes until the blow lands and widens from that same moment, so the two pieces look
  // like one light. A gentle kind passes an empty array in place of the impact, and `event` gets
  // no extra piece.
  return event(
    1100,
    common(kind),
    close('halo', LANDS, { size: 1.1 }),
    widen('halo', LANDS, 440, { size: 1.9 }),
    ...kind.great,
    kind.isGentle ? [] : impact,
  );
};

/** The clip of a great blow, called `name`. Its mark on the ground is called `name` with "_di" behind it. */
const greatBlow = (name: string, kind: Kind): Record<string, Puppet> => ({
  [name]: great(kind),
  ...(kind.leaves && { [`${name}_di`]: event(1100, common(kind), kind.leaves) }),
});

/** Milliseconds from the clip's beginning until the flying thing sets out and arrives. */
const SETS_OUT_AT = 20;
/**
 * Also sets the clip's length, since `sent` ends 50 ms later, when the tail has faded.
 */
const ARRIVES_AT = 280;
/**
 * The head has no `move` and stays at x = 0 within this clip. Flight is suggested by the tail and
 * the bits, which slip back to the left of it.
 */
const sent = ({ look, bit, sent }: Kind): Puppet => {
  // Without `sent` the head is a ball in the kind's colours, and the zero turn and spin leave it
  // upright. The parameter `sent` hides the function's own name here.
  const { picture: head = orb(look), turn = 0, spin = 0 } = sent ?? {};
  // The tail starts as a stub just behind the head, at -64 + 58 = -6, and stretches back to -64
  // within 130 ms of setting out. The head shows from the first moment, but small, and is at full
  // size 60 ms after setting out.
  const pieces: Pieces = [
    {
      picture: 'tail',
      x: -64,
      alpha: [
        [0, 0, 'step'],
        [SETS_OUT_AT, 0.9, 'step'],
        [ARRIVES_AT - 10, 0.9],
        [ARRIVES_AT + 50, 0],
      ],
      scale: [
        [SETS_OUT_AT, 0.1, 0.7, 'out'],
        [SETS_OUT_AT + 130, 1.1, 1],
      ],
      move: [
        [SETS_OUT_AT, 58, 0, 'out'],
        [SETS_OUT_AT + 130, 0, 0],
      ],
    },
    list(4, (k): Piece => {
      // The four bits leave one after the other, at 40, 85, 130 and 175 ms. Each lives for 110 ms,
      // so the last is gone at 285, before the clip ends at 330.
      const at = SETS_OUT_AT + 20 + 45 * k;
      return {
        picture: 'bit',
        turn: 90 * k,
        alpha: [
          [0, 0, 'step'],
          [at, 1, 'in'],
          [at + 110, 0],
        ],
        move: [
          [at, -20, 0],
          [at + 110, -150, [-22, 16, -8, 24][k]],
        ],
        scale: [
          [at, 0.7, 0.7],
          [at + 110, 0.2, 0.2],
        ],
      };
    }),
    {
      picture: 'head',
      turn,
      alpha: [
        [0, 1, 'step'],
        [ARRIVES_AT, 1],
        [ARRIVES_AT + 40, 0],
      ],
      spin: [
        [SETS_OUT_AT, 0],
        [ARRIVES_AT, spin],
      ],
      scale: [
        [0, 0.2, 0.2, 'out'],
        [SETS_OUT_AT, 0.85, 0.85, 'out'],
        [SETS_OUT_AT + 60, 1, 1],
      ],
    },
  ];
  // This overwrites any `y` a piece has of its own. A piece that should fly higher or lower needs
  // an offset in its `move`, as the bits have.
  const flying = pieces.flat().map((piece) => ({ ...piece, y: CHEST_Y }));
  return event(ARRIVES_AT + 50, { head, bit, tail: streak(look, 150, 26) }, flying);
};

/** Place of the attacker's hand, and milliseconds until the light leaves it. */
const HAND = { x: 26, y: -78 };
/**
 * Equal to LANDS, so a gathering clip and a blow clip reach their turning point after the same
 * time.
 */
const LEAVES_AT = LANDS;
/**
 * Bits and orb gather at HAND, while the halo and the drifting bits belong to the whole figure.
 * The kind's extra pictures are left out, as no piece here uses them. The orb grows to 1.5 at 130
 * ms and shrinks until 190, when it vanishes. Its key at LEAVES_AT - 20 has to come after the one
 * at 0.75 of LEAVES_AT, so LEAVES_AT must stay above 80.
 */
const gathering = (kind: Kind): Puppet =>
  event(
    900,
    { ...common({ ...kind, more: {} }), orb: orb(kind.look) },
    close('halo', LEAVES_AT, { size: 1.3 }),
    widen('halo', LEAVES_AT, 400, { size: 1.5 }),
    gather('bit', 9, 0, LEAVES_AT, { ...HAND, reach: 96, size: 0.8 }),
    {
      picture: 'orb',
      ...HAND,
      alpha: [
        [0, 1, 'step'],
        [LEAVES_AT + 40, 0],
      ],
      scale: [
        [0, 0.1, 0.1, 'out'],
        [0.5 * LEAVES_AT, 0.8, 0.8, 'inOut'],
        [0.75 * LEAVES_AT, 1, 1, 'inOut'],
        [LEAVES_AT - 20, 1.5, 1.5],
        [LEAVES_AT + 40, 0.3, 0.3],
      ],
    },
    flash('flare', LEAVES_AT - 10, 160, { ...HAND, size: 1.1 }),
    drift('bit', 6, LEAVES_AT, 560, { width: 120, tall: 120, size: 0.8 }),
  );

/**
 * Makes one clip for each kind and puts the prefix before its key: `made('fei_', sent)` gives
 * "fei_zhan", "fei_jian" and so on. A new kind in the table gets its clips without a change here.
 */
const made = (prefix: string, make: (kind: Kind) => Puppet) =>
  Object.fromEntries(Object.entries(kinds).map(([name, kind]) => [prefix + name, make(kind)]));

/** Blows of the sacred beasts. */
const called = {
  ...greatBlow('shengji_1', kinds.shui),
  ...greatBlow('shengji_2', kinds.feng),
  ...greatBlow('shengji_3', kinds.huo),
  ...greatBlow('shengji_4', kinds.zhiliao),
};
/**
 * Merges the small records into one. Kinds with `leaves` bring two entries, such as "jn_huo" and
 * "jn_huo_di"; the others bring one.
 */
const greatBlows = Object.assign({}, ...Object.entries(kinds).map(([name, kind]) => greatBlow(`jn_${name}`, kind)));

/**
 * "shouji", without a kind behind it, is the common blow of zhan and looks the same as
 * "shouji_zhan".
 */
export default [
  ...clips({}, { shouji: plain(kinds.zhan), ...made('shouji_', plain), ...made('fei_', sent) }, ['blows']),
  ...clips({}, { ...greatBlows, ...made('qi_', gathering) }, ['skills']),
  ...clips({}, called),
];
