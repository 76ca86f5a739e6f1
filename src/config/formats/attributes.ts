import { assign } from '../../engine/assign';
import { entriesOf } from './entries';

/**
 * An attribute and its value, from texts like "[att:120];[hp:900]". The keys are those of the table "fighting".
 * Percentages come in hundredths: 1500 is 15 %.
 */
export type Attribute = [key: string, value: number];

/** Results for texts that were read before. The tables repeat a few texts, and code asks for them often. */
const known = new Map<string, readonly Attribute[]>();

/** All pairs in their order, also several with the same key. Callers share the list and must not change it. */
export function attributesIn(attributes = ''): readonly Attribute[] {
  let pairs = known.get(attributes);
  if (!pairs) {
    pairs = entriesOf(attributes)
      .filter((fields) => fields.length > 1)
      .map(([key, value]) => [key, Number(value)]);
    known.set(attributes, pairs);
  }
  return pairs;
}

/** The pairs of `attributesIn` in a new list, which the caller may change. */
export const getAttributesArray = (attributes: string | undefined): Attribute[] =>
  attributesIn(attributes).map(([key, value]) => [key, value]);

/** The sum of the values for each key. */
export const getAttributesList = (attributes: string | undefined): Record<string, number> =>
  Object.fromEntries(getAttributesArray(attributes).reduce<Attribute[]>(addAtt, []));

/** The first pair; an empty list when there is none. */
export const getOneAttributes = (attributes: string | undefined): Attribute | [] =>
  getAttributesArray(attributes?.split(';', 1)[0])[0] ?? [];

/** Adds the value to the list's pair of the same key, or appends the pair. Returns the list. */
export function addAtt(list: Attribute[], [key, value]: Attribute): Attribute[] {
  const same = list.find((pair) => pair[0] === key);
  if (same) same[1] += value;
  else list.push([key, value]);
  return list;
}

/** "att_percent" raises "att"; one key is misspelt in the data. */
const raises = (percent: string, key: string): boolean =>
  percent === `${key}_percent` || (percent === 'def_percnet' && key === 'def');

/**
 * Applies a percentage: 0.1 raises its value in the list by a tenth. If that value isn't in the list, the percentage is
 * appended.
 */
export function addPercent(list: Attribute[], [key, value]: Attribute): Attribute[] {
  const raised = list.find((pair) => raises(key, pair[0]));
  if (raised) raised[1] = Math.floor(raised[1] * (1 + value));
  else list.push([key, value]);
  return list;
}

/**
 * Adds a pair to a list of values and percentages. The first match counts: a pair of the same key, or the value that
 * this percentage raises.
 */
export function addAtt1(list: Attribute[], pair: Attribute): Attribute[] {
  const [key] = pair;
  const first = list.find(([known]) => known === key || raises(key, known));
  return first?.[0] === key ? addAtt(list, pair) : addPercent(list, pair);
}

/** Gives records with an attribute string in `effect` a field for each of its values. */
export function withValues<R extends new () => { effect: string }>(Base: R): R {
  return class extends (Base as new () => object) {
    private attributes?: string;

    get effect(): string {
      return this.attributes!;
    }
    set effect(attributes: string) {
      this.attributes = attributes;
      assign(this, Object.fromEntries(getAttributesArray(attributes)));
    }
  } as unknown as R;
}
