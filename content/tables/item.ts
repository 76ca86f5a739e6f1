/*
 * Turns the lines of itemList.ts and itemSeries.ts into the rows of the `item` table and collects
 * the pictures that have to be drawn for them. The lines are joined first, then `looks` records
 * which item owns each look, and only then can `pictureOf` name a picture. Each row gets its
 * defaults, then the link to the window that uses the item, then the line's own extra columns, and
 * later ones win. The same picture names serve as keys of `pictures`, so rows and drawings stay in
 * step.
 */
import { Functions } from '../../src/config/functions';
import { Items } from '../../src/config/items';
import { BLUEPRINT, PLAIN } from '../../src/player/bag/rules';
import type { Table } from '../data/tables';
import { origins, wayTo } from './function';
import { type Item, type Line, listed } from './itemList';
import { series } from './itemSeries';

const lines = [...listed, ...series];

/** Items with the same look share the picture of the first one. */
const looks = new Map<string, number>();
// Looks are compared by their JSON text, as two equal arrays are different keys for a `Map`. The
// first line with a look keeps it, so the order of `lines` decides the name: the purses 40161 to
// 40164 look like item 21003 and use `item_21003`.
for (const [id, , , look] of lines) if (!looks.has(JSON.stringify(look))) looks.set(JSON.stringify(look), id);
/**
 * A look given as a string is already the name of a picture, such as `zhaomuling` for item 105,
 * and passes through unchanged.
 */
const pictureOf = ([, , , look]: Line): string =>
  typeof look === 'string' ? look : `item_${looks.get(JSON.stringify(look))}`;

/**
 * Where the bag leads with items that other windows use: the function, the tab of its window, and the first and last
 * item.
 */
const uses: [fun: number, tab: number, first: number, last: number][] = [
  [Functions.breakthrough, 1, Items.advancePill, Items.advancePill],
  [Functions.heroStars, 3, Items.starStone, Items.starStone],
  [Functions.training, 2, Items.bodyTonic, Items.trainingPill],
  [Functions.training, 2, Items.herb, Items.goldenHerb],
  [Functions.recruitment, 0, Items.normalToken, Items.normalToken],
  [Functions.tavern, 0, Items.liqueur, Items.liqueur],
  [Functions.recruitment, 0, Items.highToken, Items.highToken],
  [Functions.hunting, 0, Items.bait, Items.bait],
  [Functions.merryEggs, 8, Items.eggHammer, Items.eggHammer],
  [Functions.contest, 0, Items.betTicket, Items.betTicket],
  [Functions.festivalExchange, 2, Items.lantern, Items.lantern],
  [Functions.refining, 1, Items.refiningStone, Items.refiningStone],
  [Functions.gems, 2, Items.attackGem, Items.healthGem],
  [Functions.equipmentStars, 3, Items.starIron, Items.starIron],
  [Functions.formations, 1, Items.formationPage, Items.formationPage],
  [Functions.treasures, 0, Items.glazePowder, Items.inkOfEyes],
  [Functions.beasts, 1, Items.beastFruit, Items.beastWord],
  [Functions.lordSkills, 0, Items.bookScrap, Items.rareBook],
  [Functions.awakening, 0, Items.anyJade, Items.incense],
  [Functions.lifeStars, 2, Items.starTicket, Items.starTicket],
  [Functions.pets, 0, 1101, Items.shapePill],
  [Functions.weapons, 0, Items.firstSeal, Items.weaponSoul],
  [Functions.country, 0, Items.angelica, 1212],
  [Functions.destiny, 0, 11901, Items.goldKey],
];
/**
 * Blueprints are known by their type, ahead of the ranges. For other items the first range that
 * holds the id wins, with both ends included, so a new id inside a range gets that range's link
 * too.
 */
const useOf = (id: number, type: number | undefined): Item => {
  const [fun, tab] =
    type === BLUEPRINT ? [Functions.furnace, 0] : (uses.find(([, , first, last]) => id >= first && id <= last) ?? []);
  // The test is on `fun` and not on `tab`, because 0 is a valid tab. Without a match both are
  // undefined.
  const way = fun ? wayTo(fun, tab) : '';
  // Both columns are set together or left out together, so no item is locked by a function that it
  // doesn't lead to.
  return way ? { use_guide: way, lock: fun } : {};
};

export default {
  table: 'item',
  part: 2,
  rows: lines.map((line): Item => {
    const [id, name, quality, , intro, guide, more] = line;
    // `more` has to stay last: item 111 starts as `PLAIN` and becomes `USABLE` through it, while
    // item 1201 only adds `donate` and remains `PLAIN`.
    return {
      id,
      name,
      quality,
      pic: pictureOf(line),
      intro,
      guide: origins(guide ?? ''),
      type: PLAIN,
      ...useOf(id, more?.type),
      ...more,
    };
  }),
  pictures: Object.fromEntries(
    lines.flatMap((line) => (typeof line[3] === 'string' ? [] : [[pictureOf(line), line[3]]])),
  ),
} satisfies Table;
