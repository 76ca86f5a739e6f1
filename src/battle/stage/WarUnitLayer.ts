import type { PointData } from 'pixi.js';
import { Wars, WarType } from '../../config/wars';
import { CutScene } from '../../core/anim/CutScene';
import { MovieClip } from '../../core/anim/MovieClip';
import { assign } from '../../engine/assign';
import type { Box } from '../../engine/box';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { ease, stopTweens, tween } from '../../engine/tween';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { WarData } from '../WarData';
import type { FighterVo, HurtVo, WarReportVo } from '../WarReportVo';
import { findRoom, sizeOf, spread, spreadWhenThere } from './formation';
import { getX, getY, LEADS } from './grid';
import { HELD_TIME } from './impact';
import { land } from './leader';
import { MapBgPanel } from './MapBgPanel';
import { MARCH_TIME, Moves } from './Moves';
import { SkillPlay } from './SkillPlay';
import { Spotlight } from './Spotlight';
import { WarUnit } from './WarUnit';

/** Steps take this part of their time while records pile up. */
const HASTE_FACTOR = 0.3;
/** Milliseconds after which a live fight looks for new records. */
const POLL_INTERVAL = 100;
/** A step that comes late by fewer milliseconds doesn't delay the next one. */
const BEAT_TOLERANCE = 60;
const TICK_TIME = 200;
/** Milliseconds from the last blow until the winners cheer. */
const AFTERMATH_TIME = 400;
/** Milliseconds between the cheers of two winners. */
const CHEER_DELAY = 70;
/** Milliseconds from the start of a round until its marks burn, poison or heal. */
const MARKS_DELAY = 170;
const REVIVAL_DELAY = 1000;
/** Milliseconds until the foes' leader comes, after all others. */
const LEADER_DELAY = 950;

/** Plays the records step by step, with the fighters who stand on the field. */
export class WarUnitLayer extends Component {
  /** The fighters who take part, by their number in the fight. */
  readonly unitList = new Map<number, WarUnit>();
  private container = this.addChild(new Component());
  private unitPool: WarUnit[] = [];
  private skills = new SkillPlay(this);
  private scene = new CutScene();
  private moves = new Moves(this.scene);
  private spotlight = new Spotlight();
  /** Runs at the end of a talk. */
  private afterTalk?: () => void;
  /** Whether the player's side has begun to run in. */
  private isAppear = false;
  /** Whether the expedition shows only its first fighters so far. Later arrivals are a further wave. */
  private firstRound = true;
  /** Whether the fight has waited for the figures of the next fighters. */
  private hasWaited = false;
  /** Scale of fighters on this field. */
  private size = 1;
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
    // The last blow has to land before the end of the fight is shown.
    if (this.awaits(data.newcomers) || (data.isEnding && this.skills.isPlaying)) this.schedule(POLL_INTERVAL);
    else if (data.nextReport()) {
      const [report, release] = [data.report!, data.reportVo!];
      this.execute(report);
      const strike = () => {
        this.skills.playSkill(release, haste);
        const wait = report.skillReleases.length ? release.time : WarData.REPORT_CD;
        this.schedule(Math.min(wait, WarData.REPORT_CD) * haste);
      };
      // If the fight has waited for a fighter, players see him run in first.
      if (this.hasWaited && release.skillId) this.timer = clock.after(MARCH_TIME, strike);
      else strike();
      this.hasWaited = false;
    } else if (!isView) this.schedule(POLL_INTERVAL);
  }

  /** Whether the figures of these fighters still have to load. The main screen is shown before they are there. */
  private awaits(fighters: FighterVo[]): boolean {
    const missing = fighters.filter(({ pic }) => !MovieClip.isThere(pic));
    if (!this.hasWaited) for (const { pic } of missing) void MovieClip.expect(pic);
    this.hasWaited ||= missing.length > 0;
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
    if (enters) this.size = isIdle ? 1 : sizeOf(fighters);
    const units = fighters.map((vo) => this.place(vo));
    const [team, foes] = [0, 1].map((camp) => units.filter(({ vo }) => vo!.camp === camp));
    const leader = foes.find(({ leads }) => leads);
    if (leader) this.bringLeader(leader, foes.length === 1);
    // Behind the main screen the team stands there already, and the foes still have to run in. Elsewhere the team runs.
    if (isIdle) void spreadWhenThere(team, this.container);
    else {
      spread(team, this.container);
      void spreadWhenThere(foes, this.container);
    }
    for (const unit of units) {
      if (isIdle && unit.vo!.camp === 1) unit.face(false);
      if (!enters) continue;
      if (data.isPvp) unit.showWarUnitEff();
      else if (unit.vo!.camp === 0 && !isIdle) {
        unit.x -= 640;
        unit.visible = false;
        unit.ismove = true;
      }
    }
    if (this.isFurtherWave) {
      data.warRound++;
      data.mapMove++;
      this.isAppear = false;
    }
    if (isIdle && foes.length) this.moves.march([...this.unitList.values()].filter(({ vo }) => vo!.camp === 0));
    data.isStart = true;
  }

  /** Lets the foes' leader come last, into the middle of the others. */
  private bringLeader(leader: WarUnit, isAlone: boolean): void {
    if (!isAlone) leader.standAt(getX(LEADS.x), getY(LEADS.y));
    leader.visible = false;
    const { vo } = leader;
    const come = () => {
      if (leader.vo === vo) land(leader, () => MapBgPanel.instance.shark());
    };
    const arrive = () => {
      if (WarData.instance.pause) this.afterTalk = come;
      else come();
    };
    this.scene.play([[LEADER_DELAY, arrive]]);
  }

  /** Called after a talk. The leader comes, and the fight goes on. */
  goOn(): void {
    this.afterTalk?.();
    this.afterTalk = undefined;
    this.warReport();
  }

  /** The boxes of all faces and bars, where the fighters are right now. */
  get seen(): Box[] {
    return [...this.unitList.values()].flatMap(({ place: { x, y }, shape }) =>
      shape.seen.map(([left, top, right, bottom]): Box => [x + left, y + top, x + right, y + bottom]),
    );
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
    unit.setData(vo, this.size);
    unit.standAt(getX(vo.x), getY(vo.y));
    unit.visible = true;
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
    this.moves.go(findRoom(goals, this.container));
  }

  private playBuffStates(hits: HurtVo[]): void {
    for (const hit of hits) {
      hit.company = hits.length;
      const unit = this.unitList.get(hit.fid);
      if (!unit) continue;
      this.statisticsHurt(hit.releaseFid, hit.hurt);
      this.skills.strike(unit, hit, MARKS_DELAY);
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

  /** Removes a fallen fighter. Returns the fighter's place if nobody else of that side is left. */
  deadUnit(fid: number): PointData | undefined {
    const unit = this.unitList.get(fid);
    if (fid <= 0 || !unit) return undefined;
    const data = WarData.instance;
    if (unit.vo!.camp === 0) data.deadCount++;
    else if (data.warType === WarType.TYPE0) {
      const { x, y } = unit.parent!.toGlobal(unit.position);
      assign(data, { dropX: x, dropY: y, dropNum: Math.floor(5 * Math.random()) + 4 });
      data.dropChange++;
    }
    this.unitList.delete(fid);
    const { camp } = unit.vo!;
    const isLast = ![...this.unitList.values()].some(({ vo }) => vo!.camp === camp);
    const { x, y } = unit;
    if (unit.leads) data.fallenAt = clock.now + unit.fallTime;
    // The unit stays until its fall is over, though no blow can reach it any more.
    this.scene.play([[unit.fallTime, () => this.retire(unit)]]);
    return isLast ? { x, y } : undefined;
  }

  /** Slows all fighters down for a while. */
  slowDown(ms: number, pace: number): void {
    for (const unit of this.unitList.values()) unit.hold(ms, pace);
  }

  /** Stops all fighters for a moment after a critical blow, and shakes the field. */
  stun(): void {
    if (WarData.instance.warType === WarType.TYPE0) return;
    this.slowDown(HELD_TIME, 0);
    this.jolt();
  }

  /** Dims all other fighters during a great blow. */
  point(victim: WarUnit, attacker?: WarUnit): void {
    if (WarData.instance.warType !== WarType.TYPE0) this.spotlight.show(this.unitList.values(), victim, attacker);
  }

  jolt(): void {
    if (WarData.instance.warType === WarType.TYPE0) return;
    stopTweens(this.pivot);
    tween(this.pivot).to({ y: 8 }, 40, ease.quadOut).to({ y: -4 }, 50).to({ y: 0 }, 60);
  }

  /** Lets the winners cheer after the last blow. */
  warResultChange(): void {
    const { warResult, warType } = WarData.instance;
    const isIdle = warType === WarType.TYPE0;
    const units = [...this.unitList.values()];
    const winners = units.filter(({ vo }) => (vo!.camp === 0) === warResult);
    const losers = units.filter((unit) => !winners.includes(unit));
    const react = (unit: WarUnit, animation: string, ms: number) => {
      stopTweens(unit);
      const { vo } = unit;
      const play = () => void (unit.vo === vo && unit.play(animation));
      if (isIdle) play();
      else this.scene.play([[ms, play]]);
    };
    for (const [k, unit] of winners.entries()) react(unit, 'shengli', CHEER_DELAY * k + AFTERMATH_TIME);
    // Players who have skipped the rest of a stage see its foes fall.
    const isSkipped = warResult && warType === WarType.TYPE1;
    for (const [k, unit] of losers.entries()) {
      react(unit, isSkipped ? 'siwang' : 'stop', CHEER_DELAY * k + (isSkipped ? 0 : AFTERMATH_TIME));
      // The words that end the fight wait for the leader's fall.
      if (isSkipped && unit.leads) WarData.instance.fallenAt = clock.now + CHEER_DELAY * k + unit.fallTime;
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
    // On slow devices a fall may still go on.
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
    this.spotlight.end();
    this.skills.reset();
    this.afterTalk = undefined;
    this.unitList.clear();
    for (const unit of [...this.container.children]) {
      if (unit instanceof WarUnit) this.retire(unit);
    }
  }

  reset(): void {
    clock.cancel(this.reportTimer);
    clock.cancel(this.timer);
    this.due = 0;
    this.hasWaited = false;
    stopTweens(this);
    this.x = 0;
    this.clearField();
    this.isAppear = false;
  }
}
