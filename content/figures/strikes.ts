/*
 * Describes four ways to strike and says which weapons use them. Each way is a set of tracks by
 * bone, which `strike` wraps into a motion of 640 ms with a face and a visible slash; `strikes`
 * then finds the motion by the weapon's name. Fixed times stand around `HIT`: `sweep` has a key at
 * 127 before it and `rake` one at 205 after it, so `HIT` must stay between these for the times to
 * rise.
 */
import type { AnimationData } from '../../src/engine/clipData';
import { face, HIT, LEAVES, type Moves, motion } from './motions';
import type { PersonLook } from './people/look';

// Motions that replace "gongji" for weapons that don't cut like a sword. In each the arm is raised for 85 ms.

const SLASH = `0 0 step, 110 0.4, ${HIT} 1 in, 300 0`;

/**
 * The bones' tracks end at 640 on their resting values, so `daiji` can follow without a jump.
 * `alpha` belongs to the slash: by default it is hidden until 110 and gone at 300. `thrust` passes
 * a constant 0 and so shows no slash, while `rake` passes a track with two peaks, one for each
 * hand. In `sweep` a negative x scale shows the body from behind its turn: it holds 0.6 from 105,
 * jumps to -0.7 at 110, and jumps back from -0.6 to 0.6 at 127.
 */
const strike = (moves: Record<string, Moves>, alpha = SLASH): AnimationData =>
  motion({ duration: 640, times: 1, fadeIn: LEAVES, next: 'daiji' }, moves, {
    ...face('0 calm, 85 rage, 420 calm'),
    slash: { alpha },
  });

/** A heavy blow from above. */
const smash = strike({
  body: {
    move: `0 0 0 out, 85 -10 -34 in, ${HIT} 34 0 out, 330 34 0, 640 0 0`,
    scale: `0 1 1, 85 0.92 1.1 in, ${HIT} 1.2 0.8 out, 260 1.06 0.94, 400 1 1`,
  },
  torso: { turn: `0 0 out, 85 -24 in, ${HIT} 30 out, 330 26, 640 0` },
  head: { turn: `0 0 out, 85 12, ${HIT} -20, 330 -14, 640 0` },
  armR: { turn: `0 0 out, 85 -176 in, ${HIT} -44 out, 330 -36, 640 0` },
  armL: { turn: `0 0 out, 85 150 in, ${HIT} 20 out, 330 16, 640 0` },
  weapon: { turn: `0 0 out, 85 70 in, ${HIT} 126 out, 330 122, 640 0` },
  legL: { turn: `0 0, 85 26 in, ${HIT} 34 out, 330 30, 640 0` },
  legR: { turn: `0 0, 85 -26 in, ${HIT} -34 out, 330 -30, 640 0` },
  back: { turn: `0 0, 85 -20, ${HIT} 26 out, 300 34, 640 0` },
  mane: { turn: `0 0, 85 -12, ${HIT} 16 out, 330 6, 640 0` },
  slash: { turn: '0 -96, 100 -96 out, 230 40 out, 300 46', scale: '0 0.9 0.9, 100 0.9 0.9 out, 300 1.25 1.25' },
});

/** A thrust straight ahead. */
const thrust = strike(
  {
    body: {
      move: `0 0 0 out, 85 -26 0 in, ${HIT} 58 0 out, 290 58 0, 640 0 0`,
      scale: `0 1 1, 85 0.95 1.03 in, ${HIT} 1.16 0.9 out, 280 1 1`,
    },
    torso: { turn: `0 0 out, 85 -16 in, ${HIT} 20 out, 290 18, 640 0` },
    head: { turn: `0 0 out, 85 6, ${HIT} -16, 290 -12, 640 0` },
    armR: { turn: `0 0 out, 85 58 in, ${HIT} -62 out, 290 -58, 640 0` },
    weapon: { turn: `0 0 out, 85 -12 in, ${HIT} 78 out, 290 76, 640 0` },
    armL: { turn: `0 0, 85 -66, ${HIT} 66 out, 290 60, 640 0` },
    legL: { turn: `0 0, 85 -12 in, ${HIT} 44 out, 290 42, 640 0` },
    legR: { turn: `0 0, 85 12 in, ${HIT} -40 out, 290 -38, 640 0` },
    back: { turn: `0 0, 85 -10, ${HIT} 30 out, 290 20, 640 0` },
    mane: { turn: `0 0, 85 -8, ${HIT} 14 out, 290 4, 640 0` },
  },
  '0 0',
);

/** A blow in a wide circle. The whole body turns, but never gets as thin as a line. */
const sweep = strike({
  body: {
    move: `0 0 0 out, 85 -16 6 in, ${HIT} 40 -4 out, 320 44 0, 640 0 0`,
    scale: `0 1 1, 85 1.04 0.94 in, 105 0.6 1 step, 110 -0.7 1.02, 122 -0.6 1.04 step, 127 0.6 1.04, ${HIT} 1.08 0.96 out, 290 1 1`,
  },
  torso: { turn: `0 0 out, 85 -20 in, ${HIT} 16 out, 320 20, 640 0` },
  head: { turn: `0 0 out, 85 8, ${HIT} -10, 320 -8, 640 0` },
  armR: { turn: `0 0 out, 85 50 in, ${HIT} -84 out, 320 -128, 640 0` },
  weapon: { turn: `0 0 out, 85 10 in, ${HIT} 84 out, 320 66, 640 0` },
  armL: { turn: `0 0, 85 -50, ${HIT} 90 out, 320 96, 640 0` },
  legL: { turn: `0 0, 85 -10 in, ${HIT} 34 out, 320 32, 640 0` },
  legR: { turn: `0 0, 85 12 in, ${HIT} -34 out, 320 -30, 640 0` },
  back: { turn: `0 0, 85 -26, ${HIT} 34 out, 320 24, 640 0` },
  mane: { turn: `0 0, 85 -16, ${HIT} 22 out, 320 8, 640 0` },
  slash: { turn: '0 -30, 100 -30 out, 270 60', scale: '0 1 0.6, 100 1 0.6 out, 300 1.4 0.8' },
});

/** Claws of one hand, then of the other. */
const rake = strike(
  {
    body: {
      move: `0 0 0 out, 85 -12 8 in, ${HIT} 44 0 out, 210 36 0 in, 270 58 0 out, 380 54 0, 640 0 0`,
      scale: `0 1 1, 85 1.08 0.86 in, ${HIT} 0.98 1.04 out, 210 1.03 0.95 in, 270 0.98 1.04, 400 1 1`,
    },
    torso: { turn: `0 0 out, 85 14 in, ${HIT} 22 out, 210 8 in, 270 26 out, 380 20, 640 0` },
    head: { turn: `0 0 out, 85 -14, ${HIT} -18, 380 -14, 640 0` },
    armR: { turn: `0 0 out, 85 -130 in, ${HIT} -10 out, 270 40, 640 0` },
    weapon: { turn: `0 0 out, 85 60 in, ${HIT} 96 out, 380 80, 640 0` },
    armL: { turn: `0 0, 85 30, 210 -170 in, 270 -30 out, 380 -24, 640 0` },
    legL: { turn: `0 0, 85 20 in, ${HIT} 40 out, 380 38, 640 0` },
    legR: { turn: `0 0, 85 -16 in, ${HIT} -40 out, 380 -36, 640 0` },
    back: { turn: `0 0, 85 -12, ${HIT} 28 out, 380 20, 640 0` },
    mane: { turn: `0 0, 85 -10, ${HIT} 16 out, 380 4, 640 0` },
    slash: {
      turn: '0 -80, 105 -80 out, 205 14 step, 225 70 out, 340 -40',
      scale: '0 0.75 0.75, 205 0.9 0.9 step, 225 0.8 -0.8, 340 0.95 -0.95',
    },
  },
  `0 0 step, 110 0.6, ${HIT} 1, 205 0.2 step, 225 0.8, 270 1 in, 350 0`,
);

/**
 * The weapons have the type of the look's own trait, so a misspelt name doesn't compile. A weapon
 * belongs in one row only: in the map a later row would replace an earlier one without notice.
 */
const ways: [AnimationData, weapons: PersonLook['weapon'][]][] = [
  [smash, ['hammer', 'mace', 'club', 'axe', 'twinaxe', 'great', 'anchor', 'ladle']],
  [thrust, ['spear', 'trident', 'halberd', 'flag']],
  [sweep, ['scythe', 'glaive', 'sabre']],
  [rake, ['claw', 'dagger']],
];

/**
 * Turns the rows into pairs of weapon and motion. Weapons of one row share the same object, so
 * changing the motion of the hammer in place would also change that of the axe. A weapon without a
 * row, such as the sword, gives undefined, and the caller has to keep the usual motion for it.
 */
export const strikes = new Map(ways.flatMap(([way, weapons]) => weapons.map((weapon) => [weapon, way])));
