import { Data } from '../../core/mvc/data';
import { GAP } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { type Captions, EventPanel } from '../../widgets/events/EventPanel';
import { boughtOf, PackRow, packState } from '../../widgets/events/PackRow';
import { SalePanel, SaleRow, timesBought } from '../../widgets/events/SaleRow';
import { CLAIM_ROW, type Claim, type ClaimRow, claimRow } from '../../widgets/goods/ClaimRow';
import { AwardRender } from '../../widgets/goods/itemCells';
import { moneyText, percentOff } from '../../widgets/goods/price';
import { PackList } from '../hub/packs';

/** Words on the banners of packs that players can look into. */
const PACK_CAPTIONS: Captions = [1004808 /* 剩余 */, 1004807 /* 活动： */];

/** The grade of a pack that players can look into. */
const gradeOf = ({ intro2 }: ShopVo): number => ({ 1: 3, 2: 5 })[intro2] ?? 7;

class TimeHd6Render extends PackRow {
  protected override deeds = { due: 1006307 /* 领取 */, claimed: 1006308 /* 已售罄 */ };
  protected override priceOf = moneyText;

  protected override claimOf(goods: ShopVo): Claim {
    return { ...super.claimOf(goods), grade: gradeOf(goods) };
  }
}
/** Packs that players can look into, for money. */
export class TimeHd6 extends PackList {
  protected override row = TimeHd6Render;
  protected override captions = PACK_CAPTIONS;
  protected override opens = true;
}
class RBenHd6Render extends SaleRow {
  protected override claimOf(goods: ShopGoods): Claim {
    return { ...super.claimOf(goods), grade: gradeOf(goods), offer: percentOff(goods) };
  }
}
/** Packs that players can look into, for gold. */
export class RBenHd6 extends SalePanel {
  protected override row = RBenHd6Render;
  protected override captions = PACK_CAPTIONS;
  protected override opens = true;
}

// Packs in groups, which share a limit. Each group shows one pack, and an arrow leads to the next one.

/** The packs that the groups have shown last since the page was opened, by shop and group. */
class Leafed extends Data {
  readonly packs = new Map<string, number>();
}
const keyOf = ({ shop_id, group }: ShopVo): string => `${shop_id}.${group}`;

/** The pack that each group shows: one that can be claimed, the one that it showed before, or the first. */
function shownPacks<G extends ShopVo>(all: G[]): G[] {
  const { packs } = single(Leafed);
  const groups = [...new Set(all.map(({ group }) => group))].sort((a, b) => a - b);
  return groups.map((group) => {
    const ofGroup = all.filter((goods) => goods.group === group);
    const before = packs.get(keyOf(ofGroup[0]));
    const shown =
      ofGroup.find((goods) => packState(goods) === 'due') ?? ofGroup.find(({ id }) => id === before) ?? ofGroup[0];
    packs.set(keyOf(shown), shown.id);
    return shown;
  });
}

function nextOf<G extends ShopVo>(group: G[], now: G): G {
  const next = group[(group.findIndex(({ id }) => id === now.id) + 1) % group.length];
  single(Leafed).packs.set(keyOf(next), next.id);
  return next;
}

const NEXT = { width: 96, height: 54 };
const TimeHd4RenderSkin = skin(
  'TimeHd4RenderSkin',
  CLAIM_ROW,
  claimRow,
  button('nextBtn', { right: 14, bottom: 12, ...NEXT, kind: 'second', textSize: 22, textId: 1004820 /* 换一份 */ }),
);

/** Makes rows that show one pack of a group. A button leads to the next pack, if another one can be bought. */
function leafing<G extends ShopVo>(Row: new () => ClaimRow<G>, groupOf: (pack: G) => G[]): new () => ClaimRow<G> {
  abstract class Leafing extends skinned(Row, TimeHd4RenderSkin) {
    protected override childrenCreated(): void {
      super.childrenCreated();
      this.nextBtn.on(TAP, () => {
        this.data = nextOf(groupOf(this.data), this.data);
      });
    }

    protected override refresh(): void {
      super.refresh();
      const { btn, nextBtn } = this;
      nextBtn.visible = groupOf(this.data).length > 1 && this.claimOf(this.data).state === 'open';
      btn.width = this.width - 2 * btn.x - (nextBtn.visible ? NEXT.width + GAP : 0);
    }
  }
  // `Row` already has all abstract members of a `ClaimRow`, but the compiler can't see that here.
  return Leafing as unknown as new () => ClaimRow<G>;
}

const groupOf = ({ shop_id, group }: ShopVo): ShopVo[] => ShopDefinition.instance.getShopBuyType1(shop_id, group);
class TimeHdAddRender extends PackRow {
  protected override gift = AwardRender;
}
class GroupRow extends TimeHdAddRender {
  protected override bought = (goods: ShopVo) => groupOf(goods).reduce((sum, each) => sum + boughtOf(each), 0);
}

const GROUP_CAPTIONS: Captions = [1006319 /* 剩余 */, 1006318 /* 活动： */, 1006317 /* 同组任选 */];
/** Packs for money, each with a limit of its own. */
export class TimeHdAdd extends PackList {
  protected override row = TimeHdAddRender;
  protected override captions: Captions = [1006319 /* 剩余 */, 1006318 /* 活动： */];
}

/** Packs for money. */
export class TimeHd4 extends EventPanel<ShopVo> {
  protected picture = 'dailyPacks';
  protected override captions = GROUP_CAPTIONS;
  protected row = leafing(GroupRow, groupOf);
  protected rows = () => shownPacks(ShopDefinition.instance.getShopBuyType(this.hall));

  override show(hall?: number): void {
    single(Leafed).packs.clear();
    super.show(hall);
  }
}

const soldWith = ({ shop_id, group }: ShopGoods): ShopGoods[] =>
  (ShopData.instance.shopLists[shop_id] ?? []).filter((goods) => goods.group === group);
class GroupSaleRow extends SaleRow {
  protected override gift = AwardRender;
  protected override bought = (goods: ShopGoods) => soldWith(goods).reduce((sum, each) => sum + timesBought(each), 0);
}

/** Packs for gold. */
export class GroupSale extends SalePanel {
  protected override captions = GROUP_CAPTIONS;
  protected override row = leafing(GroupSaleRow, soldWith);
  protected override rows = () => shownPacks(ShopData.instance.shopLists[this.shop] ?? []);

  override show(hall?: number): void {
    single(Leafed).packs.clear();
    super.show(hall);
  }
}
