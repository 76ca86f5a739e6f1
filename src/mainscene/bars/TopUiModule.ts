/*
 * Shows the player's head, level, power, money, VIP badge and title, and keeps them up to date.
 * When the children exist, childrenCreated connects the taps and then binds the player's data to
 * the labels and to the methods that draw the badge, the title and the ring of experience. Numbers
 * that change often go through rolling counters. Taps that open windows are ignored during a
 * fight, and create hides the sound button then.
 */
import { Graphics } from 'pixi.js';
import { TargetData } from '../../activity/targets/TargetData';
import { TitleDefinition } from '../../activity/targets/tables';
import { UI_ID_SINGLEROLE, UI_ID_VIP } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SoundManager } from '../../core/sound/SoundManager';
import { Main } from '../../core/startup/Main';
import { SceneManager } from '../../core/ui/SceneManager';
import { amount, HEADER, plusButton, redDot } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { type Component, draw, TAP } from '../../engine/component';
import { button, group, image, label, toggleButton } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { LordDefinition } from '../../player/tables';
import { VipData } from '../../shop/vip/VipData';
import { GuideManager } from '../../widgets/GuideManager';
import { roleHead } from '../../widgets/heroes/RoleHead1';
import { RollingNumber } from '../../widgets/RollingNumber';
import { vipBadge } from '../../widgets/vipBadge';
import { visit } from '../../widgets/visit';

/** Middle of the ring around the head, and radius of the part that covers it. */
const RING_RADIUS = 50;

/** The player's title hangs from the bar. */
const TITLE = { name: 'title', x: 169, y: 96, scale: 0.86 };

const TopUiModuleSkin = skin(
  'TopUiModuleSkin',
  { width: 640, height: HEADER, touchThrough: true },
  image({ source: 'kit_json.header', width: 640, height: HEADER }),
  roleHead('pic as head', { x: 2, y: -4 }),
  group('ring', {}, image({ source: 'tipBtn_json.exp' }), image('hp', { source: 'tipBtn_json.expEmpty' })),
  label('nameLb', { x: 116, y: 9, width: 200, fit: true }),
  button('vip', { kind: 'plain', x: 112, y: 38 }),
  redDot('pic1 as vipDot', { right: undefined, top: 32 }),
  label({ look: 'note', x: 208, y: 44, textId: 1011857 /* 战力 */ }),
  label('zdl', { look: 'heading', size: 24, x: 254, y: 41, width: 104, fit: true }),
  amount('gold', { x: 380, y: 10, width: 136, icon: 'gold_png' }),
  plusButton('addBtn', { x: 522, y: 6 }),
  group(
    'group1 as goldGroup',
    { x: 380, y: 48 },
    amount('copper', { width: 136, icon: 'xingbi_png' }),
    plusButton('addBtn0 as buyGold', { x: 142, y: -4 }),
  ),
  toggleButton('soundBtn', { kind: 'plain', up: 'kit_json.soundOn', upSelected: 'kit_json.soundOff', x: 576, y: 18 }),
);

/** The bar over the main screen and over battles, with the player and the player's money. */
export class TopUiModule extends skinned(UIComponent, TopUiModuleSkin) {
  /**
   * The sector that masks the empty ring now. It is undefined while no experience is shown, and
   * showExperience destroys it before drawing the next one.
   */
  private cover?: Graphics;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The level has to cover the end of the ring.
    this.head.addChildAt(this.ring, this.head.getChildIndex(this.head.lvBg));
    // Some builds sell nothing or show less money, so these parts depend on flags of the program
    // and not on the player.
    this.goldGroup.visible = !Main.isDAV;
    this.vip.visible = this.addBtn.visible = Main.showGold;
    // A selected button means that the sound is off, so the value is turned round in both
    // directions. It is set before the listener is added, so this first value isn't written back.
    this.soundBtn.selected = !SoundManager.instance.bgState;
    this.soundBtn.on('change', (off: boolean) => {
      SoundManager.instance.bgState = !off;
    });
    const places: [Component, string][] = [
      [this.head, `1,${UI_ID_SINGLEROLE}`],
      [this.vip, `1,${UI_ID_VIP},1`],
      [this.addBtn, `1,${UI_ID_VIP},0`],
      [this.buyGold, `1,${UI_ID_VIP},0`],
    ];
    // The fight is looked up at the moment of the tap, so the same handlers work again once it is
    // over.
    for (const [part, link] of places) part.on(TAP, () => SceneManager.instance.isFighting || visit(link));
    this.bind();
  }

  /** The header keeps its own height. */
  override onResizePanel(): void {}

  /**
   * Whether a fight is on can differ each time the bar is created, so the sound button is set here
   * and not in childrenCreated.
   */
  override create(): void {
    super.create();
    this.soundBtn.visible = !SceneManager.instance.isFighting;
    this.showTitle();
  }

  private bind(): void {
    const role = RoleData.instance;
    // The power is written by powerText while it rolls. Gold and copper use the counter's own way
    // of writing.
    const letters = new RollingNumber(this.zdl, (power) => powerText(power));
    const [gold, copper] = [this.gold, this.copper].map((label) => new RollingNumber(label));
    BindUtil.bindProperty(this.nameLb, 'text', role, 'nickName', true);
    BindUtil.bindSetter(gold.rollTo, role, 'gold', gold, true);
    // The label called copper shows the player's xingbi.
    BindUtil.bindSetter(copper.rollTo, role, 'xingbi', copper, true);
    BindUtil.bindSetter(letters.rollTo, role, 'power', letters, true);
    BindUtil.bindProperty(this.head, 'lv', role, 'level', true);
    BindUtil.bindProperty(this.head, 'sex', role, 'pictureId', true);
    BindUtil.bindSetter(this.showVip, role, 'vip', this, true);
    BindUtil.bindSetter(this.showVip, HongDianData.instance, 'update', this);
    BindUtil.bindSetter(this.showTitle, TargetData.instance, 'titleUpdata', this, true);
    // The ring depends on both values. A new level changes the amount needed even if the
    // experience stays the same, so both of them redraw it.
    BindUtil.bindSetter(this.showExperience, role, 'level', this);
    BindUtil.bindSetter(this.showExperience, role, 'exp', this, true);
  }

  private showVip(): void {
    const { vip } = RoleData.instance;
    this.vip.up = vipBadge(vip);
    // From level 10 on the dot moves 10 to the right, from 171 to 181.
    this.vipDot.x = vip >= 10 ? 181 : 171;
    // All three conditions have to hold, so the dot stays hidden wherever gold isn't shown.
    this.vipDot.visible = !VipData.instance.bol && Main.showGold && GuideManager.leads(`1,${UI_ID_VIP}`);
  }

  /**
   * Shows the experience as a ring. A full ring lies under an empty one, of which only a sector is drawn. That sector
   * covers 76 % of the circle, clockwise from the top, and 36 % just before the next level.
   */
  private showExperience(): void {
    const { level, exp } = RoleData.instance;
    const need = LordDefinition.instance.find(level)?.exp;
    // The share gained becomes 0 to 40 percent of the circle, cut to tenths. With 500 of 1000
    // points, 0.5 * 400 = 200, so done is 20 and the sector covers 76 - 20 = 56 percent. More
    // points than needed stop at 40. A level without an entry, or one that needs 0, gives 0.
    const done = need ? Math.min(40, Math.max(0, Math.floor((exp / need) * 400) / 10)) : 0;
    this.cover?.destroy();
    this.cover = undefined;
    this.hp.mask = null;
    // Without a mask the empty ring is drawn whole and hides the full one. This also holds for a
    // share below 0.25 percent, as 400 times that is less than 1 and is cut to 0.
    if (!done) return;
    const top = -Math.PI / 2;
    // The angle 0 points to the right, so the top is a quarter turn back. As y grows downwards,
    // larger angles run clockwise.
    const sector = new Graphics()
      .moveTo(RING_RADIUS, RING_RADIUS)
      .arc(RING_RADIUS, RING_RADIUS, RING_RADIUS, top, top + 2 * Math.PI * ((76 - done) / 100));
    // As a mask the sector counts by its shape, so its colour doesn't matter.
    this.cover = draw(this.ring, sector.closePath().fill(0xffffff));
    this.hp.mask = this.cover;
  }

  private showTitle(): void {
    const { curTitleId } = TargetData.instance;
    // curTitleId decides whether there is a title, and titleId of the player decides which one.
    const title = curTitleId ? TitleDefinition.instance.find(RoleData.instance.titleId) : undefined;
    UIUtil.showMcFlash(this, title?.pic ?? '', TITLE);
  }
}
