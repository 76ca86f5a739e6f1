/*
 * Draws the window that sells star coins: the player's balance above a grid of packs, four in a
 * row. `create` fills the list from the shop table, and each cell works out its own bonus and
 * width from `ZhkChzhData` and the same table. A tap on a pack's button ends in `tapped`, which
 * picks the goods and dispatches a payment event. The cells keep showing the ordinary pack during
 * an event; only the purchase is switched to the event's goods.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import {
  amount,
  card,
  GAP,
  grid,
  MARGIN,
  moreBelow,
  PADDING,
  paper,
  SCREEN,
  scrollList,
  share,
} from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { Button } from '../../engine/button';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { Module } from '../../widgets/Module';
import { ActivityPayEvent } from '../recharge/PayEvents';
import { ShopDefinition, type ShopVo } from '../tables';
import { VipData } from '../vip/VipData';
import { ZhkChzhData } from './ZhkChzhData';

/** A pack that one channel doesn't sell. */
const LEFT_OUT = 1011;
/**
 * Three full rows of four. With more packs than this, the mark for more below is shown.
 */
const HIGHEST = 12;

const line = { x: 0, width: 134, align: 'center', fit: true } as const;

/** A pack of star coins, and the coins that an event adds. */
class ZhkChzhRender extends skinned(
  ListRenderer<ShopVo>,
  skin(
    'ZhkChzhRenderSkin',
    { width: share(4).width, height: 252 },
    card('ground'),
    image('bg', { x: 6, y: 6, width: 122, height: 112, touchEnabled: false }),
    label('coins', { look: 'onPaper', ...line, y: 122 }),
    label('extra', { look: 'gainOnPaper', size: 24, ...line, y: 152 }),
    button('btn', { x: 6, y: 186, width: 122, height: 56, kind: 'pay' }),
    group(
      'badge',
      { x: 66, y: -4, touchEnabled: false },
      image({ source: 'kit_json.flag', width: 68, height: 32 }),
      label('times', { look: 'count', x: 10, y: 2, width: 52, align: 'center', fit: true }),
    ),
  ),
) {
  protected refresh(): void {
    const { pic, reward, rmb } = this.data;
    const [{ num = 0 } = {}] = getRewards(reward);
    // This is 0 without an event. The factor includes the pack's own coins, so only the rest
    // counts as a gift: a pack of 6000 with factor 2 adds (2 - 1) * 6000 = 6000, and with factor 5
    // it adds 24000.
    const times = ZhkChzhData.instance.getShopNum();
    // A pack without a picture keeps its empty value, rather than asking for a source named only
    // "_png".
    this.bg.source = pic && `${pic}_png`;
    this.coins.text = AutoUtil.getNumberStr(num) + getLanguage(1007048 /* 星币 */);
    // “赠”
    this.extra.text = times ? `+${getLanguage(1007070)}${AutoUtil.getNumberStr(Math.floor((times - 1) * num))}` : '';
    this.badge.visible = times > 0;
    this.times.text = times ? getLanguage(1007071 /* {0}倍 */, times) : '';
    this.btn.text = rmb + VipData.getMoney;
    // If the last row lacks one pack, the largest pack is twice as wide.
    const packs = ShopDefinition.instance.getShopBuyType(Halls.starCoins);
    // With 7 packs, 7 % 4 is 3, so the seventh takes the free fourth place as well. The comparison
    // is by identity: the list must hold the very objects of the table, not copies.
    const more = packs.length % 4 === 3 && packs.at(-1) === this.data ? share(4).width + 2 * GAP : 0;
    // A negative distance lets the ground reach beyond the cell's right edge. The button grows by
    // the same amount, the picture and labels move by half of it to stay in the middle, and the
    // badge moves by all of it to stay at the right. For other packs `more` is 0, which sets the
    // usual places again.
    this.ground.pin({ right: -more });
    this.btn.width = 122 + more;
    this.bg.x = 6 + more / 2;
    this.coins.x = this.extra.x = more / 2;
    this.badge.x = 66 + more;
    // The effect sits on the middle of the picture: 6 + 122 / 2 = 67 and 6 + 112 / 2 = 62.
    UIUtil.showMcFlash(this, 'chongzhi', { x: 67 + more / 2, y: 62, index: 2 });
  }
}

const ZhkChzhModuleSkin = skin(
  'ZhkChzhModuleSkin',
  SCREEN,
  image({ source: '273_bg_jpg', centerY: 0, touchEnabled: false }),
  group('figure', { width: 640, height: 0, touchEnabled: false, touchChildren: false }),
  paper(
    'panel',
    { top: 488, bottom: MARGIN },
    amount('gold', { x: 28, y: 20, width: 180, icon: 'xingbi_png' }),
    label('discount', { look: 'noteOnPaper', x: 224, y: 24, width: 230, fit: true }),
    button('btn', { right: PADDING, y: 10, width: 128, height: 52, kind: 'second', textId: 1007725 /* 规则 */ }),
    scrollList('bar', 'list', {
      left: PADDING,
      right: PADDING,
      top: 78,
      bottom: 44,
      itemRenderer: ZhkChzhRender,
      layout: grid(4),
    }),
    // “星币可代替现金，购买任何礼包。”
    label('hint', { look: 'noteOnPaper', bottom: 14, left: 0, right: 0, align: 'center', textId: 1007049 }),
    moreBelow('moreMark'),
  ),
);

/** Sells star coins for money. Everything that costs money can also be paid with star coins. */
export class ZhkChzhModule extends skinned(Module, ZhkChzhModuleSkin) {
  override title = 'wz_json.13' /* 特惠 */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.visible = false;
    this.topUi.group.visible = false;
    this.hint.visible = !Main.VERSION(Main.PF_ZEB);
    this.discount.text = getLanguage(1007067 /* 全场{0}折，1… */, 0.05, 200);
    UIUtil.showMc(this.figure, 'hero1049_l', { x: 440, y: 530, scale: 0.62 });
    this.display(RoleData.instance, ['xingbi'], this.showBalance);
    this.btn.on(TAP, () => RulePanel.instance.show(1007059 /* {0} {1} … */, 6));
    // One listener serves all the cells; `tapped` finds out which of them was meant.
    this.list.on(TAP, this.tapped, this);
  }

  override create(): void {
    const packs = ShopDefinition.instance.getShopBuyType(Halls.starCoins);
    // `filter` makes a new array, so the table's own list keeps the pack that is left out here.
    this.list.dataProvider = packs.filter(({ id }) => !(Main.is_VAN && id === LEFT_OUT));
    this.moreMark.visible = packs.length > HIGHEST;
    super.create();
  }

  private showBalance(): void {
    this.gold.text = AutoUtil.getNumberStr(RoleData.instance.xingbi);
  }

  /** Buys the tapped pack. While an event multiplies coins, the same pack of that event is bought. */
  private tapped({ target }: Touch): void {
    const row = closest(target, ZhkChzhRender);
    // Taps beside the cells, or on a cell but not on its button, buy nothing.
    if (!row || !closest(target, Button)) return;
    const bonus = ZhkChzhData.instance.getShopId();
    // The event's goods are matched by `group`. If there is no event, or it has no pack of that
    // group, `more` is undefined and the ordinary pack is bought.
    const [more] = bonus ? ShopDefinition.instance.getShopBuyType1(bonus, row.data.group) : [];
    // Both ids come from the same row, so the goods always belong to the shop they are sent with.
    const { shop_id: shopId, id: goodsId } = more ?? row.data;
    MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId, goodsId, rechargeCoins: 0 }));
  }
}
