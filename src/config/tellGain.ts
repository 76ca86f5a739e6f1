import { flyRewards } from '../core/anim/flyRewards';
import type { IItemDisplay } from '../core/hooks';
import { ErrorCode } from '../core/text/ErrorCode';
import { ErrorCodeUnit } from '../core/text/ErrorCodeUnit';
import { getLanguage } from '../core/text/LanguageManager';
import { getRewards } from './formats/rewards';
import { ConfigManager } from './loading/ConfigManager';

/** Lets goods fly to the bag: `fly('[gold:-1:20]')`. */
export const fly = (rewards: string): void => flyRewards(getRewards(rewards));

/** Shows a toast with what the player has received. A single thing has no count. */
export const tellGain = (gain: Partial<IItemDisplay>): void => ErrorCode.addCode(0, wordsOf(gain));

/** Removes the toasts about these gains from the screen, as a window now shows the gains. */
export const takeBack = (gains: readonly Partial<IItemDisplay>[]): void => {
  for (const gain of gains) ErrorCodeUnit.take(wordsOf(gain));
};

function wordsOf({ name = '', quality = 0, num }: Partial<IItemDisplay>): string {
  const color = ConfigManager.instance.getColor1(quality);
  const count = num ? ` x${num}` : '';
  return `${getLanguage(1002010 /* 获得 */)} <font color='${color}'>${name}</font>${count}`;
}
