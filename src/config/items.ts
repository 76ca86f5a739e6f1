/** Items that code asks for itself, by what they are: rows of the table "item". */
export const Items = {
  advancePill: 101,
  starStone: 102,
  normalToken: 105,
  liqueur: 106,
  highToken: 107,
  eggHammer: 108,
  betTicket: 109,
  nameCard: 110,
  /** The herb of the garden's first bed; those of the others follow. */
  herb: 201,
  /** A jade that fits every hero. Those of the heroes have numbers from the first to the last one. */
  anyJade: 701,
  firstJade: 702,
  lastJade: 800,
  starTicket: 804,
  /** Seals that call the divine weapons, and what these grow by behind them. */
  firstSeal: 901,
  lastSeal: 924,
  lastOfWeapons: 928,
  skillLock: 1102,
  skillDew: 1103,
  /** The dice for one to six steps follow. */
  die: 11900,
  copperKey: 12001,
  goldKey: 12002,
  /** Tokens for further attempts. */
  firstToken: 12105,
  lastToken: 12114,
  /** Provisions for the secret realm that heal the squad. */
  rations: 21006,
  salve: 21007,
  /** Chests with equipment. */
  firstGearChest: 42001,
  lastGearChest: 42110,
} as const;
