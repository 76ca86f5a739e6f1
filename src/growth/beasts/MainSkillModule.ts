/*
 * Frames the four tabs of the beasts' window: a strip to choose a beast, its picture, name and
 * power, and the red dots. The chosen beast is kept as `anNiu` in MainSkillData, where the tabs'
 * panels can read it too. Choosing a beast or changing the tab leads to `showPanel`, which draws
 * the frame again, while counters in the data refresh the power, the dots and the training effect
 * between those calls.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { isOpen, mayEnter, tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { signButton } from '../../core/ui/SignButton';
import { atTop, HEADER, helpButton, inMiddle, lacquer, powerWell, redDot, SCREEN, well } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, image, label, list, row } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { tint } from '../../widgets/goods/itemCells';
import { Module } from '../../widgets/Module';
import { RollingNumber } from '../../widgets/RollingNumber';
import { TabRender } from '../../widgets/TabRender';
import { beastName, clipOf, faceOf } from './beastArt';
import { showBeastTotals } from './beastTotals';
import { MainSkillBagPanel } from './MainSkillBagPanel';
import { MainSkillBreakPanel } from './MainSkillBreakPanel';
import { MainSkillData, MOST_BROKEN } from './MainSkillData';
import { MainSkillHuanPanel } from './MainSkillHuanPanel';
import { MainSkillPanel } from './MainSkillPanel';
import { MainSkillSetPanel } from './MainSkillSetPanel';
import { opensAt } from './opensAt';
import { BEASTS, beastGate, PLACES } from './rules';

const FRAME = { x: 4, y: 4, width: 90, height: 90 };
const quiet = { touchEnabled: false };

const MainSkillPic2Skin = skin(
  'MainSkillPic2Skin',
  { width: 98, height: 98, touchChildren: false },
  image('bg', FRAME),
  image('pic', FRAME),
  image('lock', { source: 'kit_json.lock', x: 36, y: 22 }),
  label('lv', { look: 'count', x: 8, y: 66, width: 80, align: 'right', fit: true }),
  redDot('note', { right: 0, top: 0 }),
  image('select', { source: 'kit_json.selected', x: -2, y: -2, ...quiet }),
);

/** A beast of the strip. `data` is its place there, from 0. */
export class MainSkillPic2 extends skinned(ListRenderer<number>, MainSkillPic2Skin) {
  protected refresh(): void {
    const beasts = MainSkillData.instance;
    // The strip counts from 0, but levels, books and gates are kept by numbers from 1.
    const beast = this.data + 1;
    const isAwake = isOpen(beastGate(beast));
    this.bg.source = isAwake ? 'ui_json.ui_56' : 'ui_json.ui_50';
    this.pic.source = faceOf(beast, isAwake);
    this.lock.visible = !isAwake;
    const { level } = beasts.levelMap[beast] ?? {};
    // Level 7 reads “+7”. A beast that isn't open shows the text from `opensAt` in the same label.
    this.lv.text = isAwake ? level && `+${level}` : opensAt(beast);
    this.note.visible = isAwake && beasts.getSHengSh(beast);
    this.select.visible = beasts.anNiu === this.data;
  }
}

/** Feet and scale of the beast: on the altar, and in the tab of its books. */
const FEET = [
  { x: 320, y: 612, scale: 1.24 },
  { x: 320, y: 560, scale: 0.86 },
];

const MainSkillModuleSkin = skin(
  'MainSkillModuleSkin',
  SCREEN,
  image('ground', { source: '228_bg_jpg', centerX: 0, centerY: -100 }),
  inMiddle(1136, group('place', { ...SCREEN, ...quiet })),
  atTop(
    // The name of the beast stands on a plate that hangs from the strip.
    well({ y: 190, width: 400, height: 78 }),
    lacquer(
      { y: HEADER + 8, height: 112 },
      list('strip', { x: 76, y: 7, layout: row({ hgap: 24 }), itemRenderer: () => MainSkillPic2 }),
    ),
    label('nameLb', { look: 'heading', size: 30, x: 134, y: 225, width: 176, align: 'center', fit: true }),
    powerWell('zdl', { x: 318, y: 222, width: 190 }),
    signButton('orderBtn', { up: '203_json.change', textId: 1011404 /* 顺序 */, x: 12, y: HEADER + 126 }),
    signButton('totalsBtn', { up: '203_json.sheet', textId: 1011405 /* 总览 */, x: 552, y: HEADER + 126 }),
    helpButton('ruleBtn', { x: 568, y: HEADER + 130 }),
  ),
);

/** Tabs that show a beast. */
const [TRAIN, BOOKS] = [0, 1];

/** The four sacred beasts: their training, their books, and the books that none of them reads. */
export class MainSkillModule extends skinned(Module, MainSkillModuleSkin) {
  override title = 'wz_json.45' /* 圣兽 */;
  // “圣兽” “兽书” “分解” “背包”
  override dataList = [1004014, 1004033, 1004017, 1004016].map((txt, idx) => ({
    idx,
    txt,
    fun: Functions.lordSkills,
  }));
  /**
   * The order must match `dataList`, the constants TRAIN and BOOKS, and the list of dots in
   * `showNotes`, because all of them go by the index of the tab.
   */
  override PanelList = [
    new MainSkillPanel(),
    new MainSkillSetPanel(),
    new MainSkillBreakPanel(),
    new MainSkillBagPanel(),
  ];
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.power = new RollingNumber(this.zdl, (value) => powerText(value));
    // The cells get places from 0, which is also how `anNiu` counts.
    this.strip.dataProvider = BEASTS.map((beast) => beast - 1);
    const beasts = MainSkillData.instance;
    this.watch(beasts, ['noteChange'], this.showNotes);
    // Here the beast stays the same and its power has changed, so the number rolls. `showBeast`
    // sets it at once, since it may be showing another beast.
    this.watch(beasts, ['shsupdate'], () => this.power.rollTo(beasts.getPower(this.beast)));
    this.watch(beasts, ['eftChange'], this.shine);
    this.strip.on(TAP, this.choose, this);
    this.orderBtn.on(TAP, () => MainSkillHuanPanel.instance.show());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1004064 /* 一 圣兽吃圣灵升… */));
    this.totalsBtn.on(TAP, showBeastTotals);
  }

  override create(): void {
    // The choice outlives the window because the data is shared. It goes back to the first beast
    // before `super.create`, so that whatever is built there already reads the new choice.
    MainSkillData.instance.anNiu = 0;
    super.create();
    tellFeatures('guideStep', Guides.beasts, 1, Lesson.ends);
  }

  override showPanel(): void {
    const tab = Module.curIdx;
    // Tabs 0 and 1 show a beast. Tabs 2 and 3 hide the ground, the beast and the whole upper part,
    // including the strip.
    const hasBeast = tab <= BOOKS;
    this.ground.visible = this.grpMid.visible = this.grpTop.visible = hasBeast;
    this.ruleBtn.visible = tab === TRAIN;
    this.totalsBtn.visible = tab === BOOKS;
    // The panel lies above the beast, but below the parts at the upper edge.
    super.showPanel(undefined, this.getChildIndex(this.grpMid) + 1);
    // `FEET` has entries only for the two tabs with a beast, so the check has to stay in front of
    // it.
    if (hasBeast) this.showBeast(FEET[tab]);
    this.showNotes();
  }

  private get beast(): number {
    return MainSkillData.instance.beast;
  }

  private showBeast(feet: { x: number; y: number; scale: number }): void {
    this.nameLb.text = beastName(this.beast);
    tint(this.nameLb, 6);
    this.power.show(MainSkillData.instance.getPower(this.beast));
    UIUtil.showMc(this.place, clipOf(this.beast), { name: 'beast', ...feet })?.scale.set(feet.scale);
  }

  private showNotes(): void {
    const beasts = MainSkillData.instance;
    // Chooses the books to break anew, replacing the present choice, and has to come before
    // `breakList` is counted below. It raises `lianlupdate` and not `noteChange`, so it doesn't
    // set off this method again.
    beasts.setBreakStars();
    // One entry for each tab, in their order. The first two speak of the chosen beast only.
    // Breaking gets its dot only with a full set: 11 plain books give none, 12 do. The last tab
    // has no dot.
    const notes = [
      beasts.canGrow(this.beast),
      PLACES.some((place) => beasts.getCanSkill(this.beast, place)),
      beasts.breakList.length === MOST_BROKEN,
      false,
    ];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(notes[k]);
    });
    // The cells work out their dots and the frame of the chosen beast when they are drawn, so they
    // have to be drawn again here.
    this.strip.dataProvider.refresh();
  }

  private choose({ target }: Touch): void {
    const place = closest(target, MainSkillPic2)?.data;
    // Place 0 is the first beast, so a missed cell is told by `undefined` and not by a falsy
    // value. The gate is checked before `anNiu` changes, which keeps the old choice if the beast
    // can't be entered.
    if (place === undefined || !mayEnter(beastGate(place + 1))) return;
    // `anNiu` is a plain field that raises no counter, so `showPanel` has to be called by hand
    // afterwards.
    MainSkillData.instance.anNiu = place;
    this.showPanel();
  }

  /** Called when the beast has trained. */
  private shine(): void {
    // The effect is placed in global coordinates, so the point is converted from those of `place`.
    // It lies above the beast's feet, which stand at 612 or 560. `eftChange` also rises when the
    // beast raises its own skill, and the effect plays then, too.
    const { x, y } = this.place.toGlobal({ x: 320, y: 480 });
    EffectUtil.showEft('equipup_mc', x, y);
  }
}
