import { transient } from '../../../server/core/feature';
import { costOf, newborn, type Pet, petGains, petKinds } from '../../../server/growth/petGrowth';
import { Functions } from '../../../src/config/functions';
import { STEPS_OF_SHAPE } from '../../../src/growth/pets/rules';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const owned = transient((_walker: Walker) => new Map<number, Pet>());

/**
 * Pets. One of each kind joins the player, and the others raise it. All are cultivated. Their skills are left out, as
 * they depend on chance.
 */
export default {
  fun: Functions.pets,
  grow(walker) {
    const pets = owned(walker);
    for (const { id } of petKinds.all) if (!pets.has(id) && walker.bag.pay(`[pet:${id}:1]`)) pets.set(id, newborn());
    for (const track of ['level', 'enhance'] as const) {
      raise(
        [...pets],
        ([, pet]) => pet[track],
        ([id, pet]) => {
          const kind = petKinds.find(id)!;
          const rises = walker.bag.take(costOf(kind, pet, track));
          if (rises) pet[track]++;
          return rises;
        },
      );
    }
  },
  looks: (walker) =>
    [...owned(walker).values()].reduce((sum, { enhance }) => sum + 1 + Math.floor(enhance / STEPS_OF_SHAPE), 0),
  lineUp: (walker) => petGains(owned(walker)),
} satisfies Growth;
