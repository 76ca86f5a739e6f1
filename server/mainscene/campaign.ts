import { WIN_STEPS } from '../../content/tables/campaign';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import type { StoryVo } from '../../src/mainscene/tutorial/tables';
import { endTalk, startBattle } from '../battle/battles';
import { renewIdleFight } from '../battle/idle';
import { monsters } from '../battle/sides';
import { flag, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { bankIdleTime, ripen, sendIdleRewards } from './idleRewards';

const stages = rows<Row<typeof BattleVo>>('wf_battle');
const stories = rows<Row<typeof StoryVo>>('client_story');

/** Milliseconds after which a line of the talk before a boss goes on by itself. */
const LINE_TIME = 7000;

/** A gift for the lesson about breakthroughs. */
const FIRST_PILLS = some({ advancePill: 2 });

/**
 * Which chests and city rewards the player has taken. Accounts that start far into the game have taken all on their
 * way.
 */
const saved = slice('campaign', ({ past }: Player) => ({
  chests: new Set(stages.all.filter(({ id, gk_reward }) => gk_reward && id < past).map(({ id }) => id)),
  /** Stage of the last city reward that was taken. */
  city: stages.all.findLast(({ id, city_reward }) => city_reward && id < past)?.id ?? 0,
}));

/** Pays for a won stage, and puts the player before the next one. */
function advance(player: Player, { offline_reward }: Row<typeof BattleVo>): string {
  bankIdleTime(player);
  const unknown = [Functions.quickIdle, Functions.breakthrough].filter((fun) => !isOpen(player, fun));
  const rewards = [grantQuietly(player, offline_reward, WIN_STEPS)];
  player.dungeonId++;
  player.passCnt = 0;
  const opened = unknown.filter((fun) => isOpen(player, fun));
  if (opened.includes(Functions.quickIdle)) ripen(player);
  if (opened.includes(Functions.breakthrough)) rewards.push(grantQuietly(player, FIRST_PILLS));
  countDeed(player, 'stage');
  sendIdleRewards(player);
  renewIdleFight(player);
  return rewards.join(';');
}

export const campaignFeature = {
  requests: {
    /**
     * The client has finished a lesson or the talk before a boss. Only the talk matters here, as the stage tells how
     * far the lessons are
     */
    GUIDE_COMPLETE: request({ id }, (player, { id }) => {
      if (id === stages.find(player.dungeonId)!.story_id) endTalk(player);
    }),

    /** Fights for the present stage. */
    WAR_BOSS: request({ skipBattle: flag }, (player, { skipBattle }) => {
      // Only automatic fights may be skipped here. To skip a fight that has begun, the client asks by WAR_PASS.
      if (skipBattle) requireOpen(player, Functions.autoFight);
      const stage = stages.find(player.dungeonId)!;
      // The last row isn't a stage. It only says that the campaign goes on some day.
      if (!stages.find(player.dungeonId + 1)) throw new Refusal(Codes.campaignDone);
      if (player.level < stage.player_level) throw new Refusal(Codes.lordLevel);
      return startBattle(player, {
        foes: monsters(stage.monster_id),
        skips: skipBattle,
        talk: stories.all.filter(({ story_id }) => story_id === stage.story_id).length * LINE_TIME,
        settle(won) {
          if (won) return { rewards: advance(player, stage) };
          player.passCnt++;
        },
      });
    }),

    /** Claims the next reward of a city. */
    BOSS_REWARD: request({ dungeonId: id }, (player, { dungeonId }) => {
      const record = saved(player);
      const next = stages.all.find(({ id, city_reward }) => city_reward && id > record.city);
      if (next?.id !== dungeonId || dungeonId >= player.dungeonId) throw new Refusal(Codes.missing);
      record.city = dungeonId;
      grantQuietly(player, next.city_reward);
    }),

    /** Opens a chest on the map. */
    GUAJI_REWARD: request({ id }, (player, { id }) => {
      const { chests } = saved(player);
      const reward = stages.find(id)?.gk_reward;
      if (!reward || id >= player.dungeonId || chests.has(id)) throw new Refusal(Codes.missing);
      chests.add(id);
      grantQuietly(player, reward);
    }),

    /** The chests that the player has passed, and those that are taken. */
    GUAJI_CHAXUN: request({}, (player) => ({
      ng: stages.all.filter(({ id, gk_reward }) => gk_reward && id < player.dungeonId).map(({ id }) => id),
      get: [...saved(player).chests],
    })),
  },
  loginReply: (player) => ({ takeDungId: saved(player).city }),
} satisfies Feature;
