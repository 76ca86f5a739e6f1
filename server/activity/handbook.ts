/*
 * Answers which kinds of heroes and equipment the player has met, turning the sets kept elsewhere
 * into lists; heroes up to `LAST_LEAD` are left out.
 */
import { LAST_LEAD } from '../../src/player/hero/rules';
import { type Feature, request } from '../core/feature';
import type { Player } from '../core/player';
import { heroesMet } from '../player/heroes';
import { piecesMet } from '../player/pieces';

/** Kinds of heroes whom the player has ever had. */
export const metBy = (player: Player): number[] => [...heroesMet(player)].filter((hero) => hero > LAST_LEAD);

export const handbookFeature = {
  requests: {
    WAR_HEROTUJIAN: request({}, metBy),
    WAR_EQUIPTUJIAN: request({}, (player) => [...piecesMet(player)]),
  },
} satisfies Feature;
