import { Wars, WarType } from '../config/wars';
import { SCENE_ID_WAR } from '../core/constants';
import { fromFeatures } from '../core/feature';
import { Data } from '../core/mvc/data';
import { MvcEventDispatcher } from '../core/mvc/events';
import type { War, WarEnd } from '../core/war';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import type { ShengShSkillVo } from '../growth/beasts/tables';
import { type BattleRecord, type Camp, type HeaderRecord, Records } from './records';
import type { SkillVo } from './SkillVo';
import { WarNextReportEvent } from './WarEvents';
import { type FighterVo, type HurtVo, PlayerInfoVo, REPORT_CD, type SkillReleaseVo, WarReportVo } from './WarReportVo';

/** The damage of a fighter, for the statistics after the fight. */
export interface HurtTotal {
  camp: Camp;
  name: string;
  lv: number;
  pic: string;
  quality: number;
  /** Damage dealt. */
  hurt: number;
}

/** A skill as it is drawn: its row, for which side, where, and where it flies to. */
export type SkillShow = (SkillVo | ShengShSkillVo) & {
  /** 0 is drawn as it is, 1 mirrored. */
  camp: Camp;
  x: number;
  y: number;
  /** Where the skill flies. 0: it stays. */
  tox: number;
  toy: number;
  /** The caster's figure. */
  rolePic: string;
};

/** A light at a place of the field, mirrored for camp 1. */
interface EffectShow {
  pic: string;
  x: number;
  y: number;
  camp: Camp;
}

/**
 * The state of the fight. To begin a fight, set `warType`, and `warMode` and `warPid` if its kind needs them. Then show
 * the scene "3", or dispatch `WarInfoEvent` to get only the result. The playback writes here what is to be shown, and
 * raises the counter that its views watch.
 */
export class WarData extends Data.with({
  /** The record that plays, and its present release, which is a skill that goes off. */
  report: undefined as WarReportVo | undefined,
  reportVo: undefined as SkillReleaseVo | undefined,
  /** Plays what is loaded, from its beginning. */
  warStart: 0,
  /** The playback goes on after `pause`. */
  pauseChange: 0,
  /** The field slides in once more. */
  mapMove: 0,
  /** The clock's time, `totalTime`, has changed. */
  totalTimeChange: 0,
  /** Names, portraits or health of a side have changed. */
  bossInfoChange: 0,
  /** The energy of the player's lord has changed. */
  mainEnergyChange: 0,
  /** The player's lord casts `mainSkillId`. */
  mainSkillIdChange: 0,
  /** A lord casts: the field freezes. */
  stopChange: 0,
  /** Shows the effect of `skillVo`, its title, and the light of `eftVo`. */
  skillChange: 0,
  skillNameChange: 0,
  eftChange: 0,
  warHurt: undefined as HurtVo | undefined,
  /** The fighter who has just fallen. */
  deadUnit: 0,
  /** The state of the boss `bossVo` has changed. */
  bossHpChange: 0,
  /** Health of the side `pvpChangeCamp` has changed by `pvpChangeValue`. */
  pvpHpChange: 0,
  /** Coins fall at `dropX`, `dropY`. */
  dropChange: 0,
  /** The player can't give further commands. Once `warEnd` is set, the fight is over. */
  warEndChange: 0,
  /** `warResult` is known. */
  warResultChange: 0,
}) {
  static get instance(): WarData {
    return single(WarData);
  }
  static readonly REPORT_CD = REPORT_CD;

  warType: number = WarType.TYPE0;
  /** The boss, floor, stage or place that the fight is for. */
  warMode = 0;
  /** The opponent. */
  warPid: string | number = 0;
  /** Whether only the result is shown: from the request until the result is closed. */
  isPast = false;
  /** Kind of the skipped fight whose result is shown. */
  pastType: number = WarType.TYPE0;
  /** Whether the player has skipped the fight that plays. */
  isPast1 = false;

  /** The player's side, on the left, and the other side. */
  readonly atkInfo = new PlayerInfoVo();
  readonly defInfo = new PlayerInfoVo();
  /** False if the player watches as the defender. Everything is mirrored then. */
  isAtk = true;

  /** Live records that still have to be played. */
  reportList: WarReportVo[] = [];
  /** The records of the idle fight. Each loop reads them again. */
  hangupList: unknown[] = [];
  /** Records of a fight that is watched. */
  hangupList1: WarReportVo[] = [];
  /**
   * Records that are played later: `hangupData` of a peak battle or the next idle fight, `viewData` of a duel of the
   * knockout.
   */
  hangupData?: unknown[];
  viewData?: unknown[];
  /** Whether the next idle fight waits until the present loop ends. */
  notUpdataHangUp = false;

  /** Whether the first fighters are on the field. */
  isStart = false;
  /** Whether a story or the tutorial stops the fight. */
  pause = false;
  /** Number of the story's present line. */
  duihuaNum = 1;
  warEnd = false;
  warResult = false;
  /** The end record for the result popup, which takes it from here. */
  resultData?: WarEnd;

  /** Milliseconds that are left. */
  totalTime = 0;
  /** Wave of the expedition. */
  warRound = 1;
  /** Heroes of the player who have fought in this expedition. */
  heroList: number[] = [];

  /** The damage of each fighter, by the fighter's number. */
  hurtList: Record<number, HurtTotal> = {};
  /** Damage that the player's heroes and lord have dealt. */
  totalHurt = 0;
  /** How many of the player's heroes have fallen. */
  deadCount = 0;

  /** The energy of the player's lord. Undefined until the first round has come. */
  mainEnergy?: number;
  mainSkillId = 0;
  /** Index of the skill that the lord casts next by himself. */
  mainSkillIdx = 0;
  /** Whether the server was asked for an automatic cast. */
  isAutoSkill = false;
  /**
   * Whether the server counts the player as being in a fight. That ends only when the server hears that the player has
   * left.
   */
  isOn = false;
  /** Whether a lord's skill is being shown. */
  isFitting = false;

  skillVo?: SkillShow;
  skillCamp: Camp = 0;
  eftVo?: EffectShow;
  bossVo?: FighterVo;
  pvpChangeValue = 0;
  pvpChangeCamp: Camp = 0;
  dropX = 0;
  dropY = 0;
  dropNum = 0;

  get war(): War {
    return fromFeatures('wars', this.warType) ?? {};
  }
  /** Whether players fight each other: the lords then cast by themselves. */
  get isPvp(): boolean {
    return !!this.war.isPvp;
  }
  /** Whether the fight is played from a list of records, and nothing comes live. */
  get isView(): boolean {
    return !!this.war.isView;
  }
  /** Whether the next fight begins by itself. */
  get isHangup(): boolean {
    return !!this.war.isHangup;
  }

  /** Resets the state for a new fight. */
  reset(): void {
    this.warEnd = this.isStart = this.isFitting = this.pause = this.isAutoSkill = this.isPast1 = false;
    this.deadCount = this.totalHurt = 0;
    this.bossVo = this.report = this.reportVo = this.resultData = undefined;
    this.warRound = 1;
    this.isAtk = true;
    this.reportList = [];
    this.heroList = [];
    this.hurtList = {};
  }

  /** The skill that the lord casts next by himself; 0 for none. */
  getNowManSkillId(): number {
    return Math.max(0, this.atkInfo.lordSkills[this.mainSkillIdx] ?? 0);
  }

  read(record: BattleRecord): WarReportVo {
    const report = new WarReportVo(record, !this.isAtk);
    this.bossVo = report.boss ?? this.bossVo;
    return report;
  }

  /** Takes the names and strengths of both sides. */
  readHeader({ time, atkInfo, defInfo }: HeaderRecord): void {
    const [own, other] = this.isAtk ? [atkInfo, defInfo] : [defInfo, atkInfo];
    assign(this.atkInfo, own, { lordSkills: [0, 0, 0, 0].map((free, k) => own.lordSkills?.[k] ?? free) });
    assign(this.defInfo, other);
    this.totalTime = time;
    this.totalTimeChange++;
    this.bossInfoChange++;
  }

  /** Whether there are records of the fight to play. */
  get hasList(): boolean {
    return this.warType !== WarType.TYPE0 || !!(this.hangupData ?? this.hangupList).length;
  }

  /** The records to play. A list that was held back is played once, and the idle fight again and again. */
  takeList(): unknown[] | undefined {
    const { viewData, hangupData, war } = this;
    if (war.reports) return war.reports();
    if (this.warType === WarType.TYPEd1) {
      this.viewData = undefined;
      return viewData;
    }
    this.hangupData = undefined;
    return this.warType === WarType.TYPE0 ? (this.hangupList = hangupData ?? this.hangupList) : hangupData;
  }

  /** Fighters who come onto the field behind the main screen in the next step. */
  get newcomers(): FighterVo[] {
    if (this.warType !== WarType.TYPE0 || this.report?.skillReleases.length) return [];
    return this.hangupList1.find(({ type }) => type !== Records.header)?.addFighters ?? [];
  }

  /** Plays the next step; false when there is none. */
  nextReport(): boolean {
    if (!this.report?.skillReleases.length && !this.takeReport()) return false;
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarNextReportEvent());
    return true;
  }

  private takeReport(): boolean {
    const list = this.isView ? this.hangupList1 : this.reportList;
    // A watched duel begins with its header, which is skipped. In the knockout the header counts as a silent round.
    if (this.isView && this.warType !== WarType.TYPEd1 && list[0]?.type === Records.header) list.shift();
    const report = list.shift();
    if (!report) {
      if (this.isView) this.listEnded();
      return false;
    }
    this.report = report;
    if (this.warType !== WarType.TYPE0) this.passRound(report);
    return true;
  }

  /** Updates the clock and the lord's energy for a new round. */
  private passRound({ type, valid, mainFury }: WarReportVo): void {
    if (this.isView || (type === Records.round && valid)) {
      this.totalTime -= REPORT_CD;
      this.totalTimeChange++;
    }
    if (mainFury) this.mainEnergy = mainFury[this.isAtk ? 0 : 1];
    // Changes every round, even if the energy doesn't: whether the lord may cast depends on the round as well.
    this.mainEnergyChange++;
  }

  /** Begins the idle fight again, with the records that have come meanwhile. */
  private listEnded(): void {
    if (!this.isHangup || this.warType === Wars.peak) return;
    this.isStart = false;
    if (this.warType === WarType.TYPE0 && this.hasList) this.warStart++;
  }
}
