import { Attempts } from '../../config/attempts';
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
import { RoleData } from '../../player/RoleData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { isGone } from '../../widgets/events/SaleRow';
import { ownedOf } from '../../widgets/goods/owned';
import { priceOf } from '../../widgets/goods/price';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { visit } from '../../widgets/visit';
import { placeOfEvent } from '../hub/OfferedData';
import { ChinaHdData } from './ChinaHdData';
import { slipsFor } from './rules';
import { triesOf, whenSaved } from './saving';

/** The newest hero for lucky slips whom the player doesn't have yet. */
export function climbersGoal(): ShopGoods | undefined {
  const owned = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  const isWanted = (goods: ShopGoods) => !isGone(goods) && heroesIn(goods.reward).some((hero) => !owned.has(hero));
  return ShopData.instance.shopLists[Halls.climbing]?.find(isWanted);
}

/** Tells when the player will have enough slips, even if no more fights are won and each try is a sweep. */
function whenEnough(missing: number): string {
  if (missing <= 0) return getLanguage(1019010 /* 福签够了 */);
  const slips = slipsFor(RoleData.instance, Math.max(1, ChinaHdData.instance.level - 1));
  return whenSaved(Halls.climbing, Math.ceil(missing / slips), triesOf(Attempts.climbing));
}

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
    this.on(TAP, () => visit(placeOfEvent(Functions.luckExchange)?.way ?? ''));
  }

  protected refresh(): void {
    const { reward } = this.data;
    const price = priceOf(this.data)!;
    const held = ownedOf(price);
    setHero1(this.pic, heroesIn(reward)[0]);
    this.nameLb.text = getRewards(reward)[0].name;
    this.slips.text = `${getLanguage(1018916 /* 福签{0} */, held)}/${price.num}`;
    this.soon.text = whenEnough(price.num - held);
  }
}
export const goalPart = part(ClimbersGoal);
