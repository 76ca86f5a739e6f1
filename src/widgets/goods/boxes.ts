import { getRewardPreview } from '../../config/formats/rewards';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { MiJingData } from '../../modes/realm/MiJingData';

/** Boxes with blueprints: the player chooses one of those that the secret realm has opened so far, or chance does. */
export const CHOICE_BOX = 21100;
export const CHANCE_BOX = 21200;

/** What a box can give; `limited` names the boxes of which only that is shown which the player's progress allows. */
export function contentsOf({ itemId, reward }: ItemVo, ...limited: number[]): IItemDisplay[] | undefined {
  if (reward.includes('permission')) return undefined;
  return getRewardPreview(reward, limited.includes(itemId) ? MiJingData.instance.maxstage : undefined);
}
