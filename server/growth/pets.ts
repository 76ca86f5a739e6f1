import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { LianLuVo } from '../../src/growth/forge/tables';
import type { ShenChongBagEvent } from '../../src/growth/pets/ShenChongEvents';
import { Rankings } from '../../src/modes/rankings/rules';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge, grant, pay, readGoods, writeGoods } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { type Stack, stacks } from '../player/bag';
import { sendLineUp } from '../player/heroes';
import { fightingOf } from '../player/strength';
import {
  costOf,
  FIRST_PET_AT,
  grownBy,
  type Kind,
  newborn,
  type Pet,
  petGains,
  petKinds,
  sumsOf,
  type Track,
} from './petGrowth';

const ashes = rows<Row<typeof LianLuVo>>('forge', 'coding', 'quality');

/** Push that replaces the client's whole bag of pets. */
const BAG: Push<ShenChongBagEvent> = 6020;

/** `bag` holds caught pets by kind. `pets` are those that have joined the player, one of each kind. */
const saved = slice('pets', ({ past }: Player) => ({ bag: new Map<number, Stack>(), pets: grownBy(past) }));
export const caughtBy = (player: Player) => saved(player).bag;
export const petsOf = (player: Player) => saved(player).pets;

/** The player's pet and its row. Refuses if the player doesn't have it. */
export function petOf(player: Player, petId: number): [kind: Kind, pet: Pet] {
  requireOpen(player, Functions.pets);
  const pet = petsOf(player).get(petId);
  if (!pet) throw new Refusal(Codes.missing);
  return [petKinds.find(petId)!, pet];
}

function join(player: Player, id: number): void {
  if (!petKinds.find(id) || petsOf(player).has(id)) throw new Refusal(Codes.missing);
  pay(player, `[pet:${id}:1]`);
  petsOf(player).set(id, newborn());
}

/** Takes one step of growth with a pet. */
const grow = (track: Track) =>
  request({ petId: id }, (player, { petId }) => {
    const [kind, pet] = petOf(player, petId);
    charge(player, costOf(kind, pet, track));
    pet[track]++;
    sendLineUp(player);
  });

/** The stack of the bag with that id. */
function stackOf(player: Player, id: number): Stack {
  const stack = [...caughtBy(player).values()].find((stack) => stack.id === id);
  if (!stack) throw new Refusal(Codes.missing);
  return stack;
}

/** What a veteran has in the bag: more pets of the kinds that have joined, and some that haven't joined yet. */
const LEFTOVERS = some({
  'pet:1': 12,
  'pet:5': 6,
  'pet:9': 3,
  'pet:2': 8,
  'pet:16': 1,
  'pet:19': 2,
  skillLock: 12,
  skillDew: 60,
  petPill: 900,
  shapePill: 25,
  'chip:500003': 50,
  'chip:500006': 36,
  'chip:500010': 12,
});

export const petsFeature = {
  goods: { pet: stacks('pet', 6, 'pet_main', (player) => caughtBy(player)) },
  newRole: (player) => void grant(player, '[pet:1:1]'),
  dress: (player) => void (player.past > FIRST_PET_AT && grant(player, LEFTOVERS)),
  entered: (player) => player.push(BAG, [...caughtBy(player).values()]),
  lineUpGains: (player) => petGains(petsOf(player)),
  boards: { [Rankings.pets]: (player) => fightingOf(sumsOf(petsOf(player))) },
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
        return writeGoods(readGoods(ashes.find('pet', petKinds.find(itemId)!.quality)!.reward, num));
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
    /** Lets a caught pet join the player. */
    WAR_SHENCHONGJIHUO: request({ petId: id }, (player, { petId }) => {
      requireOpen(player, Functions.pets);
      join(player, petId);
      sendLineUp(player);
    }),
    WAR_SHENCHONGLV: grow('level'),
    WAR_SHENCHONGPEIYU: grow('enhance'),
  },
} satisfies Feature;
