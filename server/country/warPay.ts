import { warLetters } from '../../content/tables/email_war';
import { KILL, LOST, ROUND, SEASON, WON } from '../../src/country/war/rules';
import type { CountryWarRewardVo } from '../../src/country/war/tables';
import { readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { type Row, rows } from '../core/tables';
import { sendLetter } from '../social/email';
import type { War } from './warState';

// Sends the rewards of the war. Everybody whose country takes part gets some. Those who have signed up get more, even
// if the match was decided before they had to fight.

const prizes = rows<Row<typeof CountryWarRewardVo>>('country_battle_reward', 'type', 'period_type', 'reward_type');
const [COUNTRY, CHAMPIONS] = [1, 2];
const LAST_ROUND = 3;

const prize = (type: number, period: number, reward: number): string => prizes.find(type, period, reward)!.reward;

/** Pays for a round that is decided. After the last round it also pays for the season. */
export function payRound(war: War): void {
  const { players, round, season, standings } = war;
  for (const match of round.matches) {
    const { atk, def, winner } = match;
    const feats = match.feats();
    for (const player of players.filter(({ zone }) => zone === atk || zone === def)) {
      const result = player.zone === winner ? WON : LOST;
      const letter = result === WON ? warLetters.won : warLetters.lost;
      sendLetter(player, letter, prize(COUNTRY, ROUND, result), round.number);
      if (!round.entryOf(player)) continue;
      const kills = feats.get(player.pid)?.kill ?? 0;
      const perKill = readGoods(prize(CHAMPIONS, ROUND, KILL), kills).filter(({ count }) => count);
      const goods = readGoods(`${prize(CHAMPIONS, ROUND, result)};${writeGoods(perKill)}`);
      sendLetter(player, warLetters.champion, writeGoods(goods), kills);
    }
  }
  if (round.number < LAST_ROUND) return;
  const rankOf = (player: Player) => standings.find(({ zone }) => zone === player.zone)!.rank;
  for (const player of players) {
    const rank = rankOf(player);
    sendLetter(player, warLetters.season, prize(COUNTRY, SEASON, rank), season, rank);
    if (war.rounds.some((round) => round.entryOf(player))) {
      sendLetter(player, warLetters.seasonChampion, prize(CHAMPIONS, SEASON, rank), season, rank);
    }
  }
}
