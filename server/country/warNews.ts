import type { CountryWarSeqChangeEvent, CountryWarStateChangeEvent } from '../../src/country/war/CountryWarEvents';
import { slice } from '../core/feature';
import type { Player, Push } from '../core/player';
import type { War } from './warState';

// What a client needs to know of the war without asking.

/** Pushes: the player's starting number and likes, and the stage of the war. */
const OWN: Push<CountryWarSeqChangeEvent> = 5610;
const STAGE: Push<CountryWarStateChangeEvent> = 5611;
const LIKES_A_MATCH = 3;

const saved = slice('warNews', () => ({ liked: 0 }));
export const likesLeft = (player: Player): number => LIKES_A_MATCH - saved(player).liked;
export function useLike(player: Player): void {
  saved(player).liked++;
}
export function renewLikes(player: Player): void {
  saved(player).liked = 0;
}

export function sendWar(player: Player, { phase, round }: War): void {
  player.push(STAGE, { stage: phase.stage });
  player.push(OWN, { seqNum: round.entryOf(player)?.seqNum ?? 0, like: likesLeft(player) });
}
