import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import type { Lessons } from '../../core/hooks';
import { BagData } from '../bag/BagData';
import { RecruitData } from './RecruitData';
import { NORMAL, PREMIUM } from './rules';

/** Whether the first draw is free. The window opens with the high draws. */
const canDraw = () => !((RecruitData.instance.list[PREMIUM - 1]?.time ?? 0) > 0);
const canDrawTen = () => RecruitData.instance.getPrice(NORMAL, true).tokens >= 10;

/** Whether the drinks are enough for the best guest. Until the guests are known, this counts as true. */
const isGuestInReach = () => !RecruitData.instance.heros.length || RecruitData.instance.isGuestSure;
function canGiveDrinks(): boolean {
  const { guest } = RecruitData.instance;
  const isWon = !!guest && guest.intimacy >= guest.totalIntimacy;
  return BagData.instance.getCount(Items.liqueur) > 0 && !isWon && isGuestInReach();
}

export const recruitLessons: Lessons['lessons'] = {
  [Guides.firstDraw]: { 1: { canDo: canDraw, last: 2 } },
  [Guides.tenDraws]: { 1: { canDo: canDrawTen, last: 2 } },
  // A player who has given all the drinks goes on with the invitation.
  [Guides.tavern]: { 1: { canDo: canGiveDrinks, last: 5 }, 2: { canDo: isGuestInReach, last: 5 } },
};
