import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { SPARED_SHARE } from '../../mainscene/campaign/rules';
import type { Choice } from '../../widgets/dialogs/ChoicePanel';
import { OutlookData } from '../lineUp/OutlookData';
import { RoleData } from '../RoleData';

/**
 * The power by which the next victory comes nearer because a hero of this calling grows. It is 0 unless such a hero
 * failed in the last defeat.
 */
function sparedBy(calling: number): number {
  const { enough, power, lacking } = RoleData.instance;
  return enough > power && calling === lacking ? Math.floor(enough * SPARED_SHARE) : 0;
}

/**
 * Tells how much power is missing for the next victory, and how much will be missing once the team has come nearer by
 * `nearer`. Undefined if both numbers read the same.
 */
export function leftAfter(nearer: number): string | undefined {
  const { enough, power } = RoleData.instance;
  const after = enough - power - nearer;
  const [from, to] = [enough - power, after].map((missing) => AutoUtil.getNumberStr1(Math.ceil(missing)));
  if (after > 0 && from === to) return undefined;
  return getLanguage(1012458 /* 还差{0} → … */, from, after > 0 ? to : getLanguage(1018380 /* 够了 */));
}

/**
 * A hero or beast who could get materials that only one can get. `nearer` is the power by which the next victory comes
 * nearer, and 0 if there was no defeat.
 */
export interface Gift extends Choice {
  nearer: number;
  /** The part of `nearer` that isn't gained power: see `sparedBy`. */
  spared: number;
}

/**
 * How a gift to a hero of this calling helps in the next fight. After a defeat the text tells how much power will still
 * be missing. Before a defeat it tells if the next leader is weak against this calling.
 */
export function helpOnRoad(calling: number, gain: number): Pick<Gift, 'mark' | 'effect' | 'nearer' | 'spared'> {
  const { enough, power } = RoleData.instance;
  if (enough > power) {
    const spared = sparedBy(calling);
    const nearer = gain + spared;
    return {
      mark: spared ? getLanguage(1015404 /* 眼下最缺 */) : undefined,
      effect: leftAfter(nearer),
      nearer,
      spared,
    };
  }
  const { leader } = OutlookData.instance;
  const mark = leader.calling === calling ? getLanguage(1015405 /* 专治{0} */, leader.name) : undefined;
  return { mark, nearer: 0, spared: 0 };
}
