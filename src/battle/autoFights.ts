import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { RoleData } from '../player/RoleData';

/** The campaign's fights no longer begin by themselves, and the player hears of it. */
export function endAutoFights(): void {
  if (RoleData.instance.endFights()) ErrorCode.addLanguage(getLanguage(1003336 /* 自动挑战已停止 */));
}

/** The same behind a defeat: they go on once the player has won. */
export const tellLost = (): void => ErrorCode.addLanguage(getLanguage(1017020 /* 自动挑战先停下，… */));
