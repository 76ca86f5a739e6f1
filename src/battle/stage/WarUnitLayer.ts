import { Wars, WarType } from '../../config/wars';
import { CutScene } from '../../core/anim/CutScene';
import { MovieClip } from '../../core/anim/MovieClip';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { stopTweens } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { WarData } from '../WarData';
import type { FighterVo, HurtVo, WarReportVo } from '../WarReportVo';
import { getX, getY } from './grid';
import { Moves } from './Moves';
import { SkillPlay } from './SkillPlay';
import { WarUnit } from './WarUnit';

/** Steps take this part of their time while records pile up. */
const HASTE_FACTOR = 0.3;
/** Milliseconds after which a live fight looks for new records. */
const POLL_INTERVAL = 100;
/** A step that comes late by fewer milliseconds doesn't delay the next one. */
const BEAT_TOLERANCE = 60;
const TICK_TIME = 200;
const REVIVAL_DELAY = 1000;

/** Plays the records step by step, with the fighters who stand on the field. */
export class WarUnitLayer extends Component {
  /** The fighters who take part, by their number in the fight. */
  readonly unitList = new Map<number, WarUnit>();
  private container = this.addChild(new Component());
  private unitPool: WarUnit[] = [];
  private skills = new SkillPlay(this);
  private scene = new CutScene();
  private moves = new Moves(this.scene);
  /** Whether the player's side has begun to run in. */
  private isAppear = false;
  /** Whether the expedition shows only its first fighters so far. Later arrivals are a further wave. */
  private firstRound = true;
  private timer = 0;
  private reportTimer = 0;
  /** When the next step was due. */
  private due = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.container.sortableChildren = true;
  }

  get isFurtherWave(): boolean {
    return WarData.instance.warType === Wars.expedition && !this.firstRound;
  }

  /** Plays the next step: a release, and before it the start of its record. */
  warReport(): void {
    const data = WarData.instance;
    const { isView, reportList } = data;
    const haste = reportList.length > 1 && !isView && GuideData.instance.isEnd() ? HASTE_FACTOR : 1;
    if (this.awaits(data.newcomers)) this.schedule(POLL_INTERVAL);
    else if (data.nextReport()) {
      const [report, release] = [data.report!, data.reportVo!];
      this.execute(report);
      this.skills.playSkill(release);
      const wait = report.skillReleases.length ? release.time : WarData.REPORT_CD;
      this.schedule(Math.min(wait, WarData.REPORT_CD) * haste);
    } else if (!isView) this.schedule(POLL_INTERVAL);
  }

  /** Whether the figures of these fighters still have to load. The main screen is shown before they are there. */
  private awaits(fighters: FighterVo[]): boolean {
    const missing = fighters.filter(({ pic }) => !MovieClip.isThere(pic));
    for (const { pic } of missing) void MovieClip.expect(pic);
    return missing.length > 0;
  }

  /** Plans the next step. A late frame doesn't delay the steps after it. */
  private schedule(ms: number): void {
    const { now } = clock;
    this.due = (now - this.due < BEAT_TOLERANCE ? this.due : now) + ms;
    clock.cancel(this.timer);
    this.timer = clock.after(this.due - now, () => {
      const { warEnd, pause } = WarData.instance;
      if (!warEnd && !pause) this.warReport();
    });
  }

  private execute(report: WarReportVo): void {
    this.addFighters(report.addFighters.splice(0));
    this.playMoveFighter(report);
    this.playBuffStates(report.buffStates.splice(0));
  }

  private addFighters(fighters: FighterVo[]): void {
    if (fighters.length) this.receive(fighters);
    if (!this.isAppear && !WarData.instance.isPvp) this.appear();
  }

  private receive(fighters: FighterVo[]): void {
    const data = WarData.instance;
    const isIdle = data.warType === WarType.TYPE0;
    this.firstRound = this.countHeroes(fighters);
    if (this.isFurtherWave) this.clearField();
    const enters = !data.isStart || this.isFurtherWave;
    for (const vo of fighters) {
      const unit = this.place(vo);
      if (isIdle && vo.camp === 1) unit.face(unit.x < 320);
      if (!enters || vo.camp !== 0 || isIdle || data.isPvp) continue;
      unit.x -= 640;
      unit.visible = false;
      unit.ismove = true;
    }
    if (this.isFurtherWave) {
      data.warRound++;
      data.mapMove++;
      this.isAppear = false;
    }
    if (isIdle && fighters.some(({ camp }) => camp === 1))
      this.moves.march([...this.unitList.values()].filter(({ vo }) => vo!.camp === 0));
    data.isStart = true;
  }

  /**
   * Whether heroes of the player come who haven't fought yet. Only the expedition needs this, and other fights return
   * true.
   */
  private countHeroes(fighters: FighterVo[]): boolean {
    const { heroList, warType } = WarData.instance;
    if (warType !== Wars.expedition) return true;
    const foe = fighters.findIndex(({ camp }) => camp !== 0);
    const ownSide = foe < 0 ? fighters : fighters.slice(0, foe);
    const fresh = ownSide.map(({ heroId }) => heroId).filter((hero) => !heroList.includes(hero));
    heroList.push(...fresh);
    return fresh.length > 0;
  }

  private place(vo: FighterVo): WarUnit {
    const unit = this.getPoolUnit(vo.pic);
    unit.setData(vo);
    const [x, y] = [getX(vo.x), getY(vo.y)];
    assign(unit, { x, y, initx: x, inity: y, zIndex: y, visible: true });
    unit.ismove = false;
    this.container.addChild(unit);
    const join = () => this.unitList.set(vo.fid, unit);
    if (vo.state) {
      unit.visible = false;
      clock.after(REVIVAL_DELAY, () => {
        if (unit.vo !== vo || !unit.parent) return;
        unit.visible = true;
        join();
        unit.showWarUnitEff();
      });
    } else join();
    this.totalOf(vo);
    return unit;
  }

  /** Lets the player's side run in. */
  appear(): void {
    if (!this.unitList.size) {
      this.isAppear = false;
      console.log('没有单位！');
      return;
    }
    this.isAppear = true;
    this.moves.enter([...this.unitList.values()], this.isFurtherWave);
  }

  private playMoveFighter({ moveFighters }: WarReportVo): void {
    const goals = moveFighters.splice(0).flatMap(({ fid, x, y, time, begin }) => {
      const unit = this.unitList.get(fid);
      return unit ? { unit, x: getX(x), y: getY(y), time, begin } : [];
    });
    this.moves.go(goals);
  }

  private playBuffStates(hits: HurtVo[]): void {
    for (const hit of hits) {
      this.statisticsHurt(hit.releaseFid, hit.hurt);
      this.unitList.get(hit.fid)?.skillHurt(hit);
    }
  }

  private totalOf({ fid, camp, name, level, pic, quality }: FighterVo) {
    const { hurtList } = WarData.instance;
    hurtList[fid] ??= { camp, name, lv: level, pic, quality, hurt: 0 };
    return hurtList[fid];
  }

  /** Counts damage for the fighter who dealt it. A lord's damage counts only for the side. */
  statisticsHurt(fid: number | undefined, hurt: number, isOwnLord = false): void {
    if (hurt >= 0) return;
    const vo = this.unitList.get(fid!)?.vo;
    if (vo) this.totalOf(vo).hurt -= hurt;
    if (vo ? vo.camp === 0 : isOwnLord) WarData.instance.totalHurt -= hurt;
  }

  deadUnit(fid: number): void {
    const unit = this.unitList.get(fid);
    if (fid <= 0 || !unit) return;
    const data = WarData.instance;
    if (unit.vo!.camp === 0) data.deadCount++;
    else if (data.warType === WarType.TYPE0) {
      const { x, y } = unit.parent!.toGlobal(unit.position);
      assign(data, { dropX: x, dropY: y, dropNum: Math.floor(5 * Math.random()) + 4 });
      data.dropChange++;
    }
    this.unitList.delete(fid);
    this.retire(unit);
  }

  /** Lets the winners cheer. */
  warResultChange(): void {
    const { warResult } = WarData.instance;
    for (const unit of this.unitList.values()) {
      stopTweens(unit);
      unit.play((unit.vo!.camp === 0) === warResult ? 'shengli' : 'stop');
    }
  }

  /** Stops all fighters while a lord casts. */
  stopChange(): void {
    this.skills.freeze();
  }

  /** Starts the timer that ends marks when their time is over. */
  show(): void {
    clock.cancel(this.reportTimer);
    this.reportTimer = clock.every(TICK_TIME, () => {
      for (const unit of this.unitList.values()) unit.updateBuff();
    });
  }

  private getPoolUnit(name: string): WarUnit {
    const at = this.unitPool.findIndex(({ modeString }) => modeString === name);
    return this.unitPool.splice(Math.max(at, 0), 1)[0] ?? new WarUnit();
  }
  private retire(unit: WarUnit): void {
    unit.reset();
    unit.removeFromParent();
    this.unitPool.push(unit);
  }
  destroyUnitPool(): void {
    for (const unit of this.unitPool.splice(0)) unit.destroy();
  }

  /** Stops all entrances and runs where they are. */
  clearTween(): void {
    this.scene.cancel();
    for (const unit of this.unitList.values()) stopTweens(unit);
  }

  /** Removes all fighters. */
  clearField(): void {
    this.clearTween();
    this.skills.reset();
    this.unitList.clear();
    for (const unit of [...this.container.children]) {
      if (unit instanceof WarUnit) this.retire(unit);
    }
  }

  reset(): void {
    clock.cancel(this.reportTimer);
    clock.cancel(this.timer);
    this.due = 0;
    stopTweens(this);
    this.x = 0;
    this.clearField();
    this.isAppear = false;
  }
}
