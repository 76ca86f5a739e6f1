/*
 * Turns a table of grades into a sheet of five seals that differ in word and colour.
 */
import { dot, pen } from '../brush/ink';
import { brush, write } from '../brush/lettering';
import { over } from '../brush/place';
import { petals } from '../brush/shape';
import { windowSheet } from '../make';

/** Seals for the grades of timed tasks. */
const seals: Record<number, [word: string, color: string]> = {
  2: ['凡', '#5a8a3a'],
  3: ['良', '#2f8a80'],
  4: ['佳', '#3f6ec8'],
  5: ['绝', '#8a3ac8'],
  6: ['神', '#c8442c'],
};

/**
 * Petals, disc and word share the centre 22, 22 of the 44-wide picture.
 */
const seal = ([word, color]: [string, string]) => ({
  width: 44,
  height: 44,
  body: over(
    `<path d="${petals(20, 16, 10)}" transform="translate(22 22)" fill="${color}" ${pen(3)}/>`,
    dot(22, 22, 14, color, { ink: '#ffe9b0', width: 1.5 }),
    write(word, 22, 22, 20, { ...brush, to: 'middle', ink: 0 }),
  ),
});

/**
 * The grade is appended to a fixed prefix, so grade 2 becomes 259_12 and grade 6 becomes 259_16.
 */
export default [
  windowSheet('259', Object.fromEntries(Object.entries(seals).map(([grade, look]) => [`259_1${grade}`, seal(look)]))),
];
