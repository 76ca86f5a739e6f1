import { HallKinds } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { countDeed } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request, type ShopRow } from '../core/feature';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tunedText } from '../core/tables';
import { goodsOf } from '../shop/sales';
import { halls } from './calendar';
import { recordOf, running } from './events';

// Ten cards lie face down. Each prize can be won a few times, and the price rises with each draw.

interface Cards {
  /** 1 while a card may be turned. */
  num: number;
  prayNum: number;
  /** How often each prize was won. */
  won: Record<number, number>;
}

const prizesLeft = ({ shopId, won }: EventRecord & Cards): ShopRow[] =>
  goodsOf(shopId).filter(({ id, buy_number = 0 }) => (won[id] ?? 0) < buy_number);
const draw = ({ world }: Player, record: EventRecord & Cards): ShopRow =>
  world.pick(prizesLeft(record), ({ weight = 0 }) => weight);

const cards: HallRules<Cards> = {
  begin: () => ({ num: 0, prayNum: 0, won: {} }),
  // A draw that was paid for and not used is made when the event ends.
  due: (player, record) => (record.num ? draw(player, record).reward : ''),
};

/** The record of the card game that is on now. Several games of a `kind` take turns. */
function gameOf(player: Player, kind: number): EventRecord & Cards {
  const games = halls.all.filter(({ s_type }) => s_type === kind).map(({ id }) => id);
  return running<Cards>(player, games.find((hall) => recordOf(player, hall)) ?? games[0]);
}

const gameState = (kind: number) =>
  request({}, (player) => {
    const { num, prayNum, won } = gameOf(player, kind);
    return { num, prayNum, goodsMap: won };
  });

const startGame = (kind: number, prices: number) =>
  request({}, (player) => {
    const record = gameOf(player, kind);
    if (record.num) return;
    if (!prizesLeft(record).length) throw new Refusal(Codes.missing);
    const list = tunedText(prices).split(';');
    pay(player, list[Math.min(record.prayNum, list.length - 1)]);
    record.num = 1;
  });

const turn = (kind: number) =>
  request({}, (player) => {
    const record = gameOf(player, kind);
    if (!record.num) throw new Refusal(Codes.missing);
    const { id, reward } = draw(player, record);
    record.num = 0;
    record.prayNum++;
    record.won[id] = (record.won[id] ?? 0) + 1;
    grantQuietly(player, reward);
    countDeed(player, 'luck');
    return { id, num: record.won[id] };
  });

export const cardsFeature = {
  kinds: { [HallKinds.cards]: cards, [HallKinds.moreCards]: cards },
  requests: {
    WAR_GOODLUCKCHAKCHAKAN: gameState(HallKinds.cards),
    WAR_GOODLUCKCHAK: startGame(HallKinds.cards, Tuning.luckCards),
    WAR_GOODLUCKCHOUJ: turn(HallKinds.cards),
    WAR_GOODLUCKCHAKCHAKANONE: gameState(HallKinds.moreCards),
    WAR_GOODLUCKCHAKONE: startGame(HallKinds.moreCards, Tuning.twinLuckCards),
    WAR_GOODLUCKCHOUJONE: turn(HallKinds.moreCards),
  },
} satisfies Feature;
