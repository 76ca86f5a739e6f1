/*
 * Shows gifts for time online and a pack whose purchase brings a second gift. The first panel runs
 * on a clock: each count sends an event to the controllers, writes the time anew and lets the
 * unmarked rows work out their state again from played(). The second has no clock and draws itself
 * from two marks, that of the pack and that of its gift, whenever ActivityData reports a change.
 * Both send their taps through claim, and the pack also through order.
 */
import { inColor } from '../../config/formats/logValues';
import { Halls } from '../../config/halls';
import { UI_ID_BTWUXIANGM } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { MINUTE } from '../../engine/units';
import { EnumShopState } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { strip } from '../../widgets/blocks';
import { ABOVE_TABS, BELOW_BANNER, bannerAbove, EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { CommonItemRender, inState } from '../../widgets/goods/hubCells';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';
import { hallRecord } from './PackCommands';
import { wuxBTGMEvent } from './PackEvents';

// Gifts for time online, and a pack that comes with another gift.

/** The time online. Only the server counts it. */
const played = (): number => hallRecord(Halls.playedPacks)?.time ?? 0;

/** A text in a colour, with an outline in the second one. */
function colored(colors: string, text: string): string {
  // The two colours are parted by one space, fill first: '#52ff6e #041e07' gives a light green
  // text with a dark edge.
  const [color, edge] = colors.split(' ');
  return `<font color=${color} stroke=4 strokecolor=${edge}>${text}</font>`;
}

/**
 * A row whose state can change without news about the goods, just because time passes.
 */
class Minutes extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    // The condition is in minutes. With 30 asked and 20 played, ten minutes are left and the
    // button shows them as a running time.
    const left = goods.condition * MINUTE - played();
    const mark = markOf(goods);
    // Claimed is tested first, because the time has run out for those gifts too. A gift turns due
    // as soon as no time is left, even before a mark for it arrives.
    const state = mark === GoodsMarks.claimed ? 'claimed' : mark === GoodsMarks.due || left <= 0 ? 'due' : 'closed';
    return {
      text: colored('#52ff6e #041e07', 'GM：') + colored('#ffda34 #300500', goods.intro),
      rewards: goods.reward,
      state,
      buttonPlace: { claimed: 1008129 /* 已领取 */, due: 1008128 /* 领取 */, closed: TimeUtil.format(left) }[state],
      press: () => claim(goods),
    };
  }
}

export class wuxBTGMPanel1 extends EventPanel<ShopVo> {
  protected picture = 'online';
  /**
   * The line of text tells the time online instead of the time until the end.
   */
  protected override hasClock = false;
  protected row = Minutes;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
  protected override says = () => getLanguage(1008126 /* 已在线 */) + inColor('#7fe04a', TimeUtil.formatDays(played()));

  /**
   * Counts once straight away, so the numbers don't wait for the first tick. It follows
   * super.show(), since count works on the rows of the list.
   */
  override show(hall?: number): void {
    super.show(hall);
    this.tick(() => this.count());
    this.count();
  }

  /**
   * Played time comes from the hall's record, so the event goes out on each count, and the text
   * and rows use what the record holds at that moment.
   */
  private count(): void {
    MvcEventDispatcher.dispatch(UI_ID_BTWUXIANGM, new wuxBTGMEvent());
    this.say.markup = this.says();
    // Updates the minutes that are left, and the gifts that can be claimed by now.
    for (const cell of this.list.cellsOf(Minutes)) {
      const { data } = cell;
      // Assigning the same data makes the row draw itself again with the time that is left now.
      // Rows with a mark are passed over, as time no longer changes them.
      if (!markOf(data)) cell.data = data;
    }
  }
}

/**
 * Shared by the three buttons of the pack, of which refresh shows one at most.
 */
const dealButton = { centerX: 0, y: 480, width: 260, height: 72 } as const;

const wuxBTGMPanel2Skin = skin(
  'wuxBTGMPanel2Skin',
  { ...SCREEN, touchThrough: true },
  bannerAbove(BELOW_BANNER, `banner_hall${Halls.packsWithGift}_png`),
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    group(
      'pack',
      { left: 0, right: 0, centerY: 0, height: 574 },
      image('img', { source: '264_json.bg1', x: 10, y: 10, width: 596, height: 356, touchEnabled: false }),
      label('txt', { look: 'heading', x: 36, y: 60, width: 280 }),
      strip('bar', 'list', { x: 14, y: 370, width: 588, height: 106, gap: 12, itemRenderer: () => CommonItemRender }),
      button('btn', { ...dealButton, kind: 'pay' }),
      button('btn1', { ...dealButton, kind: 'claim', textId: 1008128 /* 领取 */ }),
      button('btn2', { ...dealButton, kind: 'second', textId: 1008129 /* 已领取 */, enabled: false }),
    ),
  ),
);

/** A pack for money. Players who have bought it get a gift later. */
export class wuxBTGMPanel2 extends skinned(UIPanel, wuxBTGMPanel2Skin) {
  /**
   * The shop's type 1 holds the pack and type 2 the gift, and the first goods of each is used.
   * They are looked up at every use, so nothing here goes stale.
   */
  private get rows(): [pack: ShopVo, gift: ShopVo] {
    const { instance } = ShopDefinition;
    return [instance.getShopBuyType1(Halls.packsWithGift, 1)[0], instance.getShopBuyType1(Halls.packsWithGift, 2)[0]];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    // What is bought and what is claimed are two different goods: the payment goes to the pack,
    // the claim to the gift.
    this.btn.on(TAP, () => order(this.rows[0]));
    this.btn1.on(TAP, () => claim(this.rows[1]));
  }

  private refresh(): void {
    const [pack, gift] = this.rows;
    // For the pack a claimed mark means that it was bought. The gift has its own mark, which
    // becomes due and then claimed.
    const [isBought, given] = [markOf(pack) === GoodsMarks.claimed, markOf(gift)];
    this.txt.text = gift.intro.replaceAll('[br]', '\n');
    this.list.dataProvider = inState(pack.reward, isBought ? EnumShopState.hav : EnumShopState.none);
    this.btn.text = getLanguage(1008127 /* 购买 ￥ */) + pack.rmb;
    // The three conditions exclude each other: buying needs both goods unmarked, the other two
    // need the pack bought. A pack that is bought while its gift has no mark yet shows no button.
    this.btn.visible = !markOf(pack) && !given;
    this.btn1.visible = isBought && given === GoodsMarks.due;
    this.btn2.visible = isBought && given === GoodsMarks.claimed;
    // The picture turns grey only when the gift has been claimed as well, while the rewards above
    // are already marked after the purchase.
    setGrey(this.img, this.btn2.visible);
  }
}
