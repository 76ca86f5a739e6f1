import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import { CAPITAL, OPEN, OPEN_TOWN } from '../../src/modes/siege/rules';
import type { SeigeCityVo } from '../../src/modes/siege/tables';
import type { Table } from '../data/tables';
import { type Area, areas, townPlaces } from './siegeMap';

const MAIN = 2;
const LARGE = 3;
const SMALL = 4;

/** The item that the main city of each area gives besides renown. */
const specials = [104, 301, 302, 303, 304, 305, 101, 102, 306, 311, 105, 106, 107, 701];

function cityOf(
  { id: area, level, firstCity, main }: Area,
  city_name: string,
  place: number,
): RowOf<typeof SeigeCityVo> {
  const cityId = firstCity + place;
  const isMain = cityId === main;
  const isLarge = place % 4 === 3;
  const city_type = isMain ? (area > 11 ? CAPITAL : MAIN) : cityId === OPEN_TOWN ? OPEN : isLarge ? LARGE : SMALL;
  const rank = OPEN - city_type;
  return {
    id: cityId,
    area_id: area,
    city_name,
    city_level: area * 5 + rank * 2,
    city_type,
    reward: `${some({ renown: 60 + area * 15 + rank * 45 })}${isMain ? `;[item:${specials[area - 1]}:${area < 7 ? 10 : 3}]` : ''}`,
    // Rank 0 is the town that every player can have. Such a town weakens nobody.
    effect_intro: rank && 2 + rank * 2,
    position: townPlaces[place].join(),
    // The numbers of groups are those of the campaign's stages.
    monster_group: level + rank * 10 + place,
  };
}

const rows = areas.flatMap((area) => area.cities.map((name, place) => cityOf(area, name, place)));

export default { table: 'city_main', part: 3, rows } satisfies Table;
