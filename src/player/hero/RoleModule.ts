import { EquipVo } from '../../config/tables/EquipDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import type { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { UI_ID_EQUIP, UI_ID_FORMATION, UI_ID_ROLE, UI_ID_TUJIAN } from '../../core/constants';
import { isOpen, tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, redDot, well } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { ChooseRolePanel } from '../../widgets/ChooseRolePanel';
import { RolePic, RolePic3, setHero } from '../../widgets/heroCells';
import { heroStrip, markHead, stepStrip } from '../../widgets/heroStrip';
import { Module } from '../../widgets/Module';
import { RoleTip } from '../../widgets/RoleTip';
import { RollingNumber } from '../../widgets/RollingNumber';
import { TabRender } from '../../widgets/TabRender';
import { EquipPic } from '../equip/EquipCells';
import { EquipChoosePanel } from '../equip/EquipChoosePanel';
import { EquipData } from '../equip/EquipData';
import { EquipOffAllEvent, EquipOnAllEvent } from '../equip/EquipEvents';
import { EquipMessagePanel } from '../equip/EquipMessagePanel';
import { RoleData } from '../RoleData';
import type { HeroNotes, HeroVo } from './HeroVo';
import { RoleAdvancedPanel } from './RoleAdvancedPanel';
import { RoleCountryPanel } from './RoleCountryPanel';
import { RoleRefiningPanel } from './RoleRefiningPanel';
import { RoleStarPanel } from './RoleStarPanel';
import { RoleUpPanel } from './RoleUpPanel';
import { PANEL, type TrainingPanel } from './TrainingPanel';

/** How large the hero is on the lowest and on the highest screens. */
const SCALES = [0.62, 0.75];
/** Where the hero stands in the middle group, which ends with the screen. */
const FEET = { x: 320, y: 800 };
/** What the tabs and the bottom bar take. */
const BELOW = 192;
/** The line of buttons above the panel of the tab. */
const LINE = 78;

/** Two slots on each side of the hero. */
const slotAt = (k: number) => ({ x: k < 2 ? 16 : 526, y: 496 + (k % 2) * 106 });
const deed = <N extends string>(name: N, picture: string, x: number) =>
  button(name, { kind: 'plain', up: `203_json.${picture}`, x, y: 714 });

export const RoleModuleSkin = skin(
  'RoleModuleSkin',
  { width: 640, height: 1136 },
  group(
    'grpMid',
    { left: 0, right: 0, bottom: 0, height: 1336 },
    image('bg', { x: -40, y: 202, width: 720, height: 720, touchEnabled: false }),
    each('equip', 4, (k) => part<EquipPic, { type: number }>(EquipPic)({ ...slotAt(k), type: k + 1 })),
    each('note', 4, (k) =>
      redDot('note', { right: undefined, top: undefined, x: slotAt(k).x + 76, y: slotAt(k).y - 4 }),
    ),
    deed('formationBtn', 'lineUp', 18),
    deed('countryBtn', 'country', 82),
    deed('changeBtn', 'change', 500),
    deed('tujianBtn', 'book', 564),
  ),
  heroStrip(() => RolePic3),
  group(
    'grpTop',
    { left: 0, right: 0, top: HEADER + 122, height: 80 },
    image('quality', { x: 16, y: 4, width: 66, height: 66, touchEnabled: false }),
    image('country', { x: 88, y: 14, touchEnabled: false }),
    label('nameLb', { look: 'heading', x: 150, y: 6, width: 340, align: 'center', fit: true }),
    each('star', 5, (k) => image({ x: 235 + k * 34, y: 42, touchEnabled: false })),
    label('intro', { look: 'note', size: 18, x: 476, y: 26, width: 90, align: 'right', fit: true }),
    button('note', { kind: 'plain', up: '203_json.sheet', x: 564, y: 8 }),
  ),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: BELOW, height: LINE + PANEL.height },
    button('btn1', { x: 14, y: 8, width: 150, height: 58, kind: 'second' }),
    well({ x: 216, y: 18, width: 208, height: 38 }),
    label('zdl', { look: 'heading', size: 24, x: 216, y: 20, width: 208, align: 'center', fit: true }),
    button('btn0', { x: 476, y: 8, width: 150, height: 58, kind: 'claim' }, redDot('btn0Note')),
  ),
);

/** The last step of the strip. */
const LAST_STEP = 5;
/** So many heads need no scrolling. */
const FITTING = 5;
const LINE_UP = 17;
const NOBODY = 1002719;
const NOTHING_BETTER = 1001173;

/** Functions that open the places of the line-up. */
const gateOf = (place: number): number => ({ 6: 10068, 11: 10071 })[place] ?? place + (place < 6 ? 62 : 60);

const tabs: (keyof HeroNotes)[] = ['canUp', 'canAdvanced', 'canRefining', 'canStarUp'];

/** Heroes of the line-up and their training: levels, advances, values, stars. */
export class RoleModule extends skinned(Module, RoleModuleSkin) {
  override title = 'wz_json.03';
  override dataList = [8, 9, 10, 11].map((fun, idx) => ({ idx, txt: String(1001101 + idx), fun }));
  override PanelList: TrainingPanel[] = [
    new RoleUpPanel(),
    new RoleAdvancedPanel(),
    new RoleRefiningPanel(),
    new RoleStarPanel(),
  ];
  declare curPanel?: TrainingPanel;
  /** The hero on show, and the place of the line-up to which the window returns. */
  private curVo?: HeroVo;
  private curTeamPos = 0;
  private mc?: MovieClip;
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn0.text = getLanguage(1001112);
    this.btn1.text = getLanguage(1001178);
    this.power = new RollingNumber(this.zdl, (n) => `${getLanguage(1003234)} ${AutoUtil.getNumberStr(n, true)}`);
    this.bar.bars = false;
    this.heros.dataProvider = RoleData.instance.onHeroList;
    const role = RoleData.instance;
    role.effPosy = LoginData.instance.getPanelPos(586);
    BindUtil.bindSetter(this.update, role, 'update', this);
    BindUtil.bindSetter(this.noteChange, role, 'noteChange', this);
    BindUtil.bindSetter(this.flashSlot, role, 'curUpTypeChange', this);
    BindUtil.bindSetter(() => this.mc?.gotoAndPlay('daiji'), role, 'effupdate');
    this.listen();
  }

  private listen(): void {
    this.heros.on(TAP, this.onChooseHero, this);
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, LAST_STEP));
    this.rightBtn.on(TAP, () => {
      if (RoleData.instance.onHeroList.length > FITTING) stepStrip(this.bar, 1, LAST_STEP);
    });
    this.btn0.on(TAP, this.wearBest, this);
    this.btn1.on(TAP, () => {
      if (this.curVo) MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOffAllEvent(this.curVo.id));
    });
    this.formationBtn.on(TAP, () => isOpen(LINE_UP, true) && this.leadTo(UI_ID_FORMATION));
    this.tujianBtn.on(TAP, () => this.leadTo(UI_ID_TUJIAN));
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.changeBtn.on(TAP, this.replace, this);
    this.note.on(TAP, this.showSheet, this);
    for (let k = 0; k < 4; k++) this[`equip${k}`].on(TAP, () => this.openSlot(this[`equip${k}`]));
  }

  override create(): void {
    super.create();
    this.update();
    this.bar.scrollH = 0;
    for (const [group, step] of guideSteps) tellFeatures('guideStep', group, step);
  }

  /** The next look begins with the first hero again. */
  override hide(): void {
    super.hide();
    this.curVo = undefined;
  }

  /** Shows the panel of the chosen tab, for the hero on show. */
  override showPanel(): void {
    this.curPanel?.hide();
    this.curPanel = this.PanelList[Module.curIdx];
    const isFirst = !this.curVo;
    const hero = this.heroNow();
    if (!hero) return;
    if (isFirst) SoundManager.instance.play(`${hero.pic}_mp3`);
    this.curTeamPos = hero.teamPos;
    this.grpBot.addChild(this.curPanel);
    this.curPanel.y = LINE;
    this.curPanel.show();
    this.curPanel.showRole(hero);
    this.showBtnNote();
  }

  /** Who stands now where the hero on show stood, or else the first of the line-up. */
  private heroNow(): HeroVo | undefined {
    const role = RoleData.instance;
    const hero = this.curVo && role.getHeroByPos(this.curTeamPos);
    return hero ?? role.onHeroList.find(({ id }) => id > 0);
  }

  private get figureScale(): number {
    const { panelNum, minHeight, maxHeight } = Common.instance;
    return SCALES[0] + ((SCALES[1] - SCALES[0]) * panelNum) / (maxHeight - minHeight);
  }

  private get isShown(): boolean {
    return UIManager.instance.hasModule(UI_ID_ROLE);
  }

  /** The player's heroes have changed. */
  private update(): void {
    if (!this.isShown) return;
    const role = RoleData.instance;
    const joined = role.ChooseRoleBol ? role.getHeroByPos(role.ChooseRolePos) : undefined;
    if (joined) Object.assign(role, { ChooseRoleBol: false, ChooseRolePos: 0 });
    this.heros.dataProvider.refresh();
    this.showRole(joined ?? this.heroNow());
    this.noteChange();
  }

  private showRole(hero: HeroVo | undefined): void {
    if (!hero) return;
    const { id, quality, pic, star, country, intro2, fighting, teamPos } = hero;
    const isSame = id === this.curVo?.id;
    this.curVo = hero;
    this.curTeamPos = teamPos;
    RoleData.instance.selectPid = id;
    markHead(this.heros);
    this.quality.source = `ui_q${quality}_png`;
    this.bg.source = `203_bg${quality}_jpg`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.intro.text = `【${intro2}】`;
    setHero(this.nameLb, undefined, hero);
    this.showStars(star);
    this.mc = UIUtil.showMc(this.grpMid, `${pic}_l`, { name: 'model', ...FEET, scale: this.figureScale, index: 1 });
    if (this.mc && !this.mc.touchEnabled) {
      this.mc.touchEnabled = true;
      this.mc.on(TAP, this.showSheet, this);
    }
    if (isSame) this.power.rollTo(fighting);
    else this.power.show(fighting);
    for (let k = 0; k < 4; k++) this[`equip${k}`].data = EquipData.instance.getHeroEquip(id, k + 1);
    this.curPanel?.showRole(hero);
    this.noteChange();
  }

  /** Five stars make a tier, whose colour they have. */
  private showStars(count: number): void {
    const tier = Math.floor((count - 1) / 5);
    const lit = count && (count % 5 || 5);
    for (let k = 0; k < 5; k++) this[`star${k}`].source = `ui_json.ui_7${k < lit ? tier : 6}`;
  }

  private noteChange(): void {
    if (!this.isShown) return;
    const notes = this.notes;
    for (let k = 0; k < 4; k++) this[`note${k}`].visible = !!notes.canEquip?.[k];
    for (const head of this.heros.cellsOf(RolePic)) head.setNote();
    this.btn0Note.visible = !!notes.canEquips;
    this.curPanel?.noteChange();
    this.showBtnNote();
  }

  private showBtnNote(): void {
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!this.notes[tabs[k]]);
    });
  }

  private get notes(): Partial<HeroNotes> {
    return RoleData.instance.canupList[this.curVo?.id ?? 0] ?? {};
  }

  private flashSlot(): void {
    const role = RoleData.instance;
    if (!this.isShown || !role.curUpType) return;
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
    tellFeatures('guideStep', 105, 2);
    tellFeatures('guideStep', 109, 3);
    SoundManager.instance.play(`${place.pic}_mp3`);
  }

  /** Chooses somebody for an empty place. */
  private fill({ teamPos, openLv }: HeroVo): void {
    if (!isOpen(gateOf(teamPos), true) || openLv > 0) return;
    if (!this.canJoin()) return;
    Object.assign(RoleData.instance, { ChooseRoleBol: true, ChooseRolePos: teamPos });
    ChooseRolePanel.instance.show('', teamPos);
  }

  private replace(): void {
    if (this.curVo && this.canJoin()) ChooseRolePanel.instance.show('', this.curVo.teamPos, this.curVo.heroId);
  }

  private canJoin(): boolean {
    const can = RoleData.instance.getBagHero();
    if (!can) ErrorCode.addLanguage(getLanguage(NOBODY));
    return can;
  }

  private wearBest(): void {
    if (!this.curVo) return;
    const { id } = this.curVo;
    const better = EquipData.instance.getBetterEquips(id);
    if (better.length) MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent(better, id));
    else ErrorCode.addLanguage(getLanguage(NOTHING_BETTER));
    tellFeatures('guideStep', 107, 1);
  }

  /** Tells of what the hero wears there, or offers something to wear. */
  private openSlot({ data, type }: EquipPic): void {
    if (data instanceof EquipVo) EquipMessagePanel.instance.show(data, true);
    else if (this.curVo) EquipChoosePanel.instance.show(0, type, this.curVo.id);
  }

  private showSheet(): void {
    if (this.curVo) RoleTip.instance.show(this.curVo);
  }

  private leadTo(window: string): void {
    Module.curIdx = 0;
    UIManager.instance.showUI(window);
  }
}

/** Groups of steps that lead to this window, with the step that its opening is. */
const guideSteps = [
  [104, 1],
  [105, 1],
  [107, 1],
  [109, 1],
  [111, 2],
  [117, 1],
  [120, 2],
  [122, 2],
] as const;
