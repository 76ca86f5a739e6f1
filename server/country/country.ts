import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Chests } from '../../src/config/chests';
import { Functions } from '../../src/config/functions';
import type { CountryMainVo } from '../../src/country/tables';
import { HOUR } from '../../src/engine/units';
import type { ServerNameVo } from '../../src/login/tables';
import type { Body, Shape } from '../core/body';
import { request, type Store, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { sendTotal } from '../core/goods';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { neighbours } from '../people/neighbours';

// Every game server is a country. Its wealth is the sum of what everybody has given. Neighbours give something each
// day, and players add to the wealth by what they do.

const levels = rows<Row<typeof CountryMainVo>>('contry');
const boxes = rows<Row<typeof TaskBoxVo>>('task_box', 'level', 'type');
const names = rows<Row<typeof ServerNameVo>>('server_name');
export const countryName = ({ id }: Zone): string => names.find(id)!.name;

export const trades = ['medicine', 'fish', 'wood'] as const;
type Trade = (typeof trades)[number];
type Wealth = Trade | 'contry_exp';

/** What the most generous neighbour gives a day. */
const BEST_GIFT = 2000;
/** What each further neighbour gives, as a factor of the one before. */
const NEXT_FACTOR = 0.88;
/** Days before the opening of the game server on which neighbours have begun to give. */
const DAYS_BEFORE = 7;
/** The hour at which neighbours begin to give each day. They end at midnight. */
const FIRST_HOUR = 8;

/** The share of today's gifts that neighbours have given by now. */
const partOfDay = ({ world }: Zone): number =>
  Math.max(0, ((world.now() - world.today()) / HOUR - FIRST_HOUR) / (24 - FIRST_HOUR));

/** What the neighbour at that place has given, today and in all. */
export function givenBy(zone: Zone, place: number): { today: number; total: number } {
  const daily = BEST_GIFT * NEXT_FACTOR ** (place - 1);
  const part = partOfDay(zone);
  return { today: Math.floor(daily * part), total: Math.floor(daily * (DAYS_BEFORE + zone.day - 1 + part)) };
}

/** What players have given in all. */
const saved = slice('nation', (_zone: Zone) => ({ contry_exp: 0, medicine: 0, fish: 0, wood: 0 }));

function totalOf(zone: Zone, kind: Wealth): number {
  const all = neighbours(zone).reduce((sum, { place }) => sum + givenBy(zone, place).total, 0);
  return saved(zone)[kind] + (kind === 'contry_exp' ? all : Math.floor(all / trades.length));
}

interface LevelProgress {
  lv: number;
  /** Points since that level was reached. */
  exp: number;
}

export function standingOf(zone: Zone, kind: Wealth): LevelProgress {
  let exp = totalOf(zone, kind);
  const isTrade = kind !== 'contry_exp';
  let lv = isTrade ? 0 : 1;
  for (;;) {
    const step = isTrade ? boxes.find(lv + 1, Chests.trades)?.value : levels.find(lv)?.contry_exp;
    if (!step || exp < step) return { lv, exp };
    exp -= step;
    lv++;
  }
}
export const countryLevel = (zone: Zone): number => standingOf(zone, 'contry_exp').lv;

/** The country's state, as all windows of the client take it. */
export function countryInfo(zone: Zone) {
  const fields = trades.flatMap((trade) => {
    const { lv, exp } = standingOf(zone, trade);
    return [
      [`${trade}Lv`, lv],
      [`${trade}Exp`, exp],
    ];
  });
  return { ...standingOf(zone, 'contry_exp'), ...Object.fromEntries(fields) };
}

/** Goods that all players of a game server collect together. */
const common = (kind: Wealth): Store => ({
  held: ({ zone }) => totalOf(zone, kind),
  add(player, _id, count) {
    saved(player.zone)[kind] += count;
    const { lv, exp } = standingOf(player.zone, kind);
    sendTotal(player, { type: kind, itemId: lv, number: exp });
  },
});
export const commonGoods: Record<Wealth, Store> = {
  contry_exp: common('contry_exp'),
  medicine: common('medicine'),
  fish: common('fish'),
  wood: common('wood'),
};

/** A request for players to whom the country is open. Refuses others. */
export const citizen = <S extends Shape, Answer>(shape: S, run: (player: Player, body: Body<S>) => Answer) =>
  request(shape, (player, body) => {
    requireOpen(player, Functions.country);
    return run(player, body);
  });
