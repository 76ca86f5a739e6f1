import { Functions } from '../../config/functions';
import { raiseEvenly, type Values } from '../../config/growth';
import { isOpen } from '../../core/feature';
import type { Purse } from '../../player/Purse';
import { total } from '../../player/strength';
import { ShenChongData } from './ShenChongData';
import { petRules, type ShenChongVo } from './tables';

/** The levels of a pet that has just joined. */
export const joined = { level: 1, enhance: 0, skillInfo: '' };

/** What the pets give to the whole team. Pets of a complete group inspire each other. */
export const petGains = (pets: ShenChongVo[]): Values =>
  total(
    ...pets.map((pet) => {
      const inspired = ShenChongData.instance.getGuWulv(pet.group, pets);
      return petRules.gains(pet.quality, pet, pet.skillInfo.split(';'), inspired);
    }),
  );

/**
 * What all pets give now, and what they would give if the button for the whole team was used: all waiting pets join,
 * and all share what the purse holds.
 */
export function sharedFood(purse: Purse): [now: Values, then: Values] {
  const { shenChList, shenChBagList } = ShenChongData.instance;
  const now = petGains(shenChList);
  if (!isOpen(Functions.pets) || !shenChList.length) return [now, now];
  const newcomers = shenChBagList.filter(
    ({ itemId }) => !ShenChongData.instance.getShenchong(itemId) && purse.pay(`[pet:${itemId}:1]`),
  );
  const pets: ShenChongVo[] = [
    ...shenChList.map((pet) => Object.create(pet)),
    ...newcomers.map((pet) => Object.assign(Object.create(pet), joined)),
  ].sort((a, b) => a.itemId - b.itemId);
  raiseEvenly(
    pets.flatMap((pet) => (['level', 'enhance'] as const).map((track) => ({ pet, track }))),
    ({ pet, track }) => pet[track],
    ({ pet, track }) => {
      const { itemId, quality, level } = pet;
      const cost = track === 'level' ? petRules.level(itemId, quality, level) : petRules.cultivation(quality, pet);
      const isPaid = purse.take(cost);
      if (isPaid) pet[track]++;
      return isPaid;
    },
  );
  return [now, petGains(pets)];
}
