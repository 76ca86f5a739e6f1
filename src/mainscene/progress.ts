import { tellFeatures } from '../core/feature';
import { RoleData } from '../player/RoleData';
import { GuideData } from './tutorial/GuideData';
import { guideShow, noteOpened } from './tutorial/lessons';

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

/** What has opened is announced, but not to whoever watches the campaign's fights go by: then at their end. */
export function announce(): void {
  noteOpened();
  if (!RoleData.instance.autoFight) tellOpened();
}
export function tellOpened(): void {
  if (guideShow()) tellFeatures('showAutoFight', false);
}
