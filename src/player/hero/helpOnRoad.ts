import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { SPARED_SHARE } from '../../mainscene/campaign/rules';
import type { Choice } from '../../widgets/dialogs/ChoicePanel';
import { OutlookData } from '../lineUp/OutlookData';
import { RoleData } from '../RoleData';

/** How much nearer the next victory comes when what is scarce goes to somebody of that calling: it was missing in the last defeat. */
function sparedBy(calling: number): number {
  const { enough, power, lacking } = RoleData.instance;
  return enough > power && calling === lacking ? Math.floor(enough * SPARED_SHARE) : 0;
}

/**
 * Tells of the power that is missing for the next victory, as every defeat does, and what is left of it once the team is so much
 * nearer; nothing if one sees no change.
 */
export function leftAfter(nearer: number): string | undefined {
  const { enough, power } = RoleData.instance;
  const after = enough - power - nearer;
  const [from, to] = [enough - power, after].map((missing) => AutoUtil.getNumberStr1(Math.ceil(missing)));
  if (after > 0 && from === to) return undefined;
  return getLanguage(1012458 /* 还差{0} → … */, from, after > 0 ? to : getLanguage(1018380 /* 够了 */));
}

/** Where something scarce could go, and how much nearer the next victory comes by it: 0 before a defeat. */
export interface Gift extends Choice {
  nearer: number;
  /** The part of it that comes of giving it to whoever was missing. */
  spared: number;
}

/**
 * What a gift to somebody of that calling is good for on the road. After a defeat it is told what will still be missing:
 * whoever was missing there counts for more than the power that is gained. Before one the next leader has somebody to fear.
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
