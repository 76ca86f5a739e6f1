import type { IItemDisplay } from '../core/hooks';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { ConfigManager } from './loading/ConfigManager';

/** Says in passing what the player has received. What comes one by one has no number. */
export function tellGain({ name = '', quality = 0, num }: Partial<IItemDisplay>): void {
  const color = ConfigManager.instance.getColor1(quality);
  const count = num ? ` x${num}` : '';
  ErrorCode.addCode(0, `${getLanguage(1002010 /* 获得 */)} <font color='${color}'>${name}</font>${count}`);
}
