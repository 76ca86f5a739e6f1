import { expect, test } from 'vitest';
import type { RequestName } from '../../src/core/net/RmList';
import { Ledger } from '../../test/ledger';
import { goods } from '../shop/sales';

/** Requests that claim something from an event, by the name of the field with the goods. */
const claims: Record<string, RequestName[]> = {
  goodsId: ['ACTIVE_DRAW', 'ACTIVE_DRAWTWO', 'WAR_RBREWARDLQ'],
  shopListId: ['WAR_BTRWLINGQ', 'WAR_BTRWLINGQANY', 'WAR_BTRWLINGQONE', 'WAR_DAVLENREWARD', 'BT_VIPLIBAOLINGQ'],
  id: [
    'WAR_BTKAIFURWLINGQONE',
    'WAR_BTWUXIANONE',
    'WAR_BTWUXIANTWO',
    'WAR_DEMGLULIBAOLQ',
    'WAR_RBCHONGZHONEREWARD',
    'WAR_RBCHONGZHTWOREWARD',
  ],
};
const asked = Object.entries(claims).flatMap(([field, names]) => names.map((name) => ({ name, field })));

/** Claims everything while all events are on. Returns the goods that each request has given. */
function claimAll(ledger: Ledger): number[] {
  return asked.flatMap(({ name, field }) =>
    goods.all.flatMap(({ id, shop_id: shopId }) => {
      const { refused } = ledger.ask(name, { shopId, [field]: id });
      // Code 4 means that the server has failed. It may have given goods before the failure.
      expect([name, id, refused]).not.toEqual([name, id, 4]);
      return refused === undefined ? id : [];
    }),
  );
}

test('without deeds or payments players can claim only the free gifts of the day, and paid goods only once', () => {
  const ledger = new Ledger();
  ledger.player.dungeonId = 1200;
  ledger.ask('CONSOLE_REQUEST', { txt: 'event|all' });
  const [PACK, WELCOME] = [104501, 1100];
  expect(claimAll(ledger)).toEqual([PACK, WELCOME]);
  for (const { id, rmb } of goods.all) if (rmb) ledger.ask('CONSOLE_REQUEST', { txt: `pay|${id}` });
  const claimed = claimAll(ledger);
  expect(claimed.length).toBeGreaterThan(100);
  expect(claimed.filter((id, k) => claimed.indexOf(id) < k)).toEqual([]);
});
