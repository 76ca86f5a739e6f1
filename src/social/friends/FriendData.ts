import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { FunVo } from '../../config/tables/FunDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { MaoXianData } from '../../modes/adventure/MaoXianData';

/** A player in the lists of friends. */
export interface FriendVo {
  pid: number;
  /** The id of the account on the channel, if the channel tells it. */
  openid: string;
  nickname: string;
  level: number;
  vip: number;
  fightingScore: number;
  isOnline: boolean;
  /** Milliseconds since the friend was online. */
  offlineTime: number;
}

/** The data of a player, as the server sends it. */
export type FriendRecord = Partial<FriendVo> & { pid: number; roleBaseInfoDto?: Partial<FriendVo> };

const friendOf = ({ roleBaseInfoDto, ...state }: FriendRecord) => ({ ...state, ...roleBaseInfoDto }) as FriendVo;

/** The player's friends, with the time since they were online. */
export function friendsTold(records: FriendRecord[]): FriendVo[] {
  const now = ServerClock.instance.mvcTime;
  return records.map(friendOf).map((friend) => ({
    ...friend,
    offlineTime: friend.isOnline ? friend.offlineTime : now - friend.offlineTime,
  }));
}

/**
 * Gifts between friends, as lists of friends: those whose gift waits, those who have got one today, and those whose
 * gift was received today.
 */
interface Post {
  arrNum: readonly number[];
  arrNum1: readonly number[];
  arrNum2: readonly number[];
}

/** What the player can do about a friend's gifts: receive one, send one, or nothing more today. */
export type GiftState = 'take' | 'send' | 'done';
export function giftState({ arrNum, arrNum1, arrNum2 }: Post, pid: number): GiftState {
  const isClaimed = arrNum2.includes(pid);
  if (arrNum.includes(pid) && !isClaimed) return 'take';
  return arrNum1.includes(pid) ? 'done' : 'send';
}

export const knowsAdventure = ({ level }: FriendVo): boolean =>
  isOpen(Functions.adventure) && level >= FunVo.getFunValue(Functions.adventure);
export const giftsADay = (): number => tuned(Tuning.friendGiftsADay);

/** The player's friends, the players who want to be friends, and the gifts. */
export class FriendData extends Data.with({
  update: 0,
  /** The player who was just asked to be a friend. Only some channels mark the row of that player. */
  addPid: 0,
  /** Goes up if some players couldn't be accepted because a list of friends was full. */
  stillAsk: 0,
}) {
  static get instance(): FriendData {
    return single(FriendData);
  }

  list: FriendVo[] = [];
  /** The players whom the server has sent last: suggestions, results of a search, or players who want to be friends. */
  applyList: FriendVo[] = [];
  /** Ids of friends: whose gift waits, to whom the player has sent one today, and whose gift was received today. */
  arrNum: number[] = [];
  arrNum1: number[] = [];
  arrNum2: number[] = [];

  find(pid: string | number): FriendVo | undefined {
    return this.list.find((friend) => Number(friend.pid) === Number(pid));
  }

  /** Takes the friends: first those who are online, then those who have left last. */
  setFriends(records: FriendRecord[]): void {
    this.list = friendsTold(records);
    this.list.sort((a, b) => {
      if (a.isOnline !== b.isOnline) return a.isOnline ? -1 : 1;
      return a.isOnline ? a.pid - b.pid : a.offlineTime - b.offlineTime;
    });
  }
  setApplicants(records: FriendRecord[]): void {
    this.applyList = records.map(friendOf);
  }

  delFriend(pid: number): void {
    this.list = this.list.filter((friend) => Number(friend.pid) !== Number(pid));
  }
  delApply(pid: number): void {
    this.applyList = this.applyList.filter((applicant) => Number(applicant.pid) !== Number(pid));
  }

  /** Whether the player can still send a gift to any friend today. */
  getZengs(): boolean {
    const energy = MaoXianData.instance.arrNum1;
    return this.list.some(
      (friend) => !this.arrNum1.includes(friend.pid) || (knowsAdventure(friend) && !energy.includes(friend.pid)),
    );
  }
  /** The number of friends from whom the player has received something today. */
  getLingq(): number {
    return new Set([...this.arrNum2, ...MaoXianData.instance.arrNum2]).size;
  }
  /** Whether a gift can be received, apart from the daily limit. */
  getLingq1(): boolean {
    return [this, MaoXianData.instance].some((post) => post.arrNum.some((pid) => !post.arrNum2.includes(pid)));
  }
  /** Whether a gift can be received now. */
  getLingq2(): boolean {
    return this.getLingq() < giftsADay() && this.getLingq1();
  }
}
