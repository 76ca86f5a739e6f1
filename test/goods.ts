import { Items } from '../src/config/items';

/** The items that tests give, take and count, by what they are. */
export const Things = {
  ...Items,
  bodyTonic: 103,
  trainingPill: 104,
  experiencePill: 111,
  tokenSack: 112,
  gemChest: 115,
  knapsack: 117,
  lantern: 119,
  redHerb: 202,
  purpleHerb: 203,
  goldenHerb: 204,
  refiningStone: 301,
  attackGem: 302,
  defenceGem: 303,
  magicGem: 304,
  healthGem: 305,
  starIron: 306,
  formationPage: 311,
  glazePowder: 321,
  glazeHeart: 322,
  inkOfEyes: 323,
  beastWord: 332,
  bookScrap: 341,
  incense: 801,
  weaponIron: 925,
  weaponFluid: 926,
  weaponHeart: 927,
  weaponSoul: 928,
  petPill: 1104,
  shapePill: 1105,
  angelica: 1201,
  snowLotus: 1202,
  redFruit: 1204,
  sandalwood: 1211,
  copperKey: 12001,
} as const;

const names = new Map(Object.entries(Things).map(([name, id]) => [id as number, name]));

/** "starStone" for item 102; "item:7" for one without a name. */
export const nameOf = (item: number): string => names.get(item) ?? `item:${item}`;

const entry = (name: string): string =>
  name in Things ? `item:${Things[name as keyof typeof Things]}` : name.includes(':') ? name : `${name}:-1`;

/**
 * Goods as the server and the tables write them: `some({ starStone: 9, gold: 50, 'hero:1002': 1 })` is
 * "[item:102:9];[gold:-1:50];[hero:1002:1]".
 */
export const some = (goods: Record<string, number>): string =>
  Object.entries(goods)
    .map(([name, count]) => `[${entry(name)}:${count}]`)
    .join(';');
