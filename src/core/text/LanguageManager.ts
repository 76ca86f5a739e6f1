import { single } from '../../engine/single';
import { readTexts } from './texts';

/** The client's texts by id. They are read when the first text is needed. */
class LanguageManager {
  readonly texts = readTexts('client_language', ({ id, value }) => [id, value]);
}

/**
 * Returns the text of an id, with values in place of {0}, {1} and so on. If there is no such text, it returns the id
 * itself, which may be a plain name.
 */
export function getLanguage(id: string | number, ...values: (string | number)[]): string {
  const text = single(LanguageManager).texts.get(Number(id));
  return text ? getReplaceString(text, ...values) : String(id);
}

/** How the client writes a level. */
export const levelText = (level: number): string => getLanguage(1005715 /* {0}级 */, level);

/** Puts values into the places of a template. A place without a value stays visible. */
export const getReplaceString = (template: string, ...values: (string | number)[]): string =>
  template.replace(/\{(\d+)\}/g, (place, k) => String(values[k] ?? place));
