import { RoleData } from '../player/RoleData';
import { askForOpened } from './firstLook';
import { GuideData } from './tutorial/GuideData';
import { guideShow } from './tutorial/lessons';
import { GUIDED_TO } from './tutorial/rules';

/** Tells the tutorial how far the player has come. The tutorial then announces functions that have opened. */
export function noteProgress(): void {
  const [guide, { level, dungeonId }] = [GuideData.instance, RoleData.instance];
  if (guide.updateBol) return;
  guide.updateBol = true;
  const hasRisen = { level: level > guide.level, dungeonId: dungeonId > guide.dungeonId };
  guide.hasRisen = hasRisen;
  guide.level = Math.max(level, guide.level);
  guide.dungeonId = Math.max(dungeonId, guide.dungeonId);
  if (dungeonId <= GUIDED_TO) guide.isTrueupdate++;
  if (hasRisen.level || hasRisen.dungeonId) guide.update++;
}

/** Announces functions that have opened. This ends automatic fights. */
export function announce(): void {
  // Automatic fights can open functions, too.
  askForOpened();
  guideShow();
}
