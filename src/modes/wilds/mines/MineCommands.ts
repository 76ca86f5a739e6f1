/*
 * Ties the mine events to their server requests and writes the answers into YewaiData. The replies
 * change plain fields first and then raise a counter such as pickupdate or mvcUpdate, which the
 * mine screen watches to redraw. Claiming is the exception: it raises its counter before it clears
 * the reward. End times are kept in seconds, while the server clock and the durations are divided
 * by SECOND first.
 */
import { Attempts } from '../../../config/attempts';
import { RedDots } from '../../../config/redDots';
import { tellFeatures } from '../../../core/feature';
import { command } from '../../../core/mvc/command';
import { RmList } from '../../../core/net/RmList';
import { HongDianData } from '../../../core/redDots/HongDianData';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { ServerClock } from '../../../core/time/ServerClock';
import { assign } from '../../../engine/assign';
import { SECOND } from '../../../engine/units';
import { RoleData } from '../../../player/RoleData';
import { VipData } from '../../../shop/vip/VipData';
import { SingleRoleData } from '../../profiles/SingleRoleData';
import { YewaiDefinition } from '../tables';
import { YewaiData, type YewaiDiggingsInfo } from '../YewaiData';
import {
  YewaiEvent,
  YewaiHuanEvent,
  YewaiKantanEvent,
  YewaiLingquEvent,
  YewaiLueduoEvent,
  YewaiPickEvent,
  YewaiSuduEvent,
  YewaiTuiSEvent,
} from '../YewaiEvents';
import { DIGGING_TIME, PLUNDER_BACK, TIME_SAVED } from './rules';

const Says = { others: 100109 /* 换了一批矿主 */, beaten: 100221 /* 不是矿主的对手，… */ } as const;

/** Sets when the mine is done. The server sends the exact time with its next answer. */
function setEnd(endSec: number): void {
  const wilds = YewaiData.instance;
  wilds.endSec = endSec;
  wilds.timeUpdate++;
}

const YewaiCommand = command(YewaiEvent, RmList.WAR_YEWAI, {
  reply(reply, { opens }) {
    if (!reply) return;
    const wilds = YewaiData.instance;
    wilds.setMine(reply);
    if (reply.popOut === 1) wilds.layerUpdate++;
    HongDianData.instance.delHongdian(RedDots.mineDone);
    // The end time stays as setMine() left it. The call is made to raise timeUpdate.
    setEnd(wilds.endSec);
    // The mine is drawn when the client also knows the number of attempts.
    if (opens) VipData.instance.reqNum([Attempts.mines]);
  },
});

const YewaiPickCommand = command(YewaiPickEvent, RmList.WAR_YEWAIPICK, {
  body: ({ mine: type }) => ({ type }),
  reply(_, { mine }) {
    const wilds = YewaiData.instance;
    VipData.instance.deleteOnece(Attempts.mines);
    // A mine named in the event comes first; with 0 or nothing there, the one found by prospecting
    // is taken. This must run before findNum is set to 0 below.
    wilds.myKuang = YewaiDefinition.instance.getVo(mine || wilds.findNum);
    assign(wilds, { findNum: 0, reward: '' });
    setEnd((ServerClock.instance.mvcTime + DIGGING_TIME) / SECOND);
    // Raised last, because the screen then reads myKuang and endSec.
    wilds.pickupdate++;
  },
});

const YewaiKantanCommand = command(YewaiKantanEvent, RmList.WAR_YEWAIKANTAN, {
  reply(type) {
    if (!type) return;
    YewaiData.instance.findNum = type;
    YewaiData.instance.kantanupdate++;
  },
  // The player can choose a card again.
  refused: () => void YewaiData.instance.kantanupdate++,
});

const YewaiSuduCommand = command(YewaiSuduEvent, RmList.WAR_YEWAISUDU, {
  reply() {
    // Moves the known end forward by TIME_SAVED, turned into seconds, without waiting for new data
    // from the server.
    setEnd(YewaiData.instance.endSec - TIME_SAVED / SECOND);
    YewaiData.instance.updateChange++;
  },
});

const YewaiHuanCommand = command(YewaiHuanEvent, RmList.WAR_YEWAIUPDATE, {
  reply() {
    ErrorCode.addCode(Says.others);
    YewaiData.instance.cdChange++;
  },
});

const YewaiLueduoCommand = command(YewaiLueduoEvent, RmList.WAR_YEWAILUEDU, {
  body: ({ pid }) => ({ pid }),
  reply(result, { pid }) {
    if (!result) return;
    const wilds = YewaiData.instance;
    // The raid is counted before the result is looked at, so a lost battle uses one up as well.
    wilds.plunderNum--;
    wilds.nextUpdateSec = (ServerClock.instance.mvcTime + PLUNDER_BACK) / SECOND;
    // Number() on both sides makes the ids "12" and 12 match. The raised count lets the swords on
    // that mine vanish once it reaches TRIES.
    for (const mine of wilds.kuamgList) if (Number(mine.roleBaseInfoDto.pid) === Number(pid)) mine.recPlunderNum++;
    wilds.luedUpdate++;
    if (result.battleType === 1) ErrorCode.addCode(Says.beaten);
    else if (result.award) tellFeatures('showRewards', result.award);
  },
});

const YewaiLingquCommand = command(YewaiLingquEvent, RmList.WAR_YEWAILINGQU, {
  reply() {
    const wilds = YewaiData.instance;
    // Raised while reward is still filled, since the screen reads it to show the items that were
    // gained.
    wilds.lingqUpdate++;
    // The answer to an earlier request may still arrive. It must not offer the reward again.
    assign(wilds, { myKuang: undefined, reward: '' });
  },
});

/** Shows the other players' mines. */
const YewaiTuiSCommand = command(YewaiTuiSEvent, ({ data }) => {
  const { pid: self } = RoleData.instance;
  const mines: YewaiDiggingsInfo[] = Array.isArray(data) ? data : [];
  const wilds = YewaiData.instance;
  // Drops the player's own mine and entries without an owner. The drawing code reads the owner's
  // nickname without a check, so such an entry would break it.
  wilds.kuamgList = mines.filter(
    ({ roleBaseInfoDto }) => roleBaseInfoDto && Number(roleBaseInfoDto.pid) !== Number(self),
  );
  const players = SingleRoleData.instance;
  // The owners are passed on with nickname renamed to name and their other fields unchanged.
  const owners = wilds.kuamgList.map(({ roleBaseInfoDto: { nickname: name, ...owner } }) => ({ ...owner, name }));
  players.getsinglexx(players.addPid(owners));
  wilds.mvcUpdate++;
});

export const minePairs = [
  YewaiCommand,
  YewaiPickCommand,
  YewaiKantanCommand,
  YewaiSuduCommand,
  YewaiHuanCommand,
  YewaiLueduoCommand,
  YewaiLingquCommand,
  YewaiTuiSCommand,
];
