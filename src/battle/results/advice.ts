import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { War, WarEnd } from '../../core/war';
import { assign } from '../../engine/assign';
import { ALMOST_PERCENT } from '../../mainscene/campaign/rules';
import { eveningsUntil } from '../../mainscene/evenings';
import { usualStepElsewhere } from '../../player/lineUp/steps';
import { RoleData } from '../../player/RoleData';
import { helpFor } from '../../widgets/bestStep';
import { goBack } from '../exit';
import { WarData } from '../WarData';

/** What a defeated player is told. */
export interface Advice {
  /** The step that helps most now. */
  step?: GrowthStep;
  /** The power that the player lacks to beat these foes. 0 if the server hasn't sent it. */
  missing: number;
  title: string;
  /** Whether the ways to all other steps stand below. */
  hasWays: boolean;
  /** Whether the title says how near a victory is, in more words than usual. */
  isLong: boolean;
  /** Whether the title only says that the player should grow. */
  isVague: boolean;
}

/** Another line-up that would help more than growth. */
function answerTo(war: War): GrowthStep | undefined {
  const { isPast } = WarData.instance;
  if (war.step) return war.step();
  return war.isView || war.hasSquad ? undefined : usualStepElsewhere(() => goBack(war, isPast));
}

/** The advice after a defeat. Some kinds of fights only have one if another line-up would help. */
export function adviceAfter({ enough = 0, lacking = 0, left = 100 }: WarEnd, war: War): Advice | undefined {
  const role = RoleData.instance;
  // What a skipped fight has taught is usually stored when this popup closes, but the advice needs it now.
  if (enough) assign(role, { enough, lacking });
  const missing = Math.max(0, enough - role.power);
  const answer = answerTo(war);
  const hasWays = !!war.advises;
  if (!answer && !hasWays) return undefined;
  const step = answer ?? helpFor(missing);
  const advice = { step, missing, hasWays, isLong: false, isVague: false };
  if (answer) return { ...advice, title: getLanguage(1012365 /* 换个阵容再来 */) };
  if (!missing) return { ...advice, title: getLanguage(1001610 /* 变强了再来 */), isVague: true };
  if (left <= ALMOST_PERCENT) return { ...advice, title: getLanguage(1016301 /* 就差一口气！ */) };
  const isLong = (step?.gain ?? 0) < missing && eveningsUntil(missing) <= 1;
  const says = isLong ? 1012452 /* 差{0}战力，一… */ : 1011664 /* 约差{0}战力 */;
  return { ...advice, title: getLanguage(says, AutoUtil.getNumberStr1(missing)), isLong };
}
