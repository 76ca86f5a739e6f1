import { getRewardPreview } from '../../config/formats/rewards';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { MiJingData } from '../../modes/realm/MiJingData';

/**
 * Boxes with blueprints. The player chooses one from `CHOICE_BOX`, and gets a random one from `CHANCE_BOX`. Both hold
 * the blueprints that the secret realm has opened so far.
 */
export const CHOICE_BOX = 21100;
export const CHANCE_BOX = 21200;

/** The contents of a box. For the boxes in `limited`, only those that the player's progress allows. */
export function contentsOf({ itemId, reward }: ItemVo, ...limited: number[]): IItemDisplay[] | undefined {
  if (reward.includes('permission')) return undefined;
  return getRewardPreview(reward, limited.includes(itemId) ? MiJingData.instance.maxstage : undefined);
}
