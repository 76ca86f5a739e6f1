import { expect, test } from 'vitest';
import { lineUpPower } from '../../server/player/heroes';
import { Ends } from '../../src/battle/records';
import { BareServer } from '../../test/bareServer';
import { spendEvening } from '../../test/evening';
import { raiseTeam } from '../../test/raiseTeam';

/** By what share a player's power grows on the evening of that day. The player raises the whole team at the end. */
function evening(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const before = lineUpPower(player);
  spendEvening(player, (name, body) => client.request(name, body));
  raiseTeam(player, (name, body) => client.request(name, body));
  return lineUpPower(player) / before - 1;
}

// A single evening can lack a large step. So each case takes the average of three evenings.
test.each([
  [7, 0.06],
  [14, 0.05],
  [30, 0.025],
])('power grows noticeably on an evening around day %i', (day, least) => {
  const gains = [day - 1, day, day + 1].map(evening);
  expect(gains.reduce((sum, gain) => sum + gain, 0) / gains.length).toBeGreaterThanOrEqual(least);
});

/** How many stages a player wins on the evening of that day. */
function stagesOn(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const { dungeonId } = player;
  /** Wins stages until one has held out twice. */
  const goOn = () => {
    for (let defeats = 0; defeats < 2; ) {
      if (client.request('WAR_BOSS', { skipBattle: true }).result !== Ends.won) defeats++;
    }
  };
  goOn();
  spendEvening(player, (name, body) => client.request(name, body));
  raiseTeam(player, (name, body) => client.request(name, body));
  goOn();
  return player.dungeonId - dungeonId;
}

test.each([9, 14, 21, 28, 35, 42])('a player wins several stages on an evening around day %i', (day) => {
  const won = [day - 1, day, day + 1].map(stagesOn);
  expect(won.reduce((sum, count) => sum + count, 0) / won.length, won.join()).toBeGreaterThan(2);
});
