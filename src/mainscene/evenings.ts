import { TargetData } from '../activity/targets/TargetData';
import { askFeatures } from '../core/feature';
import { gainOfTeam } from '../player/hero/teamGrowth';
import { sparedByChoice } from '../player/hero/teamUp';
import { RoleData } from '../player/RoleData';
import { fullChest } from './idle/idleRates';

/**
 * After how many evenings the line-up has so much more power: 0 for what tonight still holds. That is reckoned by the idle chest
 * and the tasks of a day alone, so it may be sooner: while gifts wait to be taken nobody can tell.
 */
export function eveningsUntil(missing: number): number {
  if (askFeatures('overlooked')) return Number.POSITIVE_INFINITY;
  const targets = TargetData.instance;
  const tonight = gainOfTeam(`${RoleData.instance.guajiReward ?? ''};${targets.goodsOfDay(true)}`);
  const rest = missing - tonight - sparedByChoice();
  if (rest <= 0) return 0;
  const evening = gainOfTeam(`${fullChest()};${targets.goodsOfDay(false)}`) - gainOfTeam();
  return evening > 0 ? Math.ceil(rest / evening) : Number.POSITIVE_INFINITY;
}
