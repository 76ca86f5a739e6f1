import { afterAll, beforeAll, expect, test } from 'vitest';
import { tables } from '../../server/core/tables';
import { lineUpPower } from '../../server/player/heroes';
import { Ends } from '../../src/battle/records';
import { BareServer } from '../../test/bareServer';
import { spendEvening } from '../../test/evening';

/** By what share a player's power grows on the evening of that day. The player raises the whole team at the end. */
function evening(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const before = lineUpPower(player);
  spendEvening(player, (name, body) => client.request(name, body));
  client.request('TEAM_UP');
  return lineUpPower(player) / before - 1;
}

// A single evening can lack a large step. So each case takes the average of three evenings.
test.each([
  [7, 0.06],
  [14, 0.05],
  [30, 0.04],
])('power grows noticeably on an evening around day %i', (day, least) => {
  const gains = [day - 1, day, day + 1].map(evening);
  expect(gains.reduce((sum, gain) => sum + gain, 0) / gains.length).toBeGreaterThanOrEqual(least);
});

// All line-ups fit the foes' weakness here, so only power counts. Other tests need the usual table, so it is put back.
const { wf_battle: road } = tables;
beforeAll(() => {
  tables.wf_battle = road.map((stage) => ({ ...stage, weakness: '' }));
});
afterAll(() => {
  tables.wf_battle = road;
});

/** How many stages a player wins on the evening of that day. */
function stagesOn(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const { dungeonId } = player;
  const goOn = () => {
    while (client.request('WAR_BOSS', { skipBattle: true }).result === Ends.won);
  };
  goOn();
  spendEvening(player, (name, body) => client.request(name, body));
  client.request('TEAM_UP');
  goOn();
  return player.dungeonId - dungeonId;
}

test.each([9, 14, 21, 28, 35, 42])('a player wins several stages on an evening around day %i', (day) => {
  const won = [day - 1, day, day + 1].map(stagesOn);
  expect(won.reduce((sum, count) => sum + count, 0) / won.length, won.join()).toBeGreaterThan(2);
});
