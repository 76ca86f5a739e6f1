import { isOpen } from '../core/feature';
import { Functions } from './functions';

/**
 * Whether one tap raises the whole line-up. What that does calls there alone, and no more on each hero, piece and weapon: where
 * everything has a red dot, none counts.
 */
export const isRaisedTogether = (): boolean => isOpen(Functions.teamGrowth);
