import { dot, fill } from '../brush/ink';
import { at, list, over } from '../brush/place';
import { along, clip, type Layer } from './clip';
import { burning, tongueOf } from './flames';
import { type Look, looks } from './looks';
import { ring, smoke, spark } from './parts';
import { ray } from './rays';
import { drift, shard, shards } from './shards';
import { round } from './strokes';
import { during, sink } from './time';
import { arc, straight } from './ways';

/** An oval of plates around a fighter. A gleam runs over them. */
const barrier = (look: Look) => (p: number) => {
  const share = Math.min(1, p * 8) * (1 - sink(during(p, 0.8, 1)));
  return over(
    list(11, (k) => {
      const [x, y] = arc(60, (k * 360) / 11, (k * 360) / 11)(0);
      const isLit = (((k / 11 - p * 1.6) % 1) + 1) % 1 < 0.2;
      return share > 0.1
        ? at(x, y * 1.16 - 56, shard('plate', isLit ? looks.gold : look, 1.5), share * (isLit ? 1.75 : 1.5))
        : '';
    }),
  );
};

/** Stars that circle around a head. Stars behind the head are smaller. */
export const dizzy = (look: Look) => (p: number) => {
  const stars = list(5, (k): [depth: number, star: string] => {
    const a = (k / 5 + p * 1.5) * 360;
    const [x, y] = arc(46, a, a, 0.26)(0);
    return [y, at(x, y - 134, shard('star', look, 1), 0.95 + y / 34, a)];
  });
  return over(stars.sort(([a], [b]) => a - b).map(([, star]) => star));
};

/** The soul that leaves a fallen fighter. */
const soul = (p: number) => {
  const { ink, body, light } = looks.steel;
  const d = 'M-17 -8C-17 -30 17 -30 17 -8C17 8 12 18 20 30C8 30 4 26 0 20C-3 26 -8 28 -14 26C-10 16 -17 6 -17 -8Z';
  const face = dot(-6, -8, 3, ink, { width: 0 }) + dot(7, -8, 3, ink, { width: 0 });
  return at(
    Math.sin(p * 9) * 6,
    0,
    round(d, ink, 4) + fill(d, body) + at(-2, -2, fill(d, light), 0.8) + face,
    1.1 - sink(during(p, 0.7, 1)),
  );
};

/** Effects on a fighter that no blow has caused. */
export const states = {
  shield: clip(
    [0, 260, ring(looks.ice, { from: 104, to: 70, wide: 12, y: -54 })],
    [160, 1000, barrier(looks.ice)],
    [200, 380, spark(looks.gold, { size: 46, points: 8, x: -46, y: -96 })],
  ),
  fury: clip(
    [0, 260, ring(looks.rage, { from: 90, to: 40, flat: 0.3 })],
    ...list(4, (k): Layer => {
      const side = k % 2 ? 1 : -1;
      const tall = tongueOf(looks.rage, side * (k < 2 ? 54 : 38), k < 2 ? 146 : 92, 30, side * (k < 2 ? 24 : -14));
      return [120 + 20 * k, 960, (p: number) => burning(tall, p)];
    }),
    [140, 340, spark(looks.rage, { size: 62, points: 11, y: -56 })],
    [200, 1000, drift(looks.gold, { kind: 'flame', width: 130, tall: 130, size: 0.7 })],
  ),
  dispel: clip(
    [0, 150, ring(looks.steel, { from: 100, to: 40, wide: 10, y: -56 })],
    [150, 560, ring(looks.steel, { from: 30, to: 96, wide: 20, y: -56 })],
    [150, 320, spark(looks.steel, { size: 58, points: 8, y: -56 })],
    [150, 900, shards(looks.paper, { kind: 'paper', count: 8, reach: 100, fall: 100, y: -60 })],
  ),
};

/**
 * Effects of fighters who appear or fall. The light of `beam` is there at once, as the fighter stands there from the
 * first frame on.
 */
export const moments = {
  beam: clip([0, 460, ray(looks.sun, { width: 44, tall: 330, tip: 0 })]),
  entrance: clip(
    [0, 220, spark(looks.sun, { size: 90, points: 10, y: -6, scale: [1, 0.5] })],
    [60, 560, ring(looks.sun, { from: 30, to: 92, flat: 0.3, wide: 18 })],
    [120, 900, drift(looks.sun, { count: 8, width: 130, tall: 150 })],
  ),
  /** The blow throws the fighter to the left. Dust rises there, and then the soul. */
  death: clip(
    [0, 150, ring(looks.steel, { from: 20, to: 64, wide: 14, y: -50, scale: [0.5, 1] })],
    [200, 800, smoke(looks.dust, { count: 12, reach: 96, size: 21, flat: 0.24, rise: 18, x: -44, y: 2 })],
    [220, 700, shards(looks.stone, { kind: 'rock', from: 200, to: 340, reach: 90, count: 5, fall: 70, x: -44, y: -8 })],
    [420, 1150, along(straight(-48, -40, -36, -140), soul)],
  ),
};
