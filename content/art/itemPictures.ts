import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile } from '../../tools/pack/source';
import { picturedTables, readTables } from '../data/tables';
import { filters } from './brush/document';
import { inked } from './brush/ink';
import { apart, at } from './brush/place';
import { items } from './items/items';
import { drawPicture, type PictureOf, pictures } from './pictures';

/** All pictures of items, skills and goods: the shared ones, and those that tables bring along. */
export async function allPictures(): Promise<[name: string, of: PictureOf][]> {
  const all = new Map(Object.entries(pictures));
  for (const { file, pictures: own = {} } of await readTables(picturedTables)) {
    for (const [name, of] of Object.entries(own)) {
      if (all.has(name) && JSON.stringify(all.get(name)) !== JSON.stringify(of))
        throw new Error(`${file}: another picture is called ${name}`);
      all.set(name, of);
    }
  }
  return [...all];
}

/**
 * Pictures that players see together lie in one file. All others are goods that everybody has, and lie in the file
 * "goods".
 */
const families: Record<string, RegExp> = {
  // Resources in the header of every screen, and things in a new player's bag.
  coins: /^(?:gold|copper|xingbi|dragon_coin|hero_exp|friendly|zhaomuling|item_117|item_110)$/,
  // Equipment that fits every hero, of the first three stages: new players wear it. All other pieces lie in files by
  // stage, as heroes wear them.
  equip: /^equip_4\d_[1-3]_/,
  equip1: /^equip_\d+_[1-3]_/,
  equip2: /^equip_\d+_[45]_/,
  equip3: /^equip_\d+_[67]_/,
  equip4: /^equip_\d+_[89]_/,
  equip5: /^equip_\d+_10_/,
  baoshi: /^baoshi/,
  juexing: /^juexing/,
  souls: /^item_7\d\d$/,
  weapons: /^shenbing/,
  treasures: /^baowu/,
  relics: /^item_9[012]\d$/,
  stars: /^mingxing/,
  // The beasts that the lord calls in a fight.
  sacred: /^(shengji|qinglong|baihu|zhuque|xuanwu)/,
  beasts: /^shoushu/,
  // Items of events that pass, and items that are used in a single place.
  special: /^(hd_|item_\d{5})/,
  deeds: /^(deed|event|mijing|office|zhenfa|zhufu)/,
  // Points that are counted, but don't lie in the bag.
  points: /^(?!item_|vip_zhaomuling)/,
};
/** Files that the client fetches before it needs them. `next` in LoadManager.ts has their order. */
const groups: Record<string, string[]> = {
  coins: ['ui'],
  goods: ['goods'],
  points: ['later'],
  equip: ['equip'],
  equip1: ['equip1'],
  equip2: ['equip2'],
  juexing: ['235'],
  sacred: ['skills'],
  souls: ['bag'],
  special: ['bag'],
};
const kindOf = (name: string) => Object.keys(families).find((kind) => families[kind].test(name)) ?? 'goods';
export const kinds = [...Object.keys(families), 'goods'];

/** The picture of an item, 90 wide. Items without a recipe in `items/` get a sign in one colour. */
export const drawItem = (name: string, of: PictureOf): string =>
  items[name] ? `<defs>${filters}</defs>${at(45, 45, inked(items[name]), 0.86)}` : apart(name, drawPicture(of));

/** A sheet of one kind; each picture keeps a key of its own. */
export async function itemPictures(kind: string): Promise<PackFile[]> {
  const own = (await allPictures()).filter(([name]) => kindOf(name) === kind);
  const pictures = own.map(([name, of]): [string, Picture] => [
    `${name}_png`,
    { width: 90, height: 90, body: drawItem(name, of) },
  ]);
  return sheet({
    key: `items_${kind}_json`,
    folder: 'assets/item',
    defs: '',
    pictures: Object.fromEntries(pictures),
    scale: 1.5,
    quality: 80,
    own: true,
    groups: groups[kind],
  });
}
