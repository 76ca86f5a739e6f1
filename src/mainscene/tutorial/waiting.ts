import { cityRewardWaits } from '../../activity/targets/TargetData';
import { SCENE_ID_HOME } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { RoleData } from '../../player/RoleData';
import { GUIDED_TO } from './rules';
import { GuideDefinition } from './tables';

// Whether the player is still led by the tutorial.

const isGuided = (): boolean => RoleData.instance.dungeonId <= GUIDED_TO;
/** Whether a hero of the campaign can join now. From then on he takes part in the talks. */
export const isGuestWaiting = (): boolean => isGuided() && cityRewardWaits();

/** The way that announcements of buildings in the city lead. */
const CITY = `0,${SCENE_ID_HOME},0`;

/** Whether a group begins with the way into the city. */
const leadsToCity = (group: number): boolean => GuideDefinition.instance.getGuide(group)?.guide === CITY;

/**
 * Whether players have gone alone to the place in the city to which a group leads. The group's announcement may still
 * wait.
 */
export function isFound(group: number, step: number): boolean {
  const first = GuideDefinition.instance.getGuide(group);
  return step === 1 && !!first && leadsToCity(group) && !first.state && isOpen(first.function_id);
}
