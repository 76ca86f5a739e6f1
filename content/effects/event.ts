import type { Ease } from '../../src/engine/clipData';
import { dice } from '../art/brush/dice';
import { list } from '../art/brush/place';
import type { Puppet } from './puppet';

// Builds an effect from pieces: small pictures that move, stretch, strike and fade. Several pieces can share a picture.
// Times are milliseconds, directions are degrees: 0 to the right, 90 down.

type One = [time: number, value: number, ease?: Ease];
type Two = [time: number, x: number, y: number, ease?: Ease];

/** A picture, and how it moves and changes in time. */
export interface Piece {
  picture: string;
  x?: number;
  y?: number;
  turn?: number;
  alpha: One[];
  move?: Two[];
  spin?: One[];
  scale?: Two[];
}

/** Place and size of a piece. A negative size mirrors it. */
interface Place {
  x?: number;
  y?: number;
  turn?: number;
  size?: number;
  /** Height in proportion to the width. Below 1 the piece looks as if it lay on the ground. */
  flat?: number;
}

/** Makes a clip of the pieces; the first one lies at the back. It leaves out drawings that no piece shows. */
export function event(duration: number, drawings: Puppet['drawings'], ...all: (Piece | Piece[])[]): Puppet {
  const pieces = all.flat();
  const named = <T>(make: (piece: Piece) => T) => Object.fromEntries(pieces.map((piece, k) => [`p${k}`, make(piece)]));
  const used = new Set(pieces.map(({ picture }) => picture));
  return {
    drawings: Object.fromEntries(Object.entries(drawings).filter(([name]) => used.has(name))),
    bones: pieces.map(({ x = 0, y = 0, turn = 0 }, k) => ({ name: `p${k}`, x, y, angle: turn })),
    slots: pieces.map(({ picture }, k) => ({ name: `p${k}`, bone: `p${k}`, picture, alpha: 0 })),
    animations: {
      daiji: {
        duration,
        times: 1,
        bones: named(({ move, spin, scale }) => ({ move, turn: spin, scale })),
        slots: named(({ alpha }) => ({ alpha })),
      },
    },
    pixels: 1.25,
  };
}

const shown = (at: number, lasts: number, fades = 0.5): One[] => [
  [0, 0, 'step'],
  [at, 1],
  [at + lasts * (1 - fades), 1, 'in'],
  [at + lasts, 0],
];

/** A piece that stays in its place. `course` gives its light and its size from beginning to end. */
const still =
  (course: (at: number, lasts: number, wide: number, high: number) => Pick<Piece, 'alpha' | 'scale'>) =>
  (picture: string, at: number, lasts: number, { size = 1, flat = 1, ...place }: Place = {}): Piece => ({
    picture,
    ...place,
    ...course(at, lasts, size, size * flat),
  });

/** A piece that reaches its full size almost at once, then gets thin. */
export const flash = still((at, lasts, wide, high) => ({
  alpha: shown(at, lasts, 0.35),
  scale: [
    [at, 0.35 * wide, 0.35 * high, 'out'],
    [at + 0.3 * lasts, wide, high, 'in'],
    [at + lasts, wide * 0.9, high * 0.15],
  ],
}));

/** A piece that widens from a small size and fades. */
export const widen = still((at, lasts, wide, high) => ({
  alpha: shown(at, lasts, 0.7),
  scale: [
    [at, 0.2 * wide, 0.2 * high, 'out'],
    [at + lasts, wide, high],
  ],
}));

/** A ring that closes around the target before the blow. */
export const close = (picture: string, lands: number, { size = 1, flat = 1, ...place }: Place = {}): Piece => ({
  picture,
  ...place,
  alpha: [
    [0, 0, 'out'],
    [0.4 * lands, 0.9],
    [lands, 1, 'step'],
    [lands + 1, 0],
  ],
  scale: [
    [0, 1.5 * size, 1.5 * size * flat, 'in'],
    [lands, 0.4 * size, 0.4 * size * flat],
  ],
});

/** A piece that shoots up from the ground, stands for a while, and sinks. */
export const grow = still((at, lasts, wide, high) => ({
  alpha: [
    [0, 0, 'step'],
    [at, 1, 'step'],
    [at + lasts, 0],
  ],
  scale: [
    [at, wide * 0.6, 0, 'out'],
    [at + 90, wide * 0.86, 1.25 * high],
    [at + 170, wide, high],
    [at + 0.55 * lasts, wide * 1.04, 0.94 * high, 'in'],
    [at + lasts, wide * 0.5, 0],
  ],
}));

/** A brush stroke that shoots to its full length in its own direction, then gets thin. */
export const stroke = (
  picture: string,
  at: number,
  lasts: number,
  { size = 1, flat = 1, turn = 0, ...place }: Place = {},
): Piece => {
  const [dx, dy] = towards(turn, 34 * size);
  return {
    picture,
    ...place,
    turn,
    alpha: shown(at, lasts, 0.3),
    move: [
      [at, -dx, -dy, 'out'],
      [at + 0.35 * lasts, 0, 0],
      [at + lasts, 0.4 * dx, 0.4 * dy],
    ],
    scale: [
      [at, 0.1 * size, Math.abs(size) * flat, 'out'],
      [at + 0.3 * lasts, size, Math.abs(size) * flat, 'in'],
      [at + lasts, 1.1 * size, 0.05],
    ],
  };
};

/** A piece that flies in on a straight line, stretched by its speed, and disappears where it strikes. */
export const come = (
  picture: string,
  [x0, y0]: [x: number, y: number],
  [at, lands]: [at: number, lands: number],
  { size = 1, x = 0, y = 0, turn = 0 }: Place = {},
): Piece => ({
  picture,
  x,
  y,
  turn,
  alpha: [
    [0, 0, 'step'],
    [at, 1, 'step'],
    [lands + 20, 0],
  ],
  move: [
    [at, x0, y0, 'in'],
    [lands, 0, 0],
  ],
  scale: [
    [at, size, size, 'in'],
    [lands - 20, 1.2 * size, 0.85 * size],
    [lands + 20, 0.8 * size, 1.2 * size],
  ],
});

/** A piece that flies in on a straight line, and stays where it has struck. */
export const stick = (
  picture: string,
  [x0, y0]: [x: number, y: number],
  [at, lands]: [at: number, lands: number],
  stays: number,
  { size = 1, ...place }: Place = {},
): Piece => ({
  picture,
  ...place,
  alpha: [
    [0, 0, 'step'],
    [at, 1, 'step'],
    [lands + 0.6 * stays, 1],
    [lands + stays, 0],
  ],
  move: [
    [at, x0, y0],
    [lands, 0, 0],
  ],
  spin: [
    [lands, 0, 'out'],
    [lands + 40, 7],
    [lands + 90, -5],
    [lands + 150, 0],
  ],
  scale: [
    [at, 1.3 * size, 0.9 * size],
    [lands, size, size],
  ],
});

interface Flight extends Place {
  reach: number;
  /** The first and the last direction; the pieces spread between them. */
  from?: number;
  to?: number;
  /** How far the pieces fall on their way. Below 0 they rise. */
  fall?: number;
  spin?: number;
  /** Turns each piece to the direction in which it flies. */
  along?: boolean;
  seed?: string;
}

/** Pieces that fly apart, fall, and get smaller. */
export function burst(picture: string, count: number, at: number, lasts: number, flight: Flight): Piece[] {
  const { x = 0, y = 0, size = 1, flat = 1, reach, from = 0, to = 360, fall = 0, spin = 0, along } = flight;
  const roll = dice(flight.seed ?? `${picture}${count}${reach}`);
  return list(count, (k): Piece => {
    const angle = from + ((k + 0.15 + 0.7 * roll()) / count) * (to - from);
    const [dx, dy] = towards(angle, reach * (0.55 + 0.45 * roll()));
    const s = size * (0.6 + 0.6 * roll());
    const ends = at + lasts * (0.7 + 0.3 * roll());
    const middle = at + 0.4 * (ends - at);
    const turns = (roll() - 0.5) * 2 * spin;
    return {
      picture,
      x,
      y,
      turn: along ? angle : 360 * roll(),
      alpha: [
        [0, 0, 'step'],
        [at, 1, 'step'],
        [ends, 0],
      ],
      move: [
        [at, 0.12 * dx, 0.12 * dy * flat, 'out'],
        [middle, 0.75 * dx, 0.75 * dy * flat + 0.15 * fall, 'in'],
        [ends, dx, dy * flat + fall],
      ],
      ...(turns && {
        spin: [
          [at, 0],
          [ends, turns],
        ] as One[],
      }),
      scale: [
        [at, along ? 1.5 * s : s, s],
        [middle, s, s, 'in'],
        [ends, 0.1, 0.1],
      ],
    };
  });
}

/** Pieces that gather from all sides. */
export const gather = (picture: string, count: number, at: number, lasts: number, flight: Flight): Piece[] => {
  const { x = 0, y = 0, size = 1, reach, from = 0, to = 360, along } = flight;
  const roll = dice(flight.seed ?? picture);
  return list(count, (k): Piece => {
    const angle = from + ((k + roll()) / count) * (to - from);
    const [dx, dy] = towards(angle, reach * (0.7 + 0.3 * roll()));
    const begins = at + (k / count) * 0.4 * lasts;
    const s = size * (0.7 + 0.5 * roll());
    return {
      picture,
      x,
      y,
      turn: along ? angle : 360 * roll(),
      alpha: [
        [0, 0, 'step'],
        [begins, 0, 'out'],
        [begins + 0.25 * lasts, 1, 'step'],
        [begins + 0.6 * lasts, 0],
      ],
      move: [
        [begins, dx, dy, 'in'],
        [begins + 0.6 * lasts, 0, 0],
      ],
      scale: [
        [begins, s, s, 'in'],
        [begins + 0.6 * lasts, 0.4 * s, 0.4 * s],
      ],
    };
  });
};

/** Pieces that rise one after the other and sway. They sink if `tall` is below 0. */
export function drift(
  picture: string,
  count: number,
  at: number,
  lasts: number,
  { x = 0, y = 0, size = 1, width, tall, spin = 0 }: Place & { width: number; tall: number; spin?: number },
): Piece[] {
  const roll = dice(`${picture}${width}`);
  return list(count, (k): Piece => {
    const begins = at + 0.45 * lasts * roll();
    const ends = begins + 0.55 * lasts;
    const s = size * (0.6 + 0.6 * roll());
    const sway = 14 * (roll() - 0.5);
    return {
      picture,
      x: x + width * ((k + 0.5) / count - 0.5),
      y,
      alpha: [
        [0, 0, 'step'],
        [begins, 1, 'step'],
        [ends, 0],
      ],
      move: [
        [begins, 0, 0, 'out'],
        [(begins + ends) / 2, sway, -0.6 * tall, 'linear'],
        [ends, -sway, -tall],
      ],
      ...(spin && {
        spin: [
          [begins, 0],
          [ends, spin * (roll() - 0.5)],
        ] as One[],
      }),
      scale: [
        [begins, 0.2 * s, 0.2 * s, 'out'],
        [begins + 0.3 * (ends - begins), s, s, 'in'],
        [ends, 0.1, 0.1],
      ],
    };
  });
}

const towards = (angle: number, far: number): [x: number, y: number] => [
  Math.cos((angle * Math.PI) / 180) * far,
  Math.sin((angle * Math.PI) / 180) * far,
];
