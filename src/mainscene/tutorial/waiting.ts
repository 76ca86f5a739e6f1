import { CLAIMABLE } from '../../activity/targets/rules';
import { cityRewardWaits, TargetData } from '../../activity/targets/TargetData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { SCENE_ID_HOME, UI_ID_TARGET } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { RoleAwakenData } from '../../growth/awakening/RoleAwakenData';
import { MainSkillData } from '../../growth/beasts/MainSkillData';
import { BEASTS } from '../../growth/beasts/rules';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { BossData } from '../../modes/bosses/BossData';
import { BagData } from '../../player/bag/BagData';
import { EquipData } from '../../player/equip/EquipData';
import { type HeroVo, heroesIn } from '../../player/hero/HeroVo';
import { canRaiseTeam, raiseTeam } from '../../player/hero/teamUp';
import { Joiners } from '../../player/lineUp/joiners';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { NORMAL } from '../../player/recruit/rules';
import { Answered } from '../../widgets/Answered';
import { Advice } from '../../widgets/bestStep';
import { GuideDefinition, type GuideVo } from './tables';

// Players don't wait for lessons: they have recruited, equipped and raised by then. So each deed that a lesson asks for
// says here whether it can be done, and its steps are passed over if it can't.

/** Up to this stage a hand points at the next fight, and one lesson follows the other. */
export const GUIDED_TO = 40;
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
export function isGrowthWaiting(): boolean {
  const { power } = RoleData.instance;
  const { way, gain = 0, addsHero } = Advice.instance.step ?? {};
  // A friend goes before others that bring up to twice as much.
  const isFelt = way === raiseTeam ? gain >= power * LEAST_GAIN : addsHero && gain >= (power * LEAST_GAIN) / 2;
  return isGuided() && !!isFelt;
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

/** Who stands first in the line-up. */
export function leader(): HeroVo {
  const { onHeroList, heroList } = RoleData.instance;
  return onHeroList.find(({ id }) => id > 0) ?? heroList[0];
}
const notesOfEquipment = () => EquipData.instance.canupList[leader().id];

/** The window of draws opens on the great ones. */
const GREAT_DRAWS = 2;
/** The first guest is the fourth in the line-up. */
export const GUEST_PLACE = 4;
/** The way that announcements of places in the city take. */
const CITY = `0,${SCENE_ID_HOME},0`;

export const canDrawTen = () => RecruitData.instance.getPrice(NORMAL, true).tokens >= 10;
export const canDraw = () => !((RecruitData.instance.list[GREAT_DRAWS]?.time ?? 0) > 0);
/** Who has given the drinks to somebody else isn't told that there are plenty. Before guests are known, there may be. */
const isGuestInReach = () => !RecruitData.instance.heros.length || RecruitData.instance.isGuestSure;
export const canGiveDrinks = () => {
  const { guest } = RecruitData.instance;
  const isWon = !!guest && guest.intimacy >= guest.totalIntimacy;
  return BagData.instance.getCount(Items.liqueur) > 0 && !isWon && isGuestInReach();
};
const canClaimTask = () => TargetData.instance.guideTask?.taskState === CLAIMABLE;
/** Who has been there and taken what there was isn't called again, as little as by the button's dot. */
const canClaimMore = () => Answered.instance.isNew(UI_ID_TARGET, TargetData.instance.getNoteAll());
const canClaimIdleRewards = () => getRewards(RoleData.instance.guajiReward).length > 0;
const canRefine = () => !!notesOfEquipment()?.canReining;
const canSetGems = () => !!notesOfEquipment()?.canJewel;
const canAdvance = () => leader().getCanAdvanced();
// Before the server has told of them, weapons and beasts are taken to be ready.
const canWakeWeapon = () => !ShenBingData.instance.shenbingList.length || ShenBingData.instance.istrue;
const canTrainBeast = () =>
  !Object.keys(MainSkillData.instance.levelMap).length || BEASTS.some((beast) => MainSkillData.instance.canGrow(beast));
const canFightBoss = () => {
  const bosses = BossData.instance.updateBoss();
  return !bosses.length || bosses.some(({ num = 0, open_level }) => num > 0 && open_level <= RoleData.instance.level);
};

/**
 * For steps of a group whether they can be done, and the last of those that belong to them: what nobody could do any more isn't
 * pointed at on the way either. Steps that aren't named can be done at any time.
 */
const deeds: Record<number, Record<number, [can: () => boolean, last: number] | undefined> | undefined> = {
  [Guides.firstTask]: { 2: [canClaimTask, 2] },
  [Guides.firstDraw]: { 1: [canDraw, 2] },
  [Guides.levels]: { 1: [canRaiseTeam, 1] },
  [Guides.tenDraws]: { 1: [canDrawTen, 2] },
  // Who has given them all goes on to invite the guest.
  [Guides.tavern]: { 1: [canGiveDrinks, 5], 2: [isGuestInReach, 5] },
  [Guides.soloBosses]: { 1: [canFightBoss, 3] },
  [Guides.refining]: { 1: [canRefine, 3] },
  [Guides.gems]: { 1: [canSetGems, 3] },
  [Guides.dailyTasks]: { 1: [canClaimMore, 1] },
  [Guides.breakthrough]: { 1: [canAdvance, 3] },
  // One press takes the pay that waits, and one a new office, which pays at once.
  [Guides.office]: { 1: [() => TargetData.instance.canNote4, 4] },
  [Guides.weapons]: { 2: [canWakeWeapon, 2] },
  [Guides.awakening]: { 2: [() => RoleAwakenData.instance.awaken, 2] },
  [Guides.beasts]: { 2: [canTrainBeast, 2] },
  [Guides.pets]: { 3: [() => ShenChongData.instance.setNote(), 3] },
  [Guides.idle]: { 1: [canClaimIdleRewards, 2] },
};

/** The last of the steps that are passed over from this one on; undefined if it can be done. */
export function passedWith(group: number, step: number): number | undefined {
  const steps = deeds[group] ?? {};
  let at = step;
  while (at > 0 && !steps[at]) at--;
  const [can, last = 0] = steps[at] ?? [];
  return step <= last && can?.() === false ? last : undefined;
}

/** Whether a group begins with the way into the city. */
export const leadsToCity = (group: number): boolean => GuideDefinition.instance.getGuide(group)?.guide === CITY;

/** Whether the player has gone by themselves where a group leads into the city: its announcement may still wait. */
export function isFound(group: number, step: number): boolean {
  const first = GuideDefinition.instance.getGuide(group);
  return step === 1 && !!first && leadsToCity(group) && !first.state && isOpen(first.function_id);
}
