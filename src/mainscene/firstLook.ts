import { TargetData } from '../activity/targets/TargetData';
import { Attempts } from '../config/attempts';
import { Functions } from '../config/functions';
import { Halls } from '../config/halls';
import { FunVo } from '../config/tables/FunDefinition';
import { allFromFeatures, askFeatures, isOpen } from '../core/feature';
import { Main } from '../core/startup/Main';
import { clock } from '../engine/clock';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';

/** The server takes questions to one shop no faster. */
const TURN = 150;
/** Time for the server to tell it by itself. */
const LATER = 300;

interface Question {
  /** The name that it has in the `firstLook` of its feature. Without one, only attempts are counted. */
  id?: string;
  /** Functions that have to be open, and the activity that has to run. */
  gates?: number[];
  activity?: number;
  /** Kinds of attempts: of these the server is asked in one batch. */
  attempts?: number[];
  /** These questions go out one after the other. */
  inTurn?: true;
}

const ask = (id: string, ...gates: number[]): Question => ({ id, gates });
const shop = (id: string, gates: number[], activity?: number): Question => ({ id, gates, activity, inTurn: true });
const count = (gate: number, ...attempts: number[]): Question => ({ gates: [gate], attempts });

/** What the signs tell, in the order in which it is asked. */
const before: Question[] = [
  ask('stages'),
  ask('pets', Functions.pets),
  ask('signGift', Functions.welfare),
  ask('formations', Functions.lineUp),
  ask('weapons', Functions.weapons),
  ask('vip', Functions.recharge),
  ask('tower', Functions.tower),
  ask('bosses', Functions.soloBosses),
  ask('peopleBosses', Functions.openBosses),
  ask('levelGifts', Functions.levelGifts),
  ask('signIn', Functions.signIn),
  ask('idle', Functions.idleRewards),
  { ...ask('country', Functions.country), attempts: [Attempts.countryTrial] },
  ask('destiny', Functions.destiny),
  ask('blueprints', Functions.furnace),
  ask('shop27', Functions.mysteryShop),
  ask('countryWar', Functions.countryWar),
  shop('shop30', [], Halls.discounts),
  shop('shop14', [Functions.welfare], Halls.openingSale),
  shop('shop12', [Functions.welfare, Functions.highlights], Halls.highlights),
  ask('redGear', Functions.gearGift),
  { ...ask('adventure', Functions.adventure), attempts: [Attempts.energy] },
  { ...ask('gauntlet', Functions.gauntlet), attempts: [Attempts.gauntlet] },
  { ...ask('friends', Functions.friends), attempts: [Attempts.energyGifts] },
  count(Functions.quickIdle, Attempts.quickClaims),
  ask('hub', Functions.luckyBoxes),
  shop('shop17', [Functions.pointsExchange], Halls.giftPoints),
  shop('shop2', [Functions.shop]),
  count(Functions.mysteryShop, Attempts.mysteryShop),
  ask('contest', Functions.contest),
  ask('wilds', Functions.mines),
  ask('boats', Functions.boats),
  ask('garden', Functions.garden),
  count(Functions.dungeons, 1, 2, 3, 4),
  count(Functions.expedition, Attempts.expedition),
  count(Functions.boats, Attempts.boats),
  count(Functions.arena, Attempts.arena),
  count(Functions.ladder, Attempts.ladder),
  count(Functions.siege, Attempts.siege),
  count(Functions.garden, Attempts.garden),
  count(Functions.mines, Attempts.mines),
  count(Functions.hunting, Attempts.hunting),
];
/** What is asked behind the numbers of attempts. */
const behind: Question[] = [
  ask('recruit', Functions.tavern),
  ask('beasts', Functions.beasts),
  ask('siege', Functions.siege),
  ask('tasks', Functions.dailyTasks),
  ask('achievements', Functions.dailyTasks),
  ask('office', Functions.office),
  ask('share', Functions.sharing),
];

/** The names of all questions, in their order. */
export const questions: readonly string[] = [...before, ...behind].flatMap(({ id }) => id ?? []);

const isDue = ({ gates = [], activity }: Question): boolean =>
  gates.every((gate) => isOpen(gate)) && (!activity || !!askFeatures('isRunning', activity));

const send = (id: string): void => {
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

/**
 * A player who signs in again on the same page finds the main screen standing, but without anything that it had asked
 * for.
 */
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
/** Asks again for what the main screen shows, as soon as the server knows the player. */
export function fillAgain(): void {
  const screen = single(MainScreen);
  if (!screen.isEmptied || !RoleData.instance.hasInit) return;
  screen.isEmptied = false;
  askFirst();
}

/** What a won stage may have opened; the first that fits is asked. */
const opened: [isNew: number | (() => boolean), attempts: number[], ...ids: string[]][] = [
  [Functions.welfare, [], 'signGift', 'signIn', 'levelGifts'],
  [Functions.boats, [Attempts.boats], 'shop17'],
  [Functions.arena, [Attempts.arena]],
  [Functions.ladder, [Attempts.ladder]],
  [Functions.siege, [Attempts.siege], 'siege'],
  [Functions.mines, [Attempts.mines]],
  [() => RoleData.instance.level === 26, [Attempts.worldBoss]],
  [() => RoleData.instance.level === 50, [Attempts.quickClaims]],
  [Functions.garden, [Attempts.garden]],
  [Functions.shop, [Attempts.pedlar]],
  [Functions.gauntlet, [Attempts.gauntlet]],
  [() => RoleData.instance.dungeonId === 4, [], 'recruit'],
  [Functions.firstBeast, [], 'beasts'],
  [Functions.dailyTasks, [], 'tasks', 'achievements'],
  [Functions.office, [], 'office'],
  [() => RoleData.instance.dungeonId === 11, [], 'share'],
  [Functions.weapons, [], 'weapons'],
];
/** Stages that the app is told of. */
const milestones = [5, 10, 20];

/** A stage is won, and the main screen is there. */
export function askForOpened(): void {
  const targets = TargetData.instance;
  if (!targets.dungeonChange) return;
  targets.dungeonChange = false;
  const [, attempts = [], ...ids] =
    opened.find(([isNew]) => (typeof isNew === 'number' ? FunVo.isFunPoint(isNew) : isNew())) ?? [];
  for (const id of ids) send(id);
  VipData.instance.reqNum(attempts);
  const { dungeonId } = RoleData.instance;
  if (milestones.includes(dungeonId)) Main.tell(`passPoint_${dungeonId}`);
}
