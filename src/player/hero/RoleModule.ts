import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_EQUIP, UI_ID_FORMATION, UI_ID_TUJIAN } from '../../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import type { GuideStep } from '../../core/hooks';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { signButton } from '../../core/ui/SignButton';
import { HEADER, redDot, SCREEN, TABS } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { part, skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { iconOf } from '../../widgets/goods/itemCells';
import { heroStand, picturesOf, standSlots } from '../../widgets/heroes/HeroStand';
import { RolePic, RolePic3 } from '../../widgets/heroes/heroCells';
import { heroStrip, markHead, noteHeads, stepStrip } from '../../widgets/heroes/heroStrip';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { EquipPic } from '../equip/EquipCells';
import { EquipChoosePanel } from '../equip/EquipChoosePanel';
import { EquipData } from '../equip/EquipData';
import { EquipOffAllEvent, EquipOnAllEvent } from '../equip/EquipEvents';
import { EquipMessagePanel } from '../equip/EquipMessagePanel';
import { EquipVo } from '../equip/tables';
import { choosePlace } from '../lineUp/choosePlace';
import { frontGates, reserveGates } from '../lineUp/rules';
import { RoleData } from '../RoleData';
import type { HeroNotes, HeroVo } from './HeroVo';
import { RoleAdvancedPanel } from './RoleAdvancedPanel';
import { RoleRefiningPanel } from './RoleRefiningPanel';
import { RoleStarPanel } from './RoleStarPanel';
import { RoleUpPanel } from './RoleUpPanel';
import { PANEL, type TrainingPanel } from './TrainingPanel';

/** Height of the line of buttons above the tab's panel. */
const BUTTONS_HEIGHT = 76;
/** Height of the tab's panel and everything below it. The hero stands above that. */
const STAND_BOTTOM = TABS + PANEL.height;

const sideButton = <N extends string>(name: N, picture: string, textId: number, x: number) =>
  signButton(name, { up: `203_json.${picture}`, textId, x, y: HEADER + 119 });

const RoleModuleSkin = skin(
  'RoleModuleSkin',
  SCREEN,
  heroStand('stand', { bottom: STAND_BOTTOM, powerX: -210 }),
  standSlots('equip', { bottom: STAND_BOTTOM }, (place, k) =>
    part<EquipPic, { type: number }>(EquipPic)({ ...place, type: k + 1 }),
  ),
  sideButton('formationBtn', 'lineUp', 1011408 /* 布阵 */, 12),
  sideButton('countryBtn', 'country', 1011409 /* 加成 */, 84),
  sideButton('changeBtn', 'change', 1011401 /* 更换 */, 480),
  sideButton('tujianBtn', 'book', 1011410 /* 图鉴 */, 552),
  heroStrip(() => RolePic3),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: TABS, height: BUTTONS_HEIGHT + PANEL.height },
    button('note', { kind: 'plain', up: '203_json.sheet', x: 280, y: 14, width: 46, height: 46 }),
    button(
      'wearBtn',
      { x: 342, y: 10, width: 150, height: 56, kind: 'claim', textId: 1001112 /* 一键穿戴 */ },
      redDot('wearDot'),
    ),
    // The button is small and stands apart, so that nobody takes everything off by mistake.
    button('takeOffBtn', {
      x: 526,
      y: 17,
      width: 96,
      height: 42,
      textSize: 18,
      kind: 'second',
      textId: 1001178 /* 一键卸下 */,
    }),
  ),
);

/** The arrows move the strip of heroes by at most this many cells from its start. */
const LAST_STEP = 5;
/** Heroes of the strip that are in view without scrolling. */
const HEADS_IN_VIEW = 5;
/** Slots for equipment. */
const SLOTS = 4;
const NOTHING_BETTER = 1001173 /* 没有更好的装备可… */;

/** The function that opens this place of the line-up. */
const gateOf = (place: number): number => reserveGates[place] ?? frontGates[place - 1];

/** Functions that open the tabs. */
const gates = [Functions.heroes, Functions.breakthrough, Functions.training, Functions.heroStars];
const tabs: (keyof HeroNotes)[] = ['canUp', 'canAdvanced', 'canRefining', 'canStarUp'];

/** The heroes of the line-up, and their training in four tabs: levels, advances, values, stars. */
export class RoleModule extends skinned(Module, RoleModuleSkin) {
  override title = 'wz_json.03' /* 英雄 */;
  override guided: Guided = {
    tab: [[Guides.breakthrough, 1]],
    leave: [
      [Guides.lineUp, 3],
      [Guides.levels, 4],
      [Guides.levelsAgain, 5],
      ...Guides.cityRewards.map((lesson) => [lesson, 6] as const),
      [Guides.breakthrough, 3],
    ],
  };
  override dataList = gates.map((fun, idx) => ({ idx, txt: 1001101 /* 升级… */ + idx, fun }));
  override PanelList: TrainingPanel[] = [
    new RoleUpPanel(),
    new RoleAdvancedPanel(),
    new RoleRefiningPanel(),
    new RoleStarPanel(),
  ];
  declare curPanel?: TrainingPanel;
  /**
   * The shown hero, and the place where that hero stands. When another hero takes the place, the window shows that one.
   */
  private hero?: HeroVo;
  private place = 0;
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.heros.dataProvider = RoleData.instance.onHeroList;
    const role = RoleData.instance;
    role.effPosy = LoginData.instance.getPanelPos(586);
    this.hear(role, ['update'], () => this.update());
    this.hear(role, ['noteChange'], () => this.noteChange());
    this.hear(role, ['curUpTypeChange'], () => this.flashSlot());
    this.hear(role, ['effupdate'], () => this.stand.figure?.gotoAndPlay('daiji'));
    this.listen();
  }

  private listen(): void {
    this.heros.on(TAP, this.onChooseHero, this);
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, LAST_STEP));
    this.rightBtn.on(TAP, () => {
      if (RoleData.instance.onHeroList.length > HEADS_IN_VIEW) stepStrip(this.bar, 1, LAST_STEP);
    });
    this.wearBtn.on(TAP, this.wearBest, this);
    this.takeOffBtn.on(TAP, () => {
      if (this.hero) MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOffAllEvent({ hid: this.hero.id }));
    });
    this.formationBtn.on(TAP, () => mayEnter(Functions.lineUp) && visit(`1,${UI_ID_FORMATION},0`));
    this.tujianBtn.on(TAP, () => visit(`1,${UI_ID_TUJIAN},0`));
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.changeBtn.on(TAP, this.replace, this);
    this.note.on(TAP, this.showSheet, this);
    this.stand.on('hero', this.showSheet, this);
    for (let k = 0; k < 4; k++) this[`equip${k}`].on(TAP, () => this.openSlot(this[`equip${k}`]));
  }

  override create(): void {
    // If a hero joined while another window was open, this window still begins with its usual hero.
    assign(RoleData.instance, { ChooseRoleBol: false, ChooseRolePos: 0 });
    super.create();
    this.formationBtn.locked = !isOpen(Functions.lineUp);
    this.update();
    this.bar.scrollH = 0;
    for (const step of opened) tellFeatures('guideStep', ...step);
  }

  /** The window begins with the first hero when it opens again. */
  override hide(): void {
    super.hide();
    this.hero = undefined;
  }

  override showPanel(): void {
    this.curPanel?.hide();
    this.curPanel = this.PanelList[Module.curIdx];
    const isFirst = !this.hero;
    const hero = this.heroNow();
    if (!hero) return;
    if (isFirst) SoundManager.instance.play(`${hero.pic}_mp3`);
    this.place = hero.teamPos;
    this.grpBot.addChild(this.curPanel);
    this.curPanel.y = BUTTONS_HEIGHT;
    this.curPanel.show();
    // When the window opens, `update` shows the hero in all its parts.
    if (!isFirst) this.curPanel.showRole(hero);
    this.showBtnNote();
  }

  /** The hero who stands in the place that the window shows, or else the first hero of the line-up. */
  private heroNow(): HeroVo | undefined {
    const hero = this.hero && RoleData.instance.getHeroByPos(this.place);
    return hero ?? RoleData.instance.leader;
  }

  /** Called when the player's heroes have changed. A hero who has just joined by this window is shown at once. */
  private update(): void {
    const role = RoleData.instance;
    const joined = role.ChooseRoleBol ? role.getHeroByPos(role.ChooseRolePos) : undefined;
    if (joined) assign(role, { ChooseRoleBol: false, ChooseRolePos: 0 });
    this.heros.dataProvider.refresh();
    this.showRole(joined ?? this.heroNow());
  }

  private showRole(hero: HeroVo | undefined): void {
    if (!hero) return;
    const { id, teamPos } = hero;
    this.hero = hero;
    this.place = teamPos;
    RoleData.instance.selectPid = id;
    markHead(this.heros);
    this.stand.show(hero);
    for (let k = 0; k < 4; k++) this[`equip${k}`].data = EquipData.instance.getHeroEquip(id, k + 1);
    this.curPanel?.showRole(hero);
    this.noteChange();
  }

  private noteChange(): void {
    const notes = this.notes;
    for (let k = 0; k < 4; k++) this[`note${k}`].visible = !!notes.canEquip?.[k];
    noteHeads(this.heros);
    this.wearDot.visible = !!notes.canEquips;
    this.curPanel?.noteChange();
    this.showBtnNote();
  }

  private showBtnNote(): void {
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!this.notes[tabs[k]]);
    });
  }

  private get notes(): Partial<HeroNotes> {
    return RoleData.instance.canupList[this.hero?.id ?? 0] ?? {};
  }

  private flashSlot(): void {
    const role = RoleData.instance;
    if (!role.curUpType) return;
    const { x, y } = this[`equip${role.curUpType - 1}`].toGlobal({ x: 49, y: 49 });
    EffectUtil.showEft('equip_mc_ll', x, y);
    role.curUpType = 0;
  }

  private onChooseHero({ target }: Touch): void {
    const place = closest(target, RolePic)?.data;
    if (!place) return;
    if (place.id <= 0) {
      this.fill(place);
      return;
    }
    const hero = RoleData.instance.getHero(place.id);
    this.showRole(hero);
    tellFeatures('guideStep', Guides.levels, 2);
    tellFeatures('guideStep', Guides.levelsAgain, 3);
    SoundManager.instance.play(`${place.pic}_mp3`);
  }

  /** Lets the player choose a hero for an empty place. */
  private fill({ teamPos, openLv }: HeroVo): void {
    if (mayEnter(gateOf(teamPos)) && openLv <= 0) choosePlace(teamPos);
  }

  private replace(): void {
    if (this.hero) choosePlace(this.hero.teamPos, this.hero.heroId);
  }

  private wearBest(): void {
    if (!this.hero) return;
    const { id } = this.hero;
    const better = EquipData.instance.getBetterEquips(id);
    if (better.length) MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent({ equipts: better, hid: id }));
    else ErrorCode.addLanguage(getLanguage(NOTHING_BETTER));
    tellFeatures('guideStep', Guides.equipment, 1);
  }

  /** Shows the piece that the hero wears in the slot, or lets the player choose one. */
  private openSlot({ data, type }: EquipPic): void {
    if (data instanceof EquipVo) EquipMessagePanel.instance.show(data, true);
    else if (this.hero) EquipChoosePanel.instance.show(0, type, this.hero.id);
  }

  private showSheet(): void {
    if (this.hero) RoleTip.instance.show(this.hero);
  }
}

/** Loads the pictures of the first hero and his equipment beforehand, as most players soon open this window. */
export function prepareFirstHero(): void {
  const hero = RoleData.instance.leader;
  if (!hero) return;
  const pieces = Array.from({ length: SLOTS }, (_, k) => EquipData.instance.getHeroEquip(hero.id, k + 1));
  const keys = [...picturesOf(hero), ...pieces.flatMap((piece) => (piece ? iconOf(piece) : []))];
  void resources.load(keys, 'now', { ahead: true });
}

/** Steps of the tutorial that end when this window opens. */
const opened: readonly GuideStep[] = [
  [Guides.lineUp, 1, Lesson.ends],
  [Guides.levels, 1, Lesson.ends],
  [Guides.levelsAgain, 1],
  ...Guides.cityRewards.map((lesson) => [lesson, 2] as const),
  [Guides.equipment, 1, Lesson.ends],
  [Guides.breakthrough, 1, Lesson.ends],
];
