/*
 * Hooks the bosses into the rest of the program: their window, fights, signs, requests and news.
 * The three fights come from one helper and differ only in request, tab and a few overrides. The
 * state lies in `BossData`, whose counters the hooks raise. Once the main screen is built, a
 * change of `iconUpdate` runs `tellOfWorldBoss`, and one of `peopleupdate` runs `awaitBosses`.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { NewsKinds } from '../../config/news';
import { Wars } from '../../config/wars';
import { UI_ID_BOSS } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { type RequestModel, RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { signOf } from '../../core/ui/places';
import type { War } from '../../core/war';
import { assign } from '../../engine/assign';
import { BossController, BossRankController } from './BossCommands';
import { BossData, peopleBoss, WORLD_BOSS } from './BossData';
import { BossInfoEvent, BossPeopleInfoEvent, BossWordInfoEvent } from './BossEvents';
import { awaitBosses, tellOfWorldBoss } from './notices';

const views = later(() => import('./views'));

const ask = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_BOSS, question);

/** A fight against a boss, on the bosses' battlefield. It leads back to the tab where it began. */
const fight = (request: RequestModel, tab: number, more: War = {}): War => ({
  // The id is read when the fight begins, not when this table is built, so `warMode` must hold the
  // boss by then.
  begin: () => ({ request, body: { bossId: WarData.instance.warMode } }),
  map: 0,
  advises: true,
  wayBack: [UI_ID_BOSS, tab],
  ...more,
});
const overlay = () => new views.BossharmrankPanle();

/** Bosses: the player's own ones, those in the open, and the world boss. */
export const bosses = feature({
  windows: { [UI_ID_BOSS]: { view: () => new views.BossModule() } },
  controllers: [BossController, BossRankController],
  wars: {
    [Wars.soloBoss]: fight(RmList.WAR_SINGLESTARTBOSS, 0),
    [Wars.openBoss]: fight(RmList.WAR_PEOPLEMOPBOSS, 1, { overlay }),
    [Wars.worldBoss]: fight(RmList.WAR_WORLDBOSS, 2, {
      overlay,
      // `fight` spreads these extras last, so this `begin` replaces the common one, and the
      // request goes out without a boss id.
      begin: () => ({ request: RmList.WAR_WORLDBOSS, body: {} }),
    }),
  },
  buildings: {
    boss: {
      way: `1,${UI_ID_BOSS},0`,
      note: () => isOpen(Functions.openBosses) && BossData.instance.setNote(),
    },
  },
  topIcons: {
    '2.11': {
      sign: () => signOf(BossData.instance.setNote1()),
      way: `1,${UI_ID_BOSS},2`,
      gate: Functions.worldBoss,
      left: () => BossData.instance.bosstime,
    },
  },
  firstLook: [
    { gates: [Functions.soloBosses], ask: () => ask(new BossInfoEvent()) },
    { gates: [Functions.openBosses], ask: () => ask(new BossPeopleInfoEvent({ refresh: true })) },
  ],
  icons: {
    [WORLD_BOSS]() {
      if (isOpen(Functions.worldBoss)) ask(new BossWordInfoEvent({ refresh: true }));
    },
  },
  attempts: {
    [Attempts.worldBoss]: {
      told() {
        BossData.instance.worldupdate++;
        // This counter is bound to `tellOfWorldBoss` in `mainBuilt`, so raising it may show the
        // news.
        HongDianData.instance.iconUpdate++;
      },
      bought() {
        BossData.instance.worldChangeupdate++;
      },
    },
  },
  signedIn() {
    // Only an unset value becomes true. A false left by `came` stays, and the player is not told
    // again.
    BossData.instance.bossBol ??= true;
  },
  mainBuilt() {
    BindUtil.bindSetter(tellOfWorldBoss, HongDianData.instance, 'iconUpdate', undefined, true);
    BindUtil.bindSetter(awaitBosses, BossData.instance, 'peopleupdate');
    // Starts the wait for bosses that are already in the list. Calling it again is harmless,
    // because it cancels its former timer first.
    awaitBosses();
  },
  signOut() {
    assign(BossData.instance, {
      bosslist: [],
      bossList1: [],
      bossList: [],
      count: 0,
      worldBoss: undefined,
      harnvo: undefined,
    });
    // Must follow the emptying of the lists: with no awaited boss, this cancels the running timer
    // and sets no new one.
    awaitBosses();
  },
  logValues: { [LogKinds.boss]: (value) => peopleBoss(value).name },
  news: {
    [NewsKinds.worldBoss]: {
      pic: 'tipBtn_json.topBtn_d_8',
      text: 1001830 /* 世界首领现身了 */,
      leads: [`1,${UI_ID_BOSS},2`],
      // Keeps `tellOfWorldBoss` quiet until `setNote1` has been false once, which sets the flag
      // again.
      came() {
        BossData.instance.bossBol = false;
      },
    },
    [NewsKinds.openBoss]: {
      pic: ({ id }) => `${peopleBoss(id).pic}_png`,
      text: 1001839 /* {0}复活了 */,
      value: ({ id }) => peopleBoss(id).name,
      leads: [`1,${UI_ID_BOSS},1`],
    },
  },
});
