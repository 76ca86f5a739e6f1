import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { MaoXianVo } from '../../src/modes/adventure/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { pets } from './pet_main';
import { trialAt } from './trials';

export const FLOORS = 30;
/** Added to a floor's number, this is the number of the prize in its chests. */
export const FIRST_CHEST = 2100;

/** Pets on a floor. Higher floors also have higher grades. */
const petsOn = (floor: number) => pets.filter(({ quality }) => quality <= 3 + floor / 6);

/**
 * What lies on the thirty-five fields of a floor's board, and how many of each. `monster1` are weak monsters, beaten
 * without a fight. One of `monster2` guards the way to the next floor.
 */
const rows: RowOf<typeof MaoXianVo>[] = upTo(FLOORS).map((floor) => {
  const metAt = 170 + floor * 30;
  const here = petsOn(floor);
  return {
    id: floor,
    obstacle: '4',
    trap: '3',
    probe: '2',
    box: '4',
    box_reward: String(FIRST_CHEST + floor),
    goldbox: '1',
    goldbox_reward: some({ skillDew: 5 + floor, petPill: 20 + floor * 2, shapePill: 1 }),
    pet: here.map(({ id }) => id).join(';'),
    pet_pro: here.map(({ pro }) => pro).join(';'),
    monster1: '4',
    monster1_group: trialAt(metAt - 60),
    monster1_reward: some({ petPill: 2 + Math.floor(floor / 3), copper: 2000 + floor * 500 }),
    monster2: '3',
    monster2_group: trialAt(metAt),
    monster2_reward: some({ petPill: 5 + Math.floor(floor / 2), skillDew: 1 + Math.floor(floor / 6) }),
  };
});

export default { table: 'forest_main', part: 3, rows } satisfies Table;
