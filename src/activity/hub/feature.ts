/*
 * Declares two event windows with their icons, their tabs and the commands that change the state
 * of events. The tabs are plain data: `offered` splits each key into window and place, and asks
 * the hooks of an entry anew whenever a window, an icon or a red dot needs them. Red dots come
 * from `note`, or from a mark of the day in `RoleData` named by `daily`. The login resets the
 * flags behind these marks, and messages about events or the clock then light them.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { CORE, UI_ID_ACTIVITY, UI_ID_HUODONG } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { eventIcon } from '../../widgets/events/eventIcon';
import { HuoDongData } from '../chance/HuoDongData';
import { canBuy } from '../timed/sales';
import {
  ActiveChangeCommand,
  ActiveChangeCommand2,
  ActiveChangeCommand3,
  ActiveDelCommand,
  ActivityController,
  ActivityDrawCommand,
  ActivityDrawCommand2,
  TimeHdChangeCommand,
} from './ActivityCommands';
import { ActivityData } from './ActivityData';
import { named } from './OfferedData';
import { hasLevelPacks, isDayDue, isPackDue, isRechargeDue } from './packs';

/**
 * The pages are imported separately from this declaration. Each use of `views` therefore sits in a
 * function that runs when a page is built, and must not move out of it.
 */
const views = later(() => import('./views'));

/** Lights the red dot of the packs and the opening sale, once after each login. */
function callToPacks(): void {
  // The flag is false only from the login to the first call. Later calls leave the mark alone, so
  // a dot that the player has cleared stays off.
  const games = HuoDongData.instance;
  if (!games.huodong4bol) RoleData.instance[MarksOfDay.dailyPacks] = true;
  games.huodong4bol = true;
}
/**
 * Lights the mark when the clock is set and the sale runs. While the sale is off, the flag stays
 * false, and the next setting of the clock tries again.
 */
function callToSale(): void {
  const activities = ActivityData.instance;
  if (activities.active3Bol || !activities.getActState([Halls.openingSale])) return;
  activities.active3Bol = RoleData.instance[MarksOfDay.openingSale] = true;
}

/** The two event windows with tabs, and the state of all events. Other features have tabs there, too. */
export const activityHub = feature({
  windows: {
    [UI_ID_ACTIVITY]: {
      // Tab 0 isn't in `order`, so by the rule of `offered` it comes last: its place is 4 + 0,
      // after places 0 to 3.
      view: () => new views.EventWindow(UI_ID_ACTIVITY, { order: [1, 2, 3, 4], keeps: true }),
      gate: Functions.highlights,
    },
    [UI_ID_HUODONG]: {
      view: () => new views.EventWindow(UI_ID_HUODONG, { order: [0, 1, 6, 2, 5, 4, 3], keeps: true }),
    },
  },
  controllers: [
    ActivityController,
    controller(
      CORE,
      ActiveChangeCommand,
      ActiveChangeCommand2,
      ActiveChangeCommand3,
      ActiveDelCommand,
      TimeHdChangeCommand,
      ActivityDrawCommand,
      ActivityDrawCommand2,
    ),
  ],
  topIcons: {
    '0.4': eventIcon(UI_ID_HUODONG, { gate: Functions.events, isAllowed: () => !Main.is_sh }),
    '1.4': eventIcon(UI_ID_ACTIVITY, { gate: Functions.totalRecharge, tab: 1, isAllowed: () => Main.showGold }),
  },
  tabs: {
    '232.1': {
      panel: () => new views.HuoDong4(),
      hall: Halls.dailyPacks,
      gate: Functions.dailyPacks,
      icon: 'medals_json.dailyPacks',
      note: isPackDue,
      daily: MarksOfDay.dailyPacks,
      ...named(1004602 /* 超值礼包 */),
    },
    '232.1b': {
      // Shares place 1 with 232.1 and is offered only while that tab is not. Both use the same
      // mark, so a look at either clears it.
      panel: () => new views.RBenHd3(),
      hall: Halls.openingPacks,
      gate: Functions.stepPacks,
      daily: MarksOfDay.dailyPacks,
      ...named(1004602 /* 超值礼包 */),
    },
    '232.2': {
      panel: () => new views.Active5(),
      hall: Halls.highlights,
      gate: Functions.highlights,
      note: canBuy,
      ...named(1004603 /* 特惠礼包 */),
    },
    '232.4': {
      // Has no `note`, so its dot depends on the mark alone, which `callToSale` lights.
      panel: () => new views.Active3(),
      hall: Halls.openingSale,
      gate: Functions.timedShop,
      daily: MarksOfDay.openingSale,
      ...named(1004605 /* 开服特卖 */),
    },
    '232.0': {
      panel: () => new views.HuoDong3(),
      hall: Halls.giftPoints,
      gate: Functions.pointGifts,
      icon: 'medals_json.exchange',
      note: canBuy,
      ...named(1004601 /* 积分兑换 */),
    },
    '232.3': {
      panel: () => new views.Active4(),
      hall: Halls.totalRecharge,
      gate: Functions.totalRecharge,
      icon: 'medals_json.recharge',
      note: isRechargeDue,
      ...named(1004604 /* 累充豪礼 */),
    },
    '234.1': {
      ...named(1004802 /* 七日豪礼 */),
      // After the event has ended, `stays` keeps the tab as long as the client still has the
      // event's record and a day is due.
      panel: () => new views.Active2(),
      hall: Halls.dailyRecharge,
      stays: isDayDue,
      gate: Functions.dailyRecharge,
      paid: true,
      note: isDayDue,
    },
    '234.2': {
      ...named(1004803 /* 超值礼包 */),
      panel: () => new views.HuoDong1(),
      hall: Halls.weekPacks,
      gate: Functions.pointsExchange,
      paid: true,
      notOn: Main.PF_HUME,
      daily: MarksOfDay.pointsExchange,
    },
    '234.2b': {
      ...named(1004803 /* 超值礼包 */),
      panel: () => new views.RBenHd1(),
      hall: Halls.openingExchange,
      gate: Functions.exchangeStall,
      paid: true,
      notOn: Main.PF_HUME,
      daily: MarksOfDay.pointsExchange,
    },
    '234.5b': {
      ...named(1004857 /* 等级礼包 */),
      // Standing before 234.5 in this list has no effect. `inOrder` sorts the keys, so 234.5 is
      // asked first.
      panel: () => new views.LevelSale(),
      hall: Halls.growth,
      gate: Functions.levelPacks,
      paid: true,
      notOn: Main.PF_HUME,
      daily: MarksOfDay.levelPacks,
    },
    '234.5': {
      ...named(1004857 /* 等级礼包 */),
      // With `isOn`, the tab doesn't ask `ActivityData` whether the event runs. `hasLevelPacks`
      // decides, along with the gate, the channel and `paid`.
      panel: () => new views.HuoDong7(),
      hall: Halls.levelPacks,
      isOn: hasLevelPacks,
      gate: Functions.surprisePacks,
      paid: true,
      notOn: Main.PF_HUME,
      icon: 'medals_json.levelPacks',
      note: isPackDue,
      daily: MarksOfDay.surprisePacks,
    },
    '234.6': {
      ...named(1004861 /* 七日连礼 */),
      panel: () => new views.HuoDong8(),
      hall: Halls.weekGifts,
      stays: isDayDue,
      gate: Functions.weekGifts,
      paid: true,
      icon: 'medals_json.sevenDays',
      note: isDayDue,
    },
  },
  halls: {
    [Halls.dailyPacks]: { told: callToPacks, gain: 'flies' },
    [Halls.weekPacks]: { gain: 'flies' },
    [Halls.rechargeSteps]: { gain: 'flies' },
  },
  isRunning: (shop) => ActivityData.instance.getActState([shop]),
  signedIn() {
    // Lets `callToPacks` light its mark once more in this session.
    assign(HuoDongData.instance, { huodong4bol: false, huodongArr: [] });
    ActivityData.instance.active3Bol = false;
    // The first mark is lit without asking whether its event runs, since a dot needs an offered
    // tab as well. The second starts unlit and waits for `callToSale`.
    assign(RoleData.instance, { [MarksOfDay.pointsExchange]: true, [MarksOfDay.openingSale]: false });
  },
  clockSet() {
    // Comes first, because `callToSale` asks this state whether the sale is running.
    ActivityData.instance.clockSet();
    callToSale();
  },
  newDay: () => ActivityData.instance.newDay(),
});
