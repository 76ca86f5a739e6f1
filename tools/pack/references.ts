import type { From, Table } from '../../content/data/tables';

/**
 * Columns with the number of a row in another table, or with several such numbers joined by ";". A name without a dot
 * means that column in all tables. `checkList` finds entries that are missing here or no longer needed.
 */
const leadsTo: Record<string, string> = {
  monster_group: 'monster_group.id',
  monster1_group: 'monster_group.id',
  monster2_group: 'monster_group.id',
  model_id: 'monster_model.id',
  monster_model: 'monster_model.id',
  monster_modle: 'monster_model.id',
  story_id: 'client_story.story_id',
  suit_id: 'equip_suit.type',
  levelup_id: 'hero_evolve.id',
  skill_hero: 'skill_list.id',
  suit_equip: 'equip.id',
  function: 'function.id',
  function_id: 'function.id',
  lock: 'function.id',
  drop_id: 'drop_list.id',
  shop_list_id: 'shop_list.id',
  task_type_id: 'task_type.id',
  area_id: 'city_area.id',
  center_city: 'city_main.id',
  point_link: 'secret_point.id',
  point_type: 'secret_type.id',
  'hero_list.skill': 'skill_list.id',
  'hero_list.awaken': 'item.id',
  'monster_model.skill': 'skill_list.id',
  'skill_list.buff': 'buff_list.id',
  'lord_skill_level.skill_id': 'lord_skill.id',
  'saintbeast_skill_level.skill_id': 'saintbeast_skill.skill_id',
  'treasure.skill_type': 'treasure_skill.type',
  'equip.cast_id': 'equip.id',
  'wf_battle.monster_id': 'monster_group.id',
  'wf_destiny.shop_id': 'shop_list.shop_id',
  'wf_destiny.pic': 'monster_model.id',
  'wf_shoulie.pic': 'monster_model.id',
  'forest_main.pet': 'pet_main.id',
  'forest_main.box_reward': 'task_box.id',
  ...each('secret_main', 'drop_list.id', [
    'box_reward',
    'cardbox_reward',
    'wj_reward',
    'city_reward',
    'hole_reward',
    'village_reward',
    'monster_reward',
    'boss_reward',
    'summon_reward1',
    'summon_reward2',
  ]),
  ...each('secret_main', 'monster_group.id', [
    'wj_monster',
    'city_monster',
    'monster_monster',
    'boss_monster',
    'summon_monster',
  ]),
  // Where players get something: numbers of functions, some with a tab.
  'goods.guide': 'function.id',
  'item.guide': 'function.id',
  'item_chip.guide': 'function.id',
  'equip.guide': 'function.id',
  'pet_main.guide': 'function.id',
  'hd_play.guide': 'function.id',
  'hd_luckbox.shop_id': 'shop_hall.id',
  'wf_arms.getform': 'function.id',
};

/** Columns that end in "_id" and hold numbers that no other table has. */
const ownNumbers = new Set([
  'saintbeast_skill.beast_id',
  'secret_point.point_id',
  'shop_list.shop_id',
  'shop_list.label_id',
  'wf_battle.city_id',
  'hd_ranking_reward.ranking_id',
  'wf_shoulie.map_id',
]);

function each(table: string, target: string, columns: string[]): Record<string, string> {
  return Object.fromEntries(columns.map((column) => [`${table}.${column}`, target]));
}

/**
 * A reward, a price, an attribute or a place in a line-up. It has two or three fields in brackets, and sometimes a
 * weight.
 */
const ENTRY = /^\[\w+([:,]-?[\d.]+){1,2}\](,\d+)?$/;

/** Finds numbers of rows that don't exist, and lists that can't be read. Tables that don't exist yet aren't checked. */
export function checkReferences(tables: From<Table>[]): string[] {
  const known = new Map<string, Set<string>>();
  for (const { table, rows } of tables) {
    for (const row of rows) {
      for (const [column, cell] of Object.entries(row)) {
        const name = `${table}.${column}`;
        known.set(name, (known.get(name) ?? new Set()).add(String(cell)));
      }
    }
  }
  const lacks = (target: string, id: string) => id !== '0' && id !== '' && known.get(target)?.has(id) === false;

  const faultOf = (table: string, column: string, cell: string): string | undefined => {
    const isList = cell.startsWith('[') && !cell.startsWith('[br]');
    const broken = isList && cell.split(';').find((entry) => !ENTRY.test(entry));
    if (broken !== undefined && broken !== false) return `does not read: "${broken}"`;
    if (column === 'group_config') {
      const monster = [...cell.matchAll(/[:,](\d+)\]/g)].find(([, id]) => lacks('monster_list.id', id));
      return monster && `no monster_list ${monster[1]}`;
    }
    const target = leadsTo[`${table}.${column}`] ?? leadsTo[column];
    const id = target && cell.split(';').find((id) => lacks(target, id.split(',', 1)[0]));
    return id ? `no ${target} ${id}` : undefined;
  };

  return tables.flatMap(({ file, table, rows }) =>
    rows.flatMap((row, k) =>
      Object.entries(row).flatMap(([column, cell]) => {
        const fault = cell !== undefined && faultOf(table, column, String(cell));
        return fault ? [`${file}: ${fault} (${table}, row ${k + 1}, ${column})`] : [];
      }),
    ),
  );
}

/** Finds columns that are missing in the lists above, and listed ones that no table has. */
export function checkList(tables: From<Table>[]): string[] {
  const columns = new Set(
    tables.flatMap(({ table, rows }) => rows.flatMap((row) => Object.keys(row).map((column) => `${table}.${column}`))),
  );
  const nameOf = (column: string): string => column.slice(column.indexOf('.') + 1);
  const names = new Set([...columns].map(nameOf));
  const targets = new Set(Object.values(leadsTo));
  const isListed = (column: string) =>
    column in leadsTo || nameOf(column) in leadsTo || targets.has(column) || ownNumbers.has(column);
  return [
    ...[...columns]
      .filter((column) => column.endsWith('_id') && !isListed(column))
      .map((column) => `tools/pack/references.ts: say which rows ${column} leads to, or that its numbers are its own`),
    ...[...Object.keys(leadsTo), ...targets, ...ownNumbers]
      .filter((listed) => !columns.has(listed) && !names.has(listed))
      .map((listed) => `tools/pack/references.ts: no table has the column ${listed}`),
  ];
}
