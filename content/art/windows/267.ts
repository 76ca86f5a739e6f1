/*
 * Makes two pictures for each tier, a background with light and a token on a transparent ground.
 * Both have the same size and take their middle from `middleOf`, so the token meets the light when
 * one is laid over the other. The order of `tiers` gives the numbers in the names.
 */
import { hues } from '../banners/hues';
import { cel, line, rect, rod, solid } from '../brush/ink';
import { sign } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { gold, jade, lacquer, red, steel } from '../brush/materials';
import { at, over, sized } from '../brush/place';
import { box } from '../brush/shape';
import { windowSheet } from '../make';

// A token for each tier of privileges, from silver to red lacquer.

const tiers = [
  ['银令', steel, hues.blue],
  ['金令', gold, hues.gold],
  ['玉令', jade, hues.jade],
  ['龙令', lacquer, hues.violet],
  ['天令', red, hues.vermilion],
] as const;

/**
 * The word must have two characters, as they are taken by index and set one above the other. Cord
 * and tassel are drawn before the plate, which covers the ends that touch it.
 */
const token = (tone: (typeof tiers)[number][1], word: string) =>
  over(
    // The cord begins above the picture.
    line('M0 -72V-190', '#f2c14e', 5),
    at(0, 60, [
      rod('M0 0V14', '#f2c14e', 5),
      solid('M-9 14H9L13 52H-13Z', '#e0503c', { width: 3.5 }),
      line('M-9 22H9', '#f2c14e', 4),
    ]),
    cel(box(-44, -72, 88, 132, 16), tone, 5, 4),
    line(box(-34, -62, 68, 112, 10), '#f2c14e', 3),
    at(0, -30, sign(word[0], 46)),
    at(0, 22, sign(word[1], 46)),
  );

/** Beside the first token there are no texts, as its tier adds no attempts. */
const middleOf = (k: number) => (k ? 140 : 298);

/**
 * Background and token of a tier use the same clip id. Both define the same rectangle under it, so
 * the result is the same whichever definition a reference finds. Give them separate ids if their
 * shapes ever differ.
 */
const within = (k: number, ...body: string[]) => ({
  width: 596,
  height: 346,
  body: over(
    `<clipPath id="tier${k}"><rect width="596" height="346" rx="14"/></clipPath><g clip-path="url(#tier${k})">`,
    ...body,
    '</g>',
  ),
});

/**
 * `flatMap` puts the two entries of a tier side by side in one flat list, from `267bg0` and
 * `token0` to `267bg4` and `token4`. From a hue the first colour fills the ground, the second
 * glows and the third makes the rays.
 */
const pictures = tiers.flatMap(([word, tone, hue], k) => [
  [
    `267bg${k}`,
    within(
      k,
      rect(0, 0, 596, 346, 0, hue[0]),
      glow(middleOf(k) + 10, 180, 360, hue[1], 0.9),
      rays(middleOf(k) + 10, 190, 520, hue[2], 0.45, 18),
    ),
  ],
  [`token${k}`, within(k, sized(middleOf(k), 176, token(tone, word), 1.75))],
]);

export default [windowSheet('267', Object.fromEntries(pictures), '105')];
