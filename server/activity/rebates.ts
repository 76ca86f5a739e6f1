import { Halls } from '../../src/config/halls';
import { DAY } from '../../src/engine/units';
import { id } from '../core/body';
import { type EventRecord, type Feature, type HallRules, request, type ShopRow } from '../core/feature';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { goods } from '../shop/sales';
import { recordOf } from './events';

// Packs that are sold in the first days of their event, and then give the same gift every day.

const BUYING_TIME = 3 * DAY;

interface Rebates {
  /** How many gifts were claimed of each pack that the player has. */
  times: Record<number, number>;
  /** Packs whose gift of today is claimed. */
  today: number[];
}
const rebates: HallRules<Rebates> = {
  begin: () => ({ times: {}, today: [] }),
  newDay(_, record) {
    record.today = [];
  },
  isSpent: ({ world }, { startTime, times }) =>
    world.now() >= startTime + BUYING_TIME &&
    Object.entries(times).every(([id, claimed]) => claimed >= (goods.find(Number(id))?.weight ?? 0)),
  // The player has paid for all gifts, so those that are left come at the end.
  due: (_, { shopId, times }) =>
    goods.all
      .filter(({ shop_id, id }) => shop_id === shopId && times[id] !== undefined)
      .flatMap(({ id, reward, weight = 0 }) => Array<string>(weight - times[id]).fill(reward))
      .join(';'),
};

function packOf(player: Player, goodsId: number): [pack: ShopRow, record: EventRecord & Rebates] {
  const pack = goods.find(goodsId);
  const record = pack && Halls.rebates.includes(pack.shop_id) && recordOf<Rebates>(player, pack.shop_id);
  if (!record) throw new Refusal(Codes.missing);
  return [pack, record];
}

export const rebatesFeature = {
  halls: Object.fromEntries(Halls.rebates.map((hall) => [hall, rebates])),
  requests: {
    WAR_RBFANLICHAX: request({ id }, (player, { id }) => {
      const record = Halls.rebates.includes(id) && recordOf<Rebates>(player, id);
      if (!record) throw new Refusal(Codes.missing);
      const { times, today, startTime } = record;
      const bought = Object.keys(times).map(Number);
      return { rewardlqs1: bought, rewardwclqs1: today, rewardList1: times, endTime: startTime + BUYING_TIME };
    }),
    WAR_RBFANLIGOUM: request({ goodsId: id }, (player, { goodsId }) => {
      const [{ price }, { times, startTime }] = packOf(player, goodsId);
      if (goodsId in times) throw new Refusal(Codes.missing);
      if (player.world.now() >= startTime + BUYING_TIME) throw new Refusal(Codes.buyingOver);
      pay(player, price);
      times[goodsId] = 0;
    }),
    /** Claims today's gift of a pack. */
    WAR_RBREWARDLQ: request({ goodsId: id }, (player, { goodsId }) => {
      const [{ reward, weight = 0 }, { times, today }] = packOf(player, goodsId);
      if (!(times[goodsId] < weight) || today.includes(goodsId)) throw new Refusal(Codes.missing);
      times[goodsId]++;
      today.push(goodsId);
      grantQuietly(player, reward);
    }),
  },
} satisfies Feature;
