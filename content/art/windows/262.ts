/*
 * Draws a red envelope in three states and the panel behind them, and exports the four pictures as
 * sheet 262.
 */
import { hues } from '../banners/hues';
import { dot, fill, line, pen, rect } from '../brush/ink';
import { brush, write } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { at, over } from '../brush/place';
import { windowSheet } from '../make';
import { hungLantern } from '../things/yard';

// Pictures of the red envelopes, which hang on two strings.

const SIZE = { width: 136, height: 172 };
/**
 * The states differ in colours and mark alone. The flap's curve dips to y 86 in the middle, so the
 * seal at 68, 84 sits on its lowest part.
 */
const envelope = (body: string, flap: string, mark: string, seal: string) => ({
  ...SIZE,
  body: over(
    rect(4, 8, 128, 160, 10, body, pen(4, '#3a0f0c')),
    fill('M6 60Q68 112 130 60V18Q130 10 122 10H14Q6 10 6 18Z', flap),
    line('M6 60Q68 112 130 60', '#3a0f0c', 3),
    dot(68, 84, 21, seal, { width: 3 }),
    write(mark, 68, 84, 26, { ...brush, color: '#7a1a18', ink: 0, to: 'middle' }),
    rect(60, 0, 16, 18, 4, '#d8a04a', pen(2.5, '#3a0f0c')),
  ),
});
/**
 * Skips the first tone and takes the second and third for the panel's light.
 */
const [, own, shine] = hues.vermilion;

/**
 * The panel's first string opens a clipped group and its last one closes it, so new parts belong
 * between them. The two strings hang 186 apart, a little more than an envelope's height of 172.
 */
export default [
  windowSheet('262', {
    closed: envelope('#e03a2c', '#b8241c', '福', '#ffd65c'),
    opened: envelope('#a8625a', '#8a4a44', '✓', '#e8d0b0'),
    missed: envelope('#7a6a68', '#625450', '—', '#b8aca4'),
    bg: {
      width: 600,
      height: 816,
      body: over(
        '<clipPath id="hall"><rect width="600" height="816" rx="14"/></clipPath><g clip-path="url(#hall)">',
        rect(0, 0, 600, 816, 0, '#8a1a16'),
        glow(300, 200, 520, own, 0.9),
        rays(300, 70, 620, shine, 0.35, 22),
        line('M0 140Q300 168 600 140M0 326Q300 354 600 326', '#f2c14e', 4),
        at(52, 40, hungLantern(), 0.8),
        '</g>',
      ),
    },
  }),
];
