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
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { takenText } from '../../widgets/heroes/heroTexts';
import { visit } from '../../widgets/visit';
import { BagData } from '../bag/BagData';
import { type HeroVo, heroesIn } from '../hero/HeroVo';
import { RoleData } from '../RoleData';

// Drawn heroes whom nobody needs become souls, and the shop sells fragments of heroes for these.

/** The souls that the player gets for heroes in the furnace. */
export const soulsOf = (heroes: HeroVo[]): number =>
  meltedInto(HEROES, heroes).reduce((sum, [, key, amount]) => sum + (key === 'hero_soul' ? amount : 0), 0);

/**
 * Fragments that the shop sells for souls: the name of the hero, the share that the player has already, and the price
 * of the next.
 */
interface Fragments {
  name: string;
  share: number;
  price: number;
}

/** The fragments of the hero who is nearest to complete. Heroes whom the player has are left out. */
function nextFragments(): Fragments | undefined {
  const known = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  const offers = ShopDefinition.instance.getShopBuyType(Shops.souls).flatMap(({ reward, price }): Fragments[] => {
    const chip = DebrisDefinition.instance.find(Number(entriesOf(reward)[0]?.[1]));
    if (!chip || heroesIn(chip.reward).some((hero) => known.has(hero))) return [];
    const share = BagData.instance.getDebrisCount(chip.itemId) / chip.requirement;
    return [{ name: chip.name, share, price: Number(entriesOf(price)[0][2]) }];
  });
  return offers.sort((a, b) => b.share - a.share || a.price - b.price)[0];
}

/**
 * Tells what the player could buy with the present souls and those of the `spare` heroes. `leads` is true if they are
 * enough.
 */
export function useOfSouls(spare: HeroVo[]): { says: string; leads: boolean } {
  const next = nextFragments();
  if (!next) return { says: '', leads: false };
  const missing = next.price - RoleData.instance.hero_soul - soulsOf(spare);
  return missing > 0
    ? { says: getLanguage(1016803 /* ，再攒{0}换{… */, missing, next.name), leads: false }
    : { says: getLanguage(1016804 /* ，够换{0} */, next.name), leads: true };
}

/** Opens the shop that takes souls. */
export const visitSouls = (): void => visit(`1,${UI_ID_SHOP},${Shops.souls - 1}`);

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
