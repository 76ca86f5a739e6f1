/*
 * Registers the timed events window, its icon and commands, and the tabs of timed and recharge
 * events as one feature. The tabs are built by small helpers, which add a panel, a medal, a name
 * and the conditions under which a tab shows or carries a note. These conditions are functions
 * over shared data such as RBchongzhData, TimeHdData and RoleData, which the commands fill as
 * messages arrive. A tab is tied either to a kind, whose events can change, or to one fixed hall.
 */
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
import { isEggDue } from '../chance/HuoDong5';
import { isSpinDue } from '../chance/LuckyRing';
import { isGiftDue } from '../hub/Active6';
import { named } from '../hub/OfferedData';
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

/**
 * The module of views is imported separately, so its classes may not be there yet while this
 * feature is being built. That is why panel and view are functions that look a class up when they
 * are called. Reading a class from views at the top level would break this.
 */
const views = later(() => import('./views'));

/** Names of the views that are panels and need no arguments. */
type Panel = {
  /**
   * A class whose constructor requires arguments, or which makes something other than a UIPanel,
   * turns into never and drops out of the union. A tab that names such a view, or misspells one,
   * then fails to compile instead of failing when a player opens it.
   */
  [name in keyof typeof views]: (typeof views)[name] extends new () => UIPanel ? name : never;
}[keyof typeof views];

/**
 * The rest is spread last, so it can replace the panel or the icon as well as add fields. A medal
 * of 'recharge' becomes the icon 'medals_json.recharge'.
 */
const tab = (panel: Panel, medal: string, rest: Partial<TabEntry>): TabEntry => ({
  // Each call makes a new panel, so state kept in a panel's own fields does not carry over from an
  // earlier one.
  panel: () => new views[panel](),
  icon: `medals_json.${medal}`,
  ...rest,
});
/** The tab of a kind of event, which players see once a function is open. Its name is a text. */
const eventTab = (
  panel: Panel,
  medal: string,
  textId: number,
  kind: number,
  gate: number,
  rest?: Partial<TabEntry>,
): TabEntry => tab(panel, medal, { kind, gate, ...named(textId), ...rest });

/** Packs of a season's beast, which has a medal of its own. */
const beastPacks = (hall: number, gate: number): TabEntry => ({
  ...tab('TimeHd4', 'dailyPacks', { kind: hall, gate, note: isPackDue }),
  icon: `hallMedals_json.hall${hall}`,
});

/** Rewards for recharging. */
const isStepDue = (hall: number): boolean => RBchongzhData.instance.isDue(hall);
/**
 * The note is isStepDue itself, so it judges the hall that its caller passes in. The tabs made by
 * toldSteps differ: their notes are bound to the one hall that they were built for.
 */
const steps = (panel: Panel, textId: number, kind: number, gate: number): TabEntry =>
  eventTab(panel, 'recharge', textId, kind, gate, { note: isStepDue });
/** Rewards for recharging, in events that the server announces itself. */
const toldSteps = (panel: Panel, textId: number, hall: number, gate: number): TabEntry =>
  tab(panel, 'recharge', {
    ...named(textId),
    // The end time comes with BtChangeEvent, BtChangeEvent1 or BtChangeEvent2, which arrive after
    // the tabs have been built. The answer therefore has to be worked out on each call; a value
    // taken here once would never change.
    isOn: () => RBchongzhData.instance.kaiqiBol(hall),
    hall,
    gate,
    // The number of the hall is also its kind.
    note: () => TimeHdData.instance.getBol1(hall) && isStepDue(hall),
  });
/** Rewards for spending. */
const rebate = (textId: number, kind: number, gate: number): TabEntry =>
  eventTab('TimeHd8', 'rebate', textId, kind, gate, { note: isRebateDue });

/** Events whose claimed goods don't fly to the player's purse. */
const shownOnly = [
  HallKinds.groupPacks,
  HallKinds.supplies,
  HallKinds.goldSpending,
  HallKinds.goodsSpending,
  ...Halls.beastPacks,
];

/**
 * TimeHd7 dispatches its wish to UI_ID_TIMEHUODONG, so the command has to be registered under the
 * same id to receive it. The claims and the pushed states of recharge events are registered under
 * CORE instead, in the list of controllers below.
 */
const TimeHdController = controller(UI_ID_TIMEHUODONG, TimeHd7Command, RBchongzh1Command);

/**
 * The kinds from shownOnly are spread after the lucky wheel. If the wheel were added to that list,
 * its entry would be replaced as a whole and lose its milestones. Keys of tabs must be unique too,
 * as a repeated one would overwrite the earlier tab; '247.3b' and '247.3' are two separate tabs.
 * Those two name the same mark of the day, so that mark can't tell them apart.
 */
export const timedEvents = feature({
  kinds: {
    [HallKinds.luckyWheel]: { milestones: true },
    ...Object.fromEntries(shownOnly.map((kind) => [kind, { gain: 'shown' as const }])),
  },
  showAdvert,
  windows: {
    [UI_ID_TIMEHUODONG]: {
      // The window and its icon at the top name the same mark of the day, timedEvents, so a change
      // to one has to be made to the other as well.
      view: () => new views.EventWindow(UI_ID_TIMEHUODONG, { order: [0, 2, 1], daily: MarksOfDay.timedEvents }),
    },
  },
  controllers: [TimeHdController, controller(CORE, BtDrawCommand, BtChangeCommand, BtChangeCommand1, BtChangeCommand2)],
  topIcons: { '1.10': eventIcon(UI_ID_TIMEHUODONG, { daily: MarksOfDay.timedEvents }) },
  tabs: {
    '234.7': toldSteps('BTchongzh2', 1004865 /* 每满有礼 */, Halls.fullSteps, Functions.stepReturns),
    '234.8': toldSteps('BTchongzh3', 1004866 /* 单日充值 */, Halls.rechargeOfDay, Functions.dailyReturns),
    '234.9': toldSteps('BTchongzh1', 1004867 /* 累充大礼 */, Halls.rechargeOfDays, Functions.totalReturns),
    '247.0': tab('TimeHd6', 'levelPacks', {
      ...named(1006300 /* 超值礼包 */),
      hall: Halls.doublePacks,
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.timedEvents,
    }),
    '247.1': tab('TimeHd3', 'exchange', { ...named(1006301 /* 限时兑换 */), hall: Halls.bargains }),
    '247.2': tab('PickedSale', 'discount', { ...named(1006302 /* 限时折扣 */), hall: Halls.discounts, note: canBuy }),
    // “限时礼包”
    '247.3b': eventTab('GroupSale', 'dailyPacks', 1006314, HallKinds.surprisePacks, Functions.valuePacks, {
      paid: true,
      daily: MarksOfDay.packsOfDay,
    }),
    '247.5': eventTab('PickedSale', 'openingSale', 1006316 /* 任选特卖 */, HallKinds.pickedSales, Functions.timedSale, {
      daily: MarksOfDay.timedSale,
    }),
    '247.6': eventTab('TimeHd6', 'levelPacks', 1006320 /* 精选礼包 */, HallKinds.chosenPacks, Functions.timedDiscount, {
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.timedDiscount,
    }),
    '247.6b': eventTab('RBenHd6', 'levelPacks', 1006320 /* 精选礼包 */, HallKinds.finePacks, Functions.chosenPacks, {
      paid: true,
      daily: MarksOfDay.timedDiscount,
    }),
    '247.8': eventTab('HuoDong5', 'eggs', 1006321 /* 欢乐砸蛋 */, HallKinds.eggs, Functions.merryEggs, {
      note: isEggDue,
      daily: MarksOfDay.eggs,
    }),
    '247.9': eventTab('Huodong2', 'wheel', 1006322 /* 幸运转盘 */, HallKinds.luckyWheel, Functions.luckyWheel, {
      note: isSpinDue,
    }),
    '247.14': eventTab('TimeHd7', 'wishTree', 1006330 /* 许愿树 */, HallKinds.wishingTree, Functions.wishingTree, {
      // One hd_xuyuan is enough for the note, because a single wish costs 1. With 3 of them the
      // tab has a note, although the button for five wishes would still answer with an error.
      note: () => RoleData.instance.hd_xuyuan > 0,
      daily: MarksOfDay.wishingTree,
    }),
    '247.10b': eventTab('DaySale', 'dailyPacks', 1006325 /* 每日特惠 */, HallKinds.salesByDay, Functions.weekBargain, {
      daily: MarksOfDay.bargainOfDay,
    }),
    // “补给兑换”
    '247.11b': eventTab('TimeHdAdd1', 'openingSale', 1006329, HallKinds.supplyBarter, Functions.supplyBargain, {
      daily: MarksOfDay.supplies,
    }),
    // “玲珑礼包”
    '247.24': eventTab('RBenHd6', 'levelPacks', 1006353, HallKinds.smallPacks, Functions.chosenPacks, { paid: true }),
    // “锦绣礼包”
    '247.25': eventTab('RBenHd6', 'levelPacks', 1006354, HallKinds.largePacks, Functions.chosenPacks, { paid: true }),
    '247.28': eventTab('TimeHd9', 'exchange', 1006361 /* 珍品兑换 */, HallKinds.tradeStall, Functions.tradeStall),
    '247.29': eventTab('TimeHd9', 'exchange', 1006362 /* 奇物兑换 */, HallKinds.tradeShop, Functions.tradeShop),
    '247.3': eventTab('TimeHd4', 'dailyPacks', 1006314 /* 限时礼包 */, HallKinds.groupPacks, Functions.timedPacks, {
      paid: true,
      note: isPackDue,
      daily: MarksOfDay.packsOfDay,
    }),
    '247.4': eventTab(
      'HuoDong6',
      'recharge',
      1006315 /* 充值阶梯 */,
      HallKinds.rechargeSteps,
      Functions.rechargeSteps,
      {
        paid: true,
        note: isRechargeDue,
        daily: MarksOfDay.rechargeSteps,
      },
    ),
    '247.11': eventTab('TimeHdAdd', 'openingSale', 1006326 /* 限时补… */, HallKinds.supplies, Functions.timedSupplies, {
      daily: MarksOfDay.supplies,
    }),
    // “累充珍宝”
    '247.13': eventTab('TimeHdAdd2', 'recharge', 1006328, HallKinds.rechargeTreasures, Functions.timedTreasures, {
      daily: MarksOfDay.timedTreasures,
    }),
    '247.22': steps('RBchongzh1', 1006346 /* 充值有礼 */, HallKinds.onceForSteps, Functions.festivalPacks),
    '247.23': steps('RBchongzh2', 1006347 /* 充值翻倍 */, HallKinds.eachForSteps, Functions.festivalPacks),
    '247.26': rebate(1006355 /* 元宝返利 */, HallKinds.goldSpending, Functions.spendingReturns),
    '247.27': rebate(1006356 /* 消费返利 */, HallKinds.goodsSpending, Functions.spendingGifts),
    '247.10': tab('Active6', 'dailyPacks', {
      ...named(1006325 /* 每日特惠 */),
      hall: Halls.dailyGifts,
      gate: Functions.dailyBargain,
      // Asks getBol2 and not getBol, because the end of this offer is looked up in actList2. The
      // tab stays off while the server's time is unknown, once the offer has ended, and when the
      // server has closed it.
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
