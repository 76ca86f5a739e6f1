import { keyedRows, num, record, text } from '../../config/loading/table';
import { single } from '../../engine/single';

/** The additional reward for a number of draws from a lucky box or wheel. */
export class Huodong2Vo extends record({ id: num, shop_id: num, times: num, reward: text }) {}

export class Huodong2Definition extends keyedRows('hd_luckbox', Huodong2Vo, 'id') {
  static get instance(): Huodong2Definition {
    return single(Huodong2Definition);
  }

  getVo(id: number): Huodong2Vo | undefined {
    return this.find(id);
  }

  getShopBuyType(shop: number): Huodong2Vo[] {
    return this.rows.filter(({ shop_id }) => shop_id === shop);
  }
}
