import { prizesOf } from '../../server/activity/chance';
import { tuned, tunedText } from '../../server/core/tables';
import { EGG_SHOP } from '../../src/activity/chance/rules';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { entriesOf } from './bag';
import { worthOf } from './worth';

// Games of chance: what a play costs in gold, what it brings, and how many plays a day are free.

interface Game {
  name: string;
  /** Price of a play in gold. Undefined if gold can't buy plays. */
  price?: number;
  /** The value of the prizes on average, and the gold among them. */
  worth: number;
  gold: number;
  free: number;
}

const goldIn = (reward = ''): number =>
  entriesOf(reward).reduce((sum, [coding, , count]) => sum + (coding === 'gold' ? count : 0), 0);

function game(name: string, shop: number, free: number, price?: number, more = 0): Game {
  const prizes = prizesOf(shop);
  const whole = prizes.reduce((sum, { weight = 0 }) => sum + weight, 0);
  const average = (value: (reward?: string) => number) =>
    prizes.reduce((sum, { reward, weight = 0 }) => sum + (value(reward) * weight) / whole, 0);
  return { name, price, worth: average(worthOf) + more, gold: average(goldIn), free };
}

const hammer = tuned(Tuning.eggWithoutHammer);
/** How many hammers or tokens the first deeds of a day bring. */
const DEEDS_A_DAY = 5;
/** What a token is worth in the event's shop. Each spin of a ranked wheel gives one. */
const PIECE_PRICE = 12;
const prices = (ids: readonly number[]): number[] => ids.map((id) => goldIn(tunedText(id)));
const feasts = prices(Tuning.festivalSpins);
const seasons = prices(Tuning.seasonSpins);
const ranked = prices([Tuning.beastSpin, Tuning.weaponSpin]);
const wish = tunedText(Tuning.wishingTree);

export const games: Game[] = [
  game('eggs', EGG_SHOP, 1 + DEEDS_A_DAY, hammer),
  game('boxes', Halls.luckyBoxes, 1),
  game('morning wheel', Halls.luckyWheel, 1),
  ...[Halls.newYearWheel, Halls.lanternWheel, Halls.flowerWheel, Halls.moonWheel].map((hall, k) =>
    game(`feast ${k + 1}`, hall, 1, feasts[k]),
  ),
  ...[Halls.springWheel, Halls.summerWheel, Halls.autumnWheel, Halls.winterWheel].map((hall, k) =>
    game(`season ${k + 1}`, hall, 1, seasons[k]),
  ),
  game('pets', Halls.petWheel, 0, ranked[0], PIECE_PRICE),
  game('weapons', Halls.weaponWheel, 0, ranked[1], PIECE_PRICE),
  { name: 'wishing tree', worth: worthOf(wish), gold: 0, free: DEEDS_A_DAY },
];
