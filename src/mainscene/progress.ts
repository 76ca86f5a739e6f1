import { RoleData } from '../player/RoleData';
import { askForOpened } from './firstLook';
import { GuideData } from './tutorial/GuideData';
import { guideShow, hasNews, noteOpened, pointOut } from './tutorial/lessons';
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

/**
 * Announces functions that have opened. During automatic fights the player hears of them at the end. For new players
 * automatic fights stop for that, so that news don't pile up.
 */
export function announce(): void {
  noteOpened();
  // Automatic fights can open functions, too.
  askForOpened();
  const role = RoleData.instance;
  if (role.autoFight) pointOut();
  if (!role.autoFight) guideShow();
  else if (role.dungeonId <= GUIDED_TO && hasNews()) role.holdFights();
}
