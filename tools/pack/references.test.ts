/*
 * Runs `checkReferences` on small made-up tables, and `checkList` on the real ones with a table
 * added or taken away.
 */
import { expect, test } from 'vitest';
import { readTables } from '../../content/data/tables';
import { checkList, checkReferences } from './references';

const table = (name: string, ...rows: Record<string, string | number>[]) => ({
  file: `${name}.ts`,
  table: name,
  part: 1 as const,
  rows,
});

test('checkReferences finds rows that name a missing row, and lists that can’t be read', () => {
  // `skill_hero: 7` is no fault, as no `skill_list` is given, and `cast_id: 0` names no row.
  // `[br]` begins a text, not a list.
  const found = checkReferences([
    table('monster_model', { id: 1, skill_hero: 7 }),
    table('monster_list', { id: 11, model_id: 1 }, { id: 12, model_id: 2 }),
    table('monster_group', { id: 1, group_config: '[1,11];[5,12]' }, { id: 2, group_config: '[1,11];[5,13]' }),
    table('equip', { id: 5, cast_id: 0 }),
    table('equip_suit', { type: 1, suit_equip: '5;6' }),
    table('wf_battle', { id: 1, monster_id: 3, name: '[br]', gk_reward: '[gold:-1:5];[gold:-1]' }),
    table('drop_list', { random_reward: '[item:1:1],30;[item:2:1],70', base_reward: '[item:1:1];' }),
  ]);
  // In `[5,13]` only the last number is looked up as a monster. The closing ";" of `base_reward`
  // leaves an empty entry, which doesn't read.
  expect(found).toEqual([
    'monster_list.ts: no monster_model.id 2 (monster_list, row 2, model_id)',
    'monster_group.ts: no monster_list 13 (monster_group, row 2, group_config)',
    'equip_suit.ts: no equip.id 6 (equip_suit, row 1, suit_equip)',
    'wf_battle.ts: no monster_group.id 3 (wf_battle, row 1, monster_id)',
    'drop_list.ts: does not read: "" (drop_list, row 1, base_reward)',
  ]);
});

test('checkList finds new columns that nobody has explained, and explained columns that no table has', async () => {
  const tables = await readTables();
  // Exactly one message also means that the real tables have no other unexplained column.
  expect(checkList([...tables, table('pet_friends', { id: 1, friend_id: 2 })])).toEqual([
    'tools/pack/references.ts: say which rows pet_friends.friend_id leads to, or that its numbers are its own',
  ]);
  // This holds while no other table has a `shop_list_id`, and while each other listed column is
  // still found without these two.
  expect(checkList(tables.filter(({ table }) => table !== 'guaguale' && table !== 'shop_platform'))).toEqual([
    'tools/pack/references.ts: no table has the column shop_list_id',
  ]);
});
