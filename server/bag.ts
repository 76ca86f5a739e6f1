import { type Feature, type Store, slice } from './feature';
import { tellTotal } from './goods';
import { rows } from './tables';

/** Push that replaces the client's whole bag. */
const BAG = 6001;

/** All that a player has of one item or fragment. */
export interface Stack {
  id: number;
  itemId: number;
  num: number;
  bagType: 1 | 2;
}

/** Stacks by the id of the item or fragment that lies in them. */
export const bag = slice(() => ({ item: new Map<number, Stack>(), chip: new Map<number, Stack>() }));

function stacks(coding: 'item' | 'chip', bagType: Stack['bagType'], table: string): Store {
  const kinds = rows<{ id: number }>(table);
  return {
    exists: (id) => kinds.find(id) !== undefined,
    held: (player, id) => bag(player)[coding].get(id)?.num ?? 0,
    add(player, itemId, count) {
      const held = bag(player)[coding];
      const stack = held.get(itemId) ?? { id: player.world.nextId(), itemId, num: 0, bagType };
      stack.num = Math.min(stack.num + count, Number.MAX_SAFE_INTEGER);
      if (stack.num > 0) held.set(itemId, stack);
      else held.delete(itemId);
      tellTotal(player, { type: coding, pid: stack.id, itemId, number: stack.num });
    },
  };
}

export const bagFeature: Feature = {
  goods: { item: stacks('item', 1, 'item'), chip: stacks('chip', 2, 'item_chip') },
  entered(player) {
    const { item, chip } = bag(player);
    player.push(BAG, [...item.values(), ...chip.values()]);
  },
};
