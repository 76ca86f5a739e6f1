/*
 * Sends the requests of three ranked events and writes the answers into the shared `ActivityData`
 * and `HuoDongData`. Each command picks its request, builds the body from the event and changes
 * the data in `reply`. The counters `claims` and `davph` go up after the data they stand for, so
 * whoever reacts to them finds the new state.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { flyRewards } from '../../core/anim/flyRewards';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { ActivityData, GoodsMarks } from '../hub/ActivityData';
import { HuoDongDavEvent, HuoDongPHEvent, HuoDongRwEvent } from './ChanceEvents';
import { HuoDongData } from './HuoDongData';

// Three events with rankings: the two great wheels, and the days of recruitment.

/** The server's numbers of these rankings. */
const rankings: Record<number, number> = { [Halls.petWheel]: 1, [Halls.weaponWheel]: 2, [Halls.recruiting]: 3 };

export const HuoDongDavCommand = command(
  HuoDongDavEvent,
  ({ hall }) => (hall === Halls.petWheel ? RmList.WAR_DAVLENSHCHONG : RmList.WAR_DAVLENSHQI),
  {
    body: ({ num }) => ({ num }),
    reply(won, { hall, num }) {
      if (!won) return;
      tellFeatures('showRewards', won);
      const record = ActivityData.instance.actList[hall];
      // The turns are added here, without asking for the record again: 20 and then 10 more make
      // 30. Without a record nothing is counted, but `claims` still goes up.
      if (record) record.num = (record.num ?? 0) + num;
      ActivityData.instance.claims++;
    },
  },
);

export const HuoDongPHCommand = command(HuoDongPHEvent, RmList.WAR_DAVLENPAIHANG, {
  body: ({ hall }) => ({ type: rankings[hall] }),
  reply(data) {
    if (!data) return;
    const games = HuoDongData.instance;
    games.phList = listOf(data.ranks);
    games.myPaiMing = data.rankUser;
    games.davph++;
  },
});

export const HuoDongRwCommand = command(HuoDongRwEvent, RmList.WAR_DAVLENREWARD, {
  body: ({ gift }) => ({ shopListId: gift.id }),
  // The answer's content isn't used. The gift that the event carried tells what to mark and which
  // rewards to show.
  reply(_, { gift: { shop_id, id, reward } }) {
    const activities = ActivityData.instance;
    const record = (activities.actList[shop_id] ??= { shopId: shop_id });
    // Makes a new map with the old marks and this one, instead of changing the old map in place.
    record.goodsMap = { ...record.goodsMap, [id]: GoodsMarks.claimed };
    tellFeatures('showRewards', reward);
    flyRewards(getRewards(reward));
    activities.claims++;
  },
});
