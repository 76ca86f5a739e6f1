import { Items } from '../src/config/items';

export { some } from '../src/config/items';

const names = new Map(Object.entries(Items).map(([name, id]) => [id as number, name]));

/** "starStone" for item 102; "item:7" for one without a name. */
export const nameOf = (item: number): string => names.get(item) ?? `item:${item}`;
