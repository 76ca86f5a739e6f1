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
import { type Hero, heroes, heroRowOf } from '../player/heroes';
import { sendLetter } from '../social/email';

// Scores and rewards of the peak battles. A season is a month. At its end everybody is paid and begins at 0 again.

type Chest = Row<typeof TaskBoxVo>;
const boxes = rows<Chest>('task_box');
const segments = rows<Row<typeof fristZhdVo>>('hd_peakedness').all;
const chestsOf = (type: number): Chest[] =>
  boxes.all.filter((chest) => chest.type === type).sort((a, b) => a.level - b.level);
export const matchBoxes = chestsOf(Chests.matches);
const track = { free: chestsOf(Chests.season), paid: chestsOf(Chests.seasonPass) };

/** The month that contains that time. */
export function seasonAt(time: number): { begin: number; end: number } {
  const date = new Date(time);
  const first = (months: number) => new Date(date.getFullYear(), date.getMonth() + months).getTime();
  return { begin: first(0), end: first(1) };
}

/** The score that neighbours get closer to with each match: 880 after a hundred, 1015 after three hundred. */
const PLATEAU = 1017;
const scoreAfter = (matches: number, plateau = PLATEAU): number => Math.round(plateau * (1 - Math.exp(-matches / 50)));

/** On how many days of the season the battles were open to an account that didn't play by itself. */
const daysOpen = ({ past }: Player, time: number): number =>
  Math.max(0, Math.min((time - seasonAt(time).begin) / DAY, dayAt(past) - dayAt(openingStage(Functions.peak))));

/** Matches that an account which starts far into the game has fought on each day on which the battles were open. */
const VETERANS_MATCHES = 4;
const UNCLAIMED_CHESTS = 2;

/** When the present season has begun. It is saved as soon as a player takes part. */
const savedSeason = slice('peakSeason.seasons', (world: World) => ({ begin: seasonAt(world.now()).begin }));

export const career = slice('peakSeason.career', (player: Player) => {
  savedSeason(player.world);
  const isVeteran = player.past > 0 && !(player instanceof Neighbour);
  const matches = isVeteran ? Math.ceil(daysOpen(player, player.world.now()) * VETERANS_MATCHES) : 0;
  const score = scoreAfter(matches);
  return {
    /** Ids of the heroes that the player takes along. */
    pool: [] as number[],
    score,
    /** The highest score of the season. It decides how far the player is on the track of rewards. */
    best: score,
    matches,
    /** Victories in a row. */
    streak: 0,
    /** Matches of today, and the chests that were opened for them. */
    today: 0,
    boxes: [] as number[],
    /** Ids of the track's chests that were taken. */
    taken: track.free
      .filter(({ value }) => value <= score)
      .slice(0, -UNCLAIMED_CHESTS)
      .map(({ id }) => id),
    hasPaid: false,
  };
});

/** Heroes of different kinds: those of the line-up, which have grown most, and then the best grades. */
export function strongest(player: Player): number[] {
  const rank = (hero: Hero) => (hero.teamPos ? 100 : 0) + heroRowOf(hero).quality;
  const met = new Set<number>();
  return [...heroes(player).values()]
    .sort((a, b) => rank(b) - rank(a))
    .flatMap(({ id, heroId }) => (met.has(heroId) || !met.add(heroId) ? [] : id))
    .slice(0, POOL);
}

/** How high a score is in the table of segments, from 0 to 1. */
export const heightOf = (score: number): number =>
  segments.findLastIndex(({ score_min }) => score_min <= score) / (segments.length - 1);

/** The chests that the player can take at a step of the track. */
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

/** Score of a neighbour at that time. Some neighbours play more than others, and some better. */
function scoreOf(neighbour: Neighbour, time: number): number {
  const { begin } = seasonAt(time);
  const chance = seeded(neighbour.pid * 100 + new Date(begin).getMonth());
  const matches = Math.floor(daysOpen(neighbour, time) * (1 + 9 * chance()));
  return scoreAfter(matches, PLATEAU * (0.7 + 0.3 * chance() + 0.2 * Math.exp(-neighbour.place / 40)));
}

interface SeasonScore {
  who: Player;
  score: number;
}

/** Everybody of all game servers who had a score at that time, the highest first. */
export function seasonStandings(world: World, time = world.now()): SeasonScore[] {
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

/** How many neighbours with about the player's score can be the opponent. */
const CLOSE_RIVALS = 20;

/** A neighbour as opponent, whom the computer plays. The neighbour has about the player's score. */
export function rivalFor(player: Player): Player {
  const { world, zone } = player;
  const { score } = career(player);
  const close = seasonStandings(world)
    .filter(({ who }) => who instanceof Neighbour)
    .sort((a, b) => Math.abs(a.score - score) - Math.abs(b.score - score))
    .slice(0, CLOSE_RIVALS);
  // In the first hours of a season there may be no scores yet.
  return close.length ? world.pick(close).who : near(zone, powerOf(player), 1)[0];
}

/** Pays everybody when a new month has begun, and sends what they haven't taken from the track. */
export function endSeason(world: World): void {
  const last = savedSeason(world);
  const { begin } = seasonAt(world.now());
  if (last.begin === begin) return;
  last.begin = begin;
  const order = seasonStandings(world, begin - 1).map(({ who }) => who);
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
