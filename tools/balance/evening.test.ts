import { expect, test } from 'vitest';
import { lineUpPower } from '../../server/player/heroes';
import { BareServer } from '../../test/bareServer';
import { spendEvening } from '../../test/evening';

/** By how much a player grows on the evening of that day, who raises the whole team in the end. */
function evening(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const before = lineUpPower(player);
  spendEvening(player, (name, body) => client.request(name, body));
  client.request('TEAM_UP');
  return lineUpPower(player) / before - 1;
}

// Steps of single heroes come in lumps: three evenings tell more than one.
test.each([
  [7, 0.06],
  [14, 0.05],
  [30, 0.04],
])('an evening around day %i is felt', (day, least) => {
  const gains = [day - 1, day, day + 1].map(evening);
  expect(gains.reduce((sum, gain) => sum + gain, 0) / gains.length).toBeGreaterThanOrEqual(least);
});
