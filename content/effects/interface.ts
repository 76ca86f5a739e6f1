/*
 * Composes the interface's light effects as SVG strings. A clip pairs a frame count and a rate
 * with a function of its progress `t`, which `make.ts` calls for each frame with `i / frames`, so
 * `t` starts at 0 and stays below 1. Small helpers draw the shared looks, such as edges, blows and
 * card lights, and the record gives them sizes and colours. Its keys become the clip names, and
 * `pack.ts` looks some of them up to choose a load group, so a rename has to be made in both.
 */
import { inside } from '../art/brush/ink';
import { shine } from '../art/brush/light';
import { box } from '../art/brush/shape';
import { beams, motes, pillar, ripple, runner, sparks, twinkle } from '../art/effects/glows';
import { during, rush, swell } from '../art/effects/time';
import { frames, type Sequence, skeletal } from './sequences';

/**
 * Many clips here share this gold, blows and cards alike, so another value recolours them
 * together. Where a clip needs a slightly different gold, it writes its own colour in place.
 */
const GOLD = '#ffc23a';
/**
 * Serves `qualityEft5`, for the edge as well as the twinkles, and the `baoshi` blow.
 */
const PINK = '#f25aff';
const RED = '#ff3a2a';
/**
 * Only the `equip_mc_ll` blow takes this one.
 */
const BLUE = '#4ab8ff';
const GREEN = '#6aff5a';

/** Stars that light up in turn at these places. */
const inTurn = (t: number, size: number, color: string, ...places: [x: number, y: number][]): string =>
  places
    .map(([x, y], i) => {
      // Spreads the places evenly over the cycle. With three places the offsets are 0, 1/3 and
      // 2/3, so at `t` 0.5 they stand at 0.5, 0.83 and 0.17. The remainder keeps `p` below 1 and
      // makes `t` 1 equal to `t` 0, so a repeat shows no jump.
      const p = (t + i / places.length) % 1;
      return twinkle(x, y, size * swell(p), color, swell(p), p * 90);
    })
    .join('');

/** Light inside an item's frame, 90 wide. Better items have more light. */
const quality = (color: string, runners: number, twinkles: string): Sequence =>
  frames(
    20,
    16,
    (t) =>
      inside(
        box(-43, -43, 86, 86, 10),
        edge(42, color, 0.3 + 0.14 * Math.sin(t * 2 * Math.PI)),
        Array.from({ length: runners }, (_, i) => runner(t / runners + i / runners, 41, color)).join(''),
      ) + inTurn(t, 10, twinkles, [-30, -26], [26, 12], [-8, 30]),
    { pixels: 1 },
  );

/**
 * Two outlines on the same path look like a glow: a stroke of 7 at 0.4 of the opacity, then a
 * stroke of 3 at full opacity over it. For 0.6 that gives 0.24 and 0.60. `half` is measured to the
 * middle of the stroke, so the wide one reaches 3.5 further out.
 */
const edge = (half: number, color: string, opacity: number) =>
  [7, 3]
    .map(
      (width, i) =>
        `<rect x="${-half}" y="${-half}" width="${half * 2}" height="${half * 2}" rx="10" fill="none" stroke="${color}" stroke-width="${width}" opacity="${(opacity * (i ? 1 : 0.4)).toFixed(2)}"/>`,
    )
    .join('');

/** An arrow upwards. It lies on buttons, so it has the same outline as they have. */
const sticker = (y: number) =>
  `<path d="M-17 ${y + 9}L0 ${y - 8}L17 ${y + 9}V${y + 19}L0 ${y + 3}L-17 ${y + 19}Z" fill="#5fd04a" stroke="#2a1a12" stroke-width="4" stroke-linejoin="round"/><path d="M-11 ${y + 8}L0 ${y - 3}" stroke="#d8ffc0" stroke-width="3" stroke-linecap="round"/>`;

/** A blow on the anvil, with a flash, rings and sparks in one colour. */
const forged = (seed: string, color: string, reach: number): Sequence =>
  frames(
    15,
    26,
    (t) =>
      shine(0, 0, reach * (0.5 + t), color, 1 - during(t, 0.05, 0.5)) +
      beams(10, t * 24, reach * 1.1 * rush(t), color, 1 - during(t, 0.25, 0.8)) +
      ripple(during(t, 0, 0.75), reach * 0.2, reach, 8, color) +
      ripple(during(t, 0.15, 0.95), reach * 0.1, reach * 0.8, 5, color) +
      sparks(seed, 16, t, { color, reach: reach * 1.15, size: 5, fall: 30 }),
  );

/** Effects of taps, cells and growth windows. */
export const interfaceEffects: Record<string, Sequence> = {
  dianji: frames(
    12,
    30,
    (t) =>
      shine(0, 0, 26, GOLD, 0.9 - during(t, 0, 0.5)) +
      ripple(t, 6, 42, 5, GOLD) +
      sparks('tap', 7, t, { color: GOLD, reach: 44, size: 3.4 }),
    { pixels: 1 },
  ),
  qualityEft5: quality(PINK, 1, PINK),
  qualityEft6: quality(RED, 1, '#ffb03a'),
  qualityEft7: quality(GOLD, 2, '#fff0a0'),
  qualityEft8: quality('#ffd84a', 3, '#8af0ff'),
  xuanzhong: frames(
    18,
    16,
    (t) =>
      shine(0, 0, 84, GOLD, 0.3 + 0.12 * Math.sin(t * 2 * Math.PI)) +
      edge(50, '#ffd23a', 0.95) +
      runner(t / 2, 50, GOLD) +
      runner(t / 2 + 0.5, 50, GOLD),
    { as: 'both', loop: true, pixels: 1.2 },
  ),
  lqtx: frames(16, 16, (t) => edge(46, GREEN, 0.6) + runner(t / 2, 46, GREEN) + runner(t / 2 + 0.5, 46, GREEN), {
    as: 'both',
    loop: true,
  }),
  kelingfangxing: skeletal(
    16,
    14,
    (t) =>
      beams(12, t * 60, 74, GOLD, 0.8) +
      shine(0, 0, 50, GOLD, 0.5 + 0.2 * Math.sin(t * 2 * Math.PI)) +
      edge(44, '#ffe27a', 0.9),
    { loop: true },
  ),
  huodongAdd: skeletal(
    16,
    18,
    (t) => [0, 0.5].map((late) => sticker(9 - 36 * late - 5 * swell((t + late) % 1))).join(''),
    { loop: true, animations: ['dianji', 'daiji'], pixels: 1.5 },
  ),
  shanguang03: skeletal(20, 12, (t) => inTurn(t, 18, '#ffffff', [-34, -26], [32, -12], [-6, 4], [24, 22]), {
    loop: true,
  }),
  huodongtexiaobiao: frames(
    12,
    10,
    (t) =>
      `<g transform="scale(1.3)">${[0, 0.5].map((late) => sticker(11 - 36 * late - 5 * swell((t + late) % 1))).join('')}</g>`,
    { pixels: 1.2 },
  ),
  hdAddStart: skeletal(
    16,
    12,
    (t) =>
      inside('M-68 -24H68V22H-68Z', shine(-110 + 220 * t, 0, 34, '#ffffff', 0.75)) +
      [
        [-62, -20],
        [60, 14],
      ]
        .map(([x, y], i) => twinkle(x, y, 15, GOLD, swell((t + i / 2) % 1)))
        .join(''),
    { loop: true },
  ),
  bossMc: frames(
    16,
    12,
    (t) =>
      shine(0, 0, 86, GOLD, 0.45 + 0.1 * Math.sin(t * 2 * Math.PI)) +
      beams(12, t * 60, 96, GOLD, 0.55) +
      motes('prize', 8, t, { color: GOLD, width: 130, height: 110, size: 4, y: 54 }),
    { pixels: 0.8 },
  ),
  hero_level_up_mc: frames(
    18,
    24,
    (t) =>
      pillar(44, 190, GOLD, swell(during(t, 0, 0.9))) +
      ripple(during(t, 0, 0.7), 20, 84, 8, GOLD, 0.34) +
      ripple(during(t, 0.2, 0.95), 16, 68, 6, GOLD, 0.34) +
      [0, 0.16, 0.32]
        .map((late) =>
          chevron(-20 - 110 * rush(during(t, late, late + 0.6)), GOLD, swell(during(t, late, late + 0.6)), 1.6),
        )
        .join('') +
      sparks('level', 14, t, { color: GOLD, reach: 96, angles: [200, 340], fall: -40 }),
  ),
  equipup_mc: forged('equip', GOLD, 90),
  equipup_mc1: forged('forge', '#ff8a2a', 105),
  equip_mc_ll: forged('slot', BLUE, 76),
  baoshi: forged('gem', PINK, 66),
  peiyuan_mc: forged('root', GREEN, 90),
  actIconCircle: frames(
    16,
    14,
    (t) =>
      Array.from({ length: 18 }, (_, i) => {
        // The ring turns by only a third in one run. Brightness repeats after 6 of the 18 dots,
        // also a third, so at the end dot 0 lies where dot 6 began and is just as bright. Change
        // one of these numbers alone and the loop jumps.
        const angle = (i / 18 + t / 3) * 2 * Math.PI;
        // Brightness climbs from 0.25 to 1 in steps of 0.15 within each group of six, which draws
        // three tails that chase each other.
        return shine(Math.cos(angle) * 30, Math.sin(angle) * 30, 5.5, GOLD, 0.25 + 0.75 * ((i % 6) / 5));
      }).join('') + shine(0, 0, 36, GOLD, 0.22),
    { pixels: 1.6 },
  ),
  hero_up_star_ball_mc: frames(16, 14, liquid, { pixels: 1.2 }),
  gongm: frames(
    16,
    14,
    (t) =>
      beams(10, t * 72, 58, GOLD, 0.7) +
      shine(0, 0, 40, GOLD, 0.45) +
      motes('badge', 6, t, { color: GOLD, width: 60, height: 60, size: 3, y: 30 }),
  ),
  jindutiao: frames(
    12,
    20,
    (t) =>
      shine(-60 + t * 120, 0, 40, '#ffffff', 0.9, 7) +
      shine(-60 + t * 120, 0, 14, GOLD, 1, 9) +
      sparks('bar', 6, t, { color: GOLD, reach: 60, size: 2.4, flat: 0.2 }),
  ),
  wpcx: forged('item', GOLD, 70),
  recruit_drink: frames(20, 16, cheers),
  fanpai: skeletal(
    12,
    26,
    (t) =>
      shine(0, 0, 130, GOLD, 1 - t, 160) +
      shine(0, 0, 12 + 20 * t, '#ffffff', 1 - t, 150) +
      sparks('card', 16, t, { color: GOLD, reach: 120, size: 4 }),
  ),
  hongdoudong: skeletal(18, 10, (t) => cardGlow(t, RED), { pixels: 0.5 }),
  jindoudong: skeletal(18, 10, (t) => cardGlow(t, GOLD), { pixels: 0.5 }),
  lizi01: skeletal(
    20,
    20,
    (t) =>
      shine(0, 0, 210, GOLD, (1 - t) * 0.8) +
      sparks('found', 34, t, { color: GOLD, reach: 250, size: 6, fall: 60 }) +
      sparks('found too', 20, during(t, 0.15, 1), { color: '#ffffff', reach: 210, size: 4, fall: 80 }),
    { animations: ['daiji01', 'daiji'], pixels: 0.5 },
  ),
};

/**
 * An angle that points upwards, around height `y`. At zero opacity or below it gives an empty
 * string, so callers can join the result without a check.
 */
function chevron(y: number, color: string, opacity: number, scale = 1): string {
  if (opacity <= 0) return '';
  // Only the shape grows with `scale`, not `y`. At 1.6 the feet lie 12.8 below `y` and the tip
  // 11.2 above it.
  const d = `M${-14 * scale} ${y + 8 * scale} L0 ${y - 7 * scale} L${14 * scale} ${y + 8 * scale}`;
  const line = (width: number, stroke: string, alpha: number) =>
    `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width * scale}" stroke-linecap="round" stroke-linejoin="round" opacity="${(alpha * opacity).toFixed(2)}"/>`;
  // From wide and faint to thin and white, so that the hot core ends up on top.
  return line(13, color, 0.35) + line(7, color, 0.9) + line(3, '#ffffff', 1);
}

/**
 * Light behind a shaking card. The soft light is at full strength when `t` is about 0.42 and the
 * beams at 0.5, and both fade from 0.85 on. The motes run through their cycle three times in one
 * clip. As a const below the record, it may only be called from inside a draw function there: a
 * direct call while the record is being built would throw.
 */
const cardGlow = (t: number, color: string) =>
  shine(0, 0, 110 + 14 * Math.sin(t * 20), color, Math.min(1, t * 2.4) * (1 - during(t, 0.85, 1)), 160) +
  beams(12, t * 40, 90 + 90 * t, color, Math.min(1, t * 2) * (1 - during(t, 0.85, 1))) +
  motes('shake', 16, (t * 3) % 1, { color, width: 150, height: 220, size: 4, y: 110 });

/** The liquid in a glass ball: two waves that move in opposite directions, and bubbles. */
function liquid(t: number): string {
  // The outline of one layer. `phase` counts whole waves, so a change of exactly 1 brings the same
  // outline back.
  const surface = (phase: number, height: number) => {
    // 17 points, 7.5 apart, span -60 to 60. A wave takes 8 steps, or 60 units, so two waves fit
    // the width, and each rises and sinks by 4.
    const points = Array.from(
      { length: 17 },
      (_, i) => `${-60 + i * 7.5} ${(height + Math.sin((i / 8 + phase) * 2 * Math.PI) * 4).toFixed(1)}`,
    );
    // Runs down to the lower corners and closes there, which fills everything below the waves.
    return `M${points.join('L')} L60 60 L-60 60z`;
  };
  // The back layer stands 6 higher than the front one, so a dark rim shows above it. The phases
  // change by 1 and by -1 over the clip, so both layers join at the repeat. The 0.4 keeps their
  // crests apart at the start.
  return (
    `<path d="${surface(t, -52)}" fill="#5a2ab8"/><path d="${surface(-t + 0.4, -46)}" fill="#8a4af0"/>` +
    shine(-10, 10, 60, '#b07aff', 0.7) +
    motes('bubbles', 9, t, { color: '#d8c0ff', width: 90, height: 90, size: 3.6, y: 50 })
  );
}

/** Two cups that meet, and wine that splashes. */
function cheers(t: number): string {
  // Half the distance between the cups. With `rush` going from 0 to 1, it falls from 62 to 22 as
  // they meet, then grows to 32 as they spring back.
  const near = 62 - 40 * rush(during(t, 0, 0.4)) + 10 * rush(during(t, 0.45, 0.8));
  // `side` is 1 or -1 and both places and mirrors the cup, so one drawing serves for two. The tilt
  // goes from 14 to -10 degrees just before they meet. Opacity is full from a sixth of the clip
  // on, until the fade at 0.85.
  const cup = (side: number) =>
    `<g transform="translate(${side * near} 0) scale(${side} 1) rotate(${14 - 24 * during(t, 0.2, 0.4)})" opacity="${(Math.min(1, t * 6) * (1 - during(t, 0.85, 1))).toFixed(2)}">` +
    `<path d="M-24 -26 H26 Q26 14 2 18 Q-22 14 -24 -26z" fill="#e8b93a" stroke="#5a2a10" stroke-width="5"/><ellipse cx="1" cy="-26" rx="25" ry="7" fill="#c8322a" stroke="#5a2a10" stroke-width="4"/>` +
    `<path d="M-4 18 h12 v14 h12 v7 h-36 v-7 h12z" fill="#d89a2a" stroke="#5a2a10" stroke-width="4"/><path d="M-14 -14 Q-12 4 -4 8" fill="none" stroke="#fff6c8" stroke-width="5" stroke-linecap="round"/></g>`;
  // The wine starts at 0.38, a moment before the cups come to rest against each other at 0.4.
  const splash = during(t, 0.38, 1);
  // The splash comes last, to lie over both cups, and adds nothing before its time has come.
  return (
    cup(1) +
    cup(-1) +
    (splash > 0
      ? shine(0, -30, 60, GOLD, 1 - splash) +
        sparks('wine', 14, splash, { color: '#ff8a5a', reach: 90, size: 4, angles: [190, 350], fall: 90 })
      : '')
  );
}
