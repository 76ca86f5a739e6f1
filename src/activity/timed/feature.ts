import { Functions } from '../../config/functions';
import { HallKinds, Halls } from '../../config/halls';
import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import type { UIPanel } from '../../core/ui/UIComponent';
import { RoleData } from '../../player/RoleData';
import { Marks } from '../../player/records';
import { gameIcon } from '../../widgets/events/eventIcon';
import { isGiftDue } from '../hub/Active6';
import { isEggDue } from '../hub/HuoDong5';
import { isSpinDue } from '../hub/LuckyRing';
import { isPackDue, isRechargeDue } from '../hub/packs';
import { adverts } from './HuodongTip';
import { RBchongzhData } from './RBchongzhData';
import { isRebateDue } from './recharges';
import { canBuy } from './sales';
import {
  BtChangeCommand,
  BtChangeCommand1,
  BtChangeCommand2,
  BtDrawCommand,
  RBchongzh1Command,
  TimeHd7Command,
} from './TimedCommands';
import {
  BtChangeEvent,
  BtChangeEvent1,
  BtChangeEvent2,
  BtDrawEvent,
  RBchongzh1Event,
  TimeHd7Event,
} from './TimedEvents';
import { TimeHdData } from './TimeHdData';

const views = later(() => import('./views'));

/** The panels among them, which need nothing to be made. */
type Panel = {
  [name in keyof typeof views]: (typeof views)[name] extends new () => UIPanel ? name : never;
}[keyof typeof views];

/** A tab with that panel and medal. */
const tab = (panel: Panel, medal: string, rest: Partial<TabEntry>): TabEntry => ({
  panel: () => new views[panel](),
  icon: `medals_json.${medal}`,
  ...rest,
});

const beastPacks = (hall: number, gate: number): TabEntry => ({
  panel: () => new views.TimeHd4(),
  kind: hall,
  gate,
  icon: `hallMedals_json.hall${hall}`,
  note: isPackDue,
});

/** Rewards for what was recharged. */
const isStepDue = (hall: number): boolean => RBchongzhData.instance.isDue(hall);
const steps = (kind: number, gate: number): TabEntry =>
  tab('RechargeSteps', 'recharge', { kind, gate, note: isStepDue });
/** The same, of an event that the server tells of by itself. */
const told = (hall: number, gate: number): TabEntry =>
  tab('RechargeSteps', 'recharge', {
    isOn: () => RBchongzhData.instance.kaiqiBol(hall),
    hall,
    gate,
    paid: true,
    note: isStepDue,
  });
/** Rewards for what was spent. */
const rebate = (kind: number, gate: number): TabEntry => tab('TimeHd8', 'rebate', { kind, gate, note: isRebateDue });

const TimeHdController = controller(
  UI_ID_TIMEHUODONG,
  [TimeHd7Event, TimeHd7Command],
  [RBchongzh1Event, RBchongzh1Command],
);

export const timedEvents = feature({
  controllers: () => [TimeHdController.instance],
  kinds: { [HallKinds.luckyWheel]: { milestones: true } },
  signals: () => [[RoleData.instance, 'hd_xuyuan']],
  adverts,
  core: [
    [BtDrawEvent, BtDrawCommand],
    [BtChangeEvent, BtChangeCommand],
    [BtChangeEvent1, BtChangeCommand1],
    [BtChangeEvent2, BtChangeCommand2],
  ],
  pushes: { BtChangeEvent, BtChangeEvent1, BtChangeEvent2 },
  windows: {
    [UI_ID_TIMEHUODONG]: { view: () => new views.EventWindow(UI_ID_TIMEHUODONG, { order: [0, 2, 1] }) },
  },
  topIcons: {
    '1.10': gameIcon(UI_ID_TIMEHUODONG, Functions.rechargeSteps),
  },
  tabs: {
    '234.7': told(Halls.fullSteps, Functions.stepReturns),
    '234.8': told(Halls.rechargeOfDay, Functions.dailyReturns),
    '234.9': told(Halls.rechargeOfDays, Functions.totalReturns),
    '247.0': tab('PackList', 'levelPacks', { hall: Halls.doublePacks, paid: true, note: isPackDue }),
    '247.1': tab('BargainSale', 'exchange', { hall: Halls.bargains }),
    '247.2': tab('PickedSale', 'discount', { hall: Halls.discounts, note: canBuy }),
    '247.3b': tab('GroupSale', 'dailyPacks', {
      kind: HallKinds.surprisePacks,
      gate: Functions.valuePacks,
      paid: true,
      daily: Marks.packsOfDay,
    }),
    '247.5': tab('PickedSale', 'openingSale', {
      kind: HallKinds.pickedSales,
      gate: Functions.timedSale,
      daily: Marks.timedSale,
    }),
    '247.6': tab('PackList', 'levelPacks', {
      kind: HallKinds.chosenPacks,
      gate: Functions.timedDiscount,
      paid: true,
      note: isPackDue,
      daily: Marks.timedDiscount,
    }),
    '247.6b': tab('SalePanel', 'levelPacks', {
      kind: HallKinds.finePacks,
      gate: Functions.chosenPacks,
      paid: true,
      daily: Marks.timedDiscount,
    }),
    '247.8': tab('HuoDong5', 'eggs', {
      kind: HallKinds.eggs,
      gate: Functions.merryEggs,
      leads: true,
      note: isEggDue,
      daily: Marks.eggs,
    }),
    '247.9': tab('Huodong2', 'wheel', {
      kind: HallKinds.luckyWheel,
      gate: Functions.luckyWheel,
      leads: true,
      title: 'wz_json.66' /* 转盘 */,
      note: isSpinDue,
    }),
    '247.14': tab('TimeHd7', 'wishTree', {
      kind: HallKinds.wishingTree,
      gate: Functions.wishingTree,
      leads: true,
      note: () => RoleData.instance.hd_xuyuan > 0,
      daily: Marks.wishingTree,
    }),
    '247.10b': tab('DaySale', 'dailyPacks', {
      kind: HallKinds.salesByDay,
      gate: Functions.weekBargain,
      daily: Marks.bargainOfDay,
    }),
    '247.11b': tab('AskedSale', 'openingSale', {
      kind: HallKinds.supplyBarter,
      gate: Functions.supplyBargain,
      daily: Marks.supplies,
    }),
    '247.24': tab('SalePanel', 'levelPacks', { kind: HallKinds.smallPacks, gate: Functions.chosenPacks, paid: true }),
    '247.25': tab('SalePanel', 'levelPacks', { kind: HallKinds.largePacks, gate: Functions.chosenPacks, paid: true }),
    '247.28': tab('BarterPanel', 'exchange', { kind: HallKinds.tradeStall, gate: Functions.tradeStall }),
    '247.29': tab('BarterPanel', 'exchange', { kind: HallKinds.tradeShop, gate: Functions.tradeShop }),
    '247.3': tab('TimeHd4', 'dailyPacks', {
      kind: HallKinds.groupPacks,
      gate: Functions.timedPacks,
      paid: true,
      note: isPackDue,
      daily: Marks.packsOfDay,
    }),
    '247.4': tab('Active4', 'recharge', {
      kind: HallKinds.rechargeSteps,
      gate: Functions.rechargeSteps,
      paid: true,
      note: isRechargeDue,
      daily: Marks.rechargeSteps,
    }),
    '247.11': tab('PackList', 'openingSale', {
      kind: HallKinds.supplies,
      gate: Functions.timedSupplies,
      note: isPackDue,
      daily: Marks.supplies,
    }),
    '247.13': tab('Active4', 'recharge', {
      kind: HallKinds.rechargeTreasures,
      gate: Functions.timedTreasures,
      note: isRechargeDue,
      daily: Marks.timedTreasures,
    }),
    '247.22': steps(HallKinds.onceForSteps, Functions.festivalPacks),
    '247.23': steps(HallKinds.eachForSteps, Functions.festivalPacks),
    '247.26': rebate(HallKinds.goldSpending, Functions.spendingReturns),
    '247.27': rebate(HallKinds.goodsSpending, Functions.spendingGifts),
    '247.10': tab('Active6', 'dailyPacks', {
      isOn: () => TimeHdData.instance.getBol2(HallKinds.dailyGifts),
      kind: HallKinds.dailyGifts,
      gate: Functions.dailyBargain,
      note: isGiftDue,
      daily: Marks.bargainOfDay,
    }),
    '247.30': beastPacks(Halls.beastPacks[0], Functions.springPacks),
    '247.31': beastPacks(Halls.beastPacks[1], Functions.summerPacks),
    '247.32': beastPacks(Halls.beastPacks[2], Functions.autumnPacks),
    '247.33': beastPacks(Halls.beastPacks[3], Functions.winterPacks),
    '247.34': beastPacks(Halls.beastPacks[4], Functions.yearEndPacks),
  },
});
