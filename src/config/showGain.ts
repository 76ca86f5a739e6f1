import { flySilently } from '../core/anim/flyRewards';
import type { IItemDisplay } from '../core/hooks';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { getRewards } from './formats/rewards';
import { ConfigManager } from './loading/ConfigManager';

/** Lets goods fly to the bag without a sound: `fly('[gold:-1:20]')`. */
export const fly = (rewards: string | undefined): void => flySilently(getRewards(rewards));

/** Shows a toast with what the player has received. A single thing has no count. */
export function showGain({ name = '', quality = 0, num }: Partial<IItemDisplay>): void {
  const color = ConfigManager.instance.getColor1(quality);
  const count = num ? ` x${num}` : '';
  ErrorCode.addCode(0, `${getLanguage(1002010 /* 获得 */)} <font color='${color}'>${name}</font>${count}`);
}
