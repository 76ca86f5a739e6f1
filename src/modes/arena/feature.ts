/*
 * Registers the arena and its ladder with the game: their window, building, attempts, log values
 * and two kinds of war. A war entry builds its request from `WarData` and, once the fight is over,
 * turns the result into text with `outcomeOf`; the second line comes from `newRank` after an arena
 * victory and from `pointsOf` on the ladder. The helpers keep no state and read `WarData` and
 * `ArenaData` when they are called, so both must still describe that fight.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { LogKinds } from '../../config/logKinds';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { UI_ID_ARENA } from '../../core/constants';
import { feature } from '../../core/feature';
import type { AttemptDeeds } from '../../core/hooks';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { escapeMarkup } from '../../engine/markup';
import { CopyData } from '../expedition/CopyData';
import { ArenaController } from './ArenaCommands';
import { ArenaData } from './ArenaData';
import { ArenaStepUpPanel } from './ArenaStepUpPanel';
import { ArenaUpPanel } from './ArenaUpPanel';
import { LONGEST_STREAK } from './rules';
import { ArenaStepDefinition } from './tables';

const views = later(() => import('./ArenaModule'));

/**
 * An unknown id yields the name of the first step in the list, because `getVo` falls back to it.
 * The empty string is left for a table without rows.
 */
const stepName = (value: string): string => ArenaStepDefinition.instance.getVo(value)?.name ?? '';

const lit = (value: number): string => `<font color="#ffb80e">${value}</font>`;
/** Names the opponent of the last fight and says who has won. `change` is a second line about the consequences. */
function outcomeOf(won: boolean, change?: string): string {
  // The name goes into markup, so it has to be escaped first. Otherwise a `<` in it would be read
  // as the start of a tag.
  const name = `<font color="#64e000">${escapeMarkup(WarData.instance.defInfo.name)}</font>`;
  const against = getLanguage(won ? 1002332 /* 战胜{0} */ : 1002331 /* 惜败于{0} */, name);
  return change ? `${against}\n${change}` : against;
}

/**
 * Says how far a victory raises the player's rank. `warMode` is the opponent's rank before the fight, and `curRank` the
 * player's. 0 means that the player had no rank yet.
 */
function newRank(): string {
  const { warMode } = WarData.instance;
  const { curRank } = ArenaData.instance;
  if (!curRank) return getLanguage(1018370 /* 首次上榜：第{0… */, lit(warMode));
  // Smaller numbers are better ranks. With `curRank` 12 and `warMode` 9 the gain is 3, and the
  // text names rank 9 and 3 places. With 9 against 12 the gain is -3, so the text about a lower
  // opponent is chosen.
  const gain = curRank - warMode;
  return getLanguage(gain < 0 ? 1002334 /* 对手是第{0}名… */ : 1002333 /* 名次升到{0}，… */, lit(warMode), lit(gain));
}

/**
 * The bonus grows with the streak up to `LONGEST_STREAK`: at 3 victories it counts three times, at
 * 7 only five times. A defeat brings its own fixed amount.
 */
const pointsOf = (won: boolean): number =>
  won
    ? tuned(Tuning.ladderWin) + tuned(Tuning.ladderStreak) * Math.min(ArenaData.instance.winTimes, LONGEST_STREAK)
    : tuned(Tuning.ladderLoss);

const counted = () => {
  ArenaData.instance.countUpdate++;
};
const tries: AttemptDeeds = { told: counted, bought: counted };

/** The arena and its ladder. */
export const arena = feature({
  windows: { [UI_ID_ARENA]: { view: () => new views.ArenaModule(), gate: Functions.arena, forgetsPlayers: true } },
  controllers: [ArenaController],
  buildings: {
    arena: {
      way: `1,${UI_ID_ARENA},0`,
      note: () =>
        HongDianData.instance.getState(RedDots.arenaNews) ||
        ArenaData.instance.canNote ||
        CopyData.instance.canNoteGlory,
    },
  },
  attempts: {
    [Attempts.arena]: { ...tries, gate: Functions.arena },
    [Attempts.ladder]: { ...tries, gate: Functions.ladder },
  },
  mainBuilt() {
    const arena = ArenaData.instance;
    BindUtil.bindSetter((news) => news && ArenaUpPanel.instance.show(news), arena, 'bestRank');
    // The panel gets `gradingId` and `star` as they are when this callback runs, so both have to
    // be set before `risen` triggers it.
    BindUtil.bindSetter(() => ArenaStepUpPanel.instance.show(arena.gradingId, arena.star), arena, 'risen');
  },
  logValues: { [LogKinds.rung]: stepName, [LogKinds.nextRung]: stepName },
  wars: {
    [Wars.arena]: {
      begin: () => {
        const { warMode: rank, warPid: pid } = WarData.instance;
        return { request: RmList.ARENA_CHALLEGE, body: { rank, pid } };
      },
      isPvp: true,
      map: 5,
      advises: true,
      // `newRank` runs only after a victory. A defeat passes undefined, and the message stays a
      // single line.
      note: (won) => outcomeOf(won, won ? newRank() : undefined),
      wayBack: [UI_ID_ARENA, 0],
    },
    [Wars.ladder]: {
      begin: () => ({ request: RmList.ARENA_STEP_CHALLEGE, body: { pid: WarData.instance.warPid } }),
      isPvp: true,
      map: 5,
      note: (won) => outcomeOf(won, getLanguage(1002335 /* 积分+{0} */, lit(pointsOf(won)))),
      wayBack: [UI_ID_ARENA, 1],
    },
  },
});
