import { cardGains } from '../../src/activity/welfare/rules';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import type { EventRecord, Feature, HallRules } from '../core/feature';
import { grant } from '../core/goods';
import type { Player } from '../core/player';
import { tuned } from '../core/tables';
import { goods } from '../shop/sales';
import { recordOf } from './events';

// Cards that are paid once. They give gold at once, something every day, and more idle rewards.

/** What the idle card adds: percent of the rewards, hours of the chest, and quick rewards a day. */
const idleGains = { rate: Tuning.idleCardGain, hours: Tuning.idleCardHours, claims: Tuning.idleCardClaims };

const cardsOf = (player: Player, hall: number): string[] => Object.keys(recordOf(player, hall)?.goodsMap ?? {});

/** What a player's cards add to idle rewards. `what` is one of the names in `idleGains`. */
export function cardsGain(player: Player, what: keyof typeof idleGains): number {
  const idle = cardsOf(player, Halls.idleCard).length ? tuned(idleGains[what]) : 0;
  if (what !== 'rate') return idle;
  return cardsOf(player, Halls.monthCards).reduce((sum, card) => sum + tuned(cardGains[Number(card)]), idle);
}

interface Cards {
  days: Record<number, number>;
  /** Cards that wait until the present one is over. */
  more: Record<number, number>;
}

// `days` counts the gifts that were claimed of each card. `goodsMap` holds the mark that the client reads. For a month
// card it is the number of days, below 0 if today's gift is taken. For the idle card it is 1 if today's gift is taken.
const rules = (markOf: (days: number, isTaken: boolean) => number): HallRules<Cards> => ({
  begin: () => ({ days: {}, more: {} }),
  bought(player, { goodsMap, days, more }, { id, pay_give }) {
    // Two orders may have been paid. Then the second card begins when the first is over.
    if (id in goodsMap) more[id] = (more[id!] ?? 0) + 1;
    else {
      days[id!] = 0;
      goodsMap[id!] = markOf(0, false);
    }
    if (pay_give) grant(player, some({ gold: pay_give }));
  },
  claim(_, { goodsMap, days }, { id }) {
    if (!(id! in goodsMap) || goodsMap[id!] !== markOf(days[id!], false)) return false;
    goodsMap[id!] = markOf(++days[id!], true);
    return true;
  },
  newDay: (_, record) => renew(record, markOf),
});

/** Begins a new day: gifts can be claimed again, and cards that have run out can be bought again. */
function renew(
  { goodsMap, days, more }: EventRecord & Cards,
  markOf: (days: number, isTaken: boolean) => number,
): void {
  for (const { id = 0, condition } of Object.keys(goodsMap).map((card) => goods.find(card)!)) {
    const isOver = !!condition && days[id] >= condition;
    if (isOver && !more[id]) {
      delete goodsMap[id];
      continue;
    }
    if (isOver) {
      more[id]--;
      days[id] = 0;
    }
    goodsMap[id] = markOf(days[id], false);
  }
}

const onceAtATime = (hall: number) => ({
  sells: (player: Player, { id }: { id?: number }) => !cardsOf(player, hall).includes(String(id)),
});

export const monthCardsFeature = {
  halls: {
    [Halls.monthCards]: rules((days, isTaken) => (isTaken ? -days : days)),
    [Halls.idleCard]: rules((_, isTaken) => Number(isTaken)),
  },
  shops: { [Halls.monthCards]: onceAtATime(Halls.monthCards), [Halls.idleCard]: onceAtATime(Halls.idleCard) },
} satisfies Feature;
