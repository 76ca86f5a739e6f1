import { some } from '../../src/config/items';
import type { Feature } from '../core/feature';
import { grant } from '../core/goods';

/** Gifts that lessons at these stages need: drinks for guests of the tavern, and a piece of equipment for each slot. */
const schoolThings: Record<number, string | undefined> = {
  5: some({ liqueur: 5 }),
  6: '[equip:30141:1];[equip:30142:1];[equip:30143:1];[equip:30144:1]',
  41: some({ liqueur: 5 }),
};

export const tutorialFeature = {
  countDeed(player, deed) {
    const things = deed === 'stage' && schoolThings[player.dungeonId];
    if (things) grant(player, things);
  },
} satisfies Feature;
