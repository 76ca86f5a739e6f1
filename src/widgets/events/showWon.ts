import { getRewards } from '../../config/formats/rewards';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { tellGain } from '../../config/tellGain';
import { askFeatures, isOpen, tellFeatures } from '../../core/feature';
import type { RewardNews } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import type { Component } from '../../engine/component';
import { isOnStage } from '../../engine/stage';
import { visit } from '../visit';

/**
 * A button that leads to the place where the prize is used. If the prize has no such place, the button advises a step
 * that makes the line-up stronger.
 */
function wayToUse(rewards: string): RewardNews['more'] {
  const [prize] = getRewards(rewards);
  if (!(prize instanceof ItemVo) || !prize.use_guide || !isOpen(prize.lock)) return askFeatures('useOfGoods');
  return { deed: getLanguage(1016640 /* 拿去用 */), press: () => visit(prize.use_guide) };
}

/**
 * Shows the rewards of a game. If the player has left the game, only a short message appears. The second button leads
 * to the use of the prize.
 */
export function showWon(
  game: Component,
  rewards: string,
  { more = wayToUse(rewards), ...news }: RewardNews = {},
): void {
  if (isOnStage(game)) tellFeatures('showRewards', rewards, { ...news, more });
  else for (const gain of getRewards(rewards)) tellGain(gain);
}
