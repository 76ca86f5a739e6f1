import { mix } from '../brush/colour';
import { dot, fill, line } from '../brush/ink';
import { glow } from '../brush/light';
import { at, list, over } from '../brush/place';
import { tongueOf } from './flames';
import type { Look } from './looks';
import { ring, slash, smoke, spark } from './parts';
import { bolt, ray } from './rays';
import { type Kind, shard, spikes } from './shards';
import { sharp } from './strokes';
import { arc, coil, straight } from './ways';

// Small pictures around 0, 0 from which events make blows. They are made of light, so their outline has a colour of
// their own and not the dark ink of things.

/** The same look with a lighter outline. */
const lit = (look: Look): Look => ({ ...look, ink: mix(look.deep, look.ink, 0.35) });
const INK = 2;

/** The flash at the moment of a blow. */
export const flare = (look: Look): string =>
  over(
    glow(0, 0, 70, look.body, 0.9),
    spark(lit(look), { size: 66, points: 8, ink: 1 })(0.34),
    glow(0, 0, 30, '#ffffff', 1),
  );

/** A ball of light, in a hand or in flight. */
export const orb = (look: Look): string =>
  over(
    glow(0, 0, 40, look.deep, 0.8),
    dot(0, 0, 17, lit(look).ink, { width: 0 }),
    dot(0, 0, 15, look.body, { width: 0 }),
    dot(-1, -2, 9.5, look.light, { width: 0 }),
  );

/** `halo` lies on the ground, `hoop` stands around a body. */
export const halo = (look: Look): string => ring(lit(look), { from: 62, to: 62, flat: 0.3, wide: 7, ink: 1.2 })(0.04);
export const hoop = (look: Look): string => ring(lit(look), { from: 56, to: 56, wide: 5, ink: 1 })(0.04);

export const bit = (kind: Kind, look: Look, size = 1.2): string => at(0, 0, shard(kind, lit(look), size, INK), size);

/** Brush strokes to the right: `streak` is straight, `crescent` bent like the way of a blade. */
export const streak = (look: Look, long = 150, wide = 22): string =>
  slash(lit(look), { way: straight(-long / 2, 0, long / 2, 0), wide, edge: 0.5, peak: 0.7, ink: INK })(0.36);
export const crescent = (look: Look, wide = 44): string =>
  slash(lit(look), { way: arc(96, -142, -38), wide, y: 84, ink: INK })(0.34);

export const tongue = (look: Look, sway = 18): string => tongueOf(lit(look), 0, 120, 46, sway)(0.24);
export const crystal = (look: Look): string => spikes(lit(look), { places: [[0, 104, 17, 0]], ink: INK })(0.5);
export const boulder = (look: Look): string => at(0, 0, shard('rock', look, 5, 4), 5);
export const lightning = (look: Look, seed: string): string =>
  bolt(lit(look), { from: [-46, -330], width: 40, seed, ink: INK })(0.1);
export const beam = (look: Look): string =>
  glow(0, -150, 60, look.body, 0.5, 190) + ray(lit(look), { width: 34, tall: 340, ink: INK })(0.25);
export const puff = (look: Look): string =>
  smoke(lit(look), { count: 5, reach: 26, size: 20, rise: 0, flat: 0.6, ink: INK, seed: 'puff' })(0.3);
/** One turn of a whirl, seen from the side. */
export const whirl = (look: Look): string =>
  slash(lit(look), { way: coil(54, 50, 0.86, 5, 0.02), wide: 17, edge: 0.5, ink: INK })(0.36);

/** A wave that runs to the right and breaks. */
export const wave = (look: Look): string => {
  const { ink, deep, body, light } = lit(look);
  const crest =
    'M-96 2C-70 -14 -62 -50 -34 -74C-6 -98 44 -94 56 -60C62 -40 46 -26 34 -34C40 -48 22 -56 10 -42C-4 -24 18 -4 52 2Z';
  const foam = 'M-34 -74C-6 -98 44 -94 56 -60C62 -40 46 -26 34 -34C44 -44 40 -66 22 -72C4 -78 -16 -76 -34 -74Z';
  return over(
    sharp(crest, ink, INK),
    fill(crest, deep),
    fill('M-78 0C-54 -16 -44 -46 -22 -62C-10 -70 4 -70 12 -66C-10 -52 -14 -26 10 0Z', body),
    fill(foam, light),
    list(4, (k) => dot(62 + 7 * (k % 2), -62 + 15 * k, 6 - k, light, { width: 0 })),
  );
};

/** An arrow that flies to the right. */
export const arrow = (look: Look): string => {
  const shape = 'M42 0L18 -10L22 -3H-26L-36 -10H-50L-42 0L-50 10H-36L-26 3H22L18 10Z';
  return over(
    sharp(shape, look.ink, INK + 0.6),
    fill(shape, look.body),
    fill('M42 0L18 -10L22 -3L20 0Z', look.light),
    fill('M-26 -3L-36 -10H-50L-42 0H-26Z', look.deep),
  );
};

/** Marks that a blow leaves on the ground. */
export const cracks = (look: Look): string =>
  line('M-74 3L-46 -4L-24 4L0 -2L26 5L50 -3L78 2M-24 4L-38 15M0 -2L10 -13M26 5L40 16M-46 -4L-58 -11', look.ink, 4);
export const scorch = (look: Look): string => glow(0, 0, 76, look.ink, 0.55, 20);

/** A dark hole with a bright edge, which sucks everything in. */
export const pit = (look: Look): string =>
  over(
    glow(0, 0, 66, look.deep, 0.9),
    dot(0, 0, 31, look.body, { width: 0 }),
    dot(0, 0, 26, look.deep, { width: 0 }),
    dot(0, 0, 21, look.ink, { width: 0 }),
  );
