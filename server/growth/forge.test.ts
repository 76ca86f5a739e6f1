/*
 * Checks that the furnace gives no profit and spares what is in use. The first test fires a long
 * seeded run of random requests at one player and values the player's goods in gold after each of
 * them. The valuing uses the `melts` of the features themselves, so what a grown thing is worth is
 * what the fire would return for it, turned into gold by `prices`. The later tests put heroes,
 * pieces or goods into a chosen state directly and compare the answers to single requests.
 */
import { expect, test } from 'vitest';
import { Shops } from '../../src/config/shops';
import type { RequestName } from '../../src/core/net/RmList';
import { Ledger } from '../../test/ledger';
import { readGoods } from '../core/goods';
import { Codes } from '../core/refusal';
import { seeded } from '../core/seeded';
import { rows } from '../core/tables';
import { bag } from '../player/bag';
import { addHero, type Hero, heroes, heroRowOf } from '../player/heroes';
import { addPiece, equipment } from '../player/pieces';
import { lifeStars } from './lifeStars';
import { caughtBy } from './pets';
import { treasures } from './treasures';

type Asked = [request: RequestName, body: object];

/** What players pay for one item, in gold. Five of a hero's own jades become one that fits all. */
const prices: Record<string, number> = {
  ...{ gold: 1, copper: 0.001, hero_exp: 0.004, iron: 0.5, hero_soul: 0.3, stardust: 0.3, ms_medal: 2 },
  ...{ 101: 10, 102: 12, 103: 3, 104: 1, 105: 15, 106: 8, 107: 240, 112: 150, 201: 0.5, 202: 0.5, 203: 0.5, 204: 0.5 },
  ...{ 301: 1.2, 302: 2, 303: 2, 304: 2, 305: 2, 306: 15, 321: 0.6, 322: 15, 323: 40, 701: 240, 801: 3, 1104: 3 },
};
/**
 * A hero is valued by `unspent`, which calls `worth` and so comes back here for the goods in the
 * hero's rows. An item that `prices` doesn't list falls back to a flat value by its id: 950 counts
 * as 150 gold, 400 as 48.
 */
function priceOf(coding: string, id: number): number {
  if (coding === 'hero') return unspent({ heroId: id } as Hero);
  if (coding !== 'item') return prices[coding];
  return prices[id] ?? (id > 900 ? 150 : 48);
}
const worth = (goods: string): number =>
  readGoods(goods).reduce((sum, { coding, id, count }) => sum + priceOf(coding, id) * count, 0);

const ashes = rows<{ coding: string; quality: number; reward: string }>('forge', 'coding', 'quality');
/** The value of a hero without any growth: either its ashes or its jades. */
function unspent(hero: Hero): number {
  const { quality, exchange_awaken_item } = heroRowOf(hero);
  // A bare hero can go either way, through WAR_FORGEFENJ or WAR_ROLEAWAKEN. Counting the better of
  // the two from the start keeps the choice itself from looking like a gain.
  return Math.max(worth(ashes.find('hero', quality)!.reward), worth(exchange_awaken_item ?? ''));
}

const BLUEPRINTS = [30011, 30012, 30021];
/**
 * Items below this id are valued by `priceOf`. Those above it, such as the blueprints, are valued
 * by what melting them returns.
 */
const PRICELESS = 30000;
/**
 * Numeric keys are item ids and the others are resources: 101 becomes `[item:101:9999]`, while
 * `gold` becomes `[gold:-1:99999999]`, because `Number('gold')` is NaN.
 */
const GOODS = Object.keys(prices).map((key) => (Number(key) ? `[item:${key}:9999]` : `[${key}:-1:99999999]`));

test.each([1, 2, 3])(
  'no chain of forging, growth and shopping makes goods worth more than before (seed %i)',
  (seed) => {
    const ledger = new Ledger();
    const { player } = ledger;
    Object.assign(player, { level: 150, dungeonId: 900, vip: 15 });
    const random = seeded(seed);
    // On an empty collection this returns undefined, since the index is 0. That is why most
    // callers read the id with `?.`.
    const pick = <T>(all: Iterable<T>): T => {
      const list = [...all];
      return list[Math.floor(random() * list.length)];
    };
    ledger.give(GOODS.join(';'));
    ledger.give(BLUEPRINTS.map((id) => `[item:${id}:40]`).join(';'));
    ledger.give('[pet:1:3];[pet:5:2];[treasure:301:2];[treasure:501:2];[star:301:2];[star:501:2]');
    const heroRows = rows<{ id: number; quality: number }>('hero_list').all;
    // Takes the first hero row of each grade from 3 to 7. Five copies of each leave some to be
    // consumed by the others.
    const grades = [3, 4, 5, 6, 7].map((grade) => heroRows.find((row) => row.quality === grade && row.id > 1)!);
    for (const { id } of grades) for (let k = 0; k < 5; k++) addHero(player, id);
    for (const id of [30141, 60111, 60112, 60113, 60121, 60211]) for (let k = 0; k < 3; k++) addPiece(player, id);

    const bags: Record<string, () => { id: number }[]> = {
      hero: () => [...heroes(player).values()],
      equip: () => [...equipment(player).values()],
      star: () => [...lifeStars(player).values()],
      treasure: () => [...treasures(player).values()],
      pet: () => [...caughtBy(player).values()],
      item: () => [...bag(player).item.values()].filter(({ itemId }) => itemId > PRICELESS),
    };
    // `Object.assign` skips features that have no `melts`, so they need no filter.
    const melts = Object.assign({}, ...player.world.features.map((feature) => feature.melts));
    /** The value of everything that the player would get back. */
    const all = () => {
      let sum = 0;
      for (const coding in player.resources) sum += (prices[coding] ?? 0) * player.resources[coding as 'gold'];
      // Blueprints are left out here because `bags.item` covers them below. Without this limit
      // they would be counted twice.
      for (const { itemId, num } of bag(player).item.values())
        if (itemId < PRICELESS) sum += priceOf('item', itemId) * num;
      for (const type in bags) {
        for (const thing of bags[type]()) {
          // Things in use can't be melted, so they are taken off for this.
          const own = { ...thing };
          // The `in` check matters: a field added here to a thing that lacks it would stay, as
          // restoring the copy overwrites fields but removes none.
          for (const tie of ['teamPos', 'belongPid']) if (tie in thing) Object.assign(thing, { [tie]: 0 });
          try {
            // Heroes are asked for as if they were renewed, which leaves out their soul. `unspent`
            // then adds the bare hero at its better value. Other things are asked for as if they
            // were melted, so their ashes are included.
            const spent = melts[type].worth(player, thing.id, type === 'hero');
            sum += worth(spent) + (type === 'hero' ? unspent(thing as Hero) : 0);
          } catch {
            // Some things can't go into the fire.
          }
          // Reached after a refusal too, as the catch swallows it. Otherwise valuing would take
          // heroes out of the line-up and pieces off their wearers.
          Object.assign(thing, own);
        }
      }
      return sum;
    };

    // There is no `?.` here, so running out of heroes would end the test with an error instead of
    // a refused request.
    const hero = () => pick(heroes(player).values()).id;
    const piece = () => pick(equipment(player).values())?.id;
    const asks: (() => Asked)[] = [
      () => {
        const type = pick(Object.keys(bags));
        return ['WAR_FORGEFENJ', { type, resolvePids: [pick(bags[type]())?.id] }];
      },
      () => {
        const type = pick(['hero', 'equip', 'star', 'treasure']);
        return ['WAR_FORGECHSH', { type, targetPid: pick(bags[type]())?.id }];
      },
      () => ['WAR_ROLEAWAKEN', { targetPid: hero() }],
      () => ['WAR_HEROAWAKENZHUANH', { itemId: 702 + Math.floor(random() * 20), type: 1 }],
      () => ['EQUIP_DAZAO_ONE', { id: pick(BLUEPRINTS) }],
      () => ['EQUIP_DUIHUAN_ONE', { id1: 30011, id2: 30012 }],
      () => ['EQUIP_JICHENG_ONE', { id1: piece(), id2: piece() }],
      () => ['WAR_EQUIPSHJIE', { equipPids: [piece(), piece(), piece()] }],
      () => ['EQUIP_ON', { equiptPid: piece(), heroPid: hero() }],
      () => ['EQUIP_OFF', { equiptPid: piece() }],
      () => [
        'WAR_SHOPEXCHANGE',
        { shopId: Shops.furnace, goodsId: 902 + Math.floor(random() * 70), num: 1 + Math.floor(random() * 3) },
      ],
      // Requests that spend goods on growth.
      () => ['ROLE_UP', { id: hero(), type: 1 }],
      () => ['ROLE_REFINING', { id: hero(), type: 1 }],
      () => ['ROLE_ADVANCED', { id: hero(), consumeId: hero() }],
      () => ['ROLE_STAR', { id: hero() }],
      () => ['WAR_HEROAWAKEN', { heroPid: hero(), num: 999 }],
      () => ['WAR_HEROAWAKENDUANW', { heroPid: hero() }],
      ...(['EQUIP_UP', 'EQUIP_REFININT', 'EQUIP_JEWEL', 'EQUIP_STAR'] as const).map(
        (name) => (): Asked => [name, { equiptPid: piece(), type: 1 }],
      ),
      () => ['LIFESTAR_UPGRADE', { starPid: pick(bags.star())?.id, num: 10 }],
      ...(['WAR_BAOWULV', 'WAR_BAOWUZHULV'] as const).map(
        (name) => (): Asked => [name, { treasurePid: pick(bags.treasure())?.id, num: 10 }],
      ),
    ];
    // Names of the requests that went through at least once, for the check at the end.
    const done = new Set<RequestName>();
    let before = all();
    for (let k = 0; k < 1500; k++) {
      const [name, body] = pick(asks)();
      // Chance inside the request is fed from the same seeded generator as the choice of requests,
      // so a failing seed can be replayed.
      ledger.luck = [random()];
      try {
        ledger.client.request(name, body);
        done.add(name);
      } catch (error) {
        // A refusal is a normal outcome of a random request. Anything else that is thrown fails
        // the test.
        if (!(error as Error).message.startsWith('refused')) throw error;
      }
      const after = all();
      // The margin of 0.01 absorbs rounding in the sums of fractional prices. An array can't equal
      // a string, so this `expect` fails whenever it runs, and its message shows the step, the
      // request and the size of the gain.
      if (after > before + 0.01) expect([k, name, body, after - before]).toEqual('a loss');
      // Each step is compared with the one before it, not with the start. A gain is therefore
      // noticed even if earlier steps lost far more.
      before = after;
    }
    // Guards against a run that passes because nearly everything was refused: at least 15 of the
    // 24 request names must have succeeded.
    expect(done.size).toBeGreaterThan(14);
  },
);

test('heroes and pieces in use, and the player’s own figure, can be neither melted nor consumed', () => {
  const ledger = new Ledger();
  const { player } = ledger;
  Object.assign(player, { level: 150, dungeonId: 900 });
  ledger.give(GOODS.join(';'));
  const [fed, lined, guard, lead] = [1067, 1067, 1067, 0].map((heroId) => addHero(player, heroId));
  Object.assign(fed, { stages: 14 });
  Object.assign(lined, { teamPos: 5 });
  Object.assign(guard, { defCity: 3 });
  // With three stages the lead has growth to give back. Its renewal is then refused because of who
  // it is, not because there would be no goods to return.
  const grown = { level: 1, stages: 3 };
  for (const { id } of [lined, guard, Object.assign(lead, grown)]) {
    const all = [
      ledger.ask('WAR_FORGEFENJ', { type: 'hero', resolvePids: [id] }),
      ledger.ask('WAR_FORGECHSH', { type: 'hero', targetPid: id }),
      ledger.ask('WAR_ROLEAWAKEN', { targetPid: id }),
      ledger.ask('ROLE_ADVANCED', { id: fed.id, consumeId: id }),
    ];
    expect(all).toEqual([
      { refused: Codes.missing },
      { refused: Codes.missing },
      { refused: Codes.missing },
      { refused: Codes.noCard },
    ]);
  }
  const [worn, plain, other] = [60111, 60112, 60113].map((itemId) => addPiece(player, itemId));
  // One worn piece is enough to have the whole list refused, although the other two are free.
  Object.assign(worn, { belongPid: fed.id });
  const ids = [worn, plain, other].map(({ id }) => id);
  const all = [
    ledger.ask('WAR_FORGEFENJ', { type: 'equip', resolvePids: ids }),
    ledger.ask('WAR_EQUIPSHJIE', { equipPids: ids }),
    ledger.ask('EQUIP_JICHENG_ONE', { id1: worn.id, id2: plain.id }),
  ];
  expect(all).toEqual([{ refused: Codes.missing }, { refused: Codes.missing }, { refused: Codes.missing }]);
});

test('a hero who is renewed gives back every star stone', () => {
  const ledger = new Ledger();
  Object.assign(ledger.player, { level: 60, dungeonId: 500 });
  ledger.give('[hero:1002:1];[gold:-1:9999]');
  const hero = [...heroes(ledger.player).values()].find(({ heroId }) => heroId === 1002)!;
  // The state is set directly, without spending stones. The 8 expected below is 5 for the finished
  // star plus the 3 already put towards the next.
  Object.assign(hero, { star: 1, starExp: 3 });
  // The first star has cost five.
  expect(ledger.ask('WAR_FORGECHSH', { type: 'hero', targetPid: hero.id }).starStone).toBe(8);
});

test('a blueprint can be exchanged only for another slot of the same stage and grade', () => {
  const ledger = new Ledger();
  Object.assign(ledger.player, { level: 60, dungeonId: 500 });
  ledger.give('[item:30011:9];[gold:-1:9999];[copper:-1:9999999];[iron:-1:99999]');
  const change = (id2: number) => ledger.ask('EQUIP_DUIHUAN_ONE', { id1: 30011, id2 });
  expect(change(30012)).toMatchObject({ 'item:30012': 1 });
  // 30011 fails against itself because the slot must differ. The fit is checked before anything is
  // paid, so these refusals don't depend on what the first exchange has left over.
  expect([30011, 30021, 30022].map((id) => change(id).refused)).toEqual([1, 1, 1]);
});
