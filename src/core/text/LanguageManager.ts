import { single } from '../../engine/single';
import { readTexts } from './texts';

/** The client's texts by id, read when the first one is asked for. */
class LanguageManager {
  readonly texts = readTexts('client_language', ({ id, value }) => [id, value]);
}

/**
 * The text of an id, with the values at its places {0}, {1} ... What has no text, such as a plain name, passes through;
 * ids that the pack lacks are found when it is built.
 */
export function getLanguage(id: string | number, ...values: (string | number)[]): string {
  const text = single(LanguageManager).texts.get(Number(id));
  return text ? getReplaceString(text, ...values) : String(id);
}

/** How a level is written wherever one stands. */
export const levelText = (level: number): string => getLanguage(1005715 /* {0}级 */, level);

/** Puts the values at the places of a template. A place that gets none stays, to be noticed. */
export const getReplaceString = (template: string, ...values: (string | number)[]): string =>
  template.replace(/\{(\d+)\}/g, (place, k) => String(values[k] ?? place));
