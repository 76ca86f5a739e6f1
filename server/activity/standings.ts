import type { HDRankRewardVo } from '../../src/config/tables/HDRankRewardDefinition';
import { type EventRecord, slice } from '../core/feature';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf, neighbours } from '../people/neighbours';

// Rankings of events. Neighbours take part too, each at a pace of their own, so that there is always a rival to
// overtake.

const tiers = rows<Row<typeof HDRankRewardVo>>('hd_ranking_reward');
const MOST_PLACES = 100;

export interface Standing {
  pid: number;
  name: string;
  /** Server and portrait. */
  sid: number;
  picture: number;
  rank: number;
  value: number;
}

/** Scores of players in an event's present turn, by the event's hall. */
const savedScores = slice(
  'standings',
  (_zone: Zone) => new Map<number, { endTime: number; of: Map<number, number> }>(),
);

export function score({ zone, pid }: Player, { shopId, endTime }: EventRecord, value: number): void {
  const turn = savedScores(zone).get(shopId);
  if (turn?.endTime === endTime) turn.of.set(pid, value);
  else savedScores(zone).set(shopId, { endTime, of: new Map([[pid, value]]) });
}

/** Everybody who has a score, by event. */
export const scorers = (zone: Zone): [hall: number, pid: number][] =>
  [...savedScores(zone)].flatMap(([hall, { of }]) => [...of.keys()].map((pid): [number, number] => [hall, pid]));

const rangeOf = ({ condition = '' }: { condition?: string }): number[] => condition.split(',').map(Number);
const tierOf = (board: number, rank: number) =>
  tiers.all.find((tier) => {
    const [first, last] = rangeOf(tier);
    return tier.ranking_id === board && first <= rank && rank <= last;
  });

export const prizeOf = (board: number, rank: number): string => (rank ? (tierOf(board, rank)?.reward ?? '') : '');

/**
 * Everybody's place in an event. A place may need a score that its board names. `pace` is the score that the neighbour
 * at a place has after a part of the event's time. `gone` is that part, from 0 to 1.
 */
export function standings(
  { zone, world }: Player,
  { shopId, startTime, endTime }: EventRecord,
  board: number,
  pace: (place: number, gone: number) => number,
): Standing[] {
  const turn = savedScores(zone).get(shopId);
  const gone = Math.min(1, (world.now() - startTime) / (endTime - startTime));
  const players = turn?.endTime === endTime ? [...turn.of] : [];
  const all = [
    ...neighbours(zone)
      .slice(0, MOST_PLACES)
      .map((player, k) => ({ player, value: Math.floor(pace(k + 1, gone)) })),
    ...players.map(([pid, value]) => ({ player: accountOf(world, pid)!, value })),
  ];
  let last = 0;
  return all
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value)
    .flatMap(({ player: { pid, name, pictureId }, value }) => {
      let rank = last + 1;
      while (rank <= MOST_PLACES && (tierOf(board, rank)?.value ?? 0) > value) rank++;
      last = rank;
      return rank > MOST_PLACES ? [] : { pid, name, sid: zone.id, picture: pictureId, rank, value };
    });
}
