/*
 * Registers the tiers and their shops with the game: windows, a popup, a controller, a hall and
 * icons at the top. Windows and the popup reach their classes through `views`, while the data
 * classes and `Bt8HdPanel` are imported directly because the icons use them for their signs and
 * taps.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { POP_ID_HD_BIMTQ, UI_ID_BTBAHDONG, UI_ID_BTGMSHOP, UI_ID_BTJIUHDONG } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { signOf } from '../../core/ui/places';
import { eventIcon } from '../../widgets/events/eventIcon';
import { Bt8HdData } from './Bt8HdData';
import { Bt8HdPanel } from './Bt8HdPanel';
import { BtVipController } from './BtVipCommands';
import { BtVipData } from './BtVipData';

/**
 * Nothing reads `views` while the feature is being set up. Only the factories below do, when they
 * are called, so keep direct uses of it out of the top level.
 */
const views = later(() => import('./views'));

/** Privileges that players buy tier by tier, and the shops that these open. */
export const tiers = feature({
  windows: {
    [UI_ID_BTBAHDONG]: { view: () => new views.Bt8HdModule() },
    [UI_ID_BTGMSHOP]: { view: () => new views.BtGMShopModule() },
    [UI_ID_BTJIUHDONG]: { view: () => new views.EventWindow(UI_ID_BTJIUHDONG) },
  },
  popups: { [POP_ID_HD_BIMTQ]: () => new views.BtVipPanel() },
  controllers: [BtVipController],
  halls: { [Halls.privileges]: { told: () => void BtVipData.instance.update++ } },
  topIcons: {
    '0.13': {
      sign: () => signOf(true, BtVipData.instance.getNoteAll()),
      way: () => PopUpManager.instance.showPopUp(POP_ID_HD_BIMTQ),
      gate: Functions.nobility,
    },
    '0.14': { sign: () => signOf(true), way: `1,${UI_ID_BTGMSHOP},1`, gate: Functions.nobleShop },
    '0.21': {
      sign: () => signOf(true, Bt8HdData.instance.getNote()),
      way: `1,${UI_ID_BTBAHDONG},0`,
      gate: Functions.pointsShop,
    },
    '1.22': {
      // This sign depends on `isOn`, where the icons above pass true, and the entry has no gate.
      sign: () => signOf(Bt8HdData.instance.isOn, Bt8HdData.instance.getNote2()),
      way: () => Bt8HdPanel.instance.show(),
    },
    '1.23': eventIcon(UI_ID_BTJIUHDONG, { gate: Functions.rechargeGifts }),
  },
});
