import { INK } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { cel, dot, inked, line, rect } from '../../art/brush/ink';
import { gold, steel } from '../../art/brush/materials';
import { around, at, list, over, turned } from '../../art/brush/place';
import { disc } from '../../art/brush/shape';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts, title } from '../puppet';
import { frames } from '../sequences';

// Clips of the peak battles: the draft of heroes, and the search for an opponent before it.

/**
 * "hongfang" and "lanfang": beams behind the red or blue side while it chooses. Its four animations: no light, the
 * light breaks out, stays, and flashes at the end.
 */
function side(turn: number, color: string, names: string): Puppet {
  const beams = list(7, (k) => turned(turn + (k - 3) * 23, `<path d="M0 0L-52 -620H52Z" fill="${color}"/>`));
  const act = (duration: number, times: number, alpha: string, scale: string, sway = '0 0') =>
    motion({ duration, times }, { beams: { scale, turn: sway } }, { beams: { alpha } });
  return {
    ...parts(['beams', { alpha: 0 }]),
    animations: {
      [`${names}1`]: act(1000, 0, '0 0', '0 1 1'),
      [`${names}2`]: act(600, 1, '0 0, 240 0.6, 600 0.25', '0 0.3 0.3 out, 600 1 1'),
      [`${names}3`]: act(3200, 0, '0 0.25, 1600 0.45, 3200 0.25', '0 1 1', '0 0, 800 5, 2400 -5, 3200 0'),
      [`${names}4`]: act(1000, 1, '0 0.25, 260 0.8, 1000 0', '0 0.8 0.8 out, 1000 1.15 1.15'),
    },
    drawings: { beams: over(beams) },
    pixels: 0.3,
  };
}

/** "ppwangjia": a magnifying glass that looks for an opponent, with a ring of lights around it. */
const search: Puppet = {
  ...parts(['ring'], ['glass'], ['words', { y: 118 }]),
  animations: {
    daiji: motion(
      { duration: 2400, times: 0 },
      {
        ring: { turn: '0 0 linear, 2400 360' },
        glass: {
          move: '0 -16 0, 600 10 -14, 1200 18 8, 1800 -8 14, 2400 -16 0',
          turn: '0 -6, 1200 8, 2400 -6',
        },
        words: { scale: '0 1 1, 1200 1.06 1.06, 2400 1 1' },
      },
    ),
  },
  drawings: {
    ring: around(12, (k) => dot(0, -88, 4 + k * 0.6, k % 3 ? '#ffd94a' : '#ffffff', { width: 2.6 })),
    glass:
      filters +
      inked(
        over(
          turned(-45, cel('M-8 40H8V84Q0 92 -8 84Z', gold, 4)),
          cel(disc(44), gold, 5),
          dot(0, 0, 32, '#bfe8ff', { width: 3 }),
          line('M-18 -8Q-12 -22 4 -22', '#ffffff', 6),
        ),
      ),
    words: title('寻找对手', 40),
  },
  pixels: 1.4,
};

/** "jinzhirole": a sign that drops onto the portrait of a forbidden hero and stays. */
const forbidden: Puppet = {
  ...parts(['sign', { alpha: 0 }]),
  animations: {
    daiji: motion(
      { duration: 500, times: 1 },
      { sign: { scale: '0 2.4 2.4 in, 180 0.9 0.9 out, 300 1.08 1.08, 500 1 1', turn: '0 -30 in, 180 0, 500 0' } },
      { sign: { alpha: '0 0, 90 1' } },
    ),
  },
  drawings: {
    sign: over(
      `<circle r="35" fill="none" stroke="${INK}" stroke-width="11"/>`,
      line('M-24 24L24 -24', INK, 11),
      `<circle r="35" fill="none" stroke="#e8402c" stroke-width="6"/>`,
      line('M-24 24L24 -24', '#e8402c', 6),
    ),
  },
  pixels: 2,
};

/** "xuanzhong1": the frame of a chosen portrait, which glows while sparks run along it. */
const chosen = (t: number): string => {
  const spark = (part: number) => {
    const way = (((t + part) % 1) + 1) % 1;
    const [edge, along] = [Math.floor(way * 4), ((way * 4) % 1) * 92 - 46];
    return turned(90 * edge, at(along, -46, dot(0, 0, 5, steel.lit, { ink: '#b0480c', width: 2 })));
  };
  const glow = 0.55 + 0.35 * Math.cos(2 * Math.PI * t);
  return over(
    rect(-47, -47, 94, 94, 12, 'none', `stroke="#ff6a2c" stroke-width="10" opacity="${glow.toFixed(2)}"`),
    rect(-46, -46, 92, 92, 11, 'none', 'stroke="#ffe27a" stroke-width="5"'),
    spark(0),
    spark(0.5),
  );
};

export default clips(
  { xuanzhong1: frames(12, 12, chosen) },
  {
    hongfang: side(0, '#ffd08a', 'daiji'),
    lanfang: side(180, '#c4f0ff', 'gongji'),
    ppwangjia: search,
    jinzhirole: forbidden,
  },
  ['265'],
);
