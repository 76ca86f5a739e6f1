import { initObject } from '../../config/loading/table';
import { tellGain } from '../../config/tellGain';
import { UI_ID_BAOWU } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { BaoWuData } from './BaoWuData';
import { type BaoWuChangeEvent, BaoWuEvent, BaoWuLvEvent, BaoWuOffEvent, BaoWuZhuLvEvent } from './BaoWuEvents';
import { BaoWuDefinition } from './tables';

/** Takes treasures that are new or have changed. The player is shown the new ones. */
export class BaoWuChangeCommand {
  execute({ data }: BaoWuChangeEvent): void {
    const treasures = BaoWuData.instance;
    for (const record of Array.isArray(data) ? data : []) {
      const treasure = BaoWuDefinition.instance.getVo1(record.itemId);
      initObject(treasure, record);
      if (treasures.hasInit && !treasures.getBaoWu(treasure.id)) tellGain(treasure);
      treasures.addVo(treasure);
    }
    treasures.getFenlBao();
    treasures.hasInit = true;
    treasures.update++;
  }
}

const BaoWuCommand = command(RmList.WAR_BAOWU, {
  body: ({ bid: treasurePid, hid: belongPid, pos: position }: BaoWuEvent) => ({ treasurePid, belongPid, position }),
  reply(_, { bid, hid, pos }) {
    const treasures = BaoWuData.instance;
    if (treasures.getBaoWu(bid)) {
      treasures.curUpType = pos;
      treasures.curUpTypeChange++;
    }
    treasures.changeBelong1(bid, hid, pos);
  },
});

const BaoWuOffCommand = command(RmList.WAR_BAOWUTUOXIA, {
  body: ({ eid: treasurePid }: BaoWuOffEvent) => ({ treasurePid }),
  reply(_, { eid }) {
    BaoWuData.instance.changeBelong(eid, 0);
  },
});

const BaoWuLvCommand = command(RmList.WAR_BAOWULV, {
  body: ({ bid: treasurePid }: BaoWuLvEvent) => ({ treasurePid }),
  reply(level, { bid }) {
    BaoWuData.instance.upBaowu(bid, level, 0);
  },
});

const BaoWuZhuLvCommand = command(RmList.WAR_BAOWUZHULV, {
  body: ({ bid: treasurePid, num }: BaoWuZhuLvEvent) => ({ treasurePid, num }),
  reply(level, { bid }) {
    BaoWuData.instance.upBaowu(bid, level, 1);
  },
});

export const BaoWuController = controller(
  UI_ID_BAOWU,
  [BaoWuEvent, BaoWuCommand],
  [BaoWuOffEvent, BaoWuOffCommand],
  [BaoWuLvEvent, BaoWuLvCommand],
  [BaoWuZhuLvEvent, BaoWuZhuLvCommand],
);
