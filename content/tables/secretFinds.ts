/*
 * Defines what each stage of the secret realm can yield. Every column of `finds` becomes one drop
 * per stage, and `findsAt` gives secret_main the ids of those drops under the same column names.
 * Both sides compute the ids with `dropId`, which keeps them in step.
 */
import { some } from '../../src/config/items';
import { oneOf } from './drop_list';
import { stages } from './equipList';
import { blueprintId } from './itemSeries';

// Finds in the secret realm: above all blueprints for sets, and items for treasures, beasts and heroes.

const FIRST_DROP = 3000;
const slots = [1, 2, 3, 4];
const blueprints = (quality: number, tier: number): string[] =>
  slots.map((slot) => `[item:${blueprintId(quality, tier, slot)}:1]`);
/** Higher stages have blueprints of grade 7, lower ones of grade 6. */
const best = (tier: number): string[] => blueprints(tier > 5 ? 7 : 6, tier);

/**
 * Spreads grades 3 to 7 over ten stages: stage 1 has 3, stage 4 has 3 + ceil(12 / 9) = 5, stage 10
 * has 7. The cap holds for later stages.
 */
const gradeAt = (tier: number): number => Math.min(3 + Math.ceil(((tier - 1) * 4) / 9), 7);
const treasureChips = (tier: number): string[] =>
  [1, 2].map((k) => `[chip:${400000 + gradeAt(tier) * 100 + ((tier + k * 2) % 4) + 1}:20]`);
/** Rewards by the column in which they stand. */
const finds: Record<string, (tier: number) => string[]> = {
  box_reward: (tier) => [
    some({ torch: 2 }),
    some({ rope: 2 }),
    some({ poisonPearl: 1 }),
    some({ copper: tier * 5000 }),
  ],
  cardbox_reward: (tier) => [some({ normalToken: tier }), some({ incense: tier * 2 }), some({ gold: tier * 10 })],
  wj_reward: (tier) => [...blueprints(6, tier), some({ iron: tier * 50 })],
  city_reward: (tier) => [...blueprints(6, tier), some({ starIron: tier * 3 })],
  // The two treasure chips differ at every stage, as their offsets lie 2 apart modulo 4: stage 1
  // ends in 4 and 2.
  hole_reward: (tier) => [some({ glazePowder: tier * 60 }), some({ glazeHeart: tier * 8 }), ...treasureChips(tier)],
  village_reward: (tier) => [
    some({ advancePill: tier * 5 }),
    some({ starStone: tier * 3 }),
    some({ refiningStone: tier * 10 }),
  ],
  monster_reward: (tier) => [some({ iron: tier * 20 }), some({ rations: 1 }), some({ salve: 1 })],
  boss_reward: best,
  summon_reward1: (tier) => [some({ inkOfEyes: tier * 2 }), some({ anyJade: 1 })],
  summon_reward2: best,
};
/**
 * The order of the keys is part of the ids. With ten kinds, stage 1 has 3010 to 3019; a new kind
 * shifts the ids of all stages.
 */
const kinds = Object.keys(finds);
const dropId = (tier: number, kind: number): number => FIRST_DROP + tier * kinds.length + kind;

export const realmDrops = stages.flatMap((tier) => kinds.map((kind, k) => oneOf(dropId(tier, k), finds[kind](tier))));
export const findsAt = (tier: number): Record<string, string> =>
  Object.fromEntries(kinds.map((kind, k) => [kind, String(dropId(tier, k))]));
