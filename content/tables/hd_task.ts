/*
 * Builds the daily tasks of two festivals, with the festival's number as the type. Target, picture
 * and guide come from the deed, and the reward is the same for each task.
 */
import type { JieRitaskVo } from '../../src/activity/festival/tables';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { type Deed, deeds, pictureOf, wayOf } from './deeds';

/**
 * Daily tasks of festivals. None of them costs gold. 'online' counts minutes and not a deed, and panels know it by its
 * number.
 */
type Task = [deed: Deed | 'online', fun: number, name: string, value: number];
/**
 * Keep the lists equally long, as the ids below rely on it.
 */
const festivals: Record<number, Task[]> = {
  85: [
    ['login', Functions.home, '登录游戏', 1],
    ['online', Functions.home, '在线时长（分钟）', 30],
    ['boss', Functions.soloBosses, '战胜主城首领', 2],
    ['recruit', Functions.recruitment, '招募英雄', 5],
    ['quickIdle', Functions.quickIdle, '快速挂机', 1],
  ],
  113: [
    ['arena', Functions.arena, '竞技挑战', 5],
    ['online', Functions.home, '在线时长（分钟）', 20],
    ['tower', Functions.tower, '挑战高塔', 3],
    ['quickIdle', Functions.quickIdle, '快速挂机', 1],
    ['luck', Functions.goldenEggs, '砸蛋、转盘或翻牌', 1],
  ],
};

/**
 * Integer keys come in ascending order, so festival 85 gets ids 1 to 5 and 113 gets 6 to 10. Lists
 * of different lengths could give the same id twice. 'online' is no key of deeds, so it has target
 * 0 and borrows picture and guide from 'login'.
 */
const rows = Object.entries(festivals).flatMap(([type, tasks], first) =>
  tasks.map(
    ([deed, fun, name, value], k): RowOf<typeof JieRitaskVo> => ({
      id: first * tasks.length + k + 1,
      name,
      target_type: deed === 'online' ? 0 : deeds[deed],
      value,
      reward: some({ lantern: 7 }),
      task_type: 1,
      type: Number(type),
      pic: pictureOf(deed === 'online' ? 'login' : deed),
      guide: wayOf(deed === 'online' ? 'login' : deed, fun),
    }),
  ),
);

export default { table: 'hd_task', part: 4, rows } satisfies Table;
