/*
 * Fits the general points shop to the hill: its rows and panel inherit their work from `PointsRow`
 * and `PointsSale`, and replace the wording, some widths and the look of a few details. A link
 * beside the held slips leads back to the hill's window.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { LinkButton } from '../../core/ui/SignButton';
import { HEADER } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import type { ShopGoods } from '../../shop/ShopData';
import type { Captions } from '../../widgets/events/EventPanel';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { tint } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { PointsRow, PointsSale } from '../timed/sales';

class ChinaHdShopRender extends PointsRow {
  protected override deeds = { open: 1005806 /* 兑换 */, claimed: 1005821 /* 已兑完 */ };
  protected override limits = [1005807 /* 今日 {0}/{… */, 1005808 /* 总共 {0}/{… */] as const;

  protected override refresh(): void {
    super.refresh();
    // The name takes its colour from the first reward alone, so each of the goods needs at least
    // one reward.
    tint(this.caption, getRewards(this.data.reward)[0].quality);
  }

  /**
   * Changes the inherited claim only when it is closed: the button then names the `vip` level that
   * the goods ask for. Other states pass through as they are.
   */
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    return usual.state === 'closed' ? { ...usual, buttonPlace: getLanguage(1005312 /* 贵族{0}… */, goods.vip) } : usual;
  }
}

/** Sells goods for the slips of the hill, and leads back there. */
export class ChinaHdShopPanel extends PointsSale {
  protected override row = ChinaHdShopRender;
  protected override captions: Captions = [1005803 /* 剩余 */];
  protected override timeWords = { over: 1005829 /* 已结束 */ };
  protected override heldText = 1005822 /* 拥有{0} */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Thousands of slips need more room than the time does.
    this.timeGround.width = 172;
    // Starts to the right of the narrowed time display, so the two widths have to be changed
    // together.
    assign(this.heldGround, { x: 210, width: 126 });
    const text = getLanguage(1005825 /* 返回登高 */);
    const link = assign(new LinkButton(), { text, x: 204, y: HEADER + 97, width: 92 });
    link.on(TAP, () => visit(`1,${UI_ID_CHINAHUODONG},0`));
    this.addChild(link);
  }
}
