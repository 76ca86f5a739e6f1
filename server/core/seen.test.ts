import { expect, test } from 'vitest';
import { Shops } from '../../src/config/shops';
import { HOUR } from '../../src/engine/units';
import { Ledger } from '../../test/ledger';

type Asked = [id: number, body: object];

test.each<[string, number, Asked, Asked]>([
  ['guests of the tavern', 8, [3101, {}], [3105, {}]],
  ['the pedlar’s goods', 12, [2300, { shopId: Shops.pedlar }], [2302, { shopId: Shops.pedlar }]],
  ['beasts of a hunting ground', 2, [5906, { type: 1 }], [5910, { type: 1 }]],
  ['a day and its prices', 24, [2250, {}], [2601, { type: 10, num: 1 }]],
])('no player pays for other %s before the ones that have just come are on the screen', (_, hours, look, pay) => {
  const ledger = new Ledger();
  Object.assign(ledger.player, { dungeonId: 800, level: 100, vip: 5 });
  ledger.give('[gold:-1:100000]');
  ledger.ask(...look);
  // Some are free at first.
  while (!ledger.ask(...pay).gold);
  ledger.now += hours * HOUR;
  expect(ledger.ask(...pay)).toEqual({ refused: 7 });
  ledger.ask(...look);
  const { refused } = ledger.ask(...pay);
  expect(refused).toBeUndefined();
});
