/*
 * Plays one sequence for several features: look, pay, let the clock pass a change, pay again and
 * be refused, look again and pay. It shows that a feature both notes the turn when it is looked at
 * and requires it when it is paid for.
 */
import { expect, test } from 'vitest';
import { Shops } from '../../src/config/shops';
import type { RequestName } from '../../src/core/net/RmList';
import { HOUR } from '../../src/engine/units';
import { Ledger } from '../../test/ledger';
import { Codes } from './refusal';

type Asked = [request: RequestName, body: object];

// The number is the hours that pass, which must be enough for the turn to change.
test.each<[string, number, Asked, Asked]>([
  ['guests of the tavern', 8, ['RECRUIT_HERO_INFO', {}], ['RECRUIT_REFRESH', {}]],
  ['goods of the pedlar', 12, ['WAR_SHOP', { shopId: Shops.pedlar }], ['WAR_SHOPUPDATE', { shopId: Shops.pedlar }]],
  ['beasts of a hunting ground', 2, ['WAR_YEWAISHLCHAX', { type: 1 }], ['WAR_YEWAIREWARDSHUAX', { type: 1 }]],
  ['prices of the day', 24, ['WAR_TIME', {}], ['WAR_VIPBUYNUM', { type: 10, num: 1 }]],
])('paying for other %s is refused until the player has seen the latest ones', (_, hours, look, pay) => {
  const ledger = new Ledger();
  Object.assign(ledger.player, { dungeonId: 800, level: 100, vip: 5 });
  ledger.give('[gold:-1:100000]');
  ledger.ask(...look);
  // Some goods and attempts are free at first, so pay until one costs gold.
  while (!ledger.ask(...pay).gold);
  // A payment in gold has just succeeded, so only the moved clock can explain the refusal that
  // follows.
  ledger.now += hours * HOUR;
  expect(ledger.ask(...pay)).toEqual({ refused: Codes.changed });
  ledger.ask(...look);
  // What a payment returns differs by feature, so only the absence of a refusal is compared.
  const { refused } = ledger.ask(...pay);
  expect(refused).toBeUndefined();
});
