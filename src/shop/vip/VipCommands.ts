/*
 * Turns VIP events into requests to the server and writes the answers into `VipData`. Most replies
 * then raise one of its counters, which the windows watch; the reply with the attempts calls the
 * `told` function of the features concerned instead. A reply changes nothing if its data is
 * missing, except for the purchase of a level's pack, which relies on the request alone.
 */
import { UI_ID_VIP } from '../../core/constants';
import { fromFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { listOf } from '../../core/util/listOf';
import { VipData } from './VipData';
import { VipBuyNumInfoEvent, VipInfoEvent, VipNumInfoEvent, VipShopInfoEvent, VipUseInfoEvent } from './VipEvents';

const VipNumInfoCommand = command(VipNumInfoEvent, RmList.WAR_VIPNUM, {
  body: ({ ids: types }) => ({ types }),
  reply(counts) {
    if (!Array.isArray(counts)) return;
    for (const { type, useNum, vipBuyNum } of counts) VipData.instance.timesList[type] = [useNum, vipBuyNum];
    // A feature can have several kinds of attempts, but is told only once.
    for (const tell of new Set(counts.map(({ type }) => fromFeatures('attempts', type)?.told))) tell?.();
  },
  inTurn: true,
});

/**
 * Decides both the route and the body of a purchase, so the two agree. A feature's own request
 * gets only `num`; the common one also needs the `type`.
 */
const ownRequest = (type: number) => fromFeatures('attempts', type)?.request;

const VipBuyNumInfoCommand = command(VipBuyNumInfoEvent, ({ id }) => ownRequest(id) ?? RmList.WAR_VIPBUYNUM, {
  body: ({ id: type, num }) => (ownRequest(type) ? { num } : { type, num }),
  reply(answer, { id, num }) {
    if (!answer) return;
    ErrorCode.addCode(Codes.bought);
    const { timesList } = VipData.instance;
    // Some features sell attempts by their own request. Its answer is a number and doesn't tell how many were bought,
    // so they are added here.
    const [used, before] = timesList[id] ?? [0, 0];
    // With [2, 1] stored and `num` 3, an answer that is a number gives [2, 4]. An answer that is
    // an object replaces both numbers with its own.
    timesList[id] = typeof answer === 'number' ? [used, before + num] : [answer.useNum, answer.vipBuyNum];
    fromFeatures('attempts', id)?.bought?.(num, answer);
    VipData.instance.update++;
  },
});

/**
 * Not part of `VipController` below: `VipModule` dispatches this event to `CORE`, not to
 * `UI_ID_VIP`.
 */
export const VipInfoCommand = command(VipInfoEvent, RmList.WAR_VIP, {
  reply(vip) {
    if (!vip) return;
    VipData.instance.setVip(vip);
  },
});

const VipUseInfoCommand = command(VipUseInfoEvent, RmList.WAR_VIPUSE, {
  body: ({ vipLv }) => ({ vipLv }),
  reply(_, { vipLv }) {
    const vip = VipData.instance;
    // The level comes from the request, as the answer isn't read. It must be stored before
    // `useupdate` goes up, because `VipMainPanel` reads `vipId` to show what was bought.
    vip.vipId = vipLv;
    if (!vip.list1.includes(vipLv)) vip.list1.push(vipLv);
    vip.useupdate++;
  },
});

const VipInfoShopCommand = command(VipShopInfoEvent, RmList.WAR_CHONGZHI, {
  reply(goods) {
    if (!goods) return;
    VipData.instance.list3 = listOf(goods);
    VipData.instance.chongzhiupdate++;
  },
});

export const VipController = controller(
  UI_ID_VIP,
  VipNumInfoCommand,
  VipBuyNumInfoCommand,
  VipUseInfoCommand,
  VipInfoShopCommand,
);
