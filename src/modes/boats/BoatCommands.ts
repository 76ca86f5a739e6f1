/*
 * Carries the river's requests to the server and writes the answers into `BoatData`. Panels
 * dispatch events under `UI_ID_BOAT`; the matching command sends the request, and its reply
 * changes the plain fields first and then raises the counters that the panels watch. Boats come in
 * through `BoatChangeCommand`, which handles a push from the server, or through `BoatStartCommand`
 * for the player's own departure. Times are kept in seconds of the server's clock.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_BOAT } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { BoatData } from './BoatData';
import {
  BoatAccelerateEvent,
  BoatChangeEvent,
  BoatDrawEvent,
  BoatEvent,
  BoatExitEvent,
  BoatFireEvent,
  BoatInquireEvent,
  BoatPutOutEvent,
  BoatRefreshEvent,
  BoatStartEvent,
} from './BoatEvents';
import { Boats } from './rules';
import { BoatDefinition } from './tables';

const OTHERS = 1002235 /* 换了一批商船 */;
const now = (): number => ServerClock.instance.mvcTime / SECOND;

/** Sets when the player's boat arrives. */
function setArrival(endSec: number): void {
  // `endSec` is a plain field that nobody can watch, so the two counters announce it and must rise
  // after it is set. A time of 0 lies in the past and means that no boat is under way.
  const river = BoatData.instance;
  river.endSec = endSec;
  river.update++;
  river.timeUpdate++;
}

interface RiverReply {
  currentLayer?: number;
  /** 1 if waters further away have just opened. */
  popOut?: number;
  /** How many boats the player may rob now, and the seconds until one more is allowed. */
  fire?: [count: number, seconds: number];
}

const BoatCommand = command(BoatEvent, RmList.BOAT_INFO, {
  reply({ currentLayer, popOut, fire: [count, seconds] = [0, 0] }: RiverReply = {}) {
    const river = BoatData.instance;
    // An answer without `fire` gives no robberies and a `fireAt` of now, and a missing or zero
    // layer becomes level 1. With `[2, 600]` at second 1000, `fireAt` is 1600, while `fireCd`
    // keeps the 600 for `BoatFireCommand`.
    assign(river, { boatlv: currentLayer || 1, fireCount: count, fireCd: seconds, fireAt: now() + seconds });
    if (popOut === 1) river.layerUpdate++;
    river.fireChange++;
    VipData.instance.reqNum([Attempts.boats]);
  },
});

class BoatRefreshCommand extends command(BoatRefreshEvent, RmList.BOAT_REFRESH, {
  reply: () => ErrorCode.addLanguage(getLanguage(OTHERS)),
}) {
  override execute(event: BoatRefreshEvent): void {
    // Raised before the request goes out, so that the refresh button in `BoatPanel` rests at once
    // and does not wait for the answer.
    BoatData.instance.cdChange++;
    super.execute(event);
  }
}

const BoatStartCommand = command(BoatStartEvent, RmList.BOAT_START, {
  body: ({ id: boatId }) => ({ boatId }),
  reply(_, { id }) {
    const boat = BoatDefinition.instance.getVo(id);
    // The arrival is worked out here from the table's travel time: a departure at second 10000
    // with `navigate` 1200 arrives at 11200.
    const arrivedSec = now() + boat.navigate;
    const river = BoatData.instance;
    river.addBoat(Object.assign(boat, { state: Boats.sails, pid: RoleData.instance.pid, arrivedSec }));
    VipData.instance.deleteOnece(Attempts.boats);
    river.boatChange++;
    setArrival(arrivedSec);
  },
});

const BoatAccelerateCommand = command(BoatAccelerateEvent, RmList.BOAT_ACCELERATE, {
  reply(seconds) {
    const river = BoatData.instance;
    if (!river.myVo) return;
    // `seconds` is the time still left, not the time saved. With 0 the boat counts as arrived, and
    // the next `moor` of `BoatPanel` takes it off the river.
    river.myVo.arrivedSec = now() + seconds;
    if (seconds > 0) setArrival(river.myVo.arrivedSec);
    river.myVoChange++;
  },
});

const BoatFireCommand = command(BoatFireEvent, RmList.BOAT_FIRE, {
  body: ({ id: targetId }) => ({ targetId }),
  reply() {
    const river = BoatData.instance;
    // Must come before the count falls. At the full count the time stands still, so the first
    // robbery starts it; with a maximum of 5, going from 5 to 4 sets `fireAt`, and going from 4 to
    // 3 leaves the running time alone.
    if (river.fireCount >= tuned(Tuning.boatRobberies)) river.fireAt = now() + river.fireCd;
    river.fireCount--;
    river.fireChange++;
  },
});

const BoatPutoutCommand = command(BoatPutOutEvent, RmList.BOAT_PUT_OUT, {
  reply() {
    const river = BoatData.instance;
    if (!river.myVo) return;
    assign(river.myVo, { fireSec: 0, state: Boats.sails });
    river.putOutChange++;
  },
});

const BoatDrawCommand = command(BoatDrawEvent, RmList.BOAT_DRAW, {
  reply() {
    const river = BoatData.instance;
    river.delBoat(RoleData.instance.pid);
    river.rewardVo = undefined;
    setArrival(0);
  },
});

const BoatExitCommand = command(BoatExitEvent, RmList.BOAT_EXIT);

const BoatInquireCommand = command(BoatInquireEvent, RmList.BOAT_INQUIRE, {
  reply(reply) {
    if (!reply) return;
    // `noteLists` has to be filled before `rewards`, since `BoatDrawPanel` watches only `rewards`
    // and reads both as soon as it changes.
    BoatData.instance.noteLists = reply.logList ?? [];
    BoatData.instance.rewards = getRewards(reply.reward);
  },
});

const BoatChangeCommand = command(BoatChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  const river = BoatData.instance;
  for (const known of data) {
    // Fields that the push leaves out come from the table row, not from the boat's former state,
    // because `addBoat` replaces the whole object.
    const boat = Object.assign(BoatDefinition.instance.getVo(known.type ?? 0), known);
    river.addBoat(boat);
    if (river.isOwn(boat)) setArrival(boat.arrivedSec);
  }
  const players = SingleRoleData.instance;
  players.getsinglexx(players.addPid(river.boatList));
  river.boatChange++;
});

export const BoatController = controller(
  UI_ID_BOAT,
  BoatCommand,
  BoatRefreshCommand,
  BoatStartCommand,
  BoatAccelerateCommand,
  BoatFireCommand,
  BoatPutoutCommand,
  BoatDrawCommand,
  BoatExitCommand,
  BoatInquireCommand,
  BoatChangeCommand,
);
