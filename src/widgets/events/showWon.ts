import { getRewards } from '../../config/formats/rewards';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { tellGain } from '../../config/tellGain';
import { askFeatures, isOpen, tellFeatures } from '../../core/feature';
import type { RewardNews } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import type { Component } from '../../engine/component';
import { isShown } from '../../engine/stage';
import { visit } from '../visit';

/** A button that leads to where the prize is used; most others make the line-up grow. */
function wayToUse(rewards: string): RewardNews['more'] {
  const [prize] = getRewards(rewards);
  if (!(prize instanceof ItemVo) || !prize.use_guide || !isOpen(prize.lock)) return askFeatures('useOfGoods');
  return { deed: getLanguage(1016640 /* 拿去用 */), press: () => visit(prize.use_guide) };
}

/**
 * Shows what a game has brought: large while the player looks on, and in passing to who has left it meanwhile. Who can't play
 * on is led to what the prize is good for.
 */
export function showWon(
  game: Component,
  rewards: string,
  { more = wayToUse(rewards), ...news }: RewardNews = {},
): void {
  if (isShown(game)) tellFeatures('showRewards', rewards, { ...news, more });
  else for (const gain of getRewards(rewards)) tellGain(gain);
}
