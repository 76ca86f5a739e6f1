// What the server sends of a fight: header, rounds and end. Each is a record of its own, live or in one list.

/** The kinds of records, in the order in which they come. */
export const Records = { header: 1, round: 2, end: 3 } as const;
/** How a fight has ended for the attacker. */
export const Ends = { won: 0, lost: 1 } as const;
/** Kinds of fighters. `heroId` is a row of that kind's table. */
export const Fighters = { monster: 0, hero: 1 } as const;
export type FighterKind = (typeof Fighters)[keyof typeof Fighters];

/** Camp 0 is the attacker, on the left. */
export type Camp = 0 | 1;

export interface SideInfo {
  name: string;
  lv: number;
  /** 0 or 1 for the lead figures, or a hero. */
  pictureId: number;
  /** Health of the whole side, reserve included. */
  hp: number;
  /** 0 or absent: full. */
  curHp?: number;
  maxHp?: number;
  /** The player's id. */
  roleid?: number;
  /** Sacred beasts in their places; 0 is free. */
  lordSkills?: number[];
}

export interface HeaderRecord {
  type: typeof Records.header;
  /** Milliseconds for the clock to show. */
  time: number;
  atkInfo: SideInfo;
  defInfo: SideInfo;
}

export interface FighterInfo {
  type: FighterKind;
  heroId: number;
  /** The fighter's number in this fight, above 0. */
  fid: number;
  camp: Camp;
  /** Cell; fractions lie between cells. */
  x: number;
  y: number;
  /** If not 0, the fighter comes a second later, in a pillar of light. */
  state?: number;
  curHp: number;
  maxHp: number;
  curFury?: number;
  awakenLv?: number;
  soarLv?: number;
  /** Further fields replace those of the fighter's row, such as `level`. */
  [field: string]: unknown;
}

export interface MoveInfo {
  fid: number;
  x: number;
  y: number;
  /** How long the run takes and when it begins, in milliseconds. */
  time: number;
  begin?: number;
}

/** Kinds of hits. Most show a word with the digits. */
export const Hits = {
  plain: 0,
  fury: 3,
  furyLost: 4,
  poisoned: 5,
  burnt: 6,
  missed: 7,
  critical: 8,
  drained: 9,
  blocked: 10,
  stunned: 11,
  immune: 12,
  /** `dispelled` removes good marks, and `cleansed` bad ones. */
  dispelled: 13,
  cleansed: 14,
  reflected: 16,
  shielded: 19,
  absorbed: 20,
  again: 21,
} as const;
export type HitType = (typeof Hits)[keyof typeof Hits];

export interface HitInfo {
  fid: number;
  /** The fighter who has caused the hit. */
  releaseFid: number;
  /**
   * Change of health: damage below 0, healing above 0. 0 shows no digits. For `fury` and `furyLost` it is the change of
   * fury.
   */
  hurt: number;
  /** Health and fury after the hit. */
  curHp: number;
  curFury?: number;
  type: HitType;
  /** Whether the attacker is strong against this target. The digits are larger then. */
  restrain?: boolean;
}

export interface MarkInfo {
  /** Row of "buff_list". */
  buffId: number;
  fid: number;
  /** Seconds for which the mark is shown. */
  round: number;
}

export interface ReleaseInfo {
  /** The fighter who casts the skill. Missing for the lord's skills. */
  fid?: number;
  /** Row of "skill_list". For the lord's skills it is the beast. */
  skillId: number;
  camp: Camp;
  /** When the skill goes off, in milliseconds. */
  time: number;
  /** The caster's fury after the cast. */
  curFury?: number;
  skillResults?: HitInfo[];
  buffEffects?: MarkInfo[];
}

export interface RoundRecord {
  type: typeof Records.round;
  /** Whether the clock runs, and the lord can cast. */
  valid?: boolean;
  addFighters?: FighterInfo[];
  moveFighters?: MoveInfo[];
  mainSkill?: ReleaseInfo;
  skillReleases?: ReleaseInfo[];
  /** Damage and healing by marks that burn, poison or heal. */
  buffStates?: HitInfo[];
  /** Energy of the two lords, 0 to 100. */
  mainFury?: [attacker: number, defender: number];
}

export interface EndRecord {
  type: typeof Records.end;
  /** One of `Ends`. */
  result: number;
  rewards?: string;
  [field: string]: unknown;
}

export type BattleRecord = HeaderRecord | RoundRecord | EndRecord;

/** The simulator's figures for a fighter, after the fight. */
export interface FighterTotals {
  heroId: number;
  /** A kind of the simulator: 0 a hero, 1 a monster. */
  type: 0 | 1;
  dmg: number;
  dmgSec: number;
  rehp: number;
}
