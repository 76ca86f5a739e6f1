import { isOpen } from '../core/feature';
import { Functions } from './functions';

/**
 * Whether one tap can raise the whole line-up. If so, only that button has a red dot. The heroes, pieces and weapons
 * that it raises have none, as too many dots would tell players nothing.
 */
export const isRaisedTogether = (): boolean => isOpen(Functions.teamGrowth);
