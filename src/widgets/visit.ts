import { ErrorCode } from '../core/text/ErrorCode';
import type { Way } from '../core/ui/places';
import { GuideManager } from './GuideManager';

const NOT_YET = 2;

/** Follows a link such as "1,213,0". If it leads nowhere, a message says so. */
export function visit(link: string): void {
  if (GuideManager.leads(link)) GuideManager.show(link);
  else ErrorCode.addCode(NOT_YET);
}

/** Goes where a sign or a red dot leads. */
export const follow = (way: Way): void => (typeof way === 'string' ? visit(way) : way());
