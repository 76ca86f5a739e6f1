/*
 * Keeps two sums of honour for each player, one that starts again each day and one that nothing
 * here resets, and ranks the zone by the second. Goods with the coding 'honour', such as those
 * from a donation, arrive through `add`, which raises both sums. The ranking is worked out afresh
 * for each request, and again at the midnight that begins a Monday, for payment and titles.
 */
import { honourPay } from '../../content/tables/email_country';
import { Boards } from '../../src/config/boards';
import { bestow } from '../activity/targets/titles';
import { midnight } from '../core/days';
import { type Feature, slice } from '../core/feature';
import { sendTotal } from '../core/goods';
import type { Player } from '../core/player';
import type { Zone } from '../core/world';
import { type BoardPlace, isMonday, payBoard, rankedBy } from './boards';
import { citizen, givenBy } from './country';

// Honour and its ranking. Players earn honour by what they give to their country.

const SHOWN_PLACES = 50;
/** The title of the first three players in the ranking. They keep it until the next Monday. */
const NOBLE_TITLE = 14;
const NOBLES = 3;

const saved = slice('honour', () => ({ today: 0, total: 0 }));
export const honourOf = (player: Player): { today: number; total: number } => saved(player);

export const honourRanking = (zone: Zone): BoardPlace[] =>
  rankedBy(
    zone,
    (player) => saved(player).total,
    ({ place }) => givenBy(zone, place).total,
  );

export const countryHonourFeature = {
  requests: {
    WAR_COUNTRY_PAIHANGB: citizen({}, ({ zone, pid }) => {
      // The whole ranking is searched for the player, so somebody at rank 73 still learns it
      // though 50 places are listed.
      const ranking = honourRanking(zone);
      return {
        rankDataList: ranking.slice(0, SHOWN_PLACES),
        myRank: ranking.find((one) => one.pid === pid)?.rank ?? -1,
      };
    }),
  },
  goods: {
    honour: {
      held: (player) => saved(player).total,
      add(player, _id, count) {
        const honour = saved(player);
        honour.today += count;
        honour.total += count;
        // The new sums are sent, not the gain, so this must follow both additions.
        sendTotal(player, { type: 'honour', itemId: honour.total, number: honour.today });
      },
    },
  },
  newDay(player) {
    saved(player).today = 0;
  },
  midnight(zone) {
    if (!isMonday(zone)) return;
    const ranking = honourRanking(zone);
    payBoard(zone, Boards.honour, honourPay, ranking);
    for (const { pid } of ranking.slice(0, NOBLES)) {
      // A place without an account gets no title, and the fourth doesn't move up for it.
      const player = zone.world.accounts.get(pid);
      if (player) bestow(player, NOBLE_TITLE, midnight(zone.world.now(), 7));
    }
  },
} satisfies Feature;
