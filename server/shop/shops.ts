import { tierOf } from '../../content/tables/campaign';
import { cityOf } from '../../content/tables/cities';
import { Halls } from '../../src/config/halls';
import { Shops } from '../../src/config/shops';
import { count, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { exchange } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { countSale, countsOf, priceOf, rulesOf, saleOf } from './sales';

/** The highest group of goods that a player can buy: the equipment of the present city. Group 1 are general goods. */
const groupOf = ({ dungeonId }: Player): number => tierOf(cityOf(dungeonId)) + 1;

export const shopsFeature = {
  shops: {
    [Shops.general]: {
      sells: (player, { group }) => group <= groupOf(player),
      tells: (player) => ({ groupId: groupOf(player) }),
    },
  },
  requests: {
    /** How many of the limited goods the player has bought, and what else the shop tells. */
    WAR_SHOP: request({ shopId: id }, (player, { shopId }) =>
      Object.assign(
        { shopId, ...countsOf(player, shopId) },
        ...rulesOf(player, shopId).map(({ tells }) => tells?.(player)),
      ),
    ),
    /** Buys goods for gold or items. For curiosities, the answer is what the player got, as chance may choose it. */
    WAR_SHOPEXCHANGE: request({ shopId: id, goodsId: id, num: count }, (player, { shopId, goodsId, num }) => {
      const row = saleOf(player, shopId, goodsId, num);
      if (row.rmb || !row.price) throw new Refusal(Codes.missing);
      const buy = () => exchange(player, priceOf(row), row.reward, num);
      // The window of curiosities shows by itself what was bought.
      const gained = shopId === Halls.curiosities ? player.quietly(buy) : void buy();
      countSale(player, row, num);
      countDeed(player, 'shop');
      return gained;
    }),
  },
} satisfies Feature;
