import { ShenChongLvDefinition, ShenChongPeiYuDefinition, type ShenChongVo } from '../../config/tables/pets';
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
  /** How far pets of a grade can come: in level (kind 1) or in cultivation (kind 2). */
  getLv(kind: 1 | 2, quality: number): number {
    const last =
      kind === 1
        ? ShenChongLvDefinition.instance.rows.find((row) => row.quality === quality && row.max_level === 1)?.level
        : ShenChongPeiYuDefinition.instance.rows.find((row) => row.quality === quality && row.max_cultivate === 1)
            ?.cultivate;
    return last ?? 1;
  }
}
