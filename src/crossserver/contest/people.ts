import { getLanguage } from '../../core/text/LanguageManager';
import { CrossServiceData } from './CrossServiceData';

/** Whom `showPlayer` shows where nobody stands. */
export const NOBODY = { pictureId: -1, titleId: 0 };

/** Which game servers meet. */
export function regionText(): string {
  const { zone, zoneRange } = CrossServiceData.instance;
  const [first = '', last = ''] = zoneRange.split(';');
  return getLanguage(1005201 /* 赛区 */) + getLanguage(1005202 /* 第{0}区 {1… */, zone, first, last);
}

/** Somebody with the game server, as lists have it. */
export const nameOf = ({ sid, name }: { sid?: number; name?: string }): string => `S${sid} ${name}`;
