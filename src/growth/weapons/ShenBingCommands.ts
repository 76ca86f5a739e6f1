/*
 * Sends requests about divine weapons to the server and writes the answers into `ShenBingData`.
 * Calls for one weapon send its `pid` as `id`, and their replies use the `pid` of the request to
 * find that weapon. A reply changes the weapon first, then the red dots, and last a counter that
 * the window listens to.
 */
import { UI_ID_SHENBING } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import type { Track } from './rules';
import { ShenBingData } from './ShenBingData';
import {
  ShenBingEvent,
  ShenBingJHEvent,
  ShenBingJingLEvent,
  ShenBingQiangHEvent,
  ShenBingStarEvent,
} from './ShenBingEvents';

export const ShenBingCommand = command(ShenBingEvent, RmList.WAR_SHENBING, {
  reply(weapons) {
    // `setWeapons` destructures its argument, so a missing answer would throw there.
    if (weapons) ShenBingData.instance.setWeapons(weapons);
  },
});

const ShenBingJHCommand = command(ShenBingJHEvent, RmList.WAR_SHENBINGJIHUO, {
  body: ({ pid: id }) => ({ id }),
  reply(_, { pid }) {
    const weapons = ShenBingData.instance;
    weapons.getjihuonum(pid);
    weapons.shenQiId = pid;
    weapons.setNote();
    weapons.jiHuopdate++;
  },
});

/** Takes the new level of a weapon. */
function grown(pid: number, track: Track, level: number | undefined): void {
  // Without a level, or at 0, neither the weapon nor a counter changes.
  if (!level) return;
  const weapons = ShenBingData.instance;
  weapons.getUpdateLeve(pid, track, level);
  weapons.shenQiId = pid;
  weapons.setNote();
  // The window's listeners look the weapon up by `shenQiId`, so that is set before the counter
  // rises.
  if (track === 'enhance') weapons.qiangHupdate++;
  else if (track === 'refine') weapons.jingLupdate++;
  else weapons.starupdate++;
  // A new star opens `ShenBingLvPanel` through `starupdate` instead.
  if (track !== 'star') weapons.texiaoUpdate++;
}

const ShenBingQiangHCommand = command(ShenBingQiangHEvent, RmList.WAR_SHENBINGQIANH, {
  body: ({ pid: id }) => ({ id }),
  reply: (level, { pid }) => grown(pid, 'enhance', level),
});
const ShenBingJingLCommand = command(ShenBingJingLEvent, RmList.WAR_SHENBINGJINGL, {
  body: ({ pid: id }) => ({ id }),
  reply: (level, { pid }) => grown(pid, 'refine', level),
});
const ShenBingStarCommand = command(ShenBingStarEvent, RmList.WAR_SHENBINGSTAR, {
  body: ({ pid: id }) => ({ id }),
  reply: (level, { pid }) => grown(pid, 'star', level),
});

export const ShenBingController = controller(
  UI_ID_SHENBING,
  ShenBingJHCommand,
  ShenBingQiangHCommand,
  ShenBingJingLCommand,
  ShenBingStarCommand,
);
