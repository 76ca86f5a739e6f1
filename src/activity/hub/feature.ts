import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { LogKinds } from '../../config/logKinds';
import {
  CORE,
  UI_ID_ACTIVITY,
  UI_ID_HD_WUXZY,
  UI_ID_HDRANKING,
  UI_ID_HUODONG,
  UI_ID_HUODONGADD,
  UI_ID_RECRUITREWARD,
  UI_ID_ZHUANPANSHENQI,
  UI_ID_ZHUANPANSHENSHOU,
} from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { signOf } from '../../core/ui/places';
import type { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { ShopData } from '../../shop/ShopData';
import { eventIcon } from '../../widgets/events/eventIcon';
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
import { HuoDong5Event } from './ActivityEvents';
import { HuoDongController } from './EggCommands';
import { HDRankingController } from './HDRankingCommands';
import { HDRankingData } from './HDRankingData';
import { HdAddCommand } from './HdAddCommands';
import { packClaimed, pairClaimed } from './HdWxzy';
import { isEggDue } from './HuoDong5';
import { isRecruitDue } from './HuoDong11';
import { HuoDongData } from './HuoDongData';
import { isSpinDue } from './LuckyRing';
import { isNewToday, named } from './OfferedData';
import { hasLevelPacks, isDayDue, isPackDue, isRechargeDue } from './packs';
import { HDRankingDefinition } from './tables';

const views = later(() => import('./views'));

/** Lights the red dot of the packs and the opening sale, once after each login. */
function callToPacks(): void {
  const hub = HuoDongData.instance;
  if (!hub.huodong4bol) RoleData.instance[MarksOfDay.dailyPacks] = true;
  hub.huodong4bol = true;
}
function callToSale(): void {
  const activities = ActivityData.instance;
  if (activities.active3Bol || !activities.getActState([Halls.openingSale])) return;
  activities.active3Bol = RoleData.instance[MarksOfDay.openingSale] = true;
}

const ranking = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.HuoDongPHPanle(),
  kind,
  gate,
  icon: 'medals_json.ranking',
  ...named(1008005 /* 活动排行 */),
});
/** The tabs of a great wheel: the wheel, its ranking, and its shop. */
const wheelTabs = (
  window: string,
  kind: number,
  gate: number,
  shop: number,
  stall: string,
  name: number,
): Record<string, TabEntry> => ({
  [`${window}.0`]: {
    panel: () => new views.HuoDong9(),
    kind,
    gate,
    icon: 'medals_json.wheel',
    ...named(name),
  },
  [`${window}.1`]: ranking(kind, gate),
  [`${window}.2`]: {
    panel: () => new views.HuoDongShopPanel(shop, stall),
    kind,
    gate,
    icon: `medals_json.${stall}`,
    ...named(1008004 /* 兑换 */),
  },
});
const smallShop = (hall: number, panel: () => UIPanel): TabEntry => ({
  panel,
  hall,
  paid: true,
  note: () => ShopData.instance.getShopNote(hall),
});

export const activityHub = feature({
  windows: {
    [UI_ID_ACTIVITY]: {
      view: () => new views.EventWindow(UI_ID_ACTIVITY, { order: [1, 2, 3, 4], keeps: true }),
      gate: Functions.highlights,
    },
    [UI_ID_HUODONG]: {
      view: () => new views.EventWindow(UI_ID_HUODONG, { order: [0, 1, 6, 2, 5, 4, 3], keeps: true }),
    },
    [UI_ID_ZHUANPANSHENQI]: { view: () => new views.EventWindow(UI_ID_ZHUANPANSHENQI, { keeps: true }) },
    [UI_ID_ZHUANPANSHENSHOU]: { view: () => new views.EventWindow(UI_ID_ZHUANPANSHENSHOU, { keeps: true }) },
    [UI_ID_RECRUITREWARD]: { view: () => new views.EventWindow(UI_ID_RECRUITREWARD, { keeps: true }) },
    [UI_ID_HD_WUXZY]: { view: () => new views.EventWindow(UI_ID_HD_WUXZY, { keeps: true }) },
    [UI_ID_HUODONGADD]: { view: () => new views.HdAddModule() },
    [UI_ID_HDRANKING]: { view: () => new views.HDRankingModule() },
  },
  controllers: [
    ActivityController,
    HuoDongController,
    HDRankingController,
    controller(
      CORE,
      HdAddCommand,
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
    '0.19': eventIcon(UI_ID_HD_WUXZY),
    '1.26': eventIcon(UI_ID_RECRUITREWARD, { gate: Functions.recruitingGifts }),
    '1.27': eventIcon(UI_ID_ZHUANPANSHENQI, { gate: Functions.weaponWheel }),
    '1.28': eventIcon(UI_ID_ZHUANPANSHENSHOU, { gate: Functions.petWheel }),
    '2.2': { sign: () => signOf(true), way: `1,${UI_ID_HUODONGADD},0` },
    '0.4': eventIcon(UI_ID_HUODONG, { gate: Functions.events, isAllowed: () => !Main.is_sh }),
    '1.3': {
      sign: () => signOf(HDRankingData.instance.isOn, isNewToday(MarksOfDay.openingRankings)),
      way: `1,${UI_ID_HDRANKING},0`,
      gate: Functions.openingRankings,
    },
    '1.4': eventIcon(UI_ID_ACTIVITY, { gate: Functions.totalRecharge, tab: 1, isAllowed: () => Main.showGold }),
  },
  tabs: {
    ...wheelTabs(
      UI_ID_ZHUANPANSHENSHOU,
      Halls.petWheel,
      Functions.petWheel,
      Halls.petShop,
      'petShop',
      1008001 /* 灵宠转盘 */,
    ),
    ...wheelTabs(
      UI_ID_ZHUANPANSHENQI,
      Halls.weaponWheel,
      Functions.weaponWheel,
      Halls.weaponShop,
      'armsShop',
      1008002 /* 神兵转盘 */,
    ),
    '276.0': {
      panel: () => new views.HuoDong11(),
      kind: Halls.recruiting,
      gate: Functions.recruitingGifts,
      icon: 'medals_json.recruits',
      ...named(1008003 /* 招募有礼 */),
      note: isRecruitDue,
    },
    '276.1': ranking(Halls.recruiting, Functions.recruitingGifts),
    '279.0': smallShop(Halls.pairs, () => new views.HdWxzyPanel0()),
    ...Object.fromEntries(
      Halls.smallShops.map((hall, k) => [`279.${k + 1}`, smallShop(hall, () => new views.HdWxzyPanel1())]),
    ),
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
      panel: () => new views.LevelSale(),
      hall: Halls.growth,
      gate: Functions.levelPacks,
      paid: true,
      notOn: Main.PF_HUME,
      daily: MarksOfDay.levelPacks,
    },
    '234.3': {
      ...named(1004804 /* 幸运宝箱 */),
      panel: () => new views.Huodong2(),
      hall: Halls.luckyBoxes,
      gate: Functions.luckyBoxes,
      paid: true,
      icon: 'medals_json.wheel',
      note: isSpinDue,
    },
    '234.4': {
      panel: () => new views.HuoDong5(),
      gate: Functions.goldenEggs,
      icon: 'medals_json.eggs',
      note: isEggDue,
      ...named(1004805 /* 砸金蛋 */),
    },
    '234.5': {
      ...named(1004857 /* 等级礼包 */),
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
    [Halls.luckyBoxes]: { milestones: true },
    [Halls.pairs]: { claimed: pairClaimed },
    ...Object.fromEntries(Halls.smallShops.map((hall) => [hall, { claimed: packClaimed }])),
  },
  firstLook: [
    { gates: [Functions.luckyBoxes], ask: () => MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDong5Event({})) },
  ],
  logValues: { [LogKinds.ranking]: (value) => HDRankingDefinition.instance.getVo(value).name },
  logs: { [Functions.goldenEggs]: { told: (events) => HuoDongData.instance.setLog(events) } },
  isRunning: (shop) => ActivityData.instance.getActState([shop]),
  signedIn() {
    assign(HuoDongData.instance, { huodong4bol: false, huodongArr: [] });
    ActivityData.instance.active3Bol = false;
    assign(RoleData.instance, {
      [MarksOfDay.pointsExchange]: true,
      [MarksOfDay.openingRankings]: true,
      [MarksOfDay.openingSale]: false,
    });
  },
  clockSet() {
    ActivityData.instance.clockSet();
    callToSale();
  },
  newDay() {
    ActivityData.instance.newDay();
    HuoDongData.instance.getJiCHushuJu();
  },
});
