import { TargetData } from '../../activity/targets/TargetData';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { FunDefinition, FunVo } from '../../config/tables/FunDefinition';
import { SCENE_ID_MAIN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { SceneManager } from '../../core/ui/SceneManager';
import { clock } from '../../engine/clock';
import { EquipData } from '../../player/equip/EquipData';
import { RoleData } from '../../player/RoleData';
import { GuideManager } from '../../widgets/GuideManager';
import { FunOpenPanel, GUIDED, TOLD } from './FunOpenPanel';
import { GuideData, passedWith } from './GuideData';
import { NewGiftPanel } from './NewGiftPanel';
import { GuideDefinition } from './tables';
import { isGuestWaiting } from './waiting';

/** Place of the first guest hero in the line-up. */
const GUEST_PLACE = 4;

/**
 * Groups of the story after the first victory. Each has the stage before which it comes, and a function that tells
 * whether the player still has to learn it.
 */
const story: [group: number, stage: number, isNew?: () => boolean][] = [
  [Guides.firstDraw, 3, () => RoleData.instance.heroList.length < GUEST_PLACE],
  [Guides.levels, 4, () => RoleData.instance.leader?.level === 1],
  [Guides.tenDraws, 7],
  [Guides.tavern, 13],
];
/** Players after this stage don't need these groups. */
const LAST_STAGE = 16;

const REPEAT_DELAY = 500;

/** Whether the line-up and its equipment are known. They come a moment after the login, and lessons depend on them. */
export const knowsTeam = (): boolean => RoleData.instance.hasInit && EquipData.instance.hasInit;

/** Called when the main screen is shown. Begins the story's group for the player's stage. */
export function showGuide(): void {
  const guide = GuideData.instance;
  if (guide.isGuide(Guides.firstFight)) welcome();
  else if (!guide.isHolding) pointOut();
  if (FunVo.isFunPoint(Functions.soloBosses) && guide.guideId === Guides.soloBosses)
    guide.isGuideStart(Guides.soloBosses, 3);
}

/**
 * Notes all groups of the story that the player has reached and still has to learn, including those of earlier stages.
 */
function noteStory(): void {
  const guide = GuideData.instance;
  const reached = story.filter(([, stage]) => stage <= RoleData.instance.dungeonId);
  for (const [group, , isNew = () => true] of reached) {
    if (guide.waiting.has(group)) continue;
    if (guide.begun.has(group) || !isNew() || passedWith(group, 1)) guide.passOver(group);
    else {
      GuideDefinition.instance.delGuide(group);
      guide.waiting.add(group);
    }
  }
}

/** Lets the hand point at new things, one after the other. The player can do anything else. */
export function pointOut(): void {
  const guide = GuideData.instance;
  if (RoleData.instance.dungeonId <= LAST_STAGE && knowsTeam()) noteStory();
  for (const group of guide.waiting) {
    if (guide.step || isGuestWaiting()) return;
    if (!guide.begun.has(group)) guide.begin(group);
  }
}

/**
 * Goes on with a lesson after a lost connection. It waits until the server has sent the heroes, and stops if the player
 * has gone to another screen.
 */
export function teachAgain(): void {
  clock.after(REPEAT_DELAY, () => {
    const { nowSceneId, sceneVisible } = SceneManager.instance;
    if (!RoleData.instance.heroList.length) teachAgain();
    else if (nowSceneId === SCENE_ID_MAIN && sceneVisible) showGuide();
  });
}

/** Shows the luggage before the first talk, which it would cover. */
function welcome(): void {
  const begin = () => GuideData.instance.isGuideStart(Guides.firstFight, 1, Lesson.begins);
  const gift = NewGiftPanel.instance;
  if (RoleData.instance.dungeonId === 1 && isOpen(Functions.welcomePacks) && !gift.isSeen) gift.show(begin);
  else begin();
}

/** Notes the functions that the player's new level or stage has opened. */
export function noteOpened(): void {
  const guide = GuideData.instance;
  const opened = FunDefinition.instance.getAll().filter((fun) => hasOpened(fun) && leads(fun));
  const add = (list: FunVo[], more: FunVo[]) => [...list, ...more.filter((fun) => !list.includes(fun))];
  guide.funList = add(
    guide.funList,
    opened.filter(({ win_type }) => win_type === 1),
  );
  guide.funList1 = add(
    guide.funList1,
    opened.filter(({ win_type }) => win_type !== 1),
  );
  const unsaid = FunDefinition.instance.rows.filter((fun) => fun.win_type === 0 && hasOpened(fun));
  const lessons = unsaid.flatMap(({ id }) => GuideDefinition.instance.getVo(id) ?? []);
  for (const { group } of lessons) guide.waiting.add(group);
}

/** Whether functions have opened that weren't announced yet. */
function hasNews(): boolean {
  const { funList, funList1 } = GuideData.instance;
  return funList.length + funList1.length > 0;
}

/** Announces functions that have opened, after the news of a new city. Returns false if there are none. */
export function guideShow(): boolean {
  const guide = GuideData.instance;
  guide.fristBol = true;
  if (!hasNews() || isGuestWaiting() || TargetData.instance.areaChange) return false;
  FunOpenPanel.instance.show(guide.funList1.length ? TOLD : GUIDED);
  RoleData.instance.autoFight = false;
  RoleData.instance.guidePanelBol = true;
  return true;
}

/** Whether a function can be announced. Its window has to exist. */
function leads({ id, guide, win_type }: FunVo): boolean {
  const lesson = win_type === 1 ? GuideDefinition.instance.getVo(id)?.guide : '';
  return [guide, lesson].every((way) => !way || GuideManager.leads(way));
}

/** Whether the player has just reached the level or stage that opens a function. Other conditions don't count. */
function hasOpened({ condition }: FunVo): boolean {
  const [kind, value] = (condition.split(';').find((one) => /^[13]_/.test(one)) ?? '').split('_');
  const { level, dungeonId, hasRisen } = GuideData.instance;
  if (kind === '1') return hasRisen.level && level === Number(value);
  return hasRisen.dungeonId && dungeonId === Number(value) + 1;
}
