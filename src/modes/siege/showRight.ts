/*
 * Puts an open right's effect and remaining time on a plate that the caller owns.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import type { Image } from '../../engine/image';
import type { Label } from '../../engine/label';
import { SeigeData } from './SeigeData';

interface RightPlate {
  addLb: Label;
  addGround: Image;
}
/** Shows the effect of a right, and how long it lasts. */
export function showRight({ addLb, addGround }: RightPlate, id: number, textId: number): void {
  const siege = SeigeData.instance;
  // An entry can exist for a right that isn't open, such as one with time 0, so hasAuth is asked
  // first.
  const right = siege.hasAuth(id) ? siege.authList[id] : undefined;
  addGround.visible = !!right;
  if (right) addLb.text = `${getLanguage(textId, right.effect)} (${TimeUtil.format(timeLeft(right.until), true)})`;
}
