/*
 * Builds the parts of the check sheet as SVG strings: cards, portraits, builds, faces, motions and
 * a scene with monsters. Functions that take a position put their result there, and draw.ts only
 * joins them. Most of the figures take the same path: a person or name leads to a look, `figure`
 * makes the drawings and bones from it, and `posed` freezes them at a time of an animation. The
 * same twelve heroes fill several rows, so their columns can be compared.
 */
import { BROWN, dark, INK, light } from '../../art/brush/colour';
import { flat, inside, line } from '../../art/brush/ink';
import { brush, write } from '../../art/brush/lettering';
import { glow } from '../../art/brush/light';
import { at, spots } from '../../art/brush/place';
import { box, disc } from '../../art/brush/shape';
import { everybody, type Person } from '../../tables/heroRoster';
import { models } from '../../tables/monsters';
import { frames } from '../cards/frames';
import { fullCard } from '../cards/fullCard';
import { portrait } from '../cards/portrait';
import { skillLight } from '../cards/skillLights';
import { wash } from '../cards/things';
import { type Figure, figure, personLook } from '../figure';
import { looks } from '../looks';
import { face, motion } from '../motions';
import { builds } from '../people/builds';
import { traits } from '../people/kinds';
import { HELD, through } from '../people/poses';
import { posed } from '../posed';
import { bonesDrawn } from './bones';

const label = (words: string, x: number, y: number) => write(words, x, y, 24, { color: BROWN, ink: 0, to: 'middle' });

const dozen = [1007, 1080, 1030, 1120, 1097, 1113, 1104, 1034, 1001, 1051, 1114, 1103].map((id) => personOf(id));
/**
 * A function declaration, because `dozen` above already calls it while the module loads. The id
 * must be in the roster: for an unknown one the result is undefined in spite of the type, and the
 * drawing code fails later.
 */
export function personOf(id: number): Person {
  return everybody.find((person) => person.id === id)!;
}
const figureOf = ({ id }: Person): Figure => figure(`hero${id}`, looks[`hero${id}`]);

export const cardRow = (y: number): string =>
  [1001, 1034, 1051, 1080, 1104, 1120]
    .map((id, k) => at(32 + k * 394, y, fullCard(`hero${id}`, personOf(id)), 0.92))
    .join('');

/**
 * A row of portraits in cells. The client shows the player's portrait in a circle, so the row repeats them in circles.
 */
export const portraitRow = (y: number): string =>
  [box(5, 5, 80, 80, 9), disc(40, 45, 45)]
    .flatMap((frame, round) =>
      dozen.map((person) => {
        // `round` is the index of the frame, 0 for the square and 1 for the disc, and only the
        // disc clips its portrait. The thin light line over the thick dark one leaves a dark rim
        // of (8 - 4.4) / 2 = 1.8 on both sides. Later, `k` counts through both sets, so the discs
        // go on to the right of the squares.
        const { color } = frames[person.quality];
        const face = portrait(figureOf(person));
        return (
          flat(frame, light(color, 0.3)) +
          line(frame, INK, 8) +
          line(frame, light(color, 0.45), 4.4) +
          (round ? inside(disc(38, 45, 45), face) : face)
        );
      }),
    )
    .map((svg, k) => at(34 + k * 98.4, y, svg))
    .join('');

/** A row of all builds, in the same clothes. */
export const buildRow = (y: number): string =>
  Object.keys(builds)
    .map((build, k) => {
      // Takes away what could hide the body, so that the builds differ only in their bones, which
      // are drawn on top.
      const own = traits(
        `build:${build} weapon:none hat:none back:none trunk:tunic shoulder:none mane:short fringe:swept`,
      );
      const made = figure('normal', { who: 'swordsman', palette: 'sand', own });
      return (
        at(110 + k * 136, y, posed(made, 'daiji', 0).svg + bonesDrawn(made), 0.58) + label(build, 110 + k * 136, y + 20)
      );
    })
    .join('');

export const faceRow = (y: number): string =>
  dozen
    .map((person, k) => {
      const { svg, head } = posed(figureOf(person), 'daiji', 0, { only: ['head', 'face', 'fringe'] });
      // Moves the drawing so that the bone of the head lands on the point of the cell, however
      // tall the hero is. A head at (10, -150) shifts it by -9.4 and +141. The factor must equal
      // the scale of the drawing.
      return at(118 + k * 193 - head.x * 0.94, y - head.y * 0.94, svg, 0.94);
    })
    .join('');

/** Moments of the motions that the sheet shows. */
const moments: [motion: string, time: number, words: string][] = [
  ['daiji', 0, 'at ease'],
  ['shifa', HELD, 'the great skill'],
  ['shengli', 320, 'victory'],
  ['daiji1', 1400, 'is bored'],
  ['dianji', 300, 'is tapped'],
  ['shouji', 80, 'is hit'],
  ['siwang', 600, 'falls'],
];

/** Heroes at each of the `moments`, with the light of their great skill. */
export function motionRows(y: number, step: number): string {
  // Only the great skill has light, in two layers with the figure between them; other motions get
  // two empty strings. The figure's own `glow` slot is left out.
  const still = (person: Person, motion: string, time: number) => {
    const { power } = personLook(`hero${person.id}`, looks[`hero${person.id}`]);
    const [behind, before] = motion === 'shifa' ? skillLight(person.aim[0], power) : ['', ''];
    return behind + posed(figureOf(person), motion, time, { without: ['glow'] }).svg + before;
  };
  // One row for each moment and one column for each hero, with feet at `y + row * step`. The words
  // stand only under the first hero.
  const rows = moments.map(([motion, time, words], row) => {
    const stills = dozen.map((person, k) => at(118 + k * 193, y + row * step, still(person, motion, time), 0.52));
    return stills.join('') + label(words, 118, y + row * step + 18);
  });
  // The 6 is the index of the last row, so it has to follow the number of `moments`. With y 1570
  // and step 188 the names stand at 1570 + 1128 + 52 = 2750.
  return (
    rows.join('') +
    dozen
      .map(({ name }, k) =>
        write(name, 118 + k * 193, y + 6 * step + 52, 32, { ...brush, color: BROWN, ink: 0, to: 'middle' }),
      )
      .join('')
  );
}

/** A pose for an entrance. The game doesn't play it. */
export function entrance(x: number, y: number): string {
  const made = figureOf(personOf(1007));
  const pose =
    'body 0 0 6 1.08 0.9, torso 9, head -7, armL 58, armR -46, weapon 66, legL 36, legR -34, back -8 0 -8 1.35 0.86, mane -6 0 -6 1.14 0.9';
  const enters = motion({ duration: 1, times: 1 }, through(pose, [[0, 1]]), face('0 rage'));
  // Replaces the animations in a copy and keeps the bones, so `made` itself isn't changed. The key
  // must be the name that `posed` is asked for.
  const skeleton = { ...made.skeleton, animations: { enters } };
  return at(x, y, posed({ ...made, skeleton }, 'enters', 0).svg, 0.6) + label('enters', x, y + 20);
}

/**
 * Stretches only sideways, so heights stay true: a drawing 360 wide covers about 2354, the width
 * of the lair on the sheet.
 */
const wide = (svg: string) => `<g transform="scale(6.54 1)">${svg}</g>`;
/**
 * The second shape is the shaded flank. It repeats the right edge of the first one point by point,
 * so the shade never sticks out.
 */
const peak = (color: string) =>
  flat('M-70 20L-44 -34L-24 -58L-14 -96L0 -122L12 -88L30 -50L50 -26L70 20z', color) +
  flat('M0 -122L12 -88L30 -50L50 -26L70 20H24L8 -40z', dark(color, 0.3));
const packs = [
  ['monster1', 'monster2', 'monster3', 'monster4', 'monster7'],
  ['monster13', 'monster15', 'monster17', 'monster19', 'monster22'],
];
const bosses = ['boss8', 'boss17', 'boss20'];
/** Monsters in two rows, and bosses beside a hero. */
export function lair(width: number): string {
  // `foot` is the height of the ground under the figure, and the name stands 34 below it. The
  // figure's own size counts here, so big and small ones compare as they are. A figure that isn't
  // in `models` gets an empty name.
  const stand = (name: string, x: number, foot: number) => {
    const made = figure(name, looks[name]);
    const words = models.find(({ pic }) => pic === name)?.name ?? '';
    const svg = posed(made, 'daiji', 0).svg;
    return at(x, foot, svg, made.size * 0.6) + write(words, x, foot + 34, 30, { ...brush, ink: 8, to: 'middle' });
  };
  // Painted from back to front: sky, glow, peaks, ground and its edge, then the figures, with
  // everything clipped to the rounded box. The feet of the two packs are at 232 and 232 + 278 =
  // 510, so the second row stands level with the hero and the bosses.
  return inside(
    box(0, 0, width, 560, 22),
    wide(wash(0, 240, '#2a1230', ['#8a2a34', 0.5], '#f08a3a')) +
      glow(1900, 220, 620, '#ffb04a', 0.8, 260) +
      spots(
        '80 210 2.4 #5a2840, 460 214 1.6 #6a3044, 800 210 2.1 #5a2840, 1180 216 1.7 #6a3044, 2300 214 2.3 #6a3044',
        (x, foot, size, color) => at(x, foot, peak(color), size),
      ) +
      wide(wash(180, 390, '#b87a5c', ['#86504a', 0.5], '#4a2a38')) +
      line('M-20 186Q600 170 1200 188T2400 180', dark('#4a2a38', 0.6), 6) +
      packs.flatMap((pack, row) => pack.map((name, k) => stand(name, 132 + k * 220, 232 + row * 278))).join('') +
      stand('hero1034', 1190, 510) +
      bosses.map((name, k) => stand(name, 1440 + k * 340, 510)).join(''),
  );
}

/**
 * The filter comes first, so `k` counts only the cards that are shown and leaves no gaps. Ten go
 * in a row: k = 23 gives column 3 and row 2, which is x + 214.8 and y + 302.
 */
export const everyCard = (x: number, y: number): string =>
  everybody
    .filter(({ id }) => id > 1000)
    .map((person, k) =>
      at(x + (k % 10) * 71.6, y + Math.floor(k / 10) * 151, fullCard(`hero${person.id}`, person), 0.174),
    )
    .join('');
