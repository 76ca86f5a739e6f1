import type { ShenChongVo } from '../../config/tables/pets';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The player's pets. `bagchange` goes up when what the bag of pets shows may have changed. */
export class ShenChongData extends Data.with({ bagchange: 0 }) {
  static get instance(): ShenChongData {
    return single(ShenChongData);
  }

  /** Pets in the bag of pets: they join the player, or raise one of their kind. */
  shenChBagList: ShenChongVo[] = [];

  getCount(itemId: number): number {
    return this.shenChBagList.find((pet) => pet.itemId === itemId)?.num ?? 0;
  }
}
