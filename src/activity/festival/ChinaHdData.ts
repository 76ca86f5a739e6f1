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
  /** The highest layer. */
  acsendLayer: number;
  rank: number;
}

/**
 * The layered challenge: a hill, one fight higher than the other. `hd_gold1` is its money. `update` goes up when the hill
 * has to be drawn anew, `tiaozhNum` with the tries, `saodupdate` with each sweep, `phupdate` with the ranking, `pzupdate`
 * when a card was turned.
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

  /** The next layer; 0 until the server has told of it. */
  level = 0;
  /** The layer that was just climbed, until it was told. */
  passed = 0;
  /** The first player who was up. */
  fristVo?: firstInfo;
  phlist: firstInfo[] = [];
  mayVo?: firstInfo;
  /** What each sweep has brought since the panel was opened. */
  rewardList: string[] = [];
  /** The face of the last card; 0: the server has refused it. */
  pzNum = 0;

  static get top(): number {
    return tuned(Tuning.lastChallengeLayer);
  }
  get triesLeft(): number {
    return VipData.instance.getLastTime(Attempts.climbing);
  }
}
