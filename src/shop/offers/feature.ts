/*
 * Registers the windows, the popup, the controllers and the top icons of these offers with the
 * core. The core calls the small functions in this table when it needs a view or the state of an
 * icon, so they read the data singletons afresh each time.
 */
import { Functions } from '../../config/functions';
import { UI_ID_FIRST_RECHARGE, UI_ID_GUAGUALE, UI_ID_ZHKOUCHZH } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { signOf } from '../../core/ui/places';
import { SECOND } from '../../engine/units';
import { FristRechargeData } from './FristRechargeData';
import { GuaGualeData } from './GuaGualeData';
import { FristRechargeController, GuaGualeController } from './OfferCommands';
import { ZhKChzhTip, ZhKLbPanel } from './starCoinNotes';
import { ZhkChzhData } from './ZhkChzhData';

/**
 * The views are loaded by a dynamic import. Use `views` only inside functions, as the factories
 * below do, and not while this module is being evaluated.
 */
const views = later(() => import('./views'));

/**
 * A function rather than a constant, so that loading this module doesn't create the singleton.
 */
const coins = () => ZhkChzhData.instance;

/** Offers outside the shops: the first recharge, star coins and scratch cards. */
export const offers = feature({
  windows: {
    [UI_ID_ZHKOUCHZH]: { view: () => new views.ZhkChzhModule(), bottomBar: false },
    [UI_ID_GUAGUALE]: { view: () => new views.GuagualeModule() },
  },
  popups: { [UI_ID_FIRST_RECHARGE]: () => new views.FristRechargePopPanel() },
  controllers: [FristRechargeController, GuaGualeController],
  topIcons: {
    '1.1': {
      sign: () => signOf(FristRechargeData.instance.getBolAll(), FristRechargeData.instance.getNoteAll()),
      way: () => PopUpManager.instance.showPopUp(UI_ID_FIRST_RECHARGE),
    },
    '0.16': { sign: () => signOf(true), way: `1,${UI_ID_ZHKOUCHZH},0`, gate: Functions.discountRecharge },
    '0.18': { sign: () => signOf(GuaGualeData.instance.getBol()), way: `1,${UI_ID_GUAGUALE},0` },
    '1.24': {
      // The icon stays after the pack has been claimed, as long as the pack exists. Its text then
      // counts down to `packTime`.
      sign: () => signOf(!!coins().pack && isOpen(Functions.discountPacks)),
      way: () => ZhKLbPanel.instance.show(),
      left: () => (coins().getNote() ? getLanguage(1006114 /* 可领取 */) : timeLeft(coins().packTime) / SECOND),
    },
    '1.25': {
      sign: () => signOf(isOpen(Functions.discountRecharge) && coins().getShopId() > 0),
      way: () => ZhKChzhTip.instance.show(),
    },
  },
});
