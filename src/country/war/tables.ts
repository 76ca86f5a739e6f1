/*
 * Reads the war's rewards from a table whose rows are found by three keys together: who gets the
 * reward, for which period, and for which result or place.
 */
import { getRewards } from '../../config/formats/rewards';
import { keyedRows, num, record, text } from '../../config/loading/table';
import type { IItemDisplay } from '../../core/hooks';
import { single } from '../../engine/single';

export class CountryWarRewardVo extends record({ type: num, period_type: num, reward_type: num, reward: text }) {}

export class CountryWarDefinition extends keyedRows(
  'country_battle_reward',
  CountryWarRewardVo,
  'type',
  'period_type',
  'reward_type',
) {
  static get instance(): CountryWarDefinition {
    return single(CountryWarDefinition);
  }

  /**
   * Gives the reward as items for display. For a missing row, getRewards receives undefined.
   */
  getReward(type: number, period: number, reward: number): IItemDisplay[] {
    return getRewards(this.find(type, period, reward)?.reward);
  }
}
