import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';

/** Boards are numbered from 1. */
export const BOARDS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;

/** A player on a board. */
export interface BillVo {
  rank: number;
  pid: number | string;
  name: string;
  /** What the board is about; on the ladder the rung, with its stars in `ext`, and the game server in `sid`. */
  value: number;
  ext: number;
  sid: number;
  vipLv: number;
  pictureId: number;
  titleId: number;
  /** The profile may be looked at. */
  show: boolean | number;
}

/** The rankings. `update` goes up when a board is there to be shown, `moBaiupdate` when its first was worshipped. */
export class PaiHangData extends Data.with({ update: 0, moBaiupdate: 0 }) {
  static get instance(): PaiHangData {
    return single(PaiHangData);
  }

  /** The board that was told last; its first, and the others. */
  board = 0;
  fristList: BillVo[] = [];
  list: BillVo[] = [];
  /** The player's own place; 0 without one. */
  myPaiMing = 0;
  /** The first and the last game server of the ladder. */
  zoneRange = '';
  /** By how many levels the best player is ahead: the thanks for worship go by it. */
  reward = 0;
  /** The board to open on next time, from 0; 0 for none. */
  id = 0;

  getBool(board: number): boolean {
    return RoleData.instance.worships.some((one) => Number(one) === board);
  }
  /** The first board whose first waits for worship today, or the first of all. */
  getNum(): number {
    return BOARDS.find((board) => !this.getBool(board)) ?? 1;
  }
}
