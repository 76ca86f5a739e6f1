/*
 * Registers the packs with the rest of the program by passing one object to feature(): windows,
 * tabs, actions, controllers, top icons and some hooks. An icon reads its state through a sign
 * function and opens its window through way, while a tab makes its panel when asked and takes its
 * red dot from note. The panels of the tabs come through views, while the envelopes, the gear and
 * the timed packs are singletons that are shown directly. The envelopes can also open without a
 * tap, from clockSet or mainShown, and both go through offerEnvelopes.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { FunVo } from '../../config/tables/FunDefinition';
import {
  UI_ID_ACTIVITY,
  UI_ID_BTWUXIANGM,
  UI_ID_HEMLAHB,
  UI_ID_JIPINEQUIP,
  UI_ID_ONESHENJIANG,
  UI_ID_REDZHUANBEI,
  UI_ID_TIMELIBAO,
  UI_ID_WUXIANHAOL,
} from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { markToday, wasToday } from '../../core/time/TimeInfoCommand';
import { signOf } from '../../core/ui/places';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { eventIcon } from '../../widgets/events/eventIcon';
import { isAnyDue } from '../hub/ActivityData';
import { named } from '../hub/OfferedData';
import { TimeHdData } from '../timed/TimeHdData';
import { HemlaController } from './HemlaCommands';
import { HemlaModule, isEnvelopesOn } from './HemlaModule';
import { isDayWaiting } from './oneShJiang';
import { askForHint, HuodLibCommand, WuxianHaolController, wuxBTGMController } from './PackCommands';
import { gearTime, signOfGear, signOfGifts } from './RedEquipData';
import { HuodLibPanel, RedEquipPanel, RedEquipPanel1 } from './RedEquipPanel';
import { packTime, signOfPacks, TimeLbaoModule } from './TimeLbaoModule';
import { isGiftOpen } from './WuxianHaol';

/**
 * The import is wrapped in a function, and views is touched only inside arrow functions, so
 * building the tables below needs none of the panel classes.
 */
const views = later(() => import('./views'));

/**
 * Puts the sheet's name before the icon, so 'fund' becomes 'medals_json.fund'. The type of entry
 * leaves icon out, so a tab can't set a second one there.
 */
const tab = (hall: number, gate: number, icon: string, entry: Omit<TabEntry, 'icon'>): TabEntry => ({
  hall,
  gate,
  icon: `medals_json.${icon}`,
  ...entry,
});
/**
 * Each call of view makes a new EventWindow for the same id.
 */
const window = (id: string) => ({ view: () => new views.EventWindow(id) });

/** Key under which the device remembers the day on which the envelopes last opened by themselves. */
const LAST_SHOWN = 'HemlaHdTime';
const SEVEN_DAYS = 62;

/** Opens the envelopes by itself, once a day. */
function offerEnvelopes(): void {
  // Both conditions are checked here and not by the callers, so clockSet and mainShown can both
  // ask on the same day and the envelopes still open just once.
  if (!TimeHdData.instance.getBol1(SEVEN_DAYS) || wasToday(LAST_SHOWN)) return;
  // The day is noted before the window opens, so another call that comes while it opens already
  // returns above.
  markToday(LAST_SHOWN);
  UIManager.instance.showUI(UI_ID_HEMLAHB);
}

const hints = controller(UI_ID_ACTIVITY, HuodLibCommand);

/** Packs and gifts of some days, with their own windows. */
export const packs = feature({
  windows: {
    [UI_ID_WUXIANHAOL]: window(UI_ID_WUXIANHAOL),
    [UI_ID_BTWUXIANGM]: window(UI_ID_BTWUXIANGM),
    [UI_ID_ONESHENJIANG]: window(UI_ID_ONESHENJIANG),
  },
  tabs: {
    '266.0': tab(Halls.levelGifts, Functions.steadyGifts, 'fund', {
      panel: () => new views.WuxianHaolPanel1(),
      note: isGiftOpen,
    }),
    '266.1': tab(Halls.moneyGifts, Functions.moreGifts, 'recharge', {
      panel: () => new views.WuxianHaolPanel2(),
      note: isGiftOpen,
    }),
    '266.2': tab(Halls.goldSale, Functions.moreGifts, 'discount', { panel: () => new views.WuxianHaolPanel3() }),
    '269.0': tab(Halls.playedPacks, Functions.endlessGifts, 'online', {
      panel: () => new views.wuxBTGMPanel1(),
      note: isAnyDue,
      // Holds whatever the marks say, unlike the tabs of 270, which stay only while isAnyDue finds
      // something to claim.
      stays: () => true,
    }),
    '269.1': tab(Halls.packsWithGift, Functions.endlessBargains, 'dailyPacks', {
      panel: () => new views.wuxBTGMPanel2(),
      note: isAnyDue,
      stays: () => true,
    }),
    '270.0': tab(Halls.dailyHero, Functions.heroOfDay, 'heroOfDay', {
      panel: () => new views.oneShJiangPanel1(),
      ...named(1008130 /* 每日一将 */),
      note: isDayWaiting,
      stays: isAnyDue,
    }),
    '270.1': tab(Halls.dailyDeal, Functions.heroBargains, 'discount', {
      panel: () => new views.oneShJiangPanel2(),
      ...named(1008131 /* 一元好物 */),
      note: isDayWaiting,
      stays: isAnyDue,
    }),
  },
  actions: {
    [UI_ID_TIMELIBAO]: () => TimeLbaoModule.instance.show(),
    [UI_ID_HEMLAHB]: () => HemlaModule.instance.show(),
    // Without Main.showGold the action does nothing. The same holds for the second gear panel
    // below.
    [UI_ID_JIPINEQUIP]: () => Main.showGold && RedEquipPanel.instance.show(),
    [UI_ID_REDZHUANBEI]: () => Main.showGold && RedEquipPanel1.instance.show(),
  },
  controllers: [WuxianHaolController, wuxBTGMController, HemlaController, hints],
  topIcons: {
    '0.10': eventIcon(UI_ID_ONESHENJIANG),
    '0.11': eventIcon(UI_ID_WUXIANHAOL),
    '0.15': eventIcon(UI_ID_BTWUXIANGM),
    '1.7': { sign: () => signOfGear(0), way: () => RedEquipPanel.instance.show(), left: gearTime },
    '1.9': { sign: () => signOfGear(1), way: () => RedEquipPanel1.instance.show(), left: gearTime },
    '1.15': {
      // All four conditions must hold. They are read from left to right, so isEnvelopesOn() isn't
      // asked before the function of the envelopes is open.
      sign: () => signOf(Main.VERSION(Main.PF_ZEB) && Main.showGold && isOpen(Functions.envelopes) && isEnvelopesOn()),
      way: () => HemlaModule.instance.show(),
    },
    '1.16': { sign: signOfPacks, way: () => TimeLbaoModule.instance.show(0), left: packTime },
    '1.18': {
      // While the function is closed the gifts aren't looked at, and signOf(false) stands for an
      // icon that is off. firstLook below relies on the same meaning when it compares
      // signOfGifts() with -1.
      sign: () => (isOpen(Functions.gearGift) ? signOfGifts() : signOf(false)),
      way: () => HuodLibPanel.instance.show(),
    },
  },
  // The popup itself shows the purchase, so there is no message.
  halls: { [Halls.gearPacks]: { gain: 'unsaid' } },
  firstLook: [{ gates: [Functions.gearGift], ask: () => signOfGifts() !== -1 && askForHint() }],
  clockSet() {
    // A fight isn't interrupted. Nothing is marked in that case, so a later call on the same day
    // can still open the envelopes.
    if (isOpen(Functions.envelopes) && !SceneManager.instance.isFighting) offerEnvelopes();
  },
  /** One channel shows the envelopes as soon as their function opens. */
  mainShown(isQuiet) {
    // The fight isn't checked here, but offerEnvelopes still applies its own two conditions.
    if (isQuiet && Main.VERSION(Main.PF_ZEB) && FunVo.isFunPoint(Functions.envelopes)) offerEnvelopes();
  },
});
