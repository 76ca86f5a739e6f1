/*
 * Draws what people hold in either hand, as SVG strings made from two colours. Both tables have
 * one function per name, put together from shared pieces such as `pole`, `guard` and `orb`. Pieces
 * are joined in painting order, so fittings usually follow the blade whose end they cover. As y
 * grows downwards, the reach of a weapon is a negative y and the lower end of its pole a positive
 * one.
 */
import { cel, dark, dot, INK, light, mirrored, shape, stroke } from './paint';

// The grip is at 0, 0 and the weapon points up. `a` colours its blade or body, `b` what adorns it.

type Weapon = (a: string, b: string) => string;
const GOLD = '#ffcf4a';
const WOOD = '#8a5a2b';
/**
 * `top` is the upper end as a negative y. `pole(-108, 48)` gives a shaft 156 long, with a golden
 * cap from 42 to 51 that sticks out 3 below the wood.
 */
const pole = (top: number, bottom = 74) =>
  cel(`M-5 ${bottom} V${top} H5 V${bottom}z`, WOOD, 5, 2.5) + shape(`M-6 ${bottom - 6} h12 v9 h-12z`, GOLD, 3.5);
/**
 * Reaches from -10 to 16 with a knob at 19, so the hand's point at 0, 0 lies on it.
 */
const grip = shape('M-5 -10 h10 v26 h-10z', '#6b3018', 4) + dot(0, 19, 6, GOLD, 3.5);
/**
 * Covers about -27 to -9. Blades end near -18, so the guard must come after them to hide their
 * lower edge.
 */
const guard = (b: string) => shape('M-24 -19 Q0 -27 24 -19 L22 -9 Q0 -16 -22 -9z', GOLD, 4) + dot(0, -16, 5, b, 3);
const shine = (d: string) => stroke(d, '#ffffff', 3.5, 'opacity=".85"');
/**
 * Mirrors at x = 0 and keeps the original, so it suits parts that lie on one side. The left and
 * right halves can't drift apart.
 */
const both = (svg: string) => svg + mirrored(svg);
/**
 * `y` is where it is tied on; it hangs 32 further down. On the halberd, tied at -86, it ends at
 * -54.
 */
const tassel = (y: number, b: string) => cel(`M-7 ${y} q-20 12 -7 32 q10 -9 16 0 q14 -18 -1 -32z`, b, 4, 3);
/**
 * Sizes and offsets grow with `r`, so the light stays inside at any size. With r = 20 the lighter
 * circle has radius 12 and lies 4 to the right and below, the white spot has radius 5.6 and lies 7
 * to the left and above.
 */
const orb = (y: number, r: number, a: string) =>
  dot(0, y, r, a, 5) +
  `<circle cx="${r * 0.2}" cy="${y + r * 0.2}" r="${r * 0.6}" fill="${light(a, 0.3)}"/>` +
  dot(-r * 0.35, y - r * 0.35, r * 0.28, '#fff', 0);

/**
 * `satisfies` checks each entry but keeps the exact names as keys, which a plain `Record<string,
 * Weapon>` as type would lose.
 */
export const weapons = {
  // An empty hand is a function too, so it can be called like the other entries.
  none: () => '',
  sword: (a, b) => cel('M-9 -18 V-118 L0 -138 L9 -118 V-18z', a, 5, 5) + shine('M-3 -28 V-112') + guard(b) + grip,
  great: (a, b) =>
    cel('M-15 -18 L-20 -126 L0 -160 L20 -126 L15 -18z', a, 5, 8) +
    stroke('M0 -28 V-118', b, 7) +
    shine('M-12 -34 L-14 -118') +
    shape('M-32 -22 Q0 -34 32 -22 L28 -8 Q0 -18 -28 -8z', GOLD, 4) +
    grip,
  sabre: (a, b) =>
    cel('M-7 -16 Q-14 -84 14 -134 Q30 -120 26 -98 Q10 -66 9 -16z', a, 5, 6) +
    shine('M0 -30 Q-2 -84 14 -118') +
    guard(b) +
    grip +
    tassel(20, b),
  dagger: (a, b) => cel('M-8 -16 L-10 -62 L0 -88 L10 -62 L8 -16z', a, 5, 4) + shine('M-3 -26 V-62') + guard(b) + grip,
  flame: (a, b) =>
    cel(
      'M-9 -18 Q-18 -40 -7 -56 Q-18 -78 -6 -94 Q-12 -116 4 -140 Q14 -116 7 -98 Q18 -78 7 -58 Q18 -40 9 -18z',
      a,
      5,
      5,
    ) +
    stroke('M0 -28 Q-4 -80 3 -116', '#ffe27a', 5) +
    guard(b) +
    grip,
  axe: (a, b) =>
    pole(-108, 48) +
    cel('M3 -108 Q56 -128 60 -66 Q44 -78 3 -70z', a, 5, 7) +
    cel('M-3 -106 L-28 -92 L-3 -76z', a, 4.5, 3) +
    shine('M48 -106 Q54 -92 54 -80') +
    dot(0, -89, 7, b, 3.5),
  // Only the right blade is written out. The spike and the boss come later and cover the seam in
  // the middle.
  twinaxe: (a, b) =>
    pole(-112, 52) +
    both(cel('M3 -110 Q54 -134 60 -60 Q42 -78 3 -70z', a, 5, 6)) +
    cel('M-7 -110 L0 -140 L7 -110z', a, 4.5, 3) +
    dot(0, -90, 9, b, 4),
  hammer: (a, b) =>
    pole(-74, 46) +
    cel('M-42 -124 Q0 -134 42 -124 L44 -76 Q0 -66 -44 -76z', a, 5, 9) +
    shape('M-14 -130 h28 v60 h-28z', GOLD, 4) +
    dot(0, -100, 8, b, 4) +
    shine('M-34 -116 V-86'),
  // Three spikes on the left become six. Each points 16 outwards: the one at -26, -96 has its tip
  // at -42. The ball follows and covers the parts of their bases that lie within its radius of 27.
  mace: (a, b) =>
    pole(-66, 30) +
    both(
      [
        [-26, -96],
        [-18, -118],
        [-20, -74],
      ]
        .map(([x, y]) => shape(`M${x} ${y - 7} L${x - 16} ${y} L${x} ${y + 7}z`, a, 3.5))
        .join(''),
    ) +
    orb(-96, 27, a) +
    shape('M-8 -68 h16 v10 h-16z', b, 3.5),
  spear: (a, b) =>
    pole(-96) + cel('M0 -156 L18 -114 L7 -94 H-7 L-18 -114z', a, 5, 5) + shine('M-2 -140 L-8 -114') + tassel(-94, b),
  trident: (a, b) =>
    pole(-88) +
    cel(
      'M-6 -86 V-104 H-20 L-22 -146 L-34 -128 Q-38 -88 -6 -86z M6 -86 V-104 H20 L22 -146 L34 -128 Q38 -88 6 -86z M-7 -84 V-128 L0 -162 L7 -128 V-84z',
      a,
      4.5,
      3,
    ) +
    tassel(-84, b),
  glaive: (a, b) =>
    pole(-84) +
    cel('M-8 -84 Q-12 -116 10 -164 Q40 -138 34 -104 Q30 -92 40 -80 Q20 -74 10 -84z', a, 5, 7) +
    shine('M0 -96 Q0 -122 14 -146') +
    shape('M-12 -88 Q0 -96 14 -88 L12 -74 H-10z', GOLD, 4) +
    tassel(-74, b),
  halberd: (a, b) =>
    pole(-90) +
    cel('M-6 -90 L-8 -126 L0 -160 L8 -126 L6 -90z', a, 4.5, 4) +
    cel('M8 -122 Q44 -132 48 -88 Q34 -104 8 -98z', a, 4.5, 5) +
    shape('M-10 -96 h20 v10 h-20z', GOLD, 3.5) +
    tassel(-86, b),
  scythe: (a, b) =>
    pole(-124) +
    cel('M-4 -128 Q70 -146 92 -72 Q56 -112 -4 -102z', a, 5, 7) +
    shine('M24 -124 Q60 -120 78 -94') +
    dot(0, -116, 9, b, 4),
  // The same path is stroked twice, 15 wide in ink and 7 wide in gold, which leaves an outline of
  // 4 on either side. Both copies of the path have to change together. Crook, rings, bow and
  // lantern get their outlines in the same way.
  staff: (a, b) =>
    pole(-92) +
    stroke('M-20 -104 Q-22 -86 0 -84 Q22 -86 20 -104', INK, 15) +
    stroke('M-20 -104 Q-22 -86 0 -84 Q22 -86 20 -104', GOLD, 7) +
    orb(-116, 21, a) +
    tassel(-78, b),
  wand: (a, b) =>
    pole(-92) +
    cel('M0 -152 L10 -128 L36 -126 L16 -108 L22 -82 L0 -96 L-22 -82 L-16 -108 L-36 -126 L-10 -128z', a, 5, 6) +
    dot(0, -112, 8, b, 3.5),
  crook: (a, b) =>
    stroke('M0 70 V-92 Q0 -138 28 -136 Q52 -130 42 -108 Q30 -96 22 -110', INK, 19) +
    stroke('M0 70 V-92 Q0 -138 28 -136 Q52 -130 42 -108 Q30 -96 22 -110', WOOD, 10) +
    cel('M-2 -70 Q-30 -78 -34 -100 Q-8 -98 -2 -70z', a, 4, 3) +
    dot(0, -76, 6, b, 3),
  rings: (a, b) =>
    pole(-86) +
    `<circle cy="-114" r="28" fill="none" stroke="${INK}" stroke-width="17"/><circle cy="-114" r="28" fill="none" stroke="${GOLD}" stroke-width="8"/>` +
    cel('M-7 -96 L0 -148 L7 -96z', a, 4, 3) +
    both(
      `<circle cx="34" cy="-98" r="9" fill="none" stroke="${INK}" stroke-width="9"/><circle cx="34" cy="-98" r="9" fill="none" stroke="${b}" stroke-width="4"/>`,
    ),
  // Symmetrical above and below the hand: the string runs from -88 to 88.
  bow: (a, b) =>
    stroke('M-10 -88 Q14 -70 30 -30 Q42 0 30 30 Q14 70 -10 88', INK, 18) +
    stroke('M-10 -88 Q14 -70 30 -30 Q42 0 30 30 Q14 70 -10 88', a, 9) +
    stroke('M-10 -88 V88', '#fff3d5', 3) +
    shape('M26 -16 h15 v32 h-15z', b, 4) +
    dot(-10, -90, 6, GOLD, 3) +
    dot(-10, 90, 6, GOLD, 3),
  // Six blades turn around the hand, from -56 to 56 degrees. The handle and its rivet come last
  // and cover the point where they meet.
  fan: (a, b) =>
    [-56, -34, -12, 12, 34, 56]
      .map(
        (turn) =>
          `<g transform="rotate(${turn})">${cel('M-4 -14 Q-22 -60 0 -88 Q22 -60 4 -14z', a, 4, 4)}${stroke('M0 -22 V-66', b, 3)}</g>`,
      )
      .join('') +
    shape('M-7 -18 h14 v34 h-14z', '#6b3018', 4) +
    dot(0, -14, 7, GOLD, 3.5),
  book: (a, b) =>
    cel('M-34 -46 Q-16 -56 0 -46 Q16 -56 34 -46 V-2 Q16 -12 0 -2 Q-16 -12 -34 -2z', '#fff3d5', 5, 5) +
    stroke('M0 -44 V-4', INK, 3.5) +
    stroke('M-26 -36 Q-14 -42 -6 -36 M-26 -24 Q-14 -30 -6 -24 M8 -36 Q18 -42 26 -36 M8 -24 Q18 -30 26 -24', b, 3) +
    stroke('M-36 2 Q-16 -8 0 2 Q16 -8 36 2', a, 6),
  brush: (a, b) =>
    cel('M-6 40 V-78 H6 V40z', a, 5, 3) +
    shape('M-8 -78 h16 v12 h-16z', GOLD, 3.5) +
    cel('M-12 -78 Q-16 -104 3 -128 Q18 -104 12 -78z', b, 4.5, 5),
  lute: (a, b) =>
    shape('M-5 -40 h10 v-76 h-10z', '#6b3018', 4) +
    both(dot(11, -106, 4, GOLD, 3)) +
    cel('M0 34 Q-40 34 -34 -8 Q-24 -42 0 -46 Q24 -42 34 -8 Q40 34 0 34z', a, 5, 7) +
    dot(0, -2, 9, INK, 0) +
    stroke('M-4 -110 V24 M4 -110 V24', '#fff3d5', 2) +
    shape('M-12 16 h24 v7 h-24z', b, 3),
  // Three blades side by side, each with its tip leaning 10 to the right. The plate in `b`
  // follows, to cover their lower ends.
  claw: (a, b) =>
    [-15, 0, 15]
      .map((x) => cel(`M${x - 5} -6 Q${x - 6} -44 ${x + 10} -68 Q${x + 14} -36 ${x + 5} -6z`, a, 4, 3))
      .join('') + cel('M-24 -10 Q0 -20 24 -10 L20 12 H-20z', b, 4.5, 4),
  lantern: (a, b) =>
    stroke('M0 30 V-90 Q2 -112 34 -108', INK, 13) +
    stroke('M0 30 V-90 Q2 -112 34 -108', WOOD, 6) +
    stroke('M34 -106 v14', GOLD, 4) +
    cel('M16 -92 H52 Q64 -68 52 -44 H16 Q4 -68 16 -92z', a, 4.5, 6) +
    `<ellipse cx="32" cy="-68" rx="11" ry="15" fill="#fff6b0" opacity=".85"/>` +
    shape('M18 -96 h32 v7 h-32z M20 -47 h28 v7 h-28z', b, 3.5),
  // A thorn stands on y + 4 and is 15 high: for -8, -92 it rises from -88 to -103.
  club: (a, b) =>
    cel('M-7 22 L-20 -92 Q-18 -124 4 -122 Q28 -120 24 -88 L7 22z', dark(a, 0.1), 5, 7) +
    [
      [-8, -92],
      [12, -102],
      [10, -72],
      [-6, -62],
    ]
      .map(([x, y]) => shape(`M${x - 6} ${y + 4} l6 -15 l6 15z`, b, 3))
      .join(''),
} satisfies Record<string, Weapon>;

/** Held in the other hand, whose middle is at 0, 0. */
export const offhands = {
  none: () => '',
  shield: (a, b) =>
    cel('M-32 -40 Q0 -52 32 -40 Q38 20 0 46 Q-38 20 -32 -40z', a, 5, 8) +
    shape('M0 -38 V34 M-28 -10 H28', b, 9) +
    stroke('M0 -36 V34 M-28 -10 H28', b, 5) +
    dot(0, -10, 10, GOLD, 4),
  round: (a, b) =>
    dot(0, 0, 38, b, 5) + dot(0, 0, 27, a, 4) + dot(0, 0, 9, GOLD, 4) + shine('M-28 -12 Q-22 -26 -8 -30'),
  tiger: (a, b) =>
    cel('M-34 -44 L-20 -38 Q0 -46 20 -38 L34 -44 Q40 18 0 46 Q-40 18 -34 -44z', a, 5, 7) +
    dot(-13, -12, 6, b, 3.5) +
    dot(13, -12, 6, b, 3.5) +
    stroke('M-12 14 Q0 24 12 14 M0 -34 v12 M-9 -32 l3 9 M9 -32 l-3 9', INK, 5),
  // The gourd itself has a fixed colour; `a` and `b` only reach its neck and its band.
  gourd: (a, b) =>
    cel('M-6 -26 Q-18 -16 -10 -6 Q-26 6 -18 26 Q0 40 18 26 Q26 6 10 -6 Q18 -16 6 -26z', '#d98a3a', 5, 5) +
    shape('M-5 -34 h10 v9 h-10z', a, 3.5) +
    stroke('M-12 -5 Q0 1 12 -5', b, 5),
  scroll: (a, b) =>
    cel('M-12 -34 H12 V30 H-12z', '#fff3d5', 4.5, 5) +
    shape('M-17 -42 h34 v10 h-34z M-17 28 h34 v10 h-34z', a, 4) +
    stroke('M-5 -22 V14 M4 -22 V6', b, 3.5),
  // `orb` inside the function is the helper above, not this entry. The faint halo comes first, so
  // the ball lies on top of it.
  orb: (a) => `<circle cy="-16" r="32" fill="${a}" opacity=".3"/>${orb(-16, 20, a)}`,
  // The petals are moved to the end of the stem first and turned there, 60 degrees apart. With the
  // two steps swapped they would circle around the hand.
  flower: (a) =>
    stroke('M0 20 Q4 -10 0 -26', '#3f7a2c', 6) +
    [0, 60, 120, 180, 240, 300]
      .map(
        (turn) =>
          `<g transform="translate(0 -36) rotate(${turn})">${cel('M0 0 Q-14 -14 0 -28 Q14 -14 0 0z', a, 3.5, 3)}</g>`,
      )
      .join('') +
    dot(0, -36, 6, GOLD, 3),
} satisfies Record<string, Weapon>;
