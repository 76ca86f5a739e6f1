import { metAt } from '../../content/tables/ggzj_battle';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { RedDots } from '../../src/config/redDots';
import { ChestState } from '../../src/modes/gauntlet/rules';
import type { GgzjBattleVo } from '../../src/modes/gauntlet/tables';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { attemptsLeft, countAttempts } from '../core/attempts';
import { count, flag, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';

const fights = rows<Row<typeof GgzjBattleVo>>('ggzj_battle');

/** The last fight of each chapter. */
const ends = new Map(fights.all.map(({ chapter, id }) => [chapter, id]));
const chapters = [...ends.keys()];

const saved = slice('gauntlet', ({ past }: Player) => {
  const won = fights.all.filter(({ id }) => metAt(id) <= past).length;
  return {
    /** How many fights are won. Players win them in order. */
    won,
    /**
     * Fights whose box was opened, and chapters whose chest was opened. Accounts that start far into the game have
     * opened all so far.
     */
    boxes: new Set(fights.all.slice(0, won).map(({ id }) => id)),
    chests: new Set(chapters.filter((chapter) => ends.get(chapter)! <= won)),
  };
});

function chestOf(player: Player, chapter: number): number {
  const { won, chests } = saved(player);
  if (chests.has(chapter)) return ChestState.claimed;
  return won >= ends.get(chapter)! ? ChestState.waits : ChestState.closed;
}

/** The row of a fight that the player has won. Refuses others. */
function wonFight(player: Player, level: number) {
  requireOpen(player, Functions.gauntlet);
  const fight = fights.find(level);
  if (!fight || level > saved(player).won) throw new Refusal(Codes.missing);
  return fight;
}

export const gauntletFeature = {
  requests: {
    /** The state of a chapter. With 0, it is the chapter of the next fight. */
    WAR_GGZJBATTLE: request({ chapterId: id }, (player, { chapterId }) => {
      const { won, boxes } = saved(player);
      const next = fights.find(won + 1);
      const chapter = chapterId || (next?.chapter ?? chapters.at(-1)!);
      if (!ends.has(chapter)) throw new Refusal(Codes.missing);
      return {
        chapterId: chapter,
        level: won < ends.get(chapter)! ? next!.id : 0,
        state: chestOf(player, chapter),
        reward: [...boxes].filter((level) => fights.find(level)!.chapter === chapter),
      };
    }),

    /** Fights the next fight. */
    WAR_GGZJBATTLELIAOZH: request({ level: id, skipBattle: flag }, (player, { level, skipBattle }) => {
      requireOpen(player, Functions.gauntlet);
      const fight = fights.find(level);
      if (!fight || level !== saved(player).won + 1) throw new Refusal(Codes.order);
      if (player.level < fight.lord_level) throw new Refusal(Codes.level);
      return startBattle(player, {
        foes: monsters(fight.monster_group),
        skips: skipBattle,
        settle(won) {
          if (!won) return;
          // The state is asked for again, so that the change is saved.
          saved(player).won = level;
          countDeed(player, 'gauntlet');
          return { rewards: grantQuietly(player, fight.battle_reward) };
        },
      });
    }),

    /** Opens the box of a won fight. */
    WAR_GGZJBATTLEREWARD: request({ level: id }, (player, { level }) => {
      const { box_reward } = wonFight(player, level);
      const { boxes } = saved(player);
      if (boxes.has(level)) throw new Refusal(Codes.rewardTaken);
      grantQuietly(player, box_reward);
      boxes.add(level);
    }),

    /** Opens the chest of a chapter. `level` is the chapter's last fight. */
    WAR_GGZJBATTLELINGQU: request({ level: id }, (player, { level }) => {
      const { chapter, chapter_reward } = wonFight(player, level);
      if (ends.get(chapter) !== level) throw new Refusal(Codes.missing);
      if (chestOf(player, chapter) !== ChestState.waits) throw new Refusal(Codes.rewardTaken);
      grantQuietly(player, chapter_reward);
      saved(player).chests.add(chapter);
    }),

    /** Gives the rewards of further victories in a won fight, without fighting. */
    WAR_GGZJBATTLESAODANG: request({ level: id, num: count }, (player, { level, num }) => {
      const { battle_reward } = wonFight(player, level);
      if (attemptsLeft(player, Attempts.gauntlet) < num) throw new Refusal(Codes.noAttempts);
      grantQuietly(player, battle_reward, num);
      countAttempts(player, Attempts.gauntlet, num);
      countDeed(player, 'gauntlet', num);
    }),
  },
  entered(player) {
    if (chapters.some((chapter) => chestOf(player, chapter) === ChestState.waits))
      lightDots(player, RedDots.gauntletChest);
  },
} satisfies Feature;
