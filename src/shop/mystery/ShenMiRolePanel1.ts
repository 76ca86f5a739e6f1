/*
 * Lists the heroes found in the rewards of the draw's goods and opens the details of one on a tap.
 * The list is built from the definitions once, when the dialog's children are created, and does
 * not depend on which hero is featured.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { RolePic2 } from '../../widgets/heroes/heroCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { ShopDefinition } from '../tables';

const ShenMiRolePanel1Skin = skin(
  'ShenMiRolePanel1Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 752, textId: 1002918 /* 英雄一览 */, close: 'btn0', hint: 'lb' },
    scrollList('bar', 'list', {
      x: PADDING,
      y: 56,
      width: 616 - 2 * PADDING,
      height: 672,
      itemRenderer: () => RolePic2,
      layout: tile({ cnum: 5, hgap: 9, vgap: 10 }),
    }),
  ),
);

/** All heroes whom a draw can bring, the best first. */
export class ShenMiRolePanel1 extends skinned(Dialog, ShenMiRolePanel1Skin) {
  static get instance(): ShenMiRolePanel1 {
    return single(ShenMiRolePanel1);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.scale.set(0.84);
    // Only the first reward of each goods counts. The slice turns goods without rewards into
    // nothing, where an index would leave an undefined entry.
    const rewards = ShopDefinition.instance
      .getShopBuyType(Halls.mysteryHeroes)
      .flatMap(({ reward }) => getRewards(reward).slice(0, 1));
    const heroes = rewards.filter((reward) => reward instanceof HeroVo);
    // Equal quality is ordered by ascending id: quality 5 with id 12, quality 5 with id 9 and
    // quality 4 with id 1 come out as 9, 12, 1.
    this.list.dataProvider = heroes.sort((a, b) => b.quality - a.quality || a.heroId - b.heroId);
    this.list.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, RolePic2)?.data;
      if (hero instanceof HeroVo) RoleTip.instance.show(hero);
    });
  }
}
