/*
 * Puppets for the moments around a fight are put together here, along with one sequence of running
 * figures, and handed to `clips` in four groups. Most of them play once through `once`; `looping`
 * serves the rain and the lights on buttons. Letters double as part names, so the same letter
 * links a part, its moves, its alpha and its drawing, and a clip can't hold one letter twice.
 * Pictures are drawn still, and the key strings bring them to life.
 */
import type { Picture } from '../../../tools/pack/sheet';
import { dark, GOLD, INK } from '../../art/brush/colour';
import { dice } from '../../art/brush/dice';
import { dot, fill, flat, line, solid } from '../../art/brush/ink';
import { write } from '../../art/brush/lettering';
import { around, at, list, mirrored, over } from '../../art/brush/place';
import { strip, strips } from '../../art/effects/great';
import { type Look, looks } from '../../art/effects/looks';
import { spark } from '../../art/effects/parts';
import { shard } from '../../art/effects/shards';
import { written } from '../../art/effects/strokes';
import { roundButton } from '../../art/kit/buttons';
import { GAIN, RED, SUN } from '../../art/kit/colours';
import { figure } from '../../figures/figure';
import { looks as figures } from '../../figures/looks';
import { type Moves, motion } from '../../figures/motions';
import { posed } from '../../figures/posed';
import { clips } from '../make';
import { named, type Puppet, parts } from '../puppet';
import { skeletal } from '../sequences';

// Clips around a fight: the name of a great skill, the start of a duel, lights on buttons, and the result.

type Slots = Parameters<typeof motion>[2];
/**
 * Slots carry the alpha keys and bones carry the moves, both under the one name `daiji`.
 */
const once = (duration: number, bones: Record<string, Moves>, slots: Slots = {}) =>
  named(['daiji'], motion({ duration, times: 1 }, bones, slots));
/**
 * Takes no alpha keys, so opacity stays as the parts set it. The last key must look like the
 * first: the rays of `ready` turn by 60 degrees, which is two of their twelve steps, so the
 * restart can't be seen.
 */
const looping = (duration: number, bones: Record<string, Moves>) =>
  named(['daiji'], motion({ duration, times: 0 }, bones));

/** Words written with the brush, with their middle at 0, 0. */
const word = (words: string, size: number, look: Look): Picture => {
  // The box leaves room for brush strokes that reach beyond the letters. Two letters at size 104
  // give 250 by 146.
  const [width, height] = [Math.ceil((words.length + 0.4) * size), Math.ceil(size * 1.4)];
  const body = at(width / 2, height / 2, written(words, size, look));
  // The anchor in the middle undoes the shift by half the box, so a letter grows and tilts about
  // its own centre.
  return { width, height, body, anchor: { x: 0.5, y: 0.5 } };
};
/**
 * One fixed moment of a burst. The clips make it grow and vanish with their own scale and alpha
 * keys.
 */
const flash = (seed: string, size = 190) => spark(looks.gold, { size, points: 13, ink: 6, seed })(0.24);

/** A large letter that comes from the front and strikes at `ms`. Sparks fly behind it. */
const strikes = (letter: string, ms: number): [Record<string, Moves>, Slots] => [
  {
    [letter]: {
      scale: `0 2.2 2.2, ${ms} 2.2 2.2 in, ${ms + 110} 0.92 0.92 out, ${ms + 180} 1.07 1.07, ${ms + 260} 1 1`,
    },
    [`${letter}*`]: { scale: `0 0.4 0.4, ${ms + 90} 0.4 0.4 out, ${ms + 300} 1.25 1.25` },
  },
  {
    [letter]: { alpha: `0 0 step, ${ms} 1` },
    [`${letter}*`]: { alpha: `0 0 step, ${ms + 90} 1, ${ms + 200} 1, ${ms + 320} 0` },
  },
];

/** The result's banner lies 92 above the clip's place. */
const BANNER_Y = -92;
/**
 * Both tones of the folded ends are derived from `color`, so a caller picks only the cloth and its
 * trim.
 */
const banner = (color: string, trim: string) => {
  // The end reaches in to -206 while the front begins at -238. This overlap of 32 keeps a gap from
  // opening at the fold.
  const end = 'M-302 -44H-206V84H-302L-272 20Z';
  // The small dark triangle fills the step between the front's lower corner at 63 and the end's
  // lower edge at 84, which makes the cloth look folded back.
  const folded = over(
    solid(end, dark(color, 0.22), { shade: 9, width: 6 }),
    line('M-282 -32H-240M-282 72H-240', trim, 4),
    flat('M-238 63L-206 84V63Z', dark(color, 0.6), 5),
  );
  // The ends come first so that the front covers their inner edges.
  return over(
    mirrored(folded),
    solid('M-238 -66Q0 -50 238 -66V63Q0 79 -238 63Z', color, { shade: 9, width: 6 }),
    line('M-234 -54Q0 -38 234 -54M-234 50Q0 66 234 50', trim, 5),
  );
};

const PAPERS = 28;
/** Confetti that falls over the whole height of the tallest screen. */
const papers = () => {
  // Each paper takes four rolls in a fixed order: start, duration, sway and spin. One more roll in
  // between would change the papers after it.
  const roll = dice('papers');
  return list(PAPERS, (k) => {
    // Steps of 197 within 660 spread the papers without clumps: -330, -133, 64, 261, then -202.
    // They start between 320 and 1020, so they do not fall as one sheet.
    const [x, from, lasts] = [-330 + ((k * 197) % 660), 320 + roll() * 700, 1500 + roll() * 900];
    const sway = (roll() - 0.5) * 130;
    // The paper falls 480 in the first half of its time and 980 in the second. It drifts to one
    // side, then back past its column by half as much: a sway of 40 leads to +40, then -20.
    const middle = from + lasts / 2;
    return {
      name: `paper${k}`,
      moves: {
        move: `0 ${x} -380, ${from} ${x} -380 in, ${middle} ${x + sway} 100 linear, ${from + lasts} ${x - sway / 2} 1080`,
        turn: `0 0 linear, ${from + lasts} ${(roll() - 0.5) * 1600}`,
      },
    };
  });
};
/**
 * The 28 papers share these four drawings in turn, seven each.
 */
const scraps = [looks.gold, looks.rage, looks.life, looks.ice].map((look) => at(0, 0, shard('paper', look, 1.3), 1.3));

const victory = (): Puppet => {
  const falling = papers();
  // The first letter strikes at 400 and the second at 540. The cloth has settled at 360, so both
  // hit an open banner.
  const [first, firstSeen] = strikes('胜', 290);
  const [second, secondSeen] = strikes('利', 430);
  // Each spark part stands before its letter, which keeps the sparks behind it.
  return {
    ...parts(
      ['cloth', { y: BANNER_Y, alpha: 0 }],
      ['胜*', { x: -75, y: BANNER_Y, alpha: 0 }],
      ['胜', { x: -75, y: BANNER_Y, alpha: 0 }],
      ['利*', { x: 75, y: BANNER_Y + 6, alpha: 0 }],
      ['利', { x: 75, y: BANNER_Y + 6, alpha: 0 }],
      ...falling.map(({ name }): [string] => [name]),
    ),
    animations: once(
      3400,
      {
        cloth: { scale: '0 0.05 1, 40 0.05 1 out, 280 1.04 1, 360 1 1' },
        ...first,
        ...second,
        ...Object.fromEntries(falling.map(({ name, moves }) => [name, moves])),
      },
      { cloth: { alpha: '0 0 step, 40 1' }, ...firstSeen, ...secondSeen },
    ),
    drawings: {
      cloth: banner(RED, GOLD),
      胜: word('胜', 170, looks.gold),
      利: word('利', 170, looks.gold),
      '胜*': flash('胜'),
      '利*': flash('利'),
      ...Object.fromEntries(falling.map(({ name }, k) => [name, scraps[k % scraps.length]])),
    },
    pixels: 1.3,
  };
};

/**
 * A cold set of colours in the shape of a `Look`, for the letters of a defeat.
 */
const SAD = { ink: '#1a2448', deep: '#8fa8d8', body: '#b9cdf0', light: '#f2f7ff' };
/** A letter that drops onto the banner and tilts. */
const drops = (ms: number, lean: number): Moves => ({
  move: `0 0 -330, ${ms} 0 -330 in, ${ms + 190} 0 0 out, ${ms + 260} 0 -12 in, ${ms + 330} 0 0`,
  turn: `0 0, ${ms + 190} 0, ${ms + 420} ${lean}`,
});

/**
 * The cloth is at rest at 380 and the letters land at 390 and 530. A drop that starts much earlier
 * would hit a moving banner. The last tilt ends at 760, within the 900 of the clip.
 */
const defeat: Puppet = {
  ...parts(
    ['cloth', { y: BANNER_Y }],
    ['惜', { x: -75, y: BANNER_Y, alpha: 0 }],
    ['败', { x: 75, y: BANNER_Y + 6, alpha: 0 }],
  ),
  animations: once(
    900,
    { cloth: { move: '0 0 -330 out, 260 0 10, 380 0 0' }, 惜: drops(200, -5), 败: drops(340, 8) },
    { 惜: { alpha: '0 0 step, 200 1' }, 败: { alpha: '0 0 step, 340 1' } },
  ),
  drawings: {
    cloth: banner('#4a5f8a', '#b9c9e2'),
    惜: word('惜', 170, SAD),
    败: word('败', 170, SAD),
  },
  pixels: 1.3,
};

const DROPS = 34;
/**
 * Both the length of the loop and the time of one whole fall of 1400, so all drops have the same
 * speed.
 */
const FALL_TIME = 1500;
/** Rain after a defeat. Each drop falls over the whole screen and begins again at the top. */
const rain = (): Puppet => {
  const names = list(DROPS, (k) => `drop${k}`);
  const falls = names.map((_, k) => {
    // These steps keep the drops apart. Two close ones would look like one drop with a kink.
    const x = Math.round(-330 + ((k * 0.7549) % 1) * 760);
    const [top, foot] = [-700, 700];
    // How far down the drop already is when the loop begins. Drop 1 has 0.5698: it starts at a
    // height of 98 and reaches the foot after 645 ms.
    const part = (k * 0.5698) % 1;
    const y = Math.round(top + (foot - top) * part);
    // The path moves left by a quarter of the height fallen, 350 in all. The drawn line has the
    // same slope, 9 to 36, so a drop points along its path; change both together.
    const lean = (height: number) => Math.round(x - (height - top) * 0.25);
    const ends = Math.round(FALL_TIME * (1 - part));
    // The `step` holds the drop at the foot, and 1 ms later it is at the top, so nobody sees it
    // travel back. The rest of the time brings it to where it began, and the loop closes.
    return {
      move: `0 ${lean(y)} ${y} linear, ${ends} ${lean(foot)} ${foot} step, ${ends + 1} ${x} ${top} linear, ${FALL_TIME} ${lean(y)} ${y}`,
    };
  });
  // These slots must come after `parts`, as they replace the ones from there: all 34 bones show
  // the single picture 'drop'.
  return {
    ...parts(...names.map((name): [string, object] => [name, { alpha: 0.5 }])),
    slots: names.map((name) => ({ name, bone: name, picture: 'drop', alpha: 0.5 })),
    animations: looping(FALL_TIME, Object.fromEntries(names.map((name, k) => [name, falls[k]]))),
    drawings: { drop: line('M0 0L-9 36', '#cfe0f6', 2.5) },
    pixels: 1.5,
  };
};

/** The height of the strip behind a hero who announces a great skill. It lies above the fighters' heads. */
const STRIP_Y = -330;
const announced = (side: 0 | 1): Puppet => {
  // Side 0 comes from the left and side 1 from the right. This sign turns the strip, the darts and
  // their paths together.
  const way = side ? -1 : 1;
  const darts = list(7, (k) => `dart${k}`);
  // Steps of 61 within 170 scatter the darts over the strip's height: -85, -24, 37, then -72.
  return {
    ...parts(
      ['strip', { y: STRIP_Y }],
      ...darts.map((name, k): [string, object] => [name, { y: STRIP_Y + ((k * 61) % 170) - 85, alpha: 0 }]),
    ),
    animations: once(
      1250,
      {
        strip: {
          move: `0 ${-way * 760} 0 out, 200 0 0`,
          scale: '0 1 1.12, 200 1 1.12 out, 300 1 1, 1080 1 1 in, 1240 1 0',
        },
        ...Object.fromEntries(
          darts.map((name, k): [string, Moves] => {
            // The darts leave 90 ms apart, but their alpha ends only 60 ms apart, so later ones go
            // out on the way. The last starts at 720 and is gone at 960, before the strip begins
            // to fold at 1080.
            const from = 180 + k * 90;
            return [name, { move: `0 ${-way * 420} 0, ${from} ${-way * 420} 0 linear, ${from + 420} ${way * 420} 0` }];
          }),
        ),
      },
      Object.fromEntries(
        darts.map((name, k) => [name, { alpha: `0 0 step, ${180 + k * 90} 1 step, ${600 + k * 60} 0` }]),
      ),
    ),
    drawings: {
      strip: at(side ? 320 : -320, 0, strip(strips[side])(1080), [way, 1]),
      ...Object.fromEntries(
        darts.map((name, k) => [name, at(0, 0, shard('dart', looks.gold, 1, 0), [way * (5 + (k % 3) * 2), 0.6])]),
      ),
    },
    pixels: 0.8,
  };
};

/**
 * Letters on a brush stroke. They appear one after the other, as if stamped. So players notice them, although they are
 * small enough to fit the screen side by side.
 */
const stamp = (words: string, size: number, y: number, stays: number): Puppet => {
  // The letters become part names, so `words` must not repeat one; the later entry would replace
  // the earlier one.
  const letters = [...words];
  const ends = stays + 130;
  // This is 90 ms after the last letter begins to come down, the same delay as in `strikes`. With
  // four letters that one begins at 250, and the flash starts at 340.
  const burst = 70 * letters.length + 60;
  const struck = (k: number): Moves => {
    const from = 40 + 70 * k;
    return {
      scale: `0 1.8 1.8, ${from} 1.8 1.8 in, ${from + 110} 0.92 0.92 out, ${from + 170} 1.06 1.06, ${from + 240} 1 1`,
    };
  };
  // Letters are centred on 0: four of size 110 stand at about -178, -59, 59 and 178. Band and
  // flash come before them and so lie behind.
  return {
    ...parts(
      ['band', { y, alpha: 0 }],
      ['flash', { y, alpha: 0 }],
      ...letters.map((letter, k): [string, object] => [
        letter,
        { x: (k - (letters.length - 1) / 2) * size * 1.08, y, alpha: 0 },
      ]),
    ),
    animations: once(
      ends,
      {
        band: { scale: '0 0.1 1 out, 200 1 1' },
        flash: { scale: `0 0.4 0.4, ${burst} 0.4 0.4 out, ${burst + 240} 1.5 1.5` },
        ...Object.fromEntries(letters.map((letter, k) => [letter, struck(k)])),
      },
      {
        band: { alpha: `0 0, 60 1, ${stays} 1, ${ends} 0` },
        flash: { alpha: `0 0 step, ${burst} 1, ${burst + 120} 1, ${burst + 250} 0` },
        ...Object.fromEntries(
          letters.map((letter, k) => [
            letter,
            { alpha: `0 0, ${40 + 70 * k} 0, ${100 + 70 * k} 1, ${stays} 1, ${ends} 0` },
          ]),
        ),
      },
    ),
    drawings: {
      band: over(
        fill(
          'M-330 -50Q-120 -72 0 -58Q160 -78 330 -44L296 0L330 50Q130 70 0 58Q-160 74 -330 46L-292 4Z',
          '#1a0d0a',
          0.8,
        ),
        line('M-306 -42Q-100 -60 300 -40M-306 40Q90 60 302 42', GOLD, 4),
      ),
      flash: flash(words, 230),
      ...Object.fromEntries(letters.map((letter) => [letter, word(letter, size, looks.gold)])),
    },
    pixels: 1.2,
  };
};

/** The start of a duel: two colours meet behind the fighters, from their heads to their feet. */
const duel = (): Puppet => {
  const [top, foot] = [-212, 176];
  // The dark line is twice as wide as the gold one on top, which leaves a rim of 3 on either side.
  const edges = (d: string) => line(d, INK, 12) + line(d, GOLD, 6);
  // Both halves are cut along the same slanting edge, so they fit when they come to rest at 260.
  // Blue follows red because it also carries the bright seam. The words hit at 380, just after the
  // flash appears.
  return {
    ...parts(['red'], ['blue'], ['flash', { y: -290, alpha: 0 }], ['words', { y: -290, alpha: 0 }]),
    animations: once(
      700,
      {
        red: { move: '0 -700 0 out, 260 0 0' },
        blue: { move: '0 700 0 out, 260 0 0' },
        flash: { scale: '0 0.4 0.4, 370 0.4 0.4 out, 640 1.5 1.5' },
        words: { scale: '0 2.8 2.8, 220 2.8 2.8 in, 380 0.92 0.92 out, 460 1.06 1.06, 540 1 1' },
      },
      {
        flash: { alpha: '0 0 step, 370 1, 520 1, 660 0' },
        words: { alpha: '0 0 step, 220 1' },
      },
    ),
    drawings: {
      red: over(
        flat(`M-330 ${top}H60L10 ${foot - 40}L-330 ${foot + 4}Z`, '#b8322a'),
        line(`M-290 ${top + 60}H-80M-300 ${top + 250}H-40`, '#d95a48', 10, 'opacity=".5"'),
        edges(`M-340 ${top}H60M-340 ${foot + 4}L10 ${foot - 40}`),
      ),
      blue: over(
        flat(`M330 ${top}H60L10 ${foot - 40}L330 ${foot - 82}Z`, '#245a9c'),
        line(`M290 ${top + 60}H110M300 ${top + 200}H90`, '#4a8ad0', 10, 'opacity=".5"'),
        edges(`M340 ${top}H60M340 ${foot - 82}L10 ${foot - 40}`),
        line(`M60 ${top}L10 ${foot - 40}`, '#fff8e0', 7),
      ),
      flash: flash('对决', 200),
      words: word('对决', 104, looks.gold),
    },
    pixels: 1,
  };
};

/**
 * The letter is written twice: a heavy dark copy 4 lower, then the light one on top, which gives
 * it thickness.
 */
const printed = (letter: string): Picture => ({
  width: 150,
  height: 150,
  body: over(
    write(letter, 75, 78, 124, { to: 'middle', ink: 34 }),
    write(letter, 75, 74, 124, { to: 'middle', color: '#fff3d0', edge: '#8a4a1a', ink: 10 }),
  ),
  anchor: { x: 0.5, y: 0.5 },
});
/**
 * The letters collide at 180, with the flash 10 ms ahead, spring 14 apart and settle at 310.
 */
const versus: Puppet = {
  ...parts(['flash', { alpha: 0 }], ['V', { x: -42 }], ['S', { x: 42, y: 10 }]),
  animations: once(
    1400,
    {
      V: { move: '0 -420 -60 in, 180 0 0 out, 240 -14 -4, 310 0 0' },
      S: { move: '0 420 60 in, 180 0 0 out, 240 14 4, 310 0 0' },
      flash: { scale: '0 0.3 0.3, 170 0.3 0.3 out, 460 1.4 1.4', turn: '0 0, 1400 40' },
    },
    { flash: { alpha: '0 0 step, 170 1, 330 1, 470 0' } },
  ),
  drawings: {
    flash: flash('vs', 170),
    V: printed('V'),
    S: printed('S'),
  },
  pixels: 1.3,
};

/**
 * The order here sets the order on the screen, through the index. Don't rely on the order of keys
 * in the objects built from it: JavaScript puts '1', '2' and '3' in rising order.
 */
const COUNTS = ['3', '2', '1', '战'];
const COUNT_TIME = 690;
const countdown: Puppet = {
  ...parts(...COUNTS.map((n): [string, object] => [n, { alpha: 0 }])),
  animations: once(
    COUNT_TIME * COUNTS.length,
    Object.fromEntries(
      COUNTS.map((n, k) => {
        // The keys use `from + 1` because the first count starts at 0, where a key already stands.
        const from = k * COUNT_TIME;
        return [
          n,
          { scale: `0 2.4 2.4, ${from + 1} 2.4 2.4 out, ${from + 160} 1 1, ${from + COUNT_TIME - 1} 0.9 0.9` },
        ];
      }),
    ),
    Object.fromEntries(
      COUNTS.map((n, k) => {
        const from = k * COUNT_TIME;
        // Each count is gone 1 ms before its time is up, so two are not seen together. '2' starts
        // at 691, is full from 780 to 1190 and has faded at 1379.
        return [n, { alpha: `0 0 step, ${from + 1} 0, ${from + 90} 1, ${from + 500} 1, ${from + COUNT_TIME - 1} 0` }];
      }),
    ),
  ),
  drawings: Object.fromEntries(COUNTS.map((n) => [n, word(n, n === '战' ? 210 : 180, looks.gold)])),
  pixels: 1.2,
};

const rim = (r: number, color: string, width: number) =>
  `<circle r="${r}" fill="none" stroke="${color}" stroke-width="${width}"/>`;

/** The light around a lord's skill that is ready: a bright rim with turning rays. */
const ready: Puppet = {
  ...parts(['rays'], ['rim']),
  animations: looping(2400, {
    rays: { turn: '0 0 linear, 2400 60', scale: '0 1 1, 600 1.07 1.07, 1200 1 1, 1800 1.07 1.07, 2400 1 1' },
  }),
  drawings: {
    rays: around(12, () => flat('M-5 -40L0 -51L5 -40Z', SUN, 2)),
    rim: rim(38, INK, 7) + rim(38, SUN, 4),
  },
  pixels: 2,
};

/** The button of a lord's skill that begins by itself. The button lies a little beside the clip's place. */
const byHimself: Puppet = {
  ...parts(['light', { x: 6, y: 3 }], ['face', { x: 6, y: 3 }]),
  animations: looping(1600, { light: { turn: '0 0 linear, 1600 360' } }),
  drawings: {
    light: rim(39, GAIN, 4) + around(3, () => dot(0, -39, 6, '#f2ffd0', { width: 2.5 })),
    face: {
      width: 80,
      height: 104,
      anchor: { x: 0.5, y: 40 / 104 },
      body: at(40, 40, [
        roundButton(0, 0, 36, 'claim'),
        write('自动', 0, -1, 24, { to: 'middle' }),
        write('开', 0, 50, 20, { to: 'middle', color: GAIN }),
      ]),
    },
  },
  pixels: 2,
};

/** Heroes who run to the next fight: their places, and the part of a stride that each is ahead. */
const runners: [name: string, x: number, ahead: number][] = [
  ['nvzhujue', -64, 0.2],
  ['nanzhujue', 0, 0.55],
  ['hero1108', 66, 0.85],
];
/**
 * The frame rate below is derived from this, about 22.7 a second, so that ten frames last exactly
 * one stride and the loop has no hitch.
 */
const STRIDE_TIME = 440;
const chain = skeletal(
  10,
  (10 * 1000) / STRIDE_TIME,
  (t) =>
    over(
      runners.map(([name, x, ahead]) => {
        // The remainder wraps a runner who is past the end of the stride: 0.9 with 0.2 ahead gives
        // 0.1, or 44 ms. The different leads keep the three out of step.
        const time = ((t + ahead) % 1) * STRIDE_TIME;
        return at(x, 0, posed(figure(name, figures[name]), 'paobu', time, { without: ['glow'] }).svg, 0.22);
      }),
    ),
  { loop: true, pixels: 1.5 },
);

const results: Record<string, Puppet> = { arenaResult: victory(), arenaDefeat: defeat, arenaRain: rain() };

/**
 * The last argument differs from call to call, so a clip must go into the call with the group it
 * belongs to. The results share theirs with the runners.
 */
export default [
  ...clips(
    {},
    {
      jinengbf01: announced(0),
      jinengbf02: announced(1),
      mainskillmc: ready,
      sfyf: stamp('胜负已分', 110, -295, 920),
    },
    ['skills'],
  ),
  ...clips({}, { autoBtn: byHimself }, ['blows']),
  ...clips({ zdzdou: chain }, results, ['102']),
  ...clips({}, { zhandou: duel(), vsmc: versus, countDown: countdown }, ['duels']),
];
