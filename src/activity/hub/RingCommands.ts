import { command } from '../../core/mvc/command';
import { event } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ActivityData } from './ActivityData';
import { HuoDongData } from './HuoDongData';

// Two rings of light, one in each event window: recharging brings the spins.

export const BOX = 21;
/** Draws from the box in the activity hub, and from the wheel of the timed activities. */
export class Huodong2DrawEvent extends event<{ cnt: 1 | 5 }>('war.Huodong2DrawEvent') {}
export class RBen8DrawEvent extends event<{ cnt: 1 | 5 }>('war.RBen8DrawEvent') {}

/** The spins are used, and what they brought waits to be shown. */
function drawn(hall: number, count: number, goods: unknown): void {
  if (!Array.isArray(goods)) return;
  const hub = HuoDongData.instance;
  hub.rewards2 = goods;
  const record = ActivityData.instance.actList[hall];
  if (record) Object.assign(record, { useCnt: (record.useCnt ?? 0) + count, cnt: (record.cnt ?? 0) - count });
  hub.update2Draw++;
  HongDianData.instance.update++;
}

export const Huodong2DrawCommand = command(RmList.HUODONG2_DRAW, {
  body: ({ cnt }: Huodong2DrawEvent) => ({ shopId: BOX, type: cnt }),
  reply: (goods, { cnt }) => drawn(BOX, cnt, goods),
  once: true,
});
export const WHEEL = 56;
export const RBen8DrawCommand = command(RmList.RIBENZHUANPAN_DRAW, {
  body: ({ cnt }: RBen8DrawEvent) => ({ shopId: WHEEL, type: cnt }),
  reply: (goods, { cnt }) => drawn(WHEEL, cnt, goods),
  once: true,
});
