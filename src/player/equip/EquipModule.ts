/*
 * Runs the equipment window: a strip of heroes, tabs for the ways of growth, and one EquipPanel
 * that the tabs share. A chosen hero reaches showHero, which hands the hero to the panel and then
 * refreshes the red dots. EquipData drives the rest: its update runs the inherited update, while
 * noteChange touches only the dots. isFresh carries the news of an opening from create to the
 * first showHero.
 */
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { signButton } from '../../core/ui/SignButton';
import { HEADER, SCREEN, TABS } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { group } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { RolePic4 } from '../../widgets/heroes/heroCells';
import { heroStrip } from '../../widgets/heroes/heroStrip';
import { LineUpModule } from '../../widgets/heroes/LineUpModule';
import { TabRender } from '../../widgets/TabRender';
import type { HeroVo } from '../hero/HeroVo';
import { choosePlace } from '../lineUp/choosePlace';
import { EquipData, gates, tracks } from './EquipData';
import { EquipPanel } from './EquipPanel';

const EquipModuleSkin = skin(
  'EquipModuleSkin',
  SCREEN,
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER + 124, bottom: TABS },
    part(EquipPanel)('panel', { top: 0, bottom: 0 }),
    signButton('changeBtn', { up: '203_json.change', textId: 1011401 /* 更换 */, x: 552, y: 4 }),
  ),
  heroStrip(() => RolePic4),
);

/** Equipment of the heroes of the line-up, and its growth: enhancing, refining, gems, stars. */
export class EquipModule extends skinned(LineUpModule, EquipModuleSkin) {
  override title = 'wz_json.04' /* 装备 */;
  override guided: Guided = {
    tab: [
      [Guides.refining, 1],
      [Guides.gems, 1],
    ],
    leave: [
      [Guides.equipment, 4],
      [Guides.refining, 3],
      [Guides.gems, 3],
    ],
  };
  /**
   * The labels have consecutive text ids, so the order of gates fixes both index and label: the
   * third tab takes 1001703.
   */
  override dataList = gates.map((fun, idx) => ({ idx, txt: 1001701 /* 强化… */ + idx, fun }));
  /** Whether the window has just opened. The window then forgets which piece was chosen before. */
  private isFresh = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(EquipData.instance, ['update'], this.update);
    this.watch(EquipData.instance, ['noteChange'], this.noteChange);
    this.changeBtn.on(TAP, this.replace, this);
  }

  override create(): void {
    // Set before super.create(), so that a hero shown during that call already finds it.
    this.isFresh = true;
    super.create();
    tellFeatures('guideStep', Guides.equipment, 2);
    tellFeatures('guideStep', Guides.refining, 1, Lesson.ends);
    tellFeatures('guideStep', Guides.gems, 1, Lesson.ends);
  }

  /** The window begins with the first hero when it opens again. */
  override hide(): void {
    super.hide();
    this.curHeroVo = undefined;
  }

  protected override get page() {
    return this.panel;
  }

  /** All tabs share the panel. */
  override showPanel(): void {
    this.update();
  }

  protected override showHero(hero: HeroVo | undefined): void {
    super.showHero(hero);
    this.panel.showRole(hero, this.isFresh);
    // From here on, showRole keeps the chosen piece chosen if the new list still contains it.
    this.isFresh = false;
    // Has to follow showRole, since setNote looks up the dots by the wearer that showRole stores.
    this.showBtnNote();
  }

  private noteChange(): void {
    this.noteHeads();
    this.showBtnNote();
  }

  private showBtnNote(): void {
    // Notes are kept by hero id and then by way of growth. Without a hero, or without notes for
    // one, the empty object turns the dots of all tabs off.
    const notes = EquipData.instance.canupList[this.curHeroVo?.id ?? 0] ?? {};
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!notes[tracks[k]]);
    });
    this.panel.setNote();
  }

  private replace(): void {
    if (this.curHeroVo) choosePlace(this.curHeroVo.teamPos, this.curHeroVo.heroId);
  }
}
