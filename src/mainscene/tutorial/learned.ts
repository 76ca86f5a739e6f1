import { CLAIMABLE } from '../../activity/targets/rules';
import { cityRewardWaits, TargetData } from '../../activity/targets/TargetData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { SCENE_ID_HOME } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { UIManager } from '../../core/ui/UIManager';
import { RoleAwakenData } from '../../growth/awakening/RoleAwakenData';
import { MainSkillData } from '../../growth/beasts/MainSkillData';
import { BEASTS } from '../../growth/beasts/rules';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { BagData } from '../../player/bag/BagData';
import { EquipData } from '../../player/equip/EquipData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { Joiners } from '../../player/lineUp/joiners';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { quickClaimsUsed } from '../idle/idleRates';
import { GuideDefinition } from './tables';

// Players don't wait for lessons: they have recruited, equipped and raised by then. So each deed that a lesson asks for
// says here whether it can be done, and its steps are passed over if it can't.

/** Up to this stage a hand points at the next fight, and one lesson follows the other. */
export const GUIDED_TO = 40;
/** Whether the road has brought a hero who isn't welcomed yet: he talks along from then on. */
export const isGuestWaiting = (): boolean => RoleData.instance.dungeonId <= GUIDED_TO && cityRewardWaits();

/** A place of the line-up has opened, and somebody could fill it. */
export function isPlaceWaiting(): boolean {
  const joiner = RoleData.instance.dungeonId <= GUIDED_TO ? Joiners.instance.best : undefined;
  return !!joiner && !joiner.before;
}

/** The hero at a place of the strip above the windows of heroes, which shows the line-up without gaps. */
export function heroAt(place: number): HeroVo | undefined {
  const hero = RoleData.instance.onHeroList[place - 1];
  return hero?.id > 0 ? hero : undefined;
}
export const leader = () => heroAt(1) ?? RoleData.instance.heroList[0];
const notesOfEquipment = () => EquipData.instance.canupList[leader().id];

/** The window of draws opens on the great ones. */
const GREAT_DRAWS = 2;
/** The place of the strip that the first guest takes. */
export const GUEST_PLACE = 4;
/** The way that announcements of places in the city take. */
const CITY = `0,${SCENE_ID_HOME},0`;

export const canDraw = () => !((RecruitData.instance.list[GREAT_DRAWS]?.time ?? 0) > 0);
const canPlace = () => !heroAt(GUEST_PLACE) && RoleData.instance.getBagHero();
const canWear = () => leader().getCanEquip();
/** The window may show somebody else, and what was there to put on may have gone on by itself. */
const canDressHero = () => !!RoleData.instance.getHero(RoleData.instance.selectPid)?.getCanEquip();
export const canEnhance = () => canWear() || !!notesOfEquipment()?.canUp;
export const canGiveDrinks = () => {
  const guest = RecruitData.instance.heros.find(({ intimacy }) => intimacy >= 0);
  return BagData.instance.getCount(Items.liqueur) > 0 && !(guest && guest.intimacy >= guest.totalIntimacy);
};
const canClaimTask = () => TargetData.instance.guideTask?.taskState === CLAIMABLE;
const canClaimIdleRewards = () => getRewards(RoleData.instance.guajiReward).length > 0;
const canClaimHour = () => !quickClaimsUsed();
const canRefine = () => !!notesOfEquipment()?.canReining;
const canSetGems = () => !!notesOfEquipment()?.canJewel;
const canAdvance = () => leader().getCanAdvanced();
/** The first press takes the pay that waits, or a new office, which pays at once. */
const canGoOnInOffice = () => TargetData.instance.officeState !== 0 || TargetData.instance.canRise;
// Before the server has told of them, weapons and beasts are taken to be ready.
const canWakeWeapon = () => !ShenBingData.instance.shenbingList.length || ShenBingData.instance.istrue;
const canTrainBeast = () =>
  !Object.keys(MainSkillData.instance.levelMap).length ||
  BEASTS.some((beast) => MainSkillData.instance.getSHengSh(beast));
/** The way back has been found already. */
const isInWindow = () => UIManager.instance.hasWindow;

/**
 * For each step of a group whether it can be done, and the last of the steps that belong to it. Steps that aren't named
 * can be done at any time.
 */
const deeds: Record<number, Record<number, [can: () => boolean, last: number] | undefined> | undefined> = {
  [Guides.firstTask]: { 2: [canClaimTask, 2] },
  [Guides.firstDraw]: { 1: [canDraw, 3] },
  [Guides.firstGuest]: { 1: [canPlace, 3], 4: [isInWindow, 4] },
  [Guides.levels]: {
    1: [() => leader().getCanLvUp(), 2],
    3: [() => !!heroAt(2)?.getCanLvUp(), 4],
  },
  [Guides.tavern]: { 1: [canGiveDrinks, 5] },
  [Guides.equipment]: { 1: [canWear, 2], 2: [canDressHero, 2], 3: [canEnhance, 4], 4: [canEnhance, 4] },
  [Guides.refining]: { 1: [canRefine, 3] },
  [Guides.gems]: { 1: [canSetGems, 3] },
  [Guides.breakthrough]: { 1: [canAdvance, 3] },
  [Guides.office]: {
    1: [() => TargetData.instance.canNote4, 4],
    4: [canGoOnInOffice, 4],
  },
  [Guides.weapons]: { 2: [canWakeWeapon, 2] },
  [Guides.awakening]: { 2: [() => RoleAwakenData.instance.awaken, 2] },
  [Guides.beasts]: { 2: [canTrainBeast, 2] },
  [Guides.pets]: { 3: [() => ShenChongData.instance.setNote(), 3] },
  [Guides.idle]: {
    1: [() => canClaimIdleRewards() || canClaimHour(), 5],
    2: [canClaimIdleRewards, 3],
    4: [canClaimHour, 5],
  },
};

/** The last of the steps that are passed over from this one on; undefined if it can be done. */
export function passedWith(group: number, step: number): number | undefined {
  const [can, last] = deeds[group]?.[step] ?? [];
  return can?.() === false ? last : undefined;
}

/** Whether the player has gone by themselves where a group leads into the city: its announcement may still wait. */
export function isFound(group: number, step: number): boolean {
  const first = GuideDefinition.instance.getGuide(group);
  return step === 1 && first?.guide === CITY && !first.state && isOpen(first.function_id);
}
