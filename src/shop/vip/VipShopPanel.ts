/*
 * Lists the packs of gold that a player can buy and turns a tap on a pack's button into a payment
 * event. The panel takes the goods of the recharge hall from the shop table and hands them to the
 * list. The cards work out picture, bonus and price from their row and from the purchases known to
 * VipData. Signals of VipData and RoleData are tied to the list and to the balance. Cards don't
 * handle taps themselves: the panel listens on the list, finds the card and dispatches its ids.
 */
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Common } from '../../core/Common';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { amount, BOTTOM_BAR, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { moneyPrice, moneyText } from '../../widgets/goods/price';
import { ActivityPayEvent } from '../recharge/PayEvents';
import { ShopDefinition, type ShopVo } from '../tables';
import { VipData } from './VipData';

/**
 * Pack ids count on from here, so 1001 is the first pack.
 */
const BEFORE_FIRST_PACK = 1000;
/** The pack with this factor is recommended. */
const RECOMMENDED = 4;
/** Numbers of the pictures for the smallest and for the largest pack. */
const SMALLEST = 8;
const LAST_PICTURE = 14;
/** The id of a pack that one channel sells elsewhere. */
const ELSEWHERE = 1011;

const CARD = { width: 142, height: 216 };
/**
 * Lies between two cards and is also part of the wide card: 142 + 10 + 142 = 294, the room of two
 * cells and the gap between them.
 */
const GAP = 10;
/**
 * Shared by the texts of a card: 122 with 10 on either side makes the card's 142. The wide card is
 * worked out from this x and width, too, so a change here moves both forms.
 */
const line = { x: 10, width: 122, align: 'center', fit: true, touchEnabled: false } as const;
/**
 * Groups with this start invisible, so nothing shows before the code has decided about them.
 */
const hidden = { visible: false, touchEnabled: false };

const VipShopChongZhiRenderSkin = skin(
  'VipShopChongZhiRenderSkin',
  CARD,
  image('bg', { touchEnabled: false }),
  label('amount', { look: 'noteOnPaper', color: '#4a2412', ...line, y: 16 }),
  label('bonus', { look: 'warningOnPaper', size: 20, ...line, y: 126 }),
  button('btn', { kind: 'pay', x: 10, y: 152, width: 122, height: 50 }),
  group(
    'bonusBand',
    { x: -4, y: 34, ...hidden },
    image({ source: '216_json.badge' }),
    label('factor', { look: 'count', x: 4, y: 14, width: 42, align: 'center', fit: true }),
  ),
  group(
    'advice',
    { x: 84, y: 40, ...hidden },
    image({ source: 'kit_json.flag', width: 58, height: 32 }),
    label({ look: 'count', size: 18, x: 12, y: 4, width: 40, align: 'center', textId: 1004105 /* 推荐 */ }),
  ),
);

/** A pack of gold. The first purchase brings more gold, and later ones may do so, too. */
export class VipShopChongZhiRender extends cellWith(VipShopChongZhiRenderSkin)<ShopVo> {
  /**
   * A first purchase uses the factor of the row, a repeated one the tuned percentage. With 600
   * gold and a rate of 2, `more` is 600 × (2 - 1) = 600. With a tuned value of 150 it is 300, and
   * with 100 it is 0, which empties the bonus text and hides the band.
   */
  protected refresh(): void {
    const { id, intro, rate, rmb } = this.data;
    const isRepeated = VipData.instance.getChongzhi(id);
    const factor = isRepeated ? tuned(Tuning.repeatedRecharge) / 100 : rate;
    const more = Math.round(Number(intro) * (factor - 1));
    // Pack 1001 gets picture 8 and pack 1004 picture 11. The limits hold lower ids at 8 and ids
    // from 1007 on at 14, so the picture's name never gets a number outside this range.
    const picture = Math.min(Math.max(id - BEFORE_FIRST_PACK + SMALLEST - 1, SMALLEST), LAST_PICTURE);
    // The largest pack is wider, as the last row lacks one pack.
    const wider = picture === LAST_PICTURE ? CARD.width + GAP : 0;
    this.bg.source = `216_json.216_${picture}`;
    UIUtil.showMc(this, 'shanguang03', { x: (CARD.width + wider) / 2, y: 84 });
    // On the wide card the button grows to 122 + 152 = 274, and the texts move by 76 to stay in
    // the middle. For other pictures `wider` is 0, which brings back the normal layout if the cell
    // showed the last pack before.
    this.btn.width = line.width + wider;
    this.amount.x = this.bonus.x = line.x + wider / 2;
    this.amount.text = intro + getLanguage(1004100 /* 元宝 */);
    this.bonus.text = more > 0 ? getLanguage(1004101 /* 再送{0} */, more) : '';
    this.bonusBand.visible = more > 0;
    this.factor.text = getLanguage(1004104 /* {0}倍 */, factor);
    this.advice.visible = !isRepeated && rate === RECOMMENDED;
    moneyPrice(this.btn, rmb);
    // Has to follow moneyPrice, so that this text is the one that stays on the button.
    if (!Main.isOtherCurrency) this.btn.text = moneyText(rmb);
  }
}

/** Top of the list below a caption. */
const LIST = 44;

/**
 * The note about the bonus and the balance share one strip, and only one of them is shown. Four
 * cards need 4 × 142 + 3 × 10 = 598, which fits into the list's 608 together with the padding of
 * 5.
 */
const VipShopPanelSkin = skin(
  'VipShopPanelSkin',
  SCREEN,
  group(
    'grpBot',
    { left: 0, right: 0, bottom: BOTTOM_BAR, height: 270, touchChildren: false },
    group('merchant', { width: 640, height: 0 }),
    image({ source: '216_json.treasure' }),
  ),
  group(
    'shop',
    { left: 0, right: 0, top: 232, bottom: BOTTOM_BAR },
    image({ source: 'kit_json.veil', x: 40, y: 2, width: 560, height: 36, touchEnabled: false }),
    richLabel('firstBonus', { look: 'note', size: 24, x: 40, y: 6, width: 560, align: 'center' }),
    group('rmbGroup', { x: 253, y: 4, ...hidden }, amount('rmb', { icon: 'gold_png' })),
    scrollList('bar', 'list', {
      x: 16,
      top: LIST,
      bottom: 0,
      width: 608,
      itemRenderer: () => VipShopChongZhiRender,
      layout: tile({ cnum: 4, hgap: GAP, vgap: 12, padding: { left: 5, top: 6 } }),
    }),
  ),
);

/** Sells gold for money. */
export class VipShopPanel extends skinned(UIPanel, VipShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    // “本地试玩” “充值不收钱” “商品照常送到”
    this.firstBonus.markup = `${getLanguage(1004102)} <font color=0xffda34>${getLanguage(1007024)}</font> ${getLanguage(1004103)}`;
    this.firstBonus.visible = !Main.VERSION(Main.PF_ZEB);
    this.rmbGroup.visible = !this.firstBonus.visible;
    // The figure is larger on high screens.
    const scale = 0.66 + (Common.instance.stageHeight - SCREEN.height) / 1100;
    // At the height of SCREEN the scale is 0.66, and 110 more units of height make it 0.76.
    UIUtil.showMc(this.merchant, 'hero1054_l', { x: 484, y: 240, scale });
    this.display(VipData.instance, ['chongzhiupdate'], this.update);
    this.display(RoleData.instance, ['recharge_amount'], this.showBalance);
    this.list.on(TAP, this.onTap, this);
  }

  private update(): void {
    const goods = ShopDefinition.instance.getShopBuyType(Halls.recharge);
    this.list.dataProvider = goods.filter(({ id }) => !Main.is_VAN || id !== ELSEWHERE);
  }
  private showBalance(): void {
    this.rmb.text = RoleData.instance.recharge_amount;
  }

  private onTap({ target }: Touch): void {
    const pack = closest(target, VipShopChongZhiRender);
    // A tap beside the cards finds no pack, and a tap elsewhere on a card has another target. Both
    // end here, so only the button buys.
    if (target !== pack?.btn) return;
    const { shop_id: shopId, id: goodsId } = pack.data;
    MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId, goodsId }));
  }
}
