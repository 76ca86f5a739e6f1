/*
 * Asks how many attempts were used and bought, and buys more. Both answers end in `timesList` of
 * VipData as pairs of used and bought, and a counter is raised afterwards to announce the change.
 * The contest has a purchase request of its own, and its answer has another form.
 */
import { UI_ID_VIP } from '../core/constants';
import { command } from '../core/mvc/command';
import { controller } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { HongDianData } from '../core/redDots/HongDianData';
import { ErrorCode } from '../core/text/ErrorCode';
import { CrossServiceData } from '../crossserver/CrossServiceData';
import { VipData } from './VipData';
import { VipBuyNumInfoEvent, VipNumInfoEvent } from './VipEvents';

const BOUGHT = 100155;
/** Attempts whose count an icon of the main screen shows. */
const WORLD_BOSS = 6;
/** The contest of all servers sells its attempts itself. */
const CONTEST = 18;

interface Attempts {
  useNum: number;
  vipBuyNum: number;
}

export const VipNumInfoCommand = command(RmList.WAR_VIPNUM, {
  body: ({ ids: types }: VipNumInfoEvent) => ({ types }),
  reply(counts: (Attempts & { type: number })[]) {
    if (!Array.isArray(counts)) return;
    // Kinds that the answer doesn't name keep their former pair.
    for (const { type, useNum, vipBuyNum } of counts) VipData.instance.timesList[type] = [useNum, vipBuyNum];
    if (counts.some(({ type }) => type === WORLD_BOSS)) HongDianData.instance.iconUpdate++;
    HongDianData.instance.update++;
  },
  inTurn: true,
});

export const VipBuyNumInfoCommand = command(
  ({ id }: VipBuyNumInfoEvent) => (id === CONTEST ? RmList.CROSS_SELECT_BUY : RmList.WAR_VIPBUYNUM),
  {
    body: ({ id: type, num }) => (type === CONTEST ? { num } : { type, num }),
    reply(bought: Attempts | number | undefined, { id, num }) {
      // An empty answer, or a 0, counts nothing and shows no message.
      if (!bought) return;
      ErrorCode.addCode(BOUGHT);
      const { timesList } = VipData.instance;
      // A bare number goes to `challengeNum` and doesn't say how many were bought, so the purchase
      // is added here: [0, 0] with a `num` of 2 becomes [0, 2].
      if (typeof bought === 'number') {
        const [used, before] = timesList[id] ?? [0, 0];
        timesList[id] = [used, before + num];
        CrossServiceData.instance.challengeNum = bought;
        CrossServiceData.instance.buyupdate++;
      } else {
        // This answer holds totals, so it replaces the pair and `num` must not be added.
        timesList[id] = [bought.useNum, bought.vipBuyNum];
        VipData.instance.update++;
      }
    },
  },
);

export const VipController = controller(
  UI_ID_VIP,
  [VipNumInfoEvent, VipNumInfoCommand],
  [VipBuyNumInfoEvent, VipBuyNumInfoCommand],
);
