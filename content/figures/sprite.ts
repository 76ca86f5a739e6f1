/*
 * Draws small creatures in the colours of a look and describes how they move. One skeleton serves
 * the various kinds: its slots ask for pictures by name, and `spritePictures` returns SVG under
 * those names, except for shadow, slash and glow. A kind supplies only a body and perhaps a top
 * and one side; the eyes, the closed eyes and the opposite side are made in `spritePictures`.
 * Bones, slots, motions and pictures are tied together by plain strings, so a name has to change
 * in all these places at once.
 */
import type { SkeletonData, SlotData } from '../../src/engine/clipData';
import { blink, creature, eyesShut, fadeAway, HIT, motion } from './motions';
import { cel, dark, dot, INK, light, mirrored, shape, stroke } from './paint';

/**
 * The colours go to the functions of the chosen kind, which take what they need: a slime uses only
 * `main` and `trim`, a bird four of them.
 */
export interface SpriteLook {
  /**
   * Taken from the keys of `sprites`, so a kind added there is accepted here without another
   * change.
   */
  sprite: keyof typeof sprites;
  main: string;
  second: string;
  trim: string;
  cape: string;
  /**
   * Fills the irises of every kind, and on a golem also the stone on its brow and the cracks in
   * its hands.
   */
  glow: string;
  /** Looks friendly. */
  tame?: boolean;
}

/**
 * The eyes hang on the body bone, so they follow its hops and squashes without keys of their own.
 * Slash and glow start with alpha 0 and show only while a motion raises it: `gongji` for the
 * slash, `shifa` for the glow.
 */
const slots: SlotData[] = [
  { name: 'shadow', bone: 'root', picture: 'shadow' },
  { name: 'sideL', bone: 'sideL', picture: 'sideL' },
  { name: 'body', bone: 'body', picture: 'body' },
  { name: 'eyes', bone: 'body', picture: 'eyes' },
  { name: 'top', bone: 'top', picture: 'top' },
  { name: 'sideR', bone: 'sideR', picture: 'sideR' },
  { name: 'slash', bone: 'slash', picture: 'slash', alpha: 0 },
  { name: 'glow', bone: 'glow', picture: 'glow', alpha: 0, blend: 'add' },
];

/** A body without legs that hops or floats, with something on each side: hands, wings, flames. */
export const spriteRig: SkeletonData = {
  name: 'sprite',
  bones: [
    { name: 'root' },
    { name: 'body', parent: 'root' },
    { name: 'sideL', parent: 'body', x: -50, y: -66 },
    { name: 'sideR', parent: 'body', x: 54, y: -66 },
    { name: 'top', parent: 'body', y: -116 },
    { name: 'face', parent: 'body', x: 10, y: -66 },
    { name: 'glow', parent: 'body', x: 74, y: -76 },
    { name: 'slash', parent: 'body', x: 24, y: -60, scaleX: 2, scaleY: 2 },
  ],
  slots,
  animations: spriteMotions(),
};

/**
 * Has to stay a function declaration: `spriteRig` calls it further up while the module loads,
 * which works only because declarations are hoisted. `slots` is read during that call and so must
 * be defined before the rig. A track is a list of keys, each with a time in ms, one or two values
 * and perhaps a word for the way to the next key.
 */
function spriteMotions(): SkeletonData['animations'] {
  // First and last keys are equal, so the motion can repeat without a jump. The body gets wider as
  // it gets lower, 1.03 by 0.96, and narrower as it rises, which keeps its area nearly the same.
  const daiji = motion(
    { duration: 1400, times: 0, fadeIn: 120 },
    {
      body: { scale: '0 1.03 0.96, 700 0.97 1.04, 1400 1.03 0.96', move: '0 0 0, 700 0 -5, 1400 0 0' },
      top: { turn: '0 -3, 800 4, 1400 -3' },
      sideL: { turn: '0 8, 700 -10, 1400 8' },
      sideR: { turn: '0 -8, 700 10, 1400 -8' },
    },
    blink(900),
  );
  // One round is one hop: on the ground and squashed at 0, 30 up at 230, squashed again at 460
  // with the values of the start.
  const paobu = motion(
    { duration: 460, times: 0, fadeIn: 80 },
    {
      body: {
        move: '0 0 0 out, 230 0 -30 in, 460 0 0',
        scale: '0 1.16 0.82, 90 0.92 1.1, 230 1 1, 380 0.95 1.07, 460 1.16 0.82',
        turn: '0 4, 230 10, 460 4',
      },
      top: { turn: '0 -12, 230 8, 460 -12' },
      sideL: { turn: '0 24, 230 -30, 460 24' },
      sideR: { turn: '0 -24, 230 30, 460 -24' },
    },
  );
  // Draws back 18 until 85, lunges to 50 at `HIT`, and is home again at 620, where `daiji` takes
  // over. The slash stays invisible until 110, just after its turn begins at 105. Keys around
  // `HIT` are fixed numbers, so it must stay between 110 and 300 for the times to rise.
  const gongji = motion(
    { duration: 620, times: 1, next: 'daiji' },
    {
      body: {
        move: `0 0 0 out, 85 -18 0 in, ${HIT} 50 -14 out, 320 44 0, 620 0 0`,
        scale: `0 1 1, 85 1.18 0.8 in, ${HIT} 1.1 0.94 out, 330 1.12 0.88, 450 1 1`,
        turn: `0 0, 85 -12 in, ${HIT} 16 out, 330 6, 620 0`,
      },
      top: { turn: `0 0, 85 14, ${HIT} -20, 300 14, 620 0` },
      sideL: { turn: `0 0, 85 30, ${HIT} -50, 620 0` },
      sideR: { turn: `0 0, 85 60 in, ${HIT} -80 out, 320 -30, 620 0` },
      slash: { turn: '0 -70, 105 -70 out, 260 10', scale: '0 0.6 0.6, 105 0.6 0.6, 300 0.8 0.8' },
    },
    { slash: { alpha: `0 0 step, 110 0.4, ${HIT} 1 in, 300 0` } },
  );
  // The glow swells from 0.2 to 2 while it fades in, pulses between 1.6 and 2.3, and has shrunk
  // before its alpha reaches 0 at 720. The body lands at 760 and is flattest at 770.
  const shifa = motion(
    { duration: 1000, times: 1, next: 'daiji' },
    {
      body: {
        move: '0 0 0, 120 0 0 out, 320 0 -26, 620 0 -22 in, 760 0 0',
        scale: '0 1 1, 120 1.16 0.82, 320 0.94 1.08, 620 1 1, 770 1.14 0.84, 900 1 1',
      },
      sideL: { turn: '0 0, 320 100, 620 90, 760 0' },
      sideR: { turn: '0 0, 320 -100, 620 -90, 760 0' },
      glow: { scale: '0 0.2 0.2 out, 320 2 2, 420 1.6 1.6, 540 2.3 2.3, 700 0.3 0.3' },
    },
    { glow: { alpha: '0 0, 160 0, 320 1, 600 1, 720 0' } },
  );
  // Tracks that end before 800 end on their starting values, `move` at 490 and `scale` at 660, so
  // the next round starts without a jump. The eyes are shut from 160 to 560, around the highest
  // point at 300.
  const shengli = motion(
    { duration: 800, times: 0, fadeIn: 80 },
    {
      body: {
        move: '0 0 0, 110 0 0 out, 300 0 -44 in, 490 0 0',
        scale: '0 1 1, 110 1.18 0.8, 280 0.92 1.1, 500 1.16 0.82, 660 1 1',
      },
      sideL: { turn: '0 40, 300 120, 800 40' },
      sideR: { turn: '0 -40, 300 -120, 800 -40' },
      top: { turn: '0 0, 300 -10, 520 10, 800 0' },
    },
    {
      eyes: {
        picture: [
          [0, 'eyes'],
          [160, 'shut'],
          [560, 'eyes'],
        ],
      },
    },
  );
  // The push goes to negative x, against the direction of the creature's own attack. The eyes open
  // at 300, before `daiji` follows at 380.
  const shouji = motion(
    { duration: 380, times: 1, next: 'daiji' },
    {
      body: {
        move: '0 0 0 out, 70 -18 0, 380 0 0',
        scale: '0 1 1 out, 60 0.82 1.14, 180 1.08 0.92, 380 1 1',
        turn: '0 0 out, 70 -12, 380 0',
      },
      top: { turn: '0 0, 90 -24, 380 0' },
    },
    {
      eyes: {
        picture: [
          [0, 'shut'],
          [300, 'eyes'],
        ],
      },
    },
  );
  // The sides have a single key, which holds them in a drooping pose while body and top breathe.
  const shoushang = motion(
    { duration: 1200, times: 0, fadeIn: 120 },
    {
      body: { scale: '0 1.1 0.86, 600 1.14 0.8, 1200 1.1 0.86' },
      sideL: { turn: '0 -14' },
      sideR: { turn: '0 14' },
      top: { turn: '0 12, 600 18, 1200 12' },
    },
    eyesShut,
  );
  // Has no `next`, so no other motion follows the collapse. `fadeAway` gets the list of slots and
  // an alpha that stays 1 until 420, when the body already lies flat, and reaches 0 at 700.
  const siwang = motion(
    { duration: 700, times: 1 },
    {
      body: {
        move: '0 0 0 out, 140 -16 -20 in, 320 -20 0',
        scale: '0 1 1, 140 0.86 1.14 in, 340 1.4 0.5, 440 1.3 0.56, 700 1.5 0.3',
        turn: '0 0, 140 -20, 320 0',
      },
    },
    fadeAway(slots, '0 1, 420 1, 700 0'),
  );
  return creature({ daiji, gongji, paobu, shengli, shifa, shouji, shoushang, siwang });
}

/**
 * Each part is drawn around the origin of its own bone: the body from the ground up, the top from
 * a point 116 above it, the side from its joint.
 */
interface Kind {
  body: (look: SpriteLook) => string;
  top?: (look: SpriteLook) => string;
  /**
   * Drawn for the right, reaching towards positive x. The left one is its mirror image.
   */
  side?: (look: SpriteLook) => string;
}

const paw = (c: string) => dot(4, 6, 15, c, 5);
const gloss = stroke('M-40 -70 Q-36 -96 -16 -102', '#ffffff', 8, 'opacity=".55"');
/**
 * Sits between y -42 and -20, below the eyes at -64. A body has to add it after its own fill, or
 * the fill would cover it.
 */
const maw =
  shape('M-8 -42 Q10 -34 32 -42 Q28 -20 12 -20 Q-4 -20 -8 -42z', '#6a1f24', 4) +
  shape('M-2 -40 l5 8 l5 -7z M17 -39 l5 8 l5 -9z', '#fff', 2);

export const sprites = {
  slime: {
    body: ({ main }) =>
      cel('M-62 -6 Q-70 -62 -34 -98 Q0 -128 36 -98 Q70 -62 64 -6 Q32 6 0 2 Q-34 6 -62 -6z', main, 5.5, 10) +
      gloss +
      maw,
    top: ({ trim }) => cel('M-4 6 Q-30 -14 -22 -38 Q-4 -30 2 -8 Q12 -36 34 -36 Q32 -10 6 6z', trim, 4.5, 4),
  },
  ghost: {
    body: ({ main }) =>
      cel('M-56 4 Q-66 -116 2 -120 Q68 -116 58 4 L40 -10 L24 8 L4 -8 L-16 8 L-36 -10z', main, 5.5, 10) + gloss + maw,
    side: ({ main }) => cel('M-8 -12 Q26 -18 30 8 Q16 24 -8 12z', main, 5, 5),
    top: ({ trim }) => shape('M-18 2 L0 -46 L18 2 Q0 10 -18 2z', trim, 4.5) + dot(0, -46, 7, '#fff', 3.5),
  },
  flame: {
    body: ({ main, trim }) =>
      cel(
        'M-52 -8 Q-78 -60 -42 -92 Q-38 -78 -28 -76 Q-34 -116 4 -146 Q2 -118 22 -104 Q34 -112 34 -126 Q76 -70 54 -8 Q30 6 0 4 Q-30 6 -52 -8z',
        main,
        5.5,
        10,
      ) +
      `<path d="M-36 -12 Q-50 -44 -24 -62 Q-4 -90 8 -104 Q12 -82 30 -68 Q50 -42 38 -12 Q0 2 -36 -12z" fill="${trim}" opacity=".85"/>` +
      maw,
    side: ({ main }) => cel('M-6 -10 Q20 -30 22 -50 Q44 -16 26 8 Q10 20 -6 10z', main, 4.5, 5),
  },
  mushroom: {
    // The cap comes after the stem and hides its upper end. Its rim rises to y -77 in the middle,
    // exactly the top of the eyes (-64 - 13), so they look out from under it.
    body: ({ main, second, trim }) =>
      cel('M-38 -4 Q-44 -70 -30 -76 L32 -76 Q48 -70 42 -4 Q0 8 -38 -4z', second, 5.5, 8) +
      maw +
      cel('M-76 -66 Q-72 -134 0 -138 Q74 -134 80 -66 Q0 -88 -76 -66z', main, 5.5, 10) +
      dot(-34, -98, 12, trim, 4) +
      dot(12, -114, 14, trim, 4) +
      dot(50, -90, 10, trim, 4),
    side: ({ second }) => paw(second),
  },
  bat: {
    // The ears come before the head, whose outline then covers their roots.
    body: ({ main, second }) =>
      mirrored(cel('M10 -94 L46 -146 L58 -84z', main, 5, 6)) +
      cel('M10 -94 L46 -146 L58 -84z', main, 5, 6) +
      cel('M-54 -50 Q-56 -106 2 -108 Q58 -106 56 -50 Q52 -8 0 -8 Q-50 -8 -54 -50z', main, 5.5, 9) +
      `<ellipse cy="-28" rx="26" ry="15" fill="${second}"/>` +
      maw,
    side: ({ cape }) => cel('M-6 4 Q10 -62 84 -70 Q74 -44 84 -24 Q66 -28 62 -4 Q46 -12 38 14 Q18 2 -4 16z', cape, 5, 7),
  },
  bird: {
    body: ({ main, second, trim, cape }) =>
      cel('M-30 -30 Q-70 -2 -112 -18 Q-96 -34 -108 -52 Q-90 -52 -88 -74 Q-56 -66 -34 -44z', cape, 5, 7) +
      cel('M-46 -46 Q-52 -108 6 -112 Q60 -108 56 -50 Q50 -6 2 -6 Q-42 -6 -46 -46z', main, 5.5, 9) +
      `<ellipse cx="6" cy="-24" rx="28" ry="15" fill="${second}"/>` +
      shape('M2 -52 Q18 -60 42 -50 Q36 -24 26 -20 Q10 -28 2 -52z', trim, 4.5) +
      stroke('M6 -46 Q22 -42 38 -45', INK, 3.5),
    side: ({ cape, main }) =>
      cel('M-6 10 Q2 -48 74 -78 Q66 -58 80 -50 Q62 -44 68 -28 Q48 -26 50 -8 Q28 -8 22 10 Q6 16 -6 10z', cape, 5, 7) +
      stroke('M6 2 Q22 -30 52 -50 M18 2 Q32 -16 50 -24', dark(main, 0.2), 4),
    top: ({ trim }) =>
      cel(
        'M-10 8 Q-40 -12 -42 -44 Q-18 -32 -10 -12 Q-16 -44 4 -60 Q12 -32 6 -10 Q20 -28 36 -30 Q30 -4 12 8z',
        trim,
        4.5,
        4,
      ),
  },
  golem: {
    body: ({ main, glow }) =>
      cel('M-62 0 L-72 -52 L-50 -108 L-10 -126 L44 -112 L72 -58 L60 0 L20 8 L-24 6z', main, 5.5, 11) +
      stroke('M-50 -106 L-30 -78 L-66 -48 M44 -110 L30 -86 M14 6 L24 -14 L58 -10', dark(main, 0.45), 4.5) +
      dot(2, -96, 9, light(glow, 0.3), 4) +
      maw,
    side: ({ main, glow }) =>
      cel('M-18 -20 L14 -26 L34 -4 L36 34 L8 50 L-18 36 L-26 6z', main, 5.5, 8) + stroke('M0 6 l10 10 l-4 12', glow, 5),
    top: ({ trim }) => cel('M-30 4 Q-26 -20 -10 -16 Q0 -34 14 -18 Q32 -20 30 2 Q0 10 -30 4z', trim, 4.5, 4),
  },
} satisfies Record<string, Kind>;

/** The pictures of a sprite but its lights. */
export function spritePictures(look: SpriteLook): Record<string, string> {
  // The wider type `Kind` lets `top` and `side` be asked of kinds that lack them. A slime has no
  // side and gets an empty string.
  const kind: Kind = sprites[look.sprite];
  const side = kind.side?.(look) ?? '';
  const eye = (x: number) =>
    `<ellipse cx="${x}" cy="-64" rx="10" ry="13" fill="${INK}"/><ellipse cx="${x + 0.5}" cy="-60" rx="6.5" ry="7.5" fill="${look.glow}"/>` +
    dot(x - 3, -69, 4, '#fff', 0);
  // The brows slope down towards the middle. They are part of both the open and the shut eyes, so
  // a blink doesn't make a fierce creature look friendly for a moment.
  const glare = look.tame ? '' : stroke('M-24 -86 L-2 -78 M46 -86 L24 -78', INK, 6);
  return {
    body: kind.body(look),
    top: kind.top?.(look) ?? '',
    sideL: side && mirrored(side),
    sideR: side,
    eyes: eye(-10) + eye(32) + glare,
    shut: stroke('M-20 -64 Q-10 -54 0 -64 M22 -64 Q32 -54 42 -64', INK, 5) + glare,
  };
}
