// A player's profile, as the server sends it.

interface HeroInfo {
  /** Id of this very hero, and the kind of hero. */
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
/** A hero of the line-up, with everything that the hero wears. */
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
/** Levels of a beast and of its own skill, and its books by place. */
export type BeastInfo = [level: number[], skill: number[], books: number[]];

export interface SingleRole {
  pid: number | string;
  name: string;
  level: number;
  fighting: number;
  vipLv: number;
  /** The player's office, step on the ladder, floor in the tower and rank in the arena. 0 means none. */
  officialid: number;
  gradingid: number;
  towerLevel: number;
  ladderRanking: number;
  /** The channel's id of the account, if the channel sends it. */
  openid: string;
  heroVos: HeroEntry[];
  armsInfos?: ArmsInfo[];
  passiveSkills?: { sid: number; lv: number }[];
  petInfos?: PetInfo[];
  /** The formation in use, and then the levels of all formations. */
  formationLv?: number[];
  holyBeastSkill?: Record<number, BeastInfo>;
}
