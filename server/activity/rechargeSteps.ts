import { HallKinds, Halls } from '../../src/config/halls';
import { SECOND } from '../../src/engine/units';
import { daysBetween } from '../core/days';
import type { EventRecord, Feature, HallRules, ShopRow, ShopRules } from '../core/feature';
import { goods } from '../shop/sales';
import { recordOf } from './events';

// Steps that a player reaches by recharging while an event is on. Each step can be claimed once.

interface Recharged {
  payAmount: number;
  group: number;
}
const isDue = ({ goodsMap, payAmount }: EventRecord & Recharged, { id, condition = 0 }: ShopRow): boolean =>
  !goodsMap[id] && payAmount >= condition;
const recharged: HallRules<Recharged> = {
  begin: () => ({ payAmount: 0, group: 1 }),
  recharged(_, record, rmb) {
    record.payAmount += rmb;
  },
  claim(_, record, { id }) {
    if (!isDue(record, goods.find(id!)!)) return false;
    record.goodsMap[id!] = 1;
    return true;
  },
  due: (_, record) =>
    goods.all
      .filter((row) => row.shop_id === record.shopId && row.condition && isDue(record, row))
      .map(({ reward }) => reward)
      .join(';'),
};

interface Purchase {
  /** Time of the payment, in seconds. */
  payTime?: number;
}
/** Gives a gift for each day since the purchase. The purchase is the first row of the shop. */
const byDay: HallRules<Purchase> = {
  bought({ world }, record) {
    record.payTime = Math.floor(world.now() / SECOND);
  },
  claim({ world }, { payTime = 0, goodsMap }, { id }) {
    const { group = 0 } = goods.find(id!)!;
    const day = daysBetween(payTime * SECOND, world.now()) + 1;
    if (!payTime || !group || group > day || goodsMap[id!]) return false;
    goodsMap[id!] = 1;
    return true;
  },
  // The player has paid for all days, so gifts of later days come when the event ends.
  due: (_, { shopId, payTime, goodsMap }) =>
    goods.all
      .filter(({ shop_id, group, id }) => payTime && shop_id === shopId && group && !goodsMap[id])
      .map(({ reward }) => reward)
      .join(';'),
};

const onceATurn = (hall: number): ShopRules => ({ sells: (player) => !recordOf<Purchase>(player, hall)?.payTime });

export const rechargeStepsFeature = {
  halls: {
    [Halls.totalRecharge]: recharged,
    [Halls.dailyRecharge]: byDay,
    [Halls.weekGifts]: byDay,
    [Halls.weekPacks]: { begin: () => ({ group: 1 }) },
  },
  kinds: { [HallKinds.rechargeSteps]: recharged, [HallKinds.rechargeTreasures]: recharged },
  shops: Object.fromEntries([Halls.dailyRecharge, Halls.weekGifts].map((hall) => [hall, onceATurn(hall)])),
} satisfies Feature;
