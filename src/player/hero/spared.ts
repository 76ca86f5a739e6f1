import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { SPARED } from '../../mainscene/campaign/rules';
import { RoleData } from '../RoleData';

/** The mark of a gift to somebody of the calling that the last defeat has missed: the boss falls sooner by it. */
export function sparedBy(calling: number): string | undefined {
  const { enough, lacking } = RoleData.instance;
  return calling === lacking
    ? getLanguage(1012458 /* 破关省{0} */, AutoUtil.getNumberStr1(Math.floor(enough * SPARED)))
    : undefined;
}
