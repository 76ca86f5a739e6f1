import { UI_ID_EQUIP, UI_ID_ROLE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, TABS } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group } from '../../engine/kit';
import type { Scroller } from '../../engine/scroller';
import { part, skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { GuideData } from '../../mainscene/GuideData';
import { ChooseRolePanel } from '../../widgets/ChooseRolePanel';
import { RolePic, RolePic4 } from '../../widgets/heroCells';
import { heroStrip, markHead, stepStrip } from '../../widgets/heroStrip';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { EquipData } from './EquipData';
import { EquipPanel } from './EquipPanel';

export const EquipModuleSkin = skin(
  'EquipModuleSkin',
  { width: 640, height: 1136 },
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER + 124, bottom: TABS + 8 },
    part(EquipPanel)('panel', { top: 0, bottom: 0 }),
    button('changeBtn', { kind: 'plain', up: '203_json.change', x: 566, y: 8 }),
  ),
  heroStrip(() => RolePic4),
);

/** The last step of the strip, and how many heads need no scrolling. */
const LAST_STEP = 3;
const FITTING = 5;
/** The first place of those who wait in reserve. */
const RESERVE = 8;
const NOBODY = 1002719;

const tracks = ['canUp', 'canReining', 'canJewel', 'canStar'] as const;

/** What the heroes of the line-up wear, and its growth: enhancing, refining, gems, stars. */
export class EquipModule extends skinned(Module, EquipModuleSkin) {
  override title = 'wz_json.04';
  override dataList = [12, 13, 14, 15].map((fun, idx) => ({ idx, txt: String(1001701 + idx), fun }));
  private curHeroVo?: HeroVo;
  /** Just opened: the piece that was chosen before is forgotten. */
  private isFresh = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.heros.dataProvider = RoleData.instance.onRearHeroList;
    BindUtil.bindSetter(this.update, EquipData.instance, 'update', this);
    BindUtil.bindSetter(this.update, RoleData.instance, 'update', this);
    BindUtil.bindSetter(this.noteChange, EquipData.instance, 'noteChange', this);
    this.heros.on(TAP, this.onChooseHero, this);
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, LAST_STEP));
    this.rightBtn.on(TAP, () => {
      if (this.heros.cells.length > FITTING) stepStrip(this.bar, 1, LAST_STEP);
    });
    this.changeBtn.on(TAP, this.replace, this);
  }

  override create(): void {
    this.isFresh = true;
    super.create();
    if (GuideData.instance.guideId === 107) UIManager.instance.hideUI(UI_ID_ROLE);
    tellFeatures('guideStep', 107, 2);
    tellFeatures('guideStep', 112, 1);
    tellFeatures('guideStep', 115, 1);
  }

  /** The next look begins with the first hero again. */
  override hide(): void {
    super.hide();
    this.curHeroVo = undefined;
  }

  /** All tabs share the panel. */
  override showPanel(): void {
    this.update();
  }

  private get isShown(): boolean {
    return UIManager.instance.hasModule(UI_ID_EQUIP);
  }

  /** The player's heroes or their equipment have changed. */
  private update(): void {
    if (!this.isShown) return;
    const { curTeamPos, onRearHeroList } = RoleData.instance;
    const there = this.curHeroVo && onRearHeroList.find(({ teamPos }) => teamPos === curTeamPos);
    this.heros.dataProvider.refresh();
    this.showHero(there ?? onRearHeroList[0], this.isFresh);
    this.isFresh = false;
    const more = this.heros.cells.length - FITTING;
    if (RoleData.instance.curTeamPos >= RESERVE && more > 0) tween<Scroller>(this.bar).to({ scrollH: 93 * more }, 150);
  }

  private showHero(hero: HeroVo | undefined, anew = false): void {
    this.curHeroVo = hero;
    Object.assign(RoleData.instance, { curTeamPos: hero?.teamPos ?? 0, selectPid: hero?.id ?? 0 });
    markHead(this.heros);
    this.panel.showRole(hero, anew);
    this.showBtnNote();
  }

  private noteChange(): void {
    if (!this.isShown) return;
    for (const head of this.heros.cellsOf(RolePic)) head.setNote();
    this.showBtnNote();
  }

  private showBtnNote(): void {
    const notes = EquipData.instance.canupList[this.curHeroVo?.id ?? 0];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!notes?.[tracks[k]]);
    });
    this.panel.setNote();
  }

  private onChooseHero({ target }: Touch): void {
    const hero = closest(target, RolePic)?.data;
    if (hero && hero.id > 0) this.showHero(hero);
  }

  private replace(): void {
    const hero = this.curHeroVo;
    if (!hero) return;
    if (RoleData.instance.getBagHero()) ChooseRolePanel.instance.show('', hero.teamPos, hero.heroId);
    else ErrorCode.addLanguage(getLanguage(NOBODY));
  }
}
