/*
 * Registers the games of chance and the recruiting event with the client: their windows, the icons
 * that lead there, their tabs, and the commands that answer their events. `wheelTabs` builds the
 * same three tabs for the pet wheel and the weapon wheel, and the recruiting event borrows only
 * the ranking tab from that set. Tabs are keyed by window and position, so the two spreads can't
 * overwrite each other as long as the window ids differ. Lucky boxes and golden eggs are added as
 * single tabs of window 234.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { UI_ID_HUODONG, UI_ID_RECRUITREWARD, UI_ID_ZHUANPANSHENQI, UI_ID_ZHUANPANSHENSHOU } from '../../core/constants';
import { feature } from '../../core/feature';
import type { TabEntry } from '../../core/hooks';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { eventIcon } from '../../widgets/events/eventIcon';
import { named } from '../hub/OfferedData';
import { HuoDong5Event } from './ChanceEvents';
import { HuoDongDavCommand, HuoDongPHCommand, HuoDongRwCommand } from './DavCommands';
import { HuoDong5Command, HuoDong5FiveCommand, HuoDong5OneCommand } from './EggCommands';
import { isEggDue } from './HuoDong5';
import { isRecruitDue } from './HuoDong11';
import { HuoDongData } from './HuoDongData';
import { isSpinDue } from './LuckyRing';
import { Huodong2DrawCommand, RBen8DrawCommand } from './RingCommands';

/**
 * Each use of `views` sits inside a function, so none of the panel classes is needed while the
 * feature is being declared.
 */
const views = later(() => import('./views'));

/**
 * One panel class serves the rankings of both wheels and of recruiting. Its constructor gets no
 * argument, so the entry's `kind` and `gate` are all that differ between them.
 */
const ranking = (kind: number, gate: number): TabEntry => ({
  panel: () => new views.HuoDongPHPanle(),
  kind,
  gate,
  icon: 'medals_json.ranking',
  ...named(1008005 /* 活动排行 */),
});
/** The tabs of a great wheel: the wheel, its ranking, and its shop. */
const wheelTabs = (
  window: string,
  kind: number,
  gate: number,
  shop: number,
  stall: string,
  name: number,
): Record<string, TabEntry> => ({
  [`${window}.0`]: {
    panel: () => new views.HuoDong9(),
    kind,
    gate,
    icon: 'medals_json.wheel',
    ...named(name),
  },
  [`${window}.1`]: ranking(kind, gate),
  [`${window}.2`]: {
    // `stall` has two uses: the panel gets it, and it picks the icon, so 'petShop' gives
    // 'medals_json.petShop'. The entry keeps the wheel's own `kind` and `gate`, and the shop's
    // number goes only to the panel.
    panel: () => new views.HuoDongShopPanel(shop, stall),
    kind,
    gate,
    icon: `medals_json.${stall}`,
    ...named(1008004 /* 兑换 */),
  },
});

/**
 * Events for these commands are dispatched under UI_ID_HUODONG, as `firstLook` does below, and not
 * under the id of the window that shows the game.
 */
const HuoDongController = controller(
  UI_ID_HUODONG,
  HuoDong5Command,
  HuoDong5OneCommand,
  HuoDong5FiveCommand,
  Huodong2DrawCommand,
  RBen8DrawCommand,
  HuoDongDavCommand,
  HuoDongPHCommand,
  HuoDongRwCommand,
);

/** Games of chance, and gifts for recruiting, which have the same kind of ranking as the great wheels. */
export const chance = feature({
  windows: {
    [UI_ID_ZHUANPANSHENQI]: { view: () => new views.EventWindow(UI_ID_ZHUANPANSHENQI, { keeps: true }) },
    [UI_ID_ZHUANPANSHENSHOU]: { view: () => new views.EventWindow(UI_ID_ZHUANPANSHENSHOU, { keeps: true }) },
    [UI_ID_RECRUITREWARD]: { view: () => new views.EventWindow(UI_ID_RECRUITREWARD, { keeps: true }) },
  },
  controllers: [HuoDongController],
  topIcons: {
    '1.26': eventIcon(UI_ID_RECRUITREWARD, { gate: Functions.recruitingGifts }),
    '1.27': eventIcon(UI_ID_ZHUANPANSHENQI, { gate: Functions.weaponWheel }),
    '1.28': eventIcon(UI_ID_ZHUANPANSHENSHOU, { gate: Functions.petWheel }),
  },
  tabs: {
    ...wheelTabs(
      UI_ID_ZHUANPANSHENSHOU,
      Halls.petWheel,
      Functions.petWheel,
      Halls.petShop,
      'petShop',
      1008001 /* 灵宠转盘 */,
    ),
    ...wheelTabs(
      UI_ID_ZHUANPANSHENQI,
      Halls.weaponWheel,
      Functions.weaponWheel,
      Halls.weaponShop,
      'armsShop',
      1008002 /* 神兵转盘 */,
    ),
    '276.0': {
      panel: () => new views.HuoDong11(),
      kind: Halls.recruiting,
      gate: Functions.recruitingGifts,
      icon: 'medals_json.recruits',
      ...named(1008003 /* 招募有礼 */),
      note: isRecruitDue,
    },
    '276.1': ranking(Halls.recruiting, Functions.recruitingGifts),
    '234.3': {
      ...named(1004804 /* 幸运宝箱 */),
      // Names its event with `hall`, where the wheels use `kind`. The same hall has an entry under
      // `halls` that turns on its milestones.
      panel: () => new views.Huodong2(),
      hall: Halls.luckyBoxes,
      gate: Functions.luckyBoxes,
      paid: true,
      icon: 'medals_json.wheel',
      note: isSpinDue,
    },
    '234.4': {
      panel: () => new views.HuoDong5(),
      gate: Functions.goldenEggs,
      icon: 'medals_json.eggs',
      note: isEggDue,
      ...named(1004805 /* 砸金蛋 */),
    },
  },
  halls: { [Halls.luckyBoxes]: { milestones: true } },
  firstLook: [
    { gates: [Functions.luckyBoxes], ask: () => MvcEventDispatcher.dispatch(UI_ID_HUODONG, new HuoDong5Event({})) },
  ],
  logs: { [Functions.goldenEggs]: { told: (events) => HuoDongData.instance.setLog(events) } },
  newDay: () => HuoDongData.instance.getJiCHushuJu(),
});
