import type { RowOf } from '../../src/config/loading/table';
import type { MiJingVo } from '../../src/modes/realm/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { foesAt, metAt } from './realmFoes';
import { MAPS } from './realmWays';
import { findsAt } from './secretFinds';

/** Stages of the realm, one for each stage of equipment, with its blueprints. The battlefield fits the name. */
const realm: [name: string, field: number][] = [
  ['竹影', 7],
  ['铜铃', 8],
  ['铁骨', 1],
  ['寒渊', 2],
  ['云阙', 3],
  ['流火', 0],
  ['玄冰', 2],
  ['星坠', 9],
  ['龙骨', 0],
  ['天曜', 3],
];

const rows: RowOf<typeof MiJingVo>[] = realm.map(([name, battle_map], k) => ({
  id: k + 1,
  stage: k + 1,
  stage_name: `${name}秘境`,
  lord_level: levelFor(metAt(k + 1)),
  map: `mijing${(k % MAPS) + 1}`,
  // Number of the button's picture in the realm's sheet. The next number is the picture of the pressed button.
  pic: k * 2 + 1,
  ...findsAt(k + 1),
  ...foesAt(k + 1),
  battle_map,
}));

export default { table: 'secret_main', part: 3, rows } satisfies Table;
