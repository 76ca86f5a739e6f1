import { SECOND } from '../../src/engine/units';
import { id } from './body';
import { type Feature, request, slice } from './feature';
import type { Player } from './player';
import type { Zone } from './world';

/**
 * An event that a function remembers. `type` and `state` choose the line of "wf_log" that tells it, and `params` are
 * the values in that line, joined by "#".
 */
interface Entry {
  type: number;
  state: number;
  timeSec: number;
  params: string;
}

/** How many events of a function are remembered. */
const MOST_ENTRIES = 50;

const savedLogs = slice('records', (_owner: Player | Zone) => new Map<number, Entry[]>());
const logOf = (owner: Player | Zone, fun: number): Entry[] => savedLogs(owner).get(fun) ?? [];

/**
 * Joins the values of a line as the client splits them. A "#" that a player wrote is replaced, as it would begin
 * another value.
 */
export const writeValues = (values: (string | number)[]): string =>
  values.map((value) => String(value).replaceAll('#', '＃')).join('#');

/**
 * Remembers an event for everybody on a game server, or for one player:
 * `writeLog(player.zone, Functions.arena, 1, winner, loser, 3)`
 */
export function writeLog(owner: Player | Zone, fun: number, kind: number, ...values: (string | number)[]): void {
  const timeSec = Math.floor(owner.world.now() / SECOND);
  const entry = { type: fun, state: kind, timeSec, params: writeValues(values) };
  savedLogs(owner).set(fun, [entry, ...logOf(owner, fun)].slice(0, MOST_ENTRIES));
}

export const logsFeature = {
  requests: {
    /** What has happened lately in a function, to everybody and to the player. */
    RECORD_INFO: request({ logType: id }, (player, { logType }) => ({
      allLog: logOf(player.zone, logType),
      selfLog: logOf(player, logType),
    })),
  },
} satisfies Feature;
