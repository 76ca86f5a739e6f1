import { Attempts } from '../../config/attempts';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { VipData } from '../../shop/vip/VipData';

/** A player on the hill. */
export interface firstInfo {
  pid?: number;
  name: string;
  sid: number;
  /** Portrait. */
  picture: number;
  /** The highest layer that the player has reached. */
  acsendLayer: number;
  rank: number;
}

/**
 * The layered challenge: a hill on which each fight is higher than the last. `hd_gold1` is its money. `update` goes up
 * when the hill has to be drawn again, `tiaozhNum` with the tries, `saodupdate` with each sweep, `phupdate` with the
 * ranking, `pzupdate` when a card was turned.
 */
export class ChinaHdData extends Data.with({
  hd_gold1: 0,
  update: 0,
  tiaozhNum: 0,
  saodupdate: 0,
  phupdate: 0,
  pzupdate: 0,
}) {
  static get instance(): ChinaHdData {
    return single(ChinaHdData);
  }

  /** The next layer; 0 until the server has answered. */
  level = 0;
  /** The layer that was just climbed, until the player has seen the news. */
  passed = 0;
  /** The first player who reached the top. */
  fristVo?: firstInfo;
  phlist: firstInfo[] = [];
  mayVo?: firstInfo;
  /** The rewards of each sweep since the panel was opened. */
  rewardList: string[] = [];
  /** The face of the last card; 0 if the server has refused to turn one. */
  pzNum = 0;

  static get top(): number {
    return tuned(Tuning.lastChallengeLayer);
  }
  get triesLeft(): number {
    return VipData.instance.getLastTime(Attempts.climbing);
  }
}
