import { Functions } from '../../config/functions';
import { FunDefinition, FunVo } from '../../config/tables/FunDefinition';
import { SCENE_ID_MAIN } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { SceneManager } from '../../core/ui/SceneManager';
import { clock } from '../../engine/clock';
import { BagData } from '../../player/bag/BagData';
import { EquipData } from '../../player/equip/EquipData';
import { RoleData } from '../../player/RoleData';
import { GuideManager } from '../../widgets/GuideManager';
import { FunOpenPanel, GUIDED, TOLD } from './FunOpenPanel';
import { GuideData } from './GuideData';
import { NewGiftPanel } from './NewGiftPanel';
import { GuideDefinition } from './tables';

/** Groups of the story behind the first one, and the step whose end leads to each. */
const story: [group: number, after: [group: number, step: number]][] = [
  [103, [102, 2]],
  [104, [103, 2]],
  [105, [104, 5]],
  [106, [105, 5]],
];
const FIRST = 101;
const EQUIPMENT = 107;
const BOSSES = { fun: Functions.soloBosses, group: 108 };

const TOLD_AGAIN = 500;

const TEAM = 4;
const DRINK = 106;
/**
 * Lessons of the stage at which somebody has left: at the login they count as done, and they begin again while there still is
 * to do what they teach.
 */
const unfinished: [group: number, stage: number, waits: () => boolean][] = [
  [103, 2, () => RoleData.instance.heroList.length < TEAM],
  [104, 2, () => !RoleData.instance.getHeroByPos(TEAM)],
  [105, 4, () => leader().level < RoleData.instance.level],
  [106, 5, () => BagData.instance.getCount(DRINK) > 0],
  [107, 6, () => !EquipData.instance.getEquipByHeroId(leader().id).length],
];
const leader = () => RoleData.instance.getHeroByPos(1)!;

/** Whom the player leads and what they wear comes a moment behind the login. Until then nobody knows what is left to learn. */
export const knowsTeam = (): boolean => RoleData.instance.hasInit && EquipData.instance.hasInit;

/** The main screen is shown: begins the group of the story that the player's stage waits for. */
export function showGuide(): void {
  const guide = GuideData.instance;
  if (!guide.guideId) takeUp();
  if (guide.isGuide(FIRST)) welcome();
  for (const [group, after] of story) if (guide.isGuide(group)) guide.isGuideStart(...after, 3);
  if (guide.isDungeonId6 && guide.isGuide(EQUIPMENT)) {
    guide.isDungeonId6 = false;
    guide.isGuideStart(106, 4, 3);
  }
  if (FunVo.isFunPoint(BOSSES.fun) && guide.guideId === BOSSES.group) guide.isGuideStart(BOSSES.group, 3);
}

/** Behind a lost link: as soon as the server has told of the heroes again, unless the player has gone elsewhere. */
export function teachAgain(): void {
  clock.after(TOLD_AGAIN, () => {
    const { nowSceneId, sceneVisible } = SceneManager.instance;
    if (!RoleData.instance.heroList.length) teachAgain();
    else if (nowSceneId === SCENE_ID_MAIN && sceneVisible) showGuide();
  });
}

/** Nothing was taught since the login. */
function takeUp(): void {
  const { dungeonId } = RoleData.instance;
  for (const [group, stage, waits] of unfinished) {
    if (dungeonId === stage && waits()) GuideDefinition.instance.delGuide(group);
  }
}

/** The luggage comes first, so that nobody talks behind it. */
function welcome(): void {
  const begin = () => GuideData.instance.isGuideStart(FIRST, 1, 3);
  const gift = NewGiftPanel.instance;
  if (RoleData.instance.dungeonId === 1 && isOpen(Functions.welcomePacks) && !gift.isSeen) gift.show(begin);
  else begin();
}

/** Level or stage have risen: announces what that has opened. The answer is whether there is anything. */
export function guideShow(): boolean {
  const guide = GuideData.instance;
  const opened = FunDefinition.instance.getAll().filter((fun) => hasOpened(fun) && leads(fun));
  guide.funList = opened.filter(({ win_type }) => win_type === 1);
  guide.funList1 = opened.filter(({ win_type }) => win_type !== 1);
  guide.fristBol = true;
  if (!opened.length) return false;
  FunOpenPanel.instance.show(guide.funList1.length ? TOLD : GUIDED);
  Object.assign(RoleData.instance, { autoFight: false, guidePanelBol: true });
  return true;
}

/** Nobody is told of what isn't there. */
function leads({ id, guide, win_type }: FunVo): boolean {
  const lesson = win_type === 1 ? GuideDefinition.instance.getVo(id)?.guide : '';
  return [guide, lesson].every((way) => !way || GuideManager.leads(way));
}

/** Of several conditions the one that names a level or a stage counts. */
function hasOpened({ condition }: FunVo): boolean {
  const [kind, value] = (condition.split(';').find((one) => /^[13]_/.test(one)) ?? '').split('_');
  const { level, dungeonId, hasRisen } = GuideData.instance;
  if (kind === '1') return hasRisen.level && level === Number(value);
  return hasRisen.dungeonId && dungeonId === Number(value) + 1;
}
