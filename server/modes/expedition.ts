import { strengthOf } from '../../content/tables/campaign';
import { metAt, squadsOf } from '../../content/tables/stage_expedition';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { LENGTH } from '../../src/modes/expedition/rules';
import type { CopyGloryVo } from '../../src/modes/expedition/tables';
import { wornTitle } from '../activity/targets/titles';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { neighbours, powerOf } from '../people/neighbours';

type StageRow = Omit<Row<typeof CopyGloryVo>, 'stageName'>;
const stages = rows<StageRow>('stage_expedition');
const CHAPTER_COUNT = stages.all.length / LENGTH;
/** How many people the podium of a chapter shows. */
const ON_PODIUM = 3;

/** How many stages of a chapter a player has beaten, and in how many milliseconds. */
interface Run {
  beaten: number;
  runTime: number;
}

const saved = slice('expedition', ({ past }: Player) => ({
  /**
   * The highest stage that the player has beaten, counted through all chapters. Accounts that start far into the game
   * have beaten those that are easy for them.
   */
  stageId: stages.all.filter(({ stage }) => metAt(stage + 1) <= past).length,
  /** The best run of each chapter. */
  runs: new Map<number, Run>(),
}));

const chapterOf = (chapter: number) => stages.all.filter(({ stage }) => stage === chapter);
const levelOf = (chapter: number): number => chapterOf(chapter)[0].open_level;

function nextChapter(player: Player): number {
  const chapter = Math.min(CHAPTER_COUNT, Math.floor(saved(player).stageId / LENGTH) + 1);
  return chapter > 1 && levelOf(chapter) > player.level ? chapter - 1 : chapter;
}

/**
 * How far a player with that power gets in a chapter. With the power that the chapter asks for, it is seven stages.
 * With half as much again, it is the whole chapter, in two minutes.
 */
export function runOf(power: number, chapter: number): Run {
  const share = power / strengthOf(metAt(chapter));
  const beaten = Math.max(0, Math.min(LENGTH, Math.floor(7 + 6 * (share - 1))));
  return { beaten, runTime: Math.round(beaten * (5000 + 10_500 / share)) };
}

/** The best people of a game server in a chapter. */
function podiumOf(zone: Zone, chapter: number) {
  const open = levelOf(chapter);
  const others = neighbours(zone)
    .filter(({ level }) => level >= open)
    .slice(0, ON_PODIUM)
    .map((neighbour) => ({ who: neighbour as Player, ...runOf(powerOf(neighbour), chapter) }));
  const players = [...zone.players.values()].flatMap((player) => {
    const run = saved(player).runs.get(chapter);
    return run ? [{ who: player, ...run }] : [];
  });
  return [...others, ...players]
    .filter(({ beaten }) => beaten)
    .sort((a, b) => b.beaten - a.beaten || a.runTime - b.runTime)
    .slice(0, ON_PODIUM)
    .map(({ who, beaten, runTime }, k) => ({
      pid: who.pid,
      rank: k + 1,
      name: who.name,
      stageId: (chapter - 1) * LENGTH + beaten,
      runTime,
      picId: who.pictureId,
      titleId: wornTitle(who),
    }));
}

/** Keeps the run if it is the best, and pays for every stage that was beaten. */
function settle(player: Player, chapter: number, { beaten, runTime }: Run) {
  if (!beaten) return;
  const state = saved(player);
  state.stageId = Math.max(state.stageId, (chapter - 1) * LENGTH + beaten);
  const best = state.runs.get(chapter);
  if (!best || beaten > best.beaten || (beaten === best.beaten && runTime < best.runTime)) {
    state.runs.set(chapter, { beaten, runTime });
  }
  const rewards = chapterOf(chapter)
    .slice(0, beaten)
    .map(({ reward }) => reward);
  return { rewards: grantQuietly(player, rewards.join(';')) };
}

export const expeditionFeature = {
  requests: {
    COPY_GLORY_INFO: request({}, (player) => ({
      stageId: saved(player).stageId,
      ranks: podiumOf(player.zone, nextChapter(player)),
    })),

    /** The podium of a chapter. */
    COPY_GLORY_SELECT: request({ chapterId: id }, (player, { chapterId }) => {
      if (!chapterOf(chapterId).length) throw new Refusal(Codes.missing);
      return { ranks: podiumOf(player.zone, chapterId) };
    }),

    /** Fights through a chapter, as far as the heroes get. */
    COPY_GLORY_FIRE: request({ chapterId: id }, (player, { chapterId: chapter }) => {
      requireOpen(player, Functions.expedition);
      const isNear = chapterOf(chapter).length > 0 && (chapter - 1) * LENGTH <= saved(player).stageId;
      if (!isNear || levelOf(chapter) > player.level) throw new Refusal(Codes.missing);
      return startBattle(player, {
        foes: squadsOf(chapter).map((group) => monsters(group)),
        takes: () => useAttempts(player, Attempts.expedition),
        settle: (_, { beaten, ms: runTime }) => settle(player, chapter, { beaten, runTime }),
      });
    }),
  },
} satisfies Feature;
