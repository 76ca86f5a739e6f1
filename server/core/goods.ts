import type { Cost } from '../../src/config/growth';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { Total } from '../../src/core/hooks';
import type { BagChangeEvent } from '../../src/player/bag/BagEvents';
import { countDeed } from './deeds';
import type { Store } from './feature';
import type { Player, Push } from './player';
import { Codes, Refusal } from './refusal';
import { requireToday } from './seen';
import { type Row, rows } from './tables';
import type { World } from './world';

// Everything that a player gains or spends is written as "[coding:id:count];…", as in "[gold:-1:100];[item:106:5]".
// Plain resources have the id -1. "[drop:55:1]" stands for what chance draws from row 55 of "drop_list".

export interface Goods {
  coding: string;
  id: number;
  count: number;
}

const CHANGES: Push<BagChangeEvent> = 6000;
const ENTRY = /^\[(\w+)[:,](-?\d+)[:,](\d+)\]$/;

/**
 * Most things with a record of their own, such as heroes, that a player can get at once. More would hold up the server.
 */
export const MOST_AT_ONCE = 1000;
const MOST_DROPS = 100_000;

const drops = rows<Row<typeof DropVo>>('drop_list');

/** Entries for the same thing are added up. */
export function readGoods(text: string, times = 1): Goods[] {
  const entries = text.split(';').filter(Boolean);
  return merged(
    entries.map((entry) => {
      const [, coding, id, count] = ENTRY.exec(entry) ?? [];
      if (!coding) throw new Refusal(Codes.malformed);
      return { coding, id: Number(id) || -1, count: Number(count) * times };
    }),
  );
}

export const writeGoods = (goods: Goods[]): string =>
  goods.map(({ coding, id, count }) => `[${coding}:${id}:${count}]`).join(';');

/** Gives the player goods, `times` over. Returns them with every drop rolled, for replies that show them. */
export function grant(player: Player, text: string, times = 1): string {
  const goods = checked(player, text, times);
  for (const { coding, id, count } of goods) storeOf(player, coding).add(player, id, count);
  return writeGoods(goods);
}

/** Grants goods without the client's own message about them. For screens that show the gain themselves. */
export function grantQuietly(player: Player, text: string, times = 1): string {
  return player.quietly(() => grant(player, text, times));
}

/** Sells goods, `times` over. Refuses before anything changes if the price is short or the goods can't be given. */
export function exchange(player: Player, price: string, text: string, times = 1): string {
  // Checks the price before it rolls drops: a hundred thousand rolls would hold up everybody.
  requireGoods(player, readGoods(price, times));
  const goods = checked(player, text, times);
  pay(player, price, times);
  for (const { coding, id, count } of goods) storeOf(player, coding).add(player, id, count);
  return writeGoods(goods);
}

/** Goods with every drop already rolled, for letters that show what is in them. */
export const drawn = (world: World, text: string): string => writeGoods(rolled(world, readGoods(text)));

/** Rolls every drop among the goods. Refuses things that don't exist, and too many at once. */
function checked(player: Player, text: string, times: number): Goods[] {
  const goods = rolled(player.world, readGoods(text, times));
  let single = 0;
  for (const { coding, id, count } of goods) {
    const { exists, isSingle } = storeOf(player, coding);
    if (exists?.(id) === false) throw new Refusal(Codes.missing);
    if (isSingle) single += count;
  }
  if (single > MOST_AT_ONCE) throw new Refusal(Codes.tooMany);
  return goods;
}

/** Takes a price from the player, `times` over; refuses, and takes nothing, when any part of it is short. */
export function pay(player: Player, text: string, times = 1): void {
  const goods = readGoods(text, times);
  requireGoods(player, goods);
  for (const { coding, id, count } of goods) {
    storeOf(player, coding).add(player, id, -count);
    if (coding === 'gold') countDeed(player, 'spendGold', count);
  }
}

/** The goods that a step of growth costs. */
export const costGoods = ({ price = '', times }: Cost): string => writeGoods(readGoods(price, times));

/** Takes what a step of growth costs. Refuses a step that can't be taken. */
export function charge(player: Player, { price, times, refusal = Codes.missing }: Cost): void {
  if (!price) throw new Refusal(refusal);
  pay(player, price, times);
}

function requireGoods(player: Player, goods: Goods[]): void {
  for (const { coding, id, count } of goods) {
    const store = storeOf(player, coding);
    if (store.held(player, id) < count) throw new Refusal(store.shortage ?? Codes.short);
    if (coding === 'gold') requireToday(player);
  }
}

export const held = (player: Player, coding: string, id = -1): number => storeOf(player, coding).held(player, id);

/** Tells the client a new total before the reply. Of several totals with one key, only the last is sent. */
export function sendTotal(player: Player, change: Total, key = `${change.type}:${change.pid}`): void {
  player.pushLater(CHANGES, player.isQuiet ? { ...change, show: 1 } : change, key);
}

function storeOf(player: Player, coding: string): Store {
  const store = player.world.goods.get(coding);
  if (!store) throw new Refusal(Codes.missing);
  return store;
}

function merged(goods: Goods[]): Goods[] {
  const sums = new Map<string, Goods>();
  for (const { coding, id, count } of goods) {
    const key = `${coding}:${id}`;
    sums.set(key, { coding, id, count: (sums.get(key)?.count ?? 0) + count });
  }
  return [...sums.values()];
}

/** Replaces every drop by what it gives this time. */
function rolled(world: World, goods: Goods[]): Goods[] {
  if (!goods.some(({ coding }) => coding === 'drop')) return goods;
  if (goods.some(({ coding, count }) => coding === 'drop' && count > MOST_DROPS)) throw new Refusal(Codes.tooMany);
  return merged(
    goods.flatMap((entry) =>
      entry.coding === 'drop' ? Array.from({ length: entry.count }, () => rollDrop(world, entry.id)).flat() : entry,
    ),
  );
}

function rollDrop(world: World, id: number): Goods[] {
  const { pro = 0, base_reward = '', random_reward = '' } = drops.find(id) ?? {};
  if (world.random() * 100 >= pro) return [];
  return rolled(world, [...readGoods(base_reward), ...readGoods(choose(world, random_reward))]);
}

/** Picks one reward from a list such as "[item:106:1],30;[item:107:1],70". The number behind each is its weight. */
function choose(world: World, text: string): string {
  const choices = [...text.matchAll(/(\[[^\]]*\]),(\d+)/g)].map(([, reward, weight]) => ({ reward, weight: +weight }));
  return choices.length ? world.pick(choices, ({ weight }) => weight).reward : '';
}
