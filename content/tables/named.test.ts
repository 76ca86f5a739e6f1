/*
 * Checks that the numbers in the code's objects of constants occur in the server's tables. The
 * check goes one way: a row that no constant names passes.
 */
import { expect, test } from 'vitest';
import { tables } from '../../server/core/tables';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Functions } from '../../src/config/functions';
import { Halls } from '../../src/config/halls';
import { Periods } from '../../src/config/periods';

const valuesOf = (table: string, column: string): unknown[] =>
  tables[table].map((row) => (row as Record<string, unknown>)[column]);

test.each<[string, object, unknown[]]>([
  ['functions', Functions, valuesOf('function', 'id')],
  ['attempts', Attempts, valuesOf('vip_permission', 'id')],
  ['bonus periods', Periods, valuesOf('hd_play', 'type')],
  ['boards', Boards, valuesOf('hd_ranking_reward', 'ranking_id')],
  // Some halls only have a shop.
  ['halls', Halls, [...valuesOf('shop_hall', 'id'), ...valuesOf('shop_list', 'shop_id')]],
])('the tables have every number that code has a name for: %s', (_, names, known) => {
  // A name can hold one number or an array, and `[ids].flat()` treats both alike. Names with an
  // unknown number stay in the list, so a failure shows them.
  expect(Object.entries(names).filter(([, ids]) => ![ids].flat().every((id) => known.includes(id)))).toEqual([]);
});
