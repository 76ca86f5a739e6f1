import { Functions } from '../../src/config/functions';
import type { PaiHangVo } from '../../src/modes/rankings/tables';
import { bestow, wornTitle } from '../activity/targets/titles';
import { id } from '../core/body';
import { midnight } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';
import { arenaOrder } from '../modes/arena';
import { ladderOrder, rangeOf } from '../modes/ladder';
import { powerOf } from './neighbours';
import { ranked } from './profiles';

const thanks = rows<Row<typeof PaiHangVo>>('ranking', 'level');
const BOARD_COUNT = 10;
const [POWER, LEVEL, ARENA, LADDER] = [1, 2, 7, 8];
/** How many places the list has, besides that of the player who asks. */
const SHOWN_PLACES = 50;
const STRONGEST_TITLE = 11;

/** Boards whose first person the player has worshipped today. */
const savedWorship = slice('rankings', () => new Set<number>());

interface RankedPlayer {
  player: Player;
  value: number;
  /** Stars of the ladder. */
  ext?: number;
}

/** Everybody on a board, the best first. */
function boardOf(zone: Zone, board: number): RankedPlayer[] {
  if (board === ARENA) return arenaOrder(zone).map((player) => ({ player, value: powerOf(player) }));
  if (board !== LADDER) return ranked(zone, board);
  return ladderOrder(zone).map(({ player, gradingId, star }) => ({ player, value: gradingId, ext: star }));
}

const rowOf = ({ player, value, ext = 0 }: RankedPlayer, place: number) => ({
  rank: place + 1,
  pid: player.pid,
  name: player.name,
  value,
  ext,
  sid: player.zone.id,
  vipLv: player.vip,
  pictureId: player.pictureId,
  titleId: wornTitle(player),
  show: true,
});

export const rankingsFeature = {
  requests: {
    /** The best of a board, and the player's own place. */
    WAR_RANK: request({ type: id }, (player, { type }) => {
      const all = boardOf(player.zone, type).map((row, place) => ({ row, place }));
      const shown = all.filter(({ row, place }) => place < SHOWN_PLACES || row.player === player);
      const list = shown.map(({ row, place }) => rowOf(row, place));
      return type === LADDER ? [list, rangeOf(player.zone)] : list;
    }),

    /** Worships the first person of a board. The further the highest level is ahead, the more the player gains. */
    WAR_RANKLEVEL: request({ type: id }, (player, { type }) => {
      requireOpen(player, Functions.rankings);
      const record = savedWorship(player);
      if (type < 1 || type > BOARD_COUNT || record.has(type)) throw new Refusal(Codes.missing);
      const ahead = Math.max(0, ranked(player.zone, LEVEL)[0].value - player.level);
      grantQuietly(player, thanks.find(ahead)!.reward);
      record.add(type);
    }),
  },
  loginReply: (player) => ({ worships: [...savedWorship(player)] }),
  newDay: (player) => savedWorship(player).clear(),
  midnight(zone) {
    const first = ranked(zone, POWER)[0]?.player;
    if (first && zone.world.accounts.has(first.pid)) bestow(first, STRONGEST_TITLE, midnight(zone.world.now(), 1));
  },
} satisfies Feature;
