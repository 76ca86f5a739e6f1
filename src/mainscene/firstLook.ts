import { TargetData } from '../activity/goals/TargetData';
import { FunVo } from '../config/tables/FunDefinition';
import { allFromFeatures, askFeatures, isOpen } from '../core/feature';
import { Main } from '../core/startup/Main';
import type { QueryId } from '../core/ui/places';
import { clock } from '../engine/clock';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';

/** The server takes questions to one shop no faster. */
const TURN = 150;
/** Time for the server to tell it by itself. */
const LATER = 300;

interface Question {
  /** Who asks. Without one, only attempts are counted. */
  id?: QueryId;
  /** Functions that have to be open, and the activity that has to run. */
  gates?: number[];
  activity?: number;
  /** Kinds of attempts: of these the server is asked in one batch. */
  attempts?: number[];
  /** They ask one after the other. */
  inTurn?: true;
}

const ask = (id: QueryId, ...gates: number[]): Question => ({ id, gates });
const shop = (id: QueryId, gates: number[], activity?: number): Question => ({ id, gates, activity, inTurn: true });
const count = (gate: number, ...attempts: number[]): Question => ({ gates: [gate], attempts });

const before: Question[] = [
  ask('stages'),
  ask('pets', 88),
  ask('signGift', 45),
  ask('arrays', 17),
  ask('weapons', 32),
  ask('vip', 7),
  ask('tower', 27),
  ask('bosses', 20),
  ask('peopleBosses', 21),
  ask('levelGifts', 59),
  ask('signIn', 55),
  ask('idle', 71),
  { ...ask('country', 90), attempts: [23] },
  ask('destiny', 139),
  ask('blueprints', 31),
  ask('shop27', 89),
  ask('countryWar', 92),
  shop('shop30', [], 30),
  shop('shop14', [45], 14),
  shop('shop12', [45, 77], 12),
  ask('redGear', 187),
  { ...ask('adventure', 87), attempts: [20] },
  { ...ask('gauntlet', 44), attempts: [17] },
  { ...ask('friends', 35), attempts: [21] },
  count(4, 7),
  ask('hub', 42),
  shop('shop17', [60], 17),
  shop('shop2', [19]),
  count(89, 19),
  ask('contest', 78),
  ask('wilds', 38),
  ask('boats', 23),
  ask('garden', 24),
  count(16, 1, 2, 3, 4),
  count(117, 26),
  count(23, 8),
  count(25, 10),
  count(26, 11),
  count(28, 13),
  count(24, 9),
  count(38, 12),
  count(107, 25),
];
const behind: Question[] = [
  ask('recruit', 52),
  ask('beasts', 40),
  ask('siege', 28),
  ask('tasks', 36),
  ask('achievements', 36),
  ask('office', 33),
  ask('share', 82),
];

const isDue = ({ gates = [], activity }: Question): boolean =>
  gates.every((gate) => isOpen(gate)) && (!activity || !!askFeatures('isRunning', activity));

const send = (id: QueryId): void => {
  for (const question of allFromFeatures('firstLook', id)) question();
};

/** Asks the server for everything that the signs of the main screen tell. It goes on when the player leaves. */
export function askFirst(): void {
  const due = before.filter(isDue);
  let turn = 0;
  for (const { id, inTurn } of due) {
    if (!id || !allFromFeatures('firstLook', id).length) continue;
    if (inTurn) clock.after((turn += TURN), () => send(id));
    else if (id === 'idle') clock.after(LATER, () => RoleData.instance.guajBol || send(id));
    else send(id);
  }
  VipData.instance.reqNum(due.flatMap(({ attempts }) => attempts ?? []));
  for (const { id } of behind.filter(isDue)) send(id!);
}

/** Whoever signs in again on the same page finds the main screen standing, but nothing of what it had asked for. */
class MainScreen {
  isBuilt = false;
  isEmptied = false;
}
export function screenBuilt(): void {
  single(MainScreen).isBuilt = true;
}
export function screenEmptied(): void {
  const screen = single(MainScreen);
  screen.isEmptied = screen.isBuilt;
}
/** As soon as the server knows the player again. */
export function fillAgain(): void {
  const screen = single(MainScreen);
  if (!screen.isEmptied || !RoleData.instance.hasInit) return;
  screen.isEmptied = false;
  askFirst();
}

/** What a won stage may have opened; the first that fits is asked. */
const opened: [isNew: number | (() => boolean), attempts: number[], ...ids: QueryId[]][] = [
  [23, [8], 'shop17'],
  [25, [10]],
  [26, [11]],
  [28, [13], 'siege'],
  [38, [12]],
  [() => RoleData.instance.level === 26, [6]],
  [() => RoleData.instance.level === 50, [7]],
  [24, [9]],
  [19, [15]],
  [44, [17]],
  [() => RoleData.instance.dungeonId === 4, [], 'recruit'],
  [103, [], 'beasts'],
  [36, [], 'tasks', 'achievements'],
  [33, [], 'office'],
  [() => RoleData.instance.dungeonId === 11, [], 'share'],
  [32, [], 'weapons'],
];
/** Stages that the app is told of. */
const milestones = [5, 10, 20];

/** The main screen is back from a won stage. */
export function askForOpened(): void {
  const goals = TargetData.instance;
  if (!goals.dungeonChange) return;
  goals.dungeonChange = false;
  const [, attempts = [], ...ids] =
    opened.find(([isNew]) => (typeof isNew === 'number' ? FunVo.isFunPoint(isNew) : isNew())) ?? [];
  for (const id of ids) send(id);
  VipData.instance.reqNum(attempts);
  const { dungeonId } = RoleData.instance;
  if (milestones.includes(dungeonId)) Main.tell(`passPoint_${dungeonId}`);
}
