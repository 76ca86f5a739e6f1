import { GOLD } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { inked, pen, rect } from '../../art/brush/ink';
import { write } from '../../art/brush/lettering';
import { shine } from '../../art/brush/light';
import { at, list, over } from '../../art/brush/place';
import { ripple, runner, sparks } from '../../art/effects/glows';
import { rush } from '../../art/effects/time';
import { die } from '../../art/things/tools';
import { type FigureEntry, figure } from '../../figures/figure';
import { heroRig } from '../../figures/hero';
import { motion } from '../../figures/motions';
import { traits } from '../../figures/people/kinds';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { frames, skeletal } from '../sequences';

// Clips of the wilds: diggers in the mines, beasts, and the die of destiny.

const LOOP = { times: 0 };

/** The player's figure as a digger, for each grade of the mine: hero, palette, clothes. */
const miners: Miner[] = [
  ['bandit', 'sand', 'hat:straw weapon:hammer blade:#8a98a8 mark:none mouth:smile'],
  ['huntress', 'azure', 'hat:goggles weapon:hammer blade:#6ab0e0 offhand:none mane:braid'],
  ['berserker', 'ember', 'hat:cloth weapon:hammer blade:#d87a4a beard:full'],
  ['boy', 'gold', 'hat:helm weapon:hammer blade:#ffd65c'],
];
type Miner = [who: FigureEntry['who'], palette: FigureEntry['palette'], own: string];
/** The other diggers, by their place. Each looks different. */
const others: Miner[] = [
  miners[0],
  ['huntress', 'lotus', 'hat:cloth weapon:hammer blade:#8a98a8 offhand:none mane:braid'],
  ['berserker', 'moss', 'hat:helm weapon:hammer blade:#8a98a8 beard:full'],
  ['boy', 'azure', 'hat:goggles weapon:hammer blade:#8a98a8'],
  ['general', 'ember', 'hat:cloth weapon:hammer blade:#8a98a8 back:none beard:full hair:#d8d8e0'],
];
const miner = ([who, palette, own]: Miner, k: number): Puppet => {
  const { rig, skeleton, pictures } = figure(`kuanggong${k + 1}`, { who, palette, own: traits(own) });
  const { daiji, gongji } = heroRig.animations!;
  return {
    rig,
    bones: [{ name: 'root', scaleX: 0.5, scaleY: 0.5 }, ...(skeleton.bones ?? [])],
    animations: { daiji, gongji: { ...gongji, ...LOOP } },
    drawings: pictures,
  };
};

/** A word on a tag that sways, such as what is rare about a beast. */
export const sign = (word: string, color: string): Puppet => {
  const half = 9 + 10.5 * word.length;
  return {
    ...parts(['tag']),
    animations: {
      daiji: motion({ duration: 2000, ...LOOP }, { tag: { turn: '0 -3, 1000 4, 2000 -3' } }),
    },
    drawings: {
      tag: over(rect(-half, -17, 2 * half, 34, 8, color, pen(3.5)), write(word, 0, -1, 21, { to: 'middle', ink: 5 })),
    },
    pixels: 1.5,
  };
};

/** "caikuangxuanzhong": two lights that run around a card that the player can choose, 220 wide. */
const invite = (t: number): string =>
  `<g transform="scale(1 1.23)">${runner(t / 2, 109, GOLD)}${runner(t / 2 + 0.5, 109, GOLD)}</g>`;

/** "daiji": the die before it is thrown. */
const waiting: Puppet = {
  ...parts(['light'], ['die', { y: 40 }], ['word', { y: 62 }]),
  animations: {
    daiji: motion(
      { duration: 2000, ...LOOP },
      {
        light: { scale: '0 0.9 0.9, 1000 1.1 1.1, 2000 0.9 0.9' },
        die: {
          turn: '0 0, 1100 0, 1190 -8, 1290 8, 1390 -6, 1490 4, 1580 0, 2000 0',
          move: '0 0 0, 1050 0 0, 1250 0 -10, 1500 0 0, 2000 0 0',
        },
      },
    ),
  },
  drawings: {
    light: shine(0, 0, 72, GOLD, 0.9),
    die: filters + at(0, -40, inked(die(5)), 1.05),
    word: over(rect(-50, -18, 100, 36, 8, '#d94a2e', pen(3.5)), write('掷骰', 0, -1, 24, { to: 'middle', ink: 5 })),
  },
  pixels: 1.5,
};

const FACES = 6;
/** "gongji": the die flies and lands. The client shows its number afterwards. */
const rolled: Puppet = {
  ...parts(['die']),
  animations: {
    daiji: motion(
      { duration: 900, times: 1 },
      {
        die: {
          turn: '0 0 linear, 760 720, 900 720',
          move: '0 0 0 out, 300 -30 -120 in, 620 0 0 out, 740 0 -22 in, 860 0 0, 900 0 0',
          scale: '0 1 1, 300 1.2 1.2, 620 1.05 0.9, 740 1 1, 900 1 1',
        },
      },
      { die: { picture: list(9, (k): [number, string] => [k * 90, `face${(k * 5) % FACES}`]) } },
    ),
  },
  drawings: alike('face', FACES, (k) => filters + at(0, 0, inked(die(k + 1)))),
};

export default [
  ...clips(
    {
      /** The light on a starting point, and where a figure has just arrived. */
      guanquan: frames(
        14,
        22,
        (t) =>
          ripple(t, 14, 84, 9, GOLD, 0.4) +
          ripple(Math.max(0, t * 1.2 - 0.2), 10, 60, 6, '#fff3b0', 0.4) +
          sparks('begin', 12, t, { color: GOLD, reach: 90 * rush(t) + 10, fall: -30, flat: 0.5 }),
        { pixels: 0.8 },
      ),
      caikuangxuanzhong: skeletal(24, 14, invite, { loop: true }),
    },
    Object.fromEntries(miners.map((one, k) => [`kuanggong${k + 1}`, miner(one, k)])),
    ['217'],
  ),
  ...clips({}, Object.fromEntries(others.map((one, k) => [`kuanggong_${k}`, miner(one, k)]))),
  // Goods have this sign, too.
  ...clips({}, { xiyou: sign('稀有', '#a25ad6') }, ['lights']),
  ...clips({}, { wangshou: sign('兽王', '#e0522e') }),
  ...clips({}, { daiji: waiting, gongji: rolled }),
];
