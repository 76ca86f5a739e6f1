import { RoleData } from '../player/RoleData';
import { askForOpened } from './firstLook';
import { GuideData } from './tutorial/GuideData';
import { guideShow, hasNews, noteOpened, pointOut } from './tutorial/lessons';
import { GUIDED_TO } from './tutorial/rules';

/** The tutorial takes note of how far the player has come: what that opens is announced. */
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
 * What has opened is announced. A player who watches the campaign's fights go by hears of it at their end, which has come
 * for a newcomer: news would pile up.
 */
export function announce(): void {
  noteOpened();
  // Automatic fights open things, too.
  askForOpened();
  const role = RoleData.instance;
  if (role.autoFight) pointOut();
  if (!role.autoFight) guideShow();
  else if (role.dungeonId <= GUIDED_TO && hasNews()) role.holdFights();
}
