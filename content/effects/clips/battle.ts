import type { SlotTimelines } from '../../../src/engine/clipData';
import { list, over } from '../../art/brush/place';
import { beast, beasts } from '../../art/effects/beasts';
import { type Clip, clip, type Layer } from '../../art/effects/clip';
import { burning, ground, tongueOf } from '../../art/effects/flames';
import { type Look, looks } from '../../art/effects/looks';
import { ring, smoke } from '../../art/effects/parts';
import { drift, type Kind } from '../../art/effects/shards';
import { dizzy, moments, states } from '../../art/effects/states';
import { clips } from '../make';
import type { Puppet } from '../puppet';
import { frames, type Sequence, skeletal } from '../sequences';

// Effects of the battlefield and on fighters. A fighter's feet are at 0, 0.

const FPS = 20;

const played = ({ ms, draw }: Clip): Sequence =>
  frames(Math.ceil((ms * FPS) / 1000), FPS, (t) => draw(t * ms), { pixels: 1 });

/** Rising and falling things come in this many showers, one after the other, so that the clip can loop. */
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

/**
 * The mark of a state that lasts for some rounds. It is small and stays below the face, as a whole team can have
 * several.
 */
const mark = (look: Look, shower: Shower) =>
  frames(20, 12, (t) => ground(look, 12)(0.2) + rising(look, { size: 0.62, tall: 66, ...shower }, t), { pixels: 1 });

/** The light around an awakened fighter. Higher levels of awakening have more light. */
const aura = (look: Look, level: number) =>
  frames(
    20,
    12,
    (t) => ground(look, 10 + level)(0.2) + rising(look, { width: 90 + 8 * level, tall: 90 + 10 * level, size: 0.7 }, t),
    { pixels: 1 },
  );

/** A clip of a sacred beast, which fills the field. */
const onField = ({ ms, draw }: Clip) =>
  skeletal(Math.ceil((ms * 12) / 1000), 12, (t) => draw(t * ms), { animations: ['gongji', 'daiji'], pixels: 0.45 });

/** Flames on both sides of a hero who begins a great skill, so that players look there. */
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

/**
 * The entrance of a new fighter, in a beam that reaches beyond the top of the screen. The beam's drawing is half as high
 * and gets stretched. All of it is narrow, so that it covers no neighbour.
 */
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
    bones: [
      { name: 'beam', scaleX: 0.74, scaleY: 1.9 },
      { name: 'light', scaleX: 0.74, scaleY: 0.62 },
    ],
    slots: Object.keys(slots).map((name) => ({ name, bone: name })),
    animations: { daiji: { duration: entrance.ms, times: 1, slots } },
    drawings,
  };
}

/** Dust behind runners. */
const dust = clip([0, 520, smoke(looks.dust, { count: 7, reach: 46, size: 15, flat: 0.3, rise: 18 })]);

const rage = (t: number) =>
  ground(looks.rage, 22)(0.2) + rising(looks.rage, { kind: 'flame', width: 170, tall: 120, size: 1.1 }, t);

/** Flames on both sides of a hero who has soared. They burn in front of the hero, so the middle stays free. */
const flames = (t: number) =>
  over([-1, 1].map((side, k) => burning(tongueOf(looks.gold, 66 * side, 62, 20, 14 * side), (2 * t + k * 0.382) % 1)));

const ranks = [looks.life, looks.ice, looks.dark, looks.rage, looks.gold, looks.sun];

/** Dust and falls, which every fight needs, also the one on the main screen. */
const falls = {
  out: played(dust),
  die: played(moments.death),
};

/** Lights before skills without a clip of their own, and the marks of states. */
const skills = {
  hetichu: played(gathering),
  wudidun_sc: played(states.shield),

  buff_huo: mark(looks.fire, { kind: 'flame', tall: 72 }),
  buff_bing: mark(looks.ice, { kind: 'crystal', tall: 44 }),
  buff_du: mark(looks.poison, { kind: 'bubble' }),
  // The clip turns the five stars by two fifths of a circle. Each star then stands where another one stood, so the clip
  // can loop.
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

/** The sacred beasts. */
const called = {
  zsk_jiqiao: onField(beast),
  zsk_fangyu: onField(beasts.白虎),
  zsk_gongji: onField(beasts.朱雀),
  zsk_shengcun: onField(beasts.玄武),
};

export default [
  ...clips(falls, {}, ['blows']),
  ...clips(skills, { fuhuo: entrance() }, ['skills']),
  ...clips({ ...auras, ...called }),
];
