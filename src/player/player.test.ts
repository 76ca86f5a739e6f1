/*
 * Checks that the client's copy of heroes, equipment, goods and formations stays equal to what the
 * server holds. Requests are dispatched as the windows would do it, the server's answers change
 * the client's data, and `holdings` then puts both sides into one form for `expectSame`. Around
 * this shared check stand tests for quick taps, red dots, computed values, shop limits and signing
 * out. The client's data lives in single instances, so a test has to start its own game before it
 * reads them.
 */
import { expect, test, vi } from 'vitest';
import { grant } from '../../server/core/goods';
import { seeded } from '../../server/core/seeded';
import { bag } from '../../server/player/bag';
import { type Hero, heroes, heroRecord, lineUp } from '../../server/player/heroes';
import { addPiece, equipment } from '../../server/player/pieces';
import { valuesOf } from '../../server/player/strength';
import { type Game, play } from '../../test/game';
import { seeds } from '../../test/monkey';
import { Shops } from '../config/shops';
import {
  CORE,
  UI_ID_BACKPACK,
  UI_ID_EQUIP,
  UI_ID_FORMATION,
  UI_ID_RECRUIT,
  UI_ID_ROLE,
  UI_ID_SHOP,
} from '../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { SignIn } from '../core/startup/SignIn';
import { WEEK } from '../engine/units';
import { ShopData } from '../shop/ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../shop/ShopEvents';
import { BagData, BagUseData } from './bag/BagData';
import { BagUseAllEvent, BagUseEvent1, BagUseEvent2, BagUseInfoEvent } from './bag/BagEvents';
import { EquipData } from './equip/EquipData';
import {
  EquipJewelAllEvent,
  EquipJewelEvent,
  EquipOffAllEvent,
  EquipOffEvent,
  EquipOnAllEvent,
  EquipOnEvent,
  EquipRefiningAllEvent,
  EquipRefiningEvent,
  EquipStarEvent,
  EquipUpEvent,
  EquipupAllEvent,
} from './equip/EquipEvents';
import { EquipDefinition } from './equip/tables';
import { RoleAdvancedEvent, RoleRefiningEvent, RoleStarEvent, RoleUpEvent } from './hero/HeroEvents';
import { newHero } from './hero/HeroVo';
import { UnitDefinition, UpDefinition } from './hero/tables';
import { FormationData } from './lineUp/FormationData';
import {
  FormationChangePosEvent,
  FormationOnEvent,
  TacticalLevelInfoEvent,
  TacticalUSEInfoEvent,
} from './lineUp/FormationEvents';
import { RoleData } from './RoleData';
import { RecruitData } from './recruit/RecruitData';
import {
  RecruitDrinkEvent,
  RecruitHeroEvent,
  RecruitHeroInfoEvent,
  RecruitRecruitEvent,
  RecruitRefreshEvent,
} from './recruit/RecruitEvents';

/**
 * Goods in the text form `[kind:id:number]`, joined by semicolons: 101 becomes `[item:101:300]`.
 * Resources carry the id -1. The amounts are large so that many of the random requests can be paid
 * for.
 */
const everything = [101, 102, 103, 104, 105, 106, 107, 111, 115, 116, 201, 301, 302, 303, 304, 305, 306, 311]
  .map((id) => `[item:${id}:300]`)
  .concat('[copper:-1:900000];[hero_exp:-1:90000];[iron:-1:9000];[friendly:-1:5000];[gold:-1:9000];[hero_point:-1:500]')
  .concat('[hero:1002:2];[hero:1003:2];[hero:1067:1];[chip:101005:45];[chip:101009:20]')
  .concat([30141, 30142, 40143, 40144, 50141, 60111, 60121, 60132].map((id) => `[equip:${id}:2]`))
  .join(';');

/** A player who has come far and owns something of everything. */
async function start(): Promise<Game> {
  const game = await play({
    prepare(player) {
      Object.assign(player, { level: 60, dungeonId: 300 });
      grant(player, everything);
    },
  });
  return game;
}

/** The holdings of client and server, in the same form. */
function holdings(game: Game) {
  // Keyed by id, the lists can be compared whatever order each side keeps them in.
  const { player } = game;
  const { item, chip } = bag(player);
  const formation = FormationData.instance;
  const byId = <T extends { id: number }>(list: Iterable<T>) =>
    Object.fromEntries([...list].map((one) => [one.id, one]));
  // `formations` begins with the id of the formation in use, followed by the levels of all in
  // `list0`. The server's answer below has the same shape.
  const client = {
    heroes: byId(RoleData.instance.heroList),
    pieces: byId(EquipData.instance.equipList),
    stacks: byId([...BagData.instance.itemList, ...BagData.instance.debrisList]),
    resources: RoleData.instance,
    formations: [formation.curId, ...formation.list0.map(({ level }) => level)],
  };
  // The client keeps `energy` with the adventure, not in the player's record.
  const { energy: _, ...resources } = player.resources;
  // `heroRecord` is built from the server's hero at this moment, so values that follow from level
  // or equipment are compared as well.
  const server = {
    heroes: byId([...heroes(player).values()].map((hero) => heroRecord(player, hero))),
    pieces: byId(equipment(player).values()),
    stacks: byId([...item.values(), ...chip.values()]),
    resources,
    formations: game.ask('FORMATION_TACTICALVO'),
  };
  return { client, server };
}
function expectSame(game: Game): void {
  const { client, server } = holdings(game);
  // The client may hold more fields than the server sends; each field on the server's side has to
  // be there and equal.
  expect(client).toMatchObject(server);
  // `toMatchObject` overlooks additional entries on the client. Comparing the keys finds a hero,
  // piece or stack that the server has already used up.
  for (const kind of ['heroes', 'pieces', 'stacks'] as const) {
    expect(Object.keys(client[kind])).toEqual(Object.keys(server[kind]));
  }
}

/**
 * Expects a number from 0 to below 1: with four entries, 0.75 gives index 3. An empty list gives
 * `undefined`.
 */
const chooser =
  (random: () => number) =>
  <T>(list: T[]): T =>
    list[Math.floor(random() * list.length)];

/** Everything that a player may ask for, with random heroes and things. The server refuses much of it. */
function deeds(random: () => number): [channel: string, event: MvcEvent][] {
  // All choices are drawn when the list is built, from the client's data of that moment. A list
  // kept for later would name heroes or pieces that may be gone by then.
  const any = chooser(random);
  const hero = () => any(RoleData.instance.heroList).id;
  const fighter = () => any(RoleData.instance.onRearHeroList);
  const piece = () => any(EquipData.instance.equipList).id;
  // Places from 1 to 11: 0.5 gives 1 + 5 = 6.
  const place = () => 1 + Math.floor(random() * 11);
  // Taken from one hero, so that the exchange of places below names a hero together with the place
  // where it really stands.
  const { id, teamPos } = fighter();
  const item = any(BagData.instance.itemList);
  // The tavern may have no guests yet. Then the request goes out with 0.
  const guest = any(RecruitData.instance.heros)?.heroId ?? 0;
  return [
    [UI_ID_ROLE, new RoleUpEvent({ id: hero(), types: any([0, 1]) })],
    [UI_ID_ROLE, new RoleAdvancedEvent({ id: fighter().id, consumeId: any([0, hero()]) })],
    [UI_ID_ROLE, new RoleRefiningEvent({ id: fighter().id, types: any([0, 1]) })],
    [UI_ID_ROLE, new RoleStarEvent({ id: fighter().id })],
    [CORE, new FormationOnEvent({ heroPid: hero(), toId: place() })],
    [UI_ID_FORMATION, new FormationChangePosEvent({ heroPid: id, fromId: teamPos, toId: place() })],
    [UI_ID_FORMATION, new TacticalLevelInfoEvent({ pid: any([1, 2, 9]) })],
    [UI_ID_FORMATION, new TacticalUSEInfoEvent({ pid: any([1, 2, 9]) })],
    [CORE, new EquipOnEvent({ eid: piece(), hid: hero() })],
    [CORE, new EquipOffEvent({ eid: piece(), hid: hero() })],
    [UI_ID_EQUIP, new EquipOnAllEvent({ equipts: EquipData.instance.getBetterEquips(id), hid: id })],
    [UI_ID_EQUIP, new EquipOffAllEvent({ hid: hero() })],
    [UI_ID_EQUIP, new EquipUpEvent({ eid: piece(), hid: 0, lv: 1 })],
    [UI_ID_EQUIP, new EquipRefiningEvent({ eid: piece(), hid: 0, lv: 1 })],
    [UI_ID_EQUIP, new EquipJewelEvent({ eid: piece(), types: any([1, 2, 3, 4]), lv: 1 })],
    [UI_ID_EQUIP, new EquipStarEvent({ eid: piece(), hid: 0, lv: 1 })],
    [UI_ID_EQUIP, new EquipupAllEvent({ pid: id })],
    [UI_ID_EQUIP, new EquipRefiningAllEvent({ hid: id })],
    [UI_ID_EQUIP, new EquipJewelAllEvent({ hid: id })],
    [UI_ID_BACKPACK, new BagUseInfoEvent({ pid: item.id, num: any([1, 5]), bagType: item.bagType })],
    [UI_ID_BACKPACK, new BagUseAllEvent({ useMap: BagUseData.instance.getArr(), bagType: 2 })],
    [UI_ID_BACKPACK, new BagUseEvent1({ useMap: 115, bagType: [0, 2], num: [1, 1] })],
    [UI_ID_BACKPACK, new BagUseEvent2({ useMap: 116, index: [3], num: [2] })],
    [UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: any([1, 3]), ten: any([true, false]) })],
    [UI_ID_RECRUIT, any([new RecruitHeroInfoEvent(), new RecruitRefreshEvent()])],
    [UI_ID_RECRUIT, new RecruitDrinkEvent({ heroId: guest, itemCnt: any([1, 10]) })],
    [UI_ID_RECRUIT, new RecruitHeroEvent({ id: guest })],
    [UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId: Shops.recruits, goodsId: any([801, 809]), num: any([1, 4]) })],
  ];
}

test.each(seeds(3))(
  'after random requests, refusals and lost connections, client and server hold the same (seed %i)',
  async (seed) => {
    const game = await start();
    // Every choice of the run comes from this one source, so a seed that fails can be played
    // again. An additional draw anywhere changes all that follow.
    const random = seeded(seed);
    const any = chooser(random);
    expectSame(game);
    for (let round = 0; round < 6; round++) {
      // The length is fixed, so each round makes every kind of request once, in the order of the
      // list. Building the list for this check draws numbers too, and belongs to the sequence of
      // the seed.
      for (let k = 0; k < deeds(random).length; k++) {
        // Requests are made one by one, as each depends on the state that the last one has left.
        MvcEventDispatcher.dispatch(...deeds(random)[k]);
        // With 0 the next request follows without time passing in between, so requests can come
        // close upon each other.
        await game.pass(any([0, 17, 40]));
        // About one request in twenty is followed by a lost connection.
        if (random() < 0.05) {
          // The connection may break before the request arrives, or before its answer.
          game.cut();
          // The client is left without a connection for a while, then gets time to reconnect and
          // catch up before both sides are compared.
          await game.pass(1500);
          game.restore();
          await game.pass(3000);
          expectSame(game);
        }
      }
      // Gives the last answers of the round time to arrive. Without it, a request still under way
      // would look like a difference.
      await game.pass(200);
      expectSame(game);
    }
    const { power, onRearHeroList } = RoleData.instance;
    // The player's power isn't part of the comparison above, so it's checked on its own: the sum
    // over the heroes in the line-up.
    expect(power).toBe(onRearHeroList.reduce((sum, { fighting }) => sum + fighting, 0));
  },
);

test('ten quick taps pay once for each request that the server takes', async () => {
  const game = await start();
  const { id, level, quality } = RoleData.instance.onRearHeroList[0];
  const before = RoleData.instance.hero_exp;
  // The taps are only 50 apart. Those that the server doesn't take must cost nothing.
  for (let tap = 0; tap < 10; tap++) {
    MvcEventDispatcher.dispatch(UI_ID_ROLE, new RoleUpEvent({ id, types: 0 }));
    await game.pass(50);
  }
  const risen = RoleData.instance.getHero(id)!.level - level;
  // The price of a step depends on the level it starts from: four steps from level 10 cost the
  // entries for 10, 11, 12 and 13.
  const costs = Array.from({ length: risen }, (_, k) => UpDefinition.instance.find(level + k, quality)!.exp);
  // Checked before the sum below, as `reduce` without a first value throws for an empty list.
  expect(risen).toBe(4);
  expect(before - RoleData.instance.hero_exp).toEqual(costs.reduce((sum, cost) => sum + cost));
  expectSame(game);
});

test('red dots for growth are lit exactly when the server allows the step', async () => {
  const game = await start();
  const role = RoleData.instance;
  const equips = EquipData.instance;
  // Four pieces are dealt to the first three heroes in turn, the fourth piece to the first hero
  // again. So each of them wears something that the questions below can be about.
  for (const [slot, itemId] of [50141, 50142, 50143, 50144].entries()) {
    const piece = addPiece(game.player, itemId);
    Object.assign(piece, { belongPid: role.onRearHeroList[slot % 3].id });
  }
  game.player.world.sendTold();
  const told: string[] = [];
  for (let round = 0; round < 60; round++) {
    // Some goods are plentiful, others missing. The amount of each depends only on its number and the round.
    const chance = (id: number) => seeded(round * 123_457 + id)() ** 3;
    // Amounts are written on the server and then told to the client as a message, so both sides
    // judge by the same numbers.
    for (const store of Object.values(bag(game.player))) {
      for (const stack of store.values()) {
        // The cube draws the amounts towards zero: 0.5 becomes 0.125 and gives 7 of at most 59.
        // Many steps thus just fail or just succeed.
        stack.num = Math.floor(chance(stack.itemId) * 60);
        game.hear('BagChangeEvent', [
          { type: 'item', pid: stack.id, itemId: stack.itemId, number: stack.num, show: 1 },
        ]);
      }
    }
    for (const [k, type] of ['hero_exp', 'copper', 'iron'].entries()) {
      game.player.resources[type] = Math.floor(chance(k) * 5000);
      game.hear('BagChangeEvent', [{ type, number: game.player.resources[type], show: 1 }]);
    }
    await game.pass(150);
    // The hero changes every six rounds and the question each round, so every hero gets all six
    // questions. Round 13 asks the third hero about `advance`.
    const { id } = role.onRearHeroList[Math.floor(round / 6) % 3];
    const piece = equips.onEquipList.find(({ belongPid }) => belongPid === id)!;
    // The dots are read before the request, since a step that succeeds may change them.
    const [dots, marks] = [role.canupList[id]!, equips.canupList[id]!];
    // Types of equipment count from 1, the lists of marks from 0.
    const slot = piece.type - 1;
    const questions: [name: string, dot: unknown, channel: string, event: MvcEvent][] = [
      ['level', dots.canLvUp, UI_ID_ROLE, new RoleUpEvent({ id, types: 0 })],
      ['advance', dots.canAdvanced, UI_ID_ROLE, new RoleAdvancedEvent({ id, consumeId: 0 })],
      ['training', dots.canRefining, UI_ID_ROLE, new RoleRefiningEvent({ id, types: 0 })],
      ['enhancing', marks[1]![slot], UI_ID_EQUIP, new EquipUpEvent({ eid: piece.id, hid: id, lv: 1 })],
      ['refining', marks[2]![slot], UI_ID_EQUIP, new EquipRefiningEvent({ eid: piece.id, hid: id, lv: 1 })],
      ['gem', marks[3]![slot]?.[1], UI_ID_EQUIP, new EquipJewelEvent({ eid: piece.id, types: 2, lv: 1 })],
    ];
    const [name, dot, channel, event] = questions[round % questions.length];
    // Taken as text, because the server changes its objects in place: a kept reference would show
    // the new state on both sides of the comparison.
    const growth = () => JSON.stringify([heroes(game.player).get(id), equipment(game.player).get(piece.id)]);
    const before = growth();
    MvcEventDispatcher.dispatch(channel, event);
    await game.pass(50);
    // Works both ways: a lit dot needs a step that changes hero or piece, a dark one a request
    // that leaves both as they were.
    expect(!!dot, `${round} ${name}`).toEqual(growth() !== before);
    told.push(`${name} ${!!dot}`);
  }
  // Six questions with two outcomes each make 12. This proves that every dot was seen both lit and
  // dark, so the comparisons above weren't one-sided.
  expect(new Set(told).size).toBe(12);
});

test('the client works out the same values of heroes and equipment as the server', async () => {
  const game = await play();
  const { player } = game;
  const keys = ['atk', 'def', 'mdef', 'hp'] as const;
  // Pairs with `keys` by position: the record says `atk` and `mdef` where the tables say `att` and
  // `m_def`.
  const table = ['att', 'def', 'm_def', 'hp'] as const;
  // A copy with its own id, outside the line-up, so that the player's real hero stays unchanged.
  const born = { ...lineUp(player)[0], id: 1, teamPos: 0 };
  for (const { heroId } of UnitDefinition.instance.getHeroList()) {
    const row = newHero(heroId);
    const at = (growth: Partial<Hero>) => heroRecord(player, { ...born, heroId, ...growth });
    const rates = ['hitRate', 'missRate', 'crtRate', 'antiRate', 'ampRate', 'drRate', 'skillAddRate', 'fury'] as const;
    const first = at({});
    expect(keys.map((key) => first[key])).toEqual(table.map((key) => row[key]));
    expect(rates.map((key) => first[key])).toEqual(rates.map((key) => row[key]));
    // The client's value may have a fraction, which the server drops.
    expect(first.fighting).toBe(Math.floor(row.fighting));
  }
  const growth = { enhanceLv: 7, refiningLv: 3, jewels: '0;4;3;2;1' };
  for (const { itemId } of EquipDefinition.instance.getEquipList()) {
    const piece = Object.assign(EquipDefinition.instance.getVo(itemId), growth);
    // The same hero with and without the piece: the difference is what the piece alone adds,
    // whatever the hero's own values are.
    const worn = valuesOf(born, [{ itemId, startLv: 0, ...growth }]);
    const bare = valuesOf(born);
    const own = Object.fromEntries(piece.getAttributes());
    for (const key of table) {
      // A piece doesn't give every value, so a missing one counts as 0. The id is passed along to
      // name the piece if the comparison fails.
      expect(worn[key] - bare[key], `${itemId}`).toEqual(Math.floor(own[key] ?? 0));
    }
  }
});

test('purchases count at once, and still after the shop was loaded again', async () => {
  const game = await start();
  // Returns how many of the goods 809 the client counts as bought once the answer had time to
  // arrive.
  const ask = async (event: MvcEvent) => {
    MvcEventDispatcher.dispatch(UI_ID_SHOP, event);
    await game.pass(200);
    return ShopData.instance.getBuyLimit(8, 3, 809);
  };
  const look = () => ask(new ShopInfoEvent({ id: Shops.recruits }));
  const buy = (num: number) => ask(new ShopExchangeInfoEvent({ shopId: Shops.recruits, goodsId: 809, num }));
  expect(await look()).toBe(0);
  expect(await buy(3)).toBe(3);
  // Nine more are refused as a whole. The count stays at 3 instead of being filled up to the
  // limit.
  expect(await buy(9)).toBe(3);
  expect(await look()).toBe(3);
  // `start` has granted 500, so the three purchases took 300 and the refused one nothing.
  expect(RoleData.instance.hero_point).toBe(200);
  expect(game.toasts().at(-1)).toBe('已经售罄');
});

test('the shop counts purchases from a time without a connection, and renews its limits after a week', async () => {
  const game = await start();
  // The client has to know the shop before the connection breaks, so that an old count is there to
  // be replaced.
  MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.recruits }));
  await game.pass(200);
  const bought = () => ShopData.instance.getBuyLimit(8, 3, 809);
  game.cut();
  // Asked of the server directly while the client is cut off, so the client can learn of it only
  // after the connection is back.
  game.ask('WAR_SHOPEXCHANGE', { shopId: Shops.recruits, goodsId: 809, num: 3 });
  game.restore();
  await game.pass(1500);
  expect(bought()).toBe(3);
  await game.away(WEEK);
  await game.pass(31_000);
  expect(bought()).toBe(0);
});

test('a push without a list changes nothing, and signing out clears heroes and goods', async () => {
  const game = await start();
  const told = vi.spyOn(Main, 'startFun');
  // These pushes carry an object where a list belongs. The client has to keep what it has and not
  // empty its lists.
  for (const id of [6000, 6001, 6002, 6003]) game.player.push(id, {});
  await game.pass(50);
  expectSame(game);
  SignIn.instance.clearDate();
  const { client } = holdings(game);
  expect(client.heroes).toEqual({});
  expect(client.pieces).toEqual({});
  expect(client.stacks).toEqual({});
  // Without this reset, the equipment of the next player would be taken as already loaded.
  expect(EquipData.instance.hasInit).toBe(false);
  // The page hears only of the first player who enters the game.
  game.player.push(6002, []);
  await game.pass(50);
  expect(told).not.toHaveBeenCalledWith('enterGameLog');
});
