/*
 * Sends the player's actions with pets to the server and writes the answers into `ShenChongData`.
 * Most answers are used only as a confirmation: the change itself is worked out here from the
 * event that was sent. Counters go up last, when the pet and the fields that describe the change
 * are already in place.
 */
import { initObject } from '../../config/loading/table';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { PetSteps, ShenChongData } from './ShenChongData';
import {
  ShenChongBagEvent,
  ShenChongBaoCEvent,
  ShenChongEvent,
  ShenChongJHEvent,
  ShenChongLvEvent,
  ShenChongPYEvent,
  ShenChongSuoEvent,
  ShenChongXiLEvent,
} from './ShenChongEvents';
import { ShenChongDefinition, type ShenChongVo } from './tables';

/** A pet with the values of its row and the fields that the server has sent. */
function petOf(id: number, fields: object): ShenChongVo {
  const pet = ShenChongDefinition.instance.getVo(id);
  initObject(pet, fields);
  return pet;
}

const PET_BAG = 6;

export const ShenChongBagCommand = command(ShenChongBagEvent, ({ data }) => {
  const pets = ShenChongData.instance;
  // The event brings the whole bag, so the old list goes first. Data that isn't a list leaves the
  // bag empty.
  pets.shenChBagList = [];
  if (!Array.isArray(data)) return;
  for (const stack of data) if (stack.bagType === PET_BAG) pets.addList(petOf(stack.itemId, stack));
});

const ShenChongCommand = command(ShenChongEvent, RmList.WAR_SHENCHONG, {
  reply(answer) {
    const all = answer?.petInfoDtoList;
    // Replaces all pets at once. An answer without a list means no pets.
    ShenChongData.instance.shenChList = Array.isArray(all) ? all.map((pet) => petOf(pet.petId, pet)) : [];
    ShenChongData.instance.update++;
  },
});

const ShenChongJHCommand = command(ShenChongJHEvent, RmList.WAR_SHENCHONGJIHUO, {
  body: ({ pid: petId }) => ({ petId }),
  reply(_, { pid }) {
    ShenChongData.instance.shenchId = pid;
    // Adds the pet if it is new and sets it to level 1 without cultivation.
    ShenChongData.instance.getjihuonum(pid);
    ShenChongData.instance.update++;
  },
});

const ShenChongLvCommand = command(ShenChongLvEvent, RmList.WAR_SHENCHONGLV, {
  body: ({ shid: petId }) => ({ petId }),
  // `getBaoWu` adds the level and moves the counters itself, so none goes up here.
  reply: (_, { shid }) => ShenChongData.instance.getBaoWu(shid, PetSteps.level),
});
const ShenChongPYCommand = command(ShenChongPYEvent, RmList.WAR_SHENCHONGPEIYU, {
  body: ({ shid: petId }) => ({ petId }),
  reply: (_, { shid }) => ShenChongData.instance.getBaoWu(shid, PetSteps.cultivation),
});

const ShenChongXiLCommand = command(ShenChongXiLEvent, RmList.WAR_SHENCHONGJINXIL, {
  body: ({ pid: petId }) => ({ petId }),
  reply(answer, { pid }) {
    const pets = ShenChongData.instance;
    assign(pets, { jinType: 1, shenchId: pid });
    // The new skills wait beside the old ones until `ShenChongBaoCCommand` puts them in their
    // place.
    pets.getjihuonum1(pid, answer?.newSkillInfo);
    pets.jinupdate++;
  },
});
const ShenChongBaoCCommand = command(ShenChongBaoCEvent, RmList.WAR_SHENCHONGJIN, {
  body: ({ pid: petId }) => ({ petId }),
  reply(_, { pid }) {
    const pets = ShenChongData.instance;
    assign(pets, { jinType: 2, shenchId: pid });
    pets.getjihuonum2(pid);
    pets.jinupdate++;
  },
});
const ShenChongSuoCommand = command(ShenChongSuoEvent, RmList.WAR_SHENCHONGJINSUO, {
  body: ({ shid: petId, id: locks }) => ({ petId, locks }),
  reply(_, { shid, id }) {
    const pets = ShenChongData.instance;
    // The request carries `id` as it is, but negative places are dropped from the pet's record: 0,
    // -1 and 2 become `0;2`.
    pets.getjihuonum3(shid, id);
    assign(pets, { jinType: 0, shenchId: shid });
    pets.jinupdate1++;
  },
});

/**
 * `ShenChongBagCommand` isn't in this list and is exported on its own.
 */
export const ShenChongController = controller(
  UI_ID_SHENCHONG,
  ShenChongCommand,
  ShenChongJHCommand,
  ShenChongLvCommand,
  ShenChongPYCommand,
  ShenChongXiLCommand,
  ShenChongBaoCCommand,
  ShenChongSuoCommand,
);
