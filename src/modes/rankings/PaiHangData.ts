import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';

/** Numbers of the rankings in the window. */
export const BOARDS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;

/** A player in a ranking. */
export interface BillVo {
  rank: number;
  pid: number | string;
  name: string;
  /** The score. On the ladder this is the player's step, with the stars in `ext` and the game server in `sid`. */
  value: number;
  ext: number;
  sid: number;
  vipLv: number;
  pictureId: number;
  titleId: number;
  /** Whether others may open this player's profile. */
  show: boolean | number;
}

/**
 * The rankings. `update` rises when a ranking has arrived, and `moBaiupdate` when the player has worshipped its first
 * player.
 */
export class PaiHangData extends Data.with({ update: 0, moBaiupdate: 0 }) {
  static get instance(): PaiHangData {
    return single(PaiHangData);
  }

  /** Number of the last ranking that has arrived, its first player, and the others. */
  board = 0;
  fristList: BillVo[] = [];
  list: BillVo[] = [];
  /** The player's own rank. 0 means none. */
  myPaiMing = 0;
  /** The first and last game server of the ladder's zone. */
  zoneRange = '';
  /** How many levels the best player is above this player. The reward for worship depends on it. */
  reward = 0;
  /** Index of the ranking that the window should open next. 0 means none. */
  id = 0;

  getBool(board: number): boolean {
    return RoleData.instance.worships.some((one) => Number(one) === board);
  }
  /** The first ranking whose best player the player hasn't worshipped today, or else the first of all. */
  getNum(): number {
    return BOARDS.find((board) => !this.getBool(board)) ?? 1;
  }
}
