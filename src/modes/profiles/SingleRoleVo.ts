// A player's profile, as the server tells it.

interface HeroInfo {
  /** The hero's own number, and the kind. */
  heroPid: number;
  heroid: number;
  level: number;
  star: number;
  stage: number;
  awakenLv: number;
  atk: number;
  def: number;
  mdef: number;
  hp: number;
  hitRate: number;
  missRate: number;
  crtRate: number;
  antiRate: number;
  ampRate: number;
  drRate: number;
  skillAddRate: number;
  skillResRate: number;
  fury: number;
}
interface EquipInfo {
  equipid: number;
  enhanceLv: number;
  startLv: number;
  refiningLv: number;
}
interface TreasureInfo {
  id: number;
  position: number;
  enhanceLv: number;
  castLv: number;
}
interface StarInfo {
  starId: number;
  starLv: number;
}
/** A hero of the line-up, with all that is worn. */
export interface HeroEntry {
  heroInfo: HeroInfo;
  equips: EquipInfo[];
  treasures: TreasureInfo[];
  stars: StarInfo[];
}

export interface ArmsInfo {
  armsid: number;
  enhanceLv: number;
  refiningLv: number;
  starLv: number;
}
interface PetInfo {
  petId: number;
  level: number;
  enhance: number;
  /** Skills, joined by ";". */
  skillInfo: string;
}
/** A beast's level, the level of its own skill, and its books by place. */
export type BeastInfo = [level: number[], skill: number[], books: number[]];

export interface SingleRole {
  pid: number | string;
  name: string;
  /** The country. */
  unionName: string;
  level: number;
  fighting: number;
  vipLv: number;
  /** Office, rung of the ladder, floor of the tower, place in the arena; 0 for none. */
  officialid: number;
  gradingid: number;
  towerLevel: number;
  ladderRanking: number;
  /** The channel's own id of the account, where it tells. */
  openid: string;
  heroVos: HeroEntry[];
  armsInfos?: ArmsInfo[];
  passiveSkills?: { sid: number; lv: number }[];
  petInfos?: PetInfo[];
  /** The formation in use, and the level of each, from the first on. */
  formationLv?: number[];
  holyBeastSkill?: Record<number, BeastInfo>;
}
