import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { RoleData } from '../player/RoleData';

const STOPPED = 1003336 /* 自动挑战已停止 */;
export const LOST = 1003337 /* 这一战没能取胜，… */;

/** The campaign's fights no longer begin by themselves, and the player hears why. */
export function endAutoFights(why = STOPPED): void {
  if (RoleData.instance.endFights()) ErrorCode.addLanguage(getLanguage(why));
}
