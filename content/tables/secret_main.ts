import type { RowOf } from '../../src/config/loading/table';
import type { MiJingVo } from '../../src/config/tables/secretRealm';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { findsAt } from './secretFinds';
import { trialAt } from './trials';

/** The realm has a stage for each stage of equipment, and the blueprints of that. */
const realm = ['竹影', '铜雀', '铁骨', '寒渊', '云阙', '流火', '玄冰', '星坠', '龙骨', '天曜'];
const MAPS = 4;
const FIELDS = 8;

const rows: RowOf<typeof MiJingVo>[] = realm.map((name, k) => {
  const metAt = 90 + k * 115;
  const groups = [0, 10, 20].map((more) => trialAt(metAt + more)).join(';');
  return {
    id: k + 1,
    stage: k + 1,
    stage_name: `${name}秘境`,
    lord_level: levelFor(metAt),
    map: `mijing${(k % MAPS) + 1}`,
    // The button has this picture of the realm's sheet, and the next one while it is pressed.
    pic: k * 2 + 1,
    ...findsAt(k + 1),
    wj_monster: groups,
    city_monster: groups,
    monster_monster: groups,
    boss_monster: trialAt(metAt + 60),
    summon_monster: trialAt(metAt + 100),
    battle_map: k % FIELDS,
  };
});

export default { table: 'secret_main', part: 3, rows } satisfies Table;
