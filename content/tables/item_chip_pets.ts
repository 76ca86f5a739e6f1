/*
 * Makes a fragment row for every pet, needing 30 fragments at quality 4.
 */
import type { Table } from '../data/tables';
import { chipOf, PET } from './item_chip';
import { pets } from './pet_main';

export default {
  table: 'item_chip',
  part: 2,
  rows: pets.map((pet) => chipOf(PET, 'pet', pet, 10 * (pet.quality - 1))),
} satisfies Table;
