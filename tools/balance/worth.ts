import { prices } from '../../content/tables/packGoods';
import { rows } from '../../server/core/tables';
import { Items } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { DebrisVo } from '../../src/config/tables/DebrisDefinition';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { CHOICE } from '../../src/player/bag/rules';
import { entriesOf } from './bag';

// Gives everything a price in gold, to compare the rewards of all modes and to set prices.

/** Prices of resources by their coding, and of items by their id. */
const known: Record<string, number> = Object.fromEntries(
  Object.entries(prices).map(([ware, price]) => [(Items as Record<string, number>)[ware] ?? ware, price]),
);
/** The first and the last item id of the divine weapons' seals. */
const SEALS = [901, 924];
const SEAL_PRICE = 150;
/** Price of a hero who joins during the campaign. */
const HERO_PRICE = 300;
/** Price of a piece of equipment of the first stage. Each further stage adds `PRICE_PER_STAGE`. */
const PIECE_PRICE = 28;
const PRICE_PER_STAGE = 8;

const items = rows<RowOf<typeof ItemVo>>('item');
const chips = rows<RowOf<typeof DebrisVo>>('item_chip');
const drops = rows<RowOf<typeof DropVo>>('drop_list');

/** Each of the choices in a text such as "[item:106:1],30;[item:107:1],70". */
export const choicesOf = (text: string): [reward: string, weight: number][] =>
  [...text.matchAll(/(\[[^\]]+\])(?:,(\d+))?/g)].map(([, reward, weight]) => [reward, Number(weight ?? 1)]);

/** The value of a reward in gold. Things without a price count nothing. */
export const worthOf = (reward = ''): number =>
  entriesOf(reward).reduce((sum, [coding, id, count]) => sum + count * oneOf(coding, id), 0);

function oneOf(coding: string, id: number): number {
  if (coding === 'item') return itemOf(id);
  if (coding === 'hero') return HERO_PRICE;
  if (coding === 'equip') return PIECE_PRICE + PRICE_PER_STAGE * ((Math.floor(id / 100) % 100) - 1);
  if (coding === 'chip') return worthOf(chips.find(id)!.reward) / chips.find(id)!.requirement!;
  if (coding === 'drop') return (average(drops.find(id)!.random_reward!) * drops.find(id)!.pro!) / 100;
  return known[coding] ?? 0;
}

function itemOf(id: number): number {
  if (known[id]) return known[id];
  if (id >= SEALS[0] && id <= SEALS[1]) return SEAL_PRICE;
  const { type, reward } = items.find(id)!;
  if (!reward) return 0;
  return type === CHOICE ? Math.max(...choicesOf(reward).map(([one]) => worthOf(one))) : worthOf(reward);
}

function average(choices: string): number {
  const all = choicesOf(choices);
  const whole = all.reduce((sum, [, weight]) => sum + weight, 0);
  return all.reduce((sum, [reward, weight]) => sum + (worthOf(reward) * weight) / whole, 0);
}
