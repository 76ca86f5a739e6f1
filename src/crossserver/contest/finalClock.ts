import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { ServerClock } from '../../core/time/ServerClock';
import { TimerUtil } from '../../core/time/TimerUtil';
import { MINUTE } from '../../engine/units';
import { CrossServiceData } from './CrossServiceData';
import { FINAL_HOUR } from './rules';

const SATURDAY = 6;

const date = (): Date => new Date(ServerClock.instance.mvcTime);

export const isFinalDay = (): boolean => date().getDay() === SATURDAY;

/** Whether the final is on. This counts the minutes since its beginning, as the final can last longer than an hour. */
function isFinalTime(): boolean {
  const [bets, fights, rounds] = [Tuning.finalBetting, Tuning.finalFighting, Tuning.finalRounds].map(tuned);
  const minutes = (ServerClock.instance.mvcTime - date().setHours(FINAL_HOUR, 0, 0, 0)) / MINUTE;
  return isFinalDay() && minutes >= 0 && minutes <= ((bets + fights) * rounds) / 60;
}

function tick(): void {
  const contest = CrossServiceData.instance;
  if (!isFinalTime()) contest.openState = 0;
  else if (!contest.openState) contest.openState = 1;
}

/**
 * Watches the server's clock from the first showing of the main screen on, as the final begins and ends by that clock.
 */
export const watchFinal = (): void => TimerUtil.addFun(tick);
