/*
 * Sends TEAM_UP to players set up in memory and checks which steps were taken, what they cost and
 * when the request is refused. `start` builds a new player on each call, and the goods it hands
 * out decide which steps can be paid. The tests then read the answer's `steps` or look at the
 * player's heroes, pieces, weapons and pets. A request that can take no step is refused and has no
 * `answer`, so some tests give hero experience just to keep it going.
 */
import { expect, test } from 'vitest';
import { equipId } from '../../content/tables/equipList';
import { shortages } from '../../src/core/text/codes';
import { NOBODY } from '../../src/player/hero/rules';
import { some } from '../../test/goods';
import { holdings, Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { beastsOf } from '../growth/beasts';
import { newborn } from '../growth/petGrowth';
import { petsOf } from '../growth/pets';
import { weaponsOf } from '../growth/weapons';
import { addHero, lineUp } from './heroes';
import { addPiece, equipment } from './pieces';

const GOODS = some({
  hero_exp: 60000,
  copper: 900000,
  advancePill: 300,
  starStone: 44,
  bodyTonic: 60,
  trainingPill: 900,
  refiningStone: 400,
  attackGem: 40,
  defenceGem: 40,
  magicGem: 40,
  healthGem: 40,
  herb: 40,
  redHerb: 40,
  purpleHerb: 40,
  goldenHerb: 40,
});

/** A player with three heroes. The last one has grown most and wears all four pieces. */
function start(goods = GOODS) {
  const ledger = new Ledger();
  Object.assign(ledger.player, { level: 40, dungeonId: 300 });
  ledger.player.resources.hero_exp = 0;
  const team = lineUp(ledger.player);
  Object.assign(team[2], { level: 25, stages: 2 });
  for (const slot of [1, 2, 3, 4]) addPiece(ledger.player, equipId(3, 1, 4, slot)).belongPid = team[2].id;
  ledger.give(goods);
  return { ledger, team, pieces: () => [...equipment(ledger.player).values()] };
}

test('raising the team lets all heroes grow evenly, and costs as much as the single steps', () => {
  // Two equal players: one sends TEAM_UP once, the other repeats its growth with the requests for
  // single steps. Equal holdings at the end then prove equal prices.
  const [all, single] = [start(), start()];
  const { answer } = all.ledger.ask('TEAM_UP', {});
  const { steps, heroes } = answer;
  const { dressing, weapons, waking, pets, formations, beasts, ...grown } = steps;
  expect([dressing, weapons, waking, pets, formations, beasts]).toEqual([0, 0, 0, 0, 0, 0]);
  expect(Math.min(...(Object.values(grown) as number[]))).toBeGreaterThan(0);
  const levels = heroes.map(({ level }: { level: number }) => level);
  expect(Math.max(...levels) - Math.min(...levels)).toBeLessThanOrEqual(1);

  const { ledger } = single;
  // A refusal fails the test here. Otherwise the loops below would run forever, as a refused
  // request brings them no closer to their goal.
  const ask = (name: Parameters<Ledger['ask']>[0], body: object) =>
    expect(ledger.ask(name, body).refused).toBe(undefined);
  for (const [k, hero] of single.team.entries()) {
    const { level, stages, star, starExp, atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt } = all.team[k];
    while (hero.stages < stages) ask('ROLE_ADVANCED', { id: hero.id, consumeId: 0 });
    while (hero.star < star) ask('ROLE_STAR', { id: hero.id });
    // Must follow the loop for stars, as a try that wins a star sets `starExp` back to 0.
    while (hero.starExp < starExp) ask('ROLE_STAR', { id: hero.id });
    while (hero.level < level) ask('ROLE_UP', { id: hero.id, type: 0 });
    // The four values take turns, so their sum is enough: for 2, 2, 1 and 1, six requests lead to
    // the same values. This relies on heroes that start untrained.
    for (let n = atkLtCnt + defLtCnt + mdefLtCnt + hpLtCnt; n > 0; n--) ask('ROLE_REFINING', { id: hero.id, type: 0 });
  }
  for (const [k, piece] of single.pieces().entries()) {
    const { enhanceLv, refiningLv, jewels } = all.pieces()[k];
    while (piece.enhanceLv < enhanceLv) ask('EQUIP_UP', { equiptPid: piece.id });
    while (piece.refiningLv < refiningLv) ask('EQUIP_REFININT', { equiptPid: piece.id });
    // The place in the list is the type of the gem: '2;1' asks for type 0 up to level 2, then for
    // type 1 up to level 1.
    for (const [type, level] of jewels.split(';').entries())
      while (Number(piece.jewels.split(';')[type]) < Number(level)) ask('EQUIP_JEWEL', { equiptPid: piece.id, type });
  }
  expect(holdings(ledger.player)).toEqual(holdings(all.ledger.player));
  expect(single.team).toEqual(all.team);
  expect(single.pieces()).toEqual(all.pieces());
});

test('raising the team spreads the goods for weapons evenly over those that are awake', () => {
  const { ledger } = start(some({ weaponIron: 60, weaponFluid: 30 }));
  const { player } = ledger;
  for (const id of [1, 2]) weaponsOf(player).set(id, { enhance: 1, refine: 1, star: 1 });
  const { weapons } = ledger.ask('TEAM_UP', {}).answer.steps;
  const [first, second] = [...weaponsOf(player).values()];
  // Both weapons began with 1 for `enhance` and 1 for `refine`, which makes the 4. Ending at 4 and
  // 2, and at 3 and 2, would be 7 steps.
  expect(weapons).toBe(first.enhance + first.refine + second.enhance + second.refine - 4);
  expect(first.enhance).toBeGreaterThan(1);
  expect(first.refine).toBeGreaterThan(1);
  expect(Math.abs(first.enhance - second.enhance)).toBeLessThanOrEqual(1);
});

test('raising the team wakes weapons whose seals are there, but not before the first one is awake', () => {
  // The hero experience pays for levels in the first request. Without any step that request would
  // be refused, and there would be no `woken` to look at.
  const { ledger } = start(some({ hero_exp: 60000, firstSeal: 1, 'item:902': 1 }));
  const { player } = ledger;
  player.dungeonId = 300;
  expect(ledger.ask('TEAM_UP', {}).answer).toMatchObject({ woken: [], steps: { waking: 0 } });
  weaponsOf(player).set(1, { enhance: 1, refine: 1, star: 1 });
  // Only the weapon that this request has woken is listed, not the first one, which was awake
  // before.
  expect(ledger.ask('TEAM_UP', {}).answer).toMatchObject({ woken: [2], steps: { waking: 1 } });
  expect(weaponsOf(player).get(2)).toEqual({ enhance: 1, refine: 1, star: 1 });
});

test('raising the team lets caught pets join and grow evenly, but not before the player has the first one', () => {
  const { ledger } = start(some({ hero_exp: 60000, petPill: 60, 'pet:1': 1, 'pet:2': 3 }));
  const { player } = ledger;
  player.dungeonId = 300;
  expect(ledger.ask('TEAM_UP', {}).answer.steps.pets).toBe(0);
  petsOf(player).set(1, newborn());
  const { pets } = ledger.ask('TEAM_UP', {}).answer.steps;
  const [first, second] = [...petsOf(player).values()];
  expect([first.level, second.level]).toEqual([3, 3]);
  expect(first.enhance).toBeGreaterThan(1);
  expect(Math.abs(first.enhance - second.enhance)).toBeLessThanOrEqual(1);
  // The levels add up to 6, less the 1 that was there before the request. The second pet joins
  // after that first count, so its level and `enhance` count as steps in full.
  expect(pets).toBe(5 + first.enhance + second.enhance);
});

test('raising the team a second time costs nothing, and is refused with the reason', () => {
  const { ledger } = start();
  ledger.ask('TEAM_UP', {});
  // Changed goods would stand beside the answer, so a result with nothing but `refused` also shows
  // that nothing was spent.
  expect(ledger.ask('TEAM_UP', {})).toEqual({ refused: 100304 /* 英雄经验不足 */ });
  Object.assign(ledger.player, { level: 1 });
  expect(ledger.ask('TEAM_UP', {})).toEqual({ refused: Codes.lordLevel });
});

test('one request to raise the team takes a limited number of steps, and the next one goes on', () => {
  const { ledger } = start(some({ copper: 900000000, hero_exp: 900000000, advancePill: 99999, trainingPill: 999999 }));
  const { player } = ledger;
  Object.assign(player, { level: 200, dungeonId: 1000 });
  for (const [k, heroId] of [1002, 1003, 1005, 1006, 1007, 1008, 1009].entries()) {
    const { id } = addHero(player, heroId, 5 + k);
    for (const slot of [1, 2, 3, 4]) addPiece(player, equipId(5, 8, 4, slot)).belongPid = id;
  }
  const take = () => Object.values<number>(ledger.ask('TEAM_UP', {}).answer.steps).reduce((sum, count) => sum + count);
  const taken = [take(), take()];
  // Holds for 3001 to 4000 steps. The sum may stay below the limit of 4000, because a step that is
  // refused uses up one of them, too, but isn't counted as growth.
  expect(Math.ceil(taken[0] / 1000)).toBe(4);
  expect(taken[1]).toBeGreaterThan(0);
});

test('raising the team keeps star stones that are too few for a star', () => {
  const { ledger } = start(some({ starStone: 4 }));
  // With no copper and no hero experience, no other step can hide the result: a single one would
  // turn the refusal into an answer.
  ledger.player.resources.copper = 0;
  expect(ledger.ask('TEAM_UP', {})).toEqual({ refused: shortages.hero_exp });
});

test('raising the team stops before an advance that consumes a hero', () => {
  // The player owns three more heroes, so a lack of them isn't what ends the advances. TEAM_UP
  // names none to be used up, and `advance` then refuses before it takes the price.
  const { ledger, team } = start(some({ advancePill: 9000, 'hero:1002': 3 }));
  Object.assign(ledger.player, { level: 100 });
  expect(ledger.ask('TEAM_UP', {}).hero).toBe(undefined);
  expect(team.map(({ stages }) => stages)).toEqual([14, 14, 14]);
});

test('raising the team keeps all star stones if the player gives them to nobody', () => {
  const { ledger } = start();
  // This id is set but matches no hero, so the list of those who may get stars is empty. Without a
  // favourite, the whole team would share them.
  const { answer, ...changes } = ledger.ask('TEAM_UP', { favourite: NOBODY });
  expect(answer.steps.stars).toBe(0);
  expect(answer.steps.levels).toBeGreaterThan(0);
  expect(changes).not.toHaveProperty('starStone');
});

test('raising the team is refused, and costs nothing, if the chosen beast can’t be fed', () => {
  const { ledger, team } = start(some({ hero_exp: 60000 }));
  ledger.player.dungeonId = 90;
  const levels = () => team.map(({ level }) => level);
  const before = levels();
  expect(ledger.ask('TEAM_UP', { beast: 4 })).toEqual({ refused: Codes.unknown });
  // This number already fails the check of the request's body, hence the other code.
  expect(ledger.ask('TEAM_UP', { beast: 99 })).toEqual({ refused: Codes.malformed });
  expect(levels()).toEqual(before);
});

test.each([
  ['a beast’s food', { level: 36, skill: 8 }, { lord_points: 9 }],
  ['words for its own skill', { level: 35, skill: 7 }, { beastWord: 500 }],
])('raising the team keeps %s if that is too little for a level of the beast', (_, growth, goods) => {
  const { ledger } = start('');
  const { player } = ledger;
  player.level = 100;
  Object.assign(beastsOf(player)[1], { ...growth, sch: 0 });
  player.resources.lord_points = 0;
  // Uses up whatever the player can still pay for. It ends because a request without any step is
  // refused, and from then on only the goods given below can make a difference.
  while (!ledger.ask('TEAM_UP', {}).refused);
  ledger.give(some(goods));
  // Feeding has brought no level, so the request has no step to show and passes on the refusal
  // that kept the heroes' levels from rising.
  expect(ledger.ask('TEAM_UP', { beast: 1 })).toEqual({ refused: shortages.hero_exp });
  ledger.give(some({ lord_points: 900, beastWord: 500 }));
  expect(ledger.ask('TEAM_UP', { beast: 1 }).answer.steps.beasts).toBeGreaterThan(1);
});
