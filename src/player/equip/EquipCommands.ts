/*
 * Carries equipment events to the server and writes the outcome into `EquipData`. Each request
 * maps the event's short field names to those of the message. Replies to putting on and taking off
 * work from the event that was sent, while replies for a single piece's growth read the new levels
 * from the answer. The commands for incoming pieces and for putting on or taking off one piece are
 * exported by themselves; the others are gathered in `EquipController`.
 */
import { initObject } from '../../config/loading/table';
import { UI_ID_EQUIP } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCode } from '../../core/text/ErrorCode';
import { clock } from '../../engine/clock';
import { RoleData } from '../RoleData';
import { EquipData, type Piece } from './EquipData';
import {
  EquipInfoEvent,
  EquipJewelAllEvent,
  EquipJewelEvent,
  EquipOffAllEvent,
  EquipOffEvent,
  EquipOnAllEvent,
  EquipOnEvent,
  EquipRefiningAllEvent,
  EquipRefiningEvent,
  EquipStarEvent,
  EquipUpEvent,
  EquipupAllEvent,
} from './EquipEvents';
import { EquipDefinition } from './tables';

const HAMMER = 'strength_mp3';
const STONE = 'stone_mp3';
const STARRED = 100239 /* 升星成功 */;

/** Adds pieces, or replaces them. */
export const EquipInfoCommand = command(EquipInfoEvent, ({ data }) => {
  // Anything but a list is ignored, and `hasInit` then stays as it was.
  if (!Array.isArray(data)) return;
  const equips = EquipData.instance;
  for (const record of data) {
    const piece = EquipDefinition.instance.getVo(record.itemId) as Piece;
    initObject(piece, record);
    // The power must be worked out before `addEquip`, which may compare it with that of a worn
    // piece to decide on an offer.
    piece.setZdl();
    equips.addEquip(piece);
  }
  // `addEquip` leaves new pieces unsorted and out of the worn and unworn lists. Raising `update`
  // does both, once for the whole batch.
  equips.update++;
  // Set after the loop, because `addEquip` offers new pieces to heroes only once this is true. The
  // first load therefore offers nothing.
  equips.hasInit = true;
});

/** Puts pieces on a hero. Each slot that changes is lit up. */
function putOn(pieces: number[], hero: number): void {
  const role = RoleData.instance;
  for (const id of pieces) {
    const piece = EquipData.instance.getEquip(id);
    if (piece) {
      role.curUpType = piece.type;
      role.curUpTypeChange++;
    }
    // `changeBelong` also moves the piece that was in the slot: to the former wearer of the new
    // piece if it fits, otherwise to the bag. An unknown id changes no wearer.
    EquipData.instance.changeBelong(id, hero);
  }
  role.update++;
}

/**
 * Hero 0 stands for the bag.
 */
function takeOff(pieces: number[]): void {
  for (const id of pieces) EquipData.instance.changeBelong(id, 0);
}

export const EquipOnCommand = command(EquipOnEvent, RmList.EQUIP_ON, {
  body: ({ eid: equiptPid, hid: heroPid }) => ({ equiptPid, heroPid }),
  reply: (_, { eid, hid }) => putOn([eid], hid),
  // Several heroes may put equipment on at the same time.
  inTurn: true,
  once: true,
});
export const EquipOffCommand = command(EquipOffEvent, RmList.EQUIP_OFF, {
  body: ({ eid: equiptPid, hid: heroPid }) => ({ equiptPid, heroPid }),
  reply: (_, { eid }) => takeOff([eid]),
});
const EquipOnAllCommand = command(EquipOnAllEvent, RmList.EQUIP_ON_ALL, {
  body: ({ equipts, hid: heroPid }) => ({ equipts, heroPid }),
  reply: (_, { equipts, hid }) => putOn(equipts, hid),
  inTurn: true,
});
const EquipOffAllCommand = command(EquipOffAllEvent, RmList.EQUIP_OFF_ALL, {
  body: ({ hid: heroPid }) => ({ heroPid }),
  // `getEquipByHeroId` returns a new array of ids, so the sorting that each `changeBelong` sets
  // off can't disturb the loop.
  reply: (_, { hid }) => takeOff(EquipData.instance.getEquipByHeroId(hid)),
});

/** Takes a piece's id and its new levels from an answer, and plays the sound of the work. */
const grown =
  (take: (...levels: number[]) => void, sound: string) =>
  (levels: unknown): void => {
    // An answer that isn't a list changes no level and plays no sound.
    if (!Array.isArray(levels)) return;
    take(...levels);
    SoundManager.instance.play(sound);
  };

const EquipUpCommand = command(EquipUpEvent, RmList.EQUIP_UP, {
  body: ({ eid: equiptPid, hid: heroPid, lv: num }) => ({ equiptPid, heroPid, num }),
  reply: grown((id, level) => EquipData.instance.upEquip(id, level), HAMMER),
});
const EquipRefiningCommand = command(EquipRefiningEvent, RmList.EQUIP_REFININT, {
  body: ({ eid: equiptPid, hid: heroPid, lv: num }) => ({ equiptPid, heroPid, num }),
  reply: grown((id, level) => EquipData.instance.refinintEquip(id, level), HAMMER),
});
/**
 * The answer holds id, socket and level. With [7, 2, 5], `jewelEquip` turns the gems "0;1;1;1;1"
 * of piece 7 into "0;1;5;1;1".
 */
const EquipJewelCommand = command(EquipJewelEvent, RmList.EQUIP_JEWEL, {
  body: ({ eid: equiptPid, types: type, lv: num }) => ({ equiptPid, type, num }),
  reply: grown((id, socket, level) => EquipData.instance.jewelEquip(id, socket, level), STONE),
});
const EquipStarCommand = command(EquipStarEvent, RmList.EQUIP_STAR, {
  body: ({ eid: equiptPid, hid: heroPid, lv: num }) => ({ equiptPid, heroPid, num }),
  reply: grown((id, level) => {
    ErrorCode.addCode(STARRED);
    EquipData.instance.starEquip(id, level);
  }, HAMMER),
  // A refusal leaves the stars alone but still raises `upChange`, so that followers of the counter
  // hear of it. `bol` is set first, to mark the try as failed by then.
  refused() {
    EquipData.instance.bol = true;
    EquipData.instance.upChange++;
  },
});

// For the next three requests, a push brings the new levels of all pieces.

const EquipupAllCommand = command(EquipupAllEvent, RmList.EQUIP_UP_ALL, {
  body: ({ pid: heroPid }) => ({ heroPid }),
  reply() {
    // This raises the counter only and writes no levels, which are left to the push.
    clock.after(30, () => EquipData.instance.upChange++);
    SoundManager.instance.play(HAMMER);
  },
});
const EquipRefiningAllCommand = command(EquipRefiningAllEvent, RmList.EQUIP_REFININT_ALL, {
  body: ({ hid: heroPid }) => ({ heroPid }),
  reply: () => SoundManager.instance.play(HAMMER),
});
const EquipJewelAllCommand = command(EquipJewelAllEvent, RmList.EQUIP_JEWEL_ALL, {
  body: ({ hid: heroPid }) => ({ heroPid }),
  reply: () => SoundManager.instance.play(STONE),
});

export const EquipController = controller(
  UI_ID_EQUIP,
  EquipUpCommand,
  EquipRefiningCommand,
  EquipJewelCommand,
  EquipStarCommand,
  EquipupAllCommand,
  EquipOnAllCommand,
  EquipRefiningAllCommand,
  EquipJewelAllCommand,
  EquipOffAllCommand,
);
