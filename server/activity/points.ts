import { Halls } from '../../src/config/halls';
import { type Feature, slice } from '../core/feature';
import { grantQuietly, sendTotal } from '../core/goods';
import type { Player } from '../core/player';
import { firstDeeds } from './firstDeeds';

// Points that players exchange in a shop. Packs bring many, and other deeds a few while that shop is open.

/** Points that each kind of deed brings the first time on a day, for how many kinds, and how many a usual evening has. */
const POINTS_A_DEED = `[ploy_res:${Halls.giftPoints}:20]`;
const DEEDS_A_DAY = 10;
const USUAL_DEEDS = 8;

/** Points by the shop that takes them. */
const savedPoints = slice('points', () => new Map<number, number>());
const held = (player: Player, shop: number): number => savedPoints(player).get(shop) ?? 0;
const sendPoints = (player: Player, shop: number, show?: 1): void =>
  sendTotal(player, { type: 'ploy_res', itemId: shop, number: held(player, shop), show }, `ploy_res:${shop}`);

export const pointsFeature = {
  halls: {
    [Halls.giftPoints]: {
      ...firstDeeds(POINTS_A_DEED, DEEDS_A_DAY),
      played: (player, _, evenings) => {
        grantQuietly(player, POINTS_A_DEED, USUAL_DEEDS * evenings);
      },
    },
  },
  goods: {
    ploy_res: {
      held,
      exists: (shop) => shop === Halls.giftPoints,
      add(player, shop, count) {
        savedPoints(player).set(shop, held(player, shop) + count);
        sendPoints(player, shop);
      },
    },
  },
  entered(player) {
    for (const shop of savedPoints(player).keys()) sendPoints(player, shop, 1);
  },
  shops: { [Halls.giftPoints]: { tells: (player) => ({ value: held(player, Halls.giftPoints) }) } },
} satisfies Feature;
