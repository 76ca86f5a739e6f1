import { Functions } from '../../config/functions';
import { HallKinds, Halls } from '../../config/halls';
import { CORE, UI_ID_TIMEHUODONG } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import type { UIPanel } from '../../core/ui/UIComponent';
import { RoleData } from '../../player/RoleData';
import { MarksOfDay } from '../../player/roleFields';
import { eventIcon } from '../../widgets/events/eventIcon';
import { isGiftDue } from '../hub/Active6';
import { isEggDue } from '../hub/HuoDong5';
import { isSpinDue } from '../hub/LuckyRing';
import { isPackDue, isRechargeDue } from '../hub/packs';
import { showAdvert } from './HuodongTip';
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
import { TimeHdData } from './TimeHdData';

const views = later(() => import('./views'));

/** Names of the views that are panels and need no arguments. */
type Panel = {
  [name in keyof typeof views]: (typeof views)[name] extends new () => UIPanel ? name : never;
}[keyof typeof views];

const tab = (panel: Panel, medal: string, rest: Partial<TabEntry>): TabEntry => ({
  panel: () => new views[panel](),
  icon: `medals_json.${medal}`,
  ...rest,
});
/** The tab of a kind of event, which players see once a function is open. */
const eventTab = (panel: Panel, medal: string, kind: number, gate: number, rest?: Partial<TabEntry>): TabEntry =>
  tab(panel, medal, { kind, gate, ...rest });

/** Packs of a season's beast, which has a medal of its own. */
const beastPacks = (hall: number, gate: number): TabEntry => ({
  ...eventTab('TimeHd4', 'dailyPacks', hall, gate, { note: isPackDue }),
  icon: `hallMedals_json.hall${hall}`,
});

/** Rewards for recharging. */
const isStepDue = (hall: number): boolean => RBchongzhData.instance.isDue(hall);
const steps = (kind: number, gate: number): TabEntry =>
  eventTab('RechargeSteps', 'recharge', kind, gate, { note: isStepDue });
/** Rewards for recharging, in events that the server announces itself. */
const toldSteps = (hall: number, gate: number): TabEntry =>
  tab('RechargeSteps', 'recharge', {
    isOn: () => RBchongzhData.instance.kaiqiBol(hall),
    hall,
    gate,
    // The number of the hall is also its kind.
    note: () => TimeHdData.instance.getBol1(hall) && isStepDue(hall),
  });
/** Rewards for spending. */
const rebate = (kind: number, gate: number): TabEntry =>
  eventTab('TimeHd8', 'rebate', kind, gate, { note: isRebateDue });

/** Kinds of events whose claimed goods are shown in a popup but don't fly to the player. */
const onlyShown: number[] = [
  HallKinds.groupPacks,
  HallKinds.supplies,
  HallKinds.goldSpending,
  HallKinds.goodsSpending,
  ...Halls.beastPacks,
];

const TimeHdController = controller(UI_ID_TIMEHUODONG, TimeHd7Command, RBchongzh1Command);

export const timedEvents = feature({
  kinds: {
    [HallKinds.luckyWheel]: { milestones: true },
    ...Object.fromEntries(onlyShown.map((kind) => [kind, { gain: 'shown' }])),
  },
  showAdvert,
  windows: {
    [UI_ID_TIMEHUODONG]: {
      view: () => new views.EventWindow(UI_ID_TIMEHUODONG, { order: [0, 2, 1], daily: MarksOfDay.timedEvents }),
    },
  },
  controllers: [TimeHdController, controller(CORE, BtDrawCommand, BtChangeCommand, BtChangeCommand1, BtChangeCommand2)],
  topIcons: { '1.10': eventIcon(UI_ID_TIMEHUODONG, { daily: MarksOfDay.timedEvents }) },
  tabs: {
    '234.7': toldSteps(Halls.fullSteps, Functions.stepReturns),
    '234.8': toldSteps(Halls.rechargeOfDay, Functions.dailyReturns),
    '234.9': toldSteps(Halls.rechargeOfDays, Functions.totalReturns),
    '247.0': tab('TimeHd6', 'levelPacks', {
      hall: Halls.doublePacks,
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.timedEvents,
    }),
    '247.1': tab('BargainSale', 'exchange', { hall: Halls.bargains }),
    '247.2': tab('PickedSale', 'discount', { hall: Halls.discounts, note: canBuy }),
    '247.3b': eventTab('GroupSale', 'dailyPacks', HallKinds.surprisePacks, Functions.valuePacks, {
      paid: true,
      daily: MarksOfDay.packsOfDay,
    }),
    '247.5': eventTab('PickedSale', 'openingSale', HallKinds.pickedSales, Functions.timedSale, {
      daily: MarksOfDay.timedSale,
    }),
    '247.6': eventTab('TimeHd6', 'levelPacks', HallKinds.chosenPacks, Functions.timedDiscount, {
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.timedDiscount,
    }),
    '247.6b': eventTab('RBenHd6', 'levelPacks', HallKinds.finePacks, Functions.chosenPacks, {
      paid: true,
      daily: MarksOfDay.timedDiscount,
    }),
    '247.8': eventTab('HuoDong5', 'eggs', HallKinds.eggs, Functions.merryEggs, {
      note: isEggDue,
      daily: MarksOfDay.eggs,
    }),
    '247.9': eventTab('Huodong2', 'wheel', HallKinds.luckyWheel, Functions.luckyWheel, {
      title: 'wz_json.66' /* 转盘 */,
      note: isSpinDue,
    }),
    '247.14': eventTab('TimeHd7', 'wishTree', HallKinds.wishingTree, Functions.wishingTree, {
      note: () => RoleData.instance.hd_xuyuan > 0,
      daily: MarksOfDay.wishingTree,
    }),
    '247.10b': eventTab('DaySale', 'dailyPacks', HallKinds.salesByDay, Functions.weekBargain, {
      daily: MarksOfDay.bargainOfDay,
    }),
    '247.11b': eventTab('AskedSale', 'openingSale', HallKinds.supplyBarter, Functions.supplyBargain, {
      daily: MarksOfDay.supplies,
    }),
    '247.24': eventTab('RBenHd6', 'levelPacks', HallKinds.smallPacks, Functions.chosenPacks, { paid: true }),
    '247.25': eventTab('RBenHd6', 'levelPacks', HallKinds.largePacks, Functions.chosenPacks, { paid: true }),
    '247.28': eventTab('TimeHd9', 'exchange', HallKinds.tradeStall, Functions.tradeStall),
    '247.29': eventTab('TimeHd9', 'exchange', HallKinds.tradeShop, Functions.tradeShop),
    '247.3': eventTab('TimeHd4', 'dailyPacks', HallKinds.groupPacks, Functions.timedPacks, {
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.packsOfDay,
    }),
    '247.4': eventTab('Active4', 'recharge', HallKinds.rechargeSteps, Functions.rechargeSteps, {
      paid: true,
      note: isRechargeDue,
      daily: MarksOfDay.rechargeSteps,
    }),
    '247.11': eventTab('PackList', 'openingSale', HallKinds.supplies, Functions.timedSupplies, {
      daily: MarksOfDay.supplies,
    }),
    '247.13': eventTab('Active4', 'recharge', HallKinds.rechargeTreasures, Functions.timedTreasures, {
      daily: MarksOfDay.timedTreasures,
    }),
    '247.22': steps(HallKinds.onceForSteps, Functions.festivalPacks),
    '247.23': steps(HallKinds.eachForSteps, Functions.festivalPacks),
    '247.26': rebate(HallKinds.goldSpending, Functions.spendingReturns),
    '247.27': rebate(HallKinds.goodsSpending, Functions.spendingGifts),
    '247.10': tab('Active6', 'dailyPacks', {
      hall: Halls.dailyGifts,
      gate: Functions.dailyBargain,
      isOn: () => TimeHdData.instance.getBol2(HallKinds.dailyGifts),
      note: isGiftDue,
      daily: MarksOfDay.bargainOfDay,
    }),
    '247.30': beastPacks(Halls.beastPacks[0], Functions.springPacks),
    '247.31': beastPacks(Halls.beastPacks[1], Functions.summerPacks),
    '247.32': beastPacks(Halls.beastPacks[2], Functions.autumnPacks),
    '247.33': beastPacks(Halls.beastPacks[3], Functions.winterPacks),
    '247.34': beastPacks(Halls.beastPacks[4], Functions.yearEndPacks),
  },
});
