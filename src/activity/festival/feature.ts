/*
 * Describes the festival events to the rest of the client in one table handed to feature: windows,
 * icons, tabs, wars, attempts and currencies. Tab entries are mostly put together from small
 * builders, with the name text spread in beside them. Panels and live values sit behind arrow
 * functions, so they are looked up when an entry is used and not while the table is built. Amounts
 * arrive through resources, or through the told hook of the climbing hall, are stored in
 * ChinaHdData or SummerHdData, and are read back through held.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { HallKinds, Halls } from '../../config/halls';
import { Wars } from '../../config/wars';
import {
  CORE,
  UI_ID_CHINAHUODONG,
  UI_ID_JIERIHD,
  UI_ID_SUMMERHDONG,
  UI_ID_TIMEHUODONG,
  UI_ID_YEARSHOU,
} from '../../core/constants';
import { feature } from '../../core/feature';
import type { HallDeeds, ResourceChange, TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { MarksOfDay } from '../../player/roleFields';
import { eventIcon } from '../../widgets/events/eventIcon';
import { isMilestoneDue } from '../../widgets/events/Milestones';
import { ActivityData } from '../hub/ActivityData';
import { named } from '../hub/OfferedData';
import { ChinaHdController } from './ChinaHdCommands';
import { ChinaHdData } from './ChinaHdData';
import { askOnce, GoodLuckController } from './GoodLuckCommands';
import { GoodLuckData } from './GoodLuckData';
import { JieRiHdChangeCommand, JieRiHdChangeCommand1, JieRiHdController } from './JieRiCommands';
import { isTaskDue } from './JieRiHd2';
import { JieRiRBHdCommand, JieRiRBHdGmCommand, JieRiRBHdRwCommand } from './JieRiRBHdCommands';
import { SummerHdController } from './SummerHdCommands';
import { SummerHdData } from './SummerHdData';
import { YearShouChangeCommand, YearShouChangeCommand1, YearShouController } from './YearShouCommands';
import { YearShouData } from './YearShouData';

/**
 * Members of views are touched only inside arrow functions below. Reading one while this module
 * still loads would defeat the late import.
 */
const views = later(() => import('./views'));

/**
 * Both held and resources are generated from this list, so a code added here gets its reader and
 * its writer together. It must also be a field of SummerHdData, which as const lets the type
 * checker verify.
 */
const tokens = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'] as const;

/**
 * The season serves twice: 'moon' is passed to the panel and also picks the icon medals_json.moon.
 * A new season therefore needs an icon of exactly that name.
 */
const wheel = (kind: number, gate: number, season: string): TabEntry => ({
  panel: () => new views.JieRiHd1(season),
  kind,
  gate,
  icon: `medals_json.${season}`,
  note: isMilestoneDue,
});
/**
 * Two tabs use this with the same panel, icon and note; they differ in kind, gate and name.
 */
const tasks = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.JieRiHd2(),
  kind,
  gate,
  icon: 'medals_json.lanterns',
  note: isTaskDue,
});
const rebate = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.JieRiRBHd5(),
  kind,
  gate,
  icon: 'medals_json.rebate',
});
/**
 * Sets no note, so a row can add its own after the spread, as '247.7' does.
 */
const cards = (kind: number, gate: number, daily: string): TabEntry => ({
  panel: () => new views.GoodLuckPanel1(),
  kind,
  gate,
  icon: 'medals_json.cards',
  daily,
});

/**
 * One object is shared by all the wheel kinds listed under kinds, so changing it in place would
 * change every one of them.
 */
const milestones: HallDeeds = { milestones: true };

/**
 * Bound to a window id that has no entry under windows here, since the rebates are tabs and not a
 * window of their own.
 */
const rebates = controller(UI_ID_TIMEHUODONG, JieRiRBHdCommand, JieRiRBHdGmCommand, JieRiRBHdRwCommand);

/** Feasts that last a week and have windows of their own, and the games between them. */
export const festival = feature({
  windows: {
    [UI_ID_CHINAHUODONG]: {
      view: () => new views.EventWindow(UI_ID_CHINAHUODONG, { title: 'wz_json.58' /* 登高 */, keeps: true }),
    },
    [UI_ID_JIERIHD]: { view: () => new views.EventWindow(UI_ID_JIERIHD) },
    [UI_ID_SUMMERHDONG]: { view: () => new views.EventWindow(UI_ID_SUMMERHDONG, { title: 'wz_json.56' /* 南海 */ }) },
    [UI_ID_YEARSHOU]: { view: () => new views.EventWindow(UI_ID_YEARSHOU) },
  },
  controllers: [
    ChinaHdController,
    GoodLuckController,
    JieRiHdController,
    SummerHdController,
    YearShouController,
    rebates,
    controller(CORE, JieRiHdChangeCommand, JieRiHdChangeCommand1, YearShouChangeCommand, YearShouChangeCommand1),
  ],
  topIcons: {
    '1.14': eventIcon(UI_ID_JIERIHD),
    '2.8': eventIcon(UI_ID_SUMMERHDONG, { gate: Functions.summer }),
    '2.9': eventIcon(UI_ID_CHINAHUODONG, { gate: Functions.climbing }),
    '2.10': eventIcon(UI_ID_YEARSHOU, { gate: Functions.yearBeast }),
  },
  tabs: {
    '256.0': {
      // The two tabs of the hill are tied to one hall, while the other tabs here are found by
      // kind.
      panel: () => new views.ChinaHdPanel(),
      hall: Halls.climbing,
      gate: Functions.climbing,
      icon: 'medals_json.challenge',
      ...named(1005800 /* 层层登高 */),
      daily: MarksOfDay.climbing,
    },
    '256.1': {
      panel: () => new views.ChinaHdShopPanel(),
      hall: Halls.climbing,
      gate: Functions.luckExchange,
      icon: 'medals_json.exchange',
      ...named(1005801 /* 福签兑换 */),
    },
    '261.0': { ...wheel(HallKinds.newYearWheel, Functions.newYearWheel, 'newYear'), ...named(1007506 /* 新春转盘 */) },
    '261.1': { ...tasks(HallKinds.festivalTasks, Functions.festivalTasks), ...named(1007507 /* 节日任务 */) },
    '261.2': {
      ...named(1007508 /* 佳节兑换 */),
      panel: () => new views.JieRiHd3(),
      kind: HallKinds.festivalBarter,
      gate: Functions.festivalExchange,
      icon: 'medals_json.exchange',
    },
    // “灯会转盘”
    '261.3': { ...wheel(HallKinds.lanternWheel, Functions.lanternWheel, 'lanternFair'), ...named(1007509) },
    '261.4': { ...wheel(HallKinds.flowerWheel, Functions.flowerWheel, 'flowers'), ...named(1007510 /* 花会转盘 */) },
    '261.5': { ...wheel(HallKinds.moonWheel, Functions.moonWheel, 'moon'), ...named(1007524 /* 元夕转盘 */) },
    '261.6': { ...tasks(HallKinds.festivalErrands, Functions.festivalReturns), ...named(1007525 /* 节日小事 */) },
    '255.0': {
      // All three beach tabs hang on the same gate, but only this one carries a daily mark.
      panel: () => new views.SummerHdPanel1(),
      kind: HallKinds.beach,
      gate: Functions.summer,
      icon: 'medals_json.summer',
      daily: MarksOfDay.summer,
    },
    '255.1': {
      panel: () => new views.SummerHdPanel2(),
      kind: HallKinds.beachWheel,
      gate: Functions.summer,
      icon: 'medals_json.wheel',
    },
    '255.2': {
      panel: () => new views.SummerHdPanel3(),
      kind: HallKinds.beachBarter,
      gate: Functions.summer,
      icon: 'medals_json.exchange',
    },
    '260.0': {
      ...named(1007200 /* 驱赶年兽 */),
      panel: () => new views.YearShouPanel(),
      kind: HallKinds.yearBeast,
      gate: Functions.yearBeast,
      icon: 'medals_json.yearBeast',
      daily: MarksOfDay.yearBeast,
      // The arrow makes each call read the current value; without it the answer would be fixed
      // when the table is built.
      note: () => YearShouData.hasCrackers,
    },
    '247.7': {
      ...cards(HallKinds.cards, Functions.cards, MarksOfDay.cards),
      ...named(1006900 /* 幸运翻牌 */),
      // A paid card can still be turned.
      note: () => GoodLuckData.instance.of(HallKinds.cards)?.drawNum === 1,
    },
    // “幸运双翻”
    '247.12': { ...cards(HallKinds.moreCards, Functions.moreCards, MarksOfDay.moreCards), ...named(1006327) },
    '247.15': { ...wheel(HallKinds.springWheel, Functions.springWheel, 'spring'), ...named(1006333 /* 春日转盘 */) },
    '247.16': { ...wheel(HallKinds.summerWheel, Functions.summerWheel, 'summer'), ...named(1006334 /* 夏日转盘 */) },
    '247.17': { ...wheel(HallKinds.autumnWheel, Functions.autumnWheel, 'autumn'), ...named(1006335 /* 秋日转盘 */) },
    '247.18': { ...wheel(HallKinds.winterWheel, Functions.winterWheel, 'winter'), ...named(1006336 /* 冬日转盘 */) },
    '247.19': { ...rebate(HallKinds.threeDayRebate, Functions.festivalRebate), ...named(1006337 /* 三日返利 */) },
    '247.20': { ...rebate(HallKinds.sevenDayRebate, Functions.festivalSale), ...named(1006338 /* 七日返利 */) },
    '247.21': { ...rebate(HallKinds.tenDayRebate, Functions.festivalPacks), ...named(1006339 /* 鸿运返利 */) },
  },
  kinds: {
    ...Object.fromEntries(
      [
        HallKinds.newYearWheel,
        HallKinds.lanternWheel,
        HallKinds.flowerWheel,
        HallKinds.moonWheel,
        HallKinds.springWheel,
        HallKinds.summerWheel,
        HallKinds.autumnWheel,
        HallKinds.winterWheel,
      ].map((kind) => [kind, milestones]),
    ),
    [HallKinds.cards]: { told: () => askOnce(HallKinds.cards) },
    [HallKinds.moreCards]: { told: () => askOnce(HallKinds.moreCards) },
  },
  halls: {
    [Halls.climbing]: {
      told(hall) {
        // A hall without an entry yields an empty object, so num is undefined and the stored slips
        // stay as they are. A num of 0 is a real amount and does overwrite them, which a plain
        // truth test would miss.
        const { num } = ActivityData.instance.actList[hall] ?? {};
        if (num !== undefined) ChinaHdData.instance.hd_gold1 = num;
      },
    },
  },
  wars: {
    [Wars.climbing]: {
      begin: () => ({ request: RmList.WAR_CHINAZHANDOU, body: {} }),
      wayBack: [UI_ID_CHINAHUODONG, 0],
    },
    [Wars.beach]: {
      // The mode is read when the fight begins, so a change made just before still counts.
      begin: () => ({ request: RmList.WAR_SUMMERCZHANDOU, body: { att: WarData.instance.warMode } }),
      map: 6,
      wayBack: [UI_ID_SUMMERHDONG, 0],
    },
  },
  attempts: {
    [Attempts.climbing]: {
      // void drops the old number that ++ yields, so the callback returns nothing.
      told: () => void ChinaHdData.instance.update++,
      bought: () => void ChinaHdData.instance.tiaozhNum++,
    },
    [Attempts.summer]: {
      // Both callbacks raise the same counter, unlike those of the hill. One told and one bought
      // move buzhNum up by 2, so its value doesn't say how many tries were bought.
      told: () => void SummerHdData.instance.buzhNum++,
      bought: () => void SummerHdData.instance.buzhNum++,
    },
  },
  held: {
    ...Object.fromEntries(tokens.map((code) => [code, () => SummerHdData.instance[code]])),
    hd_gold1: () => ChinaHdData.instance.hd_gold1,
  },
  resources: {
    ...Object.fromEntries(
      tokens.map((code) => [
        code,
        ({ number }: ResourceChange) => {
          // Must be read before the write below. The number that arrives is the new total, not a
          // difference: with 3 held and 5 arriving, 5 is stored and 3 returned, from which a gain
          // of 2 can be worked out.
          const before = SummerHdData.instance[code];
          SummerHdData.instance[code] = number;
          return before;
        },
      ]),
    ),
    // Follows the same contract as the tokens, but the slips live in ChinaHdData, so they can't
    // join the list above.
    hd_gold1({ number }) {
      const before = ChinaHdData.instance.hd_gold1;
      ChinaHdData.instance.hd_gold1 = number;
      return before;
    },
  },
});
