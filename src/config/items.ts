/** Items that code needs by name: rows of the table "item". */
export const Items = {
  advancePill: 101,
  starStone: 102,
  bodyTonic: 103,
  trainingPill: 104,
  normalToken: 105,
  liqueur: 106,
  highToken: 107,
  eggHammer: 108,
  betTicket: 109,
  nameCard: 110,
  experiencePill: 111,
  tokenSack: 112,
  highTokenRoll: 113,
  liqueurJar: 114,
  gemChest: 115,
  medicineChest: 116,
  knapsack: 117,
  bait: 118,
  lantern: 119,
  saintInvitation: 120,
  firstInvitation: 121,
  /** The herb of the garden's first bed. The herbs of the other beds have the next numbers. */
  herb: 201,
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
  beastFruit: 331,
  beastWord: 332,
  bookScrap: 341,
  rareBook: 342,
  /** A jade that fits every hero. Jades for one hero have the numbers from `firstJade` to `lastJade`. */
  anyJade: 701,
  firstJade: 702,
  lastJade: 800,
  incense: 801,
  starTicket: 804,
  /** Seals call the divine weapons. The materials below them make the weapons grow. */
  firstSeal: 901,
  lastSeal: 924,
  weaponIron: 925,
  weaponFluid: 926,
  weaponHeart: 927,
  weaponSoul: 928,
  skillLock: 1102,
  skillDew: 1103,
  petPill: 1104,
  shapePill: 1105,
  angelica: 1201,
  snowLotus: 1202,
  lingzhi: 1203,
  redFruit: 1204,
  blackCarp: 1205,
  redCarp: 1206,
  nanmu: 1210,
  sandalwood: 1211,
  /** The dice for one to six steps have the next numbers. */
  die: 11900,
  copperKey: 12001,
  goldKey: 12002,
  /** Tokens for further attempts. */
  firstToken: 12105,
  lastToken: 12114,
  /** Provisions for the secret realm. Rations and salve heal the squad. */
  torch: 21001,
  rope: 21002,
  challenge: 21003,
  poisonPearl: 21004,
  mirror: 21005,
  rations: 21006,
  salve: 21007,
  /** The first of the chests with equipment. */
  firstGearChest: 42001,
} as const;

const isItem = (name: string): name is keyof typeof Items => name in Items;

/**
 * Goods as tables write them: `some({ starStone: 9, gold: 50, 'hero:1002': 1 })` is
 * "[item:102:9];[gold:-1:50];[hero:1002:1]".
 */
export const some = (goods: Readonly<Record<string, number>>): string =>
  Object.entries(goods)
    .map(([name, count]) => {
      const thing = isItem(name) ? `item:${Items[name]}` : name.includes(':') ? name : `${name}:-1`;
      return `[${thing}:${count}]`;
    })
    .join(';');
