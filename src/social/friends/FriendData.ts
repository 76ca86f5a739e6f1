import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { MaoXianData } from '../../modes/adventure/MaoXianData';
import { isPerson } from '../../modes/profiles/SingleRoleData';

/** A person as the lists of friends show them. */
export interface FriendVo {
  pid: number;
  /** The channel's own id of the account, where it tells. */
  openid: string;
  nickname: string;
  level: number;
  vip: number;
  fightingScore: number;
  isOnline: boolean;
  /** For how many milliseconds a friend has been away. */
  offlineTime: number;
}

/** A person as the server tells of them. */
export type FriendRecord = Partial<FriendVo> & { pid: number; roleBaseInfoDto?: Partial<FriendVo> };

const friendOf = ({ roleBaseInfoDto, ...state }: FriendRecord) => ({ ...state, ...roleBaseInfoDto }) as FriendVo;

/** The player's friends, with how long they have been away. */
export function friendsTold(records: FriendRecord[]): FriendVo[] {
  const now = ServerClock.instance.mvcTime;
  return records.map(friendOf).map((friend) => ({
    ...friend,
    offlineTime: friend.isOnline ? friend.offlineTime : now - friend.offlineTime,
  }));
}

/** Least level of friends who know the adventure. It opens at a stage, and players have this level there. */
const KNOWS_ADVENTURE = 30;

/** Gifts of friends: waiting ones, those that the player has sent, and those that were received. */
interface Post {
  arrNum: readonly number[];
  arrNum1: readonly number[];
  arrNum2: readonly number[];
}

/** What the player can do about a kind of gift from and to a friend. */
export type GiftState = 'take' | 'send' | 'done';
export function giftState({ arrNum, arrNum1, arrNum2 }: Post, pid: number): GiftState {
  const isTaken = arrNum2.includes(pid);
  if (arrNum.includes(pid) && !isTaken) return 'take';
  return arrNum1.includes(pid) ? 'done' : 'send';
}

export const knowsAdventure = ({ level }: FriendVo): boolean => isOpen(Functions.adventure) && level >= KNOWS_ADVENTURE;
export const giftsADay = (): number => tuned(Tuning.friendGiftsADay);

/** Friends, applicants, and their gifts. */
export class FriendData extends Data.with({
  update: 0,
  /** The player who was just asked to be a friend, where the channel wants each row to show it. */
  addPid: 0,
  /** Goes up when some applicants are still waiting after all were accepted, as a list was full. */
  stillAsk: 0,
}) {
  static get instance(): FriendData {
    return single(FriendData);
  }

  list: FriendVo[] = [];
  /** Suggestions, what was found, or applicants: whatever was asked for last. */
  applyList: FriendVo[] = [];
  /** Friendship gifts by pid: waiting, sent today, received today. */
  arrNum: number[] = [];
  arrNum1: number[] = [];
  arrNum2: number[] = [];

  find(pid: string | number): FriendVo | undefined {
    return this.list.find((friend) => Number(friend.pid) === Number(pid));
  }

  /**
   * Sorts friends: those who are here first, then those who left last. Within either group, people stand above
   * neighbours whom the computer plays.
   */
  setFriends(records: FriendRecord[]): void {
    this.list = friendsTold(records);
    this.list.sort((a, b) => {
      if (a.isOnline !== b.isOnline) return a.isOnline ? -1 : 1;
      if (isPerson(a.pid) !== isPerson(b.pid)) return isPerson(a.pid) ? -1 : 1;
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

  /** Whether a friend has not had everything from the player today. */
  getZengs(): boolean {
    const energy = MaoXianData.instance.arrNum1;
    return this.list.some(
      (friend) => !this.arrNum1.includes(friend.pid) || (knowsAdventure(friend) && !energy.includes(friend.pid)),
    );
  }
  /** From how many friends the player has received something today. */
  getLingq(): number {
    return new Set([...this.arrNum2, ...MaoXianData.instance.arrNum2]).size;
  }
  /** Whether a gift waits. */
  getLingq1(): boolean {
    return [this, MaoXianData.instance].some((post) => post.arrNum.some((pid) => !post.arrNum2.includes(pid)));
  }
  /** Whether a gift waits and may still be received today. */
  getLingq2(): boolean {
    return this.getLingq() < giftsADay() && this.getLingq1();
  }
}
