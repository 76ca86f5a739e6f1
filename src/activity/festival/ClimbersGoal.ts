/*
 * Draws a small plate for one hero on offer, with the slips held against the price. `refresh`
 * works out everything from the `ShopGoods` record and from what the player owns at that moment.
 * The class stays private, and other skins place it through `goalPart`.
 */
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { lacquer } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { heroesIn } from '../../player/hero/HeroVo';
import type { ShopGoods } from '../../shop/ShopData';
import { ownedOf } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { visit } from '../../widgets/visit';
import { placeOfEvent } from '../hub/OfferedData';
import { whenSaved } from './saving';

const ClimbersGoalSkin = skin(
  'ClimbersGoalSkin',
  { width: 224, height: 84, touchChildren: false },
  lacquer({ width: 224, height: 84 }),
  image('pic', { x: 10, y: 8, width: 68, height: 68 }),
  label('nameLb', { look: 'body', size: 20, x: 88, y: 8, width: 126, fit: true }),
  label('slips', { look: 'note', x: 88, y: 32, width: 126, fit: true }),
  label('soon', { look: 'gain', size: 20, x: 88, y: 54, width: 126, fit: true }),
);

/** A hero whom climbers can win, and how soon they have enough slips. A tap leads to the exchange. */
class ClimbersGoal extends skinned(ListRenderer<ShopGoods>, ClimbersGoalSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The place is looked up at the tap, not when the plate is made, so it fits the events of that
    // moment. The lookup may find nothing, hence the fallback.
    this.on(TAP, () => visit(placeOfEvent(Functions.luckExchange)?.way ?? ''));
  }

  protected refresh(): void {
    const { reward } = this.data;
    // Goods shown here must have a price, because `price.num` is read below without a check.
    const price = priceOf(this.data)!;
    const held = ownedOf(price);
    // The picture takes the first hero in the reward, but the name takes the first reward of any
    // sort. They belong together only if the hero comes first.
    setHero1(this.pic, heroesIn(reward)[0]);
    this.nameLb.text = getRewards(reward)[0].name;
    this.slips.text = `${getLanguage(1018916 /* 福签{0} */, held)}/${price.num}`;
    // With a price of 50, a player with 30 slips sees the forecast, and one with exactly 50 sees
    // that it's enough.
    this.soon.text = held < price.num ? whenSaved(Halls.climbing, [price]) : getLanguage(1019010 /* 福签够了 */);
  }
}
export const goalPart = part(ClimbersGoal);
