/*
 * Registers the country with the rest of the program by handing `feature` one object with its
 * scene, windows, controllers and callbacks. The callbacks hold no state: they read and write
 * `CountryData.instance`, with `CountryWarData`, `WarData` and the tables beside it, at the moment
 * they are called. Changes of resources come in through `resources`, which stores the amounts that
 * `held` gives out again. Where a resource handler returns something, it is the amount from before
 * the change.
 */
import { WarData } from '../battle/WarData';
import { Attempts } from '../config/attempts';
import { Conditions } from '../config/conditions';
import { Functions } from '../config/functions';
import { NewsKinds } from '../config/news';
import { Shops } from '../config/shops';
import { Wars } from '../config/wars';
import {
  CORE,
  SCENE_ID_COUNTRY,
  UI_ID_COUNTRY_DATING,
  UI_ID_COUNTRY_SHOP,
  UI_ID_COUNTRY_TRIAL,
} from '../core/constants';
import { feature, isOpen } from '../core/feature';
import type { ResourceChange } from '../core/hooks';
import { later } from '../core/later';
import { controller, MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { assign } from '../engine/assign';
import { VipPowerDefinition } from '../shop/vip/tables';
import { VipData } from '../shop/vip/VipData';
import { visit } from '../widgets/visit';
import { CountryController } from './CountryCommands';
import { CountryData } from './CountryData';
import { CountryEvent } from './CountryEvents';
import { CountryTuiSCommand } from './CountryTuiSCommand';
import { CountryEventDefinition } from './tables';
import { CountryWarData } from './war/CountryWarData';

/**
 * The dynamic import keeps the windows' code out of this module's own imports. The factories below
 * read `views` only when a view is asked for.
 */
const views = later(() => import('./views'));

/** Takes the new level and experience of a trade, which the server sends as `itemId` and `number`. */
const trade =
  (name: 'medicine' | 'fish' | 'wood') =>
  ({ itemId, number }: ResourceChange): undefined => {
    // The name is also the start of the field names: 'fish' writes `fishLv` and `fishExp`. A new
    // trade therefore needs both fields in `CountryData`.
    const data = CountryData.instance;
    data[`${name}Lv`] = itemId;
    data[`${name}Exp`] = number;
    // Goes up last, when level and experience both hold their new values.
    data.ziyunUpdate++;
  };

export const country = feature({
  scenes: { [SCENE_ID_COUNTRY]: { view: () => new views.CountryScene(), topBar: false, bottomBar: true } },
  windows: {
    [UI_ID_COUNTRY_DATING]: { view: () => new views.CountryDaTModule() },
    [UI_ID_COUNTRY_SHOP]: { view: () => new views.CountryShopModule() },
    [UI_ID_COUNTRY_TRIAL]: { view: () => new views.CountryTrialModule() },
  },
  controllers: [CountryController, controller(CORE, CountryTuiSCommand)],
  firstLook: [
    { gates: [Functions.country], ask: () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryEvent()) },
  ],
  buildings: {
    siege: {
      way: `0,${SCENE_ID_COUNTRY},0`,
      // The war is asked only if the country has no note of its own and the war is open to the
      // player.
      note: () => CountryData.instance.note || (isOpen(Functions.countryWar) && CountryWarData.instance.note),
      fights: () => isOpen(Functions.countryWar) && CountryWarData.instance.isFought,
    },
  },
  shopLists: { [Shops.country]: (goods) => goods.sort(CountryData.instance.sort) },
  wars: {
    [Wars.countryEvent]: {
      // `warMode` doubles as the argument of the request, as the event's `pos` here and as the
      // trial's `tid` below. It must be set before `begin` is called.
      begin: () => ({ request: RmList.WAR_COUNTRY_EVENT, body: { pos: WarData.instance.warMode, param: 0 } }),
      map: 4,
      wayBack: () => visit(`0,${SCENE_ID_COUNTRY},0`),
    },
    [Wars.countryTrial]: {
      begin: () => ({ request: RmList.WAR_COUNTRY_TRIAL_FIRE, body: { tid: WarData.instance.warMode } }),
      begun: () => VipData.instance.deleteOnece(Attempts.countryTrial),
      map: 1,
      // Once `checkTime` fails, no window is opened from here.
      wayBack() {
        if (CountryData.instance.checkTime()) visit(`1,${UI_ID_COUNTRY_TRIAL},0`);
      },
    },
  },
  news: {
    [NewsKinds.country]: {
      // The news carries only the id of the event, so it must be a key of the event table. A row
      // whose `pic` is 'a' gives '250_json.a'.
      pic: ({ id }) => `250_json.${CountryEventDefinition.instance.getVo(id).pic}`,
      text: 1006431 /* 国家传来新见闻 */,
      leads: [`0,${SCENE_ID_COUNTRY}`],
    },
  },
  reached: { [Conditions.countryLevel]: () => CountryData.instance.countrylv },
  attempts: {
    [Attempts.work]: {
      // Adds to the present amount, unlike `work` under `resources`, which replaces it. If one
      // purchase is worth 10, a count of 3 adds 30.
      bought(count) {
        CountryData.instance.work += VipPowerDefinition.instance.getPortion(Attempts.work) * count;
      },
    },
    [Attempts.countryTrial]: {
      gate: Functions.country,
      told: () => CountryData.instance.trailUpdate++,
      bought: () => CountryData.instance.trailUpdate++,
    },
  },
  // `devote` may be missing from the answer, and then the old amount stays. A 0 is taken over,
  // because `??` passes over null and undefined only.
  signedIn({ msid, resData }) {
    const country = CountryData.instance;
    country.msid = msid;
    country.devote = resData?.devote ?? country.devote;
  },
  linkRestored({ msid }) {
    CountryData.instance.msid = msid;
  },
  held: {
    // These are functions so that the amount is read afresh at each call. For the trades it is the
    // experience, not the level.
    contry_exp: () => CountryData.instance.exp,
    honour: () => CountryData.instance.totalHonour,
    devote: () => CountryData.instance.devote,
    work: () => CountryData.instance.work,
    medicine: () => CountryData.instance.medicineExp,
    fish: () => CountryData.instance.fishExp,
    wood: () => CountryData.instance.woodExp,
  },
  resources: {
    // `itemId` carries the level here, not an item. Nothing is returned, so the caller gets no
    // earlier amount.
    contry_exp({ itemId, number }) {
      assign(CountryData.instance, { countrylv: itemId, exp: number });
    },
    honour({ itemId, number }) {
      // Read before `assign` overwrites it. The old value returned is today's honour, the same
      // quantity as `number`, while the total arrives in `itemId`: going from 40 to 55 today
      // returns 40.
      const { honourToday } = CountryData.instance;
      assign(CountryData.instance, { honourToday: number, totalHonour: itemId });
      return honourToday;
    },
    devote({ number }) {
      const { devote } = CountryData.instance;
      CountryData.instance.devote = number;
      return devote;
    },
    work({ number }) {
      const { work } = CountryData.instance;
      CountryData.instance.work = number;
      return work;
    },
    medicine: trade('medicine'),
    fish: trade('fish'),
    wood: trade('wood'),
  },
});
