/*
 * Registers the welfare window with its controller, tabs, icon and first questions. A tab's `isOn`
 * tells whether it is offered and its `note` whether something waits there; both are functions, so
 * they read the red dots and WelfareData afresh at each call. The answers to the `firstLook`
 * questions give the notes their data before a panel is opened. Missed rewards aren't asked for
 * there: their tab relies on a red dot, and Welfare2 asks when it is shown.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { RedDots } from '../../config/redDots';
import { UI_ID_WELFARE } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { eventIcon } from '../../widgets/events/eventIcon';
import { named } from '../hub/OfferedData';
import { isCardDue } from './Welfare3';
import { WelfareController } from './WelfareCommands';
import { isTierDue, WelfareData } from './WelfareData';
import { Activity1Event, LevelRewardEvent, QianDaoEvent } from './WelfareEvents';

/**
 * The panels are loaded by a dynamic import, so `views` may only be used inside functions that run
 * later, as in each `panel` and `view` below.
 */
const views = later(() => import('./views'));

const ask = (question: MvcEvent) => MvcEventDispatcher.dispatch(UI_ID_WELFARE, question);
const state = () => WelfareData.instance;
const isLit = (dot: number): boolean => HongDianData.instance.getState(dot);

/** Some stores forbid gifts for codes, unless the channel asks for them. */
const hasCodes = (): boolean =>
  (Main.showGold && !Main.is_sh && !Main.VERSION(Main.PF_TOM) && !Main.is_ELO) ||
  !!ConfigManager.instance.getConfig('hasExchange') ||
  (Main.is_ELO && !!globalThis.isH5);

/**
 * `entry` is spread last, so a tab can replace the gate or the name that it gets here.
 */
const tab = (id: number, gate: number, icon: string, entry: Omit<TabEntry, 'icon'>): TabEntry => ({
  gate,
  icon: `medals_json.${icon}`,
  // The names of these tabs have consecutive text ids, so tab 3 gets 1004704. A new tab needs its
  // text at the matching place.
  name: () => getLanguage(1004701 /* 七日登录… */ + id),
  ...entry,
});
/**
 * Serves two tabs, 233.5 and 272.0, of which the second only changes what `named` gives.
 * `isTierDue` needs the hall as its argument, while the other notes here take none.
 */
const tiers: TabEntry = {
  panel: () => new views.Welfare5(),
  kind: Halls.rechargeGifts,
  gate: Functions.rechargeGifts,
  icon: 'medals_json.recharge',
  name: () => getLanguage(1004723 /* 累充 */),
  note: isTierDue,
};

/** Gifts for signing in, for levels and for codes, missed rewards, and cards that give something every day. */
export const welfare = feature({
  windows: {
    [UI_ID_WELFARE]: { view: () => new views.EventWindow(UI_ID_WELFARE, { title: 'act_15', keeps: true }) },
  },
  controllers: [WelfareController],
  tabs: {
    '233.0': tab(0, Functions.welfare, 'sevenDays', {
      panel: () => new views.Active1(),
      // The tab stays until every gift is claimed. Before the server has answered, no gift counts
      // as claimed, so it is there from the start.
      isOn: () => !state().isWelcomeOver,
      // Only as many gifts as `signDays` are looked at: with 3, the first three.
      note: () => state().isWelcomeDue(),
    }),
    '233.1': tab(1, Functions.signIn, 'signIn', {
      panel: () => new views.QianDaoPanel(),
      // The dot speaks until the calendar has arrived. QianDaoCommand then deletes it, and
      // `isSignDue` decides alone.
      note: () => isLit(RedDots.signIn) || state().isSignDue(),
    }),
    '233.2': tab(2, Functions.levelGifts, 'levelPacks', {
      panel: () => new views.LevelRewardPanel(),
      note: () => isLit(RedDots.levelGifts) || state().isLevelDue(),
    }),
    '233.3': tab(3, Functions.recall, 'recall', {
      panel: () => new views.Welfare2(),
      // One dot decides both whether the tab is there and whether it has a note. Welfare2 deletes
      // it when no offer is left.
      isOn: () => isLit(RedDots.missed),
      note: () => isLit(RedDots.missed),
    }),
    '233.4': tab(4, Functions.giftCodes, 'codes', { panel: () => new views.Welfare4(), isOn: hasCodes }),
    '233.5': tiers,
    '272.0': { ...tiers, ...named(1008252 /* 充值奖励 */) },
    '234.0': {
      ...named(1004801 /* 特权卡 */),
      panel: () => new views.Welfare3(),
      hall: Halls.monthCards,
      gate: Functions.events,
      paid: true,
      notOn: Main.PF_HUME,
      icon: 'medals_json.monthCard',
      note: isCardDue,
    },
  },
  topIcons: {
    '0.2': eventIcon(UI_ID_WELFARE, { gate: Functions.welfare }),
  },
  firstLook: [
    { gates: [Functions.welfare], ask: () => ask(new Activity1Event()) },
    { gates: [Functions.levelGifts], ask: () => ask(new LevelRewardEvent()) },
    { gates: [Functions.signIn], ask: () => ask(new QianDaoEvent()) },
  ],
});
