import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { Stage } from '../../engine/stage';
import { SECOND } from '../../engine/units';
import { CORE } from '../constants';
import { askFeatures, fromFeatures, tellFeatures } from '../feature';
import { command } from '../mvc/command';
import { event, MvcEventDispatcher } from '../mvc/events';
import { RmList } from '../net/RmList';
import { SocketService } from '../net/SocketService';
import { PopUpManager } from '../ui/PopUpManager';
import { ServerClock } from './ServerClock';
import { TimerUtil } from './TimerUtil';
import { TimeUtil } from './TimeUtil';

/** Asks the server for its time. */
export class TimeInfoEvent extends event('core.TimeInfoEvent') {}

/** Seconds between two questions. */
const PERIOD = 30;
/**
 * Milliseconds after midnight at which the time is asked for. A question that comes a frame too early is answered by
 * the old day, and can't be repeated at once.
 */
const MARGIN = 100;

/** The device remembers its latest day under this key. */
const LAST_DAY = 'MVCTIMENum';

/** Adverts in the order of their turns, by the keys under which the device remembers when they were last shown. */
const advertOrder = [
  'HuoDong6Time',
  'TimeHd3Time',
  'TimeHd5Time',
  'GoodLuckTime',
  'SummerHdTime',
  'HuoDong8Time',
  'AnyzhchHdTime',
  'AnyGoodLuckHdTime',
  'HuoDong17Time',
];

export const TimeInfoCommand = command(RmList.WAR_TIME, {
  reply(now) {
    if (!now) return;
    const server = ServerClock.instance;
    const { lastTime } = server;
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
    // The clock runs from the first answer on. If none comes, it is asked for again at the next login.
    TimerUtil.addFun(secondPassed);
    if (!lastTime) Stage.instance.on('active', (active: boolean) => active && comeBack());
    // At midnight the server is asked at once, without waiting for the next turn.
    clock.cancel(server.midnight);
    server.midnight = clock.after(midnightIn(now) + MARGIN, askWhetherNew);
    PopUpManager.instance.showInTurn(showAdvert);
    tellFeatures('clockSet', now);
  },
});

const midnightIn = (now: number): number => new Date(now).setHours(24, 0, 0, 0) - now;

function secondPassed(): void {
  const server = ServerClock.instance;
  server.secondsSinceAsked += server.goOn();
  // Not just before midnight: the answer could arrive after it, with a time that is outdated.
  if (server.secondsSinceAsked >= PERIOD && midnightIn(server.mvcTime) > PERIOD * SECOND) ask();
}

/** No timer has run in the background: countdowns are set right first, and then the server is asked. */
function comeBack(): void {
  TimerUtil.tickNow();
  askWhetherNew();
}

function ask(): void {
  ServerClock.instance.secondsSinceAsked = 0;
  MvcEventDispatcher.dispatch(CORE, new TimeInfoEvent());
}

/** Asks for the time when another day may have begun, on which other things are offered at other prices. */
const askWhetherNew = (): void => SocketService.instance.awaiting(ask);

function showAdvert(): void {
  for (const key of advertOrder) {
    const advert = fromFeatures('adverts', key);
    // What an event offers takes long to find out: it is asked last.
    if (!advert || wasToday(key) || askFeatures('holdsAdverts') || advert.endTime() === undefined) continue;
    markToday(key);
    advert.show();
  }
}

/** The game tells days by month and day: a year later is the same day. */
const isSameDay = (one: number, other: number): boolean =>
  TimeUtil.getTimeString1(one) === TimeUtil.getTimeString1(other);

/** Whether what happens once a day has happened today; the device remembers it under the key. */
export function wasToday(key: string): boolean {
  const time = Number(platform.storage.get(key));
  return !!time && isSameDay(time, ServerClock.instance.mvcTime);
}
export function markToday(key: string): void {
  platform.storage.set(key, String(ServerClock.instance.mvcTime));
}
