/*
 * Plays requests about heroes and the line-up against a `Ledger` and compares what comes back: the
 * answer or the refusal code, and the goods that the request changed. Levels, advances, training
 * and stars share the table runner `check`, which sets up player, hero and bag for each row and
 * then sends one request. The line-up tests instead run several requests in a row, so their steps
 * build on each other and can't be reordered. A new ledger before each test keeps the tests apart.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { RequestName } from '../../src/core/net/RmList';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { type Hero, heroes, lineUp } from './heroes';
import { equipment } from './pieces';

/**
 * Both variables are filled before each test, so they can be read only inside a test or a function
 * that it calls, not while the case tables are built.
 */
let ledger: Ledger;
let hero: Hero;
/**
 * High enough that neither level nor progress stands in the way, unless a case sets a lower value.
 */
const LEVELS = { level: 60, dungeonId: 500 };

/** A name, fields of the player and of the hero, goods in the bag, the request's body, and the expected outcome. */
type Case = [name: string, player: object, hero: Partial<Hero>, goods: string, body: object, outcome: object];

beforeEach(() => {
  ledger = new Ledger();
  // A hero of grade 3.
  hero = lineUp(ledger.player).find(({ heroId }) => heroId === 1001)!;
  // Clears the experience, so that a case has exactly what it gives: with 20, the first level at
  // 27 can't be paid.
  Object.assign(ledger.player.resources, { hero_exp: 0 });
});

const check = (request: RequestName, cases: Case[]) =>
  test.each(cases)('%s', (_, player, growth, goods, body, outcome) => {
    // The case's own fields come last and win over `LEVELS`.
    Object.assign(ledger.player, LEVELS, player);
    Object.assign(hero, growth);
    // Goods are given before the request, and the outcome doesn't count them: a case with 100
    // experience expects just the -27 that the request spends.
    ledger.give(goods);
    expect(ledger.ask(request, { id: hero.id, ...body })).toEqual(outcome);
  });
/**
 * Compares only the named fields of the hero. The outcome around it is compared as a whole, so a
 * cost that a case doesn't list makes it fail.
 */
const answer = (growth: Partial<Hero>) => expect.objectContaining(growth);

describe('a hero gains levels', () => {
  const one = { type: 0 };
  const ten = { type: 1 };
  // The first two levels cost 27 and 32, together 59. With 80 experience, 21 are left, which
  // doesn't pay for a third level, so a request for ten ends at level 3 without a refusal.
  check('ROLE_UP', [
    ['one', {}, {}, '[hero_exp:-1:100]', one, { answer: answer({ level: 2 }), hero_exp: -27 }],
    [
      'as many of ten as the player can pay',
      {},
      {},
      '[hero_exp:-1:80]',
      ten,
      { answer: answer({ level: 3 }), hero_exp: -59 },
    ],
    [
      'up to the player’s level',
      { level: 3 },
      {},
      '[hero_exp:-1:999]',
      ten,
      { answer: answer({ level: 3 }), hero_exp: -59 },
    ],
    [
      'not above the player’s level',
      { level: 5 },
      { level: 5 },
      '[hero_exp:-1:999]',
      one,
      { refused: Codes.lordLevel },
    ],
    ['not before an advance', {}, { level: 20 }, '[hero_exp:-1:9999]', one, { refused: 100302 /* 需要先突破英雄 */ }],
    ['not without experience', {}, {}, '[hero_exp:-1:20]', ten, { refused: 100304 /* 英雄经验不足 */ }],
    [
      'not after the last',
      { level: 300 },
      { level: 200, stages: 30 },
      '[hero_exp:-1:9]',
      one,
      { refused: Codes.highest },
    ],
  ]);
});

describe('a hero advances', () => {
  const alone = { consumeId: 0 };
  check('ROLE_ADVANCED', [
    ['for the first time', {}, {}, some({ advancePill: 9 }), alone, { answer: answer({ stages: 1 }), advancePill: -1 }],
    ['not without pills', {}, { stages: 4 }, some({ advancePill: 4 }), alone, { refused: Codes.short }],
    ['not ahead of the player', { level: 4 }, {}, some({ advancePill: 9 }), alone, { refused: Codes.lordLevel }],
    ['not before advances open', { dungeonId: 2 }, {}, some({ advancePill: 9 }), alone, { refused: Codes.unknown }],
    [
      'not without a spare hero',
      { level: 99 },
      { stages: 14 },
      some({ advancePill: 99 }),
      alone,
      { refused: Codes.noCard },
    ],
    [
      'not after the last',
      { level: 999 },
      { stages: 35 },
      some({ advancePill: 99 }),
      alone,
      { refused: Codes.highest },
    ],
  ]);

  test('by consuming a spare hero, but no trained one, no fighter, and not the player’s own figure', () => {
    Object.assign(ledger.player, { level: 99, dungeonId: 500 });
    // All three cards of 1002 are alike at first. Each of the next changes spoils one card in a
    // single respect, so that a refusal can have only that cause.
    ledger.give(some({ advancePill: 199, 'hero:1002': 3 }));
    hero.stages = 14;
    const all = [...heroes(ledger.player).values()];
    const [spare, trained, fighting] = all.filter(({ heroId }) => heroId === 1002);
    trained.level = 2;
    fighting.teamPos = 4;
    const lead = all.find(({ heroId }) => heroId < 2)!;
    // Off the line-up, the player's own figure can't be refused for having a place, only for being
    // that figure.
    lead.teamPos = 0;
    const feed = (card: Hero) => ledger.ask('ROLE_ADVANCED', { id: hero.id, consumeId: card.id });
    // The last of the four is the hero who advances, offered as the hero's own price.
    expect([trained, fighting, lead, hero].map(feed)).toEqual(Array(4).fill({ refused: Codes.noCard }));
    expect(feed(spare)).toEqual({ answer: answer({ stages: 15 }), advancePill: -117, hero: -1 });
    // A total of 0 under the card's own id tells the client that this card is gone.
    expect(ledger.client.take('BagChangeEvent').at(-1)).toContainEqual({
      type: 'hero',
      pid: spare.id,
      itemId: 1002,
      number: 0,
    });
  });
});

describe('a hero is trained', () => {
  const goods = some({ trainingPill: 300, bodyTonic: 50, herb: 50, redHerb: 50, purpleHerb: 50, goldenHerb: 50 });
  // Each training takes these two materials, and four herbs of the kind that belongs to the
  // trained value.
  const cost = (times: number) => ({ trainingPill: -22 * times, bodyTonic: -times });
  const even = (count: number) => ({ atkLtCnt: count, defLtCnt: count, mdefLtCnt: count, hpLtCnt: count });
  // Training goes round the four values. Ten times from zero gives 3, 3, 2 and 2, hence 12 herbs
  // of two kinds and 8 of the others.
  check('ROLE_REFINING', [
    ['in attack first', {}, {}, goods, { type: 0 }, { answer: answer({ atkLtCnt: 1 }), ...cost(1), herb: -4 }],
    [
      'in one value after the other',
      {},
      { atkLtCnt: 1 },
      goods,
      { type: 0 },
      { answer: answer({ defLtCnt: 1 }), ...cost(1), redHerb: -4 },
    ],
    [
      'ten times, with herbs for each value',
      {},
      {},
      goods,
      { type: 1 },
      {
        answer: answer({ atkLtCnt: 3, mdefLtCnt: 2 }),
        ...cost(10),
        herb: -12,
        redHerb: -12,
        purpleHerb: -8,
        goldenHerb: -8,
      },
    ],
    [
      'not above the limit of the player’s level',
      { level: 1 },
      even(12),
      goods,
      { type: 0 },
      { refused: Codes.lordLevel },
    ],
    ['not if a material is missing', {}, {}, some({ trainingPill: 200 }), { type: 0 }, { refused: Codes.short }],
  ]);
});

describe('a hero gains stars', () => {
  const stone = some({ starStone: 50 });
  // The first star needs five points, so a hero with four gets it with one stone, and the points
  // start at 0 again. At star 6 with 34 points, one stone is missing too, and the other 49 stay in
  // the bag.
  check('ROLE_STAR', [
    ['a step nearer with each stone', {}, {}, stone, {}, { answer: { starExp: 1 }, starStone: -1 }],
    [
      'with the last stone',
      {},
      { starExp: 4 },
      stone,
      {},
      { answer: { heroInfo: answer({ star: 1, starExp: 0 }) }, starStone: -1 },
    ],
    [
      'for no more stones than are missing',
      {},
      { star: 6, starExp: 34 },
      stone,
      {},
      { answer: { heroInfo: answer({ star: 7 }) }, starStone: -1 },
    ],
    ['not without stones', {}, {}, '', {}, { refused: Codes.short }],
    ['not ahead of the player', { level: 14 }, {}, stone, {}, { refused: Codes.lordLevel }],
    ['not after the last', { level: 999 }, { star: 25 }, stone, {}, { refused: Codes.highest }],
  ]);
});

describe('the line-up', () => {
  const places = () => Object.fromEntries(lineUp(ledger.player).map(({ teamPos, heroId }) => [teamPos, heroId]));
  // Gives a new hero outside the line-up. A `Map` keeps the order of insertion, so the newest hero
  // is the last one.
  const bench = (heroId: number) => {
    ledger.give(`[hero:${heroId}:1]`);
    return [...heroes(ledger.player).values()].at(-1)!;
  };
  // Gives the refusal code, or `undefined` on success. Each call adds a new card, even if the hero
  // is then refused.
  const join = (heroId: number, pos: number) => ledger.ask('FORMATION_ON', { heroPid: bench(heroId).id, pos }).refused;
  const move = (from: number, pos: number) =>
    ledger.ask('FORMATION_EXCHANGEROLES', {
      heroPid: lineUp(ledger.player).find(({ teamPos }) => teamPos === from)!.id,
      pos,
    }).refused;
  const lead = () => ledger.player.roleid;

  test('takes each kind of hero once, and only at places that are open', () => {
    ledger.player.dungeonId = 6;
    // 1001 already stands at place 2, and a second card of that kind may not join at another
    // place.
    expect(join(1001, 4)).toBe(100305);
    expect(join(1002, 4)).toBeUndefined();
    // Place 5 is on the field but not open yet, 8 is in reserve, and 0 is no place at all. Each
    // has a code of its own.
    expect(join(1003, 5)).toBe(100000);
    expect(join(1003, 8)).toBe(2);
    expect(join(1003, 0)).toBe(1);
    expect(places()).toEqual({ 1: lead(), 2: 1001, 3: 1004, 4: 1002 });
    // A hero can take the place of another one of the same kind.
    expect(join(1002, 4)).toBeUndefined();
    // Here the newcomer is of another kind, and 1001 leaves the line-up.
    expect(join(1003, 2)).toBeUndefined();
    expect(places()).toEqual({ 1: lead(), 2: 1003, 3: 1004, 4: 1002 });
  });

  test('lets heroes change places, but keeps at least one in front', () => {
    ledger.player.dungeonId = 500;
    // Place 2 is taken, so the two heroes swap. The next two moves go to empty places.
    expect(move(1, 2)).toBeUndefined();
    expect(move(3, 7)).toBeUndefined();
    expect(move(7, 8)).toBeUndefined();
    expect(places()).toEqual({ 1: 1001, 2: lead(), 8: 1004 });
    expect(move(1, 9)).toBeUndefined();
    // The player's figure is now the only one in front and can't leave for an empty place. The
    // swap with 8 works, as 1004 comes forward in exchange.
    expect(move(2, 10)).toBe(100143);
    expect(move(2, 8)).toBeUndefined();
    expect(places()).toEqual({ 2: 1004, 8: lead(), 9: 1001 });
    // Fills places 3 to 7: 1002 and 1003 go to 3 and 4, and 1005 to 1007 go to 5 to 7. With 1004
    // at 2, six heroes are on the field. A move to the empty place 1 would make seven and is
    // refused, while a swap with place 3 keeps six.
    for (const heroId of [1002, 1003, 1005, 1006, 1007]) join(heroId, heroId - 999 + (heroId > 1003 ? -1 : 0));
    expect(move(9, 1)).toBe(100000);
    expect(move(9, 3)).toBeUndefined();
  });

  test('hands equipment over to the newcomer', () => {
    ledger.player.dungeonId = 500;
    ledger.give('[equip:30141:1]');
    const [{ id }] = equipment(ledger.player).values();
    const [old] = lineUp(ledger.player);
    ledger.ask('EQUIP_ON', { equiptPid: id, heroPid: old.id });
    const next = bench(1002);
    ledger.ask('FORMATION_ON', { heroPid: next.id, pos: old.teamPos });
    const { client } = ledger;
    expect(client.last('EquipInfoEvent')).toEqual([expect.objectContaining({ id, belongPid: next.id })]);
    // The list must hold exactly these two records: the hero who left and the one who came.
    expect(client.last('HeroInfoEvent')).toEqual([
      answer({ id: old.id, teamPos: 0 }),
      answer({ id: next.id, teamPos: 1 }),
    ]);
  });

  test('is stronger in a formation, and the more so the higher its level is', () => {
    // Reads the last hero record pushed and takes the events away, so each call needs a push since
    // the one before.
    const power = () => ledger.client.take('HeroInfoEvent').flat().at(-1).fighting;
    ledger.player.dungeonId = 61;
    // The first number is the formation in use, and the others are levels, 0 for one that isn't
    // open.
    expect(ledger.ask('FORMATION_TACTICALVO', {}).answer.slice(0, 3)).toEqual([0, 0, 0]);
    expect(ledger.ask('FORMATION_LEVELTACTICALVO', { formationId: 1 })).toEqual({ refused: Codes.unknown });
    ledger.player.dungeonId = 63;
    ledger.give(some({ formationPage: 10 }));
    expect(ledger.ask('FORMATION_LEVELTACTICALVO', { formationId: 2 })).toEqual({ refused: Codes.missing });
    expect(ledger.ask('FORMATION_LEVELTACTICALVO', { formationId: 1 })).toEqual({ formationPage: -1 });
    const before = power();
    // The first raise led from level 1 to 2 for one page. This one leads to 3 and costs two.
    expect(ledger.ask('FORMATION_LEVELTACTICALVO', { formationId: 1 })).toEqual({ formationPage: -2 });
    const raised = power();
    expect(ledger.ask('FORMATION_USETACTICALVO', { formationId: 1 }).answer.slice(0, 3)).toEqual([1, 3, 0]);
    expect(raised).toBeGreaterThan(before);
    // The level is still 3. The gain comes from the special effect, which only the formation in
    // use adds.
    expect(power()).toBeGreaterThan(raised);
  });
});
