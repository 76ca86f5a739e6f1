import type { SlotTimelines } from '../../../src/engine/clipData';
import { list, over } from '../../art/brush/place';
import { beast, beasts } from '../../art/effects/beasts';
import { burst, flights, impact } from '../../art/effects/blows';
import { type Clip, clip, type Layer, later } from '../../art/effects/clip';
import { aimed, burning, elements, ground, LANDS, tongueOf } from '../../art/effects/elements';
import { type Look, looks } from '../../art/effects/looks';
import { ring, smoke, spark } from '../../art/effects/parts';
import { drift, type Kind, shards } from '../../art/effects/shards';
import { dizzy, moments, states } from '../../art/effects/states';
import { clips } from '../make';
import type { Puppet } from '../puppet';
import { frames, type Sequence, skeletal } from '../sequences';

// Effects of skills and of the battlefield; a figure's feet are at 0, 0. A blow lands 150 ms after its clip has begun.

const FPS = 20;

const played = ({ ms, draw }: Clip, more: Partial<Sequence> = {}): Sequence =>
  frames(Math.ceil((ms * FPS) / 1000), FPS, (t) => draw(t * ms), { pixels: 1, ...more });

/** The same from here on again and again: what rises or falls does so in four showers that follow each other. */
const SHOWERS = 4;
interface Shower {
  kind?: Kind;
  tall?: number;
  width?: number;
  size?: number;
  y?: number;
}
const rising = (look: Look, { kind, tall = 110, width = 110, size = 1, y = -6 }: Shower, t: number) =>
  over(
    list(SHOWERS, (k) =>
      drift(look, { kind, count: 3, width, tall, size, y, seed: `${kind}${k}` })((t + k / SHOWERS) % 1),
    ),
  );

/** What lies on a fighter for some rounds: small, and below the face, as a whole team may bear several. */
const mark = (look: Look, shower: Shower) =>
  frames(20, 12, (t) => ground(look, 12)(0.2) + rising(look, { size: 0.62, tall: 66, ...shower }, t), { pixels: 1 });

/** The light around an awakened fighter: the higher the level, the more of it. */
const aura = (look: Look, level: number) =>
  frames(
    20,
    12,
    (t) => ground(look, 10 + level)(0.2) + rising(look, { width: 90 + 8 * level, tall: 90 + 10 * level, size: 0.7 }, t),
    { pixels: 1 },
  );

/** A plain blow: a star in the colour of what strikes, and what flies off. */
const plain = (look: Look, kind: Kind = 'dart') =>
  played(
    clip(
      [LANDS, 450, ring(look, { from: 14, to: 54, wide: 12, y: -50, scale: [0.6, 1] })],
      // The spark is small, so that its target is seen.
      [LANDS, 290, spark(look, { size: 38, y: -46 })],
      [LANDS + 20, 560, shards(look, { kind, from: 0, to: 360, reach: 86, count: 8, fall: 30, y: -50 })],
    ),
  );
const struck = played(clip(...later(LANDS, impact(looks.steel))));
/** The sign of a great skill: a circle closes around its target. */
const great = (element: string) => played(clip(aimed(elements[element].look), ...later(LANDS, burst(element))));

const flying = (draw: (p: number) => string) => frames(7, 24, draw, { pixels: 1 });

/** The lord's beast fills the field. */
const onField = ({ ms, draw }: Clip) =>
  skeletal(Math.ceil((ms * 12) / 1000), 12, (t) => draw(t * ms), { animations: ['gongji', 'daiji'], pixels: 0.45 });

/** Flames on both sides of a hero who begins a great skill draw the eye to what he does. */
const gathering = clip(
  [0, 260, ring(looks.gold, { from: 120, to: 40, flat: 0.3, wide: 18 })],
  ...list(4, (k): Layer => {
    const side = k % 2 ? 1 : -1;
    const tongue = tongueOf(looks.sun, side * (k < 2 ? 66 : 50), k < 2 ? 170 : 104, 24, side * (k < 2 ? 18 : -8));
    return [140 + 20 * k, 760, (p: number) => burning(tongue, p)];
  }),
  [200, 560, ring(looks.gold, { from: 40, to: 110, flat: 0.3, wide: 22 })],
  [240, 900, drift(looks.gold, { count: 7, width: 150, tall: 150 })],
);

/** The beam in which a new fighter stands runs off the top of the screen: it is drawn short, and stretched. */
function entrance(): Puppet {
  const drawings: Puppet['drawings'] = {};
  const shown = (name: string, { ms, draw }: Clip): SlotTimelines => ({
    picture: list(Math.ceil((ms * FPS) / 1000) + 1, (k) => {
      const at = (k * 1000) / FPS;
      if (at >= ms) return [at, null];
      drawings[name + k] = draw(at);
      return [at, name + k];
    }),
  });
  const { beam, entrance } = moments;
  const slots = { beam: shown('beam', beam), light: shown('light', entrance) };
  return {
    bones: [{ name: 'beam', scaleY: 3 }, { name: 'light' }],
    slots: Object.keys(slots).map((name) => ({ name, bone: name })),
    animations: { daiji: { duration: entrance.ms, times: 1, slots } },
    drawings,
  };
}

/** Dust behind runners. */
const dust = clip([0, 520, smoke(looks.dust, { count: 7, reach: 46, size: 15, flat: 0.3, rise: 18 })]);

const rage = (t: number) =>
  ground(looks.rage, 22)(0.2) + rising(looks.rage, { kind: 'flame', width: 170, tall: 120, size: 1.1 }, t);

/** A wreath of flames at the feet of a hero who has soared, the tallest ones at its ends. */
const TONGUES = 9;
const flames = (t: number) =>
  over(
    list(TONGUES, (k) => {
      const side = (2 * k) / (TONGUES - 1) - 1;
      const tongue = tongueOf(looks.gold, 66 * side, 40 + 42 * side ** 2, 22, 14 * side);
      return burning(tongue, (2 * t + k * 0.382) % 1);
    }),
  );

const ranks = [looks.life, looks.ice, looks.dark, looks.rage, looks.gold, looks.sun];

/** What every fight shows from its first blow on, also that on the main screen. */
const blows = {
  // What flies is moved by the stage, and heads to the right.
  jn_jian: flying(flights.arrow(looks.steel)),
  jn_huoqiu: flying(flights.ball(looks.fire)),
  jn_bingqiu: flying(flights.ball(looks.ice)),
  jn_leiqiu: flying(flights.ball(looks.thunder)),
  jn_duqiu: flying(flights.ball(looks.poison)),
  jn_anqiu: flying(flights.ball(looks.dark)),
  jn_guangqiu: flying(flights.ball(looks.sun)),

  shouji: struck,
  shouji_zhan: struck,
  shouji_huo: plain(looks.fire, 'flame'),
  shouji_bing: plain(looks.ice, 'crystal'),
  shouji_lei: plain(looks.thunder, 'gleam'),
  shouji_feng: plain(looks.wind, 'leaf'),
  shouji_yun: plain(looks.stone, 'rock'),
  shouji_du: plain(looks.poison, 'bubble'),
  shouji_an: plain(looks.dark, 'feather'),
  shouji_guang: plain(looks.sun, 'gleam'),
  shouji_zhiliao: plain(looks.bloom, 'petal'),

  out: played(dust),
  die: played(moments.death),
};

/** What great skills do, and what they leave behind. */
const skills = {
  hetichu: played(gathering),
  jn_zhan: great('刃'),
  jn_huo: great('火'),
  jn_bing: great('冰'),
  jn_lei: great('雷'),
  jn_feng: great('风'),
  jn_yun: great('陨'),
  jn_du: great('毒'),
  jn_an: great('暗'),
  jn_guang: great('光'),
  jn_zhiliao: played(states.healing),

  wudidun_sc: played(states.shield),

  buff_huo: mark(looks.fire, { kind: 'flame', tall: 72 }),
  buff_bing: mark(looks.ice, { kind: 'crystal', tall: 44 }),
  buff_du: mark(looks.poison, { kind: 'bubble' }),
  // After three fifths of a turn each star stands where another did, so the clip can begin again.
  buff_yun: frames(14, 14, (t) => dizzy(looks.gold)(0.4 * t), { pixels: 1 }),
  buff_dun: mark(looks.ice, { kind: 'plate', tall: 72 }),
  buff_xue: mark(looks.life, { kind: 'plus' }),
  buff_sheng: mark(looks.gold, { kind: 'arrow' }),
  buff_jiang: mark(looks.dark, { kind: 'sinking', tall: -56, y: -66 }),
};

/** Lights around bosses and heroes of high rank. */
const auras = {
  wujiangfeisheng: frames(20, 12, flames, { pixels: 1.25 }),
  bossbg: skeletal(20, 12, rage, { loop: true, pixels: 1 }),
  ...Object.fromEntries(ranks.map((look, k) => [`juexingtexiao${k + 1}`, aura(look, k)])),
};

/** The sacred beasts, and the lights on their targets. */
const called = {
  zsk_jiqiao: onField(beast),
  zsk_fangyu: onField(beasts.白虎),
  zsk_gongji: onField(beasts.朱雀),
  zsk_shengcun: onField(beasts.玄武),
  shengji_1: great('冰'),
  shengji_2: great('风'),
  shengji_3: great('火'),
  shengji_4: played(states.healing),
};

export default [
  ...clips(blows, {}, ['blows']),
  ...clips(skills, { fuhuo: entrance() }, ['skills']),
  ...clips({ ...auras, ...called }),
];
