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

// What pets are worth, what their growth takes, and how far neighbours' pets have come.

export type Kind = Row<typeof ShenChongVo> & { id: number; quality: number };

export const kinds = rows<Kind>('pet_main');
export const skillRows = rows<Row<typeof ShenChongSkillVo>>('pet_skill');
const inspiring = rows<Row<typeof ShenChongGuWuVo>>('pet_inspire');
const petRules = petRulesBy({
  levels: rows<Row<typeof ShenChongLvVo>>('pet_level', 'level', 'quality').find,
  cultivation: rows<Row<typeof ShenChongPeiYuVo>>('pet_cultivate', 'quality', 'cultivate').find,
  skills: skillRows.find,
  inspiring: inspiring.find,
});

export interface Pet {
  level: number;
  /** Steps of cultivation. */
  enhance: number;
  /** `skills` by place; `offered` are those that wait to be kept. */
  skills: number[];
  offered: number[];
  /** Places whose skill stays. */
  locks: number[];
}

/** How many steps a group is inspired: all of it has to be there, and has reached their levels. */
function inspiredOf(pets: Map<number, Pet>, group: number): number {
  const members = kinds.all.filter((kind) => kind.group === group);
  const lowest = Math.min(...members.map((kind) => pets.get(kind.id)?.level ?? 0));
  return inspiring.all.filter(({ level }) => level <= lowest).length;
}

/** What all pets are worth together. */
export function sumsOf(pets: Map<number, Pet>): Values {
  const sums: Values = {};
  const inspired = new Map<number, number>();
  for (const [id, pet] of pets) {
    const kind = kinds.find(id)!;
    const group = kind.group;
    if (!inspired.has(group)) inspired.set(group, inspiredOf(pets, group));
    addAll(sums, petRules.gains(kind.quality, pet, pet.skills, inspired.get(group)!));
  }
  return sums;
}
/** What pets give each hero of the line-up. */
export const petGains = (pets: Map<number, Pet>): Values => shareOf(sumsOf(pets));

export const tracks = ['level', 'enhance'] as const;
export type Track = (typeof tracks)[number];

/** What the next level takes, or the next step of cultivation. */
export const costOf = (kind: Kind, pet: Pet, track: Track): Cost =>
  track === 'level' ? petRules.level(kind.id, kind.quality, pet.level) : petRules.cultivation(kind.quality, pet);

export const newborn = (): Pet => ({ level: 1, enhance: 0, skills: [], offered: [], locks: [] });

/** Stage at which neighbours catch their first pet, one of a humble kind. */
export const FIRST_PET_AT = 130;
/** Stages from there to each further kind. */
const STAGES_APART = 45;
export function grownBy(stage: number): Map<number, Pet> {
  const met = kinds.all.toSorted((a, b) => a.quality - b.quality);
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

/** A skill of that level for each place, each of them for something else. */
function skillsBy({ id, skill_num }: Kind, level: number): number[] {
  const ofLevel = skillRows.all.filter((skill) => skill.level === level);
  return Array.from({ length: skill_num }, (_, k) => ofLevel[(id + k) % ofLevel.length].id);
}
