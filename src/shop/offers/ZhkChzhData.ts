import { ActivityData } from '../../activity/hub/ActivityData';
import { Halls } from '../../config/halls';
import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { single } from '../../engine/single';
import { LoginData } from '../../login/LoginData';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, type ShopVo } from '../tables';
import { PACK_DAY } from './rules';

const ALWAYS_STAR_COINS = 'payUseXingb';

/** Events that multiply bought star coins: the id, and the factor. */
const bonuses: [shop: number, times: number][] = [
  [Halls.doubleStarCoins, 2],
  [1047, 3],
  [1048, 5],
];

/** The sale of star coins. While `jiemBol` is set, the headers of windows show dragon coins instead of star coins. */
export class ZhkChzhData extends Data.with({ jiemBol: false }) {
  static get instance(): ZhkChzhData {
    return single(ZhkChzhData);
  }
  /**
   * Remembers that the player always pays with star coins, or forgets that if `mode` is 2. `getUseXB1` tells whether
   * the device remembers it.
   */
  getUseXB(mode = 1): void {
    LoginData.instance.getGameXX(ALWAYS_STAR_COINS, mode);
  }
  getUseXB1(): boolean {
    return LoginData.instance.getGameXX1(ALWAYS_STAR_COINS);
  }

  private get bonus() {
    return bonuses.find(([shop]) => ActivityData.instance.actList[shop]);
  }
  /** The id of the event that multiplies star coins now, or 0. `getShopNum` returns its factor. */
  getShopId(): number {
    return this.bonus?.[0] ?? 0;
  }
  getShopNum(): number {
    return this.bonus?.[1] ?? 0;
  }

  /** A free pack for every player, some days after the server has opened. */
  get pack(): ShopVo | undefined {
    return (
      ActivityData.instance.actList[Halls.discountPack] && ShopDefinition.instance.getShopBuyType(Halls.discountPack)[0]
    );
  }
  get isPackTaken(): boolean {
    return !!this.pack && !!ActivityData.instance.actList[Halls.discountPack]?.limitMap?.[this.pack.id];
  }
  private get isPackFree(): boolean {
    return RoleData.instance.serverDay >= PACK_DAY;
  }
  /** Whether the pack can be claimed now. */
  getNote(): boolean {
    return !!this.pack && !this.isPackTaken && this.isPackFree;
  }
  /**
   * The time in milliseconds at which the player can claim the pack, or claim it again. Undefined if there is nothing
   * to wait for.
   */
  get packTime(): number | undefined {
    const { starDayTime = 0 } = ActivityData.instance.actList[Halls.discountPack] ?? {};
    const waits = !!this.pack && (this.isPackTaken || !this.isPackFree);
    return waits && starDayTime > ServerClock.instance.mvcTime ? starDayTime : undefined;
  }
}
