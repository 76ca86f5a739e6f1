/*
 * Registers the contest with the rest of the game: its window, commands, building, top icon,
 * purchase of challenges and three kinds of war. Most entries are functions that read
 * CrossServiceData when called, so they follow its current state. A war entry says what to request
 * at the start, how to treat the answer and which tab to return to.
 */
import { exitWar } from '../../battle/exit';
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Wars, WarType } from '../../config/wars';
import { CORE, UI_ID_CROSSSERVICE } from '../../core/constants';
import { feature, isOpen } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { signOf } from '../../core/ui/places';
import { escapeMarkup } from '../../engine/markup';
import { visit } from '../../widgets/visit';
import { CrossServiceController, CrossStateChangeCommand } from './ContestCommands';
import { CrossServiceEvent } from './ContestEvents';
import { CrossServiceData, type SeatsReply } from './CrossServiceData';
import { isFinalDay, watchFinal } from './finalClock';
import { SeatPhases } from './rules';
import { CrossAllCommand } from './SeatCommands';

/**
 * The window is loaded by a dynamic import, so its panels aren't part of what this module loads at
 * the start.
 */
const views = later(() => import('./CrossServiceModule'));

/**
 * Must equal the numbers of the same tabs in CrossServiceModule, as they travel inside the visit
 * strings and wayBack.
 */
const [FINAL_TAB, SEATS_TAB] = [1, 2];

const state = () => CrossServiceData.instance;

/** The contest of all game servers. Players buy further challenges in its own window. */
export const contest = feature({
  windows: { [UI_ID_CROSSSERVICE]: { view: () => new views.CrossServiceModule() } },
  controllers: [CrossServiceController, controller(CORE, CrossStateChangeCommand, CrossAllCommand)],
  buildings: {
    crossServer: {
      way: () => visit(`1,${UI_ID_CROSSSERVICE},${isFinalDay() ? FINAL_TAB : 0}`),
      note: () => state().canNote,
      // Either contest is enough: an open preliminary or final, or the open battle for seats, each
      // only if its own feature is open.
      fights: () =>
        (isOpen(Functions.contest) && state().openState > 0) ||
        (isOpen(Functions.seats) && state().allType === SeatPhases.open),
    },
  },
  topIcons: {
    '2.5': {
      // The icon needs an end time, the announced phase and status 1 together, so it goes away
      // once the battle opens.
      sign: () => signOf(state().endTime > 0 && state().allType === SeatPhases.announced && state().status === 1),
      way: `1,${UI_ID_CROSSSERVICE},${SEATS_TAB}`,
      gate: Functions.seats,
      left: () => state().endTime,
    },
  },
  firstLook: [
    {
      gates: [Functions.contest],
      ask: () => MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossServiceEvent()),
    },
  ],
  mainBuilt: watchFinal,
  attempts: {
    [Attempts.contest]: {
      request: RmList.CROSS_SELECT_BUY,
      told: () => state().buyupdate++,
      // The number left is stored before the counter rises, so that a watcher of buyupdate reads
      // the new value.
      bought(_, left) {
        state().challengeNum = Number(left);
        state().buyupdate++;
      },
    },
  },
  wars: {
    [Wars.preliminary]: {
      begin: () => ({ request: RmList.CROSS_FIGHT }),
      isPvp: true,
      map: 5,
      foe: () => state().energyInfo.name,
      wayBack: [UI_ID_CROSSSERVICE, 0],
    },
    [WarType.TYPEd1]: { isPvp: true, isView: true, wayBack: [UI_ID_CROSSSERVICE, FINAL_TAB] },
    [Wars.seat]: {
      // Here warMode carries the lo of the seat, so it must be set before the war begins.
      begin: () => ({ request: RmList.CROSS_ALL_ZHANDONG, body: { lo: WarData.instance.warMode } }),
      // The player gets the seat without a fight, as its owner has just left.
      begun(seats) {
        // An answer without seats means a real fight, which goes on. Otherwise the war is switched
        // off and left first, and then the seats are stored.
        if (!seats) return;
        WarData.instance.isOn = false;
        exitWar();
        state().setSeats(seats as SeatsReply);
      },
      // The name is escaped because the text is read as markup, in which special characters of a
      // name would take effect. Without a late name the note is empty.
      note: (_, { late }) => (late ? getLanguage(1007433 /* {0}抢先坐上了… */, escapeMarkup(String(late))) : ''),
      wayBack: [UI_ID_CROSSSERVICE, SEATS_TAB],
    },
  },
});
