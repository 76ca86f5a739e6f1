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
import { getLanguage } from '../../core/text/LanguageManager';
import { MarksOfDay } from '../../player/roleFields';
import { eventIcon } from '../../widgets/events/eventIcon';
import { isMilestoneDue } from '../../widgets/events/Milestones';
import { ActivityData } from '../hub/ActivityData';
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

const views = later(() => import('./views'));

const tokens = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'] as const;

const wheel = (kind: number, gate: number, season: string): TabEntry => ({
  panel: () => new views.JieRiHd1(season),
  kind,
  gate,
  icon: `medals_json.${season}`,
  note: isMilestoneDue,
});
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
const cards = (kind: number, gate: number, daily: string): TabEntry => ({
  panel: () => new views.GoodLuckPanel1(),
  kind,
  gate,
  icon: 'medals_json.cards',
  daily,
});
const barter = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.BarterPanel(),
  kind,
  gate,
  icon: 'medals_json.exchange',
});

const milestones: HallDeeds = { milestones: true };

const rebates = controller(UI_ID_TIMEHUODONG, JieRiRBHdCommand, JieRiRBHdGmCommand, JieRiRBHdRwCommand);

/** Feasts that last a week and have windows of their own, and the games between them. */
export const festival = feature({
  windows: {
    [UI_ID_CHINAHUODONG]: { view: () => new views.EventWindow(UI_ID_CHINAHUODONG, { title: 'wz_json.58' /* 登高 */ }) },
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
      panel: () => new views.ChinaHdPanel(),
      hall: Halls.climbing,
      gate: Functions.climbing,
      icon: 'medals_json.challenge',
      daily: MarksOfDay.climbing,
    },
    '256.1': {
      panel: () => new views.ChinaHdShopPanel(),
      hall: Halls.climbing,
      gate: Functions.luckExchange,
      icon: 'medals_json.exchange',
      name: () => getLanguage(1005801 /* 福签兑换 */),
    },
    '261.0': wheel(HallKinds.newYearWheel, Functions.newYearWheel, 'newYear'),
    '261.1': tasks(HallKinds.festivalTasks, Functions.festivalTasks),
    '261.2': barter(HallKinds.festivalBarter, Functions.festivalExchange),
    '261.3': wheel(HallKinds.lanternWheel, Functions.lanternWheel, 'lanternFair'),
    '261.4': wheel(HallKinds.flowerWheel, Functions.flowerWheel, 'flowers'),
    '261.5': wheel(HallKinds.moonWheel, Functions.moonWheel, 'moon'),
    '261.6': tasks(HallKinds.festivalErrands, Functions.festivalReturns),
    '255.0': {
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
    '255.2': barter(HallKinds.beachBarter, Functions.summer),
    '260.0': {
      panel: () => new views.YearShouPanel(),
      kind: HallKinds.yearBeast,
      gate: Functions.yearBeast,
      icon: 'medals_json.yearBeast',
      daily: MarksOfDay.yearBeast,
      note: () => YearShouData.hasCrackers,
    },
    '247.7': {
      ...cards(HallKinds.cards, Functions.cards, MarksOfDay.cards),
      // A paid card can still be turned.
      note: () => GoodLuckData.instance.of(HallKinds.cards)?.drawNum === 1,
    },
    '247.12': cards(HallKinds.moreCards, Functions.moreCards, MarksOfDay.moreCards),
    '247.15': wheel(HallKinds.springWheel, Functions.springWheel, 'spring'),
    '247.16': wheel(HallKinds.summerWheel, Functions.summerWheel, 'summer'),
    '247.17': wheel(HallKinds.autumnWheel, Functions.autumnWheel, 'autumn'),
    '247.18': wheel(HallKinds.winterWheel, Functions.winterWheel, 'winter'),
    '247.19': rebate(HallKinds.threeDayRebate, Functions.festivalRebate),
    '247.20': rebate(HallKinds.sevenDayRebate, Functions.festivalSale),
    '247.21': rebate(HallKinds.tenDayRebate, Functions.festivalPacks),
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
      begin: () => ({ request: RmList.WAR_SUMMERCZHANDOU, body: { att: WarData.instance.warMode } }),
      map: 6,
      wayBack: [UI_ID_SUMMERHDONG, 0],
    },
  },
  attempts: {
    [Attempts.climbing]: {
      told: () => void ChinaHdData.instance.update++,
      bought: () => void ChinaHdData.instance.tiaozhNum++,
    },
    [Attempts.summer]: {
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
          const before = SummerHdData.instance[code];
          SummerHdData.instance[code] = number;
          return before;
        },
      ]),
    ),
    hd_gold1({ number }) {
      const before = ChinaHdData.instance.hd_gold1;
      ChinaHdData.instance.hd_gold1 = number;
      return before;
    },
  },
});
