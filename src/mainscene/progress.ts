import { tellFeatures } from '../core/feature';
import { RoleData } from '../player/RoleData';
import { GuideData } from './tutorial/GuideData';
import { guideShow } from './tutorial/lessons';

/** Up to this stage a hand points at the next fight. */
const POINTED = 40;

/** The tutorial takes note of how far the player has come: what that opens is announced. */
export function noteProgress(): void {
  const [guide, { level, dungeonId }] = [GuideData.instance, RoleData.instance];
  if (guide.updateBol) return;
  guide.updateBol = true;
  const hasRisen = { level: level > guide.level, dungeonId: dungeonId > guide.dungeonId };
  guide.hasRisen = hasRisen;
  guide.level = Math.max(level, guide.level);
  guide.dungeonId = Math.max(dungeonId, guide.dungeonId);
  if (dungeonId <= POINTED) guide.isTrueupdate++;
  if (hasRisen.level || hasRisen.dungeonId) guide.update++;
}

/** Nobody fights on by themselves while something new is announced. */
export function announce(): void {
  if (guideShow()) tellFeatures('showAutoFight', false);
}
