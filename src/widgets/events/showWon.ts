import { getRewards } from '../../config/formats/rewards';
import { tellGain } from '../../config/tellGain';
import { tellFeatures } from '../../core/feature';
import type { RewardNews } from '../../core/hooks';
import type { Component } from '../../engine/component';
import { isShown } from '../../engine/stage';

/** Shows what a game has brought: large while the player looks on, and in passing to who has left it meanwhile. */
export function showWon(game: Component, rewards: string, more?: RewardNews['more']): void {
  if (isShown(game)) tellFeatures('showRewards', rewards, { more });
  else for (const gain of getRewards(rewards)) tellGain(gain);
}
