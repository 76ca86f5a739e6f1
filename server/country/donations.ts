import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Chests } from '../../src/config/chests';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { byId, count, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, slice } from '../core/feature';
import { exchange, type Goods, grantQuietly, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { bag } from '../player/bag';
import { citizen, countryInfo, standingOf, trades } from './country';

// Players give goods from their bag to the country's three trades. When all trades have reached a level, it opens a
// chest for everybody.

const items = rows<Row<typeof ItemVo>>('item');
const boxes = rows<Row<typeof TaskBoxVo>>('task_box', 'level', 'type');
/** Item id of the first goods that trades take. */
const FIRST_GOODS = 1201;
/** How many kinds of goods each trade takes. Their ids follow each other, trade by trade. */
const GOODS_PER_TRADE = 4;
/** Goods that a player gives for each coin of the country's shop. */
const GOODS_PER_COIN = 10;

const saved = slice('donations', () => ({ taken: [] as number[] }));
export const giftsTaken = (player: Player): number[] => saved(player).taken;

export const countryDonationsFeature = {
  requests: {
    WAR_COUNTRY_DATING: citizen({}, (player) => ({
      ...countryInfo(player.zone),
      contributeRewarded: saved(player).taken,
    })),

    /** Gives goods, by the ids of their stacks in the bag. */
    WAR_COUNTRY_JUANXIAN: citizen({ itemMap: byId(count) }, (player, { itemMap }) => {
      const stacks = [...bag(player).item.values()];
      const price: Goods[] = [];
      const gains = new Map<string, number>();
      const add = (coding: string, worth: number) => gains.set(coding, (gains.get(coding) ?? 0) + worth);
      for (const [stack, num] of itemMap) {
        const { itemId = 0 } = stacks.find(({ id }) => id === stack) ?? {};
        const trade = trades[Math.floor((itemId - FIRST_GOODS) / GOODS_PER_TRADE)];
        if (!trade) throw new Refusal(Codes.missing);
        const worth = items.find(itemId)!.donate * num;
        price.push({ coding: 'item', id: itemId, count: num });
        for (const coding of [trade, 'contry_exp', 'honour']) add(coding, worth);
        add('devote', Math.floor(worth / GOODS_PER_COIN));
      }
      if (!price.length) throw new Refusal(Codes.short);
      const goods = [...gains].map(([coding, count]) => ({ coding, id: -1, count }));
      exchange(player, writeGoods(price), writeGoods(goods));
      countDeed(player, 'country');
    }),

    /** Opens a chest, once all trades have reached its level. */
    WAR_COUNTRY_JUANXIANREWARD: citizen({ contributeLv: id }, (player, { contributeLv }) => {
      const { taken } = saved(player);
      const chest = boxes.find(contributeLv, Chests.trades);
      const isReached = trades.every((trade) => standingOf(player.zone, trade).lv >= contributeLv);
      if (!chest || !isReached) throw new Refusal(Codes.missing);
      if (taken.includes(contributeLv)) throw new Refusal(Codes.claimed);
      grantQuietly(player, chest.reward);
      taken.push(contributeLv);
    }),
  },
} satisfies Feature;
