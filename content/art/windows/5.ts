import type { BuildingId } from '../../../src/core/ui/places';
import { cityPlaces, FAR_WIDTH, NEAR_WIDTH } from '../../../src/mainscene/home/cityPlaces';
import type { Picture } from '../../../tools/pack/sheet';
import { HEIGHT } from '../brush/light';
import { at } from '../brush/place';
import { ground, layer, parted, pictures, under } from '../make';
import { cityBuildings, cityFar, cityNear } from '../places/city';
import { asleep, closed, nameBoard } from '../places/marks';

// Pictures of the player's city: the sky, the hill, and a building for each mode. Clouds lie around buildings that
// aren't open.

const names: Record<BuildingId, string> = {
  tower: '高塔',
  copy: '秘境',
  boss: '首领',
  crossServer: '跨服',
  quartet: '攻城',
  siege: '国家',
  arena: '竞技场',
  medicine: '药园',
  expedition: '过关斩将',
  boat: '航运',
  field: '野外',
};

/** A name board as wide as the name. */
const board = (name: string, locked = false): Picture => {
  const width = name.length * 26 + 50;
  return { width, height: 38, body: at(width / 2, 19, nameBoard(name, { locked })) };
};

const houses = Object.entries(cityBuildings).flatMap(([id, drawing]): [string, Picture][] => {
  const { half, high, low } = cityPlaces[id as BuildingId];
  const house = (body: string): Picture => ({ width: 2 * half, height: high + low, body: at(half, high, body) });
  const name = names[id as BuildingId];
  return [
    [id, house(drawing)],
    [`${id}Off`, house(asleep(drawing) + closed)],
    [`${id}Name`, board(name)],
    [`${id}NameOff`, board(name, true)],
  ];
});

const [sleeping, open] = parted(under('home_json', Object.fromEntries(houses)), /Off$/);

export default [
  pictures('houses_json', '5', open),
  // Pictures of buildings that aren't open yet, in a file of their own. Players who have opened all of them never load
  // it.
  pictures('asleep_json', 'asleep', sleeping),
  ground('home_jpg', cityFar, { size: [FAR_WIDTH, HEIGHT], groups: ['5'] }),
  layer('home_near_png', cityNear, { size: [NEAR_WIDTH, HEIGHT], groups: ['5'] }),
];
