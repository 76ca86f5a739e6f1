/*
 * Carries the contest's events to the server and the answers into the one CrossServiceData that
 * the panels read. For a request, `body` turns the event's data into the message, and `reply` gets
 * the answer together with that same data. A reply that changes the contest writes its fields
 * first and then raises a counter, because a view that hears the counter reads those fields.
 * Watching a fight takes another path: it fills WarData and opens the war scene.
 */
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { WarData } from '../../battle/WarData';
import { Chests } from '../../config/chests';
import { WarType } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_CROSSSERVICE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import {
  CrossDrawBoxEvent,
  CrossFinalEvent,
  CrossGuessEvent,
  CrossMatchEvent,
  CrossRankEvent,
  CrossServiceEvent,
  CrossStateChangeEvent,
  CrossWatchEvent,
  CrossWatchWarEvent,
} from './ContestEvents';
import { type BracketReply, type CrossRankVo, CrossServiceData } from './CrossServiceData';
import {
  CrossAllChaCommand,
  CrossAllPHCommand,
  CrossAllPHRwCommand,
  CrossAllRzhCommand,
  CrossAllZhDCommand,
} from './SeatCommands';

const BET_TAKEN = 100162 /* 竞猜成功 */;

/** The body of requests that carry nothing. */
const none = () => undefined;
const state = () => CrossServiceData.instance;

interface ContestReply {
  zone: number;
  zoneRange?: string;
  score: number;
  rank: number;
  challengeNum: number;
  useChallengeNum: number;
  reward?: number[];
  isPrimary: number;
}

const CrossServiceCommand = command(CrossServiceEvent, RmList.CROSS_INFO, {
  body: none,
  reply(reply: ContestReply | undefined) {
    if (!reply) return;
    const contest = state();
    // With these defaults, an answer that leaves the two out empties them instead of keeping the
    // range and the opened boxes of an earlier answer.
    const { zoneRange = '', reward = [], ...others } = reply;
    assign(contest, others, { zoneRange, reward });
    const { nickName, pictureId } = RoleData.instance;
    // `contest.rank` keeps the server's number, while the player's own row has -1 for no rank: 0
    // becomes -1, and 7 stays 7.
    const rank = reply.rank > 0 ? reply.rank : -1;
    const { sid } = Main.loginVars;
    const { score } = reply;
    const ownRow = { rank, name: nickName, playerName: nickName, sid: Number(sid), pictureId, score };
    assign(contest.myRank, ownRow);
    contest.canNote = !!reply.isPrimary && reply.challengeNum > 0;
    contest.update++;
  },
});

const CrossRankCommand = command(CrossRankEvent, RmList.CROSS_SELECT_RANK, {
  body: none,
  reply(ranking) {
    if (!Array.isArray(ranking)) return;
    const contest = state();
    contest.rankList = ranking;
    // A pid may be a number or a string, so both sides are compared as text: 12 matches '12'.
    const ownRow = ranking.find(({ pid }) => String(pid) === String(RoleData.instance.pid));
    assign(contest.myRank, ownRow);
    contest.rankUpdate++;
  },
});

const CrossMatchCommand = command(CrossMatchEvent, RmList.CROSS_MATCH, {
  body: none,
  reply(rival: Partial<CrossRankVo> | undefined) {
    if (!rival) return;
    assign(state().energyInfo, rival);
    // Goes up even if the same opponent is drawn again, since this is what starts the faces in
    // CrossSelectPanel.
    state().matchChange++;
  },
});

const CrossDrawBoxCommand = command(CrossDrawBoxEvent, RmList.CROSS_SELECT_DRAW, {
  body: ({ idx: rewardId }) => ({ rewardId }),
  reply(_, { idx }) {
    const contest = state();
    // The box comes from the request, not from the answer. The check keeps a level from being
    // listed twice.
    if (!contest.reward.includes(idx)) contest.reward.push(idx);
    tellFeatures('showRewards', TaskBoxDefinition.instance.getVo(idx, Chests.challenges).reward);
    contest.drawUpdate++;
  },
});

const CrossFinalCommand = command(CrossFinalEvent, RmList.CROSS_FINAL_INFO, {
  body: none,
  reply(reply: BracketReply | undefined) {
    if (!reply) return;
    state().setFinal(reply);
    state().finalUpdate++;
  },
});

const CrossWatchCommand = command(CrossWatchEvent, RmList.CROSS_FIGHT_INFO, {
  body: ({ atk: atkPid, def: defPid }) => ({ atkPid, defPid }),
  reply(bets, { atk, def, round }) {
    if (!bets) return;
    const { result = {}, guessNum = 0, guessPid = 0, winPid = 0 } = bets;
    // The round isn't sent to the server. It is kept from the event as `guessRound`, which
    // `isCurrent` compares with the round of the final. The defaults above clear what an earlier
    // fight left, such as its winner.
    assign(state(), { atkPid: atk, defPid: def, guessRound: round, result, guessNum, guessPid, winPid });
    state().guessUpdate++;
  },
});

const CrossGuessCommand = command(CrossGuessEvent, RmList.CROSS_FINAL_QUIZ, {
  body: ({ atk: atkPid, def: defPid, guessPid, guessNum }) => ({ atkPid, defPid, guessPid, guessNum }),
  reply(_, { guessPid, guessNum }) {
    const contest = state();
    // The bet is added here without asking for the fight again: 200 tickets on a side and a bet of
    // 50 make 250, and a side without tickets starts from 0.
    contest.result[guessPid] = (contest.result[guessPid] ?? 0) + guessNum;
    contest.guessPid = guessPid;
    contest.guessNum += guessNum;
    contest.guessUpdate++;
    ErrorCode.addCode(BET_TAKEN);
  },
});

const CrossWatchWarCommand = command(CrossWatchWarEvent, RmList.CROSS_FIGHT_REPORT, {
  body: ({ atk: atkPid, def: defPid }) => ({ atkPid, defPid }),
  reply(viewData) {
    if (!viewData) return;
    assign(WarData.instance, { viewData, warType: WarType.TYPEd1 });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  },
});

export const CrossStateChangeCommand = command(CrossStateChangeEvent, ({ data }) => {
  // Missing data or text that isn't a number gives 0, so the final then counts as off.
  state().openState = Number(data) || 0;
});

export const CrossServiceController = controller(
  UI_ID_CROSSSERVICE,
  CrossServiceCommand,
  CrossRankCommand,
  CrossMatchCommand,
  CrossDrawBoxCommand,
  CrossFinalCommand,
  CrossWatchCommand,
  CrossGuessCommand,
  CrossWatchWarCommand,
  CrossAllChaCommand,
  CrossAllZhDCommand,
  CrossAllPHCommand,
  CrossAllRzhCommand,
  CrossAllPHRwCommand,
);
