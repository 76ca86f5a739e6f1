/*
 * Registers the opening rankings with the game: the window, its controller, the top icon with its
 * sign, and the ranking's name for log entries. The icon's sign reads `HDRankingData`, so that is
 * imported directly, while the window comes by dynamic import.
 */
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { UI_ID_HDRANKING } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { signOf } from '../../core/ui/places';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { isNewToday } from '../hub/OfferedData';
import { HDRankingController } from './HDRankingCommands';
import { HDRankingData } from './HDRankingData';
import { HDRankingDefinition } from './tables';

const views = later(() => import('./HDRankingModule'));

/** Rankings of a game server's first days. */
export const openingRankings = feature({
  windows: { [UI_ID_HDRANKING]: { view: () => new views.HDRankingModule() } },
  controllers: [HDRankingController],
  topIcons: {
    '1.3': {
      sign: () => signOf(HDRankingData.instance.isOn, isNewToday(MarksOfDay.openingRankings)),
      way: `1,${UI_ID_HDRANKING},0`,
      gate: Functions.openingRankings,
    },
  },
  logValues: { [LogKinds.ranking]: (value) => HDRankingDefinition.instance.getVo(value).name },
  signedIn() {
    // The icon's sign and the window's `lookedAt` work with this same mark, which is set again at
    // sign-in.
    RoleData.instance[MarksOfDay.openingRankings] = true;
  },
});
