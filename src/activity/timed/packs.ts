import { rightButton } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { boughtOf, PackRow, packState } from '../../widgets/events/PackRow';
import { CLAIM_ROW, claimRow } from '../../widgets/goods/ClaimRow';

// Packs that share a limit with the others of their group: one is shown, and the player may leaf through the rest.

const groupOf = ({ shop_id, group }: ShopVo): ShopVo[] => ShopDefinition.instance.getShopBuyType1(shop_id, group);

const TimeHd4RenderSkin = skin(
  'TimeHd4RenderSkin',
  CLAIM_ROW,
  claimRow,
  rightButton('nextBtn', { x: 348, y: 4, width: 40, height: 40 }),
);

class GroupRow extends skinned(PackRow, TimeHd4RenderSkin) {
  protected override bought = (goods: ShopVo) => groupOf(goods).reduce((sum, each) => sum + boughtOf(each), 0);

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.nextBtn.on(TAP, () => {
      const group = groupOf(this.data);
      this.data = group[(group.findIndex(({ id }) => id === this.data.id) + 1) % group.length];
    });
  }

  protected override refresh(): void {
    super.refresh();
    const { data } = this;
    this.nextBtn.visible = groupOf(data).length > 1 && packState(data, this.bought(data)) === 'open';
  }
}

/** Of each group the pack that waits to be claimed, or the first. */
export function shownPacks(hall: number): ShopVo[] {
  const all = ShopDefinition.instance.getShopBuyType(hall);
  const firsts = all.filter((goods, k) => all.findIndex(({ group }) => group === goods.group) === k);
  return firsts
    .map((goods) => groupOf(goods).find((each) => packState(each) === 'due') ?? goods)
    .sort((a, b) => a.group - b.group);
}

export class TimeHd4 extends EventPanel<ShopVo> {
  protected picture = 'dailyPacks';
  protected row = GroupRow;
  protected rows = () => shownPacks(this.hall);
}
