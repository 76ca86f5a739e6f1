/*
 * The life star window: a strip of heroes, four tabs and the red dots on them. The hero on show is
 * kept in `curVo` of LifeStarData: `showHero` writes it, and `showPanel` reads it back when a tab
 * opens. A change of `update` in LifeStarData redraws the current tab through `showRole`, and a
 * change in HongDianData works out the dots again through `noteChange`.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { Periods } from '../../config/periods';
import { tellFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { atTop, SCREEN } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { heroStrip } from '../../widgets/heroes/heroStrip';
import { LineUpModule } from '../../widgets/heroes/LineUpModule';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { LifeStarAstrologyPanel } from './LifeStarAstrologyPanel';
import { LifeStarBreakPanel } from './LifeStarBreakPanel';
import { RolePic5 } from './LifeStarCells';
import { LifeStarData } from './LifeStarData';
import { LifeStarPanel } from './LifeStarPanel';
import type { LifeStarTab } from './LifeStarTab';
import { LifeStarUpPanel } from './LifeStarUpPanel';

const LifeStarModuleSkin = skin('LifeStarModuleSkin', SCREEN, atTop(heroStrip(() => RolePic5)));

/**
 * Index of the drawing tab, counted from 0. The tabs before it, 0 and 1, are about one hero; this
 * one and the next are not.
 */
const SKY_TAB = 2;

/** Life stars, in four tabs: wear them, raise them, draw new ones, and break unused ones. */
export class LifeStarModule extends skinned(LineUpModule, LifeStarModuleSkin) {
  override title = 'wz_json.17' /* 命星 */;
  override guided: Guided = { tab: [[Guides.lifeStars, 3]] };
  // “佩戴” “升级” “占星” “分解”
  override dataList = [1003401, 1003402, 1003403, 1003404].map((txt, idx) => ({
    idx,
    txt,
    fun: Functions.lifeStars,
  }));
  /**
   * The order must match `dataList`, as well as SKY_TAB and the 2 in `toSky`, which both count on
   * the drawing tab being third.
   */
  override PanelList: LifeStarTab[] = [
    new LifeStarPanel(),
    new LifeStarUpPanel(),
    new LifeStarAstrologyPanel(),
    new LifeStarBreakPanel(),
  ];
  declare curPanel?: LifeStarTab;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(LifeStarData.instance, ['update'], () => this.curPanel?.showRole(this.curHeroVo));
    this.watch(HongDianData.instance, ['update'], this.noteChange);
  }

  override create(): void {
    super.create();
    tellFeatures('guideStep', Guides.lifeStars, 1);
  }

  override showPanel(index?: number, at?: number): void {
    super.showPanel(index, at);
    // The strip of heroes shows only on the tabs for wearing and raising. `Module.curIdx` is read
    // after `super.showPanel`, which is given the index of the new tab.
    this.grpTop.visible = Module.curIdx < SKY_TAB;
    const { curVo } = LifeStarData.instance;
    this.curHeroVo = curVo;
    // Other windows may have shown another place since.
    if (curVo) RoleData.instance.curTeamPos = curVo.teamPos;
    this.update();
  }

  protected override showHero(hero: HeroVo | undefined): void {
    super.showHero(hero);
    // Stored before the tab is drawn, so that `showPanel` finds the same hero after a change of
    // tab.
    LifeStarData.instance.curVo = hero;
    this.curPanel?.showRole(hero);
    this.noteChange();
  }

  private noteChange(): void {
    const stars = LifeStarData.instance;
    // One entry for each tab, in tab order. The tab for breaking has none: `notes[3]` is
    // undefined, which `!!` turns into false, so it gets no dot.
    const notes = [stars.canOn, stars.canUp, stars.canAstrology];
    const tabs = this.tabList.cellsOf(TabRender);
    tabs.forEach((tab, k) => {
      tab.show(!!notes[k]);
    });
    tabs[SKY_TAB]?.showBonus(HdAddData.instance.getState(Periods.lifeStars));
    this.noteHeads();
    // The tab's own dots, such as those on the slots, depend on the same data as the dots above.
    this.curPanel?.noteChange();
  }
}
