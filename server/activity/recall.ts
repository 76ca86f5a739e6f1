import type { ResourceZHHVo } from '../../src/activity/welfare/tables';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { assign } from '../../src/engine/assign';
import type { BoatVo } from '../../src/modes/boats/tables';
import type { CopyVo } from '../../src/modes/expedition/tables';
import type { YewaiVo } from '../../src/modes/wilds/tables';
import { unusedYesterday } from '../core/attempts';
import { id, oneOf } from '../core/body';
import { midnight } from '../core/days';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grantQuietly, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { requireToday } from '../core/seen';
import { type Row, rows } from '../core/tables';
import { lostIdleGoods } from '../mainscene/idleRewards';

// Rewards that the player missed yesterday. Today, half of them are free, and all of them cost gold.

const offers = rows<Row<typeof ResourceZHHVo>>('hd_resource_recovery');
const dungeons = rows<Row<typeof CopyVo>>('stage_daily');
const boatKinds = rows<Row<typeof BoatVo>>('wf_caochuan');
const mineKinds = rows<Row<typeof YewaiVo>>('wf_yewai');

/** Reward of the best dungeon of a kind that is open to the player. */
const dungeonOf = ({ dungeonId }: Player, kind: number): string =>
  dungeons.all.findLast(({ type, open_level }) => type === kind && open_level < dungeonId)?.reward ?? '';
/** Reward of the cheapest boat or mine at the player's level. */
const plain = <R extends { level_lord?: string; price?: string; base_reward?: string }>(
  all: readonly R[],
  { level }: Player,
) => all.findLast(({ level_lord, price }) => Number(level_lord) <= level && !price)?.base_reward ?? '';

type Missed = [fun: number, attempts: number[], reward: (player: Player, attempts: number) => string];
/**
 * What can be missed, by the row that offers it: the function, its kinds of attempts, and the reward of one attempt.
 */
const missed: Record<number, Missed> = {
  1: [Functions.dungeons, [1, 2, 3, 4], dungeonOf],
  2: [Functions.arena, [Attempts.arena], () => some({ gongxun: 20, copper: 5000 })],
  3: [Functions.boats, [Attempts.boats], (player) => plain(boatKinds.all, player)],
  4: [Functions.garden, [Attempts.garden], () => some({ herb: 4, redHerb: 4 })],
  5: [Functions.mines, [Attempts.mines], (player) => plain(mineKinds.all, player)],
};

function goodsOf(player: Player, offer: number): string {
  if (!(offer in missed)) return isOpen(player, Functions.idleRewards) ? lostIdleGoods(player) : '';
  const [fun, attempts, rewardOf] = missed[offer];
  if (!isOpen(player, fun)) return '';
  const all = attempts.flatMap((kind) => readGoods(rewardOf(player, kind), unusedYesterday(player, kind)));
  return writeGoods(readGoods(writeGoods(all.filter(({ count }) => count > 0))));
}

/** Rewards of yesterday that the player missed and can still have, by the offer's id. */
const missedBy = (player: Player): Map<number, string> =>
  new Map(offers.all.flatMap(({ id }) => (goodsOf(player, id) ? [[id, goodsOf(player, id)]] : [])));

const saved = slice('recall', (player: Player) => ({
  open: player.past ? missedBy(player) : new Map<number, string>(),
  taken: [] as number[],
}));

const half = (goods: string): string =>
  writeGoods(readGoods(goods).map((one) => ({ ...one, count: Math.ceil(one.count / 2) })));

function lightDot(player: Player): void {
  if (isOpen(player, Functions.recall) && saved(player).open.size) lightDots(player, RedDots.missed);
}

export const recallFeature = {
  requests: {
    WAR_ZIYUANZHAOHUI: request({}, (player) => {
      const { open, taken } = saved(player);
      return {
        canBackReward: Object.fromEntries(open),
        resBackCost: Object.fromEntries([...open.keys()].map((row) => [row, offers.find(row)!.price])),
        resBackReward: taken,
        resBackUpdateTime: midnight(player.world.now(), 1),
      };
    }),
    /** Brings back one row, or all for 0. `type` 0 brings half and is free, 1 brings everything for gold. */
    WAR_ZIYUANZHAOHUIREWARD: request({ id, type: oneOf(0, 1) }, (player, { id, type }) => {
      requireOpen(player, Functions.recall);
      // Yesterday's rewards have changed at midnight, and the player has seen the old ones.
      requireToday(player);
      const { open, taken } = saved(player);
      const chosen = id ? [id] : [...open.keys()];
      if (!chosen.length || !chosen.every((row) => open.has(row))) throw new Refusal(Codes.missing);
      const goods = chosen.map((row) => open.get(row)!);
      if (type) pay(player, chosen.map((row) => offers.find(row)!.price).join(';'));
      grantQuietly(player, (type ? goods : goods.map(half)).join(';'));
      for (const row of chosen) open.delete(row);
      taken.push(...chosen);
      return taken;
    }),
  },
  entered: lightDot,
  newDay(player) {
    assign(saved(player), { open: missedBy(player), taken: [] });
    lightDot(player);
  },
} satisfies Feature;
