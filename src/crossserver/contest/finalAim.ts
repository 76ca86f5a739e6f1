import { HDRankRewardDefinition } from '../../activity/hub/tables';
import { Boards } from '../../config/boards';
import { getRewards, withCount } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { UI_ID_CROSSSERVICE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { Aim } from '../../core/hooks';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { iconOf } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { CrossServiceData } from './CrossServiceData';
import { daysToFinal } from './finalClock';
import { FINAL_HOUR, FINALISTS } from './rules';

const evenings = [1016610 /* 今晚 */, 1016611 /* 明晚 */];

/**
 * The player's rank before Saturday's final, and the champion's prize. Undefined for players who haven't fought this
 * week.
 */
export function finalAim(): Aim | undefined {
  const { rank, missing, openState } = CrossServiceData.instance;
  const days = daysToFinal();
  if (!isOpen(Functions.contest) || rank < 1 || openState || days === undefined) return undefined;
  const isIn = rank <= FINALISTS;
  // On Saturday, players who haven't qualified have nothing to aim at until the next week.
  if (!days && !isIn) return undefined;
  const evening = getLanguage(evenings[days] ?? 1016612 /* 周六 */);
  const [first] = HDRankRewardDefinition.instance.getListVo(Boards.final);
  const [prize] = getRewards(first.reward).sort((a, b) => b.quality - a.quality);
  const says = getLanguage(1016615 /* {0}{1}点，… */, evening, FINAL_HOUR, FINALISTS, withCount(prize));
  return {
    name: getLanguage(1016613 /* 比武{0}名 */, rank),
    distance: isIn ? getLanguage(1016616 /* {0}决战 */, evening) : getLanguage(1016614 /* 差{0}分入围 */, missing),
    quality: prize.quality,
    pic: iconOf(prize),
    follow() {
      visit(`1,${UI_ID_CROSSSERVICE},${days ? 0 : 1}`);
      ErrorCode.addLanguage(says);
    },
  };
}
