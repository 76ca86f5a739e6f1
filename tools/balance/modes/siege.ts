import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { SeigeAreaVo, SeigeCityVo } from '../../../src/modes/siege/tables';
import type { Mode } from '../parts';

const areas = rows<RowOf<typeof SeigeAreaVo> & { id: number }>('city_area');
const cities = rows<RowOf<typeof SeigeCityVo>>('city_main');
const LARGE_TOWN = 3;
/** How many towns the player has, in the last lands that are open. */
const TOWNS_HELD = 2;
/** How many times a day towns pay. */
const SHIFTS_A_DAY = 3;

/** What towns pay their owner. */
export default {
  fun: Functions.siege,
  day(walker) {
    const open = areas.all.filter(({ level }) => level! < walker.stage).slice(-TOWNS_HELD);
    for (const { id } of open) {
      walker.receive(
        cities.all.find((town) => town.area_id === id && town.city_type === LARGE_TOWN)?.reward,
        SHIFTS_A_DAY,
      );
    }
  },
} satisfies Mode;
