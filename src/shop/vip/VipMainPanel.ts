/*
 * Shows one VIP level at a time, with its pack, the prices and the privileges. The shown level is
 * `anNiu` in `VipData`, not a field of the panel, and `showLevel` is the one place here that
 * changes it. `row`, `showPrice` and `buy` all read it from there. A purchase goes out as an
 * event, and the rise of `useupdate` brings it back to `celebrate`.
 */
import { getRewards } from '../../config/formats/rewards';
import { fly } from '../../config/showGain';
import { UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { BOTTOM_BAR, heading, leftButton, paper, redDot, rightButton, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { column, tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { ownedOf } from '../../widgets/goods/owned';
import { VipDefinition } from './tables';
import { VipData } from './VipData';
import { VipUseInfoEvent } from './VipEvents';

const VipRenderSkin = skin(
  'VipRenderSkin',
  { width: 584, height: 42 },
  image('ground', { source: 'kit_json.paperInner', left: 0, right: 0, top: 1, bottom: 1 }),
  image({ source: 'kit_json.star', x: 12, y: 9, width: 24, height: 24 }),
  label('lb', { look: 'onPaper', x: 48, y: 8, width: 520, fit: true }),
);

/** A privilege: a text, often with a number in it. */
class VipRender extends cellWith(VipRenderSkin)<[count: number, text: string]> {
  /**
   * A negative count marks a text without a place for a number, so it is shown as it is. A count
   * of 0 is still filled in.
   */
  protected refresh(): void {
    const [count, text] = this.data;
    this.lb.text = count < 0 ? text : getReplaceString(text, count);
  }
}

/** The figure beside a pack without a hero. */
const MERCHANT = 'hero1054';
const TOO_LOW = 100238 /* 贵族等级不足 */;

const VipMainPanelSkin = skin(
  'VipMainPanelSkin',
  SCREEN,
  paper(
    'panel',
    { top: 236, bottom: BOTTOM_BAR + 12 },
    group(
      'hall',
      { x: 10, y: 10, width: 596, height: 312 },
      image({ source: '216_json.hall', touchEnabled: false }),
      group('figure', { width: 330, height: 312, touchEnabled: false, touchChildren: false }),
      label('giftsTitle', { look: 'heading', size: 24, x: 352, y: 18, width: 236, align: 'center', fit: true }),
      scrollList('gifts', 'giftCells', {
        x: 349,
        y: 62,
        width: 236,
        height: 162,
        itemRenderer: () => BossRWRender,
        layout: tile({ cnum: 3, hgap: 6, vgap: 12 }),
      }),
      image('usualPic', { x: 354, y: 230, width: 32, height: 32, touchEnabled: false }),
      oldPrice('usualPrice', { look: 'note', x: 392, y: 236, width: 76, fit: true }),
      image('costPic', { x: 352, y: 262, width: 36, height: 36, touchEnabled: false }),
      label('cost', { look: 'heading', size: 24, x: 392, y: 266, width: 76, fit: true }),
      button('buyBtn', { x: 470, y: 238, width: 120, height: 60 }),
    ),
    heading('rightsTitle', { y: 336 }),
    scrollList('bar', 'rights', {
      x: 16,
      top: 380,
      bottom: 16,
      width: 584,
      itemRenderer: () => VipRender,
      layout: column({ vgap: 0 }),
    }),
  ),
  leftButton('leftBtn', { x: 2, y: 384, width: 52, height: 52 }, redDot('dotLeft', { right: -4, top: -4 })),
  rightButton('rightBtn', { x: 586, y: 384, width: 52, height: 52 }, redDot('dotRight', { right: -4, top: -4 })),
);

/** The privileges of each VIP level, and the pack that players can buy once at that level. */
export class VipMainPanel extends skinned(UIPanel, VipMainPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const vip = VipData.instance;
    this.giftCells.scale.set(0.75);
    // Goes back to the player's own level whenever `update` rises, even if the player has paged to
    // another one.
    this.watch(vip, ['update'], () => this.showLevel(vip.vipLevel));
    this.watch(vip, ['useupdate'], this.celebrate);
    // The buttons needn't check the ends, since `showLevel` limits the level.
    this.leftBtn.on(TAP, () => this.showLevel(vip.anNiu - 1));
    this.rightBtn.on(TAP, () => this.showLevel(vip.anNiu + 1));
    this.giftCells.on(TAP, showTappedItem);
    this.buyBtn.on(TAP, this.buy, this);
  }

  /**
   * Starts from the player's own level, whichever level was shown before.
   */
  override show(): void {
    super.show();
    this.showLevel(VipData.instance.vipLevel);
  }

  /**
   * Rows are numbered from 1 and levels from 0, so level 0 is row 1. `setVip` in `VipData` counts
   * the same way.
   */
  private get row() {
    return VipDefinition.instance.getVo(VipData.instance.anNiu + 1);
  }

  private showLevel(wanted: number): void {
    const vip = VipData.instance;
    // If the last level were 10, a wanted 11 would give 10, and a wanted -1 gives 0.
    const level = Math.min(Math.max(wanted, 0), vip.last);
    // Has to come before the lines that use `row` and before `showPrice`, which would otherwise
    // still describe the previous level.
    vip.anNiu = level;
    this.leftBtn.visible = level > 0;
    this.rightBtn.visible = level < vip.last;
    // The dots point to packs that can still be bought on levels out of view. On level 3 the left
    // dot stands for levels 0 to 2 and the right one for 4 up to the last. Neither shows until the
    // server has sent the player's level.
    this.dotLeft.visible = vip.getBol(level, 0);
    this.dotRight.visible = vip.getBol(level, 1);
    this.giftsTitle.text = getLanguage(1007000 /* 贵族{0}专属礼… */, level);
    this.rightsTitle.text = getLanguage(1007025 /* 贵族{0}特权 */, level);
    const rewards = getRewards(this.row.reward);
    // The first hero in the pack lends its picture to the figure. A pack without one falls back to
    // `MERCHANT`.
    const hero = rewards.find((reward) => reward instanceof HeroVo);
    this.giftCells.dataProvider = rewards;
    UIUtil.showMc(this.figure, `${hero?.pic ?? MERCHANT}_l`, { name: 'figure', x: 160, y: 288, scale: 0.48 });
    this.rights.dataProvider = vip.getTequan(level);
    // The same list serves all levels, so it would otherwise keep the scroll position of the level
    // before.
    this.bar.scrollV = 0;
    this.showPrice();
  }

  /**
   * Shows the present price beside the usual one. Only the first entry of each counts, and if
   * there is none, its picture and text are set to undefined, so nothing from the level before
   * remains.
   */
  private showPrice(): void {
    const { price, client_price } = this.row;
    const [cost] = getRewards(price);
    const [usual] = getRewards(client_price);
    const vip = VipData.instance;
    const isBought = vip.list1.includes(vip.anNiu);
    this.usualPic.source = usual && iconOf(usual);
    this.usualPrice.text = usual && AutoUtil.getNumberStr(usual.num);
    this.costPic.source = cost && iconOf(cost);
    this.cost.text = cost && AutoUtil.getNumberStr(cost.num);
    // Only a pack already bought disables the button. A level that is too low or a lack of money
    // is explained by `buy` after the tap.
    this.buyBtn.enabled = !isBought;
    this.buyBtn.text = getLanguage(isBought ? 1007046 /* 已购买 */ : 1007045 /* 购买 */);
  }

  /**
   * Checks the level first, then the money, so a player who lacks both is told about the level. A
   * row without a price ends silently. With a price of 500, owning 499 brings the message and
   * owning 500 sends the purchase.
   */
  private buy(): void {
    const { level, price } = this.row;
    const [cost] = getRewards(price);
    if (level > RoleData.instance.vip) ErrorCode.addCode(TOO_LOW);
    else if (!cost) return;
    else if (ownedOf(cost) < cost.num) ErrorCode.addCode(Codes.short);
    else MvcEventDispatcher.dispatch(UI_ID_VIP, new VipUseInfoEvent({ vipLv: level }));
  }

  /** Shows how the contents of the pack fly to the bag. */
  private celebrate(): void {
    // Uses `vipId`, the level just bought, and not `anNiu`, since the player may have paged on
    // before the answer came. Showing `anNiu` again afterwards keeps the player's place and brings
    // the button and the dots up to date.
    fly(VipDefinition.instance.getVo(VipData.instance.vipId + 1).reward);
    this.showLevel(VipData.instance.anNiu);
  }
}
