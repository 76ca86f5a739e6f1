import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { FunDefinition, FunVo } from '../../config/tables/FunDefinition';
import { isOpen } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { BagData } from '../../player/bag/BagData';
import { EquipData } from '../../player/equip/EquipData';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { FunOpenPanel, GUIDED, TOLD } from './FunOpenPanel';
import { GuideData } from './GuideData';
import { NewGiftPanel } from './NewGiftPanel';
import { GuideDefinition } from './tables';

/** Groups of the story that begin on the main screen, each with the step of the group before it that has to be done. */
const story: [group: number, after: [group: number, step: number]][] = [
  [Guides.firstDraw, [Guides.firstTask, 2]],
  [Guides.lineUp, [Guides.firstDraw, 2]],
  [Guides.levels, [Guides.lineUp, 5]],
  [Guides.tavern, [Guides.levels, 5]],
];

/** Whether the tavern has a guest who would drink. The next guests always would. */
function isThirsty(): boolean {
  const { guest, heros } = RecruitData.instance;
  return guest ? guest.intimacy < guest.totalIntimacy : !heros.length;
}

/**
 * What lessons need. Otherwise they would wait for ever: for a hero who can grow, for a guest who is thirsty, or for
 * equipment that the leader can wear.
 */
const needs: Record<number, (() => boolean) | undefined> = {
  [Guides.levels]: () => RoleData.instance.canLvUp,
  [Guides.tavern]: isThirsty,
  [Guides.tavernAgain]: () => isThirsty() && BagData.instance.getCount(Items.liqueur) > 0,
  [Guides.equipment]() {
    const { id } = RoleData.instance.leader!;
    const equipment = EquipData.instance;
    return equipment.getEquipByHeroId(id).length > 0 || equipment.getBetterEquips(id).length > 0;
  },
};

/** Called when the main screen is shown. Begins the story's group for the player's stage. */
export function showGuide(): void {
  const guide = GuideData.instance;
  if (guide.isGuide(Guides.firstFight)) welcome();
  for (const [group, [before, step]] of story) if (isDue(group)) guide.isGuideStart(before, step, Lesson.begins);
  if (isDue(Guides.equipment) && guide.isDungeonId6) {
    guide.isDungeonId6 = false;
    guide.isGuideStart(Guides.tavern, 4, Lesson.begins);
  }
  if (FunVo.isFunPoint(Functions.soloBosses) && guide.guideId === Guides.soloBosses)
    guide.isGuideStart(Guides.soloBosses, 3);
}

function isDue(group: number): boolean {
  const guide = GuideData.instance;
  if (!guide.isGuide(group)) return false;
  const isUseful = needs[group]?.() ?? true;
  if (!isUseful) guide.passOver(group);
  return isUseful;
}

/** Shows the luggage before the first talk, which it would cover. */
function welcome(): void {
  const begin = () => GuideData.instance.isGuideStart(Guides.firstFight, 1, Lesson.begins);
  const gift = NewGiftPanel.instance;
  if (RoleData.instance.dungeonId === 1 && isOpen(Functions.welcomePacks) && !gift.isSeen) gift.show(begin);
  else begin();
}

/** Announces the functions that the player's new level or stage has opened. This ends automatic fights. */
export function guideShow(): void {
  const guide = GuideData.instance;
  const opened = FunDefinition.instance.getAll().filter(hasOpened);
  guide.funList = opened.filter(isTaught);
  guide.funList1 = opened.filter((fun) => !isTaught(fun));
  guide.fristBol = true;
  if (!opened.length) return;
  FunOpenPanel.instance.show(guide.funList1.length ? TOLD : GUIDED);
  RoleData.instance.autoFight = false;
  RoleData.instance.guidePanelBol = true;
}

/** Whether a function's lesson follows its announcement. A lesson that the player couldn't do now is left out. */
function isTaught({ id, win_type }: FunVo): boolean {
  const { group = 0 } = GuideDefinition.instance.getVo(id) ?? {};
  return win_type === 1 && (needs[group]?.() ?? true);
}

/** Whether the player has just reached the level or stage that opens a function. Other conditions don't count. */
function hasOpened({ condition }: FunVo): boolean {
  const [kind, value] = (condition.split(';').find((one) => /^[13]_/.test(one)) ?? '').split('_');
  const { level, dungeonId, hasRisen } = GuideData.instance;
  if (kind === '1') return hasRisen.level && level === Number(value);
  return hasRisen.dungeonId && dungeonId === Number(value) + 1;
}
