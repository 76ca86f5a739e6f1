import type { RowOf } from '../../config/loading/table';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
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
  /** A find that opens with a flash. */
  found: 10,
  shop: 11,
  exit: 13,
  summoning: 14,
  altar: 16,
} as const;

/** State of a point, as the server sends it. */
interface SpotState {
  typeId: number;
  /** The group of monsters at the point. */
  monsterId: number;
  /** 1 if the player has called the boss there. */
  showBoss: number;
  /** 1 if the player has paid what the point demands. */
  sign: number;
  /** Health of all monsters there. Missing if none is hurt. */
  hp?: number;
  maxHp?: number;
  /** Ids of the blessings that the altar offers. */
  raIds?: number[];
}
/** A point's kind and state. */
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
  /** The point where the walk ends, its kind, and its monsters. */
  tarId: number;
  obstacle: number;
  eventId: number;
  path?: number[];
}

/** A hero's state in the realm. `pos` is the place in the squad, and 0 means none. */
export interface HeroState {
  pos: number;
  hp: number;
  maxHp: number;
}
type HeroStates = Record<number, HeroState | undefined>;

export const [HELP, OWN] = [1, 2];

/**
 * State of the secret realm. Each stage has sixty points to walk through. The heroes' wounds stay from fight to fight.
 */
export class MiJingData extends Data.with({
  /** The stage where the player is. 0 means none. */
  startNum: 0,
  /** Rises when the server says that the player is in no stage. */
  update: 0,
  /** Rises when the map has arrived. */
  update1: 0,
  /** Rises when the figure should take the next step. */
  moveChange: 0,
  /** Rises when an event at a point is over. */
  shjianchfChange: 0,
  /** Rises with each `story` that happens on the way. */
  storyChange: 0,
  /**
   * `roleUpdate` rises when the squad has arrived, and `roleUpdate2` when it has changed. `roleUpdate1` and
   * `roleUpdate3` do the same for the hero who fights alone.
   */
  roleUpdate: 0,
  roleUpdate2: 0,
  roleUpdate1: 0,
  roleUpdate3: 0,
  /** These rise with the player's blessings, with the enemies at a point, and with the friends who can help. */
  kzhUpdate: 0,
  difUpdate: 0,
  friendUpdate: 0,
  /** Whether the player is choosing the squad, or a hero who fights alone. */
  topUpdate: false,
  topUpdate1: false,
}) {
  static get instance(): MiJingData {
    return single(MiJingData);
  }

  /** The highest stage that the player has reached. */
  maxstage = 0;
  /** Kind of the next fight: `HELP` for a friend who has called, `OWN` for the player's own. */
  type = 0;
  /** When a new realm begins. 0 if the client doesn't know this yet. */
  endTime = 0;
  /** Number of the next fight against the boss that the player has called. */
  battleNum = 0;
  /** Whether the way to the next stage is open. */
  isNext = false;
  /** Stages that the player may enter. */
  stageAll: number[] = [];

  story = '';
  allList: PointVo[] = [];
  /** The point where the player stands, or where the figure is during a walk. */
  myPos = 0;
  /** Points that the figure still has to pass. */
  pos1: number[] = [];
  /** The point where the walk ends, its kind, and its monsters. */
  posID = 0;
  posTypeID = 0;
  eventID = 0;

  allheroList: HeroStates = {};
  heroList: HeroVo[] = [];
  allheroList1: HeroStates = {};
  heroList1: HeroVo[] = [];

  /**
   * Enemies at a point. `bossList` has the health of each and its full health, such as "60_100". `strReward` is what
   * they guard.
   */
  bossList: Record<number, string> = {};
  bossList1: UnitVo[] = [];
  strReward?: string;
  kzhList: MiJingEffVo[] = [];
  friendList: FriendVo[] = [];
  /** Ids of friends who were asked for help already. */
  friendList1: number[] = [];

  /** Seconds until a new realm begins. */
  get time(): number {
    return this.endTime ? timeLeft(this.endTime) / SECOND : 0;
  }
  get stage(): MiJingVo {
    return MiJingDefinition.instance.getVo1(this.startNum);
  }
  get isLast(): boolean {
    return this.startNum >= MiJingDefinition.instance.getListVo().length;
  }
  /** The next stage, if the player has never been there. */
  get nextStage(): MiJingVo | undefined {
    const isFrontier = !this.isLast && this.startNum >= this.maxstage;
    return isFrontier ? MiJingDefinition.instance.getVo1(this.startNum + 1) : undefined;
  }

  setStages({ endTime = 0, stage, passIds }: { endTime?: number; stage: number; passIds?: number[] }): void {
    this.sendNobody();
    assign(this, { endTime, stageAll: [...(passIds ?? [])] });
    this.setStage(stage);
  }
  sendNobody(): void {
    this.topUpdate = this.topUpdate1 = false;
  }
  /** Changes the stage. This ends a walk through the last one. */
  setStage(stage: number): void {
    if (stage !== this.startNum) this.pos1 = [];
    this.startNum = stage;
  }

  setMap({ point, battleNum, idMap }: MapReply): void {
    if (battleNum) this.battleNum = battleNum;
    // During a walk, the server already has the figure at the end.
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

  /** Takes a new walk in place of the present one. A longer path begins where the player stands. */
  setWalk({ tarId, obstacle, eventId, path = [] }: WalkReply): void {
    assign(this, { posID: tarId, posTypeID: obstacle, eventID: eventId });
    this.pos1 = path.filter((point) => path.length === 1 || point !== this.myPos);
  }

  /** Returns the kind and state of a point in this stage. */
  getShJian(point: number): SpotVo | undefined {
    return this.allList.find(({ pos }) => pos.id === point)?.type;
  }

  /** Takes the squad and the states of its heroes. With `leavesFallen`, heroes without health leave it. */
  setSquad(states: HeroStates = {}, leavesFallen: boolean): void {
    assign(this, { allheroList: states, heroList: placed(states, leavesFallen) });
  }
  setSingle(states: HeroStates = {}, leavesFallen: boolean): void {
    assign(this, { allheroList1: states, heroList1: placed(states, leavesFallen) });
  }
  /** The player's heroes from a country, with those of the squad first. Country 0 returns all heroes. */
  getHeros(country: number): HeroVo[] {
    return roster(country, this.allheroList);
  }
  getHeros1(country: number): HeroVo[] {
    return country > 4 ? [] : roster(country, this.allheroList1);
  }
  /** The hero at a place in the squad. */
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

  /**
   * Marks friends who were asked for help, and sorts the list. Those who weren't asked come first. Among these, friends
   * who are online come first, and then those who left last.
   */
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
  /** Ids of friends who are online and weren't asked yet. */
  getFrienfIds(): number[] {
    const free = this.friendList.filter(({ pid, isOnline }) => isOnline && !this.friendList1.includes(pid));
    return free.map(({ pid }) => pid);
  }
}

/** The place of a point on the map. */
export function positionOf({ point_coordinate = '' }: Partial<RowOf<typeof MiJingPosVo>>): { x: number; y: number } {
  const [x, y] = point_coordinate.split(';').map(Number);
  return { x, y };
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
