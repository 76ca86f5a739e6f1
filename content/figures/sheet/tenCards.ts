/*
 * Builds one SVG string that shows ten drawn cards in front of a lit hall, with two buttons below.
 * Hall, curtains and buttons depend on no input and are put together once, when the module loads;
 * `tenCards` adds only what belongs to the people it gets. Strings are joined in painting order,
 * so a piece covers those before it: hall, beams, cards, buttons.
 */
import { dark, GOLD, light, mix } from '../../art/brush/colour';
import { fill, flat, line } from '../../art/brush/ink';
import { sign, write } from '../../art/brush/lettering';
import { glow, rays } from '../../art/brush/light';
import { around, at, spots } from '../../art/brush/place';
import { box } from '../../art/brush/shape';
import { spark } from '../../art/land/air';
import { frames, SCALE } from '../cards/frames';
import { fullCard } from '../cards/fullCard';
import { novelty } from '../cards/heroCards';
import type { Carded } from '../cards/picture';
import { cloud, scattered } from '../cards/things';
import { gap, shiny } from '../hand';

// A trial picture of ten drawn cards at once, 640 x 1136.

const curtain = 'M-10 -10H200Q176 60 120 96Q96 190 40 236Q20 300 -10 330z';
const curtains = [1, -1]
  .map((side) => {
    const folds = line('M40 -10Q40 90 -10 210M96 -10Q90 70 40 130M150 -10Q140 40 90 80', '#7a1a18', 8);
    const hem = line('M200 -10Q176 60 120 96Q96 190 40 236Q20 300 -10 330', GOLD, 15);
    // For side -1 a point x lands on 640 - x. The curtain's tip at 200 comes to 440, and its outer
    // edge at -10 comes to 650, as far outside the picture as on the left.
    const place = `translate(${side < 0 ? 640 : 0} 0) scale(${side} 1)`;
    return `<g transform="${place}">${shiny(curtain, '#a8281c', folds + hem)}</g>`;
  })
  .join('');

const hall =
  flat('M0 0H640V1136H0z', '#3a1230') +
  glow(320, 420, 620, '#a8384a', 0.9) +
  rays(320, 440, 900, '#ffcf6a', 0.2, 20) +
  spots('90 900 1.2, 540 910 1.3, 320 960 1.7, 60 1050 1.6, 590 1060 1.6, 320 1110 2', (x, y, size, k) =>
    cloud(x, y, size, mix('#6a2a4c', '#f0a86a', k * 0.06), '#4a1838'),
  ) +
  curtains +
  scattered('draw', 26, spark, [10, 240, 630, 900]);

/**
 * Places of the cards in rows of three, four and three. Between the rows there is room for the cards' upper ornaments.
 */
const places = [3, 4, 3].flatMap((count, row) =>
  Array.from({ length: count }, (_, k) => [320 + (k - (count - 1) / 2) * 150, 172 + row * 266]),
);

/** Beams behind rare heroes. */
const beams = (color: string) =>
  around(16, (k) => fill(`M-20 0L0 ${k % 2 ? -180 : -232}L20 0z`, light(color, 0.3), 0.7)) +
  glow(0, 0, 180, light(color, 0.4), 0.9);

const button = (x: number, words: string, color: string) =>
  at(
    x,
    930,
    gap(box(2, 2, 176, 60, 15), dark(color, 0.5)) +
      shiny(box(2, 2, 176, 54, 15), GOLD) +
      shiny(box(8, 8, 164, 42, 9), color) +
      write(words, 90, 29, 25, { to: 'middle' }),
  );
const buttons =
  at(424, 884, shiny('M-16 -26H16Q22 0 16 26H-16Q-22 0 -16 -26z', '#f0c060') + sign('招', 24, '#a8281c', 0)) +
  write('×10', 450, 886, 24) +
  button(104, '确定', '#3f86c8') +
  button(356, '再招十次', '#d94a2e');

/** Draws the ten cards. The rarest lie on top. */
export function tenCards(people: (Carded & { id: number })[], fresh: number[]): string {
  // The place follows the order in `people`, before the sort, so sorting decides what covers what
  // but not where a card lies. Index 3 opens the second row: x = 320 - 1.5 * 150 = 95, y = 172 +
  // 266 = 438. An eleventh person would find no place and throw.
  const dealt = people.map((person, k) => ({ person, x: places[k][0], y: places[k][1] }));
  const cards = dealt.toSorted((a, b) => a.person.quality - b.person.quality);
  // Beams are a pass of their own below the cards. Joined to its own card, a hero's beams would
  // cover neighbours painted earlier.
  return (
    hall +
    cards
      .map(({ person, x, y }) => (person.quality > 5 ? at(x, y, beams(frames[person.quality].color)) : ''))
      .join('') +
    cards
      .map(
        ({ person, x, y }) =>
          at(x - 68, y - 115, fullCard(`hero${person.id}`, person), SCALE) +
          (fresh.includes(person.id) ? at(x + 50, y - 90, novelty, 0.86) : ''),
      )
      .join('') +
    buttons
  );
}
