import { Chests } from '../../../src/config/chests';
import { Functions } from '../../../src/config/functions';
import { Halls } from '../../../src/config/halls';
import { assign } from '../../../src/engine/assign';
import { type EventRecord, type HallRules, type Store, slice } from '../../core/feature';
import { requireOpen } from '../../core/gates';
import { grantQuietly, sendTotal } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { rows } from '../../core/tables';
import { recordOf } from '../events';
import type { Box } from './achievements';

// A road of chests, which opens with points of activity. Each place has a free chest, and a paid one for players with
// the pass. Road and pass last as long as their event.

const boxes = rows<Box>('task_box').all;
const chestsOf = (type: number) => boxes.filter((box) => box.type === type).sort((a, b) => a.id - b.id);
/** Places of the road, each with its two chests. The points that open the free chest also open the paid one. */
const places = chestsOf(Chests.activity).map((free, k) => ({ free, paid: chestsOf(Chests.activityPass)[k] }));

const saved = slice('way', () => ({ since: 0, active: 0, taken: new Set<number>() }));
/** The player's progress in the present turn of the event. */
function progress(player: Player, { startTime }: EventRecord) {
  const record = saved(player);
  if (record.since !== startTime) assign(record, { since: startTime, active: 0, taken: new Set() });
  return record;
}

/** The chests at a place that can be opened: the free one, the paid one, both or none. */
function dueAt(player: Player, record: EventRecord, { free, paid }: (typeof places)[number]): Box[] {
  const { active, taken } = progress(player, record);
  if (active < free.value) return [];
  return [free, ...(record.useCnt === 1 ? [paid] : [])].filter(({ id }) => !taken.has(id));
}

export const hasPass = (player: Player): boolean => recordOf(player, Halls.chestRoad)?.useCnt === 1;

/** Points of somebody who does a dozen of the daily tasks each evening. */
const POINTS_AN_EVENING = 120;

export const chestRoadRules: HallRules = {
  begin: () => ({ useCnt: 0 }),
  played(player, record, evenings) {
    const road = progress(player, record);
    road.active = evenings * POINTS_AN_EVENING;
    for (const { free } of places) if (free.value <= road.active) road.taken.add(free.id);
  },
  bought(_, record) {
    record.useCnt = 1;
  },
  due: (player, record) =>
    places.flatMap((place) => dueAt(player, record, place).map(({ reward }) => reward)).join(';'),
};

/** Points of activity, which daily tasks bring. */
export const activity: Store = {
  held(player) {
    const record = recordOf(player, Halls.chestRoad);
    return record ? progress(player, record).active : 0;
  },
  add(player, _id, count) {
    const record = recordOf(player, Halls.chestRoad);
    if (!record) return;
    progress(player, record).active += count;
    sendTotal(player, { type: 'active', number: progress(player, record).active });
  },
};

export function chestRoadProgress(player: Player) {
  const record = recordOf(player, Halls.chestRoad);
  if (!record) return { ac: 0, to: [], pre: [], type: Chests.activity };
  const { active, taken } = progress(player, record);
  const takenOf = (type: number) => chestsOf(type).flatMap(({ id }) => (taken.has(id) ? id! : []));
  return {
    ac: active,
    to: takenOf(Chests.activity),
    pre: takenOf(Chests.activityPass),
    type: Chests.activity,
    time: record.endTime,
  };
}

/** Opens the chests at a place. Returns the ids of the free and the paid chest, with 0 for one that stays closed. */
export function openPlace(player: Player, level: number): number[] {
  requireOpen(player, Functions.dailyTasks);
  const record = recordOf(player, Halls.chestRoad);
  const place = places.find(({ free }) => free.level === level);
  const due = record && place ? dueAt(player, record, place) : [];
  if (!due.length) throw new Refusal(Codes.missing);
  for (const { id } of due) progress(player, record!).taken.add(id!);
  grantQuietly(player, due.map(({ reward }) => reward).join(';'));
  return [place!.free, place!.paid].map((box) => (due.includes(box) ? box.id! : 0));
}
