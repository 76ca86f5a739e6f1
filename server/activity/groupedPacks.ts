import { Halls } from '../../src/config/halls';
import type { Feature, ShopRules } from '../core/feature';
import { boughtOf, goods } from '../shop/sales';

// Packs that share one limit with the others of their group, so that the player has to choose.

const HALLS = [Halls.groupPacks, Halls.surprisePacks, ...Halls.beastPacks];

const together: ShopRules = {
  sells(player, { shop_id, group, buy_number = 0 }, count) {
    const packs = goods.all.filter((row) => row.shop_id === shop_id && row.group === group);
    return packs.reduce((sum, row) => sum + boughtOf(player, row), 0) + count <= buy_number;
  },
};

export const groupedPacksFeature = {
  shops: Object.fromEntries(HALLS.map((hall) => [hall, together])),
} satisfies Feature;
