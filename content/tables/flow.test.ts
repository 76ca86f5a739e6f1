import { expect, test } from 'vitest';
import { tables } from '../../server/core/tables';
import { createServer } from '../../server/server';
import * as constants from '../../src/core/constants';

// Everything that the game takes has to come from somewhere, and everything that it gives has to be of use.

const ENTRY = /\[([a-z]\w*)[:,](-?\d+)[:,]\d+\]/g;
const isPrice = /cost|price|consume|activation|succinct|exchange|^work$/;
/** Columns that repeat the values of others. */
const isShown = /^client_|^reward_/;
/** Numbers of tuning values that are rewards. All others are prices. */
const gifts = [154, 173, 204, 225, 296, 310, 311, 312, 319, 320];

const rowsOf = (table: string) => tables[table] as Record<string, any>[];
const attributes = new Set(rowsOf('fighting').map(({ effect }) => effect));

/** Goods that some row gives, and goods that some row takes: "item:105" or "gold". */
const [given, taken] = [new Set<string>(), new Set<string>()];
for (const [table, rows] of Object.entries(tables)) {
  for (const row of rows as Record<string, unknown>[]) {
    for (const [column, value] of Object.entries(row)) {
      if (typeof value !== 'string' || isShown.test(column)) continue;
      const takes = table === 'game_config' ? !gifts.includes(row.id as number) : isPrice.test(column);
      for (const [, coding, id] of value.matchAll(ENTRY)) {
        if (!attributes.has(coding)) (takes ? taken : given).add(Number(id) > 0 ? `${coding}:${id}` : coding);
      }
    }
  }
}

/** Events bring these tokens without a row that says so. */
for (const token of ['hd_shenchong', 'hd_shenqi', 'hd_gold1']) given.add(token);

test('all goods that prices ask for can be earned somewhere', () => {
  expect(taken.size).toBeGreaterThan(100);
  expect([...taken].filter((goods) => !given.has(goods))).toEqual([]);
});

test('the server can store every kind of goods that rows give', () => {
  const { goods } = createServer({ random: () => 0, log: () => {} }).world;
  const codings = new Set([...given].map((name) => name.split(':')[0]));
  expect([...codings].filter((coding) => coding !== 'drop' && !goods.has(coding))).toEqual([]);
});

/** Items that a feature takes without a row that says so. */
const usedByHand: Record<string, number[]> = {
  draws: [105, 106, 107, 804],
  eggs: [108],
  bets: [109],
  names: [110],
  bait: [118],
  'skills of pets that stay': [1102],
  'dice of destiny': [11901, 11902, 11903, 11904, 11905, 11906],
  'food and medicine in the realm': [21006, 21007],
};

test('every item that players can get has a use', () => {
  const byHand = Object.values(usedByHand).flat();
  // Items that open, are forged or can be given to the country are of use, too.
  const useless = rowsOf('item').filter(
    ({ id, reward, e_type, donate }) =>
      given.has(`item:${id}`) && !taken.has(`item:${id}`) && !reward && !e_type && !donate && !byHand.includes(id),
  );
  expect(useless.map(({ id, name }) => [id, name])).toEqual([]);
});

test('tickets that are bought with recruiting points earn back fewer points than they cost', () => {
  const tickets = rowsOf('shop_list').flatMap(({ price, reward }) => {
    const [, cost] = /hero_point:-1:(\d+)/.exec(price ?? '') ?? [];
    const [, count] = /item:10[57]:(\d+)/.exec(reward ?? '') ?? [];
    return cost && count ? [{ cost: Number(cost), gain: 10 * Number(count) }] : [];
  });
  expect(tickets.length).toBeGreaterThan(3);
  expect(tickets.filter(({ cost, gain }) => gain > 0.7 * cost)).toEqual([]);
});

test('tickets and helping items that cost gold can also be earned', () => {
  const gift = [108, 113, 114, 21100, 21200, ...Array.from({ length: 10 }, (_, k) => 12105 + k)];
  expect(gift.filter((id) => !given.has(`item:${id}`))).toEqual([]);
});

test('functions lead only to windows, scenes and pop-ups that exist', () => {
  const places = new Set<unknown>(Object.values(constants));
  const lost = rowsOf('function').filter(({ guide }) => guide && !places.has(guide.split(',')[1]));
  expect(lost.map(({ id, name, guide }) => [id, name, guide])).toEqual([]);
});

test('no two functions are announced at once, as the second one would close the first one’s window', () => {
  const conditions = rowsOf('function').flatMap(({ win_type, condition }) => (win_type ? condition : []));
  expect(conditions).toEqual([...new Set(conditions)]);
});

/** The table whose rows repeat their numbers, as these are places of a ranking. */
const byPlace = 'hd_ranking_reward';

test('no two rows of a table have the same id', () => {
  const doubled = Object.keys(tables).flatMap((table) => {
    const ids = rowsOf(table).flatMap(({ id }) => id ?? []);
    return ids.length > new Set(ids).size && table !== byPlace ? table : [];
  });
  expect(doubled).toEqual([]);
});
