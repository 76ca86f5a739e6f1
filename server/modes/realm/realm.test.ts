/*
 * Plays the realm through a signed-in client on a bare test server and checks the answers. The
 * first test reads only the content tables; the others build a player with `traveller`, begin a
 * stage, then walk and act where the walk ended. Beginning a stage has to come first, as it fills
 * the map and the squad. Time passes only when a test advances the server's clock, which is how
 * fights end and the realm changes.
 */
import { expect, test } from 'vitest';
import { levelFor, strengthOf } from '../../../content/tables/campaign';
import { metAt } from '../../../content/tables/realmFoes';
import { isWhole, type RealmMap, realmMaps } from '../../../content/tables/realmWays';
import { CITY, EXIT, GENERAL, NOTHING } from '../../../content/tables/secret_type';
import { Ends, Records } from '../../../src/battle/records';
import { DAY } from '../../../src/engine/units';
import { BareServer } from '../../../test/bareServer';
import { Codes, Refusal } from '../../core/refusal';
import { seeded } from '../../core/seeded';
import { levelAt, lineUpFor, teamAt } from '../../people/lineUps';
import { addHero, heroes, lineUp } from '../../player/heroes';
import { linksOf, points } from './journey';

/** The campaign stage that opens the realm. */
const OPENS = 97;

/**
 * Answer to a walk: the point to act at, the kind of that point, and the ids passed, beginning
 * with the point where the figure stood.
 */
interface Walk {
  tarId: number;
  obstacle: number;
  path: number[];
}

/** A player at that campaign stage, with a share of the power that it needs. */
function traveller(stage: number, share = 1) {
  const server = new BareServer();
  const player = server.world.zones[0].createRole('bob', stage);
  player.dungeonId = stage;
  player.level = Math.max(levelAt(stage), levelFor(stage));
  for (const hero of lineUp(player)) hero.teamPos = 0;
  // The player's first hero stands in for the first of the team, so only the rest are added.
  const [lead] = heroes(player).values();
  const others = teamAt(stage, 7, 0)
    .slice(1)
    .map((heroId) => addHero(player, heroId));
  lineUpFor(player, [lead, ...others], strengthOf(stage) * share);
  const { client } = server.signIn('bob');
  const grant = (goods: string) => client.request('CONSOLE_REQUEST', { txt: `addItem|${goods}` });
  for (const item of [21001, 21002, 21003, 21004, 21005, 21006, 21007]) grant(`[item:${item}:200]`);
  /** Fights at a point. Returns whether the player has won. */
  const fight = (endPoint: number): boolean => {
    client.request('WAR_MIJINGSHIJIANCHF', { endPoint });
    let end: { result: number } | undefined;
    // The end arrives among the pushed battle events, so the clock moves on in steps until it is
    // there.
    while (!end) {
      server.pass(5000);
      end = client.take('WarUpdateEvent').find(({ type }) => type === Records.end);
    }
    client.request('WAR_EXIT');
    return end.result === Ends.won;
  };
  const map = () =>
    client.request('WAR_MIJINGCHAX') as { point: number; idMap: { isNext: boolean; bossInfoMap: Record<number, any> } };
  return { server, player, client, fight, map };
}

test('all parts of the realm can be reached without passing a general or a city', () => {
  for (let stage = 1; stage <= 10; stage++) {
    const its = points.all.filter((point) => point.stage === stage);
    const closed = its
      .filter(({ point_coding }) => [GENERAL, CITY].includes(point_coding))
      .map(({ point_id }) => point_id);
    expect(closed).toHaveLength(8);
    // Stages use the maps in turn, so stage 1 takes index 0 and the stage after the last map
    // starts again there.
    expect(isWhole(realmMaps[(stage - 1) % realmMaps.length] as RealmMap, new Set(closed))).toBe(true);
  }
});

test.each([1, 2, 3, 4, 5, 6, 7, 8, 9, 10])(
  'stage %i of the realm can be crossed with the power that it asks for',
  (stage) => {
    const { client, fight, map } = traveller(Math.max(OPENS, metAt(stage)));
    client.request('WAR_MIJINGZHANGJ', { stage });
    // Ids run on by 60 per stage, so the exit of stage 3 is 180.
    const exit = stage * 60;
    let reached = 0;
    // A walk can stop short of the exit, so each round beats what is there and walks on. If 20
    // rounds aren't enough, `isNext` stays false and the test fails.
    for (let fights = 0; reached !== exit && fights < 20; fights++) {
      reached = (client.request('WAR_MIJINGYDONG', { endPoint: exit }) as Walk).tarId;
      expect(fight(reached)).toBe(true);
    }
    expect(map().idMap.isNext).toBe(true);
  },
);

test('a hundred random routes through the realm never get stuck', () => {
  const { client, fight, map, server } = traveller(801);
  const chance = seeded(5);
  const one = <T>(all: T[]): T => all[Math.floor(chance() * all.length)];
  let done = 0;
  for (let route = 0; route < 100; route++) {
    // The realm changes every second midnight.
    if (route % 40 === 0) {
      // Two days always move the period on by one: from day 1 to 3, `Math.ceil(day / 2)` goes from
      // 1 to 2. The stage is then 0 again, and only then may another be chosen.
      server.pass(2 * DAY);
      expect(client.request('WAR_MIJINGZHJIECHAX').stage).toBe(0);
      client.request('WAR_MIJINGZHANGJ', { stage: 1 + Math.floor(chance() * 7) });
    }
    const { point, idMap } = map();
    const goals = Object.keys(idMap.bossInfoMap).map(Number);
    const { tarId, obstacle, path }: Walk = client.request('WAR_MIJINGYDONG', {
      endPoint: one(goals.filter((id) => id !== point)),
    });
    expect(path[0]).toBe(point);
    // `slice(1)` shifts the index, so `path[k]` is the point before `id`. For 5, 8, 9 the first
    // round looks for 8 among the links of 5.
    for (const [k, id] of path.slice(1).entries()) expect(linksOf(path[k])).toContain(id);
    // The figure stands either on the target or right beside it.
    expect([path.at(-1), ...linksOf(path.at(-1)!)]).toContain(tarId);
    const { raIds } = idMap.bossInfoMap[tarId];
    if (obstacle === GENERAL) {
      const { herInfoMap } = client.request('WAR_ONE_HEROSCHAX');
      if (!Object.values<any>(herInfoMap).some(({ pos }) => pos)) {
        // Generals are fought by the lone hero, who leaves the post on falling. The healthiest
        // hero takes over, since a fallen one would be refused.
        const [hero] = Object.entries<any>(herInfoMap).sort(([, a], [, b]) => b.hp - a.hp)[0];
        client.request('WAR_ONE_HEROSCHUAN', { hero, pos: 0 });
      }
    }
    // A beaten exit refuses another fight, so it counts only while the way is closed.
    if ([GENERAL, CITY, 7].includes(obstacle) || (obstacle === EXIT && !idMap.isNext)) expect(fight(tarId)).toBe(true);
    else if (obstacle === 16) {
      const blessing = { endPoint: tarId, id: one(raIds) as number };
      client.request('WAR_MIJINGQIANGHXZ', blessing);
      expect(() => client.request('WAR_MIJINGQIANGHXZ', blessing)).toThrow(new Refusal(Codes.missing));
    } else if (obstacle < 11) client.request('WAR_MIJINGSHIJIANCHF', { endPoint: tarId });
    else continue;
    done++;
    // Finished points turn into `NOTHING`, but the exit keeps its kind and only opens the way.
    if (obstacle !== EXIT) expect(map().idMap.bossInfoMap[tarId].typeId).toBe(NOTHING);
  }
  // Routes that end with nothing to do are skipped, so this makes sure that enough of them were
  // played.
  expect(done).toBeGreaterThan(50);
});

test('heroes who leave the squad during a fight still keep their wounds from it', () => {
  const { client, server } = traveller(Math.max(OPENS, metAt(1)), 0.9);
  client.request('WAR_MIJINGZHANGJ', { stage: 1 });
  const { tarId } = client.request('WAR_MIJINGYDONG', { endPoint: 60 }) as Walk;
  const squad = () => Object.entries<any>(client.request('WAR_HEROSCHAX').herInfoMap).filter(([, { pos }]) => pos > 0);
  const heroes = squad().map(([hero]) => hero);
  client.request('WAR_MIJINGSHIJIANCHF', { endPoint: tarId });
  // The fight noted its fighters when it began, so their health is still recorded after they have
  // left the squad.
  for (const hero of heroes) client.request('WAR_HEROSEND', { hero });
  server.pass(120_000);
  client.request('WAR_EXIT');
  const { herInfoMap } = client.request('WAR_HEROSCHAX');
  expect(heroes.some((hero) => herInfoMap[hero].hp < herInfoMap[hero].maxHp)).toBe(true);
});
