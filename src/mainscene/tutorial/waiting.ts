import { cityRewardWaits } from '../../activity/targets/TargetData';
import { Guides } from '../../config/guides';
import { SCENE_ID_HOME } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { Buttons } from '../../core/ui/places';
import { heroesIn } from '../../player/hero/HeroVo';
import { raiseTeam } from '../../player/hero/teamUp';
import { Joiners } from '../../player/lineUp/joiners';
import { RoleData } from '../../player/RoleData';
import { Advice } from '../../widgets/bestStep';
import { GUIDED_TO } from './rules';
import { GuideDefinition, type GuideVo } from './tables';

// Whether the player is still led by the tutorial.

export const isGuided = (): boolean => RoleData.instance.dungeonId <= GUIDED_TO;
/** Whether a hero of the campaign can join now. From then on he takes part in the talks. */
export const isGuestWaiting = (): boolean => isGuided() && cityRewardWaits();

/** Whether the line-up has a new place, and the player has a hero for it. */
export function isPlaceWaiting(): boolean {
  const joiner = isGuided() ? Joiners.instance.best : undefined;
  return !!joiner && !joiner.before;
}

/** New players should let the team grow before the next fight if it gains at least this part of its power. */
const LEAST_GAIN = 0.03;
/** The least gain for a hero who joins. Such a hero comes before other steps that bring up to twice as much. */
const LEAST_GAIN_OF_HERO = LEAST_GAIN / 2;
/** Whether a step should come before the next fight. It is the main screen's advice, unless another one is given. */
export function isGrowthWaiting(step = Advice.instance.step): boolean {
  const { power } = RoleData.instance;
  const { way, gain = 0, addsHero } = step ?? {};
  // Heroes also come first in later cities, until the player has gone on without them.
  if (addsHero) return gain >= power * LEAST_GAIN_OF_HERO && (isGuided() || Advice.instance.calls(Buttons.lineUp));
  return isGuided() && way === raiseTeam && gain >= power * LEAST_GAIN;
}

/** Whether players watch the next fight: it begins with a talk, or its victory brings a hero. */
export function isNextSeen(): boolean {
  const { story_id, city_reward } = RoleData.instance.nowBattleVo ?? {};
  return !!story_id || heroesIn(city_reward).length > 0;
}
/** Whether growth comes before the next fight. Skipped fights don't wait for it. */
export const isGrowthFirst = (): boolean => (!RoleData.instance.heldFights || isNextSeen()) && isGrowthWaiting();

/** Whether a hint has to wait, because growth comes before it. */
export const isPutOff = ({ isHint, group, step }: GuideVo): boolean =>
  isHint && step === 1 && group !== Guides.levels && RoleData.instance.heldFights && isGrowthFirst();

/** The way that announcements of buildings in the city lead. */
const CITY = `0,${SCENE_ID_HOME},0`;

/** Whether a group begins with the way into the city. */
export const leadsToCity = (group: number): boolean => GuideDefinition.instance.getGuide(group)?.guide === CITY;

/**
 * Whether players have gone alone to the place in the city to which a group leads. The group's announcement may still
 * wait.
 */
export function isFound(group: number, step: number): boolean {
  const first = GuideDefinition.instance.getGuide(group);
  return step === 1 && !!first && leadsToCity(group) && !first.state && isOpen(first.function_id);
}
