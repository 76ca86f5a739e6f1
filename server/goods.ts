import type { Store } from './feature';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';

// Everything that a player gains or spends is written as "[coding:id:count];…", as in "[gold:-1:100];[item:106:5]".
// Plain resources have the id -1.

export interface Goods {
  coding: string;
  id: number;
  count: number;
}

/** One element of push 6000: the new total of something. */
export interface Change {
  type: string;
  /** The thing's own id, where it has one. */
  pid?: number;
  itemId?: number;
  number: number;
  /** 1 keeps the client from showing the gain. */
  show?: 0 | 1;
}

const CHANGES = 6000;
const ENTRY = /^\[(\w+)[:,](-?\d+)[:,](\d+)\]$/;

/** Entries for the same thing are added up. */
export function readGoods(text: string, times = 1): Goods[] {
  const merged = new Map<string, Goods>();
  for (const entry of text.split(';')) {
    if (!entry) continue;
    const [, coding, number, count] = ENTRY.exec(entry) ?? [];
    if (!coding) throw new Refusal(Codes.malformed);
    const id = Number(number) || -1;
    const goods = merged.get(`${coding}:${id}`) ?? { coding, id, count: 0 };
    goods.count += Number(count) * times;
    merged.set(`${coding}:${id}`, goods);
  }
  return [...merged.values()];
}

export const writeGoods = (goods: Goods[]): string =>
  goods.map(({ coding, id, count }) => `[${coding}:${id}:${count}]`).join(';');

/** Gives the player goods, so many times over. */
export function grant(player: Player, text: string, times = 1): void {
  const goods = readGoods(text, times);
  for (const { coding, count } of goods) {
    if (count > (storeOf(player, coding).most ?? Number.MAX_SAFE_INTEGER)) throw new Refusal(Codes.malformed);
  }
  for (const { coding, id, count } of goods) storeOf(player, coding).add(player, id, count);
}

/** Takes a price from the player, so many times over; refuses, and takes nothing, when any part of it is short. */
export function pay(player: Player, text: string, times = 1): void {
  const goods = readGoods(text, times);
  for (const { coding, id, count } of goods) {
    const store = storeOf(player, coding);
    if (store.held(player, id) < count) throw new Refusal(store.shortage ?? Codes.short);
  }
  for (const { coding, id, count } of goods) storeOf(player, coding).add(player, id, -count);
}

export const held = (player: Player, coding: string, id = -1): number => storeOf(player, coding).held(player, id);

/** Tells the client a new total before the reply. */
export function tellTotal(player: Player, change: Change): void {
  player.tell(CHANGES, change, `${change.type}:${change.pid ?? change.itemId}`);
}

function storeOf(player: Player, coding: string): Store {
  const store = player.world.goods.get(coding);
  if (!store) throw new Refusal(Codes.missing);
  return store;
}
