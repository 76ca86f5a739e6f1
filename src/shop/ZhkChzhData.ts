import { Data } from '../core/mvc/data';
import { single } from '../engine/single';
import { LoginData } from '../login/LoginData';

const ALWAYS_STAR_COINS = 'payUseXingb';

/** Discount recharge. While `jiemBol` is set, the headers of windows show dragon coins instead of star coins. */
export class ZhkChzhData extends Data.with({ update: 0, jiemBol: false }) {
  static get instance(): ZhkChzhData {
    return single(ZhkChzhData);
  }
  /** Whether the player always pays with star coins: mode 1 remembers it, 2 forgets it. */
  getUseXB(mode = 1): void {
    LoginData.instance.getGameXX(ALWAYS_STAR_COINS, mode);
  }
  getUseXB1(): boolean {
    return LoginData.instance.getGameXX1(ALWAYS_STAR_COINS);
  }
}
