/*
 * Connects the peak battles with the server: the commands turn events into requests and write the
 * replies into FristZhdData. That object is the shared state, and its counters tell the views what
 * to redraw, so a command writes the fields first and raises the counter last. The commands in the
 * controller belong to requests, while those in pushed handle messages that arrive during a match.
 * Of these, the two progress messages end in showStage, which picks the counter for the draft or
 * for the line-up.
 */
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { WarData } from '../../battle/WarData';
import { Chests } from '../../config/chests';
import { getRewards } from '../../config/formats/rewards';
import { Wars } from '../../config/wars';
import { flyRewards } from '../../core/anim/flyRewards';
import { SCENE_ID_WAR, UI_ID_FRISTZHD } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getConfig } from '../../core/startup/config';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { SceneManager } from '../../core/ui/SceneManager';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { FristZhdData, FristZhdRole, heroesOf, secondsUntil } from './FristZhdData';
import {
  FristZhdBoxEvent,
  FristZhdChangeEvent,
  FristZhdEvent,
  FristZhdEvent1,
  FristZhdEvent2,
  FristZhdEvent3,
  FristZhdEvent4,
  FristZhdJfEvent,
  FristZhdJfEvent1,
  FristZhdJfEvent2,
  FristZhdPhEvent,
  FristZhdppEvent,
  FristZhdppEvent1,
  FristZhdppEvent2,
  FristZhdRoleEvent,
  FristZhdRoleEvent1,
  FristZhdRoleEvent2,
  FristZhdRoleEvent3,
  FristZhdRzhEvent,
} from './FristZhdEvents';
import { FIGHT } from './rules';

const GREEN_TEXT = { color: 0x72df36 };
const CALLED_OFF = 100265 /* 已取消匹配 */;

const say = (code: number): void => ErrorCode.addCode(code, undefined, GREEN_TEXT);
/**
 * Writes to the console only if the showLog setting is on.
 */
function note(...news: unknown[]): void {
  if (getConfig('showLog')) console.log(...news);
}

const FristZhdCommand = command(FristZhdEvent, RmList.WAR_FRISTZHDCHAX, {
  reply(reply) {
    if (!reply) return;
    const { heroIds, boxIds, open, code, num, winNum } = reply;
    // Replaces the heroes as the server has them, but not xuanzRoles1, so a selection that the
    // player is still editing survives this reply. An empty reply leaves everything as it was.
    assign(FristZhdData.instance, {
      xuanzRoles: heroesOf(heroIds),
      reward: listOf(boxIds),
      open: !!open,
      code,
      useChallengeNum: num,
      lianshNum: winNum,
    });
    FristZhdData.instance.update++;
  },
});

const FristZhdCommand1 = command(FristZhdEvent1, RmList.WAR_FRISTZHDROLEXUANZ, {
  // The event's num is sent under the name heroIds.
  body: ({ num }) => ({ heroIds: num }),
});
const FristZhdCommand2 = command(FristZhdEvent2, RmList.WAR_FRISTZHDSTART);

const FristZhdCommand3 = command(FristZhdEvent3, RmList.WAR_FRISTZHDZHANBAO, {
  reply(reports) {
    note('巅峰之战战报：', reports);
    // The report and the kind of war have to be in WarData before the scene is shown.
    assign(WarData.instance, { hangupData: reports, warType: Wars.peak });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  },
});

const FristZhdCommand4 = command(FristZhdEvent4, RmList.WAR_FRISTZHDEND, {
  reply() {
    const peak = FristZhdData.instance;
    // bol1 silences a single message: it is read first and then cleared, so the next end of a
    // search is announced again unless the flag is set anew.
    if (!peak.bol1) say(CALLED_OFF);
    peak.bol1 = false;
    peak.pptime = 0;
    peak.pipeipdate++;
  },
});

const FristZhdppCommand = command(FristZhdppEvent, RmList.WAR_FRISTZHDPIPEI, {
  reply(end) {
    // The reply is a point in time and pptime wants the seconds until then, rounded down: 12.7
    // seconds ahead become 12.
    FristZhdData.instance.pptime = secondsUntil(end);
    FristZhdData.instance.pipeipdate++;
  },
});

const FristZhdRoleCommand = command(FristZhdRoleEvent, RmList.WAR_FRISTZHDROLECHAX, {
  reply(ids) {
    // Overwrites the saved heroes and the edited selection alike, so changes that were not saved
    // are lost here.
    FristZhdData.instance.setHeroes(ids);
    FristZhdData.instance.roleupdate++;
  },
});
const FristZhdRoleCommand1 = command(FristZhdRoleEvent1, RmList.WAR_FRISTZHDROLEDENGJ, {
  body: ({ ids }) => ({ heroIds: ids }),
  reply(ids) {
    say(Codes.saved);
    // Takes the list from the reply and not the one that was sent, so both copies match what the
    // server answered.
    FristZhdData.instance.setHeroes(ids);
    FristZhdData.instance.roleupdate1++;
  },
});
const FristZhdRoleCommand2 = command(FristZhdRoleEvent2, RmList.WAR_FRISTZHDROLECHAXPOS, {
  reply(places) {
    // A copy, because changePos later writes into rolePos. An absent reply gives an empty line-up.
    FristZhdData.instance.rolePos = { ...places };
    FristZhdData.instance.pipeipdate2++;
  },
});
const FristZhdRoleCommand3 = command(FristZhdRoleEvent3, RmList.WAR_FRISTZHDROLEHUAN, {
  body: ({ heroPid, toId }) => ({ heroPid, pos: toId }),
  // Two moves may be under way at once, so the hero may no longer stand at `fromId`.
  reply(_, { heroPid, fromId, toId }) {
    // Suppose A stands at 1 and B at 3, and the player moves A to 3 and then B to 2 before any
    // reply. The first reply puts A at 3 and B at 1. The second still has a fromId of 3, where A
    // is now, but looking B up gives 1, so B is the one that moves to 2.
    const from = FristZhdData.instance.rolePos[heroPid] ?? fromId;
    // changePos raises pipeipdate2 itself, so no counter is raised here. If the target place is
    // empty, the hero simply moves there.
    if (from > 0) FristZhdData.instance.changePos(from, toId);
  },
  // Draws the line-up again, because the figure still stands where the player has dropped it.
  refused() {
    FristZhdData.instance.pipeipdate2++;
  },
});

const FristZhdBoxCommand = command(FristZhdBoxEvent, RmList.WAR_FRISTZHDLJRW, {
  body: ({ idx }) => ({ rewardId: idx }),
  reply(_, { idx }) {
    const peak = FristZhdData.instance;
    // A chest is noted once, even if the reply for it comes twice.
    if (!peak.reward.includes(idx)) peak.reward.push(idx);
    tellFeatures('showRewards', TaskBoxDefinition.instance.find(idx, Chests.matches)?.reward ?? '');
    peak.drawUpdate++;
  },
});

const FristZhdPhCommand = command(FristZhdPhEvent, RmList.WAR_FRISTZHDPAIH, {
  reply(rows) {
    // setRanking splits the rows into the first three and the rest, and looks for the player's own
    // row.
    FristZhdData.instance.setRanking(listOf(rows));
    FristZhdData.instance.phUpdate++;
  },
});

const FristZhdJfCommand = command(FristZhdJfEvent, RmList.WAR_FRISTZHDJFCHAX, {
  reply(track) {
    if (!track) return;
    const { to, pre, maxCode, ac } = track;
    // The reply's to belongs to the first row of the track and pre to the second, the one that has
    // to be paid for.
    const taken = { taskLvs: listOf(to), taskLvs1: listOf(pre) };
    assign(FristZhdData.instance, { ...taken, jifen: maxCode, type: ac });
    FristZhdData.instance.taskInfoChange++;
  },
});
const FristZhdJfCommand1 = command(FristZhdJfEvent1, RmList.WAR_FRISTZHDJFRW, {
  body: ({ num }) => ({ id: num }),
  reply(ids) {
    const peak = FristZhdData.instance;
    // The position tells the row: the first id is a step of taskLvs, the second one of taskLvs1.
    // Gaps have to stay in place, so if only the second id has a chest, only taskLvs1 grows. If
    // neither has one, nothing is recorded or shown.
    const chests = listOf(ids).map((id) => TaskBoxDefinition.instance.getVo1(id));
    if (!chests.some(Boolean)) return;
    for (const [k, taken] of [peak.taskLvs, peak.taskLvs1].entries()) {
      const chest = chests[k];
      if (chest && !taken.includes(chest.id)) taken.push(chest.id);
    }
    flyRewards(chests.flatMap((chest) => getRewards(chest?.reward)));
    peak.rwupdate++;
  },
});
const FristZhdJfCommand2 = command(FristZhdJfEvent2, RmList.WAR_FRISTZHDJFJIHUO, {
  reply() {
    say(Codes.bought);
    // Marks the second row as paid at once, without asking for the whole track again.
    FristZhdData.instance.type = 1;
    FristZhdData.instance.shopupdate++;
  },
});

const FristZhdRzhCommand = command(FristZhdRzhEvent, RmList.WAR_FRISTZHDRZCHAX, {
  reply(log) {
    // Anything but an array keeps the old log, while an empty array clears it.
    if (!Array.isArray(log)) return;
    FristZhdData.instance.log = log;
    FristZhdData.instance.logChange++;
  },
});

export const FristZhdController = controller(
  UI_ID_FRISTZHD,
  FristZhdCommand,
  FristZhdCommand1,
  FristZhdCommand2,
  FristZhdCommand3,
  FristZhdCommand4,
  FristZhdppCommand,
  FristZhdRoleCommand,
  FristZhdRoleCommand1,
  FristZhdRoleCommand2,
  FristZhdRoleCommand3,
  FristZhdBoxCommand,
  FristZhdPhCommand,
  FristZhdJfCommand,
  FristZhdJfCommand1,
  FristZhdJfCommand2,
  FristZhdRzhCommand,
);

const FristZhdppCommand1 = command(FristZhdppEvent1, ({ data }) => {
  if (!data) return;
  note('巅峰之战信息自己进度：', data);
  const peak = FristZhdData.instance;
  const { matchPeakInfo, heros, battleHeros, foriHeros, stageHeros, stage, endTime } = data;
  // Starting from a new FristZhdRole gives absent fields their defaults instead of the values of
  // an earlier rival. If the message has no matchPeakInfo, the known rival stays.
  if (matchPeakInfo) peak.difRole = assign(new FristZhdRole(), matchPeakInfo);
  // heros becomes a list of hero objects, while the picked, banned and last chosen ones remain
  // plain numbers.
  assign(peak, {
    heros: heroesOf(heros),
    battleHeros: listOf(battleHeros),
    foriHeros: listOf(foriHeros),
    stageHeros: listOf(stageHeros),
    dijilen1: stage,
    // An opponent is found, so the search is over.
    pptime: 0,
    pptime1: secondsUntil(endTime),
  });
  showStage(stage);
});

const FristZhdppCommand2 = command(FristZhdppEvent2, ({ data }) => {
  if (!data) return;
  note('巅峰之战信息总进度：', data);
  // Moves the stage of the match, not the player's own. If the player is at stage 3 and the match
  // at 2, isOwnTurn is false until this message brings the match to 3 as well.
  FristZhdData.instance.dijilen = data.ensembleStage;
  showStage(data.ensembleStage);
});

/** The draft shows all stages up to the fight, and the line-up begins the fight. */
function showStage(stage: number): void {
  // The stage FIGHT itself already counts for the line-up, so the draft is not redrawn from there
  // on.
  if (stage < FIGHT) FristZhdData.instance.pipeipdate1++;
  else FristZhdData.instance.pipeipdate2++;
}

const FristZhdChangeCommand = command(FristZhdChangeEvent, ({ data }) => {
  // Raises no counter, so this message alone does not make the views redraw.
  if (data) assign(FristZhdData.instance, { lianshNum: data.winNum, code2: data.code });
});

/** What the server sends during a match, and after it. */
export const pushed = [FristZhdppCommand1, FristZhdppCommand2, FristZhdChangeCommand];
