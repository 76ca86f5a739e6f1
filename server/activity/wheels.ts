import { Boards } from '../../src/config/boards';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { id, oneOf } from '../core/body';
import { countDeed } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request } from '../core/feature';
import { exchange, grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import { accountOf } from '../people/neighbours';
import { goods, goodsOf } from '../shop/sales';
import { drawPrizes, prizesOf } from './chance';
import { recordOf, running } from './events';
import { prizeOf, score, standings } from './standings';
import { wornTitle } from './targets/titles';

// Wheels that turn for gold, some of them with a ranking, and the days of recruiting, which have a ranking too.

const [festival, season] = [Tuning.festivalSpins, Tuning.seasonSpins];
/** Price of a spin, by hall. */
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
const spins: HallRules<{ useCnt: number }> = { milestones: true, begin: () => ({ useCnt: 0 }) };

const spin = (hall: keyof typeof wheels) =>
  request({}, (player) => {
    const record = running<{ useCnt: number }>(player, hall);
    pay(player, tunedText(wheels[hall]));
    record.useCnt++;
    countDeed(player, 'luck');
    return drawPrizes(player, prizesOf(hall), 1);
  });

/** The score that the neighbour at a place has after a part of the event's time. `gone` is that part, from 0 to 1. */
const pace = (place: number, gone: number): number => (400 / place ** 0.7) * gone;

interface WheelRecord {
  group: number;
  /** Spins or recruits. */
  num: number;
}
const ranked: HallRules<WheelRecord> = {
  begin: () => ({ group: 1, num: 0 }),
  due: (player, record) => prizeOf(Boards.wheels, placeOf(player, record)),
};
const placeOf = (player: Player, record: EventRecord): number =>
  standings(player, record, Boards.wheels, pace).find(({ pid }) => pid === player.pid)?.rank ?? 0;

/** Makes ten or a hundred spins. Each also gives a token for the event's shop. */
const turntable = (hall: number, price: number, token: string) =>
  request({ num: oneOf(10, 100) }, (player, { num }) => {
    const record = running<WheelRecord>(player, hall);
    player.quietly(() => exchange(player, tunedText(price), `[${token}:-1:1]`, num));
    const won = drawPrizes(player, prizesOf(hall), num);
    record.num += num;
    score(player, record, record.num);
    return won.map((prize) => goods.find(prize)!.reward).join(';');
  });

/** Somebody who comes each evening and pays nothing recruits at least this many heroes a day, on average. */
export const RECRUITS_A_DAY = 20;

/** Marks of the steps of recruiting: 1 can be claimed, 2 is claimed. */
const [DUE, CLAIMED] = [1, 2];
function countRecruits(player: Player, record: EventRecord & WheelRecord, amount: number, mark = DUE): void {
  record.num += amount;
  score(player, record, record.num);
  for (const { id, condition = 0 } of goodsOf(Halls.recruiting)) {
    if (record.num >= condition) record.goodsMap[id] ??= mark;
  }
}
const recruits: HallRules<WheelRecord> = {
  ...ranked,
  countDeed(player, record, deed, amount) {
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
      const places = standings(player, running(player, rankings[type]), Boards.wheels, pace);
      const ranks = places.map((one) => ({ ...one, titleId: wornTitle(accountOf(player.world, one.pid)!) }));
      return { ranks, rankUser: ranks.find(({ pid }) => pid === player.pid) ?? { rank: 0 } };
    }),
    WAR_DAVLENREWARD: request({ shopListId: id }, (player, { shopListId }) => {
      const { goodsMap } = running(player, Halls.recruiting);
      if (goodsMap[shopListId] !== DUE) throw new Refusal(Codes.missing);
      goodsMap[shopListId] = CLAIMED;
      grantQuietly(player, goods.find(shopListId)!.reward);
    }),
  },
  // Shops that take the tokens of the wheels. They sell only while their wheel is on.
  shops: {
    [Halls.petShop]: { sells: (player) => !!recordOf(player, Halls.petWheel) },
    [Halls.weaponShop]: { sells: (player) => !!recordOf(player, Halls.weaponWheel) },
  },
} satisfies Feature;
