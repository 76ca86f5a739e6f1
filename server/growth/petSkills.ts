/*
 * Lets a player trade a pet's skills in two steps, so that a bad draw can be turned down. One
 * request takes the price and stores a draw in `offered`, and a second moves it into `skills`. The
 * locks are set beforehand by a third request, and both the price and the draw read them.
 */
import { some } from '../../src/config/items';
import { id, list } from '../core/body';
import { type Feature, request } from '../core/feature';
import { pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { sendLineUp } from '../player/heroes';
import { attributeOf, type Kind, type Pet, petSkills } from './petGrowth';
import { petOf } from './pets';

/** New skills for a pet. Locked places keep their skill, and each skill raises another value. */
function learn(player: Player, { skill_num }: Kind, { skills, locks }: Pet): number[] {
  const learnt = Array.from({ length: skill_num }, (_, k) => (locks.includes(k) ? skills[k] : 0));
  // Places are filled one by one, and `known` is built anew each time, so a pick also rules out
  // the attributes of locked skills in later places.
  for (const place of learnt.keys()) {
    if (learnt[place]) continue;
    const known = learnt.flatMap((skill) => (skill ? attributeOf(petSkills.find(skill)!) : []));
    const free = petSkills.all.filter((skill) => !known.includes(attributeOf(skill)));
    learnt[place] = player.world.pick(free, ({ pro }) => pro).id;
  }
  return learnt;
}

export const petSkillsFeature = {
  requests: {
    /** Offers a pet new skills. It keeps the old ones for now. */
    WAR_SHENCHONGJINXIL: request({ petId: id }, (player, { petId }) => {
      const [kind, pet] = petOf(player, petId);
      const { length } = pet.locks;
      pay(player, length ? `${kind.succinct};${some({ skillLock: length })}` : kind.succinct);
      pet.offered = learn(player, kind, pet);
      return { newSkillInfo: pet.offered.join(';') };
    }),
    /** Replaces the old skills by the offered ones. */
    WAR_SHENCHONGJIN: request({ petId: id }, (player, { petId }) => {
      const [, pet] = petOf(player, petId);
      // Without this, an empty offer would wipe out the pet's skills.
      if (!pet.offered.length) throw new Refusal(Codes.missing);
      pet.skills = pet.offered;
      pet.offered = [];
      sendLineUp(player);
    }),
    /** Sets which places are locked. */
    WAR_SHENCHONGJINSUO: request({ petId: id, locks: list(id) }, (player, { petId, locks }) => {
      const [kind, pet] = petOf(player, petId);
      // One place at least stays open: with four places, three locks pass.
      if (locks.length >= kind.skill_num) throw new Refusal(Codes.tooManyLocks);
      // A place past the end or not yet filled gives undefined, so it can't be locked.
      const areFit = new Set(locks).size === locks.length && locks.every((place) => pet.skills[place]);
      if (!areFit) throw new Refusal(Codes.malformed);
      pet.locks = locks;
    }),
  },
} satisfies Feature;
