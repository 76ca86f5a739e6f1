import { getLanguage } from '../../core/text/LanguageManager';
import type { RichLabel } from '../../engine/richLabel';

const [SOME, NONE] = ['#28721a', '#c8301a'];

/** Shows how many of something are left today, such as "采矿 2/3". */
export function showLeft(label: RichLabel, textId: number, left: number, most: number | string): void {
  const count = { text: `${Math.max(0, left)}/${most}`, color: left > 0 ? SOME : NONE };
  label.runs = [{ text: `${getLanguage(textId)} ` }, count];
}
