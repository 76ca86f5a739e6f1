import { isOpen } from '../core/feature';
import { Functions } from './functions';

/**
 * Whether one tap raises the whole line-up. If so, only that button has a red dot, and the heroes, pieces and weapons
 * that it raises have none: where everything has a red dot, none counts.
 */
export const isRaisedTogether = (): boolean => isOpen(Functions.teamGrowth);
