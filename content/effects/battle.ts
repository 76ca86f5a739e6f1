/*
 * Draws the lights of a battle as SVG text and keeps them in one table, from the name of an effect
 * to its Sequence. An entry hands frames or skeletal a number of pictures, a rate per second and a
 * function of t, the progress through the clip. That function joins strings, and what is joined
 * later lies on top. Entries that differ just in colour or strength share a builder. The functions
 * here keep no state of their own, so movement has to come from t, and a looping clip must look
 * the same at both ends. Upwards is negative y.
 */
import { beams, bolt, during, easeOut, glow, motes, pillar, ring, sparks, star, wave } from './light';
import { frames, type Sequence, skeletal } from './sequences';

const GOLD = '#ffc23a';
const FIRE = '#ff5a1a';
const ICE = '#5ad8ff';
const GREEN = '#5aff6a';
const PINK = '#d85aff';
/**
 * This one is bluish. The cores of slashes are drawn in pure #ffffff instead.
 */
const WHITE = '#dfe8ff';

/**
 * A flash of 9 pictures at 28 per second, so it is over in about a third of a second. It sits 50
 * above the feet, and its star shrinks from 74 to about 30. The seed goes on to sparks, and each
 * caller passes a different one.
 */
const hit = (seed: string, color: string): Sequence =>
  frames(
    9,
    28,
    (t) =>
      glow(0, -50, 52, color, 1 - during(t, 0.1, 0.7)) +
      at(
        0,
        -50,
        star(0, 0, 74 * (1 - t * 0.6), color, 1 - t, 28) +
          ring(t, 10, 52, 7, color) +
          sparks(seed, 9, t, { color, reach: 72, size: 4.5 }),
      ),
  );
/**
 * SVG applies these transforms from right to left: the piece is scaled, then turned in degrees
 * about its own 0, 0, and moved last. Turning after the move would swing the piece around the
 * feet.
 */
const at = (x: number, y: number, svg: string, turn = 0, scale = 1) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${svg}</g>`;

/** A looping light at a fighter's feet and around it. */
const aura = (color: string, strength: number): Sequence =>
  frames(16, 14, (t) => {
    // Ten lights on a flat ellipse, alternately dim and bright. During the clip they move by a
    // fifth of a circle, which is two places. Light 0 ends where light 2 began, and both have 0.5,
    // so the loop shows no jump. A move by one place would swap dim and bright.
    const turning = Array.from({ length: 10 }, (_, i) => {
      const angle = (i / 10 + t / 5) * 2 * Math.PI;
      return glow(Math.cos(angle) * 52, Math.sin(angle) * 15, 9, color, 0.5 + 0.5 * (i % 2));
    });
    // The table passes strengths from 0 to 5. Over that range the light around the body widens
    // from 40 to 55, its opacity goes from 0.16 to 0.31, and the motes grow from 6 to 16.
    return (
      glow(0, 0, 78, color, 0.55, 24) +
      turning.join('') +
      glow(0, -62, 40 + strength * 3, color, 0.16 + strength * 0.03, 84) +
      motes('aura', 6 + strength * 2, t, { color, width: 96, height: 120, size: 3.5 })
    );
  });

/** Something that comes and goes as a whole. */
const swell = (t: number, svg: string) => `<g opacity="${Math.min(1, 2 * wave(t)).toFixed(2)}">${svg}</g>`;

/** Looping marks of what a fighter suffers or enjoys. */
const mark = (color: string, draw: (t: number) => string): Sequence =>
  frames(14, 14, (t) => glow(0, 4, 46, color, 0.35, 16) + draw(t));

/**
 * One stroke of a blade: a coloured streak with a thinner white one on top, both turned about the
 * middle of the caller's drawing. jn_zhan calls it three times with overlapping spans of its own
 * t, so the next stroke begins before the last has faded.
 */
const slashPath = (turn: number, t: number, color: string) => {
  // Outside its span a stroke adds nothing, so the caller can join all strokes in every picture.
  if (t <= 0 || t >= 1) return '';
  // An eased progress of 0 gives -150 and 1 gives 150. The streaks use 0.3 of that, so their
  // centre travels from -45 to 45 while they fade.
  const shift = -150 + 300 * easeOut(t);
  return at(0, 0, glow(shift * 0.3, 0, 130, color, 1 - t, 15) + glow(shift * 0.3, 0, 118, '#ffffff', 1 - t, 5), turn);
};

/** Effects of skills and of the battlefield; a figure's feet are at 0, 0. */
export const battleEffects: Record<string, Sequence> = {
  shouji: hit('hit', GOLD),
  shouji_huo: hit('hot', FIRE),
  shouji_bing: hit('cold', ICE),
  shouji_du: hit('venom', GREEN),
  shouji_an: hit('dark', PINK),
  hetichu: frames(
    16,
    22,
    (t) =>
      glow(0, 0, 96, GOLD, wave(t), 30) +
      ring(during(t, 0, 0.8), 90, 30, 8, GOLD, 0.32) +
      pillar(50, 200, GOLD, wave(during(t, 0.2, 1))) +
      at(0, -70, beams(12, t * 40, 130 * easeOut(t), GOLD, wave(t))) +
      swell(t, motes('power', 14, t, { color: GOLD, width: 130, height: 170, size: 5 })),
  ),
  out: frames(
    12,
    22,
    (t) =>
      pillar(34, 150, ICE, 1 - during(t, 0.3, 1)) +
      ring(t, 10, 70, 9, ICE, 0.34) +
      sparks('arrive', 10, t, { color: WHITE, reach: 74, angles: [200, 340], fall: 20 }),
  ),
  die: frames(
    16,
    20,
    (t) =>
      sparks('dust', 12, t, { color: '#b8a890', reach: 66, size: 11, flat: 0.4, fall: -20 }) +
      at(
        0,
        -40 - 70 * t,
        glow(0, 0, 24, WHITE, 1 - t, 34) +
          glow(-6, -4, 4, '#3a4a7a', 1 - t) +
          glow(7, -4, 4, '#3a4a7a', 1 - t) +
          glow(Math.sin(t * 12) * 8, 32, 10, WHITE, (1 - t) * 0.8, 20),
      ),
  ),
  fuhuo: frames(
    18,
    20,
    (t) =>
      pillar(54, 210, GOLD, wave(t)) +
      ring(during(t, 0.1, 0.9), 20, 90, 9, GOLD, 0.34) +
      at(0, -110, beams(14, t * 50, 110, GOLD, wave(t))) +
      swell(t, motes('life', 16, t, { color: '#fff0a0', width: 120, height: 190 })),
  ),
  wudidun_sc: frames(
    14,
    20,
    (t) =>
      `${glow(0, -56, 78, ICE, wave(t) * 0.6, 88)}<ellipse cy="-56" rx="${60 + 8 * wave(t)}" ry="${72 + 8 * wave(t)}" fill="none" stroke="#dff6ff" stroke-width="${(6 * wave(t) + 1).toFixed(1)}" opacity="${wave(t).toFixed(2)}"/>${at(0, -56, sparks('shield', 12, during(t, 0.4, 1), { color: ICE, reach: 100 }))}${star(-22, -88, 26 * wave(t), WHITE, wave(t))}`,
  ),
  wujiangfeisheng: frames(
    18,
    14,
    (t) =>
      glow(0, -60, 60, '#ffd86a', 0.22, 100) +
      motes('soar', 14, t, { color: '#ffe9a0', width: 110, height: 150, size: 5 }) +
      [-1, 1]
        .map((side) => star(side * 44, -70 + 50 * Math.sin((t + side / 4) * 2 * Math.PI), 20, GOLD, 0.9, t * 180))
        .join(''),
  ),
  ...Object.fromEntries(
    [GREEN, ICE, PINK, '#ff4a3a', GOLD, '#fff0b0'].map((color, i) => [`juexingtexiao${i + 1}`, aura(color, i)]),
  ),

  // Marks of buffs.
  buff_huo: mark(FIRE, (t) => motes('burn', 16, t, { color: FIRE, width: 70, height: 96, size: 8 })),
  buff_bing: mark(
    ICE,
    (t) =>
      [-30, -8, 16, 34]
        .map(
          (x, i) =>
            `<path d="M${x - 10} 6 L${x - 3} ${-34 - i * 7} L${x + 9} 4z" fill="#bff0ff" stroke="#ffffff" stroke-width="2" opacity=".8"/>`,
        )
        .join('') + motes('frost', 7, t, { color: '#ffffff', width: 80, height: 80, size: 3 }),
  ),
  buff_du: mark(GREEN, (t) => motes('poison', 13, t, { color: '#8aff3a', width: 70, height: 84, size: 7 })),
  buff_yun: mark(GOLD, (t) =>
    [0, 1, 2]
      .map((i) => {
        // The three stars stand a third of a circle apart and make one whole turn per clip, so
        // each ends where it began. The radii 34 and 10 flatten the circle into a ring above the
        // head.
        const a = (t / 1 + i / 3) * 2 * Math.PI;
        return star(Math.cos(a) * 34, -136 + Math.sin(a) * 10, 17, GOLD, 1, t * 180);
      })
      .join(''),
  ),
  buff_dun: mark(
    ICE,
    (t) =>
      `${glow(0, -56, 68, ICE, 0.3 + 0.1 * Math.sin(t * 2 * Math.PI), 80)}<ellipse cy="-56" rx="58" ry="70" fill="none" stroke="#c8f4ff" stroke-width="3" opacity=".75"/>${star(-26, -92, 16, WHITE, wave(t))}`,
  ),
  buff_xue: mark(
    GREEN,
    (t) =>
      motes('heal', 8, t, { color: GREEN, width: 76, height: 110, size: 5 }) +
      [-22, 20]
        .map((x, i) => {
          // The second cross runs half a clip behind the first. At t = 0.75 its p is 0.25, so it
          // has risen by 20 of its 80. The opacity follows p and not t, so that each cross fades
          // in its own time.
          const p = (t + i / 2) % 1;
          return `<path d="M${x - 3} ${-20 - p * 80} h6 v-7 h7 v-6 h-7 v-7 h-6 v7 h-7 v6 h7z" fill="#b8ffb0" opacity="${wave(p).toFixed(2)}"/>`;
        })
        .join(''),
  ),
  buff_sheng: mark(GOLD, (t) => arrows(t, GOLD, -1)),
  buff_jiang: mark(PINK, (t) => arrows(t, PINK, 1)),

  // Skills; the first three fly to their target, heading right.
  jn_jian: frames(
    8,
    28,
    (t) => glow(-26, 0, 64, GOLD, 0.8, 7) + glow(6, 0, 30, '#ffffff', 1, 4) + star(26, 0, 20, GOLD, 1, t * 90),
  ),
  jn_huoqiu: frames(
    8,
    28,
    (t) =>
      glow(-30, 0, 60, FIRE, 0.8, 20) +
      glow(8, 0, 30 + 4 * Math.sin(t * 12), FIRE) +
      glow(12, 0, 15, GOLD) +
      sparks('ball', 8, t, { color: GOLD, reach: 70, angles: [130, 230], size: 4 }),
  ),
  jn_guangqiu: frames(
    8,
    28,
    (t) => glow(-24, 0, 50, ICE, 0.7, 14) + glow(8, 0, 26, ICE) + star(8, 0, 42, WHITE, 0.9, t * 90),
  ),
  jn_zhan: frames(12, 26, (t) =>
    at(
      0,
      -56,
      slashPath(-32, during(t, 0, 0.6), GOLD) +
        slashPath(34, during(t, 0.18, 0.8), GOLD) +
        slashPath(2, during(t, 0.36, 1), WHITE) +
        sparks('cuts', 12, during(t, 0.2, 1), { color: GOLD, reach: 96 }),
    ),
  ),
  jn_huo: frames(
    16,
    22,
    (t) =>
      glow(0, -30, 90 * easeOut(t), FIRE, 1 - during(t, 0.4, 1), 70) +
      swell(t, motes('blaze', 22, t, { color: FIRE, width: 120, height: 170, size: 13 })) +
      swell(t, motes('heart', 12, t, { color: GOLD, width: 70, height: 120, size: 8 })) +
      ring(t, 20, 100, 9, FIRE, 0.34),
  ),
  jn_bing: frames(
    16,
    20,
    (t) =>
      glow(0, -20, 100, ICE, 1 - during(t, 0.5, 1), 50) +
      [
        [-52, 58, -16],
        [-26, 100, -6],
        [4, 138, 2],
        [32, 92, 9],
        [56, 54, 18],
      ]
        .map(([x, tall, lean], i) => {
          // Each spike starts 0.05 after the one before it. The fifth grows from 0.2 to 0.5, so
          // all stand at full height before the fading begins at 0.7. The factor moves the tips
          // alone, and the feet stay on the ground.
          const up = easeOut(during(t, i * 0.05, 0.3 + i * 0.05));
          return at(
            x,
            4,
            `<path d="M-13 0 L-4 ${-tall * up} L13 0z" fill="#9fe8ff" stroke="#ffffff" stroke-width="3" opacity="${(0.9 * (1 - during(t, 0.7, 1))).toFixed(2)}"/><path d="M-5 0 L-4 ${-tall * up} L2 0z" fill="#ffffff" opacity="${(0.7 * (1 - during(t, 0.7, 1))).toFixed(2)}"/>`,
            lean,
          );
        })
        .join('') +
      sparks('shards', 12, during(t, 0.5, 1), { color: WHITE, reach: 110, angles: [190, 350], fall: 60 }),
  ),
  jn_lei: frames(
    14,
    24,
    (t) =>
      glow(0, -10, 100, '#8a9aff', 1 - t, 34) +
      [0, 1, 2]
        .map((i) =>
          bolt(
            `bolt ${i} ${Math.floor(t * 7)}`,
            [-30 + i * 30, -260],
            [(i - 1) * 24, 0],
            '#7a8aff',
            wave(during(t, i * 0.14, 0.5 + i * 0.14)),
          ),
        )
        .join('') +
      ring(during(t, 0.2, 1), 10, 90, 8, '#b0c0ff', 0.34) +
      sparks('thunder', 12, during(t, 0.2, 1), { color: '#dfe4ff', reach: 96, angles: [190, 350], fall: 50 }),
  ),
  jn_feng: frames(
    16,
    22,
    (t) =>
      Array.from({ length: 7 }, (_, i) =>
        at(0, -i * 22, ring(0.35 + 0.3 * ((t * 2 + i / 7) % 1), 8 + i * 9, 22 + i * 12, 6, '#8affd8', 0.26)),
      ).join('') + swell(t, motes('gale', 14, t, { color: '#d8fff0', width: 130, height: 160, size: 4 })),
  ),
  jn_yun: frames(16, 22, (t) => {
    // The ball comes from the upper left and lands at 0, 0: a fall of 0.5 puts it at -75, -150. At
    // 1 it is no longer drawn.
    const fall = during(t, 0, 0.45);
    // The burst begins at 0.42, shortly before the fall ends at 0.45, so the two overlap and leave
    // no gap between them.
    const boom = during(t, 0.42, 1);
    return (
      (fall < 1
        ? at(
            -150 * (1 - fall),
            -300 * (1 - fall),
            glow(-22, -44, 24, FIRE, 0.8, 80, -27) + glow(0, 0, 36, FIRE) + glow(0, 0, 18, GOLD),
          )
        : '') +
      (boom > 0
        ? glow(0, -14, 130 * easeOut(boom), FIRE, 1 - boom, 76) +
          ring(boom, 20, 130, 12, GOLD, 0.34) +
          sparks('crater', 18, boom, { color: GOLD, reach: 130, angles: [185, 355], size: 7, fall: 70 })
        : '')
    );
  }),
  jn_zhiliao: frames(
    18,
    20,
    (t) =>
      pillar(46, 170, GREEN, wave(t) * 0.8) +
      ring(during(t, 0, 0.8), 20, 80, 7, GREEN, 0.34) +
      swell(t, motes('cure', 18, t, { color: '#c8ffb0', width: 110, height: 150 })),
  ),
  jn_an: frames(16, 22, (t) =>
    at(
      0,
      -56,
      glow(0, 0, 90 * wave(t), PINK, 0.9) +
        glow(0, 0, 44 * wave(t), '#3a0a5a', 1) +
        beams(14, -t * 120, 130 * (1 - t * 0.5), PINK, wave(t)) +
        ring(1 - t, 20, 110, 7, PINK),
    ),
  ),

  // The sacred beasts of the lord's skills rush across the field.
  zsk_gongji: lord(FIRE),
  zsk_jiqiao: lord(ICE),
  zsk_fangyu: lord(GOLD),
  zsk_shengcun: lord(GREEN),
  // Whoever is hit by a beast's skill.
  shengji_1: hit('tide', ICE),
  shengji_2: hit('gale', GOLD),
  shengji_3: hit('plumes', FIRE),
  shengji_4: hit('depth', GREEN),
  mainskillmc: skeletal(
    16,
    14,
    (t) =>
      Array.from({ length: 20 }, (_, i) => {
        // A quarter of a circle per clip is five of the twenty places. The brightness below
        // repeats after five lights, so light 0 ends where light 5 began, with the same 0.3, and
        // the loop closes.
        const a = (i / 20 + t / 4) * 2 * Math.PI;
        return glow(Math.cos(a) * 40, Math.sin(a) * 40, 9, GOLD, 0.3 + 0.7 * ((i % 5) / 4));
      }).join('') + star(28, -28, 24 * wave(t), WHITE, wave(t)),
    { loop: true },
  ),
  bossbg: skeletal(
    16,
    12,
    (t) =>
      glow(0, 0, 100, '#ff2a2a', 0.6, 32) +
      ring(t, 40, 100, 6, '#ff5a3a', 0.32) +
      motes('rage', 12, t, { color: '#ff4a2a', width: 150, height: 130, size: 7 }),
    { loop: true },
  ),
};

/**
 * Three arrows that climb when way is -1 and sink when it is 1.
 */
function arrows(t: number, color: string, way: number): string {
  return [-26, 4, 30]
    .map((x, i) => {
      // The arrows are a third of a clip apart. Each starts again when its p passes 1, and its
      // opacity follows the same p.
      const p = (t + i / 3) % 1;
      // With way -1, y goes from -15 to -105; with way 1 it goes from -105 to -15.
      const y = -60 + way * (p - 0.5) * 90;
      // The tip is moved by way as well, so an arrow points in the direction in which it travels.
      return `<path d="M${x - 10} ${y - way * 6} L${x} ${y + way * 8} L${x + 10} ${y - way * 6}" fill="none" stroke="${color}" stroke-width="6" stroke-linecap="round" stroke-linejoin="round" opacity="${wave(p).toFixed(2)}"/>`;
    })
    .join('');
}

/**
 * This has to stay a function declaration: the table above calls it while it is being built, and a
 * const down here would not be set yet.
 */
function lord(color: string): Sequence {
  return skeletal(
    22,
    14,
    (t) => {
      // The light crosses from -160 to 160 and is drawn just while rush lies strictly between 0
      // and 1, so it neither waits at the left nor stays at the right.
      const rush = during(t, 0.3, 0.72);
      // The burst overlaps the end of the rush. It stands at 110, and a rush of 0.84 has brought
      // the light to about 109.
      const boom = during(t, 0.64, 1);
      return (
        at(
          -110,
          0,
          glow(0, 0, 120 * wave(during(t, 0, 0.5)), color, 0.9) +
            ring(during(t, 0, 0.4), 130, 20, 10, color) +
            beams(16, t * 90, 150 * wave(during(t, 0, 0.5)), color, 0.8),
        ) +
        (rush > 0 && rush < 1
          ? at(
              -160 + 320 * rush,
              0,
              glow(-70, 0, 130, color, 0.9, 46) +
                glow(10, 0, 54, color) +
                glow(14, 0, 26, '#ffffff') +
                star(10, 0, 110, color, 0.8, t * 200),
            )
          : '') +
        (boom > 0
          ? at(
              110,
              0,
              glow(0, 0, 170 * easeOut(boom), color, 1 - boom) +
                ring(boom, 20, 170, 14, color) +
                sparks('lord', 20, boom, { color, reach: 190, size: 8 }),
            )
          : '')
      );
    },
    { animations: ['gongji', 'daiji'], pixels: 0.45 },
  );
}
