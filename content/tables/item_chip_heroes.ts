/*
 * Makes a fragment row for each hero with a truthy `sort`: hero 1068 gets fragment 101068, and one
 * of quality 5 needs 30.
 */
import type { Table } from '../data/tables';
import { heroes } from './heroes';
import { chipOf, HERO } from './item_chip';

/** Number of fragments for a hero, by grade. */
const needed: Record<number, number> = { 3: 10, 4: 20, 5: 30, 6: 50, 7: 80, 8: 120 };
const WHERE = '29;31';

export default {
  table: 'item_chip',
  part: 2,
  rows: heroes
    .filter(({ sort }) => sort)
    .map((hero) => chipOf(HERO, 'hero', { ...hero, guide: WHERE }, needed[hero.quality!])),
} satisfies Table;
