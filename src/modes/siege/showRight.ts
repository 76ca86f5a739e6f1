import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import type { Label } from '../../engine/label';
import { SeigeData } from './SeigeData';

/** Shows on a veil what a right of the siege's capital adds, and for how long still. */
export function showRight(label: Label, id: number, textId: number): void {
  const siege = SeigeData.instance;
  const right = siege.hasAuth(id) ? siege.authList[id] : undefined;
  label.parent!.visible = !!right;
  if (right) label.text = `${getLanguage(textId, right.effect)} (${TimeUtil.format(timeLeft(right.until), true)})`;
}
