import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** The letter that pays a player for a seat in the tower. */
export const towerPay = 27;

export default letterTable([[towerPay, '塔主俸禄', '高塔第{0}层的席位由你守着，这是今日的俸禄。', valueKinds('text')]]);
