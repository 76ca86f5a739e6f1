/*
 * Plays one evening for a new player on each of the days 2 to 7, with a new server each time, and
 * checks that the place reached in that day's ranking earns a prize. The places are collected
 * first and judged together at the end, so a failure shows all six days.
 */
import { expect, test } from 'vitest';
import { Ends } from '../../src/battle/records';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { spendEvening } from '../../test/evening';
import { raiseTeam } from '../../test/raiseTeam';
import { midnight } from '../core/days';
import { rows } from '../core/tables';
import { prizeOf } from './standings';

const FIRST_BOARD = 101;
const stages = rows<{ id: number; player_level: number }>('wf_battle');

test('a player who plays for one evening wins a prize in the opening ranking that ends with it', () => {
  const places: Record<number, number> = {};
  const hasPrize: boolean[] = [];
  for (let day = 2; day <= 7; day++) {
    const server = new BareServer();
    const zone = server.world.zones.find(({ day }) => day === 1)!;
    // The zone is on its first day, so for day 2 this skips one midnight.
    server.skipTo(midnight(server.world.now(), day - 1));
    const client = new BareClient(server);
    const openid = `day${day}`;
    client.signIn(openid, zone.id);
    const player = zone.players.get(openid)!;
    /** Wins stages until one is too strong, or needs a higher level. */
    const goOn = () => {
      while (player.level >= stages.find(player.dungeonId)!.player_level) {
        if (client.request('WAR_BOSS', { skipBattle: true }).result !== Ends.won) return;
      }
    };
    goOn();
    spendEvening(player, (name, body) => client.request(name, body));
    raiseTeam(player, (name, body) => client.request(name, body));
    // The evening and the stronger team may have opened stages that stopped the player before.
    goOn();
    // Day 2 gives ranking 102, and day 7 gives 107.
    const rankId = FIRST_BOARD + day - 1;
    const ranking: { pid: number; rank: number }[] = client.request('WAR_HDRANKINGCHAXUN', { rankId });
    places[day] = ranking.find(({ pid }) => pid === player.pid)!.rank;
    hasPrize.push(prizeOf(rankId, places[day]) !== '');
  }
  expect(hasPrize, JSON.stringify(places)).toEqual(Array(6).fill(true));
});
