/*
 * Keeps a player's tower progress in one saved record and answers the requests that read or change
 * it. A fight is accepted only for the floor right above the cleared one. Winning it raises the
 * level and may leave a closed chest, which blocks the next fight until it is opened. The daily
 * reward follows a copy of the level taken when the day begins, so climbing during the day doesn't
 * change it.
 */
import { COUNTED } from '../../content/tables/towerSquads';
import { Conditions } from '../../src/config/conditions';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { Rankings } from '../../src/modes/rankings/rules';
import { BLOCK } from '../../src/modes/tower/rules';
import type { TowerVo } from '../../src/modes/tower/tables';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { flag, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { exchange, grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { floorAt, holderOf } from './towerSeats';

const floors = rows<Row<typeof TowerVo>>('stage_tower');
const GOLD = 2;

const Refusals = { chest: 100340 /* 宝箱还没有打开 */ } as const;

/** The player's progress in the tower. */
const saved = slice('tower', ({ past }: Player) => {
  // A new record starts at the floor that fits the player's past, so it can begin well above 0.
  const level = floorAt(past);
  return {
    /** Floors that are cleared. */
    level,
    /** Whether the chest of the last floor is still closed. */
    hasChest: false,
    /** The floor that was reached when the day began. Its daily reward can be claimed once. */
    paidLevel: level,
    isPaid: level === 0,
  };
});

function sendDots(player: Player): void {
  const { hasChest, isPaid } = saved(player);
  lightDots(player, ...(isPaid ? [] : [RedDots.towerDaily]), ...(hasChest ? [RedDots.towerChest] : []));
}

export const towerFeature = {
  requests: {
    WAR_STAGETOWER: request({}, (player) => {
      const { level, hasChest, paidLevel, isPaid } = saved(player);
      // While the chest is closed, the last floor still counts as the current one. With a BLOCK of
      // 5, level 110 would give 110 before the chest is opened and 115 after it.
      const top = BLOCK * Math.ceil((hasChest ? level : level + 1) / BLOCK);
      const lord = holderOf(player.zone, top);
      return {
        level,
        bossReward: Number(hasChest),
        rewardLevel: paidLevel,
        rewardState: Number(!isPaid),
        occupyName: lord?.name ?? '',
        pictureId: lord?.pictureId ?? 0,
      };
    }),

    /** Fights for the next floor. */
    WAR_STAGESTART: request({ level: id, skipBattle: flag }, (player, { level, skipBattle }) => {
      requireOpen(player, Functions.tower);
      const floor = floors.find(level);
      // The level comes from the client, so it must match the saved progress. A floor beyond the
      // end of the table has no row and is refused too.
      if (!floor || level !== saved(player).level + 1) throw new Refusal(Codes.missing);
      if (saved(player).hasChest) throw new Refusal(Refusals.chest);
      return startBattle(player, {
        foes: monsters(floor.monster_group, { power: COUNTED }),
        skips: skipBattle,
        // Runs when the fight is over, which can be long after the request. Every settled fight
        // counts as a tower deed, but only a win counts as a floor.
        settle(won) {
          countDeed(player, 'tower');
          if (!won) return;
          // The state is asked for again, so that the change is saved.
          assign(saved(player), { level, hasChest: floor.boss === 1 });
          countDeed(player, 'towerFloor');
          return { rewards: grantQuietly(player, floor.reward), level };
        },
      });
    }),

    /** Opens the chest of the last floor. A popup shows its contents. */
    WAR_STAGELINGQU: request({}, (player) => {
      const record = saved(player);
      if (!record.hasChest) throw new Refusal(Codes.rewardTaken);
      // The level can't have moved on since the chest appeared, because a closed chest blocks the
      // next fight. So its row is still the one the chest belongs to.
      grantQuietly(player, floors.find(record.level)!.boss_reward);
      record.hasChest = false;
    }),

    /** Claims the daily reward. It is free, or larger for gold. */
    WAR_STAGEMEIRI: request({ rewardType: id }, (player, { rewardType }) => {
      const record = saved(player);
      if (record.isPaid) throw new Refusal(Codes.rewardTaken);
      // A paidLevel of 0 comes with isPaid already set, so the lookup is never made for floor 0.
      const { daily_reward, gold_reward } = floors.find(record.paidLevel)!;
      if (rewardType === GOLD) {
        player.quietly(() => exchange(player, some({ gold: tuned(Tuning.towerSecondReward) }), gold_reward));
      } else grantQuietly(player, daily_reward);
      // Set last, so that an error while paying or granting leaves the reward unclaimed.
      record.isPaid = true;
    }),
  },
  entered: sendDots,
  // Floors won today count from tomorrow: a player who goes from 109 to 111 is paid for 109 today
  // and for 111 the next day. A reward left unclaimed is replaced, not added.
  newDay(player) {
    const record = saved(player);
    record.paidLevel = record.level;
    record.isPaid = record.level === 0;
    sendDots(player);
  },
  reached: { [Conditions.towerFloor]: (player) => saved(player).level },
  profile: (player) => ({ towerLevel: saved(player).level }),
  boards: { [Rankings.tower]: (player) => saved(player).level },
} satisfies Feature;
