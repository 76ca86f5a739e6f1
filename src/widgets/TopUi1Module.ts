import { SCENE_ID_MAIN, UI_ID_VIP } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { Main } from '../core/startup/Main';
import { SceneManager } from '../core/ui/SceneManager';
import { amount, backButton, HEADER, homeButton, plusButton, SCREEN } from '../core/ui/style';
import { UIComponent, UIPanel } from '../core/ui/UIComponent';
import { UIManager } from '../core/ui/UIManager';
import type { Button } from '../engine/button';
import { TAP } from '../engine/component';
import { group, image } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { ZhkChzhData } from '../shop/offers/ZhkChzhData';
import { RollingNumber } from './RollingNumber';
import { visit } from './visit';

const TopUi1ModuleSkin = skin(
  'TopUi1ModuleSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'kit_json.header', width: 640, height: HEADER }),
  backButton('backBtn', { x: 14, y: 16 }),
  image('title', { x: 82, y: 20, scaleX: 0.85, scaleY: 0.85, touchEnabled: false }),
  group(
    'group',
    { x: 268, y: 30 },
    amount('gold', { width: 126, icon: 'gold_png' }),
    plusButton('addBtn', { x: 122, y: -4 }),
    group('copperGroup', { x: 176 }, amount('copper', { width: 120, icon: 'xingbi_png', iconName: 'img' })),
  ),
  homeButton('mainBtn', { x: 568, y: 16 }),
);

/** The x of the title if there is no back button. */
const BESIDE_NOTHING = 26;

/** The header of a window: its title, the player's money, and the buttons that close it. */
export class TopUi1Module extends skinned(UIPanel, TopUi1ModuleSkin) {
  private coins!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.copperGroup.visible = !Main.isDAV;
    this.addBtn.visible = Main.showGold;
    if (globalThis.isOrnPfWidth) {
      this.group.y = 45;
      this.backBtn.y -= 10;
    }
    const role = RoleData.instance;
    const gold = new RollingNumber(this.gold);
    this.coins = new RollingNumber(this.copper);
    gold.rollTo(role.gold);
    this.showBoolean();
    this.watch(role, ['gold'], () => gold.rollTo(role.gold));
    this.watch(role, ['xingbi', 'dragon_coin'], this.showBoolean);
    this.watch(ZhkChzhData.instance, ['jiemBol'], this.showBoolean);
    this.backBtn.on(TAP, this.back, this);
    this.mainBtn.on(TAP, this.toMain, this);
    this.addBtn.on(TAP, () => visit(`1,${UI_ID_VIP},0`));
  }

  /** Leaves only the title and the back button. */
  hideMoney(): void {
    this.group.visible = this.mainBtn.visible = false;
  }

  /** Hides the back button, for windows that have one of their own. */
  hideBack(): void {
    this.backBtn.visible = false;
    this.title.x = BESIDE_NOTHING;
  }

  /** Puts the window's own back button in the place where other windows have theirs. */
  replaceBack(windowsBtn: Button): void {
    this.backBtn.visible = false;
    this.addChild(windowsBtn).position.copyFrom(this.backBtn.position);
  }

  /** Shows the second currency: the one of the mystery shop while the player is there, or else star coins. */
  private showBoolean(): void {
    const { dragon_coin, xingbi } = RoleData.instance;
    const { jiemBol } = ZhkChzhData.instance;
    const picture = jiemBol ? 'dragon_coin_png' : 'xingbi_png';
    const amount = jiemBol ? dragon_coin : xingbi;
    if (picture === this.img.source) this.coins.rollTo(amount);
    else this.coins.show(amount);
    this.img.source = picture;
  }

  private back(): void {
    this.tellGuide();
    if (this.parent instanceof UIComponent) this.parent.hide();
    else this.parent?.removeFromParent();
    SceneManager.instance.showNowScene();
  }

  private toMain(): void {
    this.tellGuide();
    UIManager.instance.hideAll();
    RoleData.instance.autoFight = false;
    SceneManager.instance.showScene(SCENE_ID_MAIN);
  }

  private tellGuide(): void {
    if (!(this.parent instanceof UIComponent)) return;
    for (const step of this.parent.guided.leave ?? []) tellFeatures('guideStep', ...step);
  }
}
