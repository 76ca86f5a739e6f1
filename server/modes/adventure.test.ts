import { expect, test } from 'vitest';
import { Ends } from '../../src/battle/records';
import { Items } from '../../src/config/items';
import { indices } from '../../src/engine/count';
import { MINUTE, SECOND } from '../../src/engine/units';
import { CELLS, DONE, Kinds, OPEN, SEEN } from '../../src/modes/adventure/rules';
import { BareServer } from '../../test/bareServer';
import { grant, held, pay } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { petKinds } from '../growth/petGrowth';

const cells = indices(CELLS);

function start(openid = 'veteran1') {
  const server = new BareServer();
  const { client, player } = server.signIn(openid);
  const board = () => client.request('WAR_MAOXIAN');
  const kindOf = (cell: number) => board().mapInfo[cell]?.eventType ?? 0;
  const beside = (cell: number) =>
    [cell % 5 < 4 && cell + 1, cell % 5 > 0 && cell - 1, cell + 5, cell - 5].filter((one) =>
      cells.includes(one as number),
    ) as number[];
  /** Cells that the player can walk to now. */
  const near = () => {
    const { progressInfo: done } = board();
    return cells.filter((cell) => (done[cell] ?? 0) < OPEN && beside(cell).some((one) => done[one] === DONE));
  };
  const walk = (gridId: number) => {
    grant(player, '[energy:-1:5]');
    return client.request('WAR_MAOXIANTANSU', { gridId });
  };
  const fight = (gridId: number) => {
    client.request('WAR_MAOXIANGEZI', { gridId });
    server.pass(3 * MINUTE);
    const end = client.take('WarUpdateEvent').at(-1);
    client.request('WAR_EXIT');
    return end;
  };
  return { server, client, player, board, kindOf, near, walk, fight };
}

test('a board holds what its floor defines, and can be crossed without paying', () => {
  const { client, board } = start();
  for (let k = 0; k < 20; k++) {
    const { mapInfo, progressInfo, location, level } = board();
    const kinds = cells.map((cell) => mapInfo[cell]?.eventType ?? 0);
    const count = (kind: number) => kinds.filter((one) => one === kind).length;
    expect(Object.fromEntries(Object.entries(Kinds).map(([name, kind]) => [name, count(kind)]))).toEqual({
      start: 1,
      guard: 1,
      stone: 4,
      box: 4,
      goldBox: 1,
      trap: 3,
      probe: 2,
      weak: 4,
      strong: 2,
      pet: 3,
    });
    expect({ level, progressInfo }).toEqual({ level: 1, progressInfo: { [location]: DONE } });
    // The way leads from the first row to the last.
    expect(location).toBeLessThan(5);
    expect(kinds.indexOf(Kinds.guard)).toBeGreaterThanOrEqual(30);
    const reached = new Set([location]);
    const isWall = (cell: number) => kinds[cell] === Kinds.stone || kinds[cell] === Kinds.goldBox;
    for (const at of reached) {
      for (const next of cells) {
        const apart = Math.abs((next % 5) - (at % 5)) + Math.abs(Math.floor(next / 5) - Math.floor(at / 5));
        if (apart === 1 && !isWall(next)) reached.add(next);
      }
    }
    expect(reached.size).toBe(30);
    client.request('CONSOLE_REQUEST', { txt: 'floor|1' });
    client.request('WAR_MAOXIANCONGZHI', {
      gridId: cells.find((cell) => board().mapInfo[cell]?.eventType === Kinds.guard)!,
    });
  }
});

test('each cell of a board can be entered and dealt with once, and the guard opens the next floor', () => {
  const { client, player, board, kindOf, near, walk, fight } = start();
  expect(() => client.request('WAR_MAOXIANTANSU', { gridId: 34 })).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('WAR_MAOXIANBACK')).toThrow(new Refusal(Codes.missing));
  const met = new Set<number>();
  for (let next = near(); next.length; next = near().filter((cell) => kindOf(cell) !== Kinds.guard)) {
    const [gridId] = next;
    const kind = kindOf(gridId);
    const energy = held(player, 'energy');
    const { location } = walk(gridId);
    const { progressInfo } = board();
    const stays = (<number[]>[Kinds.guard, Kinds.stone, Kinds.goldBox, Kinds.weak, Kinds.strong, Kinds.pet]).includes(
      kind,
    );
    expect(progressInfo[gridId]).toBe(stays ? OPEN : DONE);
    expect(progressInfo[location]).toBe(DONE);
    expect(location === gridId).toBe(!stays && kind !== Kinds.box);
    expect(held(player, 'energy') - energy).toBe(kind === Kinds.trap ? 20 : 0);
    expect(() => client.request('WAR_MAOXIANTANSU', { gridId })).toThrow(new Refusal(Codes.missing));
    client.take();
    if (kind === Kinds.probe) expect(Object.values(progressInfo)).toContain(SEEN);
    if (kind === Kinds.weak)
      expect(client.request('WAR_MAOXIANGEZI', { gridId }).res).toContain(`item:${Items.petPill}:`);
    if (kind === Kinds.goldBox) {
      const gold = held(player, 'gold');
      client.request('WAR_MAOXIANGEZI', { gridId, param: 0 });
      expect(gold - held(player, 'gold')).toBe(50);
      expect(client.take('MaoXianChangeEvent')[0].reward).toContain('1105');
    }
    if (kind === Kinds.pet) {
      client.request('WAR_MAOXIANGEZI', { gridId, param: 1 });
      const [{ result, reward }] = client.take('MaoXianChangeEvent');
      const { quality } = petKinds.find(board().mapInfo[gridId].eventId)!;
      // If the player has paid for a throw and misses, the consolation is twice as high.
      expect(reward).toMatch(result === 1 ? /^\[pet:/ : new RegExp(`^\\[chip:\\d+:${2 * quality}\\]$`));
    }
    if (kind === Kinds.strong)
      expect(fight(gridId)).toMatchObject({
        result: Ends.won,
        rewards: expect.stringContaining(`item:${Items.skillDew}:`),
      });
    if (stays) expect(() => client.request('WAR_MAOXIANGEZI', { gridId })).toThrow(new Refusal(Codes.missing));
    met.add(kind);
  }
  expect(met.size).toBe(9);
  const guard = cells.find((cell) => kindOf(cell) === Kinds.guard)!;
  walk(guard);
  expect(fight(guard)).toMatchObject({ result: Ends.won });
  expect(board().level).toBe(2);
  expect(client.request('WAR_MAOXIANBACK')).toMatchObject({ level: 1 });
});

test('energy comes back by itself up to a limit, which bought energy may exceed', () => {
  const { server, client, player, board } = start();
  expect(board()).toMatchObject({ energy: 100, intervalSec: 0 });
  pay(player, '[energy:-1:98]');
  const seconds = () => board().intervalSec - server.world.now() / SECOND;
  expect({ energy: board().energy, seconds: seconds() }).toEqual({ energy: 2, seconds: 360 });
  server.pass(8 * MINUTE);
  expect({ energy: board().energy, seconds: seconds() }).toEqual({ energy: 3, seconds: 240 });
  const [next] = cells.filter((cell) => Math.abs(cell - board().location) === 5);
  expect(() => client.request('WAR_MAOXIANTANSU', { gridId: next })).toThrow(new Refusal(Codes.noStamina));
  const gold = held(player, 'gold');
  client.take();
  client.request('WAR_VIPBUYNUM', { type: 20, num: 2 });
  expect(gold - held(player, 'gold')).toBe(150);
  expect(board().energy).toBe(43);
  expect(client.take('BagChangeEvent').flat()).toContainEqual(
    expect.objectContaining({ type: 'energy', number: 43, show: 1 }),
  );
  grant(player, '[energy:-1:200]');
  server.pass(60 * MINUTE);
  expect(board()).toMatchObject({ energy: 243, intervalSec: 0 });
});
