import { Halls } from '../../config/halls';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { ActivityData } from '../hub/ActivityData';
import { Huodong2DrawEvent, RBen8DrawEvent } from './ChanceEvents';
import { HuoDongData } from './HuoDongData';

// Two rings of lights, one in each event window. Players get spins by recharging.

/** Counts the spins as used, and keeps their prizes until they are shown. */
function drawn(hall: number, count: number, goods: unknown): void {
  if (!Array.isArray(goods)) return;
  const games = HuoDongData.instance;
  games.rewards2 = goods;
  const record = ActivityData.instance.actList[hall];
  if (record) assign(record, { useCnt: (record.useCnt ?? 0) + count, cnt: (record.cnt ?? 0) - count });
  games.update2Draw++;
}

export const Huodong2DrawCommand = command(Huodong2DrawEvent, RmList.HUODONG2_DRAW, {
  body: ({ cnt }) => ({ shopId: Halls.luckyBoxes, type: cnt }),
  reply: (goods, { cnt }) => drawn(Halls.luckyBoxes, cnt, goods),
});
export const RBen8DrawCommand = command(RBen8DrawEvent, RmList.RIBENZHUANPAN_DRAW, {
  body: ({ cnt }) => ({ shopId: Halls.luckyWheel, type: cnt }),
  reply: (goods, { cnt }) => drawn(Halls.luckyWheel, cnt, goods),
});
