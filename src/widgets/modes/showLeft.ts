import { getLanguage } from '../../core/text/LanguageManager';
import type { RichLabel } from '../../engine/richLabel';

const COLOR = '#c8301a';

/** How many of something are left today, behind its name: "采矿 2/3". */
export function showLeft(label: RichLabel, textId: number, left: number, most: number | string): void {
  label.runs = [{ text: `${getLanguage(textId)} ` }, { text: `${Math.max(0, left)}/${most}`, color: COLOR }];
}
