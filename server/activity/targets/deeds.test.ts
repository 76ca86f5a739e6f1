/*
 * Checks that the server counts each deed that the task tables ask for, once a player does it. The
 * tables give the deeds, `doings` gives the requests for each one, and one test case per deed runs
 * them on a server of its own, where a listener notes the names of the deeds counted. A second
 * test reads only tables, and compares the order of guide tasks with the stages at which their
 * functions open.
 */
import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../../content/tables/deeds';
import { Halls } from '../../../src/config/halls';
import { Shops } from '../../../src/config/shops';
import type { BareClient } from '../../../test/bareClient';
import { BareServer } from '../../../test/bareServer';
import { openingStage } from '../../core/gates';
import { grantQuietly } from '../../core/goods';
import type { Player } from '../../core/player';
import { rows } from '../../core/tables';
import { lineUp } from '../../player/heroes';
import { equipment } from '../../player/pieces';
import { eventsFeature } from '../events';
import type { Task } from './tally';

const of = <R extends object>(table: string) => rows<R>(table).all;
/**
 * Turns `deeds` around, so that the number in a task's `target` leads to the name of its deed.
 */
const names = Object.fromEntries(Object.entries(deeds).map(([name, number]) => [number, name as Deed]));

/** All kinds of deeds that tasks ask for. */
const asked = new Set(
  [
    ...['task_daily', 'task_achieve', 'guide_task'].flatMap((table) => of<Task>(table).map(({ target }) => target)),
    ...of<{ key: number }>('task_type').map(({ key }) => key),
    ...of<{ target_type: number }>('hd_task').flatMap(({ target_type }) => target_type || []),
  ].map((number) => names[number]),
);

/**
 * What a doing works with: `server` brings in other accounts, and `player` is the state behind
 * `client`, for reading ids.
 */
interface Scene {
  server: BareServer;
  client: BareClient;
  player: Player;
  /** Watches a fight to its end, and leaves it. */
  watch(): void;
}

/** How players do each deed: the requests that it takes. */
const doings: { [deed in Deed]: (scene: Scene) => void } = {
  // The first sign-in is cleared from the notes, so another account has to log in. That is enough,
  // as the listener ignores who did the deed.
  login: ({ server }) => void server.signIn('bob'),
  quickIdle: ({ client }) => client.request('GUAJI_RWKSLQ'),
  recruit: ({ client }) => client.request('RECRUIT_RECRUIT', { type: 1, ten: false }),
  strengthen({ client, player }) {
    const piece = [...equipment(player).values()].find(({ enhanceLv }) => !enhanceLv)!;
    client.request('EQUIP_UP', { equiptPid: piece.id });
  },
  levelHero: ({ client, player }) => client.request('ROLE_UP', { id: lineUp(player).at(-1)!.id, type: 0 }),
  arena({ client, watch }) {
    client.request('ARENA_CHALLEGE', { pid: client.request('ARENA_INFO').gladiators[0].pid });
    watch();
  },
  dungeon({ client, watch }) {
    client.request('COPY_CHALLEGE', { id: client.request('COPY_INFO')[0].id });
    watch();
  },
  boss: ({ client }) => client.request('WAR_SINGLEMOPBOSS', { bossId: 1 }),
  tower: ({ client }) =>
    client.request('WAR_STAGESTART', { level: client.request('WAR_STAGETOWER').level + 1, skipBattle: true }),
  boat({ client }) {
    client.request('BOAT_INFO');
    client.request('BOAT_START', { boatId: 13 });
  },
  garden({ client }) {
    client.request('WAR_YAOYUANHF', { pickList: [0] });
    client.request('WAR_YAOYUANPICK', { pickList: [0] });
  },
  mine({ client }) {
    client.request('WAR_YEWAIKANTAN');
    client.request('WAR_YEWAIPICK', { type: 0 });
  },
  // The order matters: the player applies, the friend's own client answers, and only then does the
  // gift go out.
  gift({ server, client, player }) {
    const friend = server.signIn('veteran2');
    client.request('FRIEND_APPLY', { pidArr: [friend.player.pid] });
    friend.client.request('FRIEND_OPERATE', { type: 1, pidArr: [player.pid] });
    client.request('FRIEND_ZENGSONG', { id: friend.player.pid });
  },
  shop({ client }) {
    const [{ id }] = of<{ id: number; shop_id: number }>('shop_list').filter(
      ({ shop_id }) => shop_id === Shops.general,
    );
    client.request('WAR_SHOPEXCHANGE', { shopId: Shops.general, goodsId: id, num: 1 });
  },
  siege({ client, player, watch }) {
    const towns: { cityId: number; pid: number; defTime: number }[] = client.request('SEIGE_INFO');
    // Takes the first town whose `pid` isn't the player's and whose `defTime` is zero or unset.
    client.request('SEIGE_FIGHT', { cityId: towns.find(({ pid, defTime }) => pid !== player.pid && !defTime)!.cityId });
    watch();
  },
  gauntlet({ client }) {
    const { level } = client.request('WAR_GGZJBATTLE', { chapterId: 0 });
    client.request('WAR_GGZJBATTLELIAOZH', { level, skipBattle: true });
  },
  realm({ client, watch }) {
    client.request('WAR_MIJINGZHANGJ', { stage: 1 });
    // The inner request runs first, and the `tarId` of its reply becomes the end point of the
    // outer one.
    client.request('WAR_MIJINGSHIJIANCHF', { endPoint: client.request('WAR_MIJINGYDONG', { endPoint: 60 }).tarId });
    watch();
  },
  spendGold: ({ client }) => client.request('WAR_VIPBUYNUM', { type: 10, num: 1 }),
  country: ({ client }) => client.request('WAR_COUNTRY_WORK', { workType: 1, param: 1 }),
  chat: ({ client }) => client.request('WAR_WORDCHAT', { type: 0, id: 0, message: '大家好' }),
  lordLevel: ({ client }) => client.request('WAR_BOSS', { skipBattle: true }),
  heroes: ({ client }) => client.request('RECRUIT_RECRUIT', { type: 1, ten: true }),
  power: ({ client, player }) => client.request('ROLE_UP', { id: lineUp(player).at(-1)!.id, type: 0 }),
  // The same request as for `tower`. One act may count several deeds, so the test only asks that
  // the expected one is among them.
  towerFloor: ({ client }) =>
    client.request('WAR_STAGESTART', { level: client.request('WAR_STAGETOWER').level + 1, skipBattle: true }),
  stage: ({ client }) => client.request('WAR_BOSS', { skipBattle: true }),
  contest({ client, player }) {
    eventsFeature.console.event(player, String(Halls.yearBeast));
    grantQuietly(player, '[hd_paozhang1:-1:1]');
    client.request('WAR_YEARSHOUPAOZH', { type: 1 });
  },
  luck: ({ client }) => client.request('WAR_ZAJINDANFRIST', { position: 0 }),
};

test.each([...asked])('the server counts the deed "%s" when a player does it', (deed) => {
  const told = new Set<string>();
  const server = new BareServer([{ countDeed: (_, deed) => void told.add(deed) }]);
  const { client, player } = server.signIn('veteran1');
  // Signing in can count deeds too, such as `login`. Without this line, a case could pass though
  // its doing had no effect.
  told.clear();
  const watch = () => {
    server.pass(120_000);
    client.request('WAR_EXIT');
  };
  doings[deed]({ server, client, player, watch });
  expect(told).toContain(deed);
});

test('a guide task comes only after its function has opened', () => {
  // Reversed, so that the first task for each deed counts.
  const daily = of<Task>('task_daily').toReversed();
  const functions = new Map(daily.map(({ target, function_id }) => [target, function_id]));
  let passed = 0;
  // This filter carries state, so the order of the table matters: each stage task raises `passed`,
  // and the tasks from there on are held against it. After a stage task with the value 5, a task
  // whose function opens at stage 6 is too early, and one at stage 5 isn't.
  const early = of<Task>('guide_task').filter(({ target, value }) => {
    if (names[target] === 'stage') passed = value;
    // A deed that no daily task counts is looked up as function 0.
    return openingStage(functions.get(target) ?? 0) > passed;
  });
  expect(early).toEqual([]);
});
