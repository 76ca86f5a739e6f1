/*
 * Draws a head without hair as SVG text, in layers that later ones cover. `face` joins the skull,
 * cheeks, mouth and mark, while the eyes come separately, open or shut, so that one set can
 * replace the other over the same face. Both sets bring their own brows, and so need no further
 * layer. The features are centred near x 4 and not 0, which turns the face to the right.
 */
import { cel, dark, INK, light, shape, stroke } from './paint';

// Faces look a little to the right, the way that figures walk and strike.

const EYES = ['round', 'gentle', 'sharp', 'fierce', 'lashes', 'sly', 'old', 'glow'] as const;
/**
 * Comes from the list, so a name added there doesn't compile until `SCOWL` has an angle for it.
 */
export type Eyes = (typeof EYES)[number];

const HEAD = 'M-50 -6 Q-53 50 2 54 Q54 50 51 -6 Q48 -56 0 -58 Q-48 -56 -50 -6z';

/**
 * The ear comes first, as the head has to cover its inner half. Only the left one shows, because
 * the face is turned.
 */
const skull = (skin: string) =>
  `<ellipse cx="-50" cy="10" rx="9" ry="12" fill="${dark(skin, 0.12)}" stroke="${INK}" stroke-width="5"/>${cel(HEAD, skin, 6, 8)}`;

/**
 * The right cheek is a little narrower, as it lies on the far side.
 */
const cheeks = `<ellipse cx="-30" cy="28" rx="9" ry="5.5" fill="#ff6a50" opacity=".38"/><ellipse cx="38" cy="28" rx="8" ry="5.5" fill="#ff6a50" opacity=".38"/>`;

/**
 * Mouths are centred near x 4, between the eyes: the smile runs from -5 to 13.
 */
export const mouths = {
  smile: stroke('M-5 35 Q4 44 13 35', '#8a3020', 4),
  grin:
    shape('M-8 32 Q4 36 17 32 Q14 47 4 47 Q-6 46 -8 32z', '#7a1f1a', 4) +
    `<path d="M-3 36 Q4 38 13 36 L12 39 Q4 41 -2 39z" fill="#fff"/>`,
  firm: stroke('M-4 38 L12 38', '#8a3020', 4),
  frown: stroke('M-5 40 Q4 33 13 40', '#8a3020', 4),
  smirk: stroke('M-4 38 Q8 41 15 33', '#8a3020', 4),
  lips: shape('M-3 37 Q1 33 4 36 Q7 33 11 37 Q4 45 -3 37z', '#d8324a', 2.5),
  fangs:
    stroke('M-12 36 Q4 43 20 36', '#5a1f1a', 5) +
    shape('M-8 37 L-4 48 L0 39z', '#fff', 2.5) +
    shape('M10 39 L14 48 L17 37z', '#fff', 2.5),
  tusks:
    stroke('M-14 38 Q4 44 22 38', '#5a1f1a', 5) +
    shape('M-14 40 Q-20 26 -13 18 Q-6 28 -6 41z', '#fff3d5', 3.5) +
    shape('M22 40 Q28 26 21 18 Q14 28 14 41z', '#fff3d5', 3.5),
} satisfies Record<string, string>;

/**
 * `mask` is a special case: `face` leaves out cheeks and mouth under it. The other marks are drawn
 * over both.
 */
export const marks = {
  none: '',
  scar: stroke('M30 -14 L40 24 M28 2 L40 -2 M32 14 L43 10', '#b0402c', 3.5),
  paint: stroke('M-40 20 L-22 24 M-39 28 L-23 31 M30 24 L46 20 M31 31 L46 28', '#d0341f', 5),
  flower: `<path d="M4 -34 q-7 -8 0 -13 q7 5 0 13 q-9 -2 -11 5 q7 5 11 -5 q9 -2 11 5 q-7 5 -11 -5z" fill="#e8324a"/>`,
  third: `<ellipse cx="4" cy="-30" rx="5" ry="9" fill="#ffe27a" stroke="${INK}" stroke-width="3.5"/><ellipse cx="4" cy="-30" rx="2" ry="5" fill="#d0341f"/>`,
  patch: `${shape('M10 -4 L42 -4 Q42 24 26 26 Q12 24 10 -4z', '#33231c', 4)}${stroke('M-48 -30 L12 -3 M42 -3 L52 -10', '#33231c', 5)}`,
  mask:
    shape('M-48 22 Q-20 12 4 16 Q32 12 50 20 Q48 52 2 56 Q-44 52 -48 22z', '#3a3f4a', 5) +
    stroke('M-30 34 Q4 26 36 33', '#5a6270', 4),
  runes: stroke('M-36 -26 l8 -8 l8 8 M24 -34 l8 8 l8 -8 M4 -30 v-14', '#7ff0ff', 4),
} satisfies Record<string, string>;

/** Everything of the head but eyes and hair. */
export const face = (skin: string, mouth: keyof typeof mouths, mark: keyof typeof marks): string =>
  skull(skin) + (mark === 'mask' ? '' : cheeks + mouths[mouth]) + marks[mark];

interface EyeLook {
  eyes: Eyes;
  iris: string;
  brow: string;
}

/**
 * Middles of the eyes. Lids and brows are measured from them too, so they move along.
 */
const LEFT = -18;
const RIGHT = 26;

/** Angle of the brows: positive ones look angry. */
const SCOWL: Record<Eyes, number> = { round: 1, gentle: -3, sharp: 5, fierce: 9, lashes: -2, sly: 6, old: -4, glow: 8 };

/**
 * Half of the tilt lifts the outer ends and half lowers the inner ones. For `fierce`, 9 puts them
 * at -15.5 and -6.5, sloping down to the nose; a negative tilt turns this round.
 */
function brows({ eyes, brow }: EyeLook): string {
  const tilt = SCOWL[eyes];
  const y = -11;
  const width = eyes === 'lashes' || eyes === 'gentle' ? 4.5 : eyes === 'old' ? 9 : 6.5;
  return stroke(
    `M${LEFT - 13} ${y - tilt / 2} Q${LEFT} ${y - 5} ${LEFT + 11} ${y + tilt / 2} M${RIGHT + 12} ${y - tilt / 2} Q${RIGHT} ${y - 5} ${RIGHT - 11} ${y + tilt / 2}`,
    brow,
    width,
  );
}

export function openEyes(look: EyeLook): string {
  const { eyes, iris } = look;
  // Glowing eyes have no pupil or lid. Returning here also means that the table of heights below
  // needs no entry for them.
  if (eyes === 'glow') {
    const eye = (x: number, side: number) =>
      `<path d="M${x - 12 * side} 4 Q${x} 2 ${x + 11 * side} 12 Q${x} 24 ${x - 12 * side} 4z" fill="${iris}" ${'stroke="#fff" stroke-width="2.5"'}/>`;
    return eye(LEFT, 1) + eye(RIGHT, -1) + brows(look);
  }
  // Half the height of the eye: 14 opens it from -2 to 26, and 8 only from 4 to 20.
  const narrow = { round: 13, gentle: 12.5, sharp: 10.5, fierce: 10, lashes: 14, sly: 8, old: 8 }[eyes];
  // All layers scale with `rx` and `narrow`, so the iris stays inside the dark ellipse at every
  // height. The glints aren't mirrored, as the light falls on both eyes from the same side.
  const eye = (x: number, rx: number) => {
    const y = 12;
    return (
      `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${narrow}" fill="${INK}"/>` +
      `<ellipse cx="${x + 0.5}" cy="${y + narrow * 0.36}" rx="${rx * 0.68}" ry="${narrow * 0.5}" fill="${iris}"/>` +
      `<ellipse cx="${x + 0.5}" cy="${y + narrow * 0.62}" rx="${rx * 0.45}" ry="${narrow * 0.2}" fill="${light(iris, 0.6)}"/>` +
      `<circle cx="${x - rx * 0.3}" cy="${y - narrow * 0.42}" r="${rx * 0.4}" fill="#fff"/>` +
      `<circle cx="${x + rx * 0.45}" cy="${y + narrow * 0.3}" r="${rx * 0.18}" fill="#fff"/>`
    );
  };
  // `side` is 1 or -1 and mirrors the lid. The last two shapes are symmetrical and don't need it.
  const lid = (x: number, side: number) => {
    if (eyes === 'lashes')
      return stroke(
        `M${x - 12 * side} ${5} Q${x - 2 * side} -6 ${x + 11 * side} 3 l${6 * side} -6 M${x + 10 * side} 7 l${7 * side} -1`,
        INK,
        4.5,
      );
    if (eyes === 'sharp' || eyes === 'fierce' || eyes === 'sly')
      return stroke(`M${x - 13 * side} -2 L${x + 11 * side} 6`, INK, 5);
    if (eyes === 'old') return stroke(`M${x - 12} 6 Q${x} -2 ${x + 12} 6 M${x - 8} 25 Q${x} 28 ${x + 8} 25`, INK, 3.5);
    return stroke(`M${x - 11} 5 Q${x} -5 ${x + 11} 5`, INK, 4);
  };
  // Outer corners point outwards; scowling lids slope to the nose.
  const slope = eyes === 'lashes' ? -1 : 1;
  // The right eye is narrower, 9 against 10, because it is farther away.
  return eye(LEFT, 10) + eye(RIGHT, 9) + lid(LEFT, slope) + lid(RIGHT, -slope) + brows(look);
}

/**
 * The arcs are the same for all kinds of eyes. Only the brows differ, and they stay where the open
 * eyes have them, so nothing jumps in a blink.
 */
export const shutEyes = (look: EyeLook): string =>
  stroke(`M${LEFT - 11} 12 Q${LEFT} 21 ${LEFT + 10} 12 M${RIGHT - 10} 12 Q${RIGHT} 21 ${RIGHT + 10} 12`, INK, 5) +
  brows(look);
