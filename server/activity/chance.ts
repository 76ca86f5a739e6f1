import { eggNews } from '../../content/tables/wf_log_luck';
import { EGG_PLACES, EGG_SHOP } from '../../src/activity/chance/rules';
import { Functions } from '../../src/config/functions';
import { HallKinds, Halls } from '../../src/config/halls';
import { Items, some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { NewsPlaces } from '../../src/social/chat/rules';
import { id, oneOf } from '../core/body';
import { midnight } from '../core/days';
import { countDeed } from '../core/deeds';
import { type Feature, type HallRules, request, type ShopRow, slice } from '../core/feature';
import { grantQuietly, held, pay } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned, tunedText } from '../core/tables';
import type { Zone } from '../core/world';
import { neighbours } from '../people/neighbours';
import { goods } from '../shop/sales';
import { announce } from '../social/announce';
import { recordOf } from './events';
import { firstDeeds } from './firstDeeds';

// Games of chance: rings of light that stop at a prize, golden eggs, and the wishing tree.

export const prizesOf = (shop: number): ShopRow[] => goods.all.filter((row) => row.shop_id === shop && row.weight);

interface Spins {
  /** Spins that are left, and spins that were made. */
  cnt: number;
  useCnt: number;
  payAmount: number;
}
/** A spin comes each morning, and others for recharging. */
const spins: HallRules<Spins> = {
  begin: () => ({ cnt: 1, useCnt: 0, payAmount: 0 }),
  newDay(_, record) {
    record.cnt++;
  },
  played(_, record, evenings) {
    record.useCnt = evenings;
  },
  milestones: true,
  recharged(_, record, rmb) {
    const price = tuned(Tuning.ringSpinRecharge);
    const before = Math.floor(record.payAmount / price);
    record.payAmount += rmb;
    record.cnt += Math.floor(record.payAmount / price) - before;
  },
};

/** Draws prizes and gives them to the player. The client itself shows them, as its light stops at each. */
export function drawPrizes(player: Player, prizes: ShopRow[], count: number): number[] {
  const drawn = Array.from({ length: count }, () => player.world.pick(prizes, ({ weight = 0 }) => weight));
  grantQuietly(player, drawn.map(({ reward }) => reward).join(';'));
  return drawn.map((prize) => prize.id);
}

function spin(player: Player, hall: number, count: number): number[] {
  const record = recordOf<Spins>(player, hall);
  if (!record || record.cnt < count) throw new Refusal(Codes.noAttempts);
  const drawn = drawPrizes(player, prizesOf(hall), count);
  record.cnt -= count;
  record.useCnt += count;
  countDeed(player, 'luck');
  return drawn;
}
const spinRequest = request(
  { shopId: oneOf(Halls.luckyBoxes, Halls.luckyWheel), type: oneOf(1, 5) },
  (player, { shopId, type }) => spin(player, shopId, type),
);

const savedEggs = slice('luck.eggs', () => ({
  /** The goods that were found in each egg; 0 for an egg that is still whole. */
  board: Array<number>(EGG_PLACES).fill(0),
  isFree: true,
}));

/** All players hear of the egg's prizes that have at most this chance, in percent. */
const RARE_CHANCE = 12;
const isRare = ({ weight = 0 }: ShopRow): boolean => weight <= RARE_CHANCE;

/** Neighbours who have found something, so that the first player has some finds to read. */
const savedFinders = slice('luck.finders', (zone: Zone) => {
  const rare = prizesOf(EGG_SHOP).filter(isRare);
  const names = neighbours(zone)
    .slice(0, 6)
    .map(({ name }) => name);
  for (const [k, name] of names.entries()) writeLog(zone, Functions.goldenEggs, 1, name, rare[k % rare.length].reward);
  return { names };
});

/** Breaks eggs. The first of the day is free. Others cost hammers, then gold. */
function smash(player: Player, places: number[]): number[] {
  const record = savedEggs(player);
  const paid = places.length - (record.isFree ? 1 : 0);
  const hammers = Math.min(paid, held(player, 'item', Items.eggHammer));
  const gold = (paid - hammers) * tuned(Tuning.eggWithoutHammer);
  pay(player, some({ eggHammer: hammers, gold }));
  record.isFree = false;
  countDeed(player, 'luck', places.length);
  const found = drawPrizes(player, prizesOf(EGG_SHOP), places.length);
  for (const [k, place] of places.entries()) record.board[place] = found[k];
  for (const prize of found.map((id) => goods.find(id)!).filter(isRare)) {
    announce(player.zone, eggNews, NewsPlaces.screen, player.name, prize.reward);
    writeLog(player.zone, Functions.goldenEggs, 1, player.name, prize.reward);
  }
  return record.board;
}

/** Places of whole eggs. If all are broken, the board gets new ones first. */
function wholeEggs(player: Player): number[] {
  const record = savedEggs(player);
  const whole = () => record.board.flatMap((prize, place) => (prize ? [] : [place]));
  if (!whole().length) record.board = Array<number>(EGG_PLACES).fill(0);
  return whole();
}

const lookAtEggs = request({}, (player) => {
  const { board, isFree } = savedEggs(player);
  return { freeUpdate: isFree ? 0 : midnight(player.world.now(), 1), goodsRewarded: board };
});
const smashOne = request({ position: id }, (player, { position }) => {
  if (!wholeEggs(player).includes(position)) throw new Refusal(Codes.missing);
  return smash(player, [position]);
});
const smashAll = request({}, (player) => smash(player, wholeEggs(player)));

const TOKENS = 'hd_xuyuan';
/** Most hammers for eggs, or tokens for wishes, that deeds bring in a day. */
const TOKENS_A_DAY = 5;

export const chanceFeature = {
  kinds: { [HallKinds.eggs]: firstDeeds(some({ eggHammer: 1 }), TOKENS_A_DAY) },
  halls: {
    [Halls.luckyBoxes]: spins,
    [Halls.luckyWheel]: spins,
    [Halls.wishingTree]: firstDeeds(`[${TOKENS}:-1:1]`, TOKENS_A_DAY),
  },
  entered: ({ zone }) => void savedFinders(zone),
  requests: {
    HUODONG2_DRAW: spinRequest,
    RIBENZHUANPAN_DRAW: spinRequest,
    /** The eggs, and when one is free again. All windows show the same board. */
    WAR_HUODONGWUCHUXUN: lookAtEggs,
    WAR_ZAJINDANCHUXUN: lookAtEggs,
    WAR_HUODONGWUFRIST: smashOne,
    WAR_ZAJINDANFRIST: smashOne,
    WAR_HUODONGWUFIVE: smashAll,
    WAR_ZAJINDANFIVE: smashAll,
    /** Makes one wish or five. */
    WAR_XUYUANSHUXY: request({ num: oneOf(1, 5) }, (player, { num }) => {
      if (!recordOf(player, Halls.wishingTree)) throw new Refusal(Codes.missing);
      pay(player, `[${TOKENS}:-1:${num}]`);
      countDeed(player, 'luck', num);
      return grantQuietly(player, tunedText(Tuning.wishingTree), num);
    }),
  },
  newDay(player) {
    const record = savedEggs(player);
    assign(record, { isFree: true, board: Array<number>(EGG_PLACES).fill(0) });
  },
} satisfies Feature;
