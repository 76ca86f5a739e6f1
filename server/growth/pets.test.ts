/*
 * Plays requests for pets against a ledger and checks what they cost, what they refuse and what
 * they leave behind. `ledger.ask` gives the change in goods or the refusal, while
 * `ledger.client.request` gives the answer itself. Each test gets a new ledger, and most put a pet
 * straight into the player's map with `own`, which skips catching and joining.
 */
import { beforeEach, expect, test } from 'vitest';
import type { RequestName } from '../../src/core/net/RmList';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import type { Feature } from '../core/feature';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';
import { newborn, type Pet } from './petGrowth';
import { caughtBy, petsFeature, petsOf } from './pets';

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
  Object.assign(ledger.player, { level: 90, dungeonId: 500 });
});

/**
 * Enough of everything for each case in the table below, so a refusal there comes from the state
 * of the pet and not from missing goods.
 */
const RICH = some({ 'pet:3': 99, skillLock: 9, skillDew: 99, petPill: 999, shapePill: 99 });
/** A pet of grade 5, with places for four skills. */
const PET = 3;
/**
 * Returns the object that the player's map holds, so a test sees later changes through it.
 */
const own = (pet: Partial<Pet> = {}) =>
  petsOf(ledger.player)
    .set(PET, { ...newborn(), ...pet })
    .get(PET)!;

test('the first pet stays in the bag until pets open, and can then join', () => {
  ledger.player.dungeonId = 130;
  expect(ledger.ask('WAR_SHENCHONGJIHUO', { petId: 1 })).toEqual({ refused: Codes.unknown });
  ledger.player.dungeonId = 131;
  expect(ledger.ask('WAR_SHENCHONGJIHUO', { petId: 2 })).toEqual({ refused: Codes.short });
  expect(ledger.ask('WAR_SHENCHONGLV', { petId: 1 })).toEqual({ refused: Codes.missing });
  expect(ledger.ask('WAR_SHENCHONGJIHUO', { petId: 1 })).toMatchObject({ 'pet:1': -1 });
  // The pet has joined by now, and that is checked before payment. Otherwise the empty bag would
  // give `Codes.short`, as for pet 2 above.
  expect(ledger.ask('WAR_SHENCHONGJIHUO', { petId: 1 })).toEqual({ refused: Codes.missing });
  const told = { level: 1, enhance: 0, skillInfo: '', newSkillInfo: '', lockInfo: '' };
  expect(ledger.client.request('WAR_SHENCHONG', {})).toEqual({ petInfoDtoList: [{ petId: 1, ...told }] });
});

// The pet starts as a newborn with the listed fields on top. The two cases of a new shape differ
// only in level: the step after the ninth passes at level 5 and is refused at level 4.
test.each<[name: string, request: RequestName, pet: Partial<Pet>, outcome: object]>([
  ['a level', 'WAR_SHENCHONGLV', { level: 6 }, { 'pet:3': -2 }],
  ['the last level', 'WAR_SHENCHONGLV', { level: 30 }, { refused: Codes.highest }],
  ['a step of cultivation', 'WAR_SHENCHONGPEIYU', {}, { petPill: -6 }],
  ['a new shape', 'WAR_SHENCHONGPEIYU', { enhance: 9, level: 5 }, { shapePill: -3 }],
  ['a new shape too early', 'WAR_SHENCHONGPEIYU', { enhance: 9, level: 4 }, { refused: Codes.petTooYoung }],
  ['the last step', 'WAR_SHENCHONGPEIYU', { enhance: 50, level: 30 }, { refused: Codes.highest }],
  ['learning without a lock', 'WAR_SHENCHONGJINXIL', {}, { skillDew: -1 }],
  [
    'learning with two locks',
    'WAR_SHENCHONGJINXIL',
    { skills: [101, 201, 301, 401], locks: [0, 2] },
    { skillDew: -1, skillLock: -2 },
  ],
  ['keeping what was never learnt', 'WAR_SHENCHONGJIN', {}, { refused: Codes.missing }],
])('growth of a pet: %s', (_, request, pet, outcome) => {
  own(pet);
  ledger.give(RICH);
  // The answer is set aside, so that the rest holds only goods or a refusal.
  const { answer, ...changes } = ledger.ask(request, { petId: PET });
  expect(changes).toEqual(outcome);
});

test('a pet keeps its locked skills, learns no two skills for the same attribute, and uses new ones once they are kept', () => {
  const petSkills = rows<{ id: number; effect: string }>('pet_skill');
  const pet = own({ skills: [110, 205, 305, 405] });
  ledger.give(RICH);
  const lock = (...locks: unknown[]) => ledger.ask('WAR_SHENCHONGJINSUO', { petId: PET, locks });
  // In turn: as many locks as places, the same place twice, a place after the last one (3), and
  // text instead of a number.
  expect([lock(0, 1, 2, 3), lock(0, 0), lock(4), lock('0;1')].map(({ refused }) => refused)).toEqual([100179, 1, 1, 1]);
  lock(0);
  for (const luck of [0, 0.3, 0.6, 0.99]) {
    ledger.luck = [luck];
    const { newSkillInfo } = ledger.client.request('WAR_SHENCHONGJINXIL', { petId: PET });
    const learnt = newSkillInfo.split(';').map(Number);
    expect(learnt).toHaveLength(4);
    expect(learnt[0]).toBe(110);
    expect(pet.skills[0]).toBe(110);
    expect(new Set(learnt.map((id: number) => petSkills.find(id)!.effect.split(':')[0])).size).toBe(4);
    // An offer alone changes nothing; the pet has the new skills only after the next request.
    expect(pet.skills).not.toEqual(learnt);
    ledger.ask('WAR_SHENCHONGJIN', { petId: PET });
    expect(pet.skills).toEqual(learnt);
    expect(pet.offered).toEqual([]);
  }
});

test('the furnace takes a whole stack of pets, and gives what it has announced', () => {
  ledger.give('[pet:5:4]');
  // The cast is needed for the third argument of `worth`, which the pets' own method doesn't
  // declare.
  const { pet } = (petsFeature as Feature).melts!;
  const stack = caughtBy(ledger.player).get(5)!;
  // The reward is multiplied by the size of the stack: four pets at 5 pills each make 20.
  expect(pet.worth(ledger.player, stack.id, false)).toBe(some({ petPill: 20 }));
  expect(ledger.ask('WAR_FORGEFENJ', { type: 'pet', resolvePids: [stack.id] })).toEqual({ 'pet:5': -4, petPill: 20 });
  expect(caughtBy(ledger.player).has(5)).toBe(false);
  expect(() => pet.worth(ledger.player, stack.id, false)).toThrow(new Refusal(Codes.missing));
});
