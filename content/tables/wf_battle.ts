import type { RowOf } from '../../src/config/loading/table';
import { CHEST, OPENS } from '../../src/mainscene/campaign/rules';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import type { Table } from '../data/tables';
import { chestOf, cityRewardOf, entryLevel, idleOf, isCityEnd, openings, stages, strengthOf } from './campaign';
import { cities, cityOf, inCity } from './cities';
import { talkAt } from './client_story';
import { models } from './monsters';

/**
 * Numbers of the pictures that cities are drawn on. Each row belongs to a country of seven cities, which take turns;
 * the last row is for the cities beyond.
 */
const maps = [[1, 2], [3, 4], [5, 6], [7], [8]];
const mapOf = (city: number): number => {
  const pages = maps[Math.floor((city - 1) / 7)];
  return pages[((city - 1) % 7) % pages.length];
};

const rows: RowOf<typeof BattleVo>[] = stages.map((id) => {
  const city = cityOf(id);
  const { name, field, boss } = cities[city - 1];
  const isLast = isCityEnd(id);
  const chest = chestOf(id);
  return {
    id,
    name,
    subtitle: isLast ? models.find((model) => model.id === boss)!.name : `第${inCity(id)}关`,
    // The group of monsters has the number of its stage.
    monster_id: id,
    city_id: city,
    city_name: name,
    offline_reward: idleOf(id),
    boss_map: field,
    city_reward: cityRewardOf(id),
    fighting: strengthOf(id),
    gk_reward: chest,
    map: mapOf(city),
    type: (chest ? CHEST : 0) + (openings[id] ? OPENS : 0),
    function: openings[id] ?? 0,
    player_level: entryLevel(id),
    story_id: talkAt(id),
  };
});

export default { table: 'wf_battle', part: 3, rows } satisfies Table;
