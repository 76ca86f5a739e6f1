import type { RowOf } from '../src/config/loading/table';
import type { DebrisVo } from '../src/config/tables/DebrisDefinition';
import type { ItemVo } from '../src/config/tables/ItemDefinition';
import { bag, type Stack } from './bag';
import { byId, count, id, list } from './body';
import { type Feature, request } from './feature';
import { grant, pay, readGoods, writeGoods } from './goods';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

const items = rows<RowOf<typeof ItemVo>>('item');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');

/** Kinds of item that are used as they are, and the one whose contents the player chooses. */
const USABLE = [1, 6, 7, 8, 9];
const CHOICE = 5;
const [ITEM, CHIP] = [1, 2];

export const Refusals = { notUsable: 100310, notEnough: 100183 } as const;

/** The player's stack of that id. */
function stackOf(player: Player, kind: 'item' | 'chip', id: number): Stack {
  const stack = [...bag(player)[kind].values()].find((stack) => stack.id === id);
  if (!stack) throw new Refusal(Codes.missing);
  return stack;
}

function use(player: Player, { itemId }: Stack, times: number): string {
  const { type, reward } = items.find(itemId)!;
  if (!reward || !USABLE.includes(type!)) throw new Refusal(Refusals.notUsable);
  pay(player, `[item:${itemId}:${times}]`);
  return grant(player, reward, times);
}

/** Makes one thing of each full set of fragments; nothing at all when one stack is too small. */
function combine(player: Player, stacks: [id: number, times: number][]): void {
  const works = stacks.map(([id, times]) => {
    const { itemId, num } = stackOf(player, 'chip', id);
    const { requirement, reward } = chips.find(itemId)!;
    if (!requirement || num < requirement * times) throw new Refusal(Refusals.notEnough);
    return { cost: `[chip:${itemId}:${requirement * times}]`, reward: reward!, times };
  });
  for (const { cost, reward, times } of works) {
    pay(player, cost);
    grant(player, reward, times);
  }
}

/** Opens boxes for the rewards at these places, so many of each. */
function choose(player: Player, itemId: number, places: number[], counts: number[]): string {
  const { type, reward = '' } = items.find(itemId) ?? {};
  if (type !== CHOICE || !places.length || places.length !== counts.length) throw new Refusal(Codes.malformed);
  const rewards = readGoods(reward);
  const chosen = places.map((place, k) => {
    if (!rewards[place]) throw new Refusal(Codes.malformed);
    return { ...rewards[place], count: rewards[place].count * counts[k] };
  });
  pay(player, `[item:${itemId}:${counts.reduce((sum, each) => sum + each, 0)}]`);
  return grant(player, writeGoods(chosen));
}

const choice = { itemId: id, index: list(id), num: list(count) };

export const bagUseFeature: Feature = {
  requests: {
    /** WAR_BAGUSE: uses an item, or combines a fragment; what an item gave is the answer */
    1600: request({ pid: id, cnt: count, type: id }, (player, { pid, cnt, type }) => {
      if (type === ITEM) return use(player, stackOf(player, 'item', pid), cnt);
      if (type !== CHIP) throw new Refusal(Codes.malformed);
      combine(player, [[pid, cnt]]);
      return undefined;
    }),
    /** WAR_BAGUSEALL: combines fragments, by their own ids */
    1601: request({ useMap: byId(count) }, (player, { useMap }) => combine(player, [...useMap])),
    /** WAR_BAGUSEALL_ONE */
    1917: request(choice, (player, { itemId, index, num }) => ({ award: choose(player, itemId, index, num) })),
    /** WAR_BAGUSEALL_TWO */
    1918: request(choice, (player, { itemId, index, num }) => choose(player, itemId, index, num)),
  },
};
