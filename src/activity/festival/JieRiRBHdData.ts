import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

// Packs that are bought once and then give the same gift every day. Several events have such packs. This class holds
// the one that the client has asked for last.

/** `taskUpdate` goes up with every change. */
export class JieRiRBHdData extends Data.with({ taskUpdate: 0 }) {
  static get instance(): JieRiRBHdData {
    return single(JieRiRBHdData);
  }

  /** The event that the client has asked for last. */
  hall = 0;
  /** Packs that were bought. */
  rewardlqs: number[] = [];
  /** How often the player has claimed each pack. */
  rewardList: Record<number, number> = {};
  /** Packs whose present gift is claimed. The server tells when the next one is due. */
  rewardwclqs: number[] = [];
  /** End of the sale of packs. */
  endTime = 0;
}
