import { entriesOf } from './entries';

/**
 * An attribute and its value, from texts like "[att:120];[hp:900]". The keys are those of the table "fighting";
 * percentages come in hundredths: 1500 is 15 %.
 */
export type Attribute = [key: string, value: number];

/** All pairs in their order, also those of one key. */
export const getAttributesArray = (attributes: string | undefined): Attribute[] =>
  entriesOf(attributes)
    .filter((fields) => fields.length > 1)
    .map(([key, value]) => [key, Number(value)]);

/** The sum for each key. */
export const getAttributesList = (attributes: string | undefined): Record<string, number> =>
  Object.fromEntries(getAttributesArray(attributes).reduce<Attribute[]>(addAtt, []));

/** The first pair; an empty list when there is none. */
export const getOneAttributes = (attributes: string | undefined): Attribute | [] =>
  getAttributesArray(attributes?.split(';', 1)[0])[0] ?? [];

/** Adds the value to the list's pair of the same key, or appends the pair. Answers the list. */
export function addAtt(list: Attribute[], [key, value]: Attribute): Attribute[] {
  const same = list.find((pair) => pair[0] === key);
  if (same) same[1] += value;
  else list.push([key, value]);
  return list;
}
