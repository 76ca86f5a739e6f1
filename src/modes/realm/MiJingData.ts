import type { RowOf } from '../../config/loading/table';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import type { HeroVo } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import type { FriendVo } from '../../social/friends/FriendData';
import { POINTS } from './rules';
import {
  MiJingDefinition,
  MiJingEffDefinition,
  type MiJingEffVo,
  MiJingPosDefinition,
  type MiJingPosVo,
  type MiJingVo,
  MiJingWfDefinition,
  type MiJingWfVo,
} from './tables';

/** Kinds of points. */
export const Kind = {
  general: 1,
  city: 2,
  cave: 3,
  village: 4,
  chest: 5,
  lockedChest: 6,
  guard: 7,
  signpost: 8,
  spring: 9,
  /** A find that lies at the point, and is opened with a flash. */
  found: 10,
  shop: 11,
  exit: 13,
  summoning: 14,
  altar: 16,
} as const;

/** State of a point, as the server tells it. */
interface SpotState {
  typeId: number;
  /** Group of monsters that wait there. */
  monsterId: number;
  /** The boss that was called up is there. */
  showBoss: number;
  /** What it asks for is paid. */
  sign: number;
  /** Health of all who wait there; missing while nobody is hurt. */
  hp?: number;
  maxHp?: number;
  /** Blessings to choose from. */
  raIds?: number[];
}
/** What there is at a point: its kind, and how things stand. */
export type SpotVo = MiJingWfVo & SpotState;
export interface PointVo {
  pos: MiJingPosVo;
  type: SpotVo;
}

interface MapState {
  isNext: boolean;
  bossInfoMap: Record<number, SpotState>;
}
export interface MapReply {
  /** The point where the player stands. */
  point?: number;
  battleNum?: number;
  idMap?: MapState;
}
export interface WalkReply {
  /** The point whose event the walk reaches, its kind, and its foes. */
  tarId: number;
  obstacle: number;
  eventId: number;
  path?: number[];
}

/** A hero in the realm: the place in a squad, 0 for none, and what is left of the health. */
export interface HeroState {
  pos: number;
  hp: number;
  maxHp: number;
}
type HeroStates = Record<number, HeroState | undefined>;

export const [HELP, OWN] = [1, 2];

/** The secret realm: a stage of sixty points to walk through, with squads whose wounds stay. */
export class MiJingData extends Data.with({
  /** The stage that the player is in; 0 for none. */
  startNum: 0,
  /** The player is in no stage. */
  update: 0,
  /** The map was told. */
  update1: 0,
  /** The next step of a walk is due. */
  moveChange: 0,
  /** Changes when something was done at a point. */
  shjianchfChange: 0,
  /** Changes with each adventure on the way: the `story`. */
  storyChange: 0,
  /** Changes with the squad, when it was asked for or has changed; and with the hero who fights alone. */
  roleUpdate: 0,
  roleUpdate2: 0,
  roleUpdate1: 0,
  roleUpdate3: 0,
  /** Blessings, enemies at a point, friends who can help. */
  kzhUpdate: 0,
  difUpdate: 0,
  friendUpdate: 0,
  /** Whether the player is sending out the squad, or a hero alone. */
  topUpdate: false,
  topUpdate1: false,
}) {
  static get instance(): MiJingData {
    return single(MiJingData);
  }

  /** Highest stage reached. */
  maxstage = 0;
  /** The next fight there: `HELP` for a friend who has called, or the player's `OWN`. */
  type = 0;
  /** When another realm begins; 0 while that isn't known. */
  endTime = 0;
  /** Number of the next fight against the boss that was called up. */
  battleNum = 0;
  /** The way to the next stage is open. */
  isNext = false;
  /** Stages that the player may enter. */
  stageAll: number[] = [];

  story = '';
  allList: PointVo[] = [];
  /** The point where the player stands or is walking to. */
  myPos = 0;
  /** Points still to walk through. */
  pos1: number[] = [];
  /** The walk's goal: the point, its kind and its foes. */
  posID = 0;
  posTypeID = 0;
  eventID = 0;

  allheroList: HeroStates = {};
  heroList: HeroVo[] = [];
  allheroList1: HeroStates = {};
  heroList1: HeroVo[] = [];

  /** Foes at a point: for each monster the health and the full health, as "60_100"; and what they guard. */
  bossList: Record<number, string> = {};
  bossList1: UnitVo[] = [];
  strReward?: string;
  kzhList: MiJingEffVo[] = [];
  friendList: FriendVo[] = [];
  /** Friends who were asked already. */
  friendList1: number[] = [];

  /** Seconds until another realm begins. */
  get time(): number {
    return this.endTime ? timeLeft(this.endTime) / 1000 : 0;
  }
  get stage(): MiJingVo {
    return MiJingDefinition.instance.getVo1(this.startNum);
  }
  /** The stage after this one, if the player has not been there yet. */
  get nextStage(): MiJingVo | undefined {
    const isFrontier = this.startNum < MiJingDefinition.instance.getListVo().length && this.startNum >= this.maxstage;
    return isFrontier ? MiJingDefinition.instance.getVo1(this.startNum + 1) : undefined;
  }

  setStages({ endTime = 0, stage, passIds }: { endTime?: number; stage: number; passIds?: number[] }): void {
    // A late answer doesn't close the squad that the player is just sending out.
    if (stage !== this.startNum) this.sendNobody();
    assign(this, { endTime, stageAll: [...(passIds ?? [])] });
    this.setStage(stage);
  }
  sendNobody(): void {
    this.topUpdate = this.topUpdate1 = false;
  }
  /** Changes the stage, and ends a walk through the last one. */
  setStage(stage: number): void {
    if (stage !== this.startNum) this.pos1 = [];
    this.startNum = stage;
  }

  setMap({ point, battleNum, idMap }: MapReply): void {
    if (battleNum) this.battleNum = battleNum;
    // During a walk the figure counts as being at its end.
    if (point && !this.pos1.length) this.myPos = point;
    if (!idMap) return;
    const first = POINTS * (this.startNum - 1) + 1;
    this.isNext = idMap.isNext;
    this.allList = Array.from({ length: POINTS }, (_, k) => {
      const state = idMap.bossInfoMap[first + k];
      const type = Object.assign(MiJingWfDefinition.instance.getVo(state?.typeId), state) as SpotVo;
      return { pos: MiJingPosDefinition.instance.getVo(first + k), type };
    });
  }

  /** Adds a way to the present one, from whose end it leads on. Loops are left out. */
  setWalk({ tarId, obstacle, eventId, path = [] }: WalkReply): void {
    const route = withoutLoops([this.myPos, ...this.pos1, ...path]);
    assign(this, { posID: tarId, posTypeID: obstacle, eventID: eventId });
    this.pos1 = route.length > 1 ? route.slice(1) : route;
  }

  /** What there is at a point of this stage. */
  getShJian(point: number): SpotVo | undefined {
    return this.allList.find(({ pos }) => pos.id === point)?.type;
  }

  /** Sets the squad, or the hero who fights alone. Fallen heroes are left out where they can't stay. */
  setSquad(states: HeroStates = {}, leavesFallen: boolean): void {
    assign(this, { allheroList: states, heroList: placed(states, leavesFallen) });
  }
  setSingle(states: HeroStates = {}, leavesFallen: boolean): void {
    assign(this, { allheroList1: states, heroList1: placed(states, leavesFallen) });
  }
  /** The player's heroes of a country, all for 0: those of the squad first. */
  getHeros(country: number): HeroVo[] {
    return roster(country, this.allheroList);
  }
  getHeros1(country: number): HeroVo[] {
    return country > 4 ? [] : roster(country, this.allheroList1);
  }
  /** The hero at a place. */
  getFightUnit(place: number): HeroVo | undefined {
    return this.heroList.find(({ id }) => this.allheroList[id]?.pos === place);
  }
  getFightUnit1(place: number): HeroVo | undefined {
    return this.heroList1.find(({ id }) => this.allheroList1[id]?.pos === place);
  }

  setFoes({ boss, reward }: { boss: Record<string, string>; reward?: string }): void {
    const foes = Object.entries(boss).map(([key, health]): [number, string] => [Number(key.split('_')[0]), health]);
    this.bossList = Object.fromEntries(foes);
    this.bossList1 = foes.map(([id]) => UnitDefinition.instance.getMonster(id));
    this.strReward = reward;
  }

  setBlessings(ids: unknown): void {
    this.kzhList = Array.isArray(ids) ? ids.map((id) => MiJingEffDefinition.instance.getVo(id)) : [];
  }

  /** Friends who can still be asked come first; of those the ones who are here, then those who left last. */
  setAsked(pids: number[]): void {
    this.friendList1 = [...pids];
    const isAsked = ({ pid }: FriendVo) => Number(pids.includes(pid));
    this.friendList.sort(
      (a, b) =>
        isAsked(a) - isAsked(b) ||
        Number(b.isOnline) - Number(a.isOnline) ||
        (a.isOnline ? a.pid - b.pid : a.offlineTime - b.offlineTime),
    );
  }
  getFriends(pid: number): boolean {
    return !!this.friendList.find((friend) => friend.pid === pid)?.isOnline;
  }
  /** Friends who are here and were not asked yet. */
  getFrienfIds(): number[] {
    const free = this.friendList.filter(({ pid, isOnline }) => isOnline && !this.friendList1.includes(pid));
    return free.map(({ pid }) => pid);
  }
}

/** Place of a point on the map. */
export function positionOf({ point_coordinate = '' }: Partial<RowOf<typeof MiJingPosVo>>): { x: number; y: number } {
  const [x, y] = point_coordinate.split(';').map(Number);
  return { x, y };
}

function withoutLoops(route: number[]): number[] {
  const straight: number[] = [];
  for (const point of route) {
    const before = straight.indexOf(point);
    if (before < 0) straight.push(point);
    else straight.length = before + 1;
  }
  return straight;
}

const isPlaced = (state: HeroState | undefined): boolean => !!state && state.pos > 0;

const placed = (states: HeroStates, leavesFallen: boolean): HeroVo[] =>
  RoleData.instance.heroList.filter(({ id }) => isPlaced(states[id]) && !(leavesFallen && !states[id]!.hp));

const roster = (country: number, states: HeroStates): HeroVo[] =>
  RoleData.instance.heroList
    .filter((hero) => !country || hero.country === country)
    .sort(
      (a, b) =>
        Number(isPlaced(states[b.id])) - Number(isPlaced(states[a.id])) ||
        b.fighting - a.fighting ||
        b.quality - a.quality ||
        a.heroId - b.heroId ||
        b.level - a.level,
    );
