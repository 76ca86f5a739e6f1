import { getRewards } from '../../config/formats/rewards';
import { showGain } from '../../config/showGain';
import type { Component } from '../../engine/component';
import { isOnStage } from '../../engine/stage';
import { ShowRwPanel } from '../dialogs/ShowRwPanel';

/** Shows the rewards of a game. If the player has left the game, only a short message appears. */
export function showWon(game: Component, rewards: string): void {
  if (isOnStage(game)) ShowRwPanel.instance.show(rewards);
  else for (const gain of getRewards(rewards)) showGain(gain);
}
