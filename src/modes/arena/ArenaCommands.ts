/*
 * Sends the requests of the arena and the ladder and stores the answers in `ArenaData`. Fields are
 * written first and a counter is raised last, because views react to the counter and then read the
 * fields. New opponents also go through `meet`, so that their profiles are known to
 * `SingleRoleData`. The news of a better rank has no request here; it is only stored after a
 * delay.
 */
import { UI_ID_ARENA } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { ArenaData } from './ArenaData';
import { ArenaEvent, ArenaQuickEvent, ArenaStepEvent, ArenaStepRefreshEvent, ArenaUpChangeEvent } from './ArenaEvents';

/** Milliseconds until the player hears of a better rank. */
const NEWS_DELAY = 2000;
/** Number of leaders that the ladder shows. */
const SHOWN_LEADERS = 3;
const OTHERS_CAME = 1002330 /* 新的对手来了 */;

function meet(opponents: { pid: number }[]): void {
  const players = SingleRoleData.instance;
  players.getsinglexx(players.addPid(opponents));
}

const ArenaCommand = command(ArenaEvent, RmList.ARENA_INFO, {
  body: () => undefined,
  reply(reply) {
    if (!reply) return;
    const { firstName, curRank, gladiators = [] } = reply;
    const arena = ArenaData.instance;
    assign(arena, { firstName, curRank, gladiators });
    // The leading 0 covers an empty list, for which `Math.max` would give -Infinity. Ranks 12, 9
    // and 15 give 15.
    arena.anNiu = Math.max(0, ...gladiators.map(({ rank }) => rank));
    meet(gladiators);
    arena.update++;
  },
});

const ArenaQuickCommand = command(ArenaQuickEvent, RmList.ARENA_SWEEP, {
  body: ({ rank }) => ({ rank }),
  reply(_, { rank }) {
    // Must be set before the counter rises, since the arena's panel looks up the reward by this
    // rank. It comes from the request, not from the answer.
    ArenaData.instance.challegeRank = rank;
    ArenaData.instance.quickChange++;
  },
});

const ArenaStepCommand = command(ArenaStepEvent, RmList.ARENA_STEP_INFO, {
  body: () => undefined,
  reply(reply) {
    if (!reply) return;
    const { winStreakCnt: winTimes, ranks = [], challenges = [], ...state } = reply;
    const arena = ArenaData.instance;
    // Compared before `assign` overwrites the old step. A step of 0 means that none was known yet,
    // so going from 0 to 5 is no rise, but from 5 to 6 is.
    const hasRisen = arena.gradingId > 0 && state.gradingId > arena.gradingId;
    assign(arena, state, { winTimes, challenges, ranks: ranks.filter(({ rank }) => rank <= SHOWN_LEADERS) });
    if (hasRisen) arena.risen++;
    meet(challenges);
    arena.stepUpdate++;
  },
});

const ArenaStepRefreshCommand = command(ArenaStepRefreshEvent, RmList.ARENA_STEP_REFRESH, {
  body: () => undefined,
  reply(challenges) {
    // Without a list the present opponents stay, and no message appears.
    if (!Array.isArray(challenges)) return;
    assign(ArenaData.instance, { challenges });
    meet(challenges);
    ErrorCode.addLanguage(getLanguage(OTHERS_CAME));
    ArenaData.instance.stepUpdate++;
  },
});

const ArenaUpChangeCommand = command(ArenaUpChangeEvent, ({ data }) => {
  if (!data) return;
  clock.after(NEWS_DELAY, () => {
    ArenaData.instance.bestRank = data;
  });
});

export const ArenaController = controller(
  UI_ID_ARENA,
  ArenaCommand,
  ArenaQuickCommand,
  ArenaStepCommand,
  ArenaStepRefreshCommand,
  ArenaUpChangeCommand,
);
