import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';

/** Tells how much the player needs to pass the next player in the ranking, such as "再打6000伤害，超过郑师傅". */
export function wayPast<T extends { rank: number; name: string }>(
  ranking: readonly T[],
  ownRow: T,
  score: (one: T) => number,
  textId: number,
): string {
  const above = ranking.findLast(({ rank }) => rank < ownRow.rank);
  return above
    ? getLanguage(textId, AutoUtil.getNumberStr(Math.floor(score(above) - score(ownRow)) + 1), above.name)
    : getLanguage(1012557 /* 榜首是你，守住它 */);
}
