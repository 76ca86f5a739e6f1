/*
 * Turns two colours into the SVG markup of something worn on the head. Helpers build the parts
 * that several hats share, and each table entry joins its parts in paint order, so the order of
 * the terms decides what hides what. An entry may ignore one or both colours and use fixed ones
 * instead. As with the hair, the keys of the table are the names that a look may choose.
 */
import { at, cel, dark, dot, INK, light, mirrored, shape, stroke } from './paint';

// Worn on the head, whose middle is at 0, 0 and whose hair ends at y -76. `a` is the main colour, `b` the trim.

type Hat = (a: string, b: string) => string;
const GOLD = '#ffcf4a';
/**
 * The white spot sits up and to the left, in proportion to the radius: for 2, -36 and r 8 it lands
 * at -0.4, -38.8 with r 2.4.
 */
const gem = (x: number, y: number, r: number, fill: string) =>
  dot(x, y, r, fill, 3.5) + dot(x - r * 0.3, y - r * 0.35, r * 0.3, '#fff', 0);
/**
 * Draws a part and its mirror image, so the part should be given for one side only. One that
 * crosses x 0 would overlap itself.
 */
const both = (svg: string) => svg + mirrored(svg);
/**
 * `x`, `y` is the foot, and the plume leans to the right: from 0, -88 it climbs to 26, -142 and
 * its tip hangs at 52, -118.
 */
const plume = (x: number, y: number, color: string) =>
  cel(
    `M${x - 6} ${y} Q${x - 14} ${y - 44} ${x + 26} ${y - 54} Q${x + 44} ${y - 50} ${x + 52} ${y - 30} Q${x + 30} ${y - 38} ${x + 8} ${y}z`,
    color,
    4.5,
    5,
  );
/**
 * The shell comes first, then the brow band over its lower edge, then the gleam. `b` colours the
 * band alone, so "helm" and "crest" pass GOLD here and keep their own trim for the plume or crest.
 */
const helmet = (a: string, b: string) =>
  cel('M-60 -8 Q-66 -90 0 -94 Q66 -90 60 -8 Q48 -30 24 -36 L0 -26 L-24 -36 Q-48 -30 -60 -8z', a, 6, 9) +
  shape(
    'M-61 -12 Q-44 -36 -24 -42 L0 -31 L24 -42 Q44 -36 61 -12 L59 2 Q44 -22 24 -30 L0 -18 L-24 -30 Q-44 -22 -59 2z',
    b,
    4,
  ) +
  stroke('M-38 -54 Q-28 -76 -8 -80', light(a, 0.7), 7, 'opacity=".8"');

/**
 * `satisfies` gives `a` and `b` their types in each entry and still keeps the exact keys for
 * `keyof typeof hats`.
 */
export const hats = {
  none: () => '',
  band: (a, b) => shape('M-56 -24 Q0 -50 56 -24 L56 -9 Q0 -36 -56 -9z', a, 4) + gem(2, -36, 8, b),
  ribbon: (a) =>
    shape('M-56 -24 Q0 -50 56 -24 L56 -10 Q0 -36 -56 -10z', a, 4) +
    cel('M-54 -18 L-92 -30 L-84 -14 L-96 0 L-54 -10z', a, 4, 4),
  crown: (_, b) =>
    cel('M-36 -58 L-44 -98 L-20 -80 L0 -112 L20 -80 L44 -98 L36 -58 Q0 -70 -36 -58z', GOLD, 5, 6) +
    gem(0, -80, 7, b) +
    gem(-25, -72, 4.5, b) +
    gem(25, -72, 4.5, b),
  // The pin is stroked 10 wide in ink and then 4 wide in colour, which leaves 3 of outline on each
  // side. It crosses in front of the cap, and the gem covers the crossing.
  guan: (_, b) =>
    cel('M-22 -70 Q-26 -104 0 -110 Q26 -104 22 -70 Q0 -78 -22 -70z', GOLD, 4.5, 5) +
    stroke('M-38 -88 L40 -92', INK, 10) +
    stroke('M-38 -88 L40 -92', light(GOLD), 4) +
    gem(0, -90, 6, b),
  // The wings start at x 8 and the middle piece reaches x 14, so it must come after them to hide
  // their roots.
  phoenix: (_, b) =>
    both(cel('M8 -66 Q20 -100 56 -104 Q48 -92 70 -84 Q52 -78 64 -64 Q40 -70 24 -56z', GOLD, 4, 5)) +
    cel('M-14 -62 Q-18 -100 0 -122 Q18 -100 14 -62 Q0 -70 -14 -62z', GOLD, 4.5, 5) +
    gem(0, -82, 7.5, b) +
    both(stroke('M50 -70 v18', GOLD, 4) + dot(50, -46, 5, b, 3)),
  tiara: (_, b) =>
    shape('M-46 -40 Q0 -64 46 -40 Q22 -52 8 -52 L0 -72 L-8 -52 Q-22 -52 -46 -40z', light(GOLD, 0.2), 4) +
    gem(0, -52, 6, b),
  helm: (a, b) => plume(0, -88, b) + helmet(a, GOLD) + gem(0, -44, 7, b),
  // The horns are drawn before the helmet, so that its shell hides their roots.
  horned: (a, b) => both(cel('M34 -58 Q80 -62 82 -112 Q98 -62 50 -34z', '#f2e3c2', 5, 6)) + helmet(a, b),
  winged: (a, b) =>
    both(
      cel('M50 -38 Q70 -92 104 -100 Q98 -88 102 -78 Q90 -76 92 -64 Q80 -62 78 -50 Q66 -44 56 -30z', '#fff7e4', 4.5, 5),
    ) + helmet(a, b),
  // Has a shell of its own, because one outline covers the face down to y 24 and leaves the gaps
  // for the eyes. Only the gleam repeats that of `helmet`.
  visor: (a, b) =>
    plume(-4, -90, b) +
    cel('M-58 22 Q-70 -92 0 -94 Q70 -92 58 22 L30 18 L30 0 L14 -8 L6 24 L-2 -8 L-20 0 L-22 18z', a, 6, 9) +
    stroke('M-38 -54 Q-28 -76 -8 -80', light(a, 0.7), 7, 'opacity=".8"'),
  // Unlike a plume, the crest is drawn after the helmet and stands in front of it, with its foot
  // at y -88 just inside the shell's top of -94.
  crest: (a, b) =>
    helmet(a, GOLD) +
    cel('M-8 -88 Q-40 -136 -52 -104 Q-36 -160 4 -130 Q46 -158 54 -104 Q40 -134 10 -88z', b, 4.5, 5) +
    gem(0, -44, 7, b),
  straw: () =>
    cel('M-92 -22 Q-60 -50 0 -110 Q60 -50 92 -22 Q40 -40 0 -40 Q-40 -40 -92 -22z', '#e2b866', 5, 8) +
    stroke('M-62 -36 Q0 -62 62 -36 M-34 -66 Q0 -78 34 -66 M0 -104 L-30 -48 M0 -104 L30 -48', '#a8742c', 3),
  scholar: (a, b) =>
    both(cel('M44 -58 L104 -66 Q110 -56 104 -48 L44 -46z', a, 4, 3)) +
    cel('M-48 -30 Q-52 -66 -34 -70 Q-34 -104 0 -104 Q34 -104 34 -70 Q52 -66 48 -30 Q0 -48 -48 -30z', a, 5, 7) +
    gem(0, -52, 7, b),
  // Cone and brim are a single outline, and the band covers the bend between them near y -50.
  wizard: (a, b) =>
    cel(
      'M-82 -24 Q-50 -44 -40 -50 Q-30 -110 22 -140 Q14 -122 34 -124 Q20 -106 42 -50 Q54 -44 84 -24 Q0 -58 -82 -24z',
      a,
      5,
      8,
    ) +
    shape('M-42 -52 Q0 -70 42 -52 L45 -40 Q0 -58 -46 -40z', b, 4) +
    gem(0, -56, 7, GOLD),
  // The trim follows the inner edge of the opening, so a change to one path needs the same change
  // in the other.
  hood: (a, b) =>
    cel('M-62 44 Q-86 -96 0 -102 Q86 -96 62 44 L46 40 Q56 -44 0 -48 Q-56 -44 -46 40z', a, 5, 7) +
    stroke('M-47 36 Q-56 -44 0 -47 Q56 -44 47 36', b, 5),
  // The gem comes last because it covers the foot of the plume.
  turban: (a, b) =>
    cel('M-56 -18 Q-76 -80 -4 -96 Q76 -88 56 -18 Q0 -44 -56 -18z', a, 5, 8) +
    stroke('M-52 -40 Q0 -76 50 -62 M-40 -66 Q0 -88 34 -80 M-54 -24 Q10 -56 54 -38', dark(a), 4) +
    plume(0, -70, light(b, 0.5)) +
    gem(0, -62, 9, b),
  feather: (a, b) =>
    both(stroke('M16 -66 Q54 -150 118 -138', INK, 10) + stroke('M16 -66 Q54 -150 118 -138', b, 4.5)) +
    cel('M-40 -44 Q-44 -92 0 -98 Q44 -92 40 -44 Q0 -62 -40 -44z', GOLD, 5, 6) +
    gem(0, -72, 8, a),
  // Five petals, 72 degrees apart, are drawn around 0, 0, with a centre dot last to cover where
  // they meet. The whole flower is then moved into place and scaled by `r / 12`: 14 gives about
  // 1.17 and 11 about 0.92.
  blossom: (_, b) =>
    [
      [-46, -44, 14],
      [-30, -60, 11],
    ]
      .map(([x, y, r]) =>
        at(
          [0, 72, 144, 216, 288]
            .map((turn) =>
              at(`<ellipse cy="-9" rx="6.5" ry="9" fill="${b}" stroke="${INK}" stroke-width="2.5"/>`, 0, 0, turn),
            )
            .join('') + dot(0, 0, 4.5, GOLD, 2),
          x,
          y,
          0,
          r / 12,
        ),
      )
      .join('') + stroke('M-56 -34 q-8 16 -2 30', b, 4),
  // The gems are mirrored along with the pins, while the two drops are placed by hand at x 74 and
  // -74. Move both of them together.
  pins: (_, b) =>
    both(stroke('M30 -70 L76 -92', INK, 9) + stroke('M30 -70 L76 -92', GOLD, 4) + gem(78, -93, 7, b)) +
    stroke('M74 -84 v22 M-74 -84 v22', GOLD, 3) +
    dot(74, -58, 4, b, 2.5) +
    dot(-74, -58, 4, b, 2.5),
  // Outer and inner ear go through `both` as one string, so each side is complete and the inner
  // ear stays on top.
  fox: (a) =>
    both(
      cel('M14 -62 Q28 -108 58 -118 Q66 -76 52 -46z', a, 5, 5) +
        shape('M30 -68 Q38 -92 52 -100 Q54 -76 46 -58z', '#ffd9c9', 3),
    ),
  bunny: (a) =>
    both(
      cel('M8 -68 Q4 -136 26 -146 Q48 -132 36 -62z', a, 5, 5) +
        shape('M18 -74 Q16 -122 26 -130 Q36 -118 30 -72z', '#ffc9cf', 3),
    ),
  // The ears are drawn first, so that the cap hides their lower halves and they seem to grow from
  // behind it.
  bear: (a) =>
    both(dot(44, -64, 20, a, 5) + dot(44, -62, 10, light(a), 0)) +
    cel('M-60 20 Q-76 -84 0 -88 Q76 -84 60 20 L46 16 Q50 -34 0 -38 Q-50 -34 -46 16z', a, 5, 7) +
    dot(-18, -62, 4.5, INK, 0) +
    dot(18, -62, 4.5, INK, 0) +
    dot(0, -52, 6, INK, 0),
  tiger: () =>
    both(dot(44, -64, 18, '#f2a33c', 5) + dot(44, -62, 8, '#fff3d5', 0)) +
    cel('M-60 14 Q-76 -86 0 -90 Q76 -86 60 14 L46 10 Q50 -34 0 -38 Q-50 -34 -46 10z', '#f2a33c', 5, 7) +
    stroke(
      'M0 -84 v22 M-14 -82 q2 12 8 18 M14 -82 q-2 12 -8 18 M-56 -30 l14 4 M56 -30 l-14 4 M-56 -12 l12 4 M56 -12 l-12 4',
      INK,
      5,
    ),
  horns: () =>
    both(
      cel('M20 -60 Q62 -66 64 -118 Q86 -66 44 -40z', '#f2e3c2', 5, 6) +
        stroke('M46 -62 q10 2 16 10 M56 -78 q8 2 14 8', '#b79a6a', 3),
    ),
  // All branches share one path. The ink, 15 wide, is laid for the whole antler before the colour,
  // 7 wide, so no dark line cuts across a fork and an edge of 4 remains on each side.
  antlers: () =>
    both(
      stroke('M22 -62 Q34 -92 62 -126 M38 -92 Q66 -92 78 -106 M32 -78 Q52 -74 62 -80', INK, 15) +
        stroke('M22 -62 Q34 -92 62 -126 M38 -92 Q66 -92 78 -106 M32 -78 Q52 -74 62 -80', '#d9a860', 7),
    ),
  // Both rings have no fill, so the middle stays open. Widths of 14 and 7 leave 3.5 of ink on each
  // side of the light.
  halo: (_, b) =>
    `<ellipse cy="-100" rx="46" ry="13" fill="none" stroke="${INK}" stroke-width="14"/><ellipse cy="-100" rx="46" ry="13" fill="none" stroke="${light(b, 0.55)}" stroke-width="7"/>`,
  // One ray is turned about the middle of the head in steps of 40 degrees, from -80 to 80. The
  // band is drawn over the feet of the rays.
  sunwheel: (a, b) =>
    [0, 40, 80, -40, -80].map((turn) => at(cel('M-7 -70 L0 -112 L7 -70z', b, 3.5, 2), 0, 0, turn)).join('') +
    shape('M-50 -34 Q0 -66 50 -34 L50 -22 Q0 -52 -50 -22z', GOLD, 4) +
    gem(0, -52, 8, a),
  // The strap comes first, so the lenses cover it. A gem of r 9 on a disc of r 15 leaves a gold
  // rim of 6.
  goggles: (a) =>
    stroke('M-54 -30 Q0 -54 54 -30', '#5a3a20', 12) + both(dot(20, -42, 15, GOLD, 4) + gem(20, -42, 9, a)),
} satisfies Record<string, Hat>;
