import { strengthOf } from '../../content/tables/campaign';
import { trialPay, trialRest } from '../../content/tables/email_country';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Functions } from '../../src/config/functions';
import { TRIAL_OPENS } from '../../src/country/rules';
import type { CountryTrialVo } from '../../src/country/tables';
import { DAY, MINUTE } from '../../src/engine/units';
import { startBattle } from '../battle/battles';
import type { Fight } from '../battle/fight';
import { monsters } from '../battle/sides';
import { requireAttempts, useAttempts } from '../core/attempts';
import { type Body, id, type Shape } from '../core/body';
import { weekOf } from '../core/days';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import type { World, Zone } from '../core/world';
import type { Neighbour } from '../people/neighbours';
import { sendLetter } from '../social/email';
import { type BoardPlace, isMonday, payBoard, rankedBy } from './boards';

// The trial is a row of foes who keep their wounds from one fight to the next. It begins anew each Monday, half an hour
// after midnight. Until then it is closed, and the ranking of the last week is paid.

const stages = rows<Row<typeof CountryTrialVo>>('country_trial');
const CHAPTER_COUNT = Math.max(...stages.all.map(({ stage }) => stage));

const SHOWN_PLACES = 50;

/** The week of the present trial. The old one lasts until the new one opens. */
const presentWeek = (world: World): number => weekOf(world.now() - TRIAL_OPENS * MINUTE);
const isClosed = (world: World): boolean => presentWeek(world) !== weekOf(world.now());

const saved = slice('trial', () => ({
  week: 0,
  /** The percentage of health that each wounded foe has left. */
  left: new Map<number, number>(),
  boxes: new Set<number>(),
  chapters: new Set<number>(),
}));

function progressOf(player: Player) {
  const record = saved(player);
  const week = presentWeek(player.world);
  if (record.week !== week) {
    sendUnclaimed(player);
    record.week = week;
    for (const each of [record.left, record.boxes, record.chapters]) each.clear();
  }
  return record;
}

/** Sends a letter with the rewards that the player hasn't taken before the week ends. */
function sendUnclaimed(player: Player): void {
  const { left, boxes, chapters } = saved(player);
  const rewards: (string | undefined)[] = [];
  for (const { id, reward_box } of stages.all) {
    if (left.get(id) !== 0 || boxes.has(id)) continue;
    boxes.add(id);
    rewards.push(reward_box);
  }
  for (let chapter = 1; chapter <= CHAPTER_COUNT; chapter++) {
    if (chapters.has(chapter) || stagesOf(chapter).some(({ id }) => left.get(id) !== 0)) continue;
    chapters.add(chapter);
    rewards.push(rewardOf(chapter));
  }
  const goods = rewards.filter(Boolean).join(';');
  if (goods) sendLetter(player, trialRest, goods);
}

const isBeaten = (player: Player, stage: number): boolean => progressOf(player).left.get(stage) === 0;
const stagesOf = (chapter: number) => stages.all.filter(({ stage }) => stage === chapter);
const rewardOf = (chapter: number) => stagesOf(chapter).findLast(({ reward_stage }) => reward_stage)?.reward_stage;
const isCleared = (player: Player, chapter: number): boolean =>
  stagesOf(chapter).every(({ id }) => isBeaten(player, id));

/**
 * The last chapter that is open from Monday on. Players have met foes like those of the campaign before, so they
 * needn't beat the earlier chapters first. A week has too few fights for that.
 */
export function firstChapter(stage: number): number {
  const isMet = (chapter: number) => stagesOf(chapter).every(({ monster_group }) => monster_group < stage);
  let chapter = 1;
  while (chapter < CHAPTER_COUNT && isMet(chapter + 1)) chapter++;
  return chapter;
}
/** The last chapter that is open. The next one opens when all foes of this chapter are beaten. */
function chapterOf(player: Player): number {
  let chapter = firstChapter(player.dungeonId);
  while (chapter < CHAPTER_COUNT && isCleared(player, chapter)) chapter++;
  return chapter;
}

const FRIDAY = 5;
/** How many foes a neighbour has beaten. It grows from day to day until Friday. Not all neighbours try equally hard. */
function beatenBy({ zone, power, pid }: Neighbour): number {
  const { world, opensAt } = zone;
  const week = presentWeek(world);
  const reach = stages.all.filter(({ monster_group }) => strengthOf(monster_group) <= power).length;
  const zeal = seeded(pid + week / DAY)();
  return Math.floor(reach * zeal * Math.min(1, (world.now() - Math.max(week, opensAt)) / (FRIDAY * DAY)));
}
const trialRanking = (zone: Zone): BoardPlace[] =>
  rankedBy(zone, (player) => [...progressOf(player).left.values()].filter((left) => left === 0).length, beatenBy);

/** The percentage of health that the foes have left. It is at least 1, as they still stand. */
function remains({ foes }: Fight): number {
  const sum = (of: (one: (typeof foes.fighters)[number]) => number) =>
    foes.fighters.reduce((total, one) => total + Math.max(0, of(one)), 0);
  return Math.min(100, Math.max(1, Math.ceil((100 * sum(({ hp }) => hp)) / sum(({ values }) => values.hp))));
}

/** Refuses while the trial is closed. The country's level opens it for all its players at once. */
function requireTrial(player: Player): void {
  requireOpen(player, Functions.country);
  requireOpen(player, Functions.countryTrial);
}

/** A request for players to whom the trial is open. Refuses between two weeks. */
const challenger = <S extends Shape, Answer>(shape: S, run: (player: Player, body: Body<S>) => Answer) =>
  request(shape, (player, body) => {
    requireTrial(player);
    if (isClosed(player.world)) throw new Refusal(Codes.trialClosed);
    return run(player, body);
  });

export const countryTrialFeature = {
  requests: {
    WAR_COUNTRY_TRIAL_INFO: request({}, (player) => {
      requireTrial(player);
      const { left, boxes, chapters } = progressOf(player);
      const chapter = chapterOf(player);
      const ranking = trialRanking(player.zone);
      const open = stages.all.filter(({ stage }) => stage <= chapter);
      const marked = (ids: Set<number>) => Object.fromEntries([...ids].map((id) => [id, 1]));
      return {
        chapter,
        chapterAward: marked(chapters),
        bossInfos: Object.fromEntries(open.map(({ id }) => [id, left.get(id) ?? 100])),
        bossAward: marked(boxes),
        ranks: ranking.slice(0, SHOWN_PLACES),
        myRank: ranking.find(({ pid }) => pid === player.pid)?.rank ?? 0,
      };
    }),

    WAR_COUNTRY_TRIAL_CHAPTER_AWARD: challenger({ tid: id }, (player, { tid }) => {
      const { chapters } = progressOf(player);
      const reward = rewardOf(tid);
      if (!reward || !isCleared(player, tid)) throw new Refusal(Codes.missing);
      if (chapters.has(tid)) throw new Refusal(Codes.claimed);
      grantQuietly(player, reward);
      chapters.add(tid);
    }),

    /** Opens the box of a beaten foe. */
    WAR_COUNTRY_TRIAL_BOSS_AWARD: challenger({ tid: id }, (player, { tid }) => {
      const { boxes } = progressOf(player);
      if (!isBeaten(player, tid)) throw new Refusal(Codes.missing);
      if (boxes.has(tid)) throw new Refusal(Codes.claimed);
      grantQuietly(player, stages.find(tid)!.reward_box);
      boxes.add(tid);
    }),

    /** Fights a foe. Each fight pays. A beaten foe can be fought again, in full health. */
    WAR_COUNTRY_TRIAL_FIRE: challenger({ tid: id }, (player, { tid }) => {
      const stage = stages.find(tid);
      if (!stage || stage.stage > chapterOf(player)) throw new Refusal(Codes.missing);
      const { left, week } = progressOf(player);
      const before = left.get(tid) || 100;
      return startBattle(player, {
        foes: monsters(stage.monster_group, { health: before / 100 }),
        takes() {
          requireAttempts(player, Attempts.countryTrial, Codes.noTrials);
          useAttempts(player, Attempts.countryTrial);
          countDeed(player, 'country');
        },
        settle(won, fight) {
          // The next week may have begun during the fight. Then the damage doesn't count.
          const isWeeks = progressOf(player).week === week;
          if (isWeeks && left.get(tid) !== 0) left.set(tid, won ? 0 : Math.min(before, remains(fight)));
          return { rewards: grantQuietly(player, stage.reward) };
        },
      });
    }),
  },
  midnight(zone) {
    if (!isMonday(zone)) return;
    payBoard(zone, Boards.trial, trialPay, trialRanking(zone));
    for (const player of zone.players.values()) sendUnclaimed(player);
  },
} satisfies Feature;
