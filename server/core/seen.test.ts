import { expect, test } from 'vitest';
import { Shops } from '../../src/config/shops';
import type { RequestName } from '../../src/core/net/RmList';
import { HOUR } from '../../src/engine/units';
import { Ledger } from '../../test/ledger';
import { Codes } from './refusal';

type Asked = [request: RequestName, body: object];

test.each<[string, number, Asked, Asked]>([
  ['guests of the tavern', 8, ['RECRUIT_HERO_INFO', {}], ['RECRUIT_REFRESH', {}]],
  ['the pedlar’s goods', 12, ['WAR_SHOP', { shopId: Shops.pedlar }], ['WAR_SHOPUPDATE', { shopId: Shops.pedlar }]],
  ['beasts of a hunting ground', 2, ['WAR_YEWAISHLCHAX', { type: 1 }], ['WAR_YEWAIREWARDSHUAX', { type: 1 }]],
  ['a day and its prices', 24, ['WAR_TIME', {}], ['WAR_VIPBUYNUM', { type: 10, num: 1 }]],
])('no player pays for other %s before the ones that have just come are on the screen', (_, hours, look, pay) => {
  const ledger = new Ledger();
  Object.assign(ledger.player, { dungeonId: 800, level: 100, vip: 5 });
  ledger.give('[gold:-1:100000]');
  ledger.ask(...look);
  // The first ones may be free.
  while (!ledger.ask(...pay).gold);
  ledger.now += hours * HOUR;
  expect(ledger.ask(...pay)).toEqual({ refused: Codes.changed });
  ledger.ask(...look);
  const { refused } = ledger.ask(...pay);
  expect(refused).toBeUndefined();
});
