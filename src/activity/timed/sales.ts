import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import type { ItemRenderer } from '../../engine/list';
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { type Captions, dayTab } from '../../widgets/events/EventPanel';
import { exchange, isAffordable, isGone, SalePanel, SaleRow, timesBought } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import { AwardRender, iconOf, tint } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { limitText, percentOff, priceOf } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { captions } from '../hub/packs';

// Sales for gold that last some days.

/** A sale that asks the player before it sells. */
class AskedRow extends SaleRow {
  protected override gift = AwardRender;
  protected override buy = (goods: ShopGoods) => {
    const question = () => {
      const price = isAffordable(goods) && priceOf(goods);
      return price ? getLanguage(1005329 /* 要花费{0}购买… */, price.num + price.name) : undefined;
    };
    Alert.instance.show(question, () => exchange(goods));
  };
}
/** Packs with a discount. Some have a hero. */
class RBenHd3Render extends AskedRow {
  protected override hasHeroes = true;

  protected override claimOf(goods: ShopGoods): Claim {
    return { ...super.claimOf(goods), offer: percentOff(goods) };
  }
}

/** The supplies' barter. */
export class TimeHdAdd1 extends SalePanel {
  protected override row = AskedRow;
  protected override captions: Captions = [1006319 /* 剩余 */, 1006318 /* 活动： */];
}
/** Exchange stalls of the first week. The second one asks before it sells. */
export class RBenHd1 extends SalePanel {
  protected override captions = captions;
  protected override hasStillClock = true;
}
export class RBenHd3 extends RBenHd1 {
  protected override row = RBenHd3Render;
}

/** Whether the player can buy something now. */
export const canBuy = (hall: number): boolean => (ShopData.instance.shopLists[hall] ?? []).some(isAffordable);

/** The event's present day, from 1 on. */
const dayOfSale = (hall: number): number => ActivityData.instance.actList[hall]?.group || 1;

/** Each day has its own goods. */
export class DaySale extends SalePanel {
  protected override picture = 'dailyPacks';
  protected override captions: Captions = [1004628 /* 剩余 */];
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
    const usual = { ...super.claimOf(goods), limit: undefined };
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
    return next < Infinity ? getLanguage(1004858 /* 主公达到{0}级… */, next) : '';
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

export class PointsRow extends SaleRow {
  protected override buy = (goods: ShopGoods) => ShopUsePanel.instance.show(goods);

  /** Goods for higher nobles have neither a price nor a button. */
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    if (RoleData.instance.vip >= goods.vip) return usual;
    return {
      ...usual,
      state: 'closed',
      price: undefined,
      limit: limitText(goods, timesBought(goods)),
      buttonPlace: usual.limit,
    };
  }
}

/** Single goods at a lower price. */
class TimeHd3Render extends PointsRow {
  protected override deeds = { open: 1005309 /* 购买 */, claimed: 1005319 /* 已售罄 */ };

  protected override refresh(): void {
    super.refresh();
    const { pic, reward } = this.data;
    tint(this.caption, getRewards(reward)[0].quality);
    UIUtil.showMc(this, pic, { name: 'sign', x: 236, y: 24 });
  }

  protected override claimOf(goods: ShopGoods): Claim {
    const usual = { ...super.claimOf(goods), text: getRewards(goods.reward)[0].name, offer: goods.intro };
    return usual.state === 'closed' ? { ...usual, buttonPlace: getLanguage(1005312 /* 贵族{0}… */, goods.vip) } : usual;
  }
}
export class TimeHd3 extends SalePanel {
  protected override row = TimeHd3Render;
  protected override captions: Captions = [1006303 /* 剩余 */];
}

/**
 * A sale for the event's own money. It shows how much the player has, and lets the player choose how many goods to buy.
 */
export class PointsSale extends SalePanel {
  protected override picture = 'exchange';
  protected override row: ItemRenderer = PointsRow;
  /** The id of a text with the amount that the player has. */
  protected heldText?: number;

  protected override update(): void {
    super.update();
    const [goods] = this.rows();
    const price = goods && priceOf(goods);
    this.heldGround.visible = !!price;
    if (!price) return;
    this.heldPic.source = iconOf(price);
    const owned = AutoUtil.getNumberStr(ownedOf(price));
    this.held.text = this.heldText ? getLanguage(this.heldText, owned) : owned;
  }
}
