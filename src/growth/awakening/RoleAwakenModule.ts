/*
 * Runs the window with the hero on his stand, the ring of ten layers, the strip of heads and the
 * three tabs. showPanel picks a hero, `update` checks him against the line-up, and showHero draws
 * him and hands him to the open tab; `curHeroVo` carries him from one to the next. Module.curIdx
 * tells which tab is open and so whether heads can be chosen and which message a refusal gives.
 * Changes to the bag lead back to showTab, and changes to red dots to noteChange.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { UI_ID_ROLE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { atTop, bubble, HEADER, helpButton, SCREEN, TABS } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { heroStand } from '../../widgets/heroes/HeroStand';
import { heroStrip, slideTo } from '../../widgets/heroes/heroStrip';
import { HEADS_IN_VIEW, LineUpModule } from '../../widgets/heroes/LineUpModule';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { type AwakenTab, layerGain, PAPER_HEIGHT, showAura } from './AwakenTab';
import { RoleAwakenPic, RoleAwakenPic1 } from './RoleAwakenCells';
import { LAYERS, RoleAwakenData } from './RoleAwakenData';
import { RoleAwakenDWPanel } from './RoleAwakenDWPanel';
import { RoleAwakenJXPanel } from './RoleAwakenJXPanel';
import { RoleAwakenZhHPanel } from './RoleAwakenZhHPanel';
import { LEAST_AWAKENED_GRADE } from './rules';

/** Places of the ten layers on the ring: five go down on the right, and five on the left. */
const xs = [464, 508, 538, 528, 483, 62, 19, 10, 32, 76];
/**
 * Read together with `xs`: entry k belongs to layer k + 1, so layer 3 lies at 538, 312. Both need
 * an entry for each of the LAYERS. The heights mirror each other, as layer 1 faces layer 10.
 */
const ys = [142, 222, 312, 407, 480, 480, 407, 312, 222, 142];
/**
 * Used by the skin and by tellLayer, which moves the bubble left by this width for layers on the
 * right.
 */
const BUBBLE_WIDTH = 190;

/**
 * `each` names the layers layer0 to layer9, and the module reaches them by these names. The bubble
 * shares the ring's coordinates, so tellLayer can place it straight from `xs` and `ys`.
 */
const RoleAwakenModuleSkin = skin(
  'RoleAwakenModuleSkin',
  SCREEN,
  heroStand('stand', { bottom: TABS + PAPER_HEIGHT }),
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER - 16, bottom: TABS + PAPER_HEIGHT },
    group(
      'ring',
      { width: 640, height: 580, centerY: 0 },
      each('layer', LAYERS, (k) => part(RoleAwakenPic1)({ x: xs[k], y: ys[k] })),
      bubble(
        'bubble',
        { width: BUBBLE_WIDTH, height: 78, visible: false },
        label('layerLb', {
          look: 'onPaper',
          size: 18,
          x: 8,
          y: 12,
          width: BUBBLE_WIDTH - 16,
          align: 'center',
        }),
        label('gainLb', {
          look: 'onPaper',
          size: 20,
          x: 8,
          y: 38,
          width: BUBBLE_WIDTH - 16,
          align: 'center',
          fit: true,
        }),
      ),
    ),
  ),
  helpButton('ruleBtn', { x: 24, y: HEADER + 126 }),
  atTop(heroStrip(() => RoleAwakenPic)),
);

/**
 * Index of the conversion tab in `dataList` and `PanelList`. It is the tab that works without a
 * hero.
 */
const CONVERSION_TAB = 2;
/** Messages for heroes who can't awaken or can't soar. */
const refusals = [100130 /* 红色以上品质的英… */, 100220 /* 红色以上品质的英… */];

/** The best heroes awaken, layer by layer, and soar. */
export class RoleAwakenModule extends skinned(LineUpModule, RoleAwakenModuleSkin) {
  override title = 'wz_json.47' /* 觉醒 */;
  override dataList = [1004900 /* 觉醒 */, 1004901 /* 飞升 */, 1004902 /* 转换 */].map((txt, idx) => ({
    idx,
    txt,
    fun: idx === CONVERSION_TAB ? Functions.soaring : Functions.awakening,
  }));
  /**
   * The order has to match `dataList`, and `refusals` follows the same index for the first two
   * tabs.
   */
  override PanelList = [new RoleAwakenJXPanel(), new RoleAwakenDWPanel(), new RoleAwakenZhHPanel()];

  // The strip shows free places, too.
  protected override heads = RoleData.instance.onHeroList;
  protected override lastStep = 5;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // A tap on a free place leads to the window for heroes. Taps on heads with a hero are left to
    // other handlers.
    this.heros.on(TAP, ({ target }: Touch) => closest(target, RoleAwakenPic)?.isNull && visit(`1,${UI_ID_ROLE},0`));
    this.watch(HongDianData.instance, ['update'], this.noteChange);
    this.watch(RoleAwakenData.instance, ['cdChange'], this.noteChange);
    // Prices depend on what the bag holds, so the open tab is drawn again while the stand and the
    // ring stay as they are.
    this.watch(BagData.instance, ['update'], this.showTab);
    this.ruleBtn.on(TAP, () =>
      // “一 {0}以上的英雄可以觉醒。 …” “一 觉醒到一定重数的英雄可以飞升…”
      Module.curIdx === 0 ? RulePanel.instance.show(1004928, 5) : RulePanel.instance.show(1004943),
    );
    this.stand.on('hero', () => this.curHeroVo && RoleTip.instance.show(this.curHeroVo));
    // Listens on the whole window: a tap on a layer passes its number from 1 to 10, and a tap
    // anywhere else passes 0, which closes the bubble.
    this.on(TAP, ({ target }: Touch) => this.tellLayer(closest(target, RoleAwakenPic1)?.data[0] ?? 0));
  }

  override create(): void {
    super.create();
    tellFeatures('guideStep', Guides.awakening, 1, Lesson.ends);
  }

  /**
   * Chooses the hero before the parent shows the tab. With `bol` set, the current hero is passed
   * over in favour of the first who can awaken.
   */
  override showPanel(index?: number, at = 2): void {
    const awakening = RoleAwakenData.instance;
    if (awakening.bol) this.bar.scrollH = 0;
    this.curHeroVo = awakening.getFristHero(awakening.bol ? undefined : this.curHeroVo);
    // Cleared only after both uses above, so the request counts once and later calls start from
    // the current hero again.
    awakening.bol = false;
    // Makes the conversion tab drop its chosen jades when it opens next, so it has to come before
    // the tab is shown.
    awakening.pandauBool = false;
    super.showPanel(index, at);
    this.update();
    // The strip shows the first hero who can awaken.
    const place = this.heads.indexOf(awakening.getFristHero()!) + 1;
    // `place` counts from 1, and is 0 when the hero isn't in the strip, which leaves the strip
    // alone. If 5 heads were in view, place 7 would slide it by 2.
    if (Module.curIdx !== CONVERSION_TAB && place >= HEADS_IN_VIEW) slideTo(this.bar, place - HEADS_IN_VIEW);
  }

  /** Shows a hero who can awaken, if the line-up has one. */
  protected override update(): void {
    const role = RoleData.instance;
    // Other windows may have shown another place since.
    const { teamPos = 0 } = this.curHeroVo ?? {};
    // The hero is fetched again by his place, as someone else may stand there now. An empty place,
    // or a hero below the needed grade, falls back to the first who qualifies.
    const there = teamPos > 0 ? role.getHeroByPos(teamPos) : undefined;
    const hero = there && there.quality >= LEAST_AWAKENED_GRADE ? there : RoleAwakenData.instance.getFristHero();
    this.curHeroVo = hero;
    // Shared with other windows through RoleData. It is written before the parent's update, and 0
    // means that there is no hero.
    role.curTeamPos = hero?.teamPos ?? 0;
    super.update();
  }

  protected override showHero(hero: HeroVo | undefined): void {
    super.showHero(hero);
    // Without a hero, or with an id of 0 or less, the stand, the ring and the tab keep what they
    // show.
    if (!hero || hero.id <= 0) return;
    this.stand.show(hero);
    showAura(this.stand.hall, this.stand.figure, hero);
    // The first entry is the layer's number, which the tap handler reads back; the second is the
    // hero.
    for (let k = 0; k < LAYERS; k++) this[`layer${k}`].data = [k + 1, hero];
    // An open bubble would still tell the gain for the previous hero's job, so it is closed.
    this.tellLayer(0);
    this.showTab();
    this.noteChange();
  }

  /**
   * Draws the open tab for the current hero. A panel without a showRole method is passed over by
   * the optional call.
   */
  private showTab(): void {
    // The conversion of jades may be the open tab. It needs no hero.
    if (this.curHeroVo) (this.curPanel as Partial<AwakenTab> | undefined)?.showRole?.(this.curHeroVo);
  }

  protected override choose(hero: HeroVo): void {
    if (Module.curIdx === CONVERSION_TAB) return;
    // A hero of too low a grade isn't selected; the current one stays, and the message depends on
    // the open tab. The conversion tab has returned above, so two messages are enough.
    if (hero.quality >= LEAST_AWAKENED_GRADE) super.choose(hero);
    else ErrorCode.addCode(refusals[Module.curIdx]);
  }

  /** Shows what a layer of the ring gives. With 0, hides that. */
  private tellLayer(layer: number): void {
    const awakening = RoleAwakenData.instance;
    // Taps beside the ring pass 0 again and again. When no layer is shown, there is nothing to
    // hide and the call ends here.
    if (!this.curHeroVo || (!layer && !awakening.skillId)) return;
    awakening.skillId = layer;
    for (let k = 0; k < LAYERS; k++) this[`layer${k}`].select.visible = k + 1 === layer;
    this.bubble.visible = layer > 0;
    if (!layer) return;
    const [x, y] = [xs[layer - 1], ys[layer - 1]];
    // The bubble opens towards the middle of the ring, which is 640 wide: for layer 1 at x 464 it
    // starts at 464 - 190 = 274, and for layer 10 at x 76 it starts at 172.
    assign(this.bubble, { x: x > 320 ? x - BUBBLE_WIDTH : x + 96, y: y + 9 });
    this.layerLb.text = getLanguage(1004906 /* 第{0}重 */, layer);
    this.gainLb.text = layerGain(this.curHeroVo.job, layer);
  }

  private noteChange(): void {
    const { awaken, soarBol } = RoleAwakenData.instance;
    // In the order of the tabs. The conversion tab has no entry, and its undefined becomes false
    // below.
    const notes = [awaken, soarBol];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(!!notes[k]);
    });
    this.noteHeads();
  }
}
