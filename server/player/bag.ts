import type { BagInfoEvent } from '../../src/player/bag/BagEvents';
import { type Feature, type Store, slice } from '../core/feature';
import { sendTotal } from '../core/goods';
import type { Player, Push } from '../core/player';
import { rows } from '../core/tables';

/** Push that replaces the client's whole bag. */
const BAG: Push<BagInfoEvent> = 6001;

/** All that a player has of one item, fragment or pet. */
export interface Stack {
  id: number;
  itemId: number;
  num: number;
  bagType: 1 | 2 | 6;
}
type Stacks = Map<number, Stack>;

/** Stacks by the id of the item or fragment that lies in them. */
export const bag = slice('bag', (): { item: Stacks; chip: Stacks } => ({ item: new Map(), chip: new Map() }));

/** Keeps the goods of one coding in stacks, one for each row of the table. */
export function stacks(
  coding: string,
  bagType: Stack['bagType'],
  table: string,
  stacksOf: (player: Player) => Stacks,
): Store {
  const kinds = rows<{ id: number }>(table);
  return {
    exists: (id) => kinds.find(id) !== undefined,
    held: (player, id) => stacksOf(player).get(id)?.num ?? 0,
    add(player, itemId, count) {
      const held = stacksOf(player);
      const stack = held.get(itemId) ?? { id: player.world.nextId(), itemId, num: 0, bagType };
      stack.num = Math.min(stack.num + count, Number.MAX_SAFE_INTEGER);
      if (stack.num > 0) held.set(itemId, stack);
      else held.delete(itemId);
      sendTotal(player, { type: coding, pid: stack.id, itemId, number: stack.num });
    },
  };
}

export const bagFeature = {
  goods: {
    item: stacks('item', 1, 'item', (player) => bag(player).item),
    chip: stacks('chip', 2, 'item_chip', (player) => bag(player).chip),
  },
  entered(player) {
    const { item, chip } = bag(player);
    player.push(BAG, [...item.values(), ...chip.values()]);
  },
} satisfies Feature;
