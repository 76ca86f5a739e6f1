import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { HallKinds, Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { DAY } from '../../engine/units';
import { heroesIn } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopHallDefinition } from '../../shop/tables';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { isAffordable, isGone } from '../../widgets/events/SaleRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { costsOf } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { dailyPoints } from '../hub/rules';
import { canBuy } from '../timed/sales';
import { ChinaHdData } from './ChinaHdData';
import { JieRiHdData } from './JieRiHdData';
import { EASY_LAYERS, slipsFor, slipsForSweep } from './rules';
import { JieRitaskDefinition, SummerHdDefinition, type SummerHdVo } from './tables';

// Players save an event's own money for its hero. It is kept when the event ends.

/** What is missing of a price, and how much of it an event still brings today, and on each further day. */
interface Need {
  missing: number;
  today: number;
  daily: number;
}

const missingOf = (cost: ItemRecord): number => Math.max(0, cost.num - ownedOf(cost));

/** A need that is counted in fights of a mode. */
const fightsOf = (kind: number, missing: number): Need => ({
  missing,
  today: VipData.instance.getLastTime(kind),
  daily: VipPowerDefinition.instance.getVo(kind).base_num,
});

/** Lucky slips come from the hill, even if the player only climbs the easy layers and sweeps the last one from then on. */
function slipsNeed([cost]: ItemRecord[]): Need {
  const role = RoleData.instance;
  let next = Math.max(1, ChinaHdData.instance.level);
  let tries = 0;
  for (let missing = missingOf(cost); missing > 0; tries++) {
    missing -= next > EASY_LAYERS ? slipsForSweep(role, next - 1) : slipsFor(role, next++);
  }
  return fightsOf(Attempts.climbing, tries);
}

/** Lanterns come from the feast's tasks. */
function lanternsNeed([cost]: ItemRecord[]): Need {
  const need = { missing: missingOf(cost), today: 0, daily: 0 };
  const hall = [Halls.festivalTasks, Halls.festivalErrands].find((one) => ActivityData.instance.getActState([one]));
  if (!hall) return need;
  const { ida: claimed } = JieRiHdData.instance.tasksOf(hall);
  for (const { id, reward } of JieRitaskDefinition.instance.getAll(hall)) {
    const gain = getRewards(reward).find(({ name }) => name === cost.name)?.num ?? 0;
    need.daily += gain;
    if (!claimed.includes(id)) need.today += gain;
  }
  return need;
}

/** How often the player has to beat a guest of the beach for all shells of a price. Infinity if the guest lacks one. */
function fightsFor(costs: ItemRecord[], { reward_client }: SummerHdVo): number {
  const finds = getRewards(reward_client);
  const fights = costs.map((cost) => {
    const missing = missingOf(cost);
    return missing && missing / (finds.find(({ name }) => name === cost.name)?.num ?? 0);
  });
  return Math.ceil(Math.max(...fights));
}
/** The guest of the beach who brings all shells of a price in the fewest fights. */
export function bestGuest(costs: ItemRecord[]): { guest: SummerHdVo; fights: number } {
  const hunts = SummerHdDefinition.instance.getList1(1).map((guest) => ({ guest, fights: fightsFor(costs, guest) }));
  return hunts.reduce((best, hunt) => (hunt.fights < best.fights ? hunt : best));
}

/** Points come with the first deeds of a day. */
function pointsNeed([cost]: ItemRecord[]): Need {
  const { each, usual } = dailyPoints;
  const { done = [] } = ActivityData.instance.actList[Halls.giftPoints] ?? {};
  return { missing: missingOf(cost), today: each * Math.max(0, usual - done.length), daily: each * usual };
}

function needOf(hall: number, costs: ItemRecord[]): Need {
  if (hall === Halls.giftPoints) return pointsNeed(costs);
  if (hall === Halls.climbing) return slipsNeed(costs);
  const isBeach = ShopHallDefinition.instance.getVo(hall).s_type === HallKinds.beachBarter;
  return isBeach ? fightsOf(Attempts.summer, bestGuest(costs).fights) : lanternsNeed(costs);
}

/** In how many days of the event the player has what is missing; Infinity if the event doesn't bring it. */
const daysFor = ({ missing, today, daily }: Need): number =>
  missing > today ? Math.ceil((missing - today) / daily) : 0;

/** Tells in how many days the player can pay. If the event ends before that, tells when it is on again. */
export function whenSaved(hall: number, costs: ItemRecord[]): string {
  const days = daysFor(needOf(hall, costs));
  if (!days) return getLanguage(1012560 /* 今天能攒够 */);
  if (days === Infinity) return '';
  const { endTime, nextTime } = ActivityData.instance.actList[hall] ?? {};
  if (days * DAY <= ActivityData.instance.getLastTime(hall)) return getLanguage(1012561 /* 再{0}天攒够 */, days);
  // The event begins again at once.
  if ((nextTime ?? 0) === endTime) return getLanguage(1013366 /* 不清零，再{0}… */, days);
  const next = ActivityData.instance.daysUntilNext(hall);
  return next ? getLanguage(1012565 /* {0}天后接着攒 */, next) : '';
}

/** The event's first hero whom the player doesn't have yet. */
export function heroOf(hall: number): ShopGoods | undefined {
  const owned = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  const isWanted = (goods: ShopGoods) => !isGone(goods) && heroesIn(goods.reward).some((hero) => !owned.has(hero));
  return ShopData.instance.shopLists[hall]?.find(isWanted);
}

/** In how many days the player can pay, counted from today. Between two turns of the event nothing is saved. */
function daysUntil(hall: number, costs: ItemRecord[]): number {
  const days = daysFor(needOf(hall, costs));
  const left = Math.floor(ActivityData.instance.getLastTime(hall) / DAY);
  const next = ActivityData.instance.daysUntilNext(hall);
  return days <= left || !next ? days : next + days - left - 1;
}

/** Asks whether the player really wants goods after which the event's hero comes some days later. */
export function doubtOf(goods: ShopGoods, count = 1): string {
  const { shop_id: hall, id } = goods;
  const hero = heroOf(hall);
  if (!hero || hero.id === id) return '';
  const both = costsOf(hero);
  for (const cost of both) {
    const same = costsOf(goods).find(({ name }) => name === cost.name);
    cost.num += count * (same?.num ?? 0);
  }
  const days = daysUntil(hall, both) - daysUntil(hall, costsOf(hero));
  if (!(days > 0 && days < Infinity)) return '';
  return getLanguage(1019330 /* 会让{0}晚{1… */, getRewards(hero.reward)[0].name, days);
}

/** Whether the player can have the event's hero now. */
export function canInvite(hall: number): boolean {
  const hero = heroOf(hall);
  return !!hero && isAffordable(hero);
}

/** Whether a red dot calls to an exchange. It tempts nobody to spend what the event's hero costs. */
export function callsToBuy(hall: number): boolean {
  const hero = heroOf(hall);
  const saved = hero ? costsOf(hero).map(({ name }) => name) : [];
  return canInvite(hall) || canBuy(hall, (goods) => !costsOf(goods).some(({ name }) => saved.includes(name)));
}
