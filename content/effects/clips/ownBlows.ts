/*
 * Turns each entry of ownBlows that has a sign into a clip with a single animation, stored with
 * the hero's figure. The entry's move decides the kind: a name in sending gives a missile with a
 * tail, any other is looked up in struck and gives a sign with floor, flash and sparks. The
 * drawings are still pictures of effects at a fixed moment; the motion comes from the tracks.
 */
import type { AnimationData } from '../../../src/engine/clipData';
import { looks } from '../../art/effects/looks';
import { ring, slash, spark } from '../../art/effects/parts';
import { shards } from '../../art/effects/shards';
import { struckSign } from '../../art/effects/signs';
import { straight } from '../../art/effects/ways';
import { FIGURES } from '../../figures/clip';
import { type Moves, motion } from '../../figures/motions';
import { picOf } from '../../tables/heroRoster';
import { clipOf, type OwnBlow, ownBlows } from '../../tables/ownBlows';
import { clips } from '../make';
import { type Puppet, parts } from '../puppet';

// Effects of great heroes' plain blows. A blow strikes 150 ms after its clip has begun; a missile flies for 280 ms.

const SIZE = 108;
/**
 * Negative is up, so this lies 58 above the floor ring, whose part stays at 0.
 */
const MIDDLE = -58;
/**
 * A strike's tracks have to end by now: signs are squashed flat at 520, the floor at 540 and the
 * sparks at 550.
 */
const STRUCK = 560;

/** Around the victim: a shock on the floor, a flash, and sparks that fly off. */
const shock: Record<string, Moves> = {
  floor: { scale: '0 0.3 0.3, 150 0.3 0.3 out, 420 1.5 1.5, 540 1.6 0' },
  flash: { scale: '0 0 0, 140 0.5 0.5 out, 190 1.2 1.2, 290 0 0', turn: '0 0, 300 30' },
  bits: { scale: '0 0.4 0.4, 150 0.4 0.4 out, 420 1.5 1.5 in, 550 0.8 0', move: '0 0 0, 300 0 -8 in, 560 0 30' },
};
/**
 * Taken from the keys of shock, so a part added there gets its alpha too and does not stay at the
 * 0 that puppetOf gives it.
 */
const lights = Object.fromEntries(Object.keys(shock).map((part) => [part, { alpha: '0 0 step, 140 1' }]));
/**
 * The sign appears at the time from, in ms: 130 for leap, 0 for falls. Only blink and pass hand
 * over a stroke; for the others its part stays hidden at alpha 0.
 */
const strikes = (sign: Moves, from: number, stroke?: Moves): AnimationData =>
  motion(
    { duration: STRUCK, times: 1 },
    { ...shock, sign, ...(stroke && { stroke }) },
    {
      ...lights,
      sign: { alpha: `0 0 step, ${from} 1` },
      ...(stroke && { stroke: { alpha: '0 0 step, 130 1' } }),
    },
  );

/** How the sign strikes, by the hero's charge. */
const struck: Record<string, AnimationData> = {
  leap: strikes({ scale: '0 1.2 0, 130 1.2 0 out, 180 1.2 1.55, 250 1.2 1.1, 380 1.2 1.2 in, 520 1.3 0' }, 130),
  rises: strikes({ scale: '0 1 0, 70 1 0 out, 160 1 1.5, 240 1.1 1.05, 380 1.1 1.1 in, 520 1.1 0' }, 70),
  dive: strikes(
    {
      move: '0 0 -190, 20 0 -190 in, 150 0 0',
      scale: '0 0.8 1.4, 150 0.9 1.4 out, 190 1.5 0.9, 270 1.2 1.2, 380 1.2 1.2 in, 520 1.7 0',
    },
    20,
  ),
  falls: strikes(
    {
      move: '0 -90 -330 in, 150 0 0 out, 190 0 8, 260 0 0',
      scale: '0 1.1 1.2, 150 1.1 1.2 out, 180 1.4 0.75, 260 1.15 1.15, 380 1.15 1.15 in, 520 1.2 0',
    },
    0,
  ),
  blink: strikes(
    { scale: '0 1.9 1.9, 60 1.9 1.9 in, 150 0.9 0.9 out, 220 1.2 1.2, 380 1.1 1.1 in, 520 0 0', turn: '0 -50, 150 0' },
    90,
    { scale: '0 0.2 1, 130 0.2 1 out, 200 1.1 1, 420 1.2 0', turn: '0 -32' },
  ),
  pass: strikes({ scale: '0 0.6 0.6, 150 0.6 0.6 out, 230 1.2 1.2, 380 1.1 1.1 in, 520 1.2 0' }, 150, {
    scale: '0 0.1 1.2, 100 0.1 1.2 out, 170 1.7 1.2, 420 1.9 0',
    turn: '0 -4',
  }),
  whirl: strikes(
    { turn: '0 -20, 150 20, 230 -16, 310 14, 390 0', scale: '0 0.4 0.4 out, 150 1.3 1.3, 380 1.3 1.3 in, 520 0.3 0' },
    40,
  ),
  ram: strikes(
    {
      move: '0 -70 0, 110 -70 0 in, 150 0 0 out, 330 30 0',
      scale: '0 0.8 1.2, 110 0.8 1.2, 160 1.4 1.1 out, 250 1.15 1.15, 380 1.15 1.15 in, 520 1.3 0',
    },
    90,
  ),
};
/** Signs that grow out of the ground. */
const rooted = ['leap', 'rises'];

/** Missiles head to the right. */
const FLOWN = 380;
/**
 * No track moves the sign along, so its flight has to come from whoever plays the clip. The sign
 * fades from 290 ms, just after the flight's 280.
 */
const sent = (sign: Moves): AnimationData =>
  motion(
    { duration: FLOWN, times: 1 },
    { sign, tail: { scale: '0 0.2 0.6 out, 160 1 1' } },
    { sign: { alpha: '0 1, 290 1, 370 0' }, tail: { alpha: '0 0.9, 250 0.9, 320 0' } },
  );
const sending: Record<string, AnimationData> = {
  flies: sent({ scale: '0 0.3 0.3 out, 110 1 1, 270 1 1 out, 370 1.6 1.6' }),
  lobs: sent({ scale: '0 0.3 0.3 out, 110 0.9 0.9, 270 0.9 0.9 out, 370 1.5 1.5', turn: '0 -200, 280 0' }),
  hops: sent({ scale: '0 0.3 0.3 out, 70 0.8 1.1, 140 1.15 0.8, 210 0.85 1.1, 280 1.3 0.8, 370 1.3 1.3' }),
  runs: sent({ scale: '0 0.5 0.3 out, 120 1.2 1.2, 270 1.45 1.45, 370 1.7 1.2' }),
};

function puppetOf([move, name, color]: OwnBlow): Puppet {
  const look = looks[color];
  const sign = (y = 0) => struckSign(look, { name, size: SIZE, y })(0.3);
  const middle = { y: MIDDLE, alpha: 0 };
  if (move in sending) {
    const tail = slash(look, { way: straight(-150, 0, 0, 0), wide: 62, edge: 0.5, peak: 0.76 })(0.36);
    return { ...parts(['tail'], ['sign']), animations: { daiji: sending[move] }, drawings: { tail, sign: sign() } };
  }
  // A rooted sign's part stands on the floor and its drawing is raised by 58 instead, so it scales
  // from the ground: at leap's 1.55 the middle rises to about -90. Other signs scale around their
  // own middle.
  const isRooted = rooted.includes(move);
  return {
    ...parts(
      ['floor', { alpha: 0 }],
      ['flash', middle],
      ['stroke', middle],
      ['sign', { y: isRooted ? 0 : MIDDLE, alpha: 0 }],
      ['bits', middle],
    ),
    animations: { daiji: struck[move] },
    drawings: {
      floor: ring(look, { from: 50, to: 50, flat: 0.3, wide: 20 })(0.05),
      flash: spark(look, { size: 70, points: 9 })(0.2),
      stroke: slash(look, { way: straight(-130, 0, 130, 0), wide: 40, edge: 0.5 })(0.36),
      sign: sign(isRooted ? MIDDLE : 0),
      bits: shards(look, { reach: 84, count: 9, from: 180, to: 360 })(0.4),
    },
  };
}

/**
 * The map below pairs clips with heroes by index, so the order must survive the object in between:
 * names from clipOf have to be distinct, as equal keys would merge, and not plain integers, which
 * objects list first.
 */
const drawn = [...ownBlows].filter(([, [, sign]]) => sign);

/** Each clip lies in the file of its hero's figure. */
export default clips({}, Object.fromEntries(drawn.map(([hero, blow]) => [clipOf(hero), puppetOf(blow)]))).map(
  (source, k) => ({
    ...source,
    async build() {
      const path = `${FIGURES}/${picOf(drawn[k][0])}_tex.bin`;
      // Each file of the build gets this one path and keeps its other fields; a failed build
      // rejects here as well.
      return (await source.build()).map((file) => ({ ...file, path }));
    },
  }),
);
