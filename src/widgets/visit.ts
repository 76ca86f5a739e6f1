import { ErrorCode } from '../core/text/ErrorCode';
import type { Way } from '../core/ui/places';
import { GuideManager } from './GuideManager';

const NOT_YET = 2;

/** Goes where a button's link leads, as "1,213,0"; the player is told when there is nothing yet. */
export function visit(link: string): void {
  if (GuideManager.leads(link)) GuideManager.show(link);
  else ErrorCode.addCode(NOT_YET);
}

/** Goes where a sign or a red dot of a feature leads. */
export const follow = (way: Way): void => (typeof way === 'string' ? visit(way) : way());
