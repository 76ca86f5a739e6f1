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

// What newcomers are led to before the next fight.

export const isGuided = (): boolean => RoleData.instance.dungeonId <= GUIDED_TO;
/** Whether the road has brought a hero who isn't welcomed yet: he talks along from then on. */
export const isGuestWaiting = (): boolean => isGuided() && cityRewardWaits();

/** A place of the line-up has opened, and somebody could fill it. */
export function isPlaceWaiting(): boolean {
  const joiner = isGuided() ? Joiners.instance.best : undefined;
  return !!joiner && !joiner.before;
}

/** Least gain, in parts of its power, for which a team had better grow before the next fight. */
const LEAST_GAIN = 0.03;
/** A friend goes before others that bring up to twice as much. */
const LEAST_GAIN_OF_HERO = LEAST_GAIN / 2;
export function isGrowthWaiting(): boolean {
  const { power } = RoleData.instance;
  const { way, gain = 0, addsHero } = Advice.instance.step ?? {};
  // Heroes go first in later cities, too, until the player has gone on without them.
  if (addsHero) return gain >= power * LEAST_GAIN_OF_HERO && (isGuided() || Advice.instance.calls(Buttons.lineUp));
  return isGuided() && way === raiseTeam && gain >= power * LEAST_GAIN;
}

/** Whether the next fight is watched: there is a talk before it, or a hero comes with its victory. */
export function isNextSeen(): boolean {
  const { story_id, city_reward } = RoleData.instance.nowBattleVo ?? {};
  return !!story_id || heroesIn(city_reward).length > 0;
}
/** Whether growth comes before the next fight. Those that are skipped go on without it. */
export const isGrowthFirst = (): boolean => (!RoleData.instance.heldFights || isNextSeen()) && isGrowthWaiting();

/** Whether fights wait for growth: then what else is new on the main screen is pointed out behind that. */
export const isPutOff = ({ isHint, group, step }: GuideVo): boolean =>
  isHint && step === 1 && group !== Guides.levels && RoleData.instance.heldFights && isGrowthFirst();

/** The way that announcements of places in the city take. */
const CITY = `0,${SCENE_ID_HOME},0`;

/** Whether a group begins with the way into the city. */
export const leadsToCity = (group: number): boolean => GuideDefinition.instance.getGuide(group)?.guide === CITY;

/** Whether the player has gone by themselves where a group leads into the city: its announcement may still wait. */
export function isFound(group: number, step: number): boolean {
  const first = GuideDefinition.instance.getGuide(group);
  return step === 1 && !!first && leadsToCity(group) && !first.state && isOpen(first.function_id);
}
