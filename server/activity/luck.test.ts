/*
 * Checks by sampling that the paint of an egg tells what it is likely to hold. Prizes from 100
 * boards are counted by paint and kind, then compared as shares.
 */
import { expect, test } from 'vitest';
import { paintOf } from '../../src/activity/hub/rules';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { grantQuietly } from '../core/goods';
import { goods } from '../shop/sales';

test('each painted egg holds more of the goods that its paint shows, and plain eggs hold more great prizes', () => {
  const { client, player } = new BareServer().signIn('day2');
  grantQuietly(player, some({ eggHammer: 9999 }));
  const found = [0, 1, 2].map(() => ({ kinds: [0, 0, 0], all: 0 }));
  for (let k = 0; k < 100; k++) {
    const board: number[] = client.request('WAR_HUODONGWUFIVE');
    for (const [place, prize] of board.entries()) {
      const egg = found[paintOf(place)];
      // Goods without a `tab` count as kind 0.
      egg.kinds[goods.find(prize)!.tab ?? 0]++;
      egg.all++;
    }
  }
  for (const kind of [0, 1, 2]) {
    const shares = found.map(({ kinds, all }) => kinds[kind] / all);
    // Kind and paint share an index, so paint 1 must have the largest share of kind 1.
    expect(Math.max(...shares)).toBe(shares[kind]);
    expect(shares[kind]).toBeGreaterThan(0.4);
  }
});
