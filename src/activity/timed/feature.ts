import { Functions } from '../../config/functions';
import { HallKinds, Halls } from '../../config/halls';
import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import type { UIPanel } from '../../core/ui/UIComponent';
import { RoleData } from '../../player/RoleData';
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

const group = (kind: number, gate: number, icon = `hallMedals_json.hall${kind}`): TabEntry => ({
  panel: () => new views.TimeHd4(),
  kind,
  gate,
  icon,
  note: isPackDue,
});

/** What is sold for gold, or exchanged. */
const sale = (
  where: Partial<TabEntry>,
  panel: () => UIPanel,
  icon: string,
  more: Partial<TabEntry> = {},
): TabEntry => ({
  panel,
  icon: `medals_json.${icon}`,
  ...where,
  ...more,
});

/** What was recharged, and what was spent. */
const steps = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.RechargeSteps(),
  kind,
  gate,
  icon: 'medals_json.recharge',
  note: (hall) => RBchongzhData.instance.isDue(hall),
});
const rebate = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.TimeHd8(),
  kind,
  gate,
  icon: 'medals_json.rebate',
  note: isRebateDue,
});
/** An event that the server tells of by itself. */
const told = (hall: number, gate: number): TabEntry => ({
  panel: () => new views.RechargeSteps(),
  isOn: () => RBchongzhData.instance.kaiqiBol(hall),
  hall,
  gate,
  paid: true,
  icon: 'medals_json.recharge',
  note: () => RBchongzhData.instance.isDue(hall),
});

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
    '247.0': {
      panel: () => new views.PackList(),
      hall: Halls.doublePacks,
      paid: true,
      icon: 'medals_json.levelPacks',
      note: isPackDue,
    },
    '247.1': sale({ hall: Halls.bargains }, () => new views.BargainSale(), 'exchange'),
    '247.2': sale({ hall: Halls.discounts }, () => new views.PickedSale(), 'discount', { note: canBuy }),
    '247.3b': sale(
      { kind: HallKinds.surprisePacks, gate: Functions.valuePacks },
      () => new views.GroupSale(),
      'dailyPacks',
      {
        paid: true,
        daily: 'isTrue8',
      },
    ),
    '247.5': sale(
      { kind: HallKinds.pickedSales, gate: Functions.timedSale },
      () => new views.PickedSale(),
      'openingSale',
      {
        daily: 'isTrue9',
      },
    ),
    '247.6': {
      panel: () => new views.PackList(),
      kind: HallKinds.chosenPacks,
      gate: Functions.timedDiscount,
      paid: true,
      icon: 'medals_json.levelPacks',
      note: isPackDue,
      daily: 'isTrue10',
    },
    '247.6b': sale(
      { kind: HallKinds.finePacks, gate: Functions.chosenPacks },
      () => new views.SalePanel(),
      'levelPacks',
      {
        paid: true,
        daily: 'isTrue10',
      },
    ),
    '247.8': {
      panel: () => new views.HuoDong5(),
      kind: HallKinds.eggs,
      leads: true,
      gate: Functions.merryEggs,
      icon: 'medals_json.eggs',
      note: isEggDue,
      daily: 'isTrue15',
    },
    '247.9': {
      panel: () => new views.Huodong2(),
      kind: HallKinds.luckyWheel,
      leads: true,
      title: 'wz_json.66' /* 转盘 */,
      gate: Functions.luckyWheel,
      icon: 'medals_json.wheel',
      note: isSpinDue,
    },
    '247.14': {
      panel: () => new views.TimeHd7(),
      kind: HallKinds.wishingTree,
      leads: true,
      gate: Functions.wishingTree,
      icon: 'medals_json.wishTree',
      note: () => RoleData.instance.hd_xuyuan > 0,
      daily: 'isTrue22',
    },
    '247.10b': sale(
      { kind: HallKinds.salesByDay, gate: Functions.weekBargain },
      () => new views.DaySale(),
      'dailyPacks',
      {
        daily: 'isTrue13',
      },
    ),
    '247.11b': sale(
      { kind: HallKinds.supplyBarter, gate: Functions.supplyBargain },
      () => new views.AskedSale(),
      'openingSale',
      {
        daily: 'isTrue18',
      },
    ),
    '247.24': sale(
      { kind: HallKinds.smallPacks, gate: Functions.chosenPacks },
      () => new views.SalePanel(),
      'levelPacks',
      {
        paid: true,
      },
    ),
    '247.25': sale(
      { kind: HallKinds.largePacks, gate: Functions.chosenPacks },
      () => new views.SalePanel(),
      'levelPacks',
      {
        paid: true,
      },
    ),
    '247.28': sale(
      { kind: HallKinds.tradeStall, gate: Functions.tradeStall },
      () => new views.BarterPanel(),
      'exchange',
    ),
    '247.29': sale({ kind: HallKinds.tradeShop, gate: Functions.tradeShop }, () => new views.BarterPanel(), 'exchange'),
    '247.3': {
      ...group(HallKinds.groupPacks, Functions.timedPacks, 'medals_json.dailyPacks'),
      paid: true,
      daily: 'isTrue8',
    },
    '247.4': {
      panel: () => new views.Active4(),
      kind: HallKinds.rechargeSteps,
      gate: Functions.rechargeSteps,
      paid: true,
      icon: 'medals_json.recharge',
      note: isRechargeDue,
      daily: 'isTrue5',
    },
    '247.11': {
      panel: () => new views.PackList(),
      kind: HallKinds.supplies,
      gate: Functions.timedSupplies,
      icon: 'medals_json.openingSale',
      note: isPackDue,
      daily: 'isTrue18',
    },
    '247.13': {
      panel: () => new views.Active4(),
      kind: HallKinds.rechargeTreasures,
      gate: Functions.timedTreasures,
      icon: 'medals_json.recharge',
      note: isRechargeDue,
      daily: 'isTrue20',
    },
    '247.22': steps(HallKinds.onceForSteps, Functions.festivalPacks),
    '247.23': steps(HallKinds.eachForSteps, Functions.festivalPacks),
    '247.26': rebate(HallKinds.goldSpending, Functions.spendingReturns),
    '247.27': rebate(HallKinds.goodsSpending, Functions.spendingGifts),
    '247.10': {
      panel: () => new views.Active6(),
      isOn: () => TimeHdData.instance.getBol2(HallKinds.dailyGifts),
      kind: HallKinds.dailyGifts,
      gate: Functions.dailyBargain,
      icon: 'medals_json.dailyPacks',
      note: isGiftDue,
      daily: 'isTrue13',
    },
    '247.30': group(Halls.beastPacks[0], Functions.springPacks),
    '247.31': group(Halls.beastPacks[1], Functions.summerPacks),
    '247.32': group(Halls.beastPacks[2], Functions.autumnPacks),
    '247.33': group(Halls.beastPacks[3], Functions.winterPacks),
    '247.34': group(Halls.beastPacks[4], Functions.yearEndPacks),
  },
});
