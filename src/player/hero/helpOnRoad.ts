import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { SPARED } from '../../mainscene/campaign/rules';
import type { Choice } from '../../widgets/dialogs/ChoicePanel';
import { OutlookData } from '../lineUp/OutlookData';
import { RoleData } from '../RoleData';

/** How much nearer the next victory comes when what is scarce goes to somebody of that calling: it was missing in the last defeat. */
function sparedBy(calling: number): number {
  const { enough, power, lacking } = RoleData.instance;
  return enough > power && calling === lacking ? Math.floor(enough * SPARED) : 0;
}

/** Tells how much nearer that is. */
export const nearerBy = (power: number): string =>
  getLanguage(1012458 /* 离过关近{0} */, AutoUtil.getNumberStr1(Math.floor(power)));

/** Where something scarce could go, and how much nearer the next victory comes by it: 0 before a defeat. */
export interface Gift extends Choice {
  nearer: number;
  /** The part of it that comes of giving it to whoever was missing. */
  spared: number;
}

/**
 * What a gift to somebody of that calling is good for on the road. After a defeat it is told how much nearer the victory comes:
 * whoever was missing there counts for more than the power that is gained. Before one the next leader has somebody to fear.
 */
export function helpOnRoad(calling: number, gain: number): Pick<Gift, 'mark' | 'effect' | 'nearer' | 'spared'> {
  const { enough, power } = RoleData.instance;
  if (enough > power) {
    const spared = sparedBy(calling);
    const nearer = gain + spared;
    return {
      mark: spared ? getLanguage(1015404 /* 眼下最缺 */) : undefined,
      effect: nearerBy(nearer),
      nearer,
      spared,
    };
  }
  const { leader } = OutlookData.instance;
  const mark = leader.calling === calling ? getLanguage(1015405 /* 专治{0} */, leader.name) : undefined;
  return { mark, nearer: 0, spared: 0 };
}
