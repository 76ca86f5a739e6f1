import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { CORE, UI_ID_ARENA } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HEADER, powerWell, redDot, SCREEN, stageName, TABS, wayLabel, well } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { tint } from '../../widgets/goods/itemCells';
import { cellStrip, stepStrip } from '../../widgets/heroes/heroStrip';
import { Module } from '../../widgets/Module';
import { onSwipe } from '../../widgets/modes/onSwipe';
import { RollingNumber } from '../../widgets/RollingNumber';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ShenBingBagPanel } from './ShenBingBagPanel';
import { ShenBingData } from './ShenBingData';
import { ShenBingEvent } from './ShenBingEvents';
import { ShenBingLvPanel } from './ShenBingLvPanel';
import { PANEL, ShenBingJLPanle, ShenBingQHPanle, ShenBingStarPanel } from './ShenBingPanel';
import { ShenBingRender } from './ShenBingRender';
import { ShenBingSXPanel } from './ShenBingSXPanel';
import type { ShenBingVo } from './tables';

/** Height of the tab's panel and everything below it. The weapon floats above that. */
const STAND_BOTTOM = TABS + PANEL.height;
/** Height of the hall on the lowest screen. */
const HALL_HEIGHT = 580;
const WEAPON_PLACE = { x: 320, y: 326 };

const ShenBingModuleSkin = skin(
  'ShenBingModuleSkin',
  SCREEN,
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER - 16, bottom: STAND_BOTTOM },
    group(
      'hall',
      { left: 0, right: 0, centerY: 0, height: HALL_HEIGHT, touchChildren: false },
      image('gate', { centerX: 0, centerY: 0 }),
    ),
  ),
  // The stars look like those of heroes, which stand below the name, too.
  well(
    { centerX: 0, y: 264, width: 264, height: 34, touchEnabled: false },
    each('star', 10, (k) => image({ x: 11 + k * 24, y: 4, width: 26, height: 26 })),
  ),
  stageName('nameLb', { y: 228 }),
  wayLabel('expeditionLink', { x: 506, y: 233, width: 122, textId: 1003128 /* 荣耀远征 */ }),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: STAND_BOTTOM, height: 112 },
    button('shux', { x: 20, y: 44, width: 156, height: 56, kind: 'second', textId: 1003101 /* 神兵属性 */ }),
    // “神兵背包”
    button('btn', { x: 464, y: 44, width: 156, height: 56, kind: 'second', textId: 1003124 }, redDot('note')),
    powerWell('zdl', { ground: 'zdlbg', x: 226, y: 54 }),
  ),
  cellStrip('equip', () => ShenBingRender),
);

const CELLS_IN_SIGHT = 5;
const STARS_OF_TIER = 10;
/** Pictures for the first ten stars, the second ten, and all others. Then the picture of a missing star. */
const tiers = ['219_json.219_11', '219_json.219_12', '219_json.219_8'];
const TO_COME = '219_json.219_9';
/** A swipe between these heights leads to the next weapon. */
const [SWIPE_TOP, SWIPE_BOTTOM] = [175, 586];
/** The least length of such a swipe. Shorter ones are taps on the picture. */
const LEAST_SWIPE = 200;

/** The divine weapons. Three tabs enhance them, refine them, and give them stars. The first one also wakes them. */
export class ShenBingModule extends skinned(Module, ShenBingModuleSkin) {
  override title = 'wz_json.18' /* 神兵 */;
  override dataList = [
    { idx: 0, txt: 1003103 /* 强化 */, fun: Functions.weapons },
    { idx: 1, txt: 1003105 /* 精炼 */, fun: Functions.weapons },
    { idx: 2, txt: 1003121 /* 升星 */, fun: Functions.weaponStars },
  ];
  override PanelList = [new ShenBingQHPanle(), new ShenBingJLPanle(), new ShenBingStarPanel()];
  private chosen?: ShenBingVo;
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.power = new RollingNumber(this.zdl, (value) => powerText(value));
    const weapons = ShenBingData.instance;
    this.hear(weapons, ['update'], () => this.refresh());
    this.hear(weapons, ['jiHuopdate', 'qiangHupdate', 'jingLupdate', 'starupdate'], () => this.showWeapon());
    this.hear(weapons, ['starupdate'], () => this.celebrate());
    this.hear(weapons, ['texiaoUpdate'], () => this.flash());
    this.hear(weapons, ['Chaangeupdate'], () => this.showNotes());
    const longer = Common.instance.stageHeight - SCREEN.height;
    onSwipe(this, [SWIPE_TOP, SWIPE_BOTTOM + longer], (by) => this.step(by), LEAST_SWIPE);
    this.equip.on(TAP, ({ target }: Touch) => this.choose(closest(target, ShenBingRender)?.data));
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, this.lastStep));
    this.rightBtn.on(TAP, () => stepStrip(this.bar, 1, this.lastStep));
    this.shux.on(TAP, () => ShenBingSXPanel.show());
    this.btn.on(TAP, () => {
      weapons.shqanNiu = 0;
      ShenBingBagPanel.instance.show();
    });
    this.expeditionLink.on(TAP, () => mayEnter(Functions.expedition) && visit(`1,${UI_ID_ARENA},2`));
  }

  override create(): void {
    super.create();
    ShenBingData.instance.chosenId = 0;
    this.refresh();
    MvcEventDispatcher.dispatch(CORE, new ShenBingEvent());
  }

  override showPanel(): void {
    ShenBingData.instance.anNiu = Module.curIdx;
    this.curPanel?.hide();
    this.curPanel = this.PanelList[Module.curIdx];
    this.addChildAt(this.curPanel, this.getChildIndex(this.grpBot));
    this.curPanel.pin({ bottom: TABS });
    this.showWeapon();
    tellFeatures('guideStep', Guides.weapons, 1, Lesson.ends);
  }

  /** The furthest cell with which the strip can begin. */
  private get lastStep(): number {
    return Math.max(0, ShenBingData.instance.shenbingList.length - CELLS_IN_SIGHT);
  }

  /** Called when the server has sent all weapons. Shows the player's choice, or else the first weapon. */
  private refresh(): void {
    const weapons = ShenBingData.instance;
    weapons.shenQiDeId = weapons.shenQiId = weapons.firstId;
    this.equip.dataProvider = weapons.shenbingList;
    if (!weapons.chosenId) this.bar.scrollH = 0;
    this.showWeapon();
  }

  /** Shows the chosen weapon with its present levels. */
  private showWeapon(): void {
    const weapons = ShenBingData.instance;
    const weapon = weapons.getshenq(weapons.shenQiId) ?? weapons.shenbingList[0];
    if (!weapon) return;
    const isSame = weapon === this.chosen;
    this.chosen = weapon;
    for (const cell of this.equip.cellsOf(ShenBingRender)) {
      if (cell.data === weapon) cell.data = weapon;
      cell.show(cell.data === weapon);
    }
    this.showHeader(weapon, isSame);
    this.curPanel?.show(weapon);
    this.showTabNotes(weapons.canEnhance(weapon), weapons.canRefine(weapon), weapons.canAddStar(weapon));
  }

  private showHeader(weapon: ShenBingVo, isSame: boolean): void {
    const { name, quality, pic, activeSet, starLv = 1 } = weapon;
    const isAwake = !!activeSet;
    this.nameLb.text = name;
    tint(this.nameLb, quality);
    this.zdlbg.visible = isAwake;
    if (isSame) this.power.rollTo(weapon.getZdl());
    else this.power.show(weapon.getZdl());
    this.gate.source = `203_bg${quality}_jpg`;
    const place = { ...WEAPON_PLACE, index: 1 };
    UIUtil.showMc(this.hall, 'shenqiguang', { ...place, scale: 1.2 });
    const clip = UIUtil.showMc(this.hall, pic, { ...place, name: 'weapon', index: 2 });
    if (clip) clip.alpha = isAwake ? 1 : 0.6;
    const lit = isAwake ? ((starLv - 1) % STARS_OF_TIER) + 1 : 0;
    const tier = tiers[Math.min(Math.floor((starLv - 1) / STARS_OF_TIER), tiers.length - 1)];
    for (let k = 0; k < STARS_OF_TIER; k++) this[`star${k}`].source = k < lit ? tier : TO_COME;
  }

  private showTabNotes(...notes: boolean[]): void {
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(notes[k]);
    });
  }

  /** Updates all red dots. Those of the tabs are about all weapons. */
  private showNotes(): void {
    const { isenhanceInfo, isrefiningInfo, isstarInfo } = ShenBingData.instance;
    this.showTabNotes(isenhanceInfo, isrefiningInfo, isstarInfo);
    this.note.visible = ShenBingData.instance.setNote2();
    for (const cell of this.equip.cellsOf(ShenBingRender)) cell.show1(cell.data);
    // The panel shows the price again, as the amount in the bag may have changed.
    this.curPanel?.show(this.chosen);
  }

  private choose(weapon: ShenBingVo | undefined): void {
    if (!weapon) return;
    const weapons = ShenBingData.instance;
    weapons.shenQiDeId = weapons.shenQiId = weapons.chosenId = weapon.id;
    this.showWeapon();
  }

  /** Shows the next or the previous weapon, and moves the strip along. */
  private step(by: 1 | -1): void {
    const weapons = ShenBingData.instance;
    const id = weapons.getSHengId(by > 0 ? 1 : 0, weapons.shenQiDeId);
    if (!id || id === weapons.shenQiDeId) return;
    this.choose(weapons.getshenq(id));
    stepStrip(this.bar, by, this.lastStep);
  }

  private celebrate(): void {
    const weapons = ShenBingData.instance;
    const weapon = weapons.getshenq(weapons.shenQiId);
    if (weapon) ShenBingLvPanel.instance.show(weapon);
  }

  private flash(): void {
    const { x, y } = this.hall.toGlobal(WEAPON_PLACE);
    EffectUtil.showEft('equipup_mc', x, y, { scaleX: 1.6, scaleY: 1.6 });
  }
}
