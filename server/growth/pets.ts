import { Functions } from '../../src/config/functions';
import { addAll, type Cost, type Values } from '../../src/config/growth';
import { Items } from '../../src/config/items';
import type { LianLuVo } from '../../src/growth/forge/tables';
import { petRulesBy } from '../../src/growth/pets/rules';
import type { ShenChongBagEvent } from '../../src/growth/pets/ShenChongEvents';
import type {
  ShenChongGuWuVo,
  ShenChongLvVo,
  ShenChongPeiYuVo,
  ShenChongSkillVo,
  ShenChongVo,
} from '../../src/growth/pets/tables';
import { id, list } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge, grant, pay, readGoods, writeGoods } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { type Stack, stacks } from '../player/bag';
import { tellLineUp } from '../player/heroes';
import { fightingOf, shareOf } from '../player/strength';

type Kind = Row<typeof ShenChongVo> & { id: number; quality: number };

export const kinds = rows<Kind>('pet_main');
const skillRows = rows<Row<typeof ShenChongSkillVo>>('pet_skill');
const inspiring = rows<Row<typeof ShenChongGuWuVo>>('pet_inspire');
const petRules = petRulesBy({
  levels: rows<Row<typeof ShenChongLvVo>>('pet_level', 'level', 'quality').find,
  cultivation: rows<Row<typeof ShenChongPeiYuVo>>('pet_cultivate', 'quality', 'cultivate').find,
  skills: skillRows.find,
  inspiring: inspiring.find,
});
const ashes = rows<Row<typeof LianLuVo>>('forge', 'coding', 'quality');

/** Push that replaces the client's whole bag of pets. */
const BAG: Push<ShenChongBagEvent> = 6020;

const TOO_MANY_LOCKS = 100179;

export interface Pet {
  level: number;
  /** Steps of cultivation. */
  enhance: number;
  /** By place; those that wait to be kept. */
  skills: number[];
  offered: number[];
  /** Places whose skill stays. */
  locks: number[];
}

/** What lies in the bag, and who has joined the player, by kind. */
const state = slice('pets', ({ past }: Player) => ({ bag: new Map<number, Stack>(), pets: grownBy(past) }));
export const caughtBy = (player: Player) => state(player).bag;
export const petsOf = (player: Player) => state(player).pets;

/** How many steps a group is inspired: all of it has to be there, and has reached their levels. */
function inspiredOf(pets: Map<number, Pet>, group: number): number {
  const members = kinds.all.filter((kind) => kind.group === group);
  const lowest = Math.min(...members.map((kind) => pets.get(kind.id)?.level ?? 0));
  return inspiring.all.filter(({ level }) => level <= lowest).length;
}

/** What all pets are worth together. */
function sumsOf(pets: Map<number, Pet>): Values {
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
/** What that gives each hero of the line-up. */
export const gainsOf = (pets: Map<number, Pet>): Values => shareOf(sumsOf(pets));

/** What the next level takes, or the next step of cultivation. */
export const costOf = (kind: Kind, pet: Pet, track: 'level' | 'enhance'): Cost =>
  track === 'level' ? petRules.level(kind.id, kind.quality, pet.level) : petRules.cultivation(kind.quality, pet);

export const newborn = (): Pet => ({ level: 1, enhance: 0, skills: [], offered: [], locks: [] });

/** Somebody who goes on playing catches another kind every so many stages, the humble ones first. */
const [FIRST, APART] = [130, 45];
function grownBy(stage: number): Map<number, Pet> {
  const met = kinds.all.toSorted((a, b) => a.quality - b.quality);
  const count = Math.max(0, Math.ceil((stage - FIRST) / APART));
  return new Map(
    met.slice(0, count).map((kind, k) => {
      const since = stage - FIRST - k * APART;
      const grown = { level: 1 + Math.floor(since / 110), enhance: Math.floor(since / 50) };
      return [kind.id, { ...newborn(), ...grown, skills: skillsBy(kind, 1 + Math.floor(since / 250)) }];
    }),
  );
}

const attributeOf = (skill: Row<typeof ShenChongSkillVo>): string => skill.effect.split(':')[0];

/** One for each place, of that level, each for something else. */
function skillsBy({ id, skill_num }: Kind, level: number): number[] {
  const ofLevel = skillRows.all.filter((skill) => skill.level === level);
  return Array.from({ length: skill_num }, (_, k) => ofLevel[(id + k) % ofLevel.length].id);
}

/** What a pet learns anew: locked places keep their skill, and no two skills are for the same. */
function learn(player: Player, { skill_num }: Kind, { skills, locks }: Pet): number[] {
  const learnt = Array.from({ length: skill_num }, (_, k) => (locks.includes(k) ? skills[k] : 0));
  for (const place of learnt.keys()) {
    if (learnt[place]) continue;
    const known = learnt.flatMap((skill) => (skill ? attributeOf(skillRows.find(skill)!) : []));
    const free = skillRows.all.filter((skill) => !known.includes(attributeOf(skill)));
    learnt[place] = player.world.pick(free, ({ pro }) => pro).id;
  }
  return learnt;
}

/** The player's pet and its row, or a refusal. */
function petOf(player: Player, petId: number): [kind: Kind, pet: Pet] {
  requireOpen(player, Functions.pets);
  const pet = petsOf(player).get(petId);
  if (!pet) throw new Refusal(Codes.missing);
  return [kinds.find(petId)!, pet];
}

const grow = (track: 'level' | 'enhance') =>
  request({ petId: id }, (player, { petId }) => {
    const [kind, pet] = petOf(player, petId);
    charge(player, costOf(kind, pet, track));
    pet[track]++;
    tellLineUp(player);
  });

/** The stack of the bag that has this id. */
function stackOf(player: Player, id: number): Stack {
  const stack = [...caughtBy(player).values()].find((stack) => stack.id === id);
  if (!stack) throw new Refusal(Codes.missing);
  return stack;
}

/** After some months some more of those who are there run about, and some that wait to join. */
const LEFT =
  '[pet:1:12];[pet:5:6];[pet:9:3];[pet:2:8];[pet:16:1];[pet:19:2];[item:1102:12];[item:1103:60];[item:1104:900];[item:1105:25];[chip:500003:50];[chip:500006:36];[chip:500010:12]';

export const petsFeature = {
  goods: { pet: stacks('pet', 6, 'pet_main', (player) => caughtBy(player)) },
  newRole: (player) => void grant(player, '[pet:1:1]'),
  dress: (player) => void (player.past > FIRST && grant(player, LEFT)),
  entered: (player) => player.push(BAG, [...caughtBy(player).values()]),
  lineUpGains: (player) => gainsOf(petsOf(player)),
  boards: { 10: (player) => fightingOf(sumsOf(petsOf(player))) },
  profile: (player) => ({
    petInfos: [...petsOf(player)].map(([petId, { level, enhance, skills }]) => ({
      petId,
      level,
      enhance,
      skillInfo: skills.join(';'),
    })),
  }),
  melts: {
    pet: {
      fun: Functions.furnace,
      most: 8,
      worth(player, id) {
        const { itemId, num } = stackOf(player, id);
        return writeGoods(readGoods(ashes.find('pet', kinds.find(itemId)!.quality)!.reward, num));
      },
      take(player, id) {
        const { itemId, num } = stackOf(player, id);
        pay(player, `[pet:${itemId}:${num}]`);
      },
    },
  },
  requests: {
    WAR_SHENCHONG: request({}, (player) => ({
      petInfoDtoList: [...petsOf(player)].map(([petId, { level, enhance, skills, offered, locks }]) => ({
        petId,
        level,
        enhance,
        skillInfo: skills.join(';'),
        newSkillInfo: offered.join(';'),
        lockInfo: locks.join(';'),
      })),
    })),
    /** A caught pet joins the player */
    WAR_SHENCHONGJIHUO: request({ petId: id }, (player, { petId }) => {
      requireOpen(player, Functions.pets);
      if (!kinds.find(petId) || petsOf(player).has(petId)) throw new Refusal(Codes.missing);
      pay(player, `[pet:${petId}:1]`);
      petsOf(player).set(petId, newborn());
      tellLineUp(player);
    }),
    WAR_SHENCHONGLV: grow('level'),
    WAR_SHENCHONGPEIYU: grow('enhance'),
    /** The pet learns new skills, which wait beside the old ones */
    WAR_SHENCHONGJINXIL: request({ petId: id }, (player, { petId }) => {
      const [kind, pet] = petOf(player, petId);
      const { length } = pet.locks;
      pay(player, length ? `${kind.succinct};[item:${Items.skillLock}:${length}]` : kind.succinct);
      pet.offered = learn(player, kind, pet);
      return { newSkillInfo: pet.offered.join(';') };
    }),
    /** Keeps them */
    WAR_SHENCHONGJIN: request({ petId: id }, (player, { petId }) => {
      const [, pet] = petOf(player, petId);
      if (!pet.offered.length) throw new Refusal(Codes.missing);
      pet.skills = pet.offered;
      pet.offered = [];
      tellLineUp(player);
    }),
    /** All places that are locked from now on */
    WAR_SHENCHONGJINSUO: request({ petId: id, locks: list(id) }, (player, { petId, locks }) => {
      const [kind, pet] = petOf(player, petId);
      if (locks.length >= kind.skill_num) throw new Refusal(TOO_MANY_LOCKS);
      const areFit = new Set(locks).size === locks.length && locks.every((place) => pet.skills[place]);
      if (!areFit) throw new Refusal(Codes.malformed);
      pet.locks = locks;
    }),
  },
} satisfies Feature;
