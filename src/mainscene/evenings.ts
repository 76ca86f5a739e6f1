import { TargetData } from '../activity/targets/TargetData';
import { askFeatures } from '../core/feature';
import { gainOfTeam } from '../player/hero/teamGrowth';
import { sparedByChoice } from '../player/hero/teamUp';
import { RoleData } from '../player/RoleData';
import { fullChest } from './idle/idleRates';

/**
 * How many evenings it takes until the line-up has so much more power. 0 if the line-up can have that tonight. Only the
 * idle chest and the daily tasks count here, so the player may get there sooner. While gifts can be claimed, the answer
 * is infinity, because nobody can tell.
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
