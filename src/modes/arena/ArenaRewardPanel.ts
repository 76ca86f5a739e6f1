import { getLanguage } from '../../core/text/LanguageManager';
import { RewardTiers } from '../../widgets/ranks/RewardTiers';
import { ArenaRewardDefinition } from './tables';

/** Shows the daily rewards of the arena by rank. */
export class ArenaRewardPanel {
  static show(): void {
    const { list } = ArenaRewardDefinition.instance;
    // The last group of ranks has no end.
    const most = list.at(-1)!.grade_min - 1;
    const tiers = list.map(({ grade_min: first, grade_max: last, reward }) => ({ first, last, reward, most }));
    RewardTiers.instance.show(getLanguage(1002306 /* 奖励一览 */), tiers, getLanguage(1002319 /* 每日零点按名次发… */));
  }
}
