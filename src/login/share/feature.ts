/*
 * Connects the channel's offers with the rest of the game. Main screen icons open the tabs of one
 * window, whose code is imported separately, while the page's callbacks report to ShareData what
 * the player has done. The icons read their signs from that same ShareData.
 */
import { Functions } from '../../config/functions';
import { UI_ID_SHARE } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { type Sign, signOf, type TopIcon } from '../../core/ui/places';
import { ShareController } from './ShareCommands';
import { ShareData } from './ShareData';
import { ShareEvent } from './ShareEvents';

const views = later(() => import('./ShareModule'));

/** The main screen's icon for a tab of the window. */
const offer = (tab: number, gate: number, sign: (data: ShareData) => Sign): TopIcon => ({
  // ShareData is looked up at each call, so the sign follows its present state and nothing is
  // created when this module loads.
  sign: () => sign(ShareData.instance),
  way: `1,${UI_ID_SHARE},${tab}`,
  gate,
});

/**
 * Icon keys and tabs don't run in the same order: '0.6' opens tab 2 and '0.8' opens tab 1.
 */
export const share = feature({
  windows: { [UI_ID_SHARE]: { view: () => new views.ShareModule() } },
  controllers: [ShareController],
  firstLook: [{ gates: [Functions.sharing], ask: () => MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareEvent()) }],
  topIcons: {
    '0.5': offer(0, Functions.sharing, ({ hasShareFun, canNote1 }) => signOf(hasShareFun, canNote1)),
    '0.6': offer(2, Functions.smallClient, ({ hasMicroFun, canNote3 }) => signOf(hasMicroFun, canNote3)),
    '0.8': offer(1, Functions.following, ({ hasFocusFun }) => signOf(hasFocusFun, true)),
    '0.9': offer(3, Functions.realName, ({ hasRealNameFun }) => signOf(hasRealNameFun, true)),
  },
  callbacks: {
    shareSuccess: () => ShareData.instance.hearShared(),
    focusSuccess: () => ShareData.instance.focusSuccess(),
    realNameSuccess: () => ShareData.instance.realNameSuccess(),
    microSuccess: () => ShareData.instance.microSuccess(),
    // The state may come as text, so '1' becomes 1 before it is stored.
    isvrFocus: (state) => ShareData.instance.setFocus(Number(state)),
  },
});
