import { UI_ID_SHENBING } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ShenBingData, type Track, Tracks } from './ShenBingData';
import { ShenBingJHEvent, ShenBingJingLEvent, ShenBingQiangHEvent, ShenBingStarEvent } from './ShenBingEvents';

export const ShenBingCommand = command(RmList.WAR_SHENBING, {
  reply(weapons) {
    if (weapons) ShenBingData.instance.fill(weapons);
  },
});

const ShenBingJHCommand = command(RmList.WAR_SHENBINGJIHUO, {
  body: ({ pid: id }: ShenBingJHEvent) => ({ id }),
  reply(_, { pid }) {
    const weapons = ShenBingData.instance;
    weapons.getjihuonum(pid);
    weapons.shenQiId = pid;
    weapons.setNote();
    weapons.jiHuopdate++;
  },
});

/** Takes the new level of a weapon. */
function grown(pid: number, kind: Track, level: number | undefined): void {
  if (!level) return;
  const weapons = ShenBingData.instance;
  weapons.getUpdateLeve(pid, kind, level);
  weapons.shenQiId = pid;
  weapons.setNote();
  if (kind === Tracks.enhancing) weapons.qiangHupdate++;
  else if (kind === Tracks.refining) weapons.jingLupdate++;
  else weapons.starupdate++;
  if (kind !== Tracks.stars) weapons.texiaoUpdate++;
}

const ShenBingQiangHCommand = command(RmList.WAR_SHENBINGQIANH, {
  body: ({ pid: id }: ShenBingQiangHEvent) => ({ id }),
  reply: (level, { pid }) => grown(pid, Tracks.enhancing, level),
});
const ShenBingJingLCommand = command(RmList.WAR_SHENBINGJINGL, {
  body: ({ pid: id }: ShenBingJingLEvent) => ({ id }),
  reply: (level, { pid }) => grown(pid, Tracks.refining, level),
});
const ShenBingStarCommand = command(RmList.WAR_SHENBINGSTAR, {
  body: ({ pid: id }: ShenBingStarEvent) => ({ id }),
  reply: (level, { pid }) => grown(pid, Tracks.stars, level),
});

export const ShenBingController = controller(
  UI_ID_SHENBING,
  [ShenBingJHEvent, ShenBingJHCommand],
  [ShenBingQiangHEvent, ShenBingQiangHCommand],
  [ShenBingJingLEvent, ShenBingJingLCommand],
  [ShenBingStarEvent, ShenBingStarCommand],
);
