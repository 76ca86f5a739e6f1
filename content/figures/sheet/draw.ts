/*
 * Runs from top to bottom as a script: it reads ids from the command line, builds one SVG string,
 * renders it and writes the image to `OUT`. Ids lead to a row of large cards, no ids to the whole
 * sheet, which places the rows from rows.ts at fixed heights.
 */
import { writeFileSync } from 'node:fs';
import { draw } from '../../../tools/pack/draw';
import { inside } from '../../art/brush/ink';
import { at } from '../../art/brush/place';
import { box } from '../../art/brush/shape';
import { fullCard } from '../cards/fullCard';
import { heroCards } from '../cards/heroCards';
import { buildRow, cardRow, entrance, everyCard, faceRow, lair, motionRows, personOf, portraitRow } from './rows';
import { tenCards } from './tenCards';

// Draws all figures on one sheet, to check changes. With numbers of heroes it draws only their cards, large.
//
//   npx tsx content/figures/sheet/draw.ts
//   npx tsx content/figures/sheet/draw.ts 1104 1120

const OUT = '.cache/figures.webp';
/**
 * Width and height in units of the drawing, before the scale below. The card back at the right
 * ends at 3080 + 70 = 3150, just inside.
 */
const SIZE = [3152, 3380];
/** Width of everything but the column at the right. */
const MAIN = 2400;
const ten = [1006, 1034, 1010, 1055, 1114, 1080, 1030, 1014, 1104, 1036].map(personOf);

/**
 * A function, so that the sheet isn't drawn when ids are given. Later parts cover earlier ones, so
 * the pale panel comes before the rows that stand on it. The lair ends at 2800 + 560 = 3360,
 * within the height of 3380.
 */
const sheet = () =>
  cardRow(110) +
  portraitRow(790) +
  `<rect x="24" y="910" width="${MAIN - 48}" height="1870" rx="22" fill="#f2e0b4"/>` +
  buildRow(1130) +
  entrance(1290, 1130) +
  faceRow(1340) +
  motionRows(1570, 188) +
  at(24, 2800, lair(MAIN - 48)) +
  at(MAIN + 48, 40, inside(box(0, 0, 640, 1136, 20), tenCards(ten, [1114, 1104, 1006]))) +
  `<svg x="3080" y="40" width="70" height="118" viewBox="0 0 136 230">${heroCards['218_cardBack_7'].body}</svg>` +
  everyCard(MAIN + 18, 1260);

const ids = process.argv.slice(2).map(Number);
const cards = ids.map((id, k) => at(40 + k * 480, 120, fullCard(`hero${id}`, personOf(id)))).join('');
/**
 * Two ids give 960 × 830, with cards at 40 and 520.
 */
const [width, height, body] = ids.length ? [ids.length * 480, 830, cards] : [...SIZE, sheet()];
const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#2e1a16"/>${body}</svg>`;
// The folder must exist already, as writing a file doesn't create it.
writeFileSync(OUT, await draw(svg, { scale: ids.length ? 1 : 0.8 }));
console.log(OUT);
