import { addAll, type Cost, type Values } from '../../src/config/growth';
import { petRulesBy } from '../../src/growth/pets/rules';
import type {
  ShenChongGuWuVo,
  ShenChongLvVo,
  ShenChongPeiYuVo,
  ShenChongSkillVo,
  ShenChongVo,
} from '../../src/growth/pets/tables';
import { type Row, rows } from '../core/tables';
import { shareOf } from '../player/strength';

// The values of pets, the price of their growth, and the pets of neighbours.

export type Kind = Row<typeof ShenChongVo> & { id: number; quality: number };

export const petKinds = rows<Kind>('pet_main');
export const petSkills = rows<Row<typeof ShenChongSkillVo>>('pet_skill');
const inspiring = rows<Row<typeof ShenChongGuWuVo>>('pet_inspire');
const petRules = petRulesBy({
  levels: rows<Row<typeof ShenChongLvVo>>('pet_level', 'level', 'quality').find,
  cultivation: rows<Row<typeof ShenChongPeiYuVo>>('pet_cultivate', 'quality', 'cultivate').find,
  skills: petSkills.find,
  inspiring: inspiring.find,
});

export interface Pet {
  level: number;
  /** Steps of cultivation. */
  enhance: number;
  /** `skills` are those that the pet has, by place. `offered` are new ones that the player can keep instead. */
  skills: number[];
  offered: number[];
  /** Places whose skill doesn't change when the pet learns new ones. */
  locks: number[];
}

/** How many steps of inspiration a group has. The player needs all pets of the group, and the lowest level counts. */
function inspiredOf(pets: Map<number, Pet>, group: number): number {
  const members = petKinds.all.filter((kind) => kind.group === group);
  const lowest = Math.min(...members.map((kind) => pets.get(kind.id)?.level ?? 0));
  return inspiring.all.filter(({ level }) => level <= lowest).length;
}

/** The values of all pets together. */
export function sumsOf(pets: Map<number, Pet>): Values {
  const sums: Values = {};
  const inspired = new Map<number, number>();
  for (const [id, pet] of pets) {
    const kind = petKinds.find(id)!;
    const group = kind.group;
    if (!inspired.has(group)) inspired.set(group, inspiredOf(pets, group));
    addAll(sums, petRules.gains(kind.quality, pet, pet.skills, inspired.get(group)!));
  }
  return sums;
}
/** What pets add to each hero of the line-up. */
export const petGains = (pets: Map<number, Pet>): Values => shareOf(sumsOf(pets));

export type Track = 'level' | 'enhance';

/** The price of the next level, or of the next step of cultivation. */
export const costOf = (kind: Kind, pet: Pet, track: Track): Cost =>
  track === 'level' ? petRules.level(kind.id, kind.quality, pet.level) : petRules.cultivation(kind.quality, pet);

export const newborn = (): Pet => ({ level: 1, enhance: 0, skills: [], offered: [], locks: [] });

/** The stage at which neighbours catch their first pet. It has the lowest grade. */
export const FIRST_PET_AT = 130;
/** Campaign stages for each further kind of pet that a neighbour catches. */
const STAGES_APART = 45;
export function grownBy(stage: number): Map<number, Pet> {
  const met = petKinds.all.toSorted((a, b) => a.quality - b.quality);
  const count = Math.max(0, Math.ceil((stage - FIRST_PET_AT) / STAGES_APART));
  return new Map(
    met.slice(0, count).map((kind, k) => {
      const since = stage - FIRST_PET_AT - k * STAGES_APART;
      const grown = { level: 1 + Math.floor(since / 110), enhance: Math.floor(since / 50) };
      return [kind.id, { ...newborn(), ...grown, skills: skillsBy(kind, 1 + Math.floor(since / 250)) }];
    }),
  );
}

export const attributeOf = (skill: Row<typeof ShenChongSkillVo>): string => skill.effect.split(':')[0];

/** One skill of that level for each place. Each raises another value. */
function skillsBy({ id, skill_num }: Kind, level: number): number[] {
  const ofLevel = petSkills.all.filter((skill) => skill.level === level);
  return Array.from({ length: skill_num }, (_, k) => ofLevel[(id + k) % ofLevel.length].id);
}
