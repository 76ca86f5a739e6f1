import { blue, gold, green, violet } from '../brush/materials';
import { sized } from '../brush/place';
import { windowSheet } from '../make';
import { jewel } from '../things/lights';

// Badges of the packs that come with a gift, by group.

const badges = [green, blue, violet, gold].map((tone) => ({
  width: 40,
  height: 40,
  body: sized(20, 21, jewel(tone), 0.42),
}));

export default [windowSheet('279', Object.fromEntries(badges.map((badge, k) => [`bq${k}`, badge])))];
