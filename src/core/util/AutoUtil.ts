import type { ColorSource } from 'pixi.js';
import type { Run } from '../../engine/textLayout';
import { getLanguage } from '../text/LanguageManager';

const WAN = 10_000;
const YI = 100_000_000;

/** Writes numbers as the screens show them. */
export class AutoUtil {
  /**
   * Shortens numbers from 100 000 on, such as 12.3万 or 2亿5000万. It never rounds up. With `letters`, it writes 12w
   * instead. Without `withRest`, 2亿5000万 becomes 2亿.
   */
  static getNumberStr(n: number, letters = false, withRest = true): string {
    return shortened(n, 10 * WAN, YI, letters, withRest);
  }

  /** Shortens numbers like `getNumberStr`, but already from 10 000 on. 亿 comes in only from 1 000 000 000 on. */
  static getNumberStr1(n: number, letters = false, withRest = true): string {
    return shortened(n, WAN, 10 * YI, letters, withRest);
  }

  /** Writes how many the player has and how many are needed, such as 5/20. The first number is red if it is too low. */
  static getCountStr(have: number, need: number, short = false, lacking: ColorSource = '#fc0000'): Run[] {
    const show = short ? AutoUtil.getNumberStr : String;
    return [{ text: show(have), ...(need > have && { color: lacking }) }, { text: `/${show(need)}` }];
  }
}

/** Writes the power of fighters, such as 12w. */
export const powerText = (power: number): string => AutoUtil.getNumberStr(power, true);

function shortened(
  n: number,
  fromWan: number,
  fromHundredMillions: number,
  letters: boolean,
  withRest: boolean,
): string {
  if (n < fromWan) return String(n);
  const wan = letters ? 'w' : getLanguage(1000110 /* 万 */);
  if (n < fromHundredMillions) return (letters ? Math.floor(n / WAN) : Math.floor(n / 1000) / 10) + wan;
  const rest = Math.floor((n % YI) / WAN);
  return Math.floor(n / YI) + (letters ? 'y' : getLanguage(1000111 /* 亿 */)) + (withRest && rest ? rest + wan : '');
}
