/*
 * Runs the pet screen: a bar of groups, the pets of the chosen group, and one of three tabs below.
 * The choice of tab, group and pet is kept in ShenChongData (anNiu1, anNiu2 and anNiu3), so taps
 * write there first and then draw from it. showGroup reads the choice and passes the chosen pet to
 * the current tab's panel. Changes to the data and the red dots come back as events, which redraw
 * the group, the dots or both.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_SHENCHONG, UI_ID_YEWAI } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { HEADER, helpButton, lacquer, redDot, SCREEN, scrollList, wayLabel } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { BagUseData } from '../../player/bag/BagData';
import { ShenChongBagPanel } from '../../widgets/bags/ShenChongBagPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ShenChongData } from './ShenChongData';
import { ShenChongEvent } from './ShenChongEvents';
import { ShenChongJNPanel } from './ShenChongJNPanel';
import { ShenChongPanel1, ShenChongPanel2, STAND_BOTTOM } from './ShenChongPanel';
import { ShenChongRender, ShenChongRender1 } from './ShenChongRender';
import { ShenChongSXPanel } from './ShenChongSXPanel';
import { ShenChongDefinition, type ShenChongVo } from './tables';

/**
 * The order of the parts is their order in depth. showPanel relies on it: the panel is put right
 * above grpMid, so it covers the background but stays under the strips, links and buttons that
 * follow.
 */
const ShenChongModuleSkin = skin(
  'ShenChongModuleSkin',
  SCREEN,
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER - 16, bottom: STAND_BOTTOM, touchChildren: false },
    image('bg', { source: '245_bg_jpg', centerX: 0, centerY: 0 }),
  ),
  lacquer(
    { y: HEADER + 8, height: 200 },
    scrollList('groupsBar', 'groups', {
      x: 12,
      y: 6,
      width: 592,
      height: 54,
      itemRenderer: () => ShenChongRender1,
      layout: row({ hgap: 3 }),
    }),
    list('pets', { x: 20, y: 70, itemRenderer: () => ShenChongRender, layout: row({ hgap: 13 }) }),
  ),
  helpButton('ruleBtn', { x: 578, y: 318 }),
  wayLabel('adventureLink', { x: 496, y: 372, width: 132, textId: 1005711 /* 去探险捉宠 */ }),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: STAND_BOTTOM, height: 68 },
    button('shux', { x: 20, y: 2, width: 156, height: 56, kind: 'second', textId: 1005718 /* 灵宠属性 */ }),
    // “灵宠背包”
    button('btn', { x: 464, y: 2, width: 156, height: 56, kind: 'second', textId: 1005729 }, redDot('note')),
  ),
);

/**
 * Index of the skills panel in PanelList. The two have to change together.
 */
const SKILLS_TAB = 2;
/** For each tab, the id of the text that explains it, and the number of its parts. */
const rules: [id: number, parts: number][] = [
  [1005738 /* 用{0}可以激活… */, 3],
  [1005742 /* 喂食{0}让灵宠… */, 2],
];

/** The pets, sorted by the land where they live. Three tabs raise, cultivate and teach them. */
export class ShenChongModule extends skinned(Module, ShenChongModuleSkin) {
  override title = 'wz_json.49' /* 灵宠 */;
  /**
   * The captions have consecutive ids, so tab 0 takes 1005701, tab 1 takes 1005702 and tab 2 takes
   * 1005703.
   */
  override dataList = [0, 1, 2].map((idx) => ({ idx, txt: 1005701 /* 升级… */ + idx, fun: Functions.pets }));
  /**
   * Built once and used again on every change of tab. The order must match dataList, since both
   * are read by the index of the tab.
   */
  override PanelList = [new ShenChongPanel1(), new ShenChongPanel2(), new ShenChongJNPanel()];
  /**
   * Only narrows the type. Without declare, a field could be created here that overwrites what the
   * base class has set.
   */
  declare curPanel?: (typeof this.PanelList)[number];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.groupsBar.bars = false;
    this.groups.dataProvider = ShenChongDefinition.instance.getGroup();
    const pets = ShenChongData.instance;
    this.hear(pets, ['update'], () => this.refresh());
    this.hear(HongDianData.instance, ['update'], () => this.showNotes());
    this.hear(pets, ['lvUpdate', 'peiyUpdate'], () => this.celebrate());
    this.hear(BagUseData.instance, ['update'], () => this.showBagNote());
    // A tap between the cells finds no cell and passes undefined, which chooseGroup ignores. The
    // strip of pets works the same way.
    this.groups.on(TAP, ({ target }: Touch) => this.chooseGroup(closest(target, ShenChongRender1)?.data[0]));
    this.pets.on(TAP, ({ target }: Touch) => this.choosePet(closest(target, ShenChongRender)?.data[0]));
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(...rules[Module.curIdx]));
    this.shux.on(TAP, () => ShenChongSXPanel.show());
    this.btn.on(TAP, () => {
      pets.anNiu = 0;
      ShenChongBagPanel.instance.show();
    });
    // The guide is told about the tap even if the player may not enter the adventure yet.
    this.adventureLink.on(TAP, () => {
      if (mayEnter(Functions.adventure)) visit(`1,${UI_ID_YEWAI},2`);
      tellFeatures('guideStep', Guides.pets, 3);
    });
  }

  override create(): void {
    super.create();
    tellFeatures('guideStep', Guides.pets, 1);
  }

  /**
   * Swaps the panel for the chosen tab. The old one is hidden before curPanel is overwritten, as
   * nothing here refers to it afterwards.
   */
  override showPanel(): void {
    const tab = Module.curIdx;
    ShenChongData.instance.anNiu1 = tab;
    this.curPanel?.hide();
    this.curPanel = this.PanelList[tab];
    this.addChildAt(this.curPanel, this.getChildIndex(this.grpMid) + 1);
    // The skills tab does without the background, the help and the link to the adventure. That is
    // why rules needs no third entry.
    this.bg.visible = this.ruleBtn.visible = this.adventureLink.visible = tab !== SKILLS_TAB;
    this.shux.visible = this.btn.visible = tab === 0;
    this.refresh();
    // Draws what the data already holds and only then asks for the pets, so the screen isn't blank
    // until an update arrives.
    MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, new ShenChongEvent());
  }

  /** Called when the player's pets have changed. */
  private refresh(): void {
    this.showNotes();
    this.showGroup();
  }

  /** Shows the chosen group, and the chosen pet of that group. */
  private showGroup(): void {
    const pets = ShenChongData.instance;
    const members = ShenChongDefinition.instance.getType(pets.anNiu2);
    // Places count from 1, so a real place is never 0 and choosePet can treat 0 like a tap beside
    // the cells.
    this.pets.dataProvider = members.map((pet, k): [number, ShenChongVo] => [k + 1, pet]);
    // Falls back to the first pet if the remembered place doesn't exist in this group. In an empty
    // group the panel gets undefined and keeps its former content.
    this.curPanel?.show(members[pets.anNiu3 - 1] ?? members[0]);
  }

  private chooseGroup(group: number | undefined): void {
    const pets = ShenChongData.instance;
    if (!group || group === pets.anNiu2) return;
    // The place belongs to the old group, so it goes back to the first pet along with the change.
    assign(pets, { anNiu2: group, anNiu3: 1 });
    this.refresh();
  }

  private choosePet(place: number | undefined): void {
    const pets = ShenChongData.instance;
    if (!place || place === pets.anNiu3) return;
    // The group stays the same, so showGroup is enough and the red dots aren't worked out again.
    pets.anNiu3 = place;
    this.showGroup();
  }

  /** Updates all red dots. */
  private showNotes(): void {
    const pets = ShenChongData.instance;
    const groups = this.groups.cellsOf(ShenChongRender1);
    for (const cell of groups) cell.show();
    // Indexed like the tabs. The first entry covers levels and the groups' own notes, the second
    // cultivation. There is none for the skills tab, whose missing value counts as no dot.
    const notes = [
      pets.shenChList.some((pet) => pets.getLvBol(pet)) || groups.some(({ data }) => pets.setNote3(data[0])),
      pets.shenChList.some((pet) => pets.getPeiyuBol(pet)),
    ];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!notes[k]);
    });
    this.showBagNote();
  }

  private showBagNote(): void {
    this.note.visible = ShenChongData.instance.setNote2();
  }

  /**
   * Played for a new level and for a step of cultivation alike.
   */
  private celebrate(): void {
    EffectUtil.showEft('hero_level_up_mc', 320, LoginData.instance.getPanelPos(420, 2));
  }
}
