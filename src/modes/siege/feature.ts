/*
 * Describes the siege to the rest of the game in one feature object: its window, controllers, red
 * dot on a building, attempts, fights and log texts. Most entries are callbacks that read
 * SeigeData when they are called, so they reflect its state at that time. Towns are requested at
 * the first look if none are known, and again after a lost connection if some are.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { Wars } from '../../config/wars';
import { CORE, UI_ID_SEIGE } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { escapeMarkup } from '../../engine/markup';
import { SECOND } from '../../engine/units';
import { VipData } from '../../shop/vip/VipData';
import { Rights } from './rules';
import { SeigeAuthChangeCommand } from './SeigeAuthOpenPanel';
import { SeigeController } from './SeigeCommands';
import { SeigeData } from './SeigeData';
import { SeigeInfoEvent } from './SeigeEvents';
import { SeigeAreaDefinition } from './tables';

/**
 * The window's code comes through a dynamic import, so views is read inside the view callback and
 * not while this module loads.
 */
const views = later(() => import('./SeigeModule'));

/**
 * An entry in authList doesn't prove that the right is open, so hasAuth decides. The time is in
 * seconds, hence the factor.
 */
function blessingText(): string {
  const siege = SeigeData.instance;
  const { effect = 0, time = 0 } = siege.authList[Rights.idleTime] ?? {};
  return siege.hasAuth(Rights.idleTime)
    ? `${getLanguage(1002669 /* 挂机收益提高{0… */, effect)}\n(${TimeUtil.format(time * SECOND, true)})`
    : '';
}

const way = `1,${UI_ID_SEIGE},0`;

const ask = (): void => MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeInfoEvent());

/**
 * The number itself has no meaning here. Raising it wakes those who watch countUpdate, such as
 * SeigePanel.draw and SeigeModule.showNotes.
 */
const countAttacks = () => SeigeData.instance.countUpdate++;

/** The siege, in which players take towns from each other. */
export const siege = feature({
  windows: { [UI_ID_SEIGE]: { view: () => new views.SeigeModule(), gate: Functions.siege, forgetsPlayers: true } },
  controllers: [SeigeController, controller(CORE, SeigeAuthChangeCommand)],
  buildings: { quartet: { way, note: () => SeigeData.instance.canNote || SeigeData.instance.canShop } },
  // A new day doesn't change the towns.
  firstLook: [{ gates: [Functions.siege], ask: () => SeigeData.instance.citys.length || ask() }],
  attempts: { [Attempts.siege]: { gate: Functions.siege, told: countAttacks, bought: countAttacks } },
  // The towns may have changed while the connection was lost.
  linkRestored: () => SeigeData.instance.citys.length && ask(),
  wars: {
    [Wars.siege]: {
      // For this kind of fight, warMode carries the id of the attacked town.
      begin: () => ({ request: RmList.SEIGE_FIGHT, body: { cityId: WarData.instance.warMode } }),
      begun() {
        VipData.instance.deleteOnece(Attempts.siege);
        countAttacks();
      },
      isPvp: true,
      foe: () => getLanguage(1002607 /* 守军 */),
      map: 1,
      // Here late is the name of the player who was faster. It is escaped so that characters in a
      // name aren't read as markup.
      note: (_, { late }) => (late ? getLanguage(1002679 /* {0}抢先入城，… */, escapeMarkup(String(late))) : ''),
      // The attempt was taken off when the fight began. A late player gets it back, so the count
      // is requested again.
      ended: (_, { late }) => late && VipData.instance.reqNum([Attempts.siege]),
      wayBack: [UI_ID_SEIGE, 0],
    },
  },
  buttons: { addPic: { way: '', isShown: () => SeigeData.instance.hasAuth(Rights.idleTime), says: blessingText } },
  logValues: {
    [LogKinds.town]: (value) => SeigeData.instance.getCity(value)?.city_name ?? '',
    [LogKinds.land]: (value) => SeigeAreaDefinition.instance.getVo(value).area_name,
  },
});
