import { entriesOf } from '../../config/formats/entries';
import { Shops } from '../../config/shops';
import { DebrisDefinition } from '../../config/tables/DebrisDefinition';
import { UI_ID_LIANLU, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { LianLuEvent } from '../../growth/forge/LianLuEvents';
import { meltedInto } from '../../growth/forge/ReturnsData';
import { MOST_IN_FIRE } from '../../growth/forge/rules';
import { HEROES, wordOf } from '../../growth/forge/ThingsData';
import { ShopData } from '../../shop/ShopData';
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { takenText } from '../../widgets/heroes/heroTexts';
import { leadToGoods } from '../../widgets/leadTo';
import { BagData } from '../bag/BagData';
import { type HeroVo, heroesIn } from '../hero/HeroVo';
import { RoleData } from '../RoleData';

// Drawn heroes whom nobody needs become souls, and the shop sells fragments of heroes for these.

/** The souls that the player gets for heroes in the furnace. */
export const soulsOf = (heroes: HeroVo[]): number =>
  meltedInto(HEROES, heroes).reduce((sum, [, key, amount]) => sum + (key === 'hero_soul' ? amount : 0), 0);

/** Fragments that the shop sells for souls. */
interface Fragments {
  /** Id of the goods in the shop. */
  goods: number;
  /** The hero's name. */
  name: string;
  /** The share of the needed fragments that the player has already. */
  share: number;
  price: number;
}

/**
 * The fragments of the hero who is nearest to complete. Heroes whom the player has are left out, and those who are no
 * better than the heroes that would be melted for them.
 */
function nextFragments(melted: HeroVo[]): Fragments | undefined {
  const known = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  const grade = Math.max(0, ...melted.map(({ quality }) => quality));
  const offers = ShopDefinition.instance.getShopBuyType(Shops.souls).flatMap((row): Fragments[] => {
    const chip = DebrisDefinition.instance.find(Number(entriesOf(row.reward)[0]?.[1]));
    if (!chip || chip.quality <= grade || heroesIn(chip.reward).some((hero) => known.has(hero))) return [];
    if (ShopData.instance.getGoodsBuyTimes(row.id) >= row.buy_number) return [];
    const share = BagData.instance.getDebrisCount(chip.itemId) / chip.requirement;
    return [{ goods: row.id, name: chip.name, share, price: Number(entriesOf(row.price)[0][2]) }];
  });
  return offers.sort((a, b) => b.share - a.share || a.price - b.price)[0];
}

/**
 * Tells what the player could buy with the present souls and those of the `spare` heroes. `goods` are the shop's goods
 * for which they are enough, or 0.
 */
export function useOfSouls(spare: HeroVo[]): { says: string; goods: number } {
  const next = nextFragments(spare);
  if (!next) return { says: '', goods: 0 };
  const missing = next.price - RoleData.instance.hero_soul - soulsOf(spare);
  return missing > 0
    ? { says: getLanguage(1016803 /* ，再攒{0}换{… */, missing, next.name), goods: 0 }
    : { says: getLanguage(1016804 /* ，够换{0} */, next.name), goods: next.goods };
}

/** Opens the shop that takes souls, and lights up these goods there. */
export const visitSouls = (goods: number): void => leadToGoods(`1,${UI_ID_SHOP},${Shops.souls - 1}`, goods);

/** Melts heroes in the furnace, after a question. */
export function melt(spare: HeroVo[], done: () => void): void {
  const agreed = () => {
    for (let k = 0; k < spare.length; k += MOST_IN_FIRE) {
      const resolvePids = spare.slice(k, k + MOST_IN_FIRE).map(({ id }) => id);
      MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuEvent({ lianlutype: wordOf(HEROES), resolvePids }));
    }
    done();
  };
  Alert.instance.show(getLanguage(1009850 /* 要分解{0}，分… */, takenText(spare)), agreed, { onceADay: true });
}
