import type { RowOf } from '../../src/config/loading/table';
import type { MiJingVo } from '../../src/modes/realm/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { foesAt, metAt } from './realmFoes';
import { MAPS } from './realmWays';
import { findsAt } from './secretFinds';

/** The realm has a stage for each stage of equipment, and the blueprints of that. */
const realm = ['竹影', '铜铃', '铁骨', '寒渊', '云阙', '流火', '玄冰', '星坠', '龙骨', '天曜'];
const FIELDS = 8;

const rows: RowOf<typeof MiJingVo>[] = realm.map((name, k) => ({
  id: k + 1,
  stage: k + 1,
  stage_name: `${name}秘境`,
  lord_level: levelFor(metAt(k + 1)),
  map: `mijing${(k % MAPS) + 1}`,
  // The button has this picture of the realm's sheet, and the next one while it is pressed.
  pic: k * 2 + 1,
  ...findsAt(k + 1),
  ...foesAt(k + 1),
  battle_map: k % FIELDS,
}));

export default { table: 'secret_main', part: 3, rows } satisfies Table;
