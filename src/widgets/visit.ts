import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import type { Way } from '../core/ui/places';
import { GuideManager } from './GuideManager';

/** Follows a link such as "1,213,0". If it leads nowhere, a message says so. */
export function visit(link: string): void {
  if (GuideManager.leads(link)) GuideManager.show(link);
  else ErrorCode.addCode(Codes.unknown);
}

/** Goes where a sign or a red dot leads. */
export const follow = (way: Way): void => (typeof way === 'string' ? visit(way) : way());
