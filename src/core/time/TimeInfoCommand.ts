import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { Stage } from '../../engine/stage';
import { SECOND } from '../../engine/units';
import { CORE } from '../constants';
import { tellFeatures } from '../feature';
import { command } from '../mvc/command';
import { event, MvcEventDispatcher } from '../mvc/events';
import { RmList } from '../net/RmList';
import { SocketService } from '../net/SocketService';
import { ServerClock } from './ServerClock';
import { TimerUtil } from './TimerUtil';
import { TimeUtil } from './TimeUtil';

/** Asks the server for its time. */
export class TimeInfoEvent extends event('core.TimeInfoEvent') {}

/** Seconds between two requests for the server's time. */
const REQUEST_SECONDS = 30;
/**
 * Milliseconds after midnight until the client asks for the time. If it asked a moment too early, the answer would
 * still name the old day.
 */
const MARGIN = 100;

/** Key under which the device remembers the last day that it has seen. */
const LAST_DAY = 'MVCTIMENum';

export const TimeInfoCommand = command(TimeInfoEvent, RmList.WAR_TIME, {
  reply(now) {
    if (!now) return;
    const server = ServerClock.instance;
    const { lastTime } = server;
    if (!lastTime) server.firstTime = now - server.mvcTime;
    server.mvcTime = now;
    if (!wasToday(LAST_DAY)) {
      markToday(LAST_DAY);
      tellFeatures('dayFirstSeen');
    }
    if (lastTime && !isSameDay(lastTime, now)) {
      SocketService.instance.awaiting(() => {
        SocketService.instance.readAgain();
        tellFeatures('newDay');
        tellFeatures('afterNewDay');
      });
    }
    server.lastTime = now;
    // The clock begins to count with the first answer. Without an answer, the next login asks again.
    TimerUtil.addFun(secondPassed);
    if (!lastTime) Stage.instance.on('active', (active: boolean) => active && comeBack());
    // At midnight the client asks at once.
    clock.cancel(server.midnight);
    server.midnight = clock.after(midnightIn(now) + MARGIN, askWhetherNew);
    tellFeatures('showAdvert');
    tellFeatures('clockSet', now);
  },
});

const midnightIn = (now: number): number => new Date(now).setHours(24, 0, 0, 0) - now;

function secondPassed(): void {
  const server = ServerClock.instance;
  server.secondsSinceAsked += server.countSeconds();
  // The client doesn't ask just before midnight. The answer could arrive after midnight and name the old day.
  if (server.secondsSinceAsked >= REQUEST_SECONDS && midnightIn(server.mvcTime) > REQUEST_SECONDS * SECOND) ask();
}

/** Timers don't run in the background. This first corrects all countdowns, and then asks the server for the time. */
function comeBack(): void {
  TimerUtil.tickNow();
  askWhetherNew();
}

function ask(): void {
  ServerClock.instance.secondsSinceAsked = 0;
  MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
}

/**
 * Asks for the time when a new day may have begun. Taps are ignored until the answer comes, as offers and prices may
 * change.
 */
const askWhetherNew = (): void => SocketService.instance.awaiting(ask);

/** Whether two times have the same month and day. The year doesn't count. */
const isSameDay = (one: number, other: number): boolean =>
  TimeUtil.getTimeString1(one) === TimeUtil.getTimeString1(other);

/** Whether something that happens once a day has happened today. The device remembers this under the key. */
export function wasToday(key: string): boolean {
  const time = Number(platform.storage.get(key));
  return !!time && isSameDay(time, ServerClock.instance.mvcTime);
}
export function markToday(key: string): void {
  platform.storage.set(key, String(ServerClock.instance.mvcTime));
}
