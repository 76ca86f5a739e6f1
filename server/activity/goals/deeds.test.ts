/*
 * Does each deed that some task asks for as a client would, through requests to a fresh server,
 * and checks that a listening feature is told of it. A request that stops telling its deed
 * therefore fails here, even if it still answers. A second test walks the tasks of the road in
 * table order and compares each with the campaign stage passed so far.
 */
import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../../content/tables/deeds';
import type { BareClient } from '../../../test/bareClient';
import { BareServer } from '../../../test/bareServer';
import { openingStage } from '../../core/gates';
import type { Player } from '../../core/player';
import { rows } from '../../core/tables';
import { equipment } from '../../player/equipment';
import { lineUp } from '../../player/heroes';
import type { Task } from './tally';

const of = <R extends object>(table: string) => rows<R>(table).all;
/**
 * Turned around, as the task tables hold numbers while features are told names.
 */
const names = Object.fromEntries(Object.entries(deeds).map(([name, number]) => [number, name as Deed]));

/** Every kind of deed that some task asks for. */
const asked = new Set(
  [
    ...['task_daily', 'task_achieve', 'guide_task'].flatMap((table) => of<Task>(table).map(({ target }) => target)),
    ...of<{ key: number }>('task_type').map(({ key }) => key),
    ...of<{ target_type: number }>('hd_task').flatMap(({ target_type }) => target_type || []),
  ].map((number) => names[number!]),
);

interface Scene {
  server: BareServer;
  client: BareClient;
  player: Player;
  /** Looks on until a fight is over, and leaves. */
  watch(): void;
}

/** How players do them: by what they ask the server for. */
const doings: { [deed in Deed]: (scene: Scene) => void } = {
  // Another player signs in, because the login of veteran1 comes before `told` is cleared. The
  // listener isn't tied to one player.
  login: ({ server }) => void server.signIn('bob'),
  quickIdle: ({ client }) => client.request(1311),
  recruit: ({ client }) => client.request(3102, { type: 1, ten: false }),
  strengthen({ client, player }) {
    const piece = [...equipment(player).values()].find(({ enhanceLv }) => !enhanceLv)!;
    client.request(1902, { equiptPid: piece.id });
  },
  levelHero: ({ client, player }) => client.request(1201, { id: lineUp(player).at(-1)!.id, type: 0 }),
  arena({ client, watch }) {
    client.request(2501, { rank: 1, pid: client.request(2500).gladiators[0].pid });
    watch();
  },
  dungeon({ client, watch }) {
    client.request(2101, { id: client.request(2100)[0].id });
    watch();
  },
  boss: ({ client }) => client.request(1802, { bossId: 1 }),
  tower: ({ client }) => client.request(2901, { level: client.request(2900).level + 1, skipBattle: true }),
  boat({ client }) {
    client.request(2000);
    client.request(2002, { boatId: 13 });
  },
  garden({ client }) {
    client.request(2702, { pickList: [0] });
    client.request(2701, { pickList: [0] });
  },
  mine({ client }) {
    client.request(3002);
    client.request(3001, { type: 0 });
  },
  gift({ server, client, player }) {
    // This takes two clients: the first asks with the other's pid, the other answers with the
    // first's, and only then does the gift go out.
    const friend = server.signIn('veteran2');
    client.request(3903, { pidArr: [friend.player.pid] });
    friend.client.request(3905, { type: 1, pidArr: [player.pid] });
    client.request(3910, { id: friend.player.pid });
  },
  shop({ client }) {
    const [{ id }] = of<{ id: number; shop_id: number }>('shop_list').filter(({ shop_id }) => shop_id === 1);
    client.request(2301, { shopId: 1, goodsId: id, num: 1 });
  },
  siege({ client, player, watch }) {
    const towns: { cityId: number; pid: number; defTime: number }[] = client.request(2800);
    client.request(2805, { cityId: towns.find(({ pid, defTime }) => pid !== player.pid && !defTime)!.cityId });
    watch();
  },
  gauntlet({ client }) {
    const { level } = client.request(4800, { chapterId: 0 });
    client.request(4801, { level, skipBattle: true });
  },
  realm({ client, watch }) {
    client.request(7005, { stage: 1 });
    // The fight begins with the `tarId` that the server answers, not with the 60 that was asked
    // for.
    client.request(7009, { endPoint: client.request(7007, { endPoint: 60 }).tarId });
    watch();
  },
  spendGold: ({ client }) => client.request(2601, { type: 10, num: 1 }),
  country: ({ client }) => client.request(5501, { workType: 1, param: 1 }),
  chat: ({ client }) => client.request(4001, { type: 0, id: 0, message: '大家好' }),
  lordLevel: ({ client }) => client.request(1302, { skipBattle: true }),
  heroes: ({ client }) => client.request(3102, { type: 1, ten: true }),
  // The same request as for `levelHero`. One request may tell several deeds, so the test looks
  // only for its own among them.
  power: ({ client, player }) => client.request(1201, { id: lineUp(player).at(-1)!.id, type: 0 }),
  towerFloor: ({ client }) => client.request(2901, { level: client.request(2900).level + 1, skipBattle: true }),
  stage: ({ client }) => client.request(1302, { skipBattle: true }),
};

test.each([...asked])('%s is told where players do it', (deed) => {
  const told = new Set<string>();
  const server = new BareServer([{ did: (_, deed) => void told.add(deed) }]);
  const { client, player } = server.signIn('veteran1');
  // Whatever signing in has told must go, or a test could pass without its request.
  told.clear();
  const watch = () => {
    server.pass(120_000);
    client.request(1103);
  };
  doings[deed]({ server, client, player, watch });
  expect(told).toContain(deed);
});

test('a task of the road comes when its function is open', () => {
  // Further tasks for the same come later.
  const daily = of<Task>('task_daily').toReversed();
  // In a map a later entry replaces an earlier one with the same key, so the reversed order lets
  // the first row of each target win.
  const functions = new Map(daily.map(({ target, function_id }) => [target, function_id!]));
  let passed = 0;
  const early = of<Task>('guide_task').filter(({ target, value }) => {
    // A stage task raises `passed` before its own row is compared. After one with the value 20, a
    // task whose function opens at stage 25 counts as early, and one that opens at 20 doesn't.
    if (names[target!] === 'stage') passed = value!;
    return openingStage(functions.get(target) ?? 0) > passed;
  });
  expect(early).toEqual([]);
});
