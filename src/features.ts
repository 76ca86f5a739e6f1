import { festival } from './activity/festival/feature';
import { activityHub } from './activity/hub/feature';
import { gameData } from './config/loading/feature';
import type { Feature } from './core/feature';
import { country } from './country/feature';
import { login } from './login/feature';
import { share } from './login/share/feature';
import { mainscene } from './mainscene/feature';
import { bag } from './player/bag/feature';
import { equipment } from './player/equip/feature';
import { player } from './player/feature';
import { lineUp } from './player/formation/feature';
import { heroes } from './player/hero/feature';
import { recruitment } from './player/recruit/feature';
import { shop } from './shop/feature';
import { bars } from './widgets/bars/feature';
import { testConsole } from './widgets/console/feature';
import { widgets } from './widgets/feature';
import { eventLog } from './widgets/log/feature';

/** Everything that the game consists of. What lies below asks this list, in its order. */
export const features: readonly Feature[] = [
  gameData,
  widgets,
  bars,
  eventLog,
  testConsole,
  login,
  share,
  player,
  heroes,
  equipment,
  lineUp,
  bag,
  recruitment,
  mainscene,
  country,
  shop,
  festival,
  activityHub,
];
