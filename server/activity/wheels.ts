import { Boards } from '../../src/config/boards';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { id, oneOf } from '../core/body';
import { did } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request } from '../core/feature';
import { exchange, grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import { goods, goodsOf } from '../shop/sales';
import { recordOf, running, tellEvent } from './events';
import { drawPrizes, prizesOf } from './luck';
import { prizeOf, score, standings } from './standings';

// Wheels that are turned for gold, those that are also ranked by it, and the days on which recruiting is.

const [festival, season] = [Tuning.festivalSpins, Tuning.seasonSpins];
/** What a spin of each hall costs. */
const wheels = {
  [Halls.newYearWheel]: festival[0],
  [Halls.lanternWheel]: festival[1],
  [Halls.flowerWheel]: festival[2],
  [Halls.moonWheel]: festival[3],
  [Halls.springWheel]: season[0],
  [Halls.summerWheel]: season[1],
  [Halls.autumnWheel]: season[2],
  [Halls.winterWheel]: season[3],
};
interface Spins {
  /** Spins that cost nothing, and all that were made. */
  cnt: number;
  useCnt: number;
}
/** One spin a day is free, and lost if the player doesn't come. */
const spins: HallRules<Spins> = {
  milestones: true,
  begin: () => ({ cnt: 1, useCnt: 0 }),
  newDay(_, record) {
    record.cnt = 1;
  },
  played(_, record, evenings) {
    record.useCnt = evenings;
  },
};
const feastWheels = [Halls.newYearWheel, Halls.lanternWheel, Halls.flowerWheel, Halls.moonWheel];
/** Another one for today, on the wheel of the feast that is on. */
export function giveSpin(player: Player): void {
  for (const hall of feastWheels) {
    const record = recordOf<Spins>(player, hall);
    if (!record) continue;
    record.cnt++;
    tellEvent(player, hall);
  }
}

const spin = (hall: keyof typeof wheels) =>
  request({}, (player) => {
    const record = running<Spins>(player, hall);
    if (record.cnt > 0) record.cnt--;
    else pay(player, tunedText(wheels[hall]));
    record.useCnt++;
    did(player, 'luck');
    return drawPrizes(player, prizesOf(hall), 1);
  });

/** What the neighbour at place i has by the end. */
const pace = (place: number, gone: number): number => (400 / place ** 0.7) * gone;

interface Ranked {
  group: number;
  /** Spins or recruits. */
  num: number;
}
const ranked: HallRules<Ranked> = {
  begin: () => ({ group: 1, num: 0 }),
  due: (player, record) => prizeOf(Boards.wheels, placeOf(player, record)),
};
const placeOf = (player: Player, record: EventRecord): number =>
  standings(player, record, Boards.wheels, pace).find(({ pid }) => pid === player.pid)?.rank ?? 0;

/** Ten or a hundred spins at once. Each also brings a piece of what the event's shop takes. */
const turntable = (hall: number, price: number, token: string) =>
  request({ num: oneOf(10, 100) }, (player, { num }) => {
    const record = running<Ranked>(player, hall);
    player.quietly(() => exchange(player, tunedText(price), `[${token}:-1:1]`, num));
    const won = drawPrizes(player, prizesOf(hall), num);
    record.num += num;
    score(player, record, record.num);
    return won.map((prize) => goods.find(prize)!.reward).join(';');
  });

/** What somebody recruits at least on average who comes each evening and pays nothing. */
export const RECRUITS_A_DAY = 20;

/** Steps of what was recruited: 1 can be claimed, 2 is. */
const [DUE, CLAIMED] = [1, 2];
function countRecruits(player: Player, record: EventRecord & Ranked, amount: number, mark = DUE): void {
  record.num += amount;
  score(player, record, record.num);
  for (const { id, condition = 0 } of goodsOf(Halls.recruiting)) {
    if (record.num >= condition) record.goodsMap[id] ??= mark;
  }
}
const recruits: HallRules<Ranked> = {
  ...ranked,
  did(player, record, deed, amount) {
    if (deed !== 'recruit') return false;
    countRecruits(player, record, amount);
    return true;
  },
  played(player, record, evenings) {
    if (evenings) countRecruits(player, record, evenings * RECRUITS_A_DAY, CLAIMED);
  },
  due(player, record) {
    const left = goods.all.filter(({ id }) => record.goodsMap[id] === DUE).map(({ reward }) => reward);
    return [...left, prizeOf(Boards.wheels, placeOf(player, record))].filter(Boolean).join(';');
  },
};

const rankings = { 1: Halls.petWheel, 2: Halls.weaponWheel, 3: Halls.recruiting };

export const wheelsFeature = {
  halls: {
    ...Object.fromEntries(Object.keys(wheels).map((hall) => [hall, spins])),
    [Halls.petWheel]: ranked,
    [Halls.weaponWheel]: ranked,
    [Halls.recruiting]: recruits,
  },
  requests: {
    WAR_ZHUANPANONE: spin(Halls.newYearWheel),
    WAR_ZHUANPANTWO: spin(Halls.lanternWheel),
    WAR_ZHUANPANTHERE: spin(Halls.flowerWheel),
    WAR_ZHUANPANFOUR: spin(Halls.moonWheel),
    WAR_RBZHUANPANONE: spin(Halls.springWheel),
    WAR_RBZHUANPANTWO: spin(Halls.summerWheel),
    WAR_RBZHUANPANTHERE: spin(Halls.autumnWheel),
    WAR_RBZHUANPANFOUR: spin(Halls.winterWheel),
    WAR_DAVLENSHCHONG: turntable(Halls.petWheel, Tuning.beastSpin, 'hd_shenchong'),
    WAR_DAVLENSHQI: turntable(Halls.weaponWheel, Tuning.weaponSpin, 'hd_shenqi'),
    WAR_DAVLENPAIHANG: request({ type: oneOf(1, 2, 3) }, (player, { type }) => {
      const ranks = standings(player, running(player, rankings[type]), Boards.wheels, pace);
      return { ranks, rankUser: ranks.find(({ pid }) => pid === player.pid) ?? { rank: 0 } };
    }),
    WAR_DAVLENREWARD: request({ shopListId: id }, (player, { shopListId }) => {
      const { goodsMap } = running(player, Halls.recruiting);
      if (goodsMap[shopListId] !== DUE) throw new Refusal(Codes.missing);
      goodsMap[shopListId] = CLAIMED;
      grantQuietly(player, goods.find(shopListId)!.reward);
    }),
  },
  // Shops that take what the spins bring, and sell as long as those last.
  shops: {
    [Halls.petShop]: { sells: (player) => !!recordOf(player, Halls.petWheel) },
    [Halls.weaponShop]: { sells: (player) => !!recordOf(player, Halls.weaponWheel) },
  },
} satisfies Feature;
