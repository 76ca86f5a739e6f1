import { assign } from '../engine/assign';
import { newHero } from '../player/hero/HeroVo';
import { UnitDefinition } from '../player/hero/tables';
import type { UnitVo } from '../player/hero/UnitVo';
import {
  type BattleRecord,
  type Camp,
  type EndRecord,
  type FighterInfo,
  Fighters,
  type HitInfo,
  Hits,
  type HitType,
  type MarkInfo,
  type MoveInfo,
  Records,
  type ReleaseInfo,
  type RoundRecord,
  type SideInfo,
} from './records';
import { BOSS } from './rules';
import { BuffDefinition, type BuffVo } from './tables';

// The server's records as the stage plays them: with the rows of their tables, and with waits in place of times.

/** Milliseconds of a round. */
export const REPORT_CD = 1000;
/** A column and its mirror image add up to this, as columns are counted from 1 to 10. */
const MIRROR_SUM = 11;

/** A fighter: the row of the hero or monster, and the values that the server sends. */
export type FighterVo = UnitVo &
  Pick<FighterInfo, 'fid' | 'camp' | 'x' | 'y' | 'state' | 'curHp' | 'maxHp' | 'curFury' | 'awakenLv' | 'soarLv'>;

/** A mark that a skill leaves: the row of "buff_list", its fighter, and how long it lasts. */
export type MarkVo = BuffVo & MarkInfo;

/** The font for digits shows a word in place of this letter, by kind of hit. */
const words: Partial<Record<HitType, string>> = {
  [Hits.fury]: 'k',
  [Hits.furyLost]: 'k',
  [Hits.poisoned]: 'g',
  [Hits.burnt]: 'l',
  [Hits.missed]: 'a',
  [Hits.critical]: 'c',
  [Hits.drained]: 'i',
  [Hits.blocked]: 'e',
  [Hits.stunned]: 'h',
  [Hits.immune]: 'f',
  [Hits.dispelled]: 'd',
  [Hits.cleansed]: 'd',
  [Hits.reflected]: 'j',
  [Hits.shielded]: 'm',
  [Hits.absorbed]: 'n',
  [Hits.again]: 'o',
};

/** A hit, and where and how it is shown. */
export class HurtVo implements HitInfo {
  declare fid: number;
  declare releaseFid: number;
  declare hurt: number;
  declare curHp: number;
  declare curFury?: number;
  declare type: HitType;
  declare restrain?: boolean;
  /** Place and side of the target. */
  x = 0;
  y = 0;
  camp: Camp = 0;
  /** The light on the target. Burning marks have none. */
  hit_eff?: string;
  /** Whether a lord's beast strikes. */
  isMainSkill = false;

  constructor(hit: HitInfo) {
    assign(this, hit);
  }

  get att(): string {
    return words[this.type] ?? '';
  }
  /** Whether the hit changes fury and not health. */
  get isEnergy(): boolean {
    return this.type === Hits.fury || this.type === Hits.furyLost;
  }
}

/** A skill that goes off. `time` is the wait until the next one. */
export class SkillReleaseVo {
  fid?: number;
  skillId = 0;
  camp: Camp = 0;
  curFury?: number;
  skillResults: HurtVo[] = [];
  buffEffects: MarkVo[] = [];

  constructor(
    public time: number,
    /** Cast by the lord, not by a fighter. */
    readonly isLord = false,
    release?: ReleaseInfo,
    isMirrored = false,
  ) {
    if (!release) return;
    this.fid = release.fid;
    this.skillId = release.skillId;
    this.camp = sideOf(release.camp, isMirrored);
    this.curFury = release.curFury;
    this.skillResults = (release.skillResults ?? []).map((hit) => new HurtVo(hit));
    this.buffEffects = (release.buffEffects ?? []).map((mark) =>
      Object.assign(BuffDefinition.instance.getVo(mark.buffId), mark),
    );
  }
}

/** One record as the stage plays it. The lists are emptied as they are used. */
export class WarReportVo {
  readonly type: BattleRecord['type'];
  valid = false;
  /** 0: the attacker has won. */
  result?: number;
  mainFury?: RoundRecord['mainFury'];
  moveFighters: MoveInfo[] = [];
  addFighters: FighterVo[] = [];
  skillReleases: SkillReleaseVo[] = [];
  buffStates: HurtVo[] = [];

  /** If the player watches as the defender, the report is mirrored, so that the player's side is always on the left. */
  constructor(record: BattleRecord, isMirrored = false) {
    this.type = record.type;
    if (record.type === Records.round) this.readRound(record, isMirrored);
    else if (record.type === Records.end) this.result = (record as EndRecord).result;
  }

  get boss(): FighterVo | undefined {
    return this.addFighters.findLast(({ type, monster_job }) => type === Fighters.monster && monster_job >= BOSS);
  }

  private readRound(round: RoundRecord, isMirrored: boolean): void {
    const { valid = false, mainFury, moveFighters = [], addFighters = [], mainSkill, skillReleases = [] } = round;
    const column = (x: number) => (isMirrored ? MIRROR_SUM - x : x);
    this.valid = valid;
    this.mainFury = mainFury;
    this.moveFighters = moveFighters.map((move) => ({ ...move, x: column(move.x) }));
    this.addFighters = addFighters.map((info) => {
      const fighter = fighterOf(info);
      return Object.assign(fighter, { x: column(fighter.x), camp: sideOf(fighter.camp, isMirrored) });
    });
    this.skillReleases = withWaits([
      ...(mainSkill ? [new SkillReleaseVo(mainSkill.time, true, mainSkill, isMirrored)] : []),
      ...skillReleases.map((release) => new SkillReleaseVo(release.time, false, release, isMirrored)),
    ]);
    this.buffStates = (round.buffStates ?? []).map((hit) => new HurtVo(hit));
  }
}

const sideOf = (camp: Camp, isMirrored: boolean): Camp => (isMirrored ? ((1 - camp) as Camp) : camp);

export function fighterOf(info: FighterInfo): FighterVo {
  const units = UnitDefinition.instance;
  const row = info.type === Fighters.hero ? newHero(info.heroId) : units.getMonster(info.heroId);
  return Object.assign(row, info);
}

/**
 * Turns the times of a round's releases into the wait after each one. An empty release in front stands for the first
 * wait.
 */
function withWaits(releases: SkillReleaseVo[]): SkillReleaseVo[] {
  const sorted = releases.sort((a, b) => a.time - b.time);
  for (const [k, release] of sorted.entries()) {
    const next = sorted[k + 1]?.time ?? REPORT_CD;
    release.time = Math.max(1, next - Math.max(1, release.time)) || 1;
  }
  const [first] = sorted;
  return first?.time > 1 ? [new SkillReleaseVo(first.time), ...sorted] : sorted;
}

/** One of the two sides, as the bars above the fight show it. */
export class PlayerInfoVo implements SideInfo {
  name = '';
  lv = 0;
  pictureId = 0;
  hp = 0;
  curHp = 0;
  maxHp = 0;
  roleid = 0;
  lordSkills: number[] = [];

  getSkilCount(): number {
    return this.lordSkills.filter(Boolean).length;
  }
}
