/*
 * Fights campaign bosses on a test server and checks what a defeat tells the player: the power
 * that should win, and the calling whose heroes would have helped most. `lose` brings an account
 * to a defeat; the tests then grow the team, favour a hero or move equipment before they ask
 * again. `watch` instead plays a fight in small steps of time and orders beasts meanwhile. The
 * server remembers the last defeat between requests, so their order within a test matters.
 */
import { expect, test } from 'vitest';
import { type BattleRecord, type EndRecord, Ends, Records } from '../../src/battle/records';
import { callingOf } from '../../src/player/hero/rules';
import type { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { grant } from '../core/goods';
import { Refusal } from '../core/refusal';
import { castersOf } from '../growth/beasts';
import { heroRowOf, lineUp, lineUpPower } from '../player/heroes';
import { wornBy } from '../player/pieces';
import { daringOf } from './lostStage';

const skip = { skipBattle: true };
/** What a beast's strike costs. */
const ENERGY = 50;

/** What a defeat tells about the team. */
interface Lacks {
  /**
   * Compares with the power divided by `daringOf`, not with the bare power. It is 0 if no defeat
   * is remembered.
   */
  enough: number;
  lacking: number;
}

/** Lets an account fight one stage after the other until it loses. */
function lose(account: string) {
  const { client, player } = new BareServer().signIn(account);
  // A victory moves the player on to the next stage, so each try meets new foes. An account that
  // wins all 40 makes the test fail.
  for (let tries = 0; tries < 40; tries++) {
    const end = client.request('WAR_BOSS', skip);
    client.request('WAR_EXIT');
    if (end.result === 1) return { client, player, end: end as typeof end & Lacks };
  }
  throw new Error('never lost');
}

test.each(['day8', 'day14', 'day24', 'day36'])(
  '%s wins a lost stage after reaching the power that the defeat has asked for',
  (account) => {
    const { client, player, end } = lose(account);
    // A line-up that doesn't fit the foes' weakness needs more power.
    const worth = () => lineUpPower(player) / daringOf(player);
    // Without this gap the loop below would not run even once, and the test would show nothing
    // about growing.
    expect(end.enough).toBeGreaterThan(worth());
    // The result of the defeat stays when the player signs in on another device.
    expect(client.signIn(account)).toMatchObject({ enough: end.enough, lacking: end.lacking });
    const stage = player.dungeonId;
    // Ends at the power asked for or after 100 rounds; the check after the loop tells the two
    // apart.
    for (let evenings = 0; worth() < end.enough && evenings < 100; evenings++) {
      grant(player, some({ hero_exp: 400000, copper: 4000000, advancePill: 20, trainingPill: 200, refiningStone: 50 }));
      // Heroes can't have a higher level than the player.
      player.level++;
      client.request('TEAM_UP');
    }
    expect(worth()).toBeGreaterThanOrEqual(end.enough);
    expect(client.request('WAR_BOSS', skip).result).toBe(0);
    expect(player.dungeonId).toBe(stage + 1);
    expect(client.signIn(account)).toMatchObject({ enough: 0, lacking: 0 });
  },
);

/** Watches a fight with automatic strikes, as the client does: it orders a beast when it shows the energy for it. */
function watch(server: BareServer, client: BareClient, beasts: number[]): EndRecord {
  client.request('WAR_BOSS', { skipBattle: false });
  const records: BattleRecord[] = [];
  // The step of time also follows a `continue`, so the fight goes on when nothing is ordered. Only
  // an end record leaves the loop normally.
  for (let orders = 0; ; server.pass(50)) {
    const come = client.take('WarUpdateEvent') as BattleRecord[];
    records.push(...come);
    const last = records.at(-1);
    if (last?.type === Records.end) return last;
    const shown = records.at(-2);
    // An order needs new records, the last but one being a round with enough energy: 50 will do,
    // 49 or a missing value won't. Without the check of `come`, the same round would be answered
    // again at every step.
    if (!come.length || shown?.type !== Records.round || !((shown.mainFury?.[0] ?? 0) >= ENERGY)) continue;
    try {
      client.request('WAR_MAIN_SKILL', { skillId: beasts[orders % beasts.length] });
      // Counts only accepted orders, so a beast that was refused is the next one again.
      orders++;
    } catch (error) {
      // The energy that is shown may be spent already.
      expect(error).toBeInstanceOf(Refusal);
    }
  }
}

test.each([
  ['day6', 2, 1],
  ['day21', 4, 3],
])('%s, who is told to win, also wins when the beasts strike as late as the client orders them', (name, on, seed) => {
  const server = new BareServer([], seed);
  const { client, player } = server.signIn(name);
  player.dungeonId += on;
  expect(client.request('WAR_OUTLOOK').missing).toBe(0);
  const beasts = castersOf(player).flatMap((beast) => beast?.id ?? []);
  expect(watch(server, client, beasts).result).toBe(Ends.won);
});

test('a defeat asks for less power if star stones went to a hero of the kind that was lacking', () => {
  const { client, player, end } = lose('day14');
  const [fitting, other] = [true, false].map(
    (fits) => lineUp(player).find((hero) => (callingOf(heroRowOf(hero).hero_job) === end.lacking) === fits)!,
  );
  const enoughWith = (favourite: number) => {
    grant(player, some({ starStone: 200 }));
    return client.request('TEAM_UP', { favourite }).enough;
  };
  // The other hero has to come first: favouring the fitting one lowers the remembered power and
  // clears the lacking calling.
  expect(enoughWith(other.id)).toBe(end.enough);
  expect(enoughWith(fitting.id)).toBeLessThan(end.enough);
});

test('taking equipment off and putting it on again one by one wins hardly any further stages', () => {
  const { client, player } = lose('day24');
  const lostAt = player.dungeonId;
  const worn = lineUp(player).flatMap(({ id }) => wornBy(player, id));
  // The owners are noted before `belongPid` is set to 0, as they couldn't be found again
  // afterwards.
  const homes = new Map(worn.map((piece) => [piece, piece.belongPid]));
  const isWon = () => {
    const { result } = client.request('WAR_BOSS', skip);
    client.request('WAR_EXIT');
    return result === 0;
  };
  const isWonBySome = () => {
    for (const piece of worn) piece.belongPid = 0;
    // Stops at the first victory with the remaining pieces still off; the next call takes
    // everything off again. If no piece brings a victory, the loop below ends.
    return worn.some((piece) => {
      piece.belongPid = homes.get(piece)!;
      return isWon();
    });
  };
  // Sometimes a weaker team wins with the same luck.
  while (player.dungeonId < lostAt + 10 && isWonBySome());
  expect(player.dungeonId).toBeLessThan(lostAt + 10);
});

test('a fight that the player leaves does not tell what the team lacks', () => {
  const { client, player } = new BareServer().signIn('day14');
  client.request('WAR_BOSS', { skipBattle: false });
  client.request('WAR_EXIT');
  expect(client.signIn('day14')).toMatchObject({ enough: 0, lacking: 0 });
  expect(player.passCnt).toBe(1);
});

test.each([
  ['other formation', 2, 1],
  ['formation that was asked for', 1, 2],
])('changing to the %s during a fight does not change the power that the defeat asks for', (_, before, after) => {
  // Called without formations, it keeps the first one throughout and gives the number to compare
  // with. Each call has its own server, so no earlier defeat counts.
  const enoughWith = (...formations: number[]) => {
    const { client, player } = new BareServer().signIn('day24');
    // The foes of this stage are weak against the second formation.
    player.dungeonId = 810;
    client.request('FORMATION_USETACTICALVO', { formationId: before });
    client.request('WAR_BOSS', { skipBattle: false });
    for (const formationId of formations) client.request('FORMATION_USETACTICALVO', { formationId });
    client.request('WAR_PASS');
    return client.last('WarEndEvent').enough;
  };
  expect(enoughWith(after)).toBe(enoughWith());
});
