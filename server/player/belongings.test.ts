/*
 * Checks equipment and the bag through requests, as a client would send them. The fixture that
 * each test gets anew holds a player; tests give it goods, ask a request and compare the result.
 * That result carries the answer or the refusal code together with the change in each kind of
 * goods, so an exact match with a refusal alone also shows that nothing was spent. Draws of luck
 * come from a list that a test sets beforehand, which makes chance repeatable.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { Items } from '../../src/config/items';
import type { RequestName } from '../../src/core/net/RmList';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { bag } from './bag';
import { heroes, lineUp } from './heroes';
import { equipment, type Piece } from './pieces';

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
  Object.assign(ledger.player, { level: 30, dungeonId: 500 });
  // Starting money would blur the price tests: 199 copper must be too little for a step that costs
  // 200.
  ledger.player.resources.copper = 0;
});

/**
 * Requests name a stack by its own id, while the bag is keyed by the item's id, so this
 * translates. Without a stack it gives 0, and the request is then refused as missing.
 */
const stackId = (kind: 'item' | 'chip', itemId: number) => bag(ledger.player)[kind].get(itemId)?.id ?? 0;
/**
 * A Map keeps the order of insertion, so this is the newest entry. The map must not be empty.
 */
const lastOf = <T>(all: Map<number, T>): T => [...all.values()].at(-1)!;

describe('equipment', () => {
  /** A sword that every hero can wear, and a piece of a set that only fighters can wear. */
  const [SWORD, SET] = [30141, 60111];
  // Sets owner and growth directly on the piece just given, without the requests that normally
  // change them. A `belongPid` of 0 means that nobody wears it.
  const add = (itemId: number, belongPid = 0, growth: Partial<Piece> = {}): Piece => {
    ledger.give(`[equip:${itemId}:1]`);
    return Object.assign(lastOf(equipment(ledger.player)), { belongPid }, growth);
  };
  const hero = (place: number) => lineUp(ledger.player).find(({ teamPos }) => teamPos === place)!.id;
  const wearers = (...pieces: Piece[]) => pieces.map(({ belongPid }) => belongPid);

  test('is worn, replaced, exchanged between heroes and taken off', () => {
    const [first, second] = [add(SWORD), add(SWORD)];
    const [a, b] = [hero(1), hero(2)];
    const wear = (piece: Piece, heroPid: number) => ledger.ask('EQUIP_ON', { equiptPid: piece.id, heroPid });
    wear(first, a);
    expect(ledger.client.take('HeroInfoEvent').at(-1)[0]).toMatchObject({ id: a, fighting: expect.any(Number) });
    wear(second, b);
    // The first sword is on hero a and the second on hero b. Putting the first on b swaps them, so
    // a is left with the second and not with empty hands.
    wear(first, b);
    expect(wearers(first, second)).toEqual([b, a]);
    // A sword from the bag has no former wearer to swap with, so the one it replaces goes back to
    // belonging to nobody.
    wear(add(SWORD), b);
    expect(wearers(first, second)).toEqual([0, a]);
    ledger.ask('EQUIP_OFF_ALL', { heroPid: a });
    expect(wearers(first, second)).toEqual([0, 0]);
    // Both swords compete for the same place on one hero. They are put on in turn, so the later
    // one stays.
    expect(ledger.ask('EQUIP_ON_ALL', { equipts: [first.id, second.id], heroPid: b })).toEqual({});
    expect(wearers(first, second)).toEqual([0, b]);
    // The third hero is a magician.
    expect(wear(add(SET), hero(3))).toEqual({ refused: 100307 /* 这位英雄穿不了这… */ });
    expect(wear(first, 1)).toEqual({ refused: Codes.missing });
    expect(ledger.ask('EQUIP_OFF', { equiptPid: 1 })).toEqual({ refused: Codes.missing });
  });

  // Growth at its end in each respect, so that one constant serves the refusals of enhancing,
  // refining, gems and stars.
  const FULL = { enhanceLv: 40, refiningLv: 10, startLv: 2, jewels: '0;20;20;20;20' };
  // In the star rows a draw of 0.94 succeeds and 0.95 fails. The failure is reported as a refusal
  // and still costs 20 iron, but no star iron.
  test.each<[name: string, request: RequestName, growth: Partial<Piece>, goods: string, luck: number, outcome: object]>(
    [
      ['enhancing', 'EQUIP_UP', { enhanceLv: 4 }, '[copper:-1:500]', 0, { answer: [5], copper: -200 }],
      ['enhancing without money', 'EQUIP_UP', { enhanceLv: 4 }, '[copper:-1:199]', 0, { refused: Codes.noCopper }],
      ['enhancing to the end', 'EQUIP_UP', FULL, '[copper:-1:99999]', 0, { refused: 1501 /* 装备已强化到顶级 */ }],
      [
        'refining',
        'EQUIP_REFININT',
        { refiningLv: 1 },
        some({ refiningStone: 9 }),
        0,
        { answer: [2], refiningStone: -2 },
      ],
      [
        'refining to the end',
        'EQUIP_REFININT',
        FULL,
        some({ refiningStone: 99 }),
        0,
        { refused: 1502 /* 装备已精炼到顶级 */ },
      ],
      ['a gem', 'EQUIP_JEWEL', { jewels: '0;1;2;3;4' }, some({ defenceGem: 9 }), 0, { answer: [2, 3], defenceGem: -3 }],
      ['the best gem', 'EQUIP_JEWEL', FULL, some({ defenceGem: 99 }), 0, { refused: 1504 /* 宝玉已镶嵌到顶级 */ }],
      [
        'a star',
        'EQUIP_STAR',
        { startLv: 1 },
        some({ iron: 99, starIron: 9 }),
        0.94,
        { answer: [2], iron: -20, starIron: -2 },
      ],
      [
        'a star in vain',
        'EQUIP_STAR',
        { startLv: 1 },
        some({ iron: 99, starIron: 9 }),
        0.95,
        { refused: 100309, iron: -20 },
      ],
      ['a star without metal', 'EQUIP_STAR', {}, some({ iron: 9, starIron: 9 }), 0, { refused: Codes.noIron }],
      [
        'the last star',
        'EQUIP_STAR',
        FULL,
        some({ iron: 99, starIron: 9 }),
        0,
        { refused: 1503 /* 装备已升到最高星… */ },
      ],
    ],
  )('growth: %s', (_, request, growth, goods, luck, outcome) => {
    const { id } = add(SWORD, 0, growth);
    ledger.give(goods);
    ledger.luck = [luck];
    // One body serves all requests of the table. For gems, type 2 picks the entry at index 2 of
    // `jewels`: '0;1;2;3;4' holds 2 there, which grows to 3, hence the answer [2, 3]. The first
    // element of an answer is left out of the comparison.
    const { answer, ...rest } = ledger.ask(request, { equiptPid: id, heroPid: 0, type: 2, num: 1 });
    expect(answer ? { answer: answer.slice(1), ...rest } : rest).toEqual(outcome);
  });

  test('grows as far as the player can pay, beginning with the least grown piece', () => {
    const [sword, armour] = [add(SWORD, hero(1), { enhanceLv: 3 }), add(SWORD + 1, hero(1))];
    ledger.give('[copper:-1:400]');
    // The first four levels cost 40, 80, 120 and 160.
    expect(ledger.ask('EQUIP_UP_ALL', { heroPid: hero(1) })).toEqual({ copper: -400 });
    // The armour climbs from 0 to 3 for 240 copper and draws level with the sword. The remaining
    // 160 pays for one more step, which goes to the armour.
    expect(sword.enhanceLv).toBe(3);
    expect(armour.enhanceLv).toBe(4);
    expect(ledger.client.take('EquipInfoEvent').at(-1)).toEqual([
      expect.objectContaining({ id: armour.id, enhanceLv: 4 }),
    ]);
    expect(ledger.ask('EQUIP_UP_ALL', { heroPid: hero(1) })).toEqual({ refused: Codes.noCopper });
    expect(ledger.ask('EQUIP_REFININT_ALL', { heroPid: hero(1) })).toEqual({ refused: Codes.short });
    // Lowering the player's level afterwards puts the sword, at 3, beyond the limit, while a new
    // sword may still take its first step for 40.
    ledger.player.level = 1;
    ledger.give('[copper:-1:9999]');
    expect(ledger.ask('EQUIP_UP', { equiptPid: sword.id })).toEqual({ refused: 100308 /* 强化等级不能超过… */ });
    expect(ledger.ask('EQUIP_UP', { equiptPid: add(SWORD).id })).toMatchObject({ copper: -40 });
  });
});

describe('the bag', () => {
  // Too many items and too few fragments are refused with different codes: `combine` compares the
  // fragments itself, 25 against 3 times 10, whereas for items the refusal comes from paying.
  test.each<[name: string, goods: string, kind: 'item' | 'chip', itemId: number, count: number, outcome: object]>([
    [
      'a pill',
      some({ experiencePill: 3 }),
      'item',
      111,
      2,
      { answer: '[hero_exp:-1:10000]', experiencePill: -2, hero_exp: 10000 },
    ],
    [
      'a sack of items',
      some({ tokenSack: 1 }),
      'item',
      112,
      1,
      { answer: some({ normalToken: 10 }), tokenSack: -1, normalToken: 10 },
    ],
    [
      'more items than there are',
      some({ experiencePill: 3 }),
      'item',
      Items.experiencePill,
      4,
      { refused: Codes.short },
    ],
    [
      'an item that is not for use',
      some({ advancePill: 3 }),
      'item',
      Items.advancePill,
      1,
      { refused: Codes.notUsable },
    ],
    ['an item that is not there', '', 'item', Items.experiencePill, 1, { refused: Codes.missing }],
    ['a hero’s fragments', '[chip:101001:25]', 'chip', 101001, 2, { 'chip:101001': -20, hero: 2 }],
    ['too few fragments', '[chip:101001:25]', 'chip', 101001, 3, { refused: Codes.noPieces }],
  ])('uses %s, or refuses to', (_, goods, kind, itemId, cnt, outcome) => {
    ledger.give(goods);
    const type = kind === 'item' ? 1 : 2;
    expect(ledger.ask('WAR_BAGUSE', { pid: stackId(kind, itemId), cnt, type })).toEqual(outcome);
  });

  test('combines fragments of several heroes at once', () => {
    ledger.give('[chip:101001:10];[chip:101002:25];[chip:101003:5]');
    const [a, b, c] = [101001, 101002, 101003].map((id) => stackId('chip', id));
    const combineAll = (useMap: Record<number, number>) => ledger.ask('WAR_BAGUSEALL', { useMap, type: 2 });
    // Fragments come in sets of 10. The first stack gives one hero; the second holds 25, so the
    // wish for 3 is cut to 2. The third has only 5 and id 1 has no stack, but those refusals are
    // swallowed because something was combined.
    expect(combineAll({ [a]: 1, [b]: 3, [c]: 1, 1: 1 })).toEqual({ 'chip:101001': -10, 'chip:101002': -20, hero: 3 });
    expect([...heroes(ledger.player).values()].slice(-3).map(({ heroId }) => heroId)).toEqual([1001, 1002, 1002]);
    expect(combineAll({ [c]: 1 })).toEqual({ refused: Codes.noPieces });
    // With nothing wanted the loop never runs, so the refusal prepared before it is thrown.
    expect(combineAll({})).toEqual({ refused: Codes.noPieces });
    // The first stack was used up and removed, so this gift creates one with a new id. That is why
    // its id is looked up again below, while `b` still holds for the stack that kept 5.
    ledger.give('[chip:101001:99999];[chip:101002:99999]');
    // A request combines no more than 1000 heroes, as other players have to wait for it.
    expect(combineAll({ [b]: 9999, [stackId('chip', 101001)]: 9999 })).toEqual({ 'chip:101002': -10000, hero: 1000 });
  });

  test('takes no item whose contents do not exist', () => {
    ledger.give(some({ 'chip:101001': 10, tokenSack: 1, gemChest: 1, hero_point: 99999 }));
    const { goods } = ledger.player.world;
    // Only the check for existence is replaced, and only after the goods were given, so the player
    // really holds what the requests try to use.
    for (const coding of ['hero', 'item']) goods.set(coding, { ...goods.get(coding)!, exists: () => false });
    const answers = [
      ledger.ask('WAR_BAGUSE', { pid: stackId('chip', 101001), cnt: 1, type: 2 }),
      ledger.ask('WAR_BAGUSE', { pid: stackId('item', Items.tokenSack), cnt: 1, type: 1 }),
      ledger.ask('WAR_BAGUSEALL_ONE', { itemId: Items.gemChest, index: [0], num: [1] }),
    ];
    expect(answers).toEqual(answers.map(() => ({ refused: Codes.missing })));
  });

  test('draws no contents if the player wants to open more boxes than there are', () => {
    ledger.give(some({ bookScrap: 1 }));
    ledger.luck = [0.1, 0.2, 0.3];
    const open = (cnt: number) =>
      ledger.ask('WAR_BAGUSE', { pid: stackId('item', Items.bookScrap), cnt, type: 1 }).refused;
    expect(open(99999)).toBe(13610);
    // All three draws are still there, so the price was checked before the contents were drawn. In
    // the other order, a refused request would use up luck.
    expect(ledger.luck).toHaveLength(3);
    expect(open(1)).toBeUndefined();
    expect(ledger.luck.length).toBeLessThan(3);
  });

  test('gives the goods that the player has chosen from a box', () => {
    ledger.give(some({ gemChest: 3 }));
    const choose = (index: number[], num: number[], request: RequestName = 'WAR_BAGUSEALL_ONE') =>
      ledger.ask(request, { itemId: Items.gemChest, index, num });
    // The price is the sum of the counts, 1 + 1 = 2 chests, and each chosen reward is multiplied
    // by its own count. One chest remains, so asking for two next is refused.
    expect(choose([0, 3], [1, 1])).toEqual({
      answer: { award: some({ attackGem: 20, healthGem: 20 }) },
      gemChest: -2,
      attackGem: 20,
      healthGem: 20,
    });
    expect(choose([0], [2])).toEqual({ refused: Codes.short });
    expect(choose([4], [1])).toEqual({ refused: Codes.malformed });
    expect(choose([], [])).toEqual({ refused: Codes.malformed });
    // This request returns the same goods as a bare string, where the other wraps them in `award`.
    expect(choose([1], [1], 'WAR_BAGUSEALL_TWO')).toEqual({
      answer: some({ defenceGem: 20 }),
      gemChest: -1,
      defenceGem: 20,
    });
  });
});
