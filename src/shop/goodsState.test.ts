/*
 * Runs getGoodsState and getShopNote against a table of activity records. For each row the
 * activity list is replaced by a single record, built around the id of the shop's first goods, so
 * no row sees the payments of another.
 */
import { beforeAll, expect, test } from 'vitest';
import { play } from '../../test/game';
import { ActivityData, type ActivityVo } from '../activity/hub/ActivityData';
import { EnumShopState, ShopData } from './ShopData';
import { ShopDefinition } from './tables';

beforeAll(() => play());

const { none, can, hav } = EnumShopState;

test.each<[shop: number, activity: (id: number) => Partial<ActivityVo>, state: number]>([
  [1053, () => ({}), none],
  [1053, (id) => ({ payMap: { [id]: 2 }, shopMap: { [id]: 1 } }), can],
  [1053, (id) => ({ payMap: { [id]: 1 }, shopMap: { [id]: 1 } }), none],
  [1053, (id) => ({ payMap: { [id]: 3 }, shopMap: { [id]: 3 } }), hav],
  [1052, () => ({ groupMap: { 4: 1 }, awardGroupMap: { 4: 0 } }), can],
  [1052, () => ({ groupMap: { 4: 0 }, awardGroupMap: { 4: 0 } }), none],
  [1024, () => ({ buyShopListId: [] }), none],
  [1024, (id) => ({ buyShopListId: [id], dayAwards: [id] }), can],
  [1024, (id) => ({ buyShopListId: [id], dayAwards: [id], gameconfigAwards: [id] }), hav],
  [14, (id) => ({ goodsMap: { [id]: 1 } }), hav],
  [14, (id) => ({ goodsMap: { [id]: 0 } }), none],
])('goods of event %i have the state that follows from the player’s payments and claims', (shop, activity, state) => {
  const [goods] = ShopDefinition.instance.getShopBuyType(shop);
  // The group matches the key 4 in the rows with groupMap. With a buy_number of 3, three payments
  // and three claims give hav, while two payments and one claim give can.
  Object.assign(goods, { group: 4, buy_number: 3 });
  ActivityData.instance.actList = { [shop]: { shopId: shop, ...activity(goods.id) } };
  expect(ShopData.instance.getGoodsState(goods.id)).toBe(state);
  // The red dot is expected for can alone; goods in the states none and hav leave it off.
  expect(ShopData.instance.getShopNote(shop, 0)).toBe(state === can);
});
