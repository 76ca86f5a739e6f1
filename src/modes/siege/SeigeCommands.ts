/*
 * Connects the siege events with the server and writes the results into `SeigeData` and
 * `RoleData`. Some commands send a request and handle its reply; the last two take in news about
 * payments and towns. Views aren't called from here: they follow the counters, so each counter
 * rises after its data is in place.
 */
import { addAllRewards } from '../../config/formats/rewards';
import { CORE, UI_ID_SEIGE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import { SingleXXEvent } from '../profiles/SingleRoleEvents';
import { SeigeData } from './SeigeData';
import {
  SeigeAuthOpenEvent,
  SeigeCityChangeEvent,
  SeigeDetailEvent,
  SeigeGetRewardEvent,
  SeigeGiveUpEvent,
  SeigeInfoEvent,
  SeigeQuickStationEvent,
  SeigeRewardEvent,
  SeigeStationEvent,
} from './SeigeEvents';
import { SeigeCityDefinition } from './tables';

const SeigeInfoCommand = command(SeigeInfoEvent, RmList.SEIGE_INFO, {
  body: () => undefined,
  // A reply that isn't a list leaves the known towns as they are. `setTowns` raises `update`
  // itself.
  reply: (towns) => void (Array.isArray(towns) && SeigeData.instance.setTowns(towns)),
});

const SeigeDetailCommand = command(SeigeDetailEvent, RmList.SEIGE_VIEW, {
  inTurn: true,
  body: ({ id: cityId }) => ({ cityId }),
  // The town's id is taken from the request, and `guard` fills in the places that the reply leaves
  // out.
  reply(detail, { id }) {
    const siege = SeigeData.instance;
    siege.guard(id, detail);
    // This asks for the owner's profile, which the detail dialog needs for the head. An unknown
    // town gives 0.
    MvcEventDispatcher.dispatch(CORE, new SingleXXEvent({ num: [siege.getCity(id)?.pid ?? 0] }));
    siege.cityDetailChange++;
  },
});

const SeigeStationCommand = command(SeigeStationEvent, RmList.SEIGE_STATION, {
  body: ({ cityId, pid: heroPid, pos }) => ({ cityId, heroPid, pos }),
  reply(_, { cityId, pid, kickId = 0 }) {
    // Either part can be absent: sending a guard away has a `pid` of 0, and filling a free place
    // has no `kickId`. City 0 means that the hero has no post.
    if (kickId) RoleData.instance.setRoleStaionCity(kickId, 0);
    if (pid) RoleData.instance.setRoleStaionCity(pid, cityId);
    SeigeData.instance.stationChange++;
  },
});
const SeigeQuickStationCommand = command(SeigeQuickStationEvent, RmList.SEIGE_QUICK_STATION, {
  body: ({ cityId, pids: heroPids }) => ({ cityId, heroPids }),
  reply(_, { cityId, pids }) {
    for (const pid of pids) RoleData.instance.setRoleStaionCity(pid, cityId);
    SeigeData.instance.stationChange++;
  },
});
/**
 * The reply changes nothing here. A new owner reaches `SeigeData` through the list of towns or
 * `SeigeCityChangeCommand`.
 */
const SeigeGiveUpCommand = command(SeigeGiveUpEvent, RmList.SEIGE_GIVEUP, {
  body: ({ id: cityId }) => ({ cityId }),
});

const SeigeGetRewardCommand = command(SeigeGetRewardEvent, RmList.SEIGE_GET_REWARD, {
  body: () => undefined,
  reply() {
    const siege = SeigeData.instance;
    // The payments have to be shown before they are cleared, or the window would get an empty
    // text.
    tellFeatures('showRewards', siege.rewards);
    siege.rewards = '';
    siege.countUpdate++;
  },
});
const SeigeAuthOpenCommand = command(SeigeAuthOpenEvent, RmList.SEIGE_AUTH_OPEN, {
  body: ({ id: authId }) => ({ authId }),
  // This is just a notice; the state of the right comes with `SeigeAuthChangeEvent`.
  reply: () => ErrorCode.addLanguage(getLanguage(1002670 /* 令已颁布，人人受… */)),
});

/** The message lists all payments that the player hasn't taken yet. */
const SeigeRewardCommand = command(SeigeRewardEvent, ({ data }) => {
  if (!data) return;
  const goods = Object.entries(data).map(([cityId, count]) =>
    addAllRewards(SeigeCityDefinition.instance.find(Number(cityId))?.reward, Number(count)),
  );
  // Towns without a reward are dropped, so the text has no empty parts between semicolons. It
  // replaces the old one instead of being added to it.
  SeigeData.instance.rewards = goods.filter(Boolean).join(';');
  SeigeData.instance.countUpdate++;
});
const SeigeCityChangeCommand = command(SeigeCityChangeEvent, ({ data }) => {
  if (!data) return;
  for (const town of data) SeigeData.instance.updateCity(town);
  // Raised once after the loop, so that several changed towns cause a single update.
  SeigeData.instance.update++;
});
export const SeigeController = controller(
  UI_ID_SEIGE,
  SeigeInfoCommand,
  SeigeDetailCommand,
  SeigeStationCommand,
  SeigeQuickStationCommand,
  SeigeGiveUpCommand,
  SeigeGetRewardCommand,
  SeigeAuthOpenCommand,
  SeigeRewardCommand,
  SeigeCityChangeCommand,
);
