import { heroes } from '../../tables/heroes';
import { firstHeroes } from '../../tables/offers';
import { hues } from '../banners/hues';
import { lettering } from '../banners/title';
import { fill, pen, rect } from '../brush/ink';
import { write } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { at, over } from '../brush/place';
import { windowSheet } from '../make';

// Pictures of the first recharge: its price, the hero that it brings, and that hero's strengths.

const nameOf = (hero: number): string => heroes.find(({ id }) => id === hero)!.name!;
const looks = [hues.amber, hues.jade, hues.violet];

const title = (k: number) => {
  const [rmb, hero] = firstHeroes[k];
  const [price, name] = [lettering(`充${rmb}元`, looks[k]), lettering(`${nameOf(hero)}来投`, looks[k])];
  return { width: 262, height: 134, body: over(at(8, 34, price.letters, 0.86), at(8, 100, name.letters, 0.66)) };
};

const word = (text: string) => ({
  width: 190,
  height: 38,
  body: over(rect(1, 1, 188, 36, 18, '#5a1f16', pen(2, '#f0b64a')), write(text, 95, 19, 20, { to: 'middle', ink: 0 })),
});
/**
 * Two short lines on each hero's strengths: from which day the hero fights, and what the hero's `skill` in the roster
 * does.
 */
const gifts = [
  ['第一天就上阵', '护住全队'],
  ['第一天就上阵', '天雷破甲'],
  ['第一天就上阵', '专取残敌'],
];

/** The background of the hero, as wide as the popup's paper. */
const ground = ([deep, own, shine]: (typeof looks)[number]) => ({
  width: 596,
  height: 346,
  body: over(
    `<clipPath id="window"><rect width="596" height="346" rx="14"/></clipPath><g clip-path="url(#window)">`,
    rect(0, 0, 596, 346, 0, deep),
    glow(400, 190, 420, own, 0.9),
    rays(400, 180, 520, shine, 0.6, 18),
    fill('M266 330a130 22 0 0 0 260 0a130 22 0 0 0 -260 0z', deep, 0.8),
    '</g>',
  ),
});

export default [
  windowSheet('231', {
    ...Object.fromEntries(
      firstHeroes.flatMap((_, k) => [
        [`231_title${k}`, title(k)],
        [`231_day${k}a`, word(gifts[k][0])],
        [`231_day${k}b`, word(gifts[k][1])],
        [`ground${k}`, ground(looks[k])],
      ]),
    ),
  }),
];
