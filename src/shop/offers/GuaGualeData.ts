import { ActivityData } from '../../activity/hub/ActivityData';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import type { GuagualeVo } from '../tables';

/** A card's prize: the player's name and a reward string, joined by "#". */
export interface guagualeLogVo {
  params: string;
}

/** Scratch cards: one may be taken. `logUpdate` goes up when the server has told what others have won. */
export class GuaGualeData extends Data.with({ logUpdate: 0 }) {
  static readonly funId = Functions.scratchCards;
  static readonly shopId = Halls.scratchCards;
  static get instance(): GuaGualeData {
    return single(GuaGualeData);
  }

  /** The newest first. */
  logs: guagualeLogVo[] = [];

  getActivityVo() {
    return ActivityData.instance.actList[Halls.scratchCards];
  }
  /** Whether the player has taken that card. */
  hasTaken({ shop_list_id }: GuagualeVo): boolean {
    return Boolean(this.getActivityVo()?.goodsMap?.[shop_list_id]);
  }
  getBol(): boolean {
    return isOpen(Functions.scratchCards) && !!this.getActivityVo();
  }
  /** A card was taken. */
  getBagBuyBol(): boolean {
    return Object.values(this.getActivityVo()?.goodsMap ?? {}).includes(1);
  }
}
