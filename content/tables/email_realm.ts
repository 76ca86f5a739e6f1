import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** The letter when friends have beaten the boss that the player called. */
export const fallen = 108;

export default letterTable([
  [fallen, '秘境捷报', '好友赶来助阵，{0}的石像已经倒下。这是它守着的东西，请收好。', valueKinds('text')],
]);
