/*
 * Carries treasure changes between the server and `BaoWuData`. A push adds or replaces treasures,
 * while the four commands send a request and apply the change only in `reply`, mostly with the
 * values of the request itself. The counters that go up in `BaoWuData` then make the open panels
 * redraw.
 */
import { initObject } from '../../config/loading/table';
import { showGain } from '../../config/showGain';
import { UI_ID_BAOWU } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { BaoWuData } from './BaoWuData';
import { BaoWuChangeEvent, BaoWuEvent, BaoWuLvEvent, BaoWuOffEvent, BaoWuZhuLvEvent } from './BaoWuEvents';
import { BaoWuDefinition } from './tables';

/** Takes treasures that are new or have changed. The player is shown the new ones. */
export const BaoWuChangeCommand = command(BaoWuChangeEvent, ({ data }) => {
  const treasures = BaoWuData.instance;
  for (const record of Array.isArray(data) ? data : []) {
    const treasure = BaoWuDefinition.instance.getVo1(record.itemId);
    initObject(treasure, record);
    // This has to come before `addVo`, after which each treasure would count as known. In the
    // first push `hasInit` is still false, so the treasures the player already had are not
    // announced as gains.
    if (treasures.hasInit && !treasures.getBaoWu(treasure.id)) showGain(treasure);
    treasures.addVo(treasure);
  }
  // `addVo` leaves the list unsorted and the worn and unworn lists stale, so one call after the
  // loop puts all three right before `update` goes up.
  treasures.getFenlBao();
  treasures.hasInit = true;
  treasures.update++;
});

const BaoWuCommand = command(BaoWuEvent, RmList.WAR_BAOWU, {
  body: ({ bid: treasurePid, hid: belongPid, pos: position }) => ({ treasurePid, belongPid, position }),
  reply(_, { bid, hid, pos }) {
    const treasures = BaoWuData.instance;
    if (treasures.getBaoWu(bid)) {
      treasures.curUpType = pos;
      treasures.curUpTypeChange++;
    }
    treasures.changeBelong1(bid, hid, pos);
  },
});

const BaoWuOffCommand = command(BaoWuOffEvent, RmList.WAR_BAOWUTUOXIA, {
  body: ({ eid: treasurePid }) => ({ treasurePid }),
  reply(_, { eid }) {
    BaoWuData.instance.changeBelong(eid, 0);
  },
});

const BaoWuLvCommand = command(BaoWuLvEvent, RmList.WAR_BAOWULV, {
  body: ({ bid: treasurePid }) => ({ treasurePid }),
  reply(level, { bid }) {
    // `level` is the new level itself, not a number of steps to add.
    BaoWuData.instance.upBaowu(bid, level, 0);
  },
});

const BaoWuZhuLvCommand = command(BaoWuZhuLvEvent, RmList.WAR_BAOWUZHULV, {
  body: ({ bid: treasurePid, num }) => ({ treasurePid, num }),
  reply(level, { bid }) {
    BaoWuData.instance.upBaowu(bid, level, 1);
  },
});

export const BaoWuController = controller(
  UI_ID_BAOWU,
  BaoWuCommand,
  BaoWuOffCommand,
  BaoWuLvCommand,
  BaoWuZhuLvCommand,
);
