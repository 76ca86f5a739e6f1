import type { RowOf } from '../../src/config/loading/table';
import type { BattleVo } from '../../src/config/tables/battle';
import type { Table } from '../data/tables';
import {
  chestOf,
  cities,
  cityOf,
  cityRewardOf,
  idleOf,
  inCity,
  levelFor,
  openings,
  STAGES,
  stages,
  strengthOf,
} from './campaign';
import { talkOf } from './client_story_bosses';
import { models } from './monsters';

/** How a stage's place on the map is marked. */
const CHEST = 1;
const OPENS = 2;

/** Chapters are drawn in eight ways, in turn. */
const MAPS = 8;

const rows: RowOf<typeof BattleVo>[] = stages.map((id) => {
  const city = cityOf(id);
  const { name, field, boss } = cities[city - 1];
  const isLast = inCity(id) === STAGES;
  const chest = chestOf(id);
  return {
    id,
    name,
    subtitle: isLast ? models.find((model) => model.id === boss)!.name : `第${inCity(id)}关`,
    // Its group of monsters has the same number.
    monster_id: id,
    city_id: city,
    city_name: name,
    offline_reward: idleOf(id),
    boss_map: field,
    city_reward: cityRewardOf(id),
    fighting: strengthOf(id),
    gk_reward: chest,
    map: ((city - 1) % MAPS) + 1,
    type: (chest ? CHEST : 0) + (openings[id] ? OPENS : 0),
    function: openings[id] ?? 0,
    player_level: levelFor(id),
    story_id: isLast ? talkOf(city) : 0,
  };
});

export default { table: 'wf_battle', part: 3, rows } satisfies Table;
