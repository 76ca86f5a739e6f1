import type { ColorSource } from 'pixi.js';
import type { Run } from '../../engine/textLayout';
import { getLanguage } from '../text/LanguageManager';

const WAN = 10_000;
const YI = 100_000_000;

/** Numbers as screens show them. */
export class AutoUtil {
  /**
   * Shortens a number from 100 000 up, cut and never rounded up: 12.3万, 2亿5000万. `letters` stand in place of the
   * words in 12w. Without its rest, 2亿5000万 is 2亿.
   */
  static getNumberStr(n: number, letters = false, withRest = true): string {
    return shortened(n, 10 * WAN, YI, letters, withRest);
  }

  /** A number with its word from 10 000 up, and with the larger word from 1 000 000 000. */
  static getNumberStr1(n: number, letters = false, withRest = true): string {
    return shortened(n, WAN, 10 * YI, letters, withRest);
  }

  /** What is there of something against what is needed, for a rich label: 5/20 with a red 5. */
  static getCountStr(have: number, need: number, short = false, lacking: ColorSource = '#fc0000'): Run[] {
    const show = short ? AutoUtil.getNumberStr : String;
    return [{ text: show(have), ...(need > have && { color: lacking }) }, { text: `/${show(need)}` }];
  }
}

/** Power as it stands beside fighters: 12w. */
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
