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

/**
 * Three scratch cards, of which the player can buy one. `logUpdate` goes up when the server has sent the prizes of
 * other players.
 */
export class GuaGualeData extends Data.with({ logUpdate: 0 }) {
  static readonly funId = Functions.scratchCards;
  static readonly shopId = Halls.scratchCards;
  static get instance(): GuaGualeData {
    return single(GuaGualeData);
  }

  /** The prizes of other players, the newest first. */
  logs: guagualeLogVo[] = [];

  getActivityVo() {
    return ActivityData.instance.actList[Halls.scratchCards];
  }
  /** Whether the player has bought that card. */
  hasTaken({ shop_list_id }: GuagualeVo): boolean {
    return Boolean(this.getActivityVo()?.goodsMap?.[shop_list_id]);
  }
  getBol(): boolean {
    return isOpen(Functions.scratchCards) && !!this.getActivityVo();
  }
  /** Whether the player has bought any card. */
  getBagBuyBol(): boolean {
    return Object.values(this.getActivityVo()?.goodsMap ?? {}).includes(1);
  }
}
