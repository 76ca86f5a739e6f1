import { single } from '../../engine/single';
import { VipData } from '../../shop/VipData';
import { num, record, table, text } from '../loading/table';

/** A VIP level. Its row has the next number as its id, because levels begin with 0. */
export class VipVo extends record({
  id: num,
  level: num,
  /** All experience that leads past it. */
  next_level: num,
  /** What can be bought once at this level, for `price`; `client_price` is said to be the usual one. */
  reward: text,
  client_price: text,
  price: text,
}) {}

export class VipDefinition extends table('vip', VipVo, 'id') {
  static get instance(): VipDefinition {
    return single(VipDefinition);
  }

  constructor() {
    super();
    VipData.instance.list = this.inFileOrder;
  }
}
