import { getLanguage } from '../../core/text/LanguageManager';
import type { Run } from '../../engine/textLayout';
import { withValue } from '../../widgets/withValue';
import { CrossServiceData } from './CrossServiceData';

/** What `showPlayer` shows at a free place. */
export const NOBODY = { pictureId: -1, titleId: 0 };

/** Names the game servers that meet. */
export function regionRuns(): Run[] {
  const { zone, zoneRange } = CrossServiceData.instance;
  const [first = '', last = ''] = zoneRange.split(';');
  return withValue(getLanguage(1005201 /* 赛区 */), getLanguage(1005202 /* 第{0}区 {1… */, zone, first, last));
}

/** A player's name with the game server, as lists show it. */
export const fullName = ({ sid, name }: { sid?: number; name?: string }): string => `S${sid} ${name}`;
