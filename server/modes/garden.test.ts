/*
 * Plays the garden through requests to a test server, as owner, as thief and next to neighbours.
 * Each test signs in on a fresh server and mostly compares stocks before and after a request.
 * Steps within a test build on each other: later numbers rest on the beds, gold and thefts that
 * earlier requests left behind.
 */
import { expect, test } from 'vitest';
import { Functions } from '../../src/config/functions';
import { HOUR, MINUTE } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { accountOf } from '../people/neighbours';

const ALL = [0, 1, 2, 3];
/**
 * Bed k yields the item HERB + k, so the harvest of each bed can be counted by itself.
 */
const [HERB, NEWS] = [201, 7];

/** A player with a garden of level 5. Each bed has 25 herbs. A thief takes 5, and 10 always stay. */
function start() {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const garden = (pid = player.pid) => client.request('WAR_YAOYUAN', { pid });
  const herbs = () => ALL.map((k) => held(player, 'item', HERB + k));
  return { server, client, player, garden, herbs };
}

test('ripe beds can be harvested and grow again, and gold ripens them and raises the garden’s level', () => {
  const { server, client, player, garden, herbs } = start();
  const [before, { lv, exp }] = [herbs(), garden()];
  client.request('WAR_YAOYUANPICK', { pickList: [0, 2] });
  expect(herbs().map((count, k) => count - before[k])).toEqual([25, 0, 25, 0]);
  expect(garden()).toMatchObject({ lv, exp: exp + 2, outputList: [0, 25, 0, 25] });
  // Bed 1 is ripe, but bed 2 was just picked. One growing bed refuses the whole request before
  // anything changes.
  expect(() => client.request('WAR_YAOYUANPICK', { pickList: [1, 2] })).toThrow(
    new Refusal(100196 /* 灵草还没有成熟 */),
  );
  expect(client.request('WAR_VIPNUM', { types: [9] })).toMatchObject([{ useNum: 2 - 20 }]);

  const gold = held(player, 'gold');
  server.pass(10 * MINUTE);
  client.request('WAR_YAOYUANHF', { pickList: ALL });
  // Beds 1 and 3 are ripe already and cost nothing. The other two cost 50 gold each.
  expect(gold - held(player, 'gold')).toEqual(2 * 50);
  expect(garden().outputList).toEqual([25, 25, 25, 25]);
  client.request('WAR_YAOYUANLV');
  // The level needs 300 points and the harvest gave 2, so 298 are bought at 2 gold each. The 100
  // were spent on ripening.
  expect(gold - 100 - held(player, 'gold')).toEqual((300 - 2) * 2);
  expect(garden().lv).toBe(6);
  // Each request buys just what one level still lacks, so the loop ends at level 10.
  while (garden().lv < 10) client.request('WAR_YAOYUANLV');
  expect(() => client.request('WAR_YAOYUANLV')).toThrow(new Refusal(Codes.gardenHighest));
});

test('thieves always leave some herbs in a bed, however many come, and the owner is told', () => {
  const { server, client, player, garden } = start();
  const thieves = ['veteran2', 'veteran3', 'veteran4', 'veteran5'].map((openid) => server.signIn(openid));
  const steal = ({ client }: (typeof thieves)[number]) =>
    client.request('WAR_YAOYUANHPICK', { pid: player.pid, pickList: [1] });
  client.take();
  const before = thieves.map(({ player }) => held(player, 'item', HERB + 1));
  for (const thief of thieves.slice(0, 3)) steal(thief);
  // Three thefts take the bed from 25 to 20, 15 and 10. At 10, nothing may be taken.
  expect(() => steal(thieves[3])).toThrow(new Refusal(Codes.gardenBare));
  expect(thieves.map(({ player }, k) => held(player, 'item', HERB + 1) - before[k])).toEqual([5, 5, 5, 0]);
  expect(garden().outputList).toEqual([25, 10, 25, 25]);
  expect(client.take('HongDianEvent')).toEqual([[NEWS], [NEWS], [NEWS]]);
  const { selfLog } = client.request('RECORD_INFO', { logType: Functions.garden });
  expect(selfLog[2]).toMatchObject({
    params: `${thieves[0].player.name}#${some({ redHerb: 5 })}#${thieves[0].player.pid}`,
  });
  // Players can't steal from their own garden. They can save up to ten thefts.
  expect(() => client.request('WAR_YAOYUANHPICK', { pid: player.pid, pickList: [0] })).toThrow(
    new Refusal(Codes.missing),
  );
  const [{ client: greedy }] = thieves;
  // A single bed with no herbs to spare would refuse the whole theft, so these gardens need more
  // than 10 in every bed.
  const others = greedy
    .request('WAR_YAOYUANGARDEN')
    .filter(({ outputList }: any) => outputList.every((n: number) => n > 10));
  for (const { pid } of others.slice(0, 2)) greedy.request('WAR_YAOYUANHPICK', { pid, pickList: ALL });
  // One theft from the first garden and four from each of two others make nine. The one that is
  // left can't cover four beds.
  expect(() => greedy.request('WAR_YAOYUANHPICK', { pid: others[2].pid, pickList: ALL })).toThrow(
    new Refusal(Codes.noThefts),
  );
});

test('neighbours have gardens, too, and steal from ripe beds that are left alone', () => {
  const { server, client, player, garden } = start();
  const list = client.request('WAR_YAOYUANGARDEN');
  expect(list).toHaveLength(8);
  for (const { pid, lv } of list) expect(garden(pid)).toMatchObject({ id: pid, lv });
  server.pass(5 * HOUR);
  const back = server.signIn('veteran1').client;
  const { outputList } = back.request('WAR_YAOYUAN', { pid: player.pid });
  // Neighbours come after 1.5, 3 and 4.5 hours and take 5 herbs each, which leaves 85 of 100.
  expect(outputList.reduce((sum: number, count: number) => sum + count)).toBeLessThan(4 * 25);
  const [{ params }] = back.request('RECORD_INFO', { logType: Functions.garden }).selfLog;
  const thief = accountOf(server.world, Number(params.split('#').at(-1)))!;
  expect(thief.name).toBe(params.split('#')[0]);
});
