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
import { discounted } from '../../shop/rules';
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
  /** How many fragments the player has, how many a purchase brings, and how many make a hero. */
  held: number;
  each: number;
  needed: number;
  price: number;
  /** How often the shop still sells them at that price. */
  left: number;
}
const shareOf = ({ held, needed }: Fragments): number => held / needed;

/**
 * The fragments of the hero who is nearest to complete. Heroes whom the player has are left out, and those who are no
 * better than the heroes that would be melted for them.
 */
function nextFragments(melted: HeroVo[]): Fragments | undefined {
  const known = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  const grade = Math.max(0, ...melted.map(({ quality }) => quality));
  const offers = ShopDefinition.instance.getShopBuyType(Shops.souls).flatMap((row): Fragments[] => {
    const [, id, each] = entriesOf(row.reward)[0] ?? [];
    const chip = DebrisDefinition.instance.find(Number(id));
    if (!chip || chip.quality <= grade || heroesIn(chip.reward).some((hero) => known.has(hero))) return [];
    const left = row.buy_number - ShopData.instance.getGoodsBuyTimes(row.id);
    if (left < 1) return [];
    const held = BagData.instance.getDebrisCount(chip.itemId);
    const price = discounted(Number(entriesOf(row.price)[0][2]), row);
    return [{ goods: row.id, name: chip.name, held, each: Number(each), needed: chip.requirement, price, left }];
  });
  return offers.sort((a, b) => shareOf(b) - shareOf(a) || a.price - b.price)[0];
}

/**
 * Tells how far the present souls and those of the `spare` heroes bring the next hero, such as "焰雀碎片15/50". `goods`
 * are the shop's goods for which they are enough, or 0.
 */
export function useOfSouls(spare: HeroVo[]): { says: string; goods: number } {
  const next = nextFragments(spare);
  if (!next) return { says: '', goods: 0 };
  const { goods, name, held, each, needed, price, left } = next;
  const souls = RoleData.instance.hero_soul + soulsOf(spare);
  const times = Math.min(Math.floor(souls / price), left);
  const aim = `${name}${Math.min(needed, held + Math.max(1, times) * each)}/${needed}`;
  return times
    ? { says: getLanguage(1016804 /* ，够换{0} */, aim), goods }
    : { says: getLanguage(1016803 /* ，再攒{0}换{… */, price - souls, aim), goods: 0 };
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
