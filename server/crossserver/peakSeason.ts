import { seasonPay, trackRest } from '../../content/tables/email_peak';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Boards } from '../../src/config/boards';
import { Chests } from '../../src/config/chests';
import { Functions } from '../../src/config/functions';
import { POOL } from '../../src/crossserver/peak/rules';
import type { fristZhdVo } from '../../src/crossserver/peak/tables';
import { assign } from '../../src/engine/assign';
import { DAY } from '../../src/engine/units';
import { prizeOf } from '../activity/standings';
import { slice } from '../core/feature';
import { openingStage } from '../core/gates';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import type { World } from '../core/world';
import { Neighbour, near, neighbours, powerOf } from '../people/neighbours';
import { dayAt } from '../people/veteran';
import { battleValues, type Hero, heroes } from '../player/heroes';
import { fightingOf } from '../player/strength';
import { sendLetter } from '../social/email';

// What players reach in the peak battles. A season is a month: then everybody is paid and begins at the foot again.

type Chest = Row<typeof TaskBoxVo>;
const chests = rows<Chest>('task_box');
const segments = rows<Row<typeof fristZhdVo>>('hd_peakedness').all;
const chestsOf = (type: number): Chest[] =>
  chests.all.filter((chest) => chest.type === type).sort((a, b) => a.level - b.level);
export const boxes = chestsOf(Chests.matches);
const track = { free: chestsOf(Chests.season), paid: chestsOf(Chests.seasonPass) };

/** The month that time is in. */
export function seasonAt(time: number): { begin: number; end: number } {
  const date = new Date(time);
  const first = (months: number) => new Date(date.getFullYear(), date.getMonth() + months).getTime();
  return { begin: first(0), end: first(1) };
}

/** Matches bring less and less: 880 after a hundred, 1015 after three hundred. */
const PLATEAU = 1017;
const scoreAfter = (matches: number, plateau = PLATEAU): number => Math.round(plateau * (1 - Math.exp(-matches / 50)));

/** Days of the season on which the battles were open to somebody who has come that far without being played. */
const daysOpen = ({ past }: Player, time: number): number =>
  Math.max(0, Math.min((time - seasonAt(time).begin) / DAY, dayAt(past) - dayAt(openingStage(Functions.peak))));

/** Players who began far on the road have been here on each of those days. */
const VETERANS_MATCHES = 4;
const UNCLAIMED_CHESTS = 2;

/** When the present season has begun. It is known as soon as a player takes part. */
const seasons = slice('peakSeason.seasons', (world: World) => ({ begin: seasonAt(world.now()).begin }));

export const career = slice('peakSeason.career', (player: Player) => {
  seasons(player.world);
  const isVeteran = player.past > 0 && !(player instanceof Neighbour);
  const matches = isVeteran ? Math.ceil(daysOpen(player, player.world.now()) * VETERANS_MATCHES) : 0;
  const score = scoreAfter(matches);
  return {
    /** Ids of the heroes whom the player brings. */
    pool: isVeteran ? strongest(player) : [],
    score,
    /** The highest of the season: the track goes by it. */
    best: score,
    matches,
    /** Wins in a row. */
    streak: 0,
    /** Matches of today, and the chests taken for them. */
    today: 0,
    boxes: [] as number[],
    /** Chests of the track that were taken, by their ids. */
    taken: track.free
      .filter(({ value }) => value <= score)
      .slice(0, -UNCLAIMED_CHESTS)
      .map(({ id }) => id),
    hasPaid: false,
  };
});

function strongest(player: Player): number[] {
  const power = (hero: Hero) => fightingOf(battleValues(player, hero));
  const all = [...heroes(player).values()].map((hero) => ({ hero, power: power(hero) }));
  const met = new Set<number>();
  return all
    .sort((a, b) => b.power - a.power)
    .flatMap(({ hero }) => (met.has(hero.heroId) || !met.add(hero.heroId) ? [] : hero.id))
    .slice(0, POOL);
}

/** How far up the mountain a score is, from 0 to 1. */
export const heightOf = (score: number): number =>
  segments.findLastIndex(({ score_min }) => score_min <= score) / (segments.length - 1);

/** The chests of a step of the track that the player can take now. */
export function dueOf(player: Player, level: number): { free?: Chest; paid?: Chest } {
  const { best, taken, hasPaid } = career(player);
  const [free, paid] = [track.free, track.paid].map((chests) => {
    const chest = chests.find((chest) => chest.level === level);
    return chest && chest.value <= best && !taken.includes(chest.id) ? chest : undefined;
  });
  return { free, paid: hasPaid ? paid : undefined };
}

export const takenOf = (player: Player, part: 'free' | 'paid'): number[] =>
  track[part].flatMap(({ id }) => (career(player).taken.includes(id) ? id : []));

/** Points of a neighbour at that time: some play more than others, and some better. */
function scoreOf(neighbour: Neighbour, time: number): number {
  const { begin } = seasonAt(time);
  const chance = seeded(neighbour.pid * 100 + new Date(begin).getMonth());
  const matches = Math.floor(daysOpen(neighbour, time) * (1 + 9 * chance()));
  return scoreAfter(matches, PLATEAU * (0.7 + 0.3 * chance() + 0.2 * Math.exp(-neighbour.place / 40)));
}

interface Standing {
  who: Player;
  score: number;
}

/** Everybody from all game servers who had a score at that time, the highest first. */
export function standings(world: World, time = world.now()): Standing[] {
  const least = openingStage(Functions.peak);
  const played = [...world.accounts.values()].filter((account) => career(account).matches > 0);
  const others = world.zones.filter(({ open }) => open).flatMap((zone) => neighbours(zone));
  return [
    ...played.map((who) => ({ who, score: career(who).score })),
    ...others.filter((other) => other.dungeonId > least).map((other) => ({ who: other, score: scoreOf(other, time) })),
  ]
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
}

/** How many of about the same score may be met. */
const CLOSE_RIVALS = 20;

/** An opponent whom the computer plays, with about the player's score. */
export function rivalFor(player: Player): Player {
  const { world, zone } = player;
  const { score } = career(player);
  const close = standings(world)
    .filter(({ who }) => who instanceof Neighbour)
    .sort((a, b) => Math.abs(a.score - score) - Math.abs(b.score - score))
    .slice(0, CLOSE_RIVALS);
  // In the first hours of a season there may be no scores to compare.
  return close.length ? world.pick(close).who : near(zone, powerOf(player), 1)[0];
}

/** Pays everybody when a month has begun, and hands out what was left on the track. */
export function endSeason(world: World): void {
  const last = seasons(world);
  const { begin } = seasonAt(world.now());
  if (last.begin === begin) return;
  last.begin = begin;
  const order = standings(world, begin - 1).map(({ who }) => who);
  for (const player of world.accounts.values()) {
    const record = career(player);
    const place = order.indexOf(player) + 1;
    const prize = prizeOf(Boards.peak, place);
    if (prize) sendLetter(player, seasonPay, prize, place);
    const left = track.free.flatMap(({ level }) =>
      Object.values(dueOf(player, level)).flatMap((chest) => chest?.reward ?? []),
    );
    if (left.length) sendLetter(player, trackRest, left.join(';'));
    assign(record, { score: 0, best: 0, matches: 0, streak: 0, taken: [], hasPaid: false });
  }
}
