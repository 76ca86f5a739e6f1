import { getLanguage } from '../../core/text/LanguageManager';
import { grid } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import type { ItemRenderer } from '../../engine/list';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopHallDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { dayTab } from '../../widgets/events/EventPanel';
import { buy, exchange, isAffordable, isGone, limitOf, SalePanel, SaleRow } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { GoodsCard } from '../../widgets/goods/GoodsCard';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';

// Sales for gold that last some days.

/** A sale that asks the player before it sells. */
class AskedRow extends SaleRow {
  protected override buy = (goods: ShopGoods) => {
    const question = () => {
      const price = isAffordable(goods) && priceOf(goods);
      return price ? getLanguage(1005329 /* 要花费{0}购买… */, price.num + price.name) : undefined;
    };
    Alert.instance.show(question, () => exchange(goods));
  };
}
export class AskedSale extends SalePanel {
  protected override row = AskedRow;
}

/** Goods that tell what the player lacks to buy them. */
class ToldRow extends SaleRow {
  protected override buy = buy;
}
export class ToldSale extends SalePanel {
  protected override row = ToldRow;
}

/** Whether the player can buy something now. */
export const canBuy = (hall: number): boolean => (ShopData.instance.shopLists[hall] ?? []).some(isAffordable);

/** Single goods, of which the player chooses the number. */
export class BargainSale extends SalePanel {
  protected override row = GoodsCard;
  protected override layout = grid(4);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, ({ target }: Touch) => {
      const card = closest(target, GoodsCard);
      if (card && target === card.btn) ShopUsePanel.instance.show(card.data);
      else if (card && closest(target, BossRWRender)) ShowRewardPanel.instance.show(card.item);
    });
  }
}

/** The event's present day, from 1 on. */
const dayOfSale = (hall: number): number => ActivityData.instance.actList[hall]?.group || 1;

/** Each day has its own goods. */
export class DaySale extends SalePanel {
  protected override picture = 'dailyPacks';
  protected override choices = () => {
    const days = new Set(this.goods.map(({ group }) => group));
    return [...days].map((day) => dayTab(day, dayOfSale(this.hall)));
  };
  protected override rows = () => this.goods.filter(({ group }) => group === this.strip.curIdx);

  private get goods(): ShopGoods[] {
    return ShopData.instance.shopLists[this.hall] ?? [];
  }

  override show(hall?: number): void {
    super.show(hall);
    this.strip.curIdx = dayOfSale(this.hall);
    this.update();
  }
}

/** Goods for players who have reached a level. */
class LevelRow extends SaleRow {
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    const isLow = RoleData.instance.level < goods.group;
    return isLow ? { ...usual, state: 'closed', buttonPlace: getLanguage(1004860 /* {0}级可… */, goods.group) } : usual;
  }
}
/** Goods for the player's level and the next one. Goods that are sold out come last. */
export class LevelSale extends SalePanel {
  protected override picture = 'levelPacks';
  protected override row = LevelRow;
  protected override rows = () => {
    const all = [...(ShopData.instance.shopLists[this.shop] ?? [])].sort((a, b) => a.group - b.group);
    const shown = all.filter(({ group }) => group <= this.next);
    return shown.sort((a, b) => +isGone(a) - +isGone(b));
  };
  protected override says = () => {
    const { next } = this;
    // “主公达到{0}级，还有更多礼包”
    return next < Infinity ? getLanguage(1004858, next) : ShopHallDefinition.instance.getVo(this.hall).intro;
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleData.instance, ['level'], this.show);
  }

  /** The next level that brings new goods. */
  private get next(): number {
    const levels = (ShopData.instance.shopLists[this.shop] ?? []).map(({ group }) => group);
    return Math.min(...levels.filter((level) => level > RoleData.instance.level));
  }
}

class PointsRow extends SaleRow {
  protected override buy = (goods: ShopGoods) => ShopUsePanel.instance.show(goods);

  /** Goods for higher nobles have neither a price nor a button. */
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    if (RoleData.instance.vip >= goods.vip) return usual;
    return { ...usual, state: 'closed', price: undefined, limit: limitOf(goods), buttonPlace: usual.limit };
  }
}

/**
 * A sale for the event's own money. It shows how much the player has, and lets the player choose how many goods to buy.
 */
export class PointsSale extends SalePanel {
  protected override picture = 'exchange';
  protected override row: ItemRenderer = PointsRow;

  protected override update(): void {
    super.update();
    const [goods] = this.rows();
    const price = goods && priceOf(goods);
    this.heldGround.visible = !!price;
    if (!price) return;
    this.heldPic.source = iconOf(price);
    this.held.text = AutoUtil.getNumberStr(ownedOf(price));
  }
}
