import type { DebrisVo } from '../../src/config/tables/DebrisDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { CHOICE, usedAsItIs } from '../../src/player/bag/rules';
import { byId, count, id, list } from '../core/body';
import { type Feature, request } from '../core/feature';
import { exchange, MOST_AT_ONCE, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { bag, type Stack } from './bag';

const items = rows<Row<typeof ItemVo>>('item');
const chips = rows<Row<typeof DebrisVo>>('item_chip');

/** What a request wants to use: an item, or fragments of something. */
const [ITEM, CHIP] = [1, 2];

/** The player's stack of that id. */
function stackOf(player: Player, kind: 'item' | 'chip', id: number): Stack {
  const stack = [...bag(player)[kind].values()].find((stack) => stack.id === id);
  if (!stack) throw new Refusal(Codes.missing);
  return stack;
}

function use(player: Player, { itemId }: Stack, times: number): string {
  const { type, reward } = items.find(itemId)!;
  const deed = player.world.features.map(({ uses }) => uses?.[itemId]).find(Boolean);
  if (deed) {
    const gained = deed(player);
    pay(player, `[item:${itemId}:1]`);
    return gained;
  }
  if (!reward || !usedAsItIs.includes(type)) throw new Refusal(Codes.notUsable);
  return exchange(player, `[item:${itemId}:1]`, reward, times);
}

/** Makes one thing of each full set of fragments. */
function combine(player: Player, { itemId, num }: Stack, times: number): void {
  const { requirement, reward } = chips.find(itemId)!;
  if (!requirement || times < 1 || num < requirement * times) throw new Refusal(Codes.noPieces);
  exchange(player, `[chip:${itemId}:${requirement}]`, reward, times);
}

/**
 * Combines all wanted fragments that are enough for a set. The rest stays in the bag. Refuses if nothing can be
 * combined.
 */
function combineAll(player: Player, wanted: Map<number, number>): void {
  let room = MOST_AT_ONCE;
  let refusal: unknown = new Refusal(Codes.noPieces);
  for (const [id, most] of wanted) {
    try {
      const stack = stackOf(player, 'chip', id);
      const sets = Math.floor(stack.num / chips.find(stack.itemId)!.requirement);
      const times = Math.min(most, sets, room);
      combine(player, stack, times);
      room -= times;
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      refusal = error;
    }
  }
  if (room === MOST_AT_ONCE) throw refusal;
}

/** Opens boxes whose contents the player chooses. `places` are the chosen rewards, and `counts` how many of each. */
function choose(player: Player, itemId: number, places: number[], counts: number[]): string {
  const { type, reward = '' } = items.find(itemId) ?? {};
  if (type !== CHOICE || !places.length || places.length !== counts.length) throw new Refusal(Codes.malformed);
  const rewards = readGoods(reward);
  const chosen = places.map((place, k) => {
    if (!rewards[place]) throw new Refusal(Codes.malformed);
    return { ...rewards[place], count: rewards[place].count * counts[k] };
  });
  const boxes = counts.reduce((sum, each) => sum + each, 0);
  return player.quietly(() => exchange(player, `[item:${itemId}:${boxes}]`, writeGoods(chosen)));
}

const choice = { itemId: id, index: list(id), num: list(count) };

export const bagUseFeature = {
  requests: {
    /** Uses items of one stack, or combines its fragments. */
    WAR_BAGUSE: request({ pid: id, cnt: count, type: id }, (player, { pid, cnt, type }) => {
      if (type === ITEM) return use(player, stackOf(player, 'item', pid), cnt);
      if (type !== CHIP) throw new Refusal(Codes.malformed);
      combine(player, stackOf(player, 'chip', pid), cnt);
      return undefined;
    }),
    /** Combines fragments of several kinds, by their own ids. */
    WAR_BAGUSEALL: request({ useMap: byId(count) }, (player, { useMap }) => combineAll(player, useMap)),
    WAR_BAGUSEALL_ONE: request(choice, (player, { itemId, index, num }) => ({
      award: choose(player, itemId, index, num),
    })),
    WAR_BAGUSEALL_TWO: request(choice, (player, { itemId, index, num }) => choose(player, itemId, index, num)),
  },
} satisfies Feature;
